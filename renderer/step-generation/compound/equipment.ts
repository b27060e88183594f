import type { InvariantContext, LabwareEntity, RobotState } from '../robot-state/types.ts';
import type { CompoundStepArgs } from './step-args.ts';

/** The rack whose tips the step uses. */
export function findTiprackOfStep(
  { changeTip, pipette, tipRack }: CompoundStepArgs,
  { labwareEntities }: InvariantContext,
  { tipState }: RobotState,
): LabwareEntity | undefined {
  return changeTip === 'never'
    ? labwareEntities[tipState.pipettes[pipette]?.tiprackURI ?? '']
    : Object.values(labwareEntities).find(({ labwareDefURI }) => labwareDefURI === tipRack);
}

/** Whether tips go back to their rack. */
export function returnsTips(
  { dropTipLocation }: CompoundStepArgs,
  { labwareEntities }: InvariantContext,
): boolean {
  return Object.values(labwareEntities).some(
    ({ labwareDefURI, def }) => labwareDefURI === dropTipLocation && def.parameters.isTiprack,
  );
}

/** The trash bin that is used where nothing says which, else the waste chute. */
export function getFirstDisposal({
  trashBinEntities,
  wasteChuteEntities,
}: InvariantContext): string | undefined {
  return Object.keys(trashBinEntities)[0] ?? Object.keys(wasteChuteEntities)[0];
}

export function isDisposal(id: string, { trashBinEntities, wasteChuteEntities }: InvariantContext): boolean {
  return id in trashBinEntities || id in wasteChuteEntities;
}
