/*
 * Shows how long a run has been paused and the note that goes with the pause. The header keeps the
 * ticking time in its own state, so a tick re-renders the header and not the message below it. The
 * message part holds no state and can be used without the clock.
 */
import { type ReactElement, useEffect, useState } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { EMPTY_TIMESTAMP, formatRunDuration } from '#core/helpers/times.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './interventions.module.css';

/**
 * Bounds how far the shown duration lags behind the clock, to about half a second.
 */
const CLOCK_INTERVAL_MS = 500;

/** Longer messages of a protocol would push the button out of sight. */
const MAX_MESSAGE_LENGTH = 220;

export interface PauseInterventionContentProps {
  /**
   * Null shows the placeholder timestamp in place of a duration.
   */
  startedAt: string | null;
  message: string | null;
}

export function PauseInterventionContent({
  startedAt,
  message,
}: PauseInterventionContentProps): ReactElement {
  return (
    <div className={styles.column}>
      <PauseHeader startedAt={startedAt} />
      <InterventionCommandMessage commandMessage={message} />
    </div>
  );
}

function PauseHeader({ startedAt }: { startedAt: string | null }): ReactElement {
  const { t } = useTranslation('run_details');
  const [now, setNow] = useState(() => new Date().toISOString());
  // The empty dependency list starts one interval per mount. The cleanup stops it, or it would go
  // on ticking after the dialog is gone.
  useEffect(() => {
    const clock = setInterval(() => setNow(new Date().toISOString()), CLOCK_INTERVAL_MS);
    return () => clearInterval(clock);
  }, []);

  return (
    <div className={styles.pause_header}>
      <StyledText desktopStyle="headingSmallRegular" oddStyle="level4HeaderSemiBold">
        {formatText(t('paused_for'), 'capitalize')}
      </StyledText>
      <StyledText
        desktopStyle="headingLargeBold"
        oddStyle="level1Header"
        className={styles.clock}
        role="timer"
      >
        {startedAt === null ? EMPTY_TIMESTAMP : formatRunDuration(startedAt, now)}
      </StyledText>
    </div>
  );
}

/** What the protocol's author has written for whoever stands at the robot. */
export function InterventionCommandMessage({
  commandMessage,
}: {
  /**
   * Null and the empty string both give way to the translated `wait_for_resume` text.
   */
  commandMessage: string | null;
}): ReactElement {
  const { t } = useTranslation('protocol_command_text');
  return (
    <div className={styles.message}>
      <StyledText desktopStyle="captionSemiBold" oddStyle="smallBodyTextSemiBold" className={styles.label}>
        {t('notes')}
      </StyledText>
      <StyledText desktopStyle="bodyDefaultRegular" oddStyle="bodyTextRegular">
        {commandMessage ? shorten(commandMessage) : t('wait_for_resume')}
      </StyledText>
    </div>
  );
}

function shorten(message: string): string {
  // The three dots count towards the limit: 220 characters pass unchanged, while 221 are cut to
  // the first 217 plus the dots, which makes 220 again.
  return message.length > MAX_MESSAGE_LENGTH ? `${message.slice(0, MAX_MESSAGE_LENGTH - 3)}...` : message;
}
