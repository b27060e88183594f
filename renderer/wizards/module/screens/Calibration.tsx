/*
 * Holds the screens that calibrate a module with a pipette's probe. `PlaceAdapter` loads the
 * module and its adapter into the maintenance run, `AttachProbe` has the robot calibrate against
 * that adapter, and `DetachProbe` only asks for the probe back. They share the module, pipette and
 * run through `useModuleWizard`, and the adapter's id through `getAdapterId`. The steps therefore
 * depend on their order: calibration names labware that must have been loaded before.
 */
import { type ReactElement, useEffect, useEffectEvent, useRef } from 'react';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import type { SceneName } from '#components/scenes/Instruction.tsx';
import type { CreateCommand } from '#contract/robot-api/commands.ts';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { HEATERSHAKER_MODULE_TYPE, THERMOCYCLER_MODULE_TYPE } from '#definitions/constants.ts';
import { WASTE_CHUTE_FIXTURES } from '#definitions/deck/constants.ts';
import { getCalibrationAdapterLoadName } from '#definitions/modules/calibration-adapters.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { getModulePrepCommands } from '#renderer/devices/modules/module-preparation.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { GenericWizardTile } from '../../frame/GenericWizardTile.tsx';
import { SimpleWizardInProgressBody } from '../../frame/SimpleWizardBody.tsx';
import { StepPicture, StepText } from '../../frame/step-parts.tsx';
import {
  type RequiredEquipment,
  WizardRequiredEquipmentList,
} from '../../frame/WizardRequiredEquipmentList.tsx';
import { getModuleSlot } from '../module-placement.ts';
import { useModuleWizard } from '../useModuleWizardState.ts';

/**
 * Derived from the module's id, so that loading and calibrating name the same labware without
 * passing it on. Module `m` gives `m-calibration-adapter`.
 */
const getAdapterId = (module: AttachedModule) => `${module.id}-calibration-adapter`;

type AdapterKind = 'heatershaker' | 'thermocycler' | 'temperature';

/**
 * Whatever is neither a heater-shaker nor a thermocycler counts as `temperature`, so a new
 * calibrated type would get that adapter's texts and pictures.
 */
function getAdapterKind({ moduleType }: AttachedModule): AdapterKind {
  if (moduleType === HEATERSHAKER_MODULE_TYPE) return 'heatershaker';
  return moduleType === THERMOCYCLER_MODULE_TYPE ? 'thermocycler' : 'temperature';
}

export function BeforeBeginning(): ReactElement {
  const { t } = useTranslation(['module_wizard_flows', 'branded', 'heater_shaker']);
  const { module, proceed } = useModuleWizard();
  const kind = getAdapterKind(module);
  // Serves both as the equipment's load name and as its translation key, for example
  // `calibration_adapter_thermocycler`. `as const` keeps the literal type that the typed keys
  // need.
  const adapter = `calibration_adapter_${kind}` as const;
  const screwdriver: RequiredEquipment = {
    loadName: 't10_torx_screwdriver',
    displayName: t('t10_torx_screwdriver', { name: 'T10 Torx' }),
    subtitle: t('t10_torx_screwdriver_subtitle'),
  };
  const moduleName = getModuleDisplayName(module.moduleModel);
  return (
    <GenericWizardTile
      header={t('calibration', { module: moduleName })}
      bodyText={
        <StepText>
          {t.rich('branded:module_calibration_get_started', { block: <p /> }, { module: moduleName })}
        </StepText>
      }
      rightHandBody={
        <WizardRequiredEquipmentList
          width="100%"
          equipmentList={[
            ...(kind === 'heatershaker' ? [screwdriver] : []),
            { loadName: 'calibration_probe', displayName: t('pipette_probe') },
            { loadName: adapter, displayName: t(adapter) },
          ]}
        />
      }
      proceed={proceed}
      proceedButtonText={t('start_setup')}
    />
  );
}

/**
 * The first scene is for slots ending in 1, the second for the others. The thermocycler has the
 * same scene in both places.
 */
