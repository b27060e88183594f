/*
 * Works out the list of steps the pipette wizard walks through. One function starts from the flow
 * the user chose, the other compares what is attached with what a protocol needs. Both join the
 * same small building blocks for beginning, detaching and attaching. Each step carries its own
 * mount and flow, since one wizard can empty one mount and then fill another. The slot step isn't
 * part of either result: it is put in afterwards by a separate pass.
 */
import type { PipetteWizardFlowAction } from '#core/data/documentation-state.ts';
import type { AttachedPipette } from '#core/robots/useAttachedPipettes.ts';
import { NINETY_SIX_CHANNEL, SINGLE_AND_8_CHANNEL_MOUNT } from '#definitions/constants.ts';
import { getPipetteNameSpecs, isNeededPipette } from '#definitions/pipettes/names.ts';

export type Mount = 'left' | 'right';
export type PipetteFlow = PipetteWizardFlowAction['flowType'];
/** What the user has chosen to work with: 1 or 8 channels on one mount, or 96 on both. */
export type PipetteKind = PipetteWizardFlowAction['pipette'];
/**
 * Null stands for an empty mount. The 96-channel pipette is looked for under left, although it
 * takes up both.
 */
export type AttachedPipettes = Record<Mount, AttachedPipette | null>;

/** A pipette that a protocol loads. */
export interface ProtocolPipette {
  mount: Mount;
  pipetteName: string;
}

export type PipetteWizardSection =
  | 'BEFORE_BEGINNING'
  | 'SELECT_SLOT'
  | 'ATTACH_PROBE'
  | 'DETACH_PROBE'
  | 'RESULTS'
  | 'MOUNT_PIPETTE'
  | 'DETACH_PIPETTE'
  | 'MOUNTING_PLATE'
  | 'CARRIAGE'
  | 'FIRMWARE_UPDATE';

export interface PipetteWizardStep {
  section: PipetteWizardSection;
  mount: Mount;
  /** Not always the wizard's: attaching may begin with detaching, and ends with a calibration. */
  flowType: PipetteFlow;
  /** Where the gantry goes once a pipette is off. */
  nextMount?: Mount | 'both';
}

/**
 * An unknown channel count is treated like 1 or 8 channels.
 */
export function getPipetteKind(channels: number | undefined): PipetteKind {
  return channels === 96 ? NINETY_SIX_CHANNEL : SINGLE_AND_8_CHANNEL_MOUNT;
}

/**
 * False for a missing name and for one without known specs.
 */
export function is96ChannelName(pipetteName: string | undefined): boolean {
  return getPipetteNameSpecs(pipetteName)?.channels === 96;
}

function stepsOf(
  mount: Mount,
  flowType: PipetteFlow,
  ...sections: PipetteWizardSection[]
): PipetteWizardStep[] {
  return sections.map(section => ({ section, mount, flowType }));
}

/**
 * Firmware comes right after mounting and before the first results. The two RESULTS steps differ
 * in their flow: the first, with ATTACH, is about the pipette being on, and the last, with
 * CALIBRATE, ends the wizard.
 */
function attach(mount: Mount): PipetteWizardStep[] {
  return [
    ...stepsOf(
      mount,
      'ATTACH',
      'MOUNT_PIPETTE',
      'FIRMWARE_UPDATE',
      'RESULTS',
      'ATTACH_PROBE',
      'DETACH_PROBE',
    ),
    ...stepsOf(mount, 'CALIBRATE', 'RESULTS'),
  ];
}

/**
 * The large pipette is attached under the left mount, whichever mount the wizard was opened for.
 * These 8 steps are shared between calls, so spread them into a new list and don't change them.
 */
const ATTACH_96_CHANNELS = [...stepsOf('left', 'ATTACH', 'CARRIAGE', 'MOUNTING_PLATE'), ...attach('left')];

/**
 * Used where another mount or the whole gantry comes next, which the results step has to know.
 * Plain detaching ends without a nextMount.
 */
function detach(mount: Mount, nextMount: Mount | 'both'): PipetteWizardStep[] {
  return [
    ...stepsOf(mount, 'DETACH', 'DETACH_PIPETTE'),
    { section: 'RESULTS', mount, flowType: 'DETACH', nextMount },
  ];
}

const begin = (mount: Mount, flowType: PipetteFlow) => stepsOf(mount, flowType, 'BEFORE_BEGINNING');

/**
 * isGantryEmpty matters just for attaching the 96-channel pipette.
 */
