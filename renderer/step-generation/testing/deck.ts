/*
 * Builds a small, fixed deck so that tests can start from a real context and state. The pipette's
 * name decides the layout, since one with 96 channels gets its rack on an adapter. The context is
 * made first and the robot state is then derived from it, so ids have to match in both.
 */
import { schema2DefinitionsByURI } from '#definitions/labware/registry.ts';
import { getPipetteSpecsFromModel } from '#definitions/pipettes/specs.ts';
import type { PipetteName } from '#definitions/pipettes/types.ts';
import { makeInitialRobotState } from '../robot-state/initial-state.ts';
import type { InvariantContext, RobotState } from '../robot-state/types.ts';

/**
 * Just the start of a URI: `tips` supplies the rest, so '50ul/1' gives a rack URI ending in
 * `tiprack_50ul/1`.
 */
export const RACKS = 'quillmark/quillmark_zevo_96_tiprack_';
const ADAPTER = 'quillmark/quillmark_zevo_96_tiprack_adapter/1';
const PLATE = 'quillmark/nest_96_wellplate_200ul_flat/2';
export const RESERVOIR = 'quillmark/nest_1_reservoir_195ml/2';

export interface Deck {
  invariantContext: InvariantContext;
  robotState: RobotState;
}

/** For tests: tips in B2, the source in C2, a plate as destination in D2, a trash bin in A3. */
export function makeDeck(name: PipetteName = 'p50_single_zevo', tips = '50ul/1', source = PLATE): Deck {
  const spec = getPipetteSpecsFromModel(name);
  const rackUri = RACKS + tips;
  // Gives an object with one entry, ready to be spread. The URI has to be in the registry, as a
  // missing definition would go unnoticed here.
  const labware = (id: string, uri: string) => ({
    [id]: { id, labwareDefURI: uri, def: schema2DefinitionsByURI[uri]!, pythonName: id },
  });
  // When this is false, the spreads below add nothing, so neither the entities nor the locations
  // mention an adapter.
  const hasAdapter = spec.channels === 96;
  const invariantContext: InvariantContext = {
    labwareEntities: {
      ...(hasAdapter && labware('adapter', ADAPTER)),
      ...labware('tips', rackUri),
      ...labware('source', source),
      ...labware('dest', PLATE),
    },
    pipetteEntities: {
      pipette: {
        id: 'pipette',
        name,
        spec,
        tiprackDefURI: [rackUri],
        tiprackLabwareDef: [schema2DefinitionsByURI[rackUri]!],
        pythonName: 'pipette',
      },
    },
    moduleEntities: {},
    liquidEntities: {},
    trashBinEntities: { trash: { id: 'trash', location: 'cutoutA3', pythonName: 'trash_bin_1' } },
    wasteChuteEntities: {},
    stagingAreaEntities: {},
    gripperEntities: {},
    runtimeParameters: {},
    config: { QM_SW_DISABLE_MODULE_RESTRICTIONS: false },
  };
  const robotState = makeInitialRobotState({
    invariantContext,
    labwareLocations: {
      ...(hasAdapter && { adapter: { stack: ['adapter', 'B2'] } }),
      tips: { stack: hasAdapter ? ['tips', 'adapter', 'B2'] : ['tips', 'B2'] },
      source: { stack: ['source', 'C2'] },
      dest: { stack: ['dest', 'D2'] },
    },
    pipetteLocations: { pipette: { mount: 'left' } },
  });
  return { invariantContext, robotState };
}
