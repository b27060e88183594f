/*
 * Builds the errors that say why a step can't be done, each a plain object with a type, an English
 * message and, for some collisions, values for a translated text. Errors with a fixed text come
 * from errorMaker, which gives back a function to call; the others are functions that put names or
 * amounts into the message. Nothing is thrown here: a creator such as transfer has to return the
 * error in its errors list, and reduceCommandCreators stops at the first creator whose list isn't
 * empty.
 */
import { warn } from '#definitions/log.ts';
import type { UnsafePipetteMovementReason, VacuumCollarCollision } from '../safety/unsafe-movement.ts';

/** Why a step can't be done. */
export interface CommandCreatorError {
  /**
   * A plain string, so the compiler won't notice a misspelt type where errors are compared.
   */
  type: string;
  /** In English, for where no translated text exists. */
  message: string;
  /**
   * Strings only, so numbers have to be turned into text first. Of the errors here, only the ones
   * for adjacent areas and vacuum collars set it.
   */
  translationParams?: Record<string, string>;
}

type ErrorMaker = () => CommandCreatorError;

/**
 * For errors that need no details. The exported constants are functions, so write
 * insufficientTips() to get the error itself.
 */
function errorMaker(type: string, message: string): ErrorMaker {
  // Makes a new object on each call, so a change to one error doesn't show up in another.
  return () => ({ type, message });
}

// --- Tips ---

export const insufficientTips = errorMaker('INSUFFICIENT_TIPS', 'Not enough tips to complete action');
/**
 * Counterpart of the next error: a full pickup with 96 channels needs the adapter, a partial one
 * must not have it.
 */
export const missing96ChannelTiprackAdapter = errorMaker(
  'MISSING_96_CHANNEL_TIPRACK_ADAPTER',
  'A 96-channel cannot pick up tips fully without an adapter',
);
export const remove96ChannelTiprackAdapter = errorMaker(
  'REMOVE_96_CHANNEL_TIPRACK_ADAPTER',
  'A 96-channel cannot pick up tips partially with an adapter',
);
export const noTipSelected = errorMaker('NO_TIP_SELECTED', 'No tips were selected for this step');
export const nextTiprackHasLid = errorMaker(
  'NEXT_TIPRACK_HAS_LID',
  'A pipette cannot pick up tips from a tip rack with a lid',
);
export const tooManyTips = errorMaker('TOO_MANY_TIPS', 'Action will pick up too many tips');
export const incompletePickup = errorMaker('INCOMPLETE_PICKUP', 'At least one of the selected tips is empty');
export const dropTipLocationDoesNotExist = errorMaker(
  'DROP_TIP_LOCATION_DOES_NOT_EXIST',
  'The destination for dropping tip does not exist',
);
export const returnTipUnavailable = errorMaker(
  'RETURN_TIP_UNAVAILABLE',
  'Current tip does not have a known location to return to',
);

export function noTipOnPipette({
  actionName,
  pipette,
  labware,
  well,
}: {
  /**
   * A verb that fits after "Attempted to", such as "aspirate".
   */
  actionName: string;
  pipette: string;
  labware?: string;
  well?: string;
}): CommandCreatorError {
  // Needs both names: "plate" and "A1" give "from plate's well A1", while a labware without a well
  // still gives "in place".
  const place = labware && well ? `from ${labware}'s well ${well}` : 'in place';
  return {
    type: 'NO_TIP_ON_PIPETTE',
    message: `Attempted to ${actionName} with no tip on pipette: ${pipette} ${place}`,
  };
}

// --- What a step names ---

export const equipmentDoesNotExist = errorMaker('EQUIPMENT_DOES_NOT_EXIST', 'Equipment does not exist.');
export const labwareOffDeck = errorMaker('LABWARE_OFF_DECK', 'Attempted to interact with labware off deck');
/**
 * Has its own type beside labwareOffDeck and labwareDoesNotExist, because here an earlier step is
 * the cause.
 */
export const labwareDiscardedInTrash = errorMaker(
  'LABWARE_DISCARDED_IN_TRASH',
  'The labware was discarded in trash in a previous step.',
);

