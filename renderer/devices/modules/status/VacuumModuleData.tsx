/*
 * Shows the pump and the vent of a vacuum module. The mode chooses which pair of readings appears
 * under the pump's chip: current and target pressure in pressure mode, current and target power in
 * any other. Pressures pass through a filter that drops readings near zero, and whatever is null
 * after that gets a "not available" text.
 */
import type { ReactElement } from 'react';
import type { VacuumModuleLiveData } from '#contract/robot-api/hardware.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { StatusChip, StatusGroup, StatusLine } from './status-parts.tsx';

/** Below it, in mbar, the sensor only tells that there is no vacuum. */
const PRESSURE_DEAD_BAND_MBAR = 8;

/**
 * Each entry pairs a translation key with a chip type. A status missing here is shown as
 * 'engaged', so a pump in an unfamiliar state is not passed off as idle.
 */
const PUMP_LOOKS = {
  idle: ['pump_idle', 'neutral'],
  error: ['pump_error', 'error'],
  engaged: ['pump_engaged', 'info'],
} as const;

export function VacuumModuleData({ moduleData }: { moduleData: VacuumModuleLiveData }): ReactElement {
  const { t } = useTranslation('device_details');
  // Powers skip the pressure filter: a power of 0 is shown as 0, and only null or undefined reads
  // as not available.
  const { status, modeType, ventStatus, currentPower, targetPower } = moduleData;
  const [pumpText, pumpType] = PUMP_LOOKS[status] ?? PUMP_LOOKS.engaged;
  const currentPressure = formatShownPressure(moduleData.currentPressure);
  const targetPressure = formatShownPressure(moduleData.targetPressure);

  return (
    <>
      <StatusGroup title={t('vacuum_pump')}>
        <StatusChip text={t(pumpText)} type={pumpType} />
        {modeType === 'pressure' ? (
          <>
            <StatusLine>
              {currentPressure === null
                ? t('na_current')
                : t('current_pressure', { pressure: currentPressure })}
            </StatusLine>
            <StatusLine>
              {targetPressure === null ? t('na_target') : t('target_pressure', { pressure: targetPressure })}
            </StatusLine>
          </>
        ) : (
          <>
            <StatusLine>
              {currentPower == null ? t('na_current') : t('current_power', { power: currentPower })}
            </StatusLine>
            <StatusLine>
              {targetPower == null ? t('na_target') : t('target_power', { power: targetPower })}
            </StatusLine>
          </>
        )}
      </StatusGroup>
      <StatusGroup title={t('vent')}>
        <StatusChip text={t(ventStatus === 'opened' ? 'vent_open' : 'vent_closed')} type="neutral" />
      </StatusGroup>
    </>
  );
}

/**
 * Null stands for nothing worth showing. The band includes its edges and both signs, so 8 and -8
 * give null; beyond it one decimal is kept, so -250.26 becomes -250.3 and 8.04 becomes 8. Targets
 * go through it too, hence a target of 0 reads as not available.
 */
function formatShownPressure(pressure: number | null | undefined): number | null {
  if (pressure == null || Math.abs(pressure) <= PRESSURE_DEAD_BAND_MBAR) return null;
  return Math.round(pressure * 10) / 10;
}