const ADAPTER_SCENES = {
  heatershaker: ['HeaterShaker_PlaceAdapter_L', 'HeaterShaker_PlaceAdapter_R'],
  temperature: ['TempModule_PlaceAdapter_L', 'TempModule_PlaceAdapter_R'],
  thermocycler: ['Thermocycler_PlaceAdapter', 'Thermocycler_PlaceAdapter'],
} as const satisfies Record<AdapterKind, readonly [SceneName, SceneName]>;

const ADAPTER_TEXTS = {
  heatershaker: 'place_flush_heater_shaker',
  temperature: 'place_flush',
  thermocycler: 'place_flush_thermocycler',
} as const;

/** The robot learns of the module and of the adapter, and makes the module safe to touch. */
export function PlaceAdapter(): ReactElement {
  const { t } = useTranslation(['module_wizard_flows', 'shared']);
  const { module, pipette, deckConfig, run, goBack, moveAndProceed, showError } = useModuleWizard();
  const slot = getModuleSlot(module, deckConfig);
  const kind = getAdapterKind(module);
  // Survives renders but not a remount, so the preparation runs once per visit to this step and
  // again when the user comes back to it.
  const hasPrepared = useRef(false);

  // Problems are thrown, not shown, so that missing data and failed requests both reach the one
  // `catch` in the effect.
  const prepare = useEffectEvent(async () => {
    const loadName = getCalibrationAdapterLoadName(module.moduleModel);
    if (loadName === null) {
      throw new Error(`could not get calibration adapter load name for ${module.moduleModel}`);
    }
    if (slot === undefined) throw new Error(`could not load module ${module.moduleModel} into location null`);
    // The module comes first because the adapter's location refers to it. Passing `module.id` as
    // the `moduleId` lets this and later commands use the id that is already known.
    const loadCommands: CreateCommand[] = [
      {
        commandType: 'loadModule',
        params: { location: { slotName: slot }, model: module.moduleModel, moduleId: module.id },
      },
      {
        commandType: 'loadLabware',
        params: {
          labwareId: getAdapterId(module),
          location: { moduleId: module.id },
          version: 1,
          namespace: 'quillmark',
          loadName,
        },
      },
    ];
    // Whoever comes back to this step has loaded them already, which the robot refuses to do again.
    await run.send(loadCommands, true);
    // Awaited after the loading, since these commands are for a module that the run must know
    // first. If the first `send` rejects, this one isn't reached.
    await run.send(getModulePrepCommands(module), true);
  });
  const tellError = useEffectEvent((error: unknown) => showError(error));
  const isReady = run.runId !== null;
  // Waits for the run id, as there is nothing to send commands to without a run. The effect runs
  // again when `isReady` changes.
  useEffect(() => {
    if (!isReady || hasPrepared.current) return;
    // Set before the work starts, not after, so that another pass of the effect while the first is
    // still waiting doesn't send everything twice.
    hasPrepared.current = true;
    // An effect can't await a promise, so a rejection would go unhandled without this `catch`.
    prepare().catch((error: unknown) => tellError(error));
  }, [isReady]);

  // Stands below the hooks because they have to run on every render, moving or not.
  if (run.isRobotMoving) {
    return <SimpleWizardInProgressBody description={t('shared:stand_back_robot_is_in_motion')} />;
  }
  // The picture follows the slot: `C1` ends in 1 and takes scene 0, `A3` takes scene 1, and so
  // does a module without a slot.
  return (
    <GenericWizardTile
      header={
        kind === 'heatershaker'
          ? t('install_calibration_adapter')
          : t('install_adapter', { module: getModuleDisplayName(module.moduleModel) })
      }
      bodyText={<StepText>{t(ADAPTER_TEXTS[kind])}</StepText>}
      rightHandBody={<StepPicture scene={ADAPTER_SCENES[kind][slot?.endsWith('1') ? 0 : 1]} />}
      back={goBack}
      proceed={() =>
        moveAndProceed([
          { commandType: 'home', params: {} },
          {
            commandType: 'calibration/moveToMaintenancePosition',
            params: { mount: pipette?.mount ?? 'left' },
          },
        ])
      }
      proceedIsDisabled={!isReady}
      proceedButtonText={t('confirm_placement')}
    />
  );
}

