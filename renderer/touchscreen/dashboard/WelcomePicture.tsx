/*
 * Draws the robot with confetti around it for the welcome dialog. The wrapper carries the image
 * role and label, so the confetti is hidden from assistive technology.
 */
import type { ReactElement } from 'react';
import { COLORS } from '#components/styles/tokens.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { RobotPicture } from '#renderer/devices/RobotPicture.tsx';
import styles from './dashboard.module.css';

/**
 * Positions are in units of the 454 by 128 view box, with none starting between x 130 and 318.
 * Each x must be unique, because it serves as the React key. The tilt comes from the position too:
 * the first piece is turned by 36 + 34 = 70 degrees about its own x and y, so moving a piece also
 * turns it.
 */
const CONFETTI = [
  { x: 36, y: 34, color: COLORS.blue50 },
  { x: 78, y: 78, color: COLORS.yellow50 },
  { x: 58, y: 106, color: COLORS.green50Touchscreen },
  { x: 112, y: 26, color: COLORS.purple50Touchscreen },
  { x: 130, y: 96, color: COLORS.blue50 },
  { x: 318, y: 30, color: COLORS.green50Touchscreen },
  { x: 342, y: 92, color: COLORS.purple50Touchscreen },
  { x: 376, y: 58, color: COLORS.yellow50 },
  { x: 402, y: 24, color: COLORS.blue50 },
  { x: 414, y: 100, color: COLORS.green50Touchscreen },
];

/** The robot, glad to be there. */
export function WelcomePicture(): ReactElement {
  return (
    <div className={styles.welcome_picture} role="img" aria-label="Welcome Modal Main image">
      <svg viewBox="0 0 454 128" aria-hidden>
        {CONFETTI.map(({ x, y, color }) => (
          <rect
            key={x}
            x={x}
            y={y}
            width={14}
            height={7}
            rx={2}
            fill={color}
            transform={`rotate(${x + y} ${x} ${y})`}
          />
        ))}
      </svg>
      <RobotPicture robotType={QM3_ROBOT_TYPE} className={styles.welcome_robot} />
    </div>
  );
}
