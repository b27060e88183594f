/*
 * Holds the ticks of the reset page and translates them into the request that the robot
 * understands. The choices are immutable plain objects, and the functions derive everything from
 * them without keeping state. `buildResetRequest` takes one of two ways, depending on whether
 * every box is ticked, and `isFullReset` later reads the result back without needing the choices.
 */
import type { ResetRequest } from '#core/data/system-writes.ts';

/** What the user has ticked. */
export interface ResetOptionChoices {
  common: {
    runsHistory: boolean;
    bootScripts: boolean;
    authorizedKeys: boolean;
    pipetteOffsetCalibrations: boolean;
  };
  zevoOnly: { labwareOffsets: boolean; gripperCalibrations: boolean; moduleCalibrations: boolean };
}

/**
 * These two are shared by everyone who imports them. Copy them before changing a field; a write
 * would alter the starting point of every later use.
 */
export const EMPTY_RESET_CHOICES = makeChoices(false);
export const FULL_RESET_CHOICES = makeChoices(true);

function makeChoices(isChosen: boolean): ResetOptionChoices {
  return {
    common: {
      runsHistory: isChosen,
      bootScripts: isChosen,
      authorizedKeys: isChosen,
      pipetteOffsetCalibrations: isChosen,
    },
    zevoOnly: { labwareOffsets: isChosen, gripperCalibrations: isChosen, moduleCalibrations: isChosen },
  };
}

/**
 * Flattens both groups into one list of seven booleans, so a new field in either group is counted
 * without a change here.
 */
function listVisibleChoices({ common, zevoOnly }: ResetOptionChoices): boolean[] {
  return [...Object.values(common), ...Object.values(zevoOnly)];
}

export function isAnyResetOptionSelected(choices: ResetOptionChoices): boolean {
  return listVisibleChoices(choices).includes(true);
}

/**
 * Looks at the boxes alone and not at what the robot offers. One unticked box makes this false,
 * even if the robot couldn't reset that item anyway.
 */
export function areAllResetOptionsSelected(choices: ResetOptionChoices): boolean {
  return !listVisibleChoices(choices).includes(false);
}

/** Names only what the robot offers to reset; all of that when everything was chosen. */
export function buildResetRequest(
  choices: ResetOptionChoices,
  offered: readonly { id: string }[],
): ResetRequest {
  // This way takes its ids from the offers and not from the table below, so an option that the
  // table doesn't list is reset too. Offers `a` and `b` give `{ a: true, b: true }`.
  if (areAllResetOptionsSelected(choices)) {
    return {
      resetLabwareOffsets: true,
      settingsResets: Object.fromEntries(offered.map(({ id }) => [id, true])),
    };
  }
  const { common, zevoOnly } = choices;
  // The keys are the robot's ids, and two differ from the field names: `gripperCalibrations`
  // becomes `gripperOffsetCalibrations`, and `moduleCalibrations` becomes `moduleCalibration`. A
  // misspelled key would be dropped by the filter below without an error.
  const resets: Record<string, boolean> = {
    bootScripts: common.bootScripts,
    runsHistory: common.runsHistory,
    authorizedKeys: common.authorizedKeys,
    pipetteOffsetCalibrations: common.pipetteOffsetCalibrations,
    // These have no box of their own, and go only with everything else.
    deckCalibration: false,
    tipLengthCalibrations: false,
    gripperOffsetCalibrations: zevoOnly.gripperCalibrations,
    moduleCalibration: zevoOnly.moduleCalibrations,
  };
  const offeredIds = new Set(offered.map(({ id }) => id));
  return {
    resetLabwareOffsets: zevoOnly.labwareOffsets,
    settingsResets: Object.fromEntries(Object.entries(resets).filter(([id]) => offeredIds.has(id))),
  };
}

/** Whether nothing that the robot offers to reset is spared. */
export function isFullReset({ resetLabwareOffsets, settingsResets }: ResetRequest): boolean {
  // With no entries in `settingsResets`, `every` gives true, and the labware offsets alone decide.
  return resetLabwareOffsets && Object.values(settingsResets).every(Boolean);
}
