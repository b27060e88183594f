/*
 * Draws a scene as the picture in a screen's column; with a label it has the role of an image,
 * without one it counts as decoration that assistive technology may pass over.
 */
import type { ReactElement } from 'react';
import { Instruction, type SceneName } from '#components/scenes/Instruction.tsx';
import styles from './recovery-kit.module.css';

/** Shows what the text beside it tells to do. */
export function RightColumnAnimation({ scene, label }: { scene: SceneName; label?: string }): ReactElement {
  return (
    <Instruction
      scene={scene}
      label={label}
      className={styles.picture}
      role={label === undefined ? 'presentation' : 'img'}
      data-testid="animation"
    />
  );
}
