/*
 * Requests about a robot's physical parts: instruments, modules, deck, door, emergency stop,
 * lights, and the firmware of its boards. Each function fills in method, path and types and
 * returns the promise of `request`. Some take a `TimeLimit`, so that a caller who can't wait may
 * bound the call; without one, the defaults of `request` hold.
 */
import type { DataBody } from '#contract/robot-api/bodies.ts';
import type {
  DeckConfigurationData,
  DoorStatus,
  EstopStatus,
  Instrument,
  Lights,
  ModulesBody,
  Subsystem,
  SubsystemUpdate,
} from '#contract/robot-api/hardware.ts';
import type { RobotHealth } from '#contract/robot-api/system.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import { type ApiHost, GET, POST, PUT } from './host.ts';
import { NOW_OR_NEVER, request, type TimeLimit } from './request.ts';

/**
 * The limit is passed as the whole set of options, since this read needs no others.
 */
export const getHealth = (host: ApiHost, limit?: TimeLimit) =>
  request<RobotHealth>(GET, '/health', host, limit);

export const getInstruments = (host: ApiHost) => request<DataBody<Instrument[]>>(GET, '/instruments', host);

export const getModules = (host: ApiHost) => request<ModulesBody>(GET, '/modules', host);

/** Starts the update of the module's firmware. */
export const updateModule = (host: ApiHost, serialNumber: string, userNotes?: string) =>
  request<unknown>(POST, `/modules/${serialNumber}/update`, host, { userNotes });

export const getDeckConfiguration = (host: ApiHost, limit?: TimeLimit) =>
  request<DataBody<DeckConfigurationData>>(GET, '/deck_configuration', host, limit);

/** Takes the whole list. */
export const updateDeckConfiguration = (
  host: ApiHost,
  cutoutFixtures: readonly CutoutConfig[],
  userNotes?: string,
  limit?: TimeLimit,
) =>
  request<DataBody<DeckConfigurationData>>(PUT, '/deck_configuration', host, {
    body: { data: { cutoutFixtures } },
    userNotes,
    ...limit,
  });

export const getDoorStatus = (host: ApiHost) =>
  request<DataBody<{ status: DoorStatus }>>(GET, '/robot/door/status', host);

export const getEstopStatus = (host: ApiHost) =>
  request<DataBody<EstopStatus>>(GET, '/robot/control/estopStatus', host);

/**
 * Has no body: the call itself is the acknowledgement. An absent limit adds nothing, as spreading
 * undefined gives no keys.
 */
export const acknowledgeEstopDisengage = (host: ApiHost, userNotes?: string, limit?: TimeLimit) =>
  request<DataBody<EstopStatus>>(PUT, '/robot/control/acknowledgeEstopDisengage', host, {
    userNotes,
    ...limit,
  });

export const getLights = (host: ApiHost) => request<Lights>(GET, '/robot/lights', host);

/**
 * The lights go as the body itself, without the `data` wrapper that the deck configuration has,
 * and the answer is bare as well.
 */
export const setLights = (host: ApiHost, lights: Lights, userNotes?: string) =>
  request<Lights>(POST, '/robot/lights', host, { body: lights, userNotes, ...NOW_OR_NEVER });

// --- Firmware of instruments and boards ---

export const getCurrentSubsystemUpdates = (host: ApiHost) =>
  request<DataBody<SubsystemUpdate[]>>(GET, '/subsystems/updates/current', host);

/**
 * Asks by subsystem for the update now under way; `getSubsystemUpdate` asks by the id of one
 * particular update.
 */
export const getCurrentSubsystemUpdate = (host: ApiHost, subsystem: Subsystem) =>
  request<DataBody<SubsystemUpdate>>(GET, `/subsystems/updates/current/${subsystem}`, host);

export const getSubsystemUpdate = (host: ApiHost, updateId: string) =>
  request<DataBody<SubsystemUpdate>>(GET, `/subsystems/updates/all/${updateId}`, host);

/**
 * The answer describes the update that was started, not a finished one. Its progress has to be
 * read with the functions above.
 */
export const updateSubsystem = (host: ApiHost, subsystem: Subsystem, userNotes?: string) =>
  request<DataBody<SubsystemUpdate>>(POST, `/subsystems/updates/${subsystem}`, host, { userNotes });
