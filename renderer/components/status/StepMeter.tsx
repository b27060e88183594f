/*
 * Turns a step count into a percentage and draws it as the width of a bar, remembering the last
 * drawn percentage to choose between a smooth and an immediate change.
 */
import clsx from 'clsx';
import { type ReactElement, useState } from 'react';
import styles from './StepMeter.module.css';

export interface StepMeterProps {
  totalSteps: number;
  currentStep?: number | null;
}

/** The thin bar that shows how far a wizard has got. It moves forward smoothly and back at once. */
export function StepMeter({ totalSteps, currentStep }: StepMeterProps): ReactElement {
  const percent = getPercent(currentStep ?? 0, totalSteps);
  const [drawn, setDrawn] = useState({ percent, isAnimated: true });
  // Setting state while rendering makes React render again before it commits, so the width and the
  // class change together. From 1 to 2 of 4 steps, 25 becomes 50 and is animated; the way back is
  // not. The comparison ends the loop.
  if (percent !== drawn.percent) setDrawn({ percent, isAnimated: percent > drawn.percent });

  return (
    <div className={styles.step_meter_container} data-testid="StepMeter_StepMeterContainer">
      <div
        className={clsx(styles.step_meter_bar, drawn.isAnimated && styles.step_meter_bar_animated)}
        style={{ width: `${percent}%` }}
        data-testid="StepMeter_StepMeterBar"
      />
    </div>
  );
}

function getPercent(currentStep: number, totalSteps: number): number {
  // A step past the end fills the bar and goes no further.
  if (currentStep > totalSteps) return 100;
  // Zero of zero would be NaN, which never equals itself and would keep the comparison in
  // `StepMeter` true for ever.
  return totalSteps === 0 ? 0 : (currentStep / totalSteps) * 100;
}
