import type { ReactElement } from 'react';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import type { RobotRun, RunStatus } from '#contract/robot-api/runs.ts';
import { isRunAwaitingRecovery, isRunFinishingOrTerminal } from '#core/data/run-status.ts';
import { isManualStep } from '#core/helpers/manual-steps.ts';
import type { CompletedProtocolAnalysis, RunTimeCommand } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useWizardDoorStatus } from '#renderer/wizards/frame/useWizardDoorStatus.ts';
import type { InterventionModalProps } from './InterventionModal.tsx';

export interface InterventionModalInput {
  runData: RobotRun | null;
  /** The latest one that the robot has begun. */
  lastRunCommand: RunTimeCommand | null;
  runStatus: RunStatus | null;
  robotName: string | null;
  analysis: CompletedProtocolAnalysis | null;
  doorIsOpen: boolean;
}

export type InterventionModalState =
  | { showModal: true; modalProps: Omit<InterventionModalProps, 'onResume'> }
  | { showModal: false; modalProps: null };

/** Whether the run waits for something that only a person can do, and what `InterventionModal` then tells of it. */
export function useInterventionModal({
  runData,
  lastRunCommand,
  runStatus,
  robotName,
  analysis,
  doorIsOpen,
}: InterventionModalInput): InterventionModalState {
  if (
    !lastRunCommand ||
    !robotName ||
    !runData ||
    !runStatus ||
    !isManualStep(lastRunCommand) ||
    isRunFinishingOrTerminal(runStatus) ||
    // The step has failed, as where a robot finds an empty hopper that it was told is full. The recovery goes on.
    isRunAwaitingRecovery(runStatus)
  ) {
    return { showModal: false, modalProps: null };
  }
  return {
    showModal: true,
    modalProps: {
      command: lastRunCommand,
      run: runData,
      robotName,
      analysis,
      alternateFooterContent: doorIsOpen ? <OpenDoorNotice robotName={robotName} /> : undefined,
    },
  };
}

/** Whoever fills or empties a stacker has opened that one's door, not the robot's. */
function OpenDoorNotice({ robotName }: { robotName: string }): ReactElement {
  const { t } = useTranslation('run_details');
  const { moduleDoorLocation } = useWizardDoorStatus(robotName);
  return (
    <InlineNotification
      type="neutral"
      heading={t(moduleDoorLocation === null ? 'close_door_to_resume' : 'close_stacker_to_resume_generic')}
      width="100%"
      justifyContent="center"
    />
  );
}
