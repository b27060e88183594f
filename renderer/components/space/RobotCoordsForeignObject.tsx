import type { ComponentProps, CSSProperties, ReactElement, ReactNode } from 'react';
import { ForeignObject } from '../primitives/ForeignObject.tsx';
import styles from './space.module.css';

export interface RobotCoordsForeignObjectProps {
  x?: string | number;
  y?: string | number;
  width: string | number;
  height: string | number;
  children?: ReactNode;
  /** Inline style and events of the outer block, which fills the place. */
  foreignObjectProps?: CSSProperties;
  foreignObjectEvents?: ComponentProps<'div'>;
  /** The same of the inner block, which holds the content. */
  layoutBoxProps?: CSSProperties;
  layoutBoxEvents?: ComponentProps<'div'>;
}

/** Upright page content on the deck. */
export function RobotCoordsForeignObject({
  children,
  foreignObjectProps,
  foreignObjectEvents,
  layoutBoxProps,
  layoutBoxEvents,
  ...place
}: RobotCoordsForeignObjectProps): ReactElement {
  return (
    <ForeignObject {...place}>
      <div
        className={styles.robot_coords_foreign_object_container}
        style={foreignObjectProps}
        {...foreignObjectEvents}
      >
        <div style={layoutBoxProps} {...layoutBoxEvents}>
          {children}
        </div>
      </div>
    </ForeignObject>
  );
}