export function pipetteDoesNotExist({ pipette }: { pipette: string }): CommandCreatorError {
  return {
    type: 'PIPETTE_DOES_NOT_EXIST',
    message: `This step tries to use the ${pipette}. Add the pipette to your protocol or change the step to use a different pipette.`,
  };
}

/**
 * Unlike the other makers, this one also writes to the log, so call it only when the error is
 * going to be reported.
 */
export function labwareDoesNotExist({
  actionName,
  labware,
}: {
  /**
   * Appears only in the log line; the message for the user leaves it out.
   */
  actionName: string;
  labware: string;
}): CommandCreatorError {
  warn(`Attempted to ${actionName} with labware id "${labware}", this labware was not found under "labware"`);
  return {
    type: 'LABWARE_DOES_NOT_EXIST',
    message: `This step tries to use ${labware}. Add the labware to your protocol or change the step to use a different labware.`,
  };
}

export function invalidRuntimeParameter({ parameterName }: { parameterName: string }): CommandCreatorError {
  return {
    type: 'INVALID_RUNTIME_PARAMETER',
    message: `Runtime parameter "${parameterName}" is missing`,
  };
}

// --- Volumes and heights ---

export const submergeBelowAspirate = errorMaker(
  'SUBMERGE_BELOW_ASPIRATE',
  'The submerge position must be above the aspirate position',
);
/**
 * Aspirate and dispense have separate types for submerge and retract, so the type alone tells
 * which of the four heights is wrong.
 */
export const retractBelowAspirate = errorMaker(
  'RETRACT_BELOW_ASPIRATE',
  'The retract position must be above the aspirate position',
);
export const submergeBelowDispense = errorMaker(
  'SUBMERGE_BELOW_DISPENSE',
  'The submerge position must be above the dispense position',
);
export const retractBelowDispense = errorMaker(
  'RETRACT_BELOW_DISPENSE',
  'The retract position must be above the dispense position',
);
/**
 * Room for a single well isn't enough for this path: with 60 per well, a tip for 100 holds one
 * well but not two.
 */
export const multiAspirateVolumeTooHigh = errorMaker(
  'MULTI_ASPIRATE_VOLUME_TOO_HIGH',
  'Consolidate pipette path was selected but cannot fit volume for more than 1 well in the tip',
);
export const multiDispenseVolumeTooHigh = errorMaker(
  'MULTI_DISPENSE_VOLUME_TOO_HIGH',
  'Distribute pipette path was selected but cannot fit volume for more than 1 well in the tip',
);

/**
 * Has two messages under one type. Without a disposal volume it compares one amount with the tip;
 * with one it shows the sum, as in 90 + 20 > 100.
 */
export function pipetteVolumeExceeded({
  actionName,
  volume,
  maxVolume,
  disposalVolume,
}: {
  actionName: string;
  volume: number;
  /**
   * Printed as given, without rounding. It can be less than the tip holds, since transfer takes
   * off the air gap before it reports.
   */
  maxVolume: number;
  /**
   * Leave it out if there is none: 0 counts as given and picks the message with the sum.
   */
  disposalVolume?: number;
}): CommandCreatorError {
  return {
    type: 'PIPETTE_VOLUME_EXCEEDED',
    message:
      disposalVolume === undefined
        ? `This step tries to ${actionName} ${volume}µL, but the tip can only hold ${maxVolume}µL.`
        : `Attemped to ${actionName} volume + disposal volume greater than pipette max volume (${volume} + ${disposalVolume} > ${maxVolume})`,
  };
}

// --- Modules in the way ---

export const modulePipetteCollisionDanger = errorMaker(
  'MODULE_PIPETTE_COLLISION_DANGER',
  'Gen 1 8-Channel pipettes cannot access labware or tip racks in slot 4 or 6 because they are adjacent to modules.',
);
/**
 * About reaching into a closed thermocycler; a pipette that might hit the lid gets the
 * thermocyclerLidCollision case further down.
 */
