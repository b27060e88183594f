import type { ReactElement, ReactNode } from 'react';
import { StepMeter } from '#components/status/StepMeter.tsx';
import { useNewsHold } from '#core/frame/toaster-context.ts';
import styles from './OnboardingPage.module.css';
import { RobotSetupHeader, type RobotSetupHeaderProps } from './RobotSetupHeader.tsx';

const TOTAL_STEPS = 6;

export interface OnboardingPageProps extends RobotSetupHeaderProps {
  /** How far the user has got, of six steps. */
  step?: number;
  children: ReactNode;
}

/** A page of a robot's first start. What it holds has the whole room below its header. */
export function OnboardingPage({ step, children, ...header }: OnboardingPageProps): ReactElement {
  useNewsHold();
  return (
    <div className={styles.page}>
      <div className={styles.head}>
        {step !== undefined && <StepMeter currentStep={step} totalSteps={TOTAL_STEPS} />}
        <div className={styles.header}>
          <RobotSetupHeader {...header} />
        </div>
      </div>
      <div className={styles.content}>{children}</div>
    </div>
  );
}