/**
 * Narrows the count to 1, 8 or 96, the values for which the screens have texts and scenes. No
 * pipette, or any other count, gives 1.
 */
function useChannels() {
  const channels = useModuleWizard().pipette?.data.channels;
  return channels === 8 || channels === 96 ? channels : 1;
}

export function AttachProbe(): ReactElement {
  const { t } = useTranslation('module_wizard_flows');
  const { module, pipette, deckConfig, run, goBack, moveAndProceed } = useModuleWizard();
  const channels = useChannels();
  if (run.isRobotMoving) return <SimpleWizardInProgressBody description={t('stand_back')} />;

  // `StepScreen` shows this screen only when there is a pipette, so the fallback merely satisfies
  // the type.
  const mount = pipette?.mount ?? 'left';
  const mountName = t(mount === 'left' ? 'protocol_details:left_mount' : 'protocol_details:right_mount');
  const location = {
    1: mountName,
    8: `${t('pipette_wizard_flows:backmost')} (${mountName})`,
    96: t('pipette_wizard_flows:ninety_six_probe_location'),
  }[channels];
  // Slot C3 concerns only the 96-channel pipette. An 8-channel one there, or a 96-channel one with
  // the module in D3, gets no notice.
  const isBesideWasteChute = channels === 96 && getModuleSlot(module, deckConfig) === 'C3';
  // Decides between error and warning: a waste chute in the deck configuration makes the notice an
  // error, otherwise it is an alert. It doesn't affect the button.
  const hasWasteChute = deckConfig.some(entry => WASTE_CHUTE_FIXTURES.includes(entry.cutoutFixtureId));
  // The commands build on each other: the mount's own axis is homed first, `leftZ` for the left
  // one, then the module is calibrated, and the last move brings the pipette to the maintenance
  // position before the probe is to be detached. The string is the text that goes with a failure.
  return (
    <GenericWizardTile
      header={t('attach_probe')}
      bodyText={
        <>
          <StepText>
            <p>{t.rich('pipette_wizard_flows:install_probe', { bold: <strong /> }, { location })}</p>
          </StepText>
          {isBesideWasteChute && (
            <InlineNotification
              type={hasWasteChute ? 'error' : 'alert'}
              message={t(
                hasWasteChute
                  ? 'pipette_wizard_flows:waste_chute_error'
                  : 'pipette_wizard_flows:waste_chute_warning',
              )}
            />
          )}
        </>
      }
      rightHandBody={<StepPicture scene={`Pipette_Attach_Probe_${channels}`} />}
      back={goBack}
      proceed={() =>
        moveAndProceed(
          [
            { commandType: 'home', params: { axes: [`${mount}Z`] } },
            {
              commandType: 'calibration/calibrateModule',
              params: { moduleId: module.id, labwareId: getAdapterId(module), mount },
            },
            { commandType: 'calibration/moveToMaintenancePosition', params: { mount } },
          ],
          'error starting module calibration: ',
        )
      }
      proceedButtonText={t('begin_calibration')}
    />
  );
}

/**
 * Sends no commands, because the calibration step has ended with the move to the maintenance
 * position.
 */
export function DetachProbe(): ReactElement {
  const { t } = useTranslation('module_wizard_flows');
  const { goBack, proceed } = useModuleWizard();
  const channels = useChannels();
  return (
    <GenericWizardTile
      header={t('detach_probe')}
      bodyText={<StepText>{t('detach_probe_description')}</StepText>}
      rightHandBody={<StepPicture scene={`Pipette_Detach_Probe_${channels}`} />}
      back={goBack}
      proceed={proceed}
      proceedButtonText={t('complete_calibration')}
    />
  );
}
