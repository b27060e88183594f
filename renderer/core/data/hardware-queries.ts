import { type AttachedModule, type Subsystem, SYSTEM_CAMERA_ID } from '#contract/robot-api/hardware.ts';
import type { LabwareOffsetSearch } from '#contract/robot-api/runs.ts';
import { MODULE_MODELS } from '#definitions/constants.ts';
import { getCamera, getCameraSettings, type MaybeWrapped } from '../api/camera.ts';
import {
  getCurrentSubsystemUpdate,
  getCurrentSubsystemUpdates,
  getDeckConfiguration,
  getDoorStatus,
  getEstopStatus,
  getInstruments,
  getLights,
  getModules,
  getSubsystemUpdate,
} from '../api/hardware.ts';
import { searchLabwareOffsets } from '../api/labware-offsets.ts';
import { type Id, noneWhenRefused, type RobotQueryOptions, robotQuery } from './robot-query.ts';

export const SUBSYSTEM_UPDATE_POLL_MS = 2000;

export const useInstrumentsQuery = robotQuery({ key: () => ['instruments'], fetch: getInstruments });

/** More than any deck and hub hold. Each has a card that works, and thousands of them would bring the window down. */
const MOST_MODULES = 50;

/** The attached modules of known models. */
export const useModulesQuery = robotQuery({
  key: () => ['modules'],
  fetch: getModules,
  read: body => {
    // Old robots list modules in a form of their own, without ids.
    if (body.data[0]?.id === undefined) return { data: [], meta: { totalLength: 0, cursor: 0 } };
    const known = body.data.filter(({ moduleModel }) => MODULE_MODELS.includes(moduleModel));
    return { ...body, data: known.slice(0, MOST_MODULES) };
  },
});

const NO_MODULES: readonly AttachedModule[] = [];

/** Empty until they are known. */
export function useAttachedModules(options?: RobotQueryOptions): readonly AttachedModule[] {
  return useModulesQuery(options).data?.data ?? NO_MODULES;
}

/** What stands on each cutout of the deck. */
export const useDeckConfigurationQuery = robotQuery({
  key: () => ['deck_configuration'],
  fetch: getDeckConfiguration,
  read: body => body.data?.cutoutFixtures ?? [],
});

export const useDoorStatusQuery = robotQuery({ key: () => ['/robot/door/status'], fetch: getDoorStatus });

export const useEstopStatusQuery = robotQuery({
  key: () => ['robot/control/estopStatus'],
  fetch: getEstopStatus,
});

export const useLightsQuery = robotQuery({ key: () => ['lights'], fetch: getLights });

export const useSearchLabwareOffsetsQuery = robotQuery({
  key: (search: LabwareOffsetSearch) => ['labwareOffsets', search],
  fetch: searchLabwareOffsets,
});

// --- Firmware of instruments and boards ---

export const useCurrentSubsystemUpdatesQuery = robotQuery({
  key: () => ['subsystems', 'updates', 'current'],
  fetch: noneWhenRefused(getCurrentSubsystemUpdates),
  defaults: { retry: false },
});

/** Null while the subsystem is not being updated. */
export const useCurrentSubsystemUpdateQuery = robotQuery({
  key: (subsystem: Subsystem | null) => ['subsystems', 'updates', 'current', subsystem],
  fetch: noneWhenRefused(getCurrentSubsystemUpdate),
  ids: 1,
  defaults: { retry: false },
});

export const useSubsystemUpdateQuery = robotQuery({
  key: (updateId: Id) => ['subsystems', 'updates', 'all', updateId],
  fetch: getSubsystemUpdate,
  ids: 1,
  defaults: { refetchInterval: SUBSYSTEM_UPDATE_POLL_MS },
});

// --- Camera ---

/** What the camera may be used for. */
export const useCameraQuery = robotQuery({
  key: () => ['camera'],
  fetch: getCamera,
  read: unwrap,
  onRequest: true,
});

/** Zoom, brightness and the like. */
export const useCameraSettingsQuery = robotQuery({
  key: () => ['camera', 'cameraSettings', SYSTEM_CAMERA_ID],
  fetch: host => getCameraSettings(host, SYSTEM_CAMERA_ID),
  read: unwrap,
});

function unwrap<Data extends object>(body: MaybeWrapped<Data>): Data {
  return 'data' in body ? body.data : body;
}
