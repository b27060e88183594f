/*
 * Works out which hardware a protocol needs and what of it is missing or blocked on the robot. One
 * flat list is built from the analysis and the compatibility of the deck, with each item already
 * judged against the instruments, modules and deck configuration. A second step filters that list
 * and adds fixtures that are not in place. Both steps must get the compatibility of the same
 * protocol and deck. The kinds are told apart by hardwareType, or by whether an item has the flag
 * in question.
 */
import type { AttachedModule, Instrument } from '#contract/robot-api/hardware.ts';
import { MAGNETIC_BLOCK_TYPE, type ModuleModel, ZEVO_STACKER_MODULE_TYPE } from '#definitions/constants.ts';
import {
  WASTE_CHUTE_CUTOUT,
  ZEVO_SINGLE_SLOT_ADDRESSABLE_AREAS,
  ZEVO_STACKER_WASTE_CHUTE_FIXTURES,
} from '#definitions/deck/constants.ts';
import {
  getCutoutIdForSlotId,
  getFixtureIdsWithModule,
  getModuleFixtures,
} from '#definitions/deck/lookups.ts';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import type { CutoutCompatibility } from '#definitions/deck-config/changes.ts';
import { getModuleType } from '#definitions/modules/helpers.ts';
import { isNeededPipette } from '#definitions/pipettes/names.ts';
import type { LoadedModule, ProtocolAnalysis } from '#definitions/protocol/types.ts';
import {
  AREAS_TOLD_BY_MODULES,
  getRequiredFixtureEntries,
  isFixtureCompatible,
} from '#renderer/devices/deck-configuration/compatibility.ts';
import { isUsablePipette, usesGripper } from './calibration-status.ts';

/**
 * Connected means a usable pipette with a fitting name on this very mount; the same pipette on the
 * other side doesn't count.
 */
export interface ProtocolPipette {
  hardwareType: 'pipette';
  pipetteName: string;
  mount: 'left' | 'right';
  connected: boolean;
}

export interface ProtocolModule {
  hardwareType: 'module';
  moduleModel: ModuleModel;
  slot: string;
  /** The fixture that joins a stacker with the waste chute. */
  comboFixtureId: string | null;
  /**
   * Judged apart from the slot conflict: a stacker can be connected and still conflict because its
   * fixture lacks the waste chute.
   */
  connected: boolean;
  hasSlotConflict: boolean;
}

export interface ProtocolGripper {
  hardwareType: 'gripper';
  connected: boolean;
}

/**
 * Has no connected flag, so the filter for unconnected items passes it by; missing fixtures are
 * taken from the compatibility instead.
 */
export interface ProtocolFixture {
  hardwareType: 'fixture';
  /** Null when no single fixture has all that is needed there. */
  cutoutFixtureId: string | null;
  location: { cutout: string };
  hasSlotConflict: boolean;
}

/** One thing that a protocol needs on the newer robot. */
export type ProtocolHardware = ProtocolPipette | ProtocolModule | ProtocolGripper | ProtocolFixture;

export interface RobotHardware {
  instruments: readonly Instrument[];
  modules: readonly AttachedModule[];
  deckConfiguration: readonly CutoutConfig[];
  /** Of the protocol with that configuration. */
  compatibility: readonly CutoutCompatibility[];
}

/**
 * Lists pipettes, modules, the gripper and fixtures in that order, and keeps items that the robot
 * already has.
 */
export function getRequiredProtocolHardware(
  analysis: ProtocolAnalysis,
  robot: RobotHardware,
): ProtocolHardware[] {
  const pipettes = analysis.pipettes.map(({ pipetteName, mount }): ProtocolPipette => {
    const connected = robot.instruments.some(
      instrument =>
        isUsablePipette(instrument) &&
        instrument.mount === mount &&
        isNeededPipette(instrument.instrumentName, pipetteName),
    );
    return { hardwareType: 'pipette', pipetteName, mount, connected };
  });
  // Magnetic blocks are left out because listFixtures brings them in from the compatibility;
  // otherwise they would be listed twice.
  const modules = analysis.modules
    .filter(({ model }) => getModuleType(model) !== MAGNETIC_BLOCK_TYPE)
    .map(module => describeModule(module, robot));
  const hasGripper = robot.instruments.some(({ instrumentType }) => instrumentType === 'gripper');
  // An empty array adds nothing to the spread below when the protocol doesn't use the gripper.
  const gripper: ProtocolGripper[] = usesGripper(analysis)
    ? [{ hardwareType: 'gripper', connected: hasGripper }]
    : [];
  return [...pipettes, ...modules, ...gripper, ...listFixtures(robot.compatibility)];
}

