/*
 * Answers the commands for tips and liquids and keeps two things per pipette in the session: the
 * tips it holds and the layout of its working nozzles. takeTips and leaveTips make the changes to
 * tips, and the presence commands read them back.
 */
import type { RunCommandSummary } from '#contract/robot-api/runs.ts';
import { getPipetteNameSpecs } from '#definitions/pipettes/names.ts';
import type { CommandAction, CommandActions } from './command-actions.ts';
import { CommandError } from './command-error.ts';
import { getNozzleLayout } from './nozzles.ts';
import type { Session } from './session.ts';
import { leaveTips, takeTips } from './tips.ts';

const pickUpTip: CommandAction = (params, { session }) => {
  takeTips(params, session);
  // The size is the same for whichever rack the tips come from.
  return { tipVolume: 1000, tipLength: 95.6, tipDiameter: 5.47 };
};

const dropTip: CommandAction = (params, { session }) => leaveTips(params, session);

/** Leaves the pipette as the command would have, when its failure counts as a sensor's mistake. */
export function assumeTipsMoved({ commandType, params }: RunCommandSummary, session: Session): void {
  if (commandType === 'pickUpTip') takeTips(params, session);
  // One pattern covers dropTip, dropTipInPlace and 'unsafe/dropTipInPlace'.
  if (/dropTip/i.test(commandType)) leaveTips(params, session);
}

/**
 * No liquid is tracked here: the volume asked for counts as the volume moved.
 */
const echoVolume: CommandAction = ({ volume }) => ({ volume });

/** Commands for tips and liquids. */
export const PIPETTE_ACTIONS: CommandActions = {
  pickUpTip,
  dropTip,
  dropTipInPlace: dropTip,
  'unsafe/dropTipInPlace': dropTip,
  aspirate: echoVolume,
  aspirateInPlace: echoVolume,
  dispense: echoVolume,
  dispenseInPlace: echoVolume,
  getTipPresence: ({ pipetteId = '' }, { session }) => ({
    status: session.tips.has(pipetteId) ? 'present' : 'absent',
  }),
  /** The robot feels the calibration probe as it feels a tip. */
  verifyTipPresence({ pipetteId = '', expectedState }, { session, instruments }) {
    const mount = session.pipettes.find(({ id }) => id === pipetteId)?.mount;
    const isPresent = session.tips.has(pipetteId) || (mount != null && instruments.probes.has(mount));
    // Anything but 'absent' expects a tip, also when expectedState is missing. A probe on the
    // mount with 'absent' expected therefore fails with 3007.
    if (isPresent === (expectedState !== 'absent')) return;
    throw new CommandError(
      isPresent ? 'UnexpectedTipAttachError' : 'UnexpectedTipRemovalError',
      isPresent ? 'A tip is still attached.' : 'No tip was detected.',
      { errorCode: isPresent ? '3007' : '3005' },
    );
  },
  configureNozzleLayout({ pipetteId = '', configurationParams }, { session }) {
    const pipette = session.pipettes.find(({ id }) => id === pipetteId);
    const { channels = 1 } = getPipetteNameSpecs(pipette?.pipetteName) ?? {};
    // Replaces the pipette's earlier layout. Without configurationParams, getNozzleLayout falls
    // back to all nozzles.
    session.nozzles.set(pipetteId, getNozzleLayout(channels, configurationParams));
  },
};