export const thermocyclerLidClosed = errorMaker(
  'THERMOCYCLER_LID_CLOSED',
  'Attempted to interact with contents of a thermocycler with the lid closed.',
);
export const absorbanceReaderLidClosed = errorMaker(
  'ABSORBANCE_READER_LID_CLOSED',
  'Attempted to interact with contents of an absorbance plate reader with the lid closed.',
);
export const heaterShakerLatchOpen = errorMaker(
  'HEATER_SHAKER_LATCH_OPEN',
  'Attempted to interact with contents of a heater-shaker with the latch open.',
);
export const heaterShakerIsShaking = errorMaker(
  'HEATER_SHAKER_IS_SHAKING',
  'Attempted to interact with the contents of a heater-shaker when it is shaking.',
);
/**
 * Not the same type as heaterShakerLatchOpen, which is about the contents of the heater-shaker
 * itself, so code that handles an open latch has to know both.
 */
export const heaterShakerEastWestLatchOpen = errorMaker(
  'HEATER_SHAKER_EAST_WEST_LATCH_OPEN',
  'The Heater-Shaker labware latch is open',
);
export const heaterShakerNorthSouthEastWestShaking = errorMaker(
  'HEATER_SHAKER_NORTH_SOUTH_EAST_WEST_SHAKING',
  'The Heater-Shaker is shaking',
);
export const heaterShakerEastWestMultiChannel = errorMaker(
  'HEATER_SHAKER_EAST_WEST_MULTI_CHANNEL',
  'Multi-channel pipettes cannot work in slots to the left or right of a Heater-Shaker.',
);
/**
 * The type has two underscores before OF, and code that compares it must spell it the same way.
 */
export const heaterShakerNorthSouthOfNonTiprackWithMultiChannel = errorMaker(
  'HEATER_SHAKER_NORTH_SOUTH__OF_NON_TIPRACK_WITH_MULTI_CHANNEL',
  '8-Channel pipette cannot access labware',
);

// --- Places out of reach ---

export function pipettingIntoColumn4({ typeOfStep }: { typeOfStep: string }): CommandCreatorError {
  return { type: 'PIPETTING_INTO_COLUMN_4', message: `Cannot ${typeOfStep} into a column 4 slot.` };
}

/**
 * Turns the reason for an unsafe movement into an error, with one case per reason. There is no
 * default, so under strict compiler settings a new kind of reason fails to compile until it gets a
 * case here.
 */
export function possiblePipetteCollision(reason: UnsafePipetteMovementReason): CommandCreatorError {
  switch (reason.type) {
    case 'thermocyclerLidCollision':
      return {
        type: 'POSSIBLE_PIPETTE_COLLISION_THERMOCYCLER_LID',
        message: 'There is a possibility that the Pipette will collide with the Thermocycler lid',
      };
    case 'outsidePipetteExtents':
      return {
        type: 'POSSIBLE_PIPETTE_COLLISION_OUTSIDE_DECK_EXTENTS',
        message: 'There is a possibility that the pipette will move outside the deck extents.',
      };
    case 'adjacentAdressableAreaCollision': {
      // The name goes into the English message and, under a longer key, into translationParams; a
      // translated text has to use that longer key.
      const { displayName } = reason.addressableAreaCausingCollision;
      return {
        type: 'POSSIBLE_PIPETTE_COLLISION_ADJACENT_ADDRESSABLE_AREA',
        message: `There is a possibility that the pipette will collide with adjacent items in ${displayName}`,
        translationParams: { addressableAreaCausingCollisionDisplayName: displayName },
      };
    }
    case 'vacuumCollarCollision':
      return vacuumCollarCollision(reason);
  }
}

/**
 * Takes the collision apart: its own type is dropped because the error has another, channels is
 * turned into text (8 becomes "8"), and the remaining fields are passed on as they are.
 */
function vacuumCollarCollision({ type: _, channels, ...names }: VacuumCollarCollision): CommandCreatorError {
  // Read from names rather than from the parameters, because names is also spread into
  // translationParams. A field added to VacuumCollarCollision therefore ends up there too and has
  // to be a string.
  const { labwareName, slot, primaryNozzle, collarName, side, collarSlot, suggestion } = names;
  return {
    type: 'POSSIBLE_PIPETTE_COLLISION_VACUUM_COLLAR',
    message: `Cannot move the ${channels}-channel pipette to ${labwareName} on ${slot} with the ${primaryNozzle} nozzle configuration while ${collarName} is ${side} of it on ${collarSlot}. Use ${suggestion}, or move the collar.`,
    translationParams: { channels: `${channels}`, ...names },
  };
}
