/*
 * Draws the round controls of a run. Each exported button picks a look, an icon and a label and
 * hands them to one shared round button, which does the drawing. Pause/play and stop take their
 * size from the caller and are large by default, while the play and close buttons of the set-up
 * are fixed at the small size. No state is kept here and no request is sent: a press goes straight
 * to the callback passed in.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Icon, type IconName } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import type { RunStatus } from '#contract/robot-api/runs.ts';
import styles from './run-buttons.module.css';

/* The round buttons that start, pause, resume and stop a run. */

interface ButtonSize {
  buttonSize?: string;
  iconSize?: string;
}

const LARGE = { buttonSize: '12.5rem', iconSize: '5rem' };
const SMALL = { buttonSize: '6.25rem', iconSize: '2.5rem' };

interface RoundButtonProps extends Required<ButtonSize> {
  look: 'primary' | 'alert' | 'not_ready';
  iconName: IconName;
  label: string;
  onClick: () => void;
}

/**
 * The callback is called without the click event, so a handler with optional parameters can't take
 * the event for one of them. Only the spinner icon turns.
 */
function RoundButton({
  look,
  iconName,
  label,
  buttonSize,
  iconSize,
  onClick,
}: RoundButtonProps): ReactElement {
  return (
    <Btn
      type="button"
      className={clsx(styles.button, styles[look])}
      style={{ width: buttonSize, height: buttonSize }}
      aria-label={label}
      onClick={() => onClick()}
    >
      <Icon name={iconName} size={iconSize} spin={iconName === 'qm-spinner'} />
    </Btn>
  );
}

export interface PlayPauseButtonProps extends ButtonSize {
  runStatus: RunStatus | null;
  onTogglePlayPause: () => void;
}

export function PlayPauseButton({
  runStatus,
  onTogglePlayPause,
  buttonSize = LARGE.buttonSize,
  iconSize = LARGE.iconSize,
}: PlayPauseButtonProps): ReactElement {
  // Any status but 'running' gives play, so 'paused', 'idle' and null look the same. The one word
  // serves as both icon name and label.
  const action = runStatus === 'running' ? 'pause' : 'play';
  return (
    <RoundButton
      look="primary"
      iconName={action}
      label={action}
      {...{ buttonSize, iconSize }}
      onClick={onTogglePlayPause}
    />
  );
}

export function StopButton({
  onStop,
  buttonSize = LARGE.buttonSize,
  iconSize = LARGE.iconSize,
}: ButtonSize & { onStop: () => void }): ReactElement {
  return (
    <RoundButton
      look="alert"
      iconName="qm-close-thick"
      label="stop"
      {...{ buttonSize, iconSize }}
      onClick={onStop}
    />
  );
}

export interface PlayButtonProps {
  /** Called also while the run can't start, to say why. */
  onPlay: () => void;
  ready: boolean;
  isDoorOpen: boolean;
  disabled?: boolean;
  /** It has been pressed, and the robot prepares the run. */
  isStarting?: boolean;
}

/** Starts a run that has been set up. */
export function PlayButton({
  onPlay,
  ready,
  isDoorOpen,
  disabled = false,
  isStarting = false,
}: PlayButtonProps): ReactElement {
  // Decides the look only. With ready true and the door open the button looks not ready, yet a
  // press still reaches onPlay.
  const isReady = ready && !isDoorOpen && !disabled;
  return (
    <RoundButton
      look={isReady ? 'primary' : 'not_ready'}
      iconName={isStarting ? 'qm-spinner' : 'play'}
      label="play"
      {...SMALL}
      onClick={onPlay}
    />
  );
}

/** Leaves the set-up of a run. */
export function CloseButton({ onClose }: { onClose: () => void }): ReactElement {
  return <RoundButton look="alert" iconName="close-icon" label="close" {...SMALL} onClick={onClose} />;
}
