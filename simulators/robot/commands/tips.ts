import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getPipetteNameSpecs } from '#definitions/pipettes/names.ts';
import { createFailure } from '../faults.ts';
import type { CommandParams } from './command-actions.ts';
import { CommandError } from './command-error.ts';
import { getNozzleLayout, getWellsUnder } from './nozzles.ts';
import type { Session } from './session.ts';

export function checkTip({ pipetteId = '' }: CommandParams, { tips }: Session): void {
  if (!tips.has(pipetteId)) throw new CommandError('TipMissingError', 'The pipette has no tip.');
}

/** Throws where the pipette can't get its tips; finding a well empty is what its sensors do. */
export function checkPickUp(params: CommandParams, session: Session): void {
  const { pipetteId = '', wellName = '' } = params;
  if (session.tips.has(pipetteId))
    throw new CommandError('TipPresentError', 'The pipette has a tip already.');
  const definition = findRack(params, session);
  if (!definition?.parameters.isTiprack)
    throw new CommandError('NotATipRackError', 'There are no tips in it.');
  if (definition.wells[wellName] == null) {
    throw new CommandError(
      'WellUnknownError',
      `${definition.metadata.displayName} has no well "${wellName}".`,
    );
  }
  if (listWells(params, session).some(well => session.emptyTipWells.has(well))) {
    throw createFailure({ errorType: 'tipPhysicallyMissing' }, params, session);
  }
}

export function takeTips(params: CommandParams, session: Session): void {
  session.tips.add(params.pipetteId ?? '');
  for (const well of listWells(params, session)) session.emptyTipWells.add(well);
}

/** Tips that are dropped into a rack can be picked up again. */
export function leaveTips(params: CommandParams, session: Session): void {
  session.tips.delete(params.pipetteId ?? '');
  for (const well of listWells(params, session)) session.emptyTipWells.delete(well);
}

/** Somebody puts tips where the pipette is about to look for them. */
export function refillTips(params: CommandParams, session: Session): void {
  for (const well of listWells(params, session)) session.emptyTipWells.delete(well);
}

const findRack = ({ labwareId }: CommandParams, { labware, definitions }: Session) =>
  definitions.get(labware.find(({ id }) => id === labwareId)?.definitionUri ?? '');

/** Those that the working nozzles stand over when the first of them stands over the well. */
function listWells(params: CommandParams, session: Session): string[] {
  const { pipetteId = '', labwareId, wellName = '' } = params;
  const wells: LabwareDefinition['wells'] = findRack(params, session)?.wells ?? {};
  const pipette = session.pipettes.find(({ id }) => id === pipetteId);
  const { channels = 1 } = getPipetteNameSpecs(pipette?.pipetteName) ?? {};
  const layout = session.nozzles.get(pipetteId) ?? getNozzleLayout(channels);
  return getWellsUnder(layout, wellName)
    .filter(name => wells[name] != null)
    .map(name => `${labwareId} ${name}`);
}
