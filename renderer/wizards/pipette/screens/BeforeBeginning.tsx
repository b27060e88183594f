/*
 * Shows what to prepare before the wizard starts and sends the robot its first commands. The text,
 * the equipment and the commands each follow from the step's flow, the kind of pipette and, for a
 * protocol, the pipette it needs. The button passes the commands to the wizard, which moves the
 * robot and goes on to the next step. While the robot moves, a motion screen takes the place of
 * the list.
 */
import type { ReactElement } from 'react';
import { usePipetteNameSpecs } from '#core/robots/instrument-names.ts';
import { NINETY_SIX_CHANNEL } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { GenericWizardTile } from '../../frame/GenericWizardTile.tsx';
import { StepText } from '../../frame/step-parts.tsx';
import {
  type RequiredEquipment,
  WizardRequiredEquipmentList,
} from '../../frame/WizardRequiredEquipmentList.tsx';
import { home, loadPipette, moveToFront } from '../pipette-commands.ts';
import { is96ChannelName } from '../pipette-steps.ts';
import { type PipetteWizard, usePipetteWizard } from '../wizard-context.ts';
import { HeavyPipetteWarning, InMotion } from './parts.tsx';

const PROBE: RequiredEquipment = { loadName: 'calibration_probe', displayName: 'Calibration Probe' };
/**
 * Items are recognised by identity further down, so getEquipment has to return these very objects
 * and not copies.
 */
const SCREWDRIVER: RequiredEquipment = {
  loadName: 'hex_screwdriver',
  displayName: '2.5 mm Hex Screwdriver',
};
const SMALL_PIPETTE: RequiredEquipment = {
  loadName: 'zevo_pipette',
  displayName: '1- or 8-Channel Pipette',
};
const LARGE_PIPETTE: RequiredEquipment = { loadName: 'pipette_96', displayName: '96-Channel Pipette' };
const MOUNTING_PLATE: RequiredEquipment = {
  loadName: 'mounting_plate_96_channel',
  displayName: '96-Channel Mounting Plate',
};

export function BeforeBeginning(): ReactElement | null {
  const { t } = useTranslation('pipette_wizard_flows');
  const wizard = usePipetteWizard();
  const { step, kind, pipettesAtOpening, neededPipette, isReady, isRobotMoving, moveAndProceed } = wizard;
  const neededSpecs = usePipetteNameSpecs(neededPipette?.pipetteName);
  // Undefined without a protocol's pipette. If its specs aren't known, the bare pipette name is
  // shown.
  const neededName = neededPipette && (neededSpecs?.displayName ?? neededPipette.pipetteName);

  if (isRobotMoving) return <InMotion />;
  // Detaching and calibrating need a pipette that was on this mount at opening. Attaching may
  // start from an empty one.
  if (step.flowType !== 'ATTACH' && !pipettesAtOpening[step.mount]) return null;

  // Works on copies, so the shared constants keep their general names. A condition that doesn't
  // hold spreads a false or undefined value, which adds nothing.
  const equipment = getEquipment(wizard).map(item => ({
    ...item,
    ...(neededName && isPipette(item) && { displayName: neededName }),
    ...(item === SCREWDRIVER && { subtitle: t('provided_with_robot') }),
  }));
  const paragraphs = { block: <p /> };
  return (
    <GenericWizardTile
      header={t('before_you_begin')}
      bodyText={
        <>
          <StepText>{t.rich(getIntroduction(wizard), paragraphs)}</StepText>
          {kind === NINETY_SIX_CHANNEL && step.flowType !== 'CALIBRATE' && <HeavyPipetteWarning />}
        </>
      }
      rightHandBody={<WizardRequiredEquipmentList width="100%" equipmentList={equipment} />}
      proceed={() => moveAndProceed(...getCommands(wizard))}
      proceedIsDisabled={!isReady}
      proceedButtonText={t('move_gantry_to_front')}
    />
  );
}

const isPipette = (item: RequiredEquipment) => item === SMALL_PIPETTE || item === LARGE_PIPETTE;

/**
 * A protocol that starts by detaching gets the same text as attaching, since a new pipette
 * follows.
 */
function getIntroduction({ step: { flowType }, neededPipette }: PipetteWizard) {
  if (flowType === 'CALIBRATE') return 'remove_labware_to_get_started';
  return flowType === 'DETACH' && !neededPipette ? 'get_started_detach' : 'remove_labware';
}

/**
 * Detaching for a protocol goes on to attach and calibrate, so it asks for the full list.
 * Detaching alone needs just the screwdriver.
 */
function getEquipment({ step, kind, neededPipette }: PipetteWizard): RequiredEquipment[] {
  if (step.flowType === 'CALIBRATE') return [PROBE];
  if (step.flowType === 'DETACH' && !neededPipette) return [SCREWDRIVER];
  // For a protocol its pipette's name decides and not the kind: a needed 'p1000_96' gives the
  // large list even while a small pipette is coming off.
  const isLarge = neededPipette ? is96ChannelName(neededPipette.pipetteName) : kind === NINETY_SIX_CHANNEL;
  return isLarge ? [LARGE_PIPETTE, PROBE, SCREWDRIVER, MOUNTING_PLATE] : [SMALL_PIPETTE, PROBE, SCREWDRIVER];
}

/**
 * Homing comes before the move to the front in each case, and a pipette that is there is loaded
 * into the run before both.
 */
function getCommands({ step: { flowType, mount }, kind, pipettesAtOpening }: PipetteWizard) {
  if (flowType === 'ATTACH') {
    if (kind !== NINETY_SIX_CHANNEL) return [home(), moveToFront(mount)];
    const isGantryEmpty = !pipettesAtOpening.left && !pipettesAtOpening.right;
    // An empty gantry has no pipette to load. If one is still on, the code goes on below, where
    // the step's mount is the occupied one.
    if (isGantryEmpty) return [home(), moveToFront('right', 'lowerZAxesSequentially')];
  }
  const pipette = pipettesAtOpening[mount];
  // Just an attached 96-channel pipette gets the modifier. With undefined, moveToFront leaves the
  // parameter out.
  const modifier = pipette?.data.channels === 96 ? 'lowerMountZAxis' : undefined;
  return [...(pipette ? [loadPipette(pipette, mount)] : []), home(), moveToFront(mount, modifier)];
}
