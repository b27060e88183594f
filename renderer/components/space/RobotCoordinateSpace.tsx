import type { ComponentProps, ReactElement } from 'react';
import styles from './space.module.css';
import { tabInRows } from './tab-in-rows.ts';

/** A drawing in deck coordinates: millimetres, x to the right, y to the back of the robot and up the screen. */
export function RobotCoordinateSpace(props: ComponentProps<'svg'>): ReactElement {
  return <svg xmlns="http://www.w3.org/2000/svg" ref={tabInRows} className={styles.svg} {...props} />;
}
