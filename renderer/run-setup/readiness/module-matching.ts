/*
 * Pairs the modules that a protocol asks for with those attached to the robot, and finds what
 * occupies a module's place on the deck. Matching with places goes through the deck configuration,
 * which links a serial number to a cutout; its result then feeds the search for conflicts. A
 * second, simpler comparison ignores places and reports what is missing and what is left over.
 */
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import type { ProtocolModuleInfo } from '#core/helpers/analysis.ts';
import {
  MAGNETIC_BLOCK_TYPE,
  QM2_ROBOT_TYPE,
  QM3_ROBOT_TYPE,
  type RobotType,
} from '#definitions/constants.ts';
import {
  getCutoutGroupForSlot,
  getDeckDefFromRobotType,
  getFixtureIdsWithModule,
  getModuleFixtures,
} from '#definitions/deck/lookups.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import { areModulesCompatible } from '#definitions/modules/helpers.ts';

export interface MatchedModule extends ProtocolModuleInfo {
  /** The attached module that stands for this one of the protocol. */
  attachedModuleMatch: AttachedModule | null;
}

export interface ModuleRenderInfoForProtocol extends MatchedModule {
  /** What blocks the module's place. */
  conflictedFixture: CutoutConfig | null;
}

/**
 * A module can cover more than its own slot, so this gives the whole group of cutouts that its
 * fixtures take up.
 */
function getCutoutIds({ moduleDef, slotName }: ProtocolModuleInfo, robotType: RobotType): string[] {
  const deck = getDeckDefFromRobotType(robotType);
  return getCutoutGroupForSlot(slotName, getModuleFixtures(moduleDef.model, deck), deck);
}

/**
 * Each attached module serves once, the first of the protocol's modules that it fits. The newer robot knows where its
 * modules stand, so there the place must be right, too.
 */
export function matchProtocolModulesToAttached(
  attachedModules: readonly AttachedModule[],
  protocolModules: readonly ProtocolModuleInfo[],
  deckConfiguration: readonly CutoutConfig[],
  robotType: RobotType = QM3_ROBOT_TYPE,
): MatchedModule[] {
  // Holds the serial numbers already assigned. With two attached modules of one model, A and B,
  // and two such in the protocol, the first can take A and the second then has to take B.
  const taken = new Set<string>();
  return protocolModules.map(info => {
    // Null switches off the check of the place for the older robot.
    const cutoutIds = robotType === QM2_ROBOT_TYPE ? null : getCutoutIds(info, robotType);
    const match = attachedModules.find(
      ({ moduleModel, serialNumber }) =>
        areModulesCompatible(moduleModel, info.moduleDef.model) &&
        !taken.has(serialNumber) &&
        (cutoutIds === null ||
          deckConfiguration.some(
            ({ cutoutId, quillmarkModuleSerialNumber }) =>
              quillmarkModuleSerialNumber === serialNumber && cutoutIds.includes(cutoutId),
          )),
    );
    if (match) taken.add(match.serialNumber);
    return { ...info, attachedModuleMatch: match ?? null };
  });
}

/**
 * Returns the first fixture in the module's cutouts that isn't one of its own. On the newer robot
 * a match already proves that the module is configured there, so the search is skipped; on the
 * older one a match says nothing of the place, so it goes on.
 */
export function findConflictedFixture(
  module: MatchedModule,
  deckConfiguration: readonly CutoutConfig[],
  robotType: RobotType,
): CutoutConfig | null {
  if (robotType !== QM2_ROBOT_TYPE && module.attachedModuleMatch !== null) return null;
  const cutoutIds = getCutoutIds(module, robotType);
  const own = getFixtureIdsWithModule(module.moduleDef.model);
  return (
    deckConfiguration.find(
      ({ cutoutId, cutoutFixtureId }) => cutoutIds.includes(cutoutId) && !own.includes(cutoutFixtureId),
    ) ?? null
  );
}

export interface UnmatchedModules {
  missingModuleIds: string[];
  remainingAttachedModules: AttachedModule[];
}

/** By kind alone, wherever the modules stand: what must still be plugged in, and what nobody needs. */
export function getUnmatchedModulesForProtocol(
  protocolModules: readonly ProtocolModuleInfo[],
  attachedModules: readonly AttachedModule[],
): UnmatchedModules {
  // A copy, because matches are removed from it below and the caller's array must stay as it is.
  const remaining = [...attachedModules];
  const missingModuleIds: string[] = [];
  for (const { moduleId, moduleDef } of protocolModules) {
    // Magnetic blocks are passed over, so they are never reported as missing.
    if (moduleDef.moduleType === MAGNETIC_BLOCK_TYPE) continue;
    const index = remaining.findIndex(({ moduleModel }) =>
      areModulesCompatible(moduleModel, moduleDef.model),
    );
    // Removing just the one match makes counts matter: two needed and one attached leaves the
    // second id missing.
    if (index === -1) missingModuleIds.push(moduleId);
    else remaining.splice(index, 1);
  }
  return { missingModuleIds, remainingAttachedModules: remaining };
}