function describeModule(
  { model, location }: LoadedModule,
  { modules, deckConfiguration, compatibility }: RobotHardware,
): ProtocolModule {
  const fixtureIds = getFixtureIdsWithModule(model);
  const cutoutId = getCutoutIdForSlotId(location.slotName, qm3StandardDeck);
  // When the configuration has no entry for this cutout the list is empty: there is no conflict
  // then, but also no serial number, so a plugged-in module isn't found.
  const configured = deckConfiguration.filter(entry => entry.cutoutId === cutoutId);
  // The serial number counts only from an entry with a fixture of this module. With singleLeftSlot
  // in cutoutD1 it stays undefined, and a heater-shaker needed in D1 isn't connected even if one
  // is plugged in.
  const serialNumber = configured.find(entry =>
    fixtureIds.includes(entry.cutoutFixtureId),
  )?.quillmarkModuleSerialNumber;
  // A module with a fixture that expects no serial number can't be looked up among the attached
  // ones, so it counts as connected below. An empty list of fixtures passes every() and is treated
  // as plugged in.
  const isPluggedIn = getModuleFixtures(model, qm3StandardDeck).every(
    fixture => fixture.expectQuillmarkModuleSerialNumber,
  );
  // Where the protocol needs the waste chute beside the stacker, these fixtures replace the
  // stacker's usual ones as the suitable set. The plain zevoStackerModuleV1 in cutoutD3 then is a
  // conflict, though its serial number is still read through fixtureIds.
  const combinations =
    getModuleType(model) === ZEVO_STACKER_MODULE_TYPE && cutoutId === WASTE_CHUTE_CUTOUT
      ? findWasteChuteCombinations(compatibility)
      : null;
  const suitableIds = combinations ?? fixtureIds;
  return {
    hardwareType: 'module',
    moduleModel: model,
    slot: location.slotName,
    comboFixtureId: combinations?.[0] ?? null,
    connected:
      !isPluggedIn ||
      modules.some(module => module.moduleModel === model && module.serialNumber === serialNumber),
    hasSlotConflict: configured.some(entry => !suitableIds.includes(entry.cutoutFixtureId)),
  };
}

/** Null where the protocol needs no waste chute beside the stacker. */
function findWasteChuteCombinations(compatibility: readonly CutoutCompatibility[]): readonly string[] | null {
  const entry = compatibility.find(({ cutoutId }) => cutoutId === WASTE_CHUTE_CUTOUT);
  const fixtureIds = entry?.compatibleCutoutFixtureIds ?? [];
  // The first compatible fixture decides for the whole list, so this depends on the order in which
  // the compatibility gives them.
  return ZEVO_STACKER_WASTE_CHUTE_FIXTURES.includes(fixtureIds[0] ?? '') ? fixtureIds : null;
}

function listFixtures(compatibility: readonly CutoutCompatibility[]): ProtocolFixture[] {
  // Drops cutouts that need no area or just one plain slot. A plain slot together with another
  // area stays, because others isn't empty then.
  const needsMoreThanSlot = ({ requiredAddressableAreas: [area, ...others] }: CutoutCompatibility) =>
    area !== undefined && (others.length > 0 || !ZEVO_SINGLE_SLOT_ADDRESSABLE_AREAS.includes(area));
  // The partially required fixture goes before the first compatible one.
  return getRequiredFixtureEntries(compatibility.filter(needsMoreThanSlot)).map(entry => ({
    hardwareType: 'fixture',
    cutoutFixtureId: entry.partialRequiredCutoutFixtureId ?? entry.compatibleCutoutFixtureIds[0] ?? null,
    location: { cutout: entry.cutoutId },
    hasSlotConflict: !isFixtureCompatible(entry.cutoutFixtureId, entry.compatibleCutoutFixtureIds),
  }));
}

export interface MissingHardware {
  missingProtocolHardware: ProtocolHardware[];
  /** Slots of modules and cutouts of fixtures where something else is configured. */
  conflictedSlots: string[];
}

/**
 * Takes unconnected pipettes, modules and grippers from the required list, and fixtures from the
 * compatibility. Conflicts come from the required list alone.
 */
export function getMissingHardwareAndSlotConflicts(
  requiredHardware: readonly ProtocolHardware[],
  compatibility: readonly CutoutCompatibility[],
): MissingHardware {
  // Cutouts with an area told by a module are skipped, since the module itself stands in the
  // required list. A missing heater-shaker in D1 is thus reported once, as a module and not also
  // as a fixture.
  const misplaced = compatibility
    .filter(
      ({ cutoutFixtureId, compatibleCutoutFixtureIds, requiredAddressableAreas }) =>
        !isFixtureCompatible(cutoutFixtureId, compatibleCutoutFixtureIds) &&
        !requiredAddressableAreas.some(area => AREAS_TOLD_BY_MODULES.includes(area)),
    )
    .map(
      ({ cutoutId, compatibleCutoutFixtureIds }): ProtocolFixture => ({
        hardwareType: 'fixture',
        cutoutFixtureId: compatibleCutoutFixtureIds[0] ?? null,
        location: { cutout: cutoutId },
        hasSlotConflict: true,
      }),
    );
  return {
    missingProtocolHardware: [
      ...requiredHardware.filter(item => 'connected' in item && !item.connected),
      ...misplaced,
    ],
    conflictedSlots: requiredHardware.flatMap(item => {
      // Pipettes and grippers have no such flag and give an empty array, which flatMap drops.
      if (!('hasSlotConflict' in item && item.hasSlotConflict)) return [];
      return item.hardwareType === 'module' ? item.slot : item.location.cutout;
    }),
  };
}
