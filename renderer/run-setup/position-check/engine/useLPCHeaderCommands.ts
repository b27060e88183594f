/*
 * Joins the robot's commands to the steps of the check for the buttons of its frame. Handlers that
 * move the robot run inside `whileMoving`, which sets the moving state and swallows rejections, so
 * the step changes after the command has resolved and stays as it is when it rejects.
 */
import { useAppSelector } from '#core/store/hooks.ts';
import { LPC_STEP, type LPCStep } from '#core/store/position-check/state.ts';
import { selectActivePipette } from '../selectors.ts';
import type { LPCCommandUtils } from './useLPCCommands.ts';

export interface LPCHeaderCommands {
  handleProceed: () => Promise<void>;
  handleAttachProbeCheck: () => Promise<void>;
  handleNavToDetachProbe: () => Promise<void>;
  handleCloseAndHome: () => Promise<void>;
  handleCloseWithoutHome: () => void;
  handleUnableToDetectProbe: () => void;
}

/** What the buttons of the check's frame do. */
export function useLPCHeaderCommands({
  LPCHandlerUtils: utils,
  proceedStep,
  runId,
}: {
  LPCHandlerUtils: LPCCommandUtils;
  proceedStep: (toStep?: LPCStep) => void;
  runId: string;
}): LPCHeaderCommands {
  const { whileMoving } = utils;
  const pipette = useAppSelector(state => selectActivePipette(state, runId));

  return {
    handleProceed: () => whileMoving(() => utils.handleStartLPC(pipette, () => proceedStep())),
    handleAttachProbeCheck: () =>
      whileMoving(async () => {
        // Rejects when no probe is found, which keeps `proceedStep` from running.
        await utils.handleProbeAttachment(pipette);
        proceedStep();
      }),
    handleNavToDetachProbe: () =>
      whileMoving(async () => {
        // Also resolves after a final failure; the step then changes while `errorMessage` is set.
        await utils.handleValidMoveToMaintenancePosition(pipette);
        proceedStep(LPC_STEP.DETACH_PROBE);
      }),
    // Closes even when homing fails, as that failure is caught inside.
    handleCloseAndHome: () => whileMoving(utils.handleHomeAndClose),
    handleCloseWithoutHome: utils.handleCloseNoHome,
    handleUnableToDetectProbe: utils.toggleUnableToDetectProbe,
  };
}
