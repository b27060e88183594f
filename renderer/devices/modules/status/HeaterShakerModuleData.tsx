/*
 * Draws the heater, shaker and latch groups of a heater-shaker from the live data it is handed. It
 * keeps no state, so each render follows that data alone. The speed status matters twice: it
 * colours the shaker's chip, and it decides whether the latch reads as locked and bears a lock
 * icon. The heater group depends on the caller's flag, while the other two are drawn regardless.
 */
import type { ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import type { HeaterShakerLiveData } from '#contract/robot-api/hardware.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { RegulationChip, StatusGroup, StatusLine } from './status-parts.tsx';
import { TemperatureLines } from './temperature-data.tsx';

interface HeaterShakerModuleDataProps {
  moduleData: HeaterShakerLiveData;
  showTemperatureData: boolean;
}

export function HeaterShakerModuleData({
  moduleData,
  showTemperatureData,
}: HeaterShakerModuleDataProps): ReactElement {
  const { t } = useTranslation(['device_details', 'heater_shaker']);
  const { temperatureStatus, speedStatus, targetSpeed, currentSpeed, labwareLatchStatus } = moduleData;
  // Every status but 'idle' counts, so a plate that is slowing down or reports an error still
  // shows the latch as locked.
  const isShaking = speedStatus !== 'idle';

  function getLatchText(): string {
    switch (labwareLatchStatus) {
      case 'opening':
      case 'idle_open':
      // An unknown resting position reads as open, so the text never claims a latch is closed
      // without the robot saying so.
      case 'idle_unknown':
        return t('heater_shaker:open');
      case 'closing':
      case 'idle_closed':
        return t(isShaking ? 'heater_shaker:closed_and_locked' : 'heater_shaker:closed');
      default:
        // A latch status without a case is shown untranslated, in the robot's own word.
        return labwareLatchStatus;
    }
  }

  return (
    <>
      {showTemperatureData && (
        <StatusGroup title={t('heater')}>
          <RegulationChip status={temperatureStatus} />
          <TemperatureLines target={moduleData.targetTemperature} current={moduleData.currentTemperature} />
        </StatusGroup>
      )}
      <StatusGroup title={t('shaker')}>
        <RegulationChip status={speedStatus} />
        <StatusLine>
          {targetSpeed == null ? t('na_speed') : t('target_speed', { speed: targetSpeed })}
        </StatusLine>
        <StatusLine>{t('current_speed', { speed: currentSpeed ?? 0 })}</StatusLine>
      </StatusGroup>
      <StatusGroup title={t('heater_shaker:labware_latch')}>
        <LayoutBox alignItems="center" gap="0.25rem">
          {isShaking && <Icon name="closed-locked" size="1rem" data-testid="HeaterShakerModuleData_lock" />}
          <StatusLine>{getLatchText()}</StatusLine>
        </LayoutBox>
      </StatusGroup>
    </>
  );
}
