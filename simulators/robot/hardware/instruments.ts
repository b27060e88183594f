/*
 * Keeps in memory which instrument hangs on which mount, together with its calibration. Attaching
 * stores a record under its mount, calibrating, forgetting and firmware updates change that
 * record, and each read builds a fresh description from it, so a change shows in the next answer.
 * The set of probes is handed out as it is: what callers put in or take out decides whether a
 * pipette reports a tip.
 */
import {
  type CalibratedOffset,
  INCONSISTENT_PIPETTE_OFFSET,
  type Instrument,
  type ReasonabilityCheckFailure,
  type Subsystem,
} from '#contract/robot-api/hardware.ts';
import { GRIPPER_MODELS } from '#definitions/constants.ts';
import type { Point } from '#definitions/geometry/point.ts';
import { getPipetteSpecsByModel } from '#definitions/pipettes/names.ts';

export type Mount = 'left' | 'right' | 'extension';

export interface InstrumentToAttach {
  mount: Mount;
  /** Such as "p1000_single_v3.6" or "gripperV1.3". */
  model: string;
  serialNumber?: string;
  isCalibrated?: boolean;
  /** Its calibration can't be right beside that of the other pipette. */
  isInconsistent?: boolean;
  /** It can't be used before it has got its firmware. */
  needsFirmware?: boolean;
}

const CHANNELS_OF_BOTH_MOUNTS = 96;

export interface Instruments {
  list(): Instrument[];
  find(mount: Mount): Instrument | undefined;
  /** Takes the place of what was on the mount; a pipette with 96 channels takes both. */
  attach(instrument: InstrumentToAttach): void;
  detach(mount: Mount): void;
  /** The mounts whose pipettes carry the calibration probe. */
  probes: Set<Mount>;
  calibrate(mount: Mount, offset: Point): void;
  /** Their calibrations, not the instruments. */
  forget(mounts: readonly Mount[]): void;
  /** Gives the instrument on the subsystem its firmware. */
  updateFirmware(subsystem: Subsystem): void;
}

const SUBSYSTEMS: Record<Mount, Subsystem> = {
  left: 'pipette_left',
  right: 'pipette_right',
  extension: 'gripper',
};

export function createInstruments(initial: readonly InstrumentToAttach[]): Instruments {
  // Each entry is a copy of what was passed in, so a later change to its calibration or firmware
  // flag doesn't reach the caller's object.
  const attached = new Map<Mount, InstrumentToAttach & { calibration: CalibratedOffset | null }>();
  const probes = new Set<Mount>();

  // The probe goes with the instrument. If its mount stayed in the set, the next pipette there
  // would report a tip from the start.
  function detach(mount: Mount): void {
    attached.delete(mount);
    probes.delete(mount);
  }

  // Both checks that can throw come before the first detach, so an instrument that is turned down
  // leaves every mount as it was.
  function attach(instrument: InstrumentToAttach): void {
    const { mount, model } = instrument;
    const isKnown = mount === 'extension' ? isGripper(model) : getPipetteSpecsByModel(model) != null;
    if (!(mount in SUBSYSTEMS) || !isKnown) throw new Error(`There is no ${model} for the mount ${mount}.`);
    const isWide = (name: string) => getPipetteSpecsByModel(name)?.channels === CHANNELS_OF_BOTH_MOUNTS;
    if (isWide(model) && mount !== 'left') throw new Error(`${model} hangs on the left mount.`);
    // A wide pipette on the left empties the right mount, and the next line does the reverse: a
    // pipette for the right mount pushes a wide one off the left. So a wide pipette never shares
    // the robot with a second one.
    if (isWide(model)) detach('right');
    if (mount === 'right' && isWide(attached.get('left')?.model ?? '')) detach('left');
    probes.delete(mount);
    const { isCalibrated, isInconsistent } = instrument;
    const failures = isInconsistent ? [{ kind: INCONSISTENT_PIPETTE_OFFSET }] : [];
    // An inconsistent instrument gets a calibration even when `isCalibrated` is missing, because
    // the failure is recorded inside the calibration. With neither flag it stays null, which means
    // not calibrated.
    const calibration =
      isCalibrated || isInconsistent ? toCalibration({ x: 0.21, y: -0.13, z: 0.08 }, failures) : null;
    attached.set(instrument.mount, { ...instrument, calibration });
  }

  function describe(mount: Mount): Instrument | undefined {
    const instrument = attached.get(mount);
    if (instrument == null) return undefined;
    // Without a serial number of its own, an instrument gets one from mount and model, such as
    // "SIM-left-p1000_single_v3.6". It is the same at every read.
    const { model, serialNumber = `SIM-${mount}-${model}`, needsFirmware, calibration } = instrument;
    const subsystem = SUBSYSTEMS[mount];
    // Until its firmware is updated, an instrument gives only its type and subsystem, with neither
    // model, serial number nor calibration.
    if (needsFirmware) {
      const instrumentType = mount === 'extension' ? 'gripper' : 'pipette';
      return { ok: false, instrumentType, subsystem, status: 'update_required', update: 'available' };
    }

    const common = {
      ok: true as const,
      serialNumber,
      subsystem,
      instrumentModel: model,
      firmwareVersion: '61',
    };
    if (mount === 'extension') {
      const data = { jawState: 'homed_ready', calibratedOffset: calibration };
      return { ...common, instrumentType: 'gripper', mount, data };
    }
    // The assertion holds because `attach` throws for a pipette model without specs.
    const specs = getPipetteSpecsByModel(model)!;
    return {
      ...common,
      instrumentType: 'pipette',
      mount,
      instrumentName: specs.name,
      state: { tipDetected: probes.has(mount) },
      data: {
        channels: specs.channels,
        min_volume: specs.minVolume,
        max_volume: specs.maxVolume,
        calibratedOffset: calibration,
      },
    };
  }

  for (const instrument of initial) attach(instrument);

  return {
    list: () => [...attached.keys()].flatMap(mount => describe(mount) ?? []),
    find: describe,
    attach,
    detach,
    probes,
    // Replaces the whole calibration, so an earlier inconsistency is gone afterwards. On an empty
    // mount nothing happens.
    calibrate(mount, offset) {
      const instrument = attached.get(mount);
      if (instrument != null) instrument.calibration = toCalibration(offset);
    },
    forget(mounts) {
      for (const mount of mounts) {
        const instrument = attached.get(mount);
        if (instrument != null) instrument.calibration = null;
      }
    },
    updateFirmware(subsystem) {
      // Goes from subsystem back to mount: 'gripper' finds what hangs on 'extension'. When nothing
      // is attached there, the call has no effect.
      const instrument = [...attached.values()].find(({ mount }) => SUBSYSTEMS[mount] === subsystem);
      if (instrument != null) instrument.needsFirmware = false;
    },
  };
}

function isGripper(model: string): boolean {
  return GRIPPER_MODELS.some(known => known === model);
}

function toCalibration(
  offset: Point,
  reasonability_check_failures: ReasonabilityCheckFailure[] = [],
): CalibratedOffset {
  return {
    offset,
    source: 'user',
    last_modified: new Date().toISOString(),
    reasonability_check_failures,
  };
}
