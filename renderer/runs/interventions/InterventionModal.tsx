/*
 * Renders the dialog for a command at which a run waits for a person. The command type picks the
 * header in getHeader and the body in Content, and the setting for the robot's own screen picks
 * one of two frames around them. The button leads through pressOnce to useResumeOnce, which
 * decides whether the caller's onResume is called. The dialog doesn't close itself: it stays until
 * its parent stops rendering it.
 */
import type { MouseEvent, ReactElement } from 'react';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import type { IconName } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { useRobotType } from '#core/robots/hooks.ts';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { MANUAL_PROTOCOL_STEPS_HELP_URL } from '#core/web-addresses.ts';
import { warn } from '#definitions/log.ts';
import type { CompletedProtocolAnalysis, RunTimeCommand } from '#definitions/protocol/types.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './interventions.module.css';
import { InterventionModalMolecule } from './kit/InterventionModalMolecule.tsx';
import { MoveLabwareInterventionContent } from './MoveLabwareInterventionContent.tsx';
import { PauseInterventionContent } from './PauseInterventionContent.tsx';
import {
  StackerEmptyInterventionContent,
  StackerFillInterventionContent,
} from './StackerInterventionContents.tsx';
import { type ResumeRun, useResumeOnce } from './useResumeOnce.ts';

/**
 * Whoever renders the modal decides whether it is due; the modal itself doesn't look at the run's
 * status to hide.
 */
export interface InterventionModalProps {
  /** What the run waits at. */
  command: RunTimeCommand;
  run: RobotRun;
  robotName: string;
  analysis: CompletedProtocolAnalysis | null;
  /** In place of the button, while the run can't be resumed. */
  alternateFooterContent?: ReactElement;
  /**
   * Not called directly by the button, but handed to useResumeOnce, so that repeated presses don't
   * turn into repeated requests.
   */
  onResume: ResumeRun;
}

/** Tells the user what the run waits for. It goes when the run has gone on. */
export function InterventionModal({
  command,
  run,
  robotName,
  analysis,
  alternateFooterContent,
  onResume,
}: InterventionModalProps): ReactElement {
  const { t } = useTranslation(['protocol_command_text', 'protocol_info']);
  const isOnDevice = useAppSelector(getIsOnDevice);
  // The command and the run go in as well, because another command or a new pause must make the
  // button usable again.
  const { resume, isResuming } = useResumeOnce(command, run, onResume);
  // A null name selects the short titles, such as 'pause' in place of 'pause_on'.
  const { iconName, title, iconSize } = getHeader(command, t, isOnDevice ? null : robotName);
  /** A step may follow in a dialog of its own. Whoever clicks again this fast has moved no labware for it. */
  const pressOnce = ({ detail }: MouseEvent) => {
    // The browser counts quick clicks in detail: 1 for the first, 2 for the second of a double
    // click. A press by keyboard has 0 and so still resumes.
    if (detail < 2) resume();
  };
  // Shared by both frames. It gets the real robot name even on the touchscreen, since the robot
  // type is looked up by it.
  const content = <Content {...{ command, run, robotName, analysis }} />;

  // alternateFooterContent replaces the button in both frames; on the desktop the help link goes
  // with it.
  if (isOnDevice) {
    return (
      <OddModal
        modalSize="large"
        header={{ title, iconName, iconColor: COLORS.white, className: styles.odd_header }}
      >
        <div className={styles.body}>
          {content}
          {alternateFooterContent ?? (
            <SmallButton
              buttonType="secondary"
              buttonText={t('confirm_and_resume')}
              disabled={isResuming}
              onClick={pressOnce}
            />
          )}
        </div>
      </OddModal>
    );
  }
  return (
    <InterventionModalMolecule
      iconName={iconName}
      iconSize={iconSize}
      iconHeading={
        <StyledText as="h1" desktopStyle="headingSmallBold">
          {title}
        </StyledText>
      }
    >
      <div className={styles.body}>
        {content}
        {alternateFooterContent ?? (
          <div className={styles.footer}>
            <ExternalLink href={MANUAL_PROTOCOL_STEPS_HELP_URL}>
              {t('protocol_info:manual_steps_learn_more')}
            </ExternalLink>
            <PrimaryButton disabled={isResuming} onClick={pressOnce}>
              {t('confirm_and_resume')}
            </PrimaryButton>
          </div>
        )}
      </div>
    </InterventionModalMolecule>
  );
}

/** The touchscreen has no need to name its robot. */
function getHeader(
  { commandType }: RunTimeCommand,
  t: Translate<'protocol_command_text'>,
  robotName: string | null,
): { iconName?: IconName; title: string; iconSize: string } {
  // The types handled here must match those in Content: one that is added in only one place gets a
  // dialog without a title or without a body.
  switch (commandType) {
    case 'pause':
    case 'waitForResume':
      return {
        iconName: 'pause-circle',
        title: robotName === null ? t('pause') : t('pause_on', { robot_name: robotName }),
        iconSize: '2rem',
      };
    case 'moveLabware':
      return {
        iconName: 'move-xy-circle',
        title: robotName === null ? t('move_labware') : t('move_labware_on', { robot_name: robotName }),
        iconSize: '2rem',
      };
    // The stacker titles don't contain the robot's name, so they are the same on both screens, and
    // their icon is half as large as for a pause or a move.
    case 'zevoStacker/empty':
      return { iconName: 'move-xy-circle', title: t('empty_stacker'), iconSize: '1rem' };
    case 'zevoStacker/fill':
      return { iconName: 'move-xy-circle', title: t('fill_stacker'), iconSize: '1rem' };
    // An unknown command still gets a valid header, with an empty title and no icon.
    default:
      return { title: '', iconSize: '1rem' };
  }
}

/**
 * After command and robotName are taken out, context holds run and analysis, which the labware and
 * stacker contents need and the pause content doesn't.
 */
function Content({
  command,
  robotName,
  ...context
}: Pick<InterventionModalProps, 'command' | 'run' | 'robotName' | 'analysis'>): ReactElement | null {
  // Only the labware move uses it, but a hook must not be called conditionally, so it stands
  // before the switch.
  const robotType = useRobotType(robotName);
  switch (command.commandType) {
    case 'pause':
    case 'waitForResume': {
      // The message may be missing or of another type, and anything but a string becomes null. An
      // empty string is passed on as it is.
      const { message } = command.params;
      return (
        <PauseInterventionContent
          startedAt={command.startedAt ?? null}
          message={typeof message === 'string' ? message : null}
        />
      );
    }
    case 'moveLabware':
      // The case narrows command to a labware move, so it is passed by itself and not as part of
      // context.
      return <MoveLabwareInterventionContent {...context} command={command} robotType={robotType} />;
    case 'zevoStacker/empty':
      return <StackerEmptyInterventionContent {...context} command={command} />;
    case 'zevoStacker/fill':
      return <StackerFillInterventionContent {...context} command={command} />;
    default:
      // Runs during rendering, so the warning can be repeated for the same command. The frame and
      // its button are still shown around the empty body.
      warn(`Unhandled command passed to InterventionModal: ${command.commandType}`);
      return null;
  }
}
