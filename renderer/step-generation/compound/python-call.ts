/*
 * Writes a whole step as a single Python call on the pipette, wrapped by onlyPython, while the
 * creators in sequences.ts supply commands without Python. pythonStepCall gathers the arguments as
 * lines of text, and optional ones are spread in as empty lists when they don't apply. Source,
 * destination and chosen tip wells go through pythonWells, so they are named in the same way.
 * Positions, speeds and delays are not arguments of the call but go into the liquid class defined
 * inside it.
 */
import { NOZZLE_LAYOUT_PARTIAL_COLUMN } from '#definitions/pipettes/nozzle-layouts.ts';
import { type CurriedCommandCreator, onlyPython } from '../core/creators.ts';
import { pythonDefineLiquidClass } from '../liquid-classes/properties.ts';
import { getLiquidClassTipValues } from '../liquid-classes/tip-values.ts';
import { pythonPipetteName } from '../python/pipette-name.ts';
import { pythonBlockCall, pythonString } from '../python/values.ts';
import type { InvariantContext } from '../robot-state/types.ts';
import { shiftWellsForPartialColumn } from '../tips/chosen-wells.ts';
import { getNextTiprack } from '../tips/next-tiprack.ts';
import { returnsTips } from './equipment.ts';
import type { Step } from './step.ts';
import type { ChangeTipPolicy } from './step-args.ts';

/** The whole step in one call of the pipette. The wells are null for a trash bin or a waste chute. */
export function pythonStepCall(
  step: Step,
  sourceWells: readonly string[],
  destWells: readonly string[] | null,
): CurriedCommandCreator {
  const { args, invariantContext, robotState, tiprackUri } = step;
  const { pipetteEntities, labwareEntities } = invariantContext;
  const pipette = pipetteEntities[args.pipette]!;
  const { spec } = pipette;
  const { filteredSortedTiprackIds } = getNextTiprack(
    args.pipette,
    tiprackUri,
    invariantContext,
    robotState,
    args.primaryNozzle,
    args.nozzles,
  ).tipracks;
  const tipracks = filteredSortedTiprackIds.map(id => labwareEntities[id]!.pythonName);
  const liquidClass = pythonDefineLiquidClass({
    args,
    pipetteName: pythonPipetteName(pipette),
    tiprackUri,
    liquidClassValuesForTip: getLiquidClassTipValues(args.liquidClass, spec, tiprackUri),
  });
  // The method name comes from the kind of step: 'transfer' gives transfer_with_liquid_class. An
  // empty list of racks leaves tip_racks out instead of passing an empty list.
  return onlyPython(
    pythonBlockCall(`${pipette.pythonName}.${args.commandCreatorFnName}_with_liquid_class`, [
      `volume=${args.volume}`,
      `source=${pythonWells(step, args.sourceLabware, sourceWells)}`,
      `dest=${
        destWells
          ? pythonWells(step, args.destLabware, destWells)
          : getDisposalName(args.destLabware, invariantContext)
      }`,
      `new_tip=${pythonString(changeTipToPython(args.changeTip))}`,
      ...getTipReturnArgs(step),
      ...(spec.channels > 1 ? ['group_wells=False'] : []),
      ...(tipracks.length > 0 ? [`tip_racks=[${tipracks.join(', ')}]`] : []),
      `liquid_class=${liquidClass}`,
      ...(step.chosenTips.length > 0
        ? [`tips=${pythonWells(step, args.tiprackSelected!, step.chosenTips)}`]
        : []),
    ]),
  );
}

function getTipReturnArgs({ args, invariantContext }: Step): string[] {
  // An id that is neither a trash bin nor a waste chute gives no argument. A blowout at
  // 'source_well' therefore adds no trash_location when tips are returned.
  const toTrashLocation = (id: string | null) => {
    const name = id === null ? undefined : getDisposalName(id, invariantContext);
    return name === undefined ? [] : [`trash_location=${name}`];
  };
  // Returned tips leave the trash location free for the blowout. Otherwise it says where tips are
  // dropped, and the last tip stays on, so what follows the step has to deal with it.
  return returnsTips(args, invariantContext)
    ? ['return_tip=True', ...toTrashLocation(args.blowoutLocation)]
    : [...toTrashLocation(args.dropTipLocation), 'keep_last_tip=True'];
}

function getDisposalName(
  id: string,
  { trashBinEntities, wasteChuteEntities }: InvariantContext,
): string | undefined {
  return (trashBinEntities[id] ?? wasteChuteEntities[id])?.pythonName;
}

function pythonWells({ args, invariantContext }: Step, labwareId: string, wells: readonly string[]): string {
  const { pythonName, def } = invariantContext.labwareEntities[labwareId]!;
  const { nozzles, primaryNozzle } = args;
  // The shift has to come before the names are written, since afterwards they are only text. Wells
  // A1 and B1 of source become [source["A1"], source["B1"]].
  const named =
    nozzles === NOZZLE_LAYOUT_PARTIAL_COLUMN
      ? shiftWellsForPartialColumn({ labwareDef: def, wells, primaryNozzle })
      : wells;
  return `[${named.map(well => `${pythonName}[${pythonString(well)}]`).join(', ')}]`;
}

/**
 * Only the two policies with a different spelling in Python are listed. A policy added later would
 * be passed on unchanged.
 */
function changeTipToPython(changeTip: ChangeTipPolicy): string {
  switch (changeTip) {
    case 'perSource':
      return 'per source';
    case 'perDest':
      return 'per destination';
    default:
      return changeTip;
  }
}
