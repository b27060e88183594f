/*
 * Builds the state from which a simulation starts. The places of labware, modules and pipettes are
 * taken over from the caller as they are, while tips and liquids are derived from the entities.
 * Tip state follows the given locations, but liquid state covers every entity in the context,
 * whether or not it has a location.
 */
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { InvariantContext, LiquidState, RobotState, TipWellState } from './types.ts';

/** A deck as it is found: fresh tips in all racks, none on the pipettes, and nothing in any well. */
export function makeInitialRobotState({
  invariantContext,
  labwareLocations,
  moduleLocations = {},
  pipetteLocations,
}: {
  invariantContext: InvariantContext;
  labwareLocations: RobotState['labware'];
  moduleLocations?: RobotState['modules'];
  pipetteLocations: RobotState['pipettes'];
}): RobotState {
  // Labware without an entity is skipped like labware that is no tip rack, so neither has a key in
  // `tipracks`.
  const tipracks = Object.keys(labwareLocations).flatMap(id => {
    const definition = invariantContext.labwareEntities[id]?.def;
    return definition?.parameters.isTiprack ? [[id, getFreshTips(definition)] as const] : [];
  });
  // A pipette without a mount gets no tip state, though it stays among the pipettes.
  const pipettes = Object.entries(pipetteLocations).flatMap(([id, { mount }]) =>
    mount ? [[id, { hasTip: false, tiprackURI: null }] as const] : [],
  );
  return {
    labware: labwareLocations,
    modules: moduleLocations,
    pipettes: pipetteLocations,
    tipState: { pipettes: Object.fromEntries(pipettes), tipracks: Object.fromEntries(tipracks) },
    liquidState: createEmptyLiquidState(invariantContext),
  };
}

export function getFreshTips({ wells }: LabwareDefinition): Record<string, TipWellState> {
  return fillEach(Object.keys(wells), (): TipWellState => 'CLEAN');
}

export function createEmptyLiquidState({
  labwareEntities,
  pipetteEntities,
  trashBinEntities,
  wasteChuteEntities,
}: InvariantContext): LiquidState {
  // Channels are keyed by their index as text: 8 channels give "0" to "7".
  const getChannels = (id: string) =>
    Array.from({ length: pipetteEntities[id]!.spec.channels }, (_, i) => `${i}`);
  return {
    pipettes: fillEach(Object.keys(pipetteEntities), id => fillEach(getChannels(id), empty)),
    labware: fillEach(Object.keys(labwareEntities), id =>
      fillEach(Object.keys(labwareEntities[id]!.def.wells), empty),
    ),
    trashBins: fillEach(Object.keys(trashBinEntities), empty),
    wasteChute: fillEach(Object.keys(wasteChuteEntities), empty),
  };
}

/**
 * A function and not a constant, so that no two wells or channels share one object.
 */
const empty = () => ({});

function fillEach<Value>(keys: readonly string[], make: (key: string) => Value): Record<string, Value> {
  return Object.fromEntries(keys.map(key => [key, make(key)]));
}
