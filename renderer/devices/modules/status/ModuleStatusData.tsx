/*
 * Picks the status view for an attached module by its type and hands that view the module's live
 * data. The magnetic module, the plate reader and the stacker are drawn here; the others come from
 * neighbouring files. The views turn raw states into translated texts and chip colours and hold no
 * state of their own. Where a state has no entry in a colour table, a neutral look takes its
 * place, so an unfamiliar word from the robot doesn't break the card.
 */
import type { ReactElement } from 'react';
import type {
  AbsorbanceReaderLiveData,
  AttachedModule,
  MagneticModuleLiveData,
  StackerLiveData,
} from '#contract/robot-api/hardware.ts';
import type { ModuleModel } from '#definitions/constants.ts';
import { upperCaseFirst } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { HeaterShakerModuleData } from './HeaterShakerModuleData.tsx';
import { ModuleStatusChip, StatusChip, StatusGroup, StatusLine } from './status-parts.tsx';
import { TemperatureModuleData, ThermocyclerModuleData } from './temperature-data.tsx';
import { VacuumModuleData } from './VacuumModuleData.tsx';

/** What a module does right now. */
export function ModuleStatusData({ module }: { module: AttachedModule }): ReactElement | null {
  // The module type also tells TypeScript which shape the data has, so each case can read its own
  // fields without a cast.
  switch (module.moduleType) {
    case 'magneticModuleType':
      return (
        <MagneticModuleData
          moduleStatus={module.data.status}
          moduleHeight={module.data.height}
          moduleModel={module.moduleModel}
        />
      );
    case 'temperatureModuleType':
      return (
        <TemperatureModuleData
          moduleStatus={module.data.status}
          targetTemp={module.data.targetTemperature}
          currentTemp={module.data.currentTemperature}
        />
      );
    case 'thermocyclerModuleType':
      return <ThermocyclerModuleData data={module.data} />;
    case 'heaterShakerModuleType':
      return <HeaterShakerModuleData moduleData={module.data} showTemperatureData />;
    case 'absorbanceReaderType':
      return <AbsorbanceReaderData moduleData={module.data} />;
    case 'zevoStackerModuleType':
      return <ZevoStackerModuleData moduleData={module.data} />;
    case 'vacuumModuleType':
      return <VacuumModuleData moduleData={module.data} />;
    default:
      // A type without a case draws nothing, and callers have to cope with an empty place.
      return null;
  }
}

export function MagneticModuleData({
  moduleStatus,
  moduleHeight,
  moduleModel,
}: {
  moduleStatus: MagneticModuleLiveData['status'];
  moduleHeight: number;
  moduleModel: ModuleModel;
}): ReactElement {
  const { t } = useTranslation('device_details');
  // Only this exact model gets the second text. Every other model falls to the first, and the
  // height goes into either text as the robot gave it, without conversion.
  const isSecondGeneration = moduleModel === 'magneticModuleV2';
  return (
    <StatusGroup>
      <ModuleStatusChip status={moduleStatus} type="info" isChanging={moduleStatus === 'engaged'} />
      <StatusLine>
        {t(isSecondGeneration ? 'magnetic_module_gen2_height' : 'magnetic_module_gen1_height', {
          height: moduleHeight,
        })}
      </StatusLine>
    </StatusGroup>
  );
}

/**
 * Keyed by the reader's status. The lookup below falls back to 'neutral' for a status that isn't
 * listed, while the chip still shows its text.
 */
const READER_LOOKS = { idle: 'neutral', measuring: 'info', error: 'warning' } as const;

export function AbsorbanceReaderData({ moduleData }: { moduleData: AbsorbanceReaderLiveData }): ReactElement {
  const { t } = useTranslation(['device_details', 'shared']);
  // 'on' means the lid covers the reader and reads as closed; every other lid status reads as
  // open. The word is translated first and then put into the sentence with a capital letter.
  const lidStatus = t(moduleData.lidStatus === 'on' ? 'shared:closed' : 'shared:open');
  return (
    <StatusGroup>
      <ModuleStatusChip status={moduleData.status} type={READER_LOOKS[moduleData.status] ?? 'neutral'} />
      <StatusLine>{t('abs_reader_lid_status', { status: upperCaseFirst(lidStatus) })}</StatusLine>
    </StatusGroup>
  );
}

/**
 * Each entry pairs a translation key with a chip type. 'unknown' shares its text with 'missing'
 * but not its alarm colour, since not knowing where the shuttle is isn't yet an error.
 */
const SHUTTLE_LOOKS = {
  extended: ['zevo_stacker_extended', 'info'],
  retracted: ['zevo_stacker_retracted', 'info'],
  missing: ['shared:missing', 'error'],
  unknown: ['shared:missing', 'neutral'],
} as const;

export function ZevoStackerModuleData({ moduleData }: { moduleData: StackerLiveData }): ReactElement {
  const { t } = useTranslation(['device_details', 'shared']);
  // The door's text and colour are tested apart: 'closed' gives closed and neutral, 'opened' gives
  // open and info, and any other state reads as open but stays neutral.
  const { hopperDoorState, platformState } = moduleData;
  // A platform state outside the table is treated as 'unknown'.
  const [shuttleText, shuttleType] = SHUTTLE_LOOKS[platformState] ?? SHUTTLE_LOOKS.unknown;
  return (
    <>
      <StatusGroup title={t('zevo_stacker_door_status')}>
        <StatusChip
          text={t(hopperDoorState === 'closed' ? 'shared:closed' : 'shared:open')}
          type={hopperDoorState === 'opened' ? 'info' : 'neutral'}
          hasIcon={false}
        />
      </StatusGroup>
      <StatusGroup title={t('zevo_stacker_shuttle_status')}>
        <StatusChip text={t(shuttleText)} type={shuttleType} />
      </StatusGroup>
    </>
  );
}
