/*
 * Finds a vacuum collar next to the target slot that idle nozzles would hit. Target and collars
 * are each reduced to a deck slot, the slots are compared for the side on which the collar lies,
 * and the primary nozzle then tells whether the idle nozzles point that way. The result carries
 * the names and a suggestion for a message.
 */
import { hasLabwareQuirk } from '#definitions/labware/properties.ts';
import {
  NOZZLE_LAYOUT_ALL,
  NOZZLE_LAYOUT_ROW,
  type NozzleLayout,
} from '#definitions/pipettes/nozzle-layouts.ts';
import { isVacuumDockArea, VACUUM_DOCK_MARKER } from '../robot-state/stacks.ts';
import type { InvariantContext, LabwareEntity, RobotState } from '../robot-state/types.ts';
import type { DeckSide, VacuumCollarCollision } from './unsafe-movement.ts';

interface CollarQuery {
  channels: number;
  nozzleConfiguration: NozzleLayout;
  primaryNozzle: string;
  labwareId: string;
  labwareState: RobotState['labware'];
  labwareEntities: InvariantContext['labwareEntities'];
  modules: RobotState['modules'];
}

/** The collar of a vacuum module reaches into the slots around it, where idle nozzles would hit it. */
export function getVacuumCollarCollision(query: CollarQuery): VacuumCollarCollision | null {
  const { channels, nozzleConfiguration, primaryNozzle, labwareId, labwareEntities } = query;
  // With all nozzles in use, none is idle.
  if (nozzleConfiguration === NOZZLE_LAYOUT_ALL) return null;
  const target = labwareEntities[labwareId];
  const slot = findSlot(labwareId, query);
  if (target === undefined || slot === null) return null;

  for (const collar of Object.values(labwareEntities)) {
    // Collars are recognised by their labware definition, so one counts wherever it stands, in the
    // dock as well as on the module.
    if (collar.id === labwareId || !hasLabwareQuirk(collar.def, 'vacuumModuleDock')) continue;
    const collarSlot = findSlot(collar.id, query);
    const side = collarSlot && findSide(slot, collarSlot);
    // No side means that the collar is off the deck or not directly next to the target.
    if (!side || isHarmless(side, query)) continue;
    return {
      type: 'vacuumCollarCollision',
      channels,
      labwareName: getName(target),
      slot,
      primaryNozzle,
      collarName: getName(collar),
      side,
      collarSlot,
      suggestion: channels === 8 ? SUGGESTIONS_8_CHANNEL[side] : SUGGESTIONS_96_CHANNEL[side],
    };
  }
  return null;
}

/**
 * These texts mirror `isHarmless`; a change to its rules needs one here as well.
 */
const SUGGESTIONS_8_CHANNEL: Record<DeckSide, string> = {
  north: 'a configuration whose primary nozzle is A1',
  south: 'a configuration whose primary nozzle is H1',
  east: 'a configuration whose primary nozzle is A1 or H1',
  west: 'a configuration whose primary nozzle is A1 or H1',
};

const SUGGESTIONS_96_CHANNEL: Record<DeckSide, string> = {
  north: 'a configuration whose primary nozzle is A1 or A12',
  south: 'a configuration whose primary nozzle is H1 or H12',
  east: 'a configuration whose primary nozzle is A12 or H12, or a row starting at A1 or H1',
  west: 'a configuration whose primary nozzle is A1 or H1',
};

/** The primary nozzle lies on the collar's side: then the idle ones are on the other. */
function isHarmless(side: DeckSide, { channels, nozzleConfiguration, primaryNozzle }: CollarQuery): boolean {
  const row = primaryNozzle.charAt(0);
  const column = primaryNozzle.slice(1);
  switch (side) {
    case 'north':
      return row === 'A';
    case 'south':
      return row === 'H';
    case 'west':
      return column === '1';
    case 'east':
      // 8 channels form one column, so nothing reaches east of the primary nozzle.
      if (channels === 8) return column === '1';
      // A row starting in column 1 spans the full width, so no idle nozzle sticks out beyond its
      // east end.
      return column === '12' || (nozzleConfiguration === NOZZLE_LAYOUT_ROW && column === '1');
  }
}

function findSlot(labwareId: string, { labwareState, modules }: CollarQuery): string | null {
  // Stacks run from top to bottom; the search starts at the bottom, where the place on the deck
  // is.
  for (const item of labwareState[labwareId]?.stack.toReversed() ?? []) {
    if (isVacuumDockArea(item) || item === VACUUM_DOCK_MARKER) return 'A4';
    // A module in the stack stands for the slot it occupies.
    const slot = modules[item]?.slot ?? item;
    if (/^[A-D][1-4]$/.test(slot)) return slot;
  }
  return null;
}

function findSide(slot: string, collarSlot: string): DeckSide | null {
  // Letters grow towards the south and digits towards the east. For target B3 and collar A3 the
  // row difference is -1, which is north. Diagonal neighbours and the same slot give null.
  const rows = collarSlot.charCodeAt(0) - slot.charCodeAt(0);
  const columns = Number(collarSlot.charAt(1)) - Number(slot.charAt(1));
  if (rows === 0 && Math.abs(columns) === 1) return columns > 0 ? 'east' : 'west';
  if (columns === 0 && Math.abs(rows) === 1) return rows > 0 ? 'south' : 'north';
  return null;
}

function getName({ id, def }: LabwareEntity): string {
  // `||` passes over empty names too.
  return def.metadata.displayName || def.parameters.loadName || id;
}
