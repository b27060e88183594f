/*
 * Draws temperatures for the temperature module, for both parts of the thermocycler and for the
 * heater-shaker's heater. One helper writes the target and current lines, so missing values read
 * the same in each place. The views differ in how they choose the chip: the thermocycler leaves it
 * to RegulationChip, while the temperature module sets colour and pulse itself.
 */
import type { ReactElement } from 'react';
import type { TemperatureStatus, ThermocyclerLiveData } from '#contract/robot-api/hardware.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ModuleStatusChip, RegulationChip, StatusGroup, StatusLine } from './status-parts.tsx';

type Temperature = number | null | undefined;

/**
 * Only null and undefined count as missing; a temperature of 0 is a real value and is shown.
 */
export function TemperatureLines({ target, current }: { target: Temperature; current: Temperature }) {
  const { t } = useTranslation('device_details');
  return (
    <>
      <StatusLine>{target == null ? t('na_temp') : t('target_temp', { temp: target })}</StatusLine>
      <StatusLine>{current == null ? t('na_current') : t('current_temp', { temp: current })}</StatusLine>
    </>
  );
}

export function TemperatureModuleData({
  moduleStatus,
  targetTemp,
  currentTemp,
}: {
  moduleStatus: TemperatureStatus;
  targetTemp: Temperature;
  currentTemp: Temperature;
}): ReactElement {
  // Unlike with RegulationChip, no status turns into a warning here: everything but 'idle' is
  // shown as info.
  const isChanging = moduleStatus === 'cooling' || moduleStatus === 'heating';
  return (
    <StatusGroup>
      <ModuleStatusChip
        status={moduleStatus}
        type={moduleStatus === 'idle' ? 'neutral' : 'info'}
        isChanging={isChanging}
      />
      <TemperatureLines target={targetTemp} current={currentTemp} />
    </StatusGroup>
  );
}

export function ThermocyclerModuleData({ data }: { data: ThermocyclerLiveData }): ReactElement {
  const { t } = useTranslation('device_details');
  // A lid on its way is no longer closed, so it reads as open. ModuleStatusChip has no text for
  // 'in_between' and would show the raw word.
  const lidPosition = data.lidStatus === 'in_between' ? 'open' : data.lidStatus;
  return (
    <>
      <StatusGroup title={t('tc_lid')}>
        <ModuleStatusChip status={lidPosition} type="neutral" hasIcon={false} />
        <RegulationChip status={data.lidTemperatureStatus} />
        <TemperatureLines target={data.lidTargetTemperature} current={data.lidTemperature} />
      </StatusGroup>
      <StatusGroup title={t('tc_block')}>
        <RegulationChip status={data.status} />
        <TemperatureLines target={data.targetTemperature} current={data.currentTemperature} />
      </StatusGroup>
    </>
  );
}
