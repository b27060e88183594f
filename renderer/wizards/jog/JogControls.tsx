/*
 * Puts the step size control and the direction control side by side and holds the step size that
 * they share: the first sets it, the second passes it to jog. The device flag chooses the touch or
 * the desktop variant of both.
 */
import clsx from 'clsx';
import { type ReactElement, type ReactNode, useState } from 'react';
import { LayoutBox, type LayoutBoxProps } from '#components/primitives/LayoutBox.tsx';
import { DirectionControl, TouchDirectionControl } from './DirectionControl.tsx';
import styles from './jog.module.css';
import {
  DEFAULT_STEP_SIZES,
  HORIZONTAL_PLANE,
  type Jog,
  type JogPlane,
  VERTICAL_PLANE,
} from './jog-table.ts';
import { StepSizeControl, TouchStepSizeControl } from './StepSizeControl.tsx';

const ALL_PLANES: readonly JogPlane[] = [HORIZONTAL_PLANE, VERTICAL_PLANE];

export interface JogControlsProps extends Omit<LayoutBoxProps, 'children'> {
  /** Called once for each press. */
  jog: Jog;
  /**
   * The first is chosen at the start, so the list must not be empty.
   */
  stepSizes?: readonly number[];
  planes?: readonly JogPlane[];
  initialPlane?: JogPlane;
  /** Stands after the controls. */
  auxiliaryControl?: ReactNode;
  isOnDevice?: boolean;
}

/** With these the user moves a pipette step by step. They only ask: what is sent, and when, is the caller's. */
export function JogControls({
  jog,
  stepSizes = DEFAULT_STEP_SIZES,
  planes = ALL_PLANES,
  initialPlane = HORIZONTAL_PLANE,
  auxiliaryControl,
  isOnDevice = false,
  className,
  ...container
}: JogControlsProps): ReactElement {
  // Taken once, at the first render: 0.1 with the default sizes. A list that changes later leaves
  // the chosen size as it is.
  const [stepSize, setStepSize] = useState(stepSizes[0]!);
  // Both variants take the same props, so one piece of markup serves either.
  const StepSizes = isOnDevice ? TouchStepSizeControl : StepSizeControl;
  const Directions = isOnDevice ? TouchDirectionControl : DirectionControl;
  return (
    <LayoutBox {...container} className={clsx(styles.jog_controls, className)}>
      <StepSizes
        stepSizes={stepSizes}
        currentStepSize={stepSize}
        setCurrentStepSize={setStepSize}
        isOnDevice={isOnDevice}
      />
      <Directions planes={planes} jog={jog} stepSize={stepSize} initialPlane={initialPlane} />
      {auxiliaryControl}
    </LayoutBox>
  );
}
