/*
 * Lets a user type a target temperature for three kinds of modules and sends it to the robot. Each
 * exported component chooses the texts, the limits and the command type, and hands them to the
 * private TemperatureSlideout. That one adds the unit and turns the confirmed number into a live
 * command for the module. Sending isn't awaited here, and a failure is shown and logged inside
 * useModuleLiveCommand.
 */
import type { ReactElement } from 'react';
import {
  HEATER_SHAKER_MAX_TEMPERATURE,
  TEMPERATURE_MIN,
  TEMPERATURE_MODULE_MAX,
  TEMPERATURE_UNITS,
  THERMOCYCLER_BLOCK_MAX,
  THERMOCYCLER_LID_MAX,
  THERMOCYCLER_LID_MIN,
} from '#definitions/constants.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useModuleLiveCommand } from '../module-live-commands.ts';
import { type ModuleSlideoutProps, NumberSlideout } from './NumberSlideout.tsx';

/**
 * The limit itself is allowed: 19 is refused and 20 is sent.
 */
const HEATER_SHAKER_MIN_TEMPERATURE = 20;

interface TemperatureSlideoutProps extends ModuleSlideoutProps {
  title: string;
  description: string;
  fieldTitle: string;
  /**
   * In °C, lowest first.
   */
  limits: readonly [min: number, max: number];
  /** Takes the temperature as `celsius`. */
  commandType:
    | 'heaterShaker/setTargetTemperature'
    | 'temperatureModule/setTargetTemperature'
    | 'thermocycler/setTargetBlockTemperature'
    | 'thermocycler/setTargetLidTemperature';
}

/**
 * `texts` carries more than texts: the limits, and what ModuleSlideoutProps has besides the
 * module, travel on to NumberSlideout in it.
 */
function TemperatureSlideout({ module, commandType, ...texts }: TemperatureSlideoutProps): ReactElement {
  // A failed command makes this resolve to false instead of rejecting, so the `void` below drops
  // no error that still needs handling.
  const { sendModuleLiveCommand } = useModuleLiveCommand();
  return (
    <NumberSlideout
      {...texts}
      unit={TEMPERATURE_UNITS}
      onConfirm={celsius =>
        void sendModuleLiveCommand(module, { commandType, params: { moduleId: module.id, celsius } })
      }
    />
  );
}

export function TemperatureModuleSlideout(props: ModuleSlideoutProps): ReactElement {
  const { t } = useTranslation('device_details');
  const name = getModuleDisplayName(props.module.moduleModel);
  return (
    <TemperatureSlideout
      {...props}
      title={t('temperature_module_slideout_title', { name })}
      description={t('temperature_module_slideout_body', { model: name })}
      fieldTitle={t('set_temperature')}
      limits={[TEMPERATURE_MIN, TEMPERATURE_MODULE_MAX]}
      commandType="temperatureModule/setTargetTemperature"
    />
  );
}

export function ThermocyclerModuleSlideout({
  isSecondaryTemp,
  ...props
}: ModuleSlideoutProps & {
  /** For the lid, in place of the block. */
  isSecondaryTemp: boolean;
}): ReactElement {
  const { t } = useTranslation('device_details');
  // Goes into the visible texts and also into the command type, where 'Lid' gives
  // thermocycler/setTargetLidTemperature. A translated word here would no longer name a command.
  const part = isSecondaryTemp ? 'Lid' : 'Block';
  // The same pair fills the description and the limits, so the text can't promise another range
  // than the field enforces.
  const [min, max] = isSecondaryTemp
    ? [THERMOCYCLER_LID_MIN, THERMOCYCLER_LID_MAX]
    : [TEMPERATURE_MIN, THERMOCYCLER_BLOCK_MAX];
  return (
    <TemperatureSlideout
      {...props}
      title={t('tc_set_temperature', { part, name: getModuleDisplayName(props.module.moduleModel) })}
      description={t('tc_set_temperature_body', { part, min, max })}
      fieldTitle={t(isSecondaryTemp ? 'set_lid_temperature' : 'set_block_temperature')}
      limits={[min, max]}
      commandType={`thermocycler/setTarget${part}Temperature`}
    />
  );
}

export function HeaterShakerSlideout(props: ModuleSlideoutProps): ReactElement {
  const { t } = useTranslation('device_details');
  const name = getModuleDisplayName(props.module.moduleModel);
  return (
    <TemperatureSlideout
      {...props}
      title={t('set_status_heater_shaker', { part: t('temperature'), name })}
      description={t('set_target_temp_of_hs')}
      fieldTitle={t('set_block_temp')}
      limits={[HEATER_SHAKER_MIN_TEMPERATURE, HEATER_SHAKER_MAX_TEMPERATURE]}
      commandType="heaterShaker/setTargetTemperature"
    />
  );
}
