/*
 * Turns presses, the space key and moves of the scrubber into calls to the parent, which owns the
 * current step, the playing state and the speed. The only state kept here is whether the speed
 * menu is open. The scrubber works in percent, so the index of the current step is converted for
 * it, and its value is converted back into a step when it moves.
 */
import { type ReactElement, useCallback, useEffect, useEffectEvent, useState } from 'react';
import { NewIconButton } from '#components/buttons/NewIconButton.tsx';
import { TertiaryButton } from '#components/buttons/TertiaryButton.tsx';
import { Chip } from '#components/choices/Chip.tsx';
import { isAnyDialogOpen } from '#components/overlays/useDialogFocus.ts';
import { MenuItem } from '#components/pointer/MenuItem.tsx';
import { MenuList } from '#components/pointer/MenuList.tsx';
import { useOnClickOutside } from '#components/pointer/useOnClickOutside.ts';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { TimelineScrubber } from '#components/status/TimelineScrubber.tsx';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './visualization.module.css';

/**
 * In seconds, whereas the props carry milliseconds; SpeedMenu converts both ways.
 */
const PLAYBACK_SECONDS_PER_STEP_CHOICES = [0.25, 0.5, 1, 2, 3];
const TRACK_ID = 'protocol-timeline';

export interface ControlsProps {
  protocolName: string;
  numErrors: number;
  steps: readonly RunTimeCommand[];
  /** -1 for none. */
  currentCommandIndex: number;
  setSelectedCommand: (commandId: string) => void;
  isPlaying: boolean;
  handlePlayPause: () => void;
  milliSecondsPerFrame: number;
  setMilliSecondsPerFrame: (milliSeconds: number) => void;
}

/**
 * Plays the steps, at a speed of choice, and jumps to any of them. The space key plays and pauses wherever the focus
 * is, except in a dialog above the page.
 */
export function Controls({
  protocolName,
  numErrors,
  steps,
  currentCommandIndex,
  setSelectedCommand,
  isPlaying,
  handlePlayPause,
  ...speed
}: ControlsProps): ReactElement {
  const { t } = useTranslation('protocol_visualization');

  // As an effect event this sees the props of the latest render, so the listener below can stay
  // attached while isPlaying and handlePlayPause change.
  const handleKeyDown = useEffectEvent((event: KeyboardEvent) => {
    // A space typed into a text field has to stay a character. Sliders don't count as text fields,
    // so the key still works while the scrubber has the focus.
    if (event.key !== ' ' || isTextField(event.target) || isAnyDialogOpen()) return;
    // Keeps the browser from scrolling the page by the space key. This comes before the check for
    // repeats, as a held key would scroll too, but only its first event toggles.
    event.preventDefault();
    if (!event.repeat) handlePlayPause();
  });
  // Attached to the document, once, so that the key works without any control having the focus.
  useEffect(() => {
    const listener = (event: KeyboardEvent) => handleKeyDown(event);
    document.addEventListener('keydown', listener);
    return () => document.removeEventListener('keydown', listener);
  }, []);

  const last = steps.length - 1;
  // With five steps, index 2 gives 2 / 4 * 100 = 50. One step or none would mean a division by
  // zero or less, so these are set directly: 100 for a single step and 0 for none. An index of -1
  // counts as the start.
  const progress = last > 0 ? (Math.max(currentCommandIndex, 0) / last) * 100 : steps.length * 100;
  return (
    <section className={styles.controls}>
      <div className={styles.controls_row}>
        <div className={styles.heading}>
          <h1 className={styles.protocol_name} title={protocolName}>
            {protocolName}
          </h1>
          <Chip
            type={numErrors === 0 ? 'success' : 'error'}
            text={numErrors === 0 ? t('no_errors') : t('errors', { count: numErrors })}
            chipSize="small"
          />
        </div>
        <div className={styles.buttons}>
          <SpeedMenu {...speed} />
          <NewIconButton
            variant="primary"
            iconName={isPlaying ? 'pause' : 'play'}
            aria-label={isPlaying ? t('pause') : t('play')}
            onClick={() => handlePlayPause()}
          />
        </div>
      </div>
      <TimelineScrubber
        tracks={[
          {
            id: TRACK_ID,
            value: progress,
            step: last > 0 ? 100 / last : 100,
            label: t('timeline'),
            valueText: t('step_of', { step: Math.max(currentCommandIndex, 0), total: Math.max(last, 0) }),
          },
        ]}
        onTrackChange={({ value }) => {
          // The way back from percent, rounded to the nearest step: of five steps, 60 gives 2.4
          // and so index 2. Without steps nothing is found, and the check below skips the call.
          const step = steps[Math.round((value / 100) * last)];
          if (step) setSelectedCommand(step.id);
        }}
      />
    </section>
  );
}

/**
 * Shows the current speed on a button and the choices in a menu below it. The speed comes from the
 * parent, so the label changes only once the parent has taken over the new value.
 */
function SpeedMenu({
  milliSecondsPerFrame,
  setMilliSecondsPerFrame,
}: Pick<ControlsProps, 'milliSecondsPerFrame' | 'setMilliSecondsPerFrame'>): ReactElement {
  const { t } = useTranslation('protocol_visualization');
  const [isOpen, setIsOpen] = useState(false);
  const close = useCallback(() => setIsOpen(false), []);
  // The element covers both the button and the menu, so that a press on the button counts as
  // inside and is left to the button's own toggle.
  const ref = useOnClickOutside({ onClickOutside: close });
  return (
    <div ref={ref} className={styles.speed}>
      <TertiaryButton
        type="button"
        buttonType="white"
        aria-haspopup="menu"
        aria-expanded={isOpen}
        onClick={() => setIsOpen(!isOpen)}
      >
        <StyledText as="span" desktopStyle="captionSemiBold" whiteSpace="nowrap">
          {t('seconds_per_step', { seconds: milliSecondsPerFrame / 1000 })}
        </StyledText>
      </TertiaryButton>
      {isOpen && (
        <MenuList>
          {PLAYBACK_SECONDS_PER_STEP_CHOICES.map(seconds => (
            <MenuItem
              key={seconds}
              onClick={() => {
                // The choice of 0.25 seconds becomes 250 milliseconds. A choice doesn't close the
                // menu by itself, hence the call after it.
                setMilliSecondsPerFrame(seconds * 1000);
                close();
              }}
            >
              {t('seconds_per_step', { seconds })}
            </MenuItem>
          ))}
        </MenuList>
      )}
    </div>
  );
}

/**
 * Looks at the ancestors as well, since the target may be an element within editable content. A
 * target that is no element, such as the document, is no text field.
 */
function isTextField(target: EventTarget | null): boolean {
  const textFields = 'input:not([type=range]), textarea, [contenteditable]';
  return target instanceof Element && target.closest(textFields) !== null;
}
