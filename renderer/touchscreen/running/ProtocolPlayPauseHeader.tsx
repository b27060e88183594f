/*
 * Renders the title of a run, made of its status text and protocol name, and a header that sets
 * this title beside small stop and play/pause buttons. Neither part keeps state; the handlers are
 * passed through from the page.
 */
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { getRunStatusText } from '#core/runs/run-status-text.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { PlayPauseButton, StopButton } from './run-buttons.tsx';
import styles from './running.module.css';
import type { RunningRun } from './running-run.ts';

/**
 * Spread into both buttons, so that they keep the same size.
 */
const SMALL = { buttonSize: '6.25rem', iconSize: '2.5rem' };

/** What runs and how it stands. */
export function RunningTitle({
  runStatus,
  protocolName,
}: Pick<RunningRun, 'runStatus' | 'protocolName'>): ReactElement {
  const { t } = useTranslation('run_details');
  return (
    <div className={styles.title}>
      <StyledText as="h1" oddStyle="level4HeaderBold">
        {getRunStatusText(runStatus, t)}
      </StyledText>
      <StyledText oddStyle="level4HeaderRegular" className={styles.protocol_name}>
        {protocolName}
      </StyledText>
    </div>
  );
}

/** The same beside small buttons, above whatever needs the rest of the screen. */
export function ProtocolPlayPauseHeader({
  onStop,
  onTogglePlayPause,
  ...title
}: Pick<RunningRun, 'runStatus' | 'protocolName' | 'onStop' | 'onTogglePlayPause'>): ReactElement {
  // What is left in title after the two handlers are taken out goes to RunningTitle. Callers may
  // spread a whole run into this header, and the title picks the two fields it needs.
  return (
    <div className={styles.header}>
      <RunningTitle {...title} />
      <div className={styles.small_buttons}>
        <StopButton {...SMALL} onStop={onStop} />
        <PlayPauseButton {...SMALL} runStatus={title.runStatus} onTogglePlayPause={onTogglePlayPause} />
      </div>
    </div>
  );
}
