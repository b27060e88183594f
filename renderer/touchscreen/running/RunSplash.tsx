/*
 * Shows the outcome of a run as one big button with an icon, a heading and the protocol name. It
 * keeps no state: the parent holds isTapped and decides when the splash gives way to another
 * screen.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { useRunProtocolSummary } from '#core/runs/run-protocol.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './summary.module.css';

/**
 * The const assertion keeps the values as literal text keys, so that they can be checked against
 * the translations.
 */
const HEADINGS = { succeeded: 'run_completed_splash', stopped: 'run_canceled_splash' } as const;

export interface RunSplashProps {
  run: RobotRun;
  /**
   * Once true, the button is disabled, so a second tap cannot call onTap again.
   */
  isTapped: boolean;
  onTap: () => void;
}

/** Tells from across the lab how a run has ended. */
export function RunSplash({ run, isTapped, onTap }: RunSplashProps): ReactElement {
  const { t } = useTranslation('run_details');
  const { displayName } = useRunProtocolSummary(run.id);
  const hasSucceeded = run.status === 'succeeded';
  // The two comparisons narrow the status to the keys of HEADINGS. Other statuses give null and so
  // end up with the heading for a failed run.
  const heading = run.status === 'succeeded' || run.status === 'stopped' ? HEADINGS[run.status] : null;
  return (
    <Btn
      type="button"
      className={clsx(styles.splash, hasSucceeded && styles.success, isTapped && styles.tapped)}
      disabled={isTapped}
      onClick={onTap}
    >
      <span className={styles.splash_heading}>
        <Icon name={hasSucceeded ? 'qm-check' : 'qm-alert'} size="4.5rem" />
        <StyledText as="span" oddStyle="level1Header">
          {t(heading ?? 'run_failed_splash')}
        </StyledText>
      </span>
      <StyledText as="span" oddStyle="level2HeaderBold" className={styles.splash_name}>
        {displayName}
      </StyledText>
    </Btn>
  );
}