export function getPipetteWizardSteps(
  flowType: PipetteFlow,
  mount: Mount,
  kind: PipetteKind,
  isGantryEmpty: boolean,
): PipetteWizardStep[] {
  const is96Channel = kind === NINETY_SIX_CHANNEL;
  switch (flowType) {
    case 'CALIBRATE':
      return stepsOf(mount, 'CALIBRATE', 'BEFORE_BEGINNING', 'ATTACH_PROBE', 'DETACH_PROBE', 'RESULTS');
    case 'DETACH':
      return is96Channel
        ? stepsOf(
            mount,
            'DETACH',
            'BEFORE_BEGINNING',
            'DETACH_PIPETTE',
            'MOUNTING_PLATE',
            'CARRIAGE',
            'RESULTS',
          )
        : stepsOf(mount, 'DETACH', 'BEFORE_BEGINNING', 'DETACH_PIPETTE', 'RESULTS');
    case 'ATTACH': {
      // With an empty gantry the given mount plays no part. Otherwise the pipette to remove is
      // taken to be on the other mount: opened for left, the wizard begins and detaches on the
      // right, then attaches on the left.
      if (!is96Channel) return [...begin(mount, 'ATTACH'), ...attach(mount)];
      if (isGantryEmpty) return [...begin('left', 'ATTACH'), ...ATTACH_96_CHANNELS];
      const other = mount === 'left' ? 'right' : 'left';
      return [...begin(other, 'ATTACH'), ...detach(other, 'both'), ...ATTACH_96_CHANNELS];
    }
  }
}

/** From what is attached to what a protocol needs on the mount. Null: it needs nothing there. */
export function getPipetteWizardStepsForProtocol(
  { left, right }: AttachedPipettes,
  protocolPipettes: readonly ProtocolPipette[],
  mount: Mount,
): PipetteWizardStep[] | null {
  const needed = protocolPipettes.find(pipette => pipette.mount === mount);
  if (!needed) return null;
  const attached = mount === 'left' ? left : right;
  // The right pipette is already there, so calibrating is enough. The last two arguments have no
  // influence on a calibration.
  if (isNeededPipette(attached?.instrumentName, needed.pipetteName)) {
    return getPipetteWizardSteps('CALIBRATE', mount, NINETY_SIX_CHANNEL, false);
  }
  if (!is96ChannelName(needed.pipetteName)) {
    // Asked before looking at the mount itself. If the protocol needs a small pipette on the
    // right, that mount looks empty, yet the 96-channel pipette under left still has to go,
    // together with its plate.
    if (left?.data.channels === 96) {
      return [
        ...stepsOf('left', 'DETACH', 'BEFORE_BEGINNING', 'DETACH_PIPETTE', 'MOUNTING_PLATE', 'CARRIAGE'),
        { section: 'RESULTS', mount: 'left', flowType: 'DETACH', nextMount: mount },
        ...attach(mount),
      ];
    }
    return attached
      ? [...stepsOf(mount, 'DETACH', 'BEFORE_BEGINNING', 'DETACH_PIPETTE', 'RESULTS'), ...attach(mount)]
      : [...begin(mount, 'ATTACH'), ...attach(mount)];
  }
  // Left goes first and sends the gantry on to the right mount. Once that is empty too, 'both'
  // leads to the carriage.
  if (left && right) {
    return [
      ...begin('left', 'DETACH'),
      ...detach('left', 'right'),
      ...detach('right', 'both'),
      ...ATTACH_96_CHANNELS,
    ];
  }
  if (!left && !right) return [...begin('left', 'ATTACH'), ...ATTACH_96_CHANNELS];
  // One mount is in use here, and the wizard begins there: with a pipette on the right, the first
  // three steps are for the right and the rest for the left.
  const occupied = left ? 'left' : 'right';
  return [...begin(occupied, 'DETACH'), ...detach(occupied, 'both'), ...ATTACH_96_CHANNELS];
}

/** The slot is chosen with the probe on, right before the pipette is calibrated. */
export function withCalibrationSlotStep(steps: readonly PipetteWizardStep[]): PipetteWizardStep[] {
  // The new step copies the mount and flow of the probe step before it, so a calibration grows
  // from 4 steps to 5. Lists without a probe step, as for detaching, keep their length.
  return steps.flatMap(step =>
    step.section === 'ATTACH_PROBE' ? [step, { ...step, section: 'SELECT_SLOT' }] : step,
  );
}
