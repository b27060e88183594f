/*
 * Shows a module's state as a card with its name and rows of title and value. ModuleContainer asks
 * getRows for the rows that fit the state's type; the vacuum module has a function of its own, and
 * its dock gets a single line in place of rows. Text values are wrapped in the common text style,
 * while chips are inserted as they are. Everything is derived from the state passed in, so the
 * card changes only with its props.
 */
import type { ReactElement, ReactNode } from 'react';
import { Chip } from '#components/choices/Chip.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { ModuleModel } from '#definitions/constants.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type {
  ModuleState,
  ThermocyclerBlockActivity,
  VacuumModuleState,
} from '#renderer/step-generation/robot-state/module-state.ts';
import { vacuumModuleStateToLiveData } from '#renderer/step-generation/simulation/module-tasks.ts';
import styles from './viewer.module.css';

type T = Translate<'protocol_visualization'>;
/**
 * The title is also the React key of its row, so two rows of one module must not share a title.
 */
type Row = [title: string, value: ReactNode];

const NOT_AVAILABLE = 'N/A';

/** What a module does after the step, as far as the protocol tells it. */
export function ModuleContainer({
  model,
  moduleState,
  isDock,
}: {
  model: ModuleModel;
  moduleState: ModuleState;
  /** The place beside a vacuum module where its parts lie. */
  isDock: boolean;
}): ReactElement {
  const { t } = useTranslation('protocol_visualization');
  return (
    <section className={styles.card}>
      <StyledText desktopStyle="bodyDefaultSemiBold">{getModuleDisplayName(model)}</StyledText>
      {isDock && moduleState.type === 'vacuumModuleType' ? (
        <StyledText desktopStyle="bodyDefaultRegular">{t('collar_base')}</StyledText>
      ) : (
        getRows(moduleState, t).map(([title, value]) => (
          <div key={title} className={styles.row}>
            <StyledText desktopStyle="bodyDefaultRegular">{title}</StyledText>
            {typeof value === 'string' ? (
              <StyledText desktopStyle="bodyDefaultRegular">{value}</StyledText>
            ) : (
              value
            )}
          </div>
        ))
      )}
    </section>
  );
}

function getRows(state: ModuleState, t: T): Row[] {
  // Only null means idle. A target of 0 is a real temperature and is shown as such, which a plain
  // truth test would get wrong.
  const temperature = (temp: number | null) => (temp === null ? t('idle') : t('temperature', { temp }));
  // Nothing has closed what no step has told of.
  const openOrClosed = (isOpen: boolean | null) => (
    <Neutral text={isOpen === false ? t('closed') : t('open')} />
  );
  // There is no default case: with strict null checks, a new member of ModuleState without a case
  // here fails type checking, because the function could then end without returning rows.
  switch (state.type) {
    case 'thermocyclerModuleType':
      return [
        [t('target_block_temperature'), temperature(getBlockTarget(state.currentBlockActivity))],
        [t('target_lid_temperature'), temperature(state.lidTargetTemp)],
        [t('lid_status'), openOrClosed(state.lidOpen)],
      ];
    // As with temperatures, a speed of null reads as idle. The latch reads as closed only on an
    // explicit false; null, like true, gives open.
    case 'heaterShakerModuleType':
      return [
        [t('target_temperature'), temperature(state.targetTemp)],
        [
          t('target_speed'),
          state.targetSpeed === null ? t('idle') : t('speed', { speed: state.targetSpeed }),
        ],
        [
          t('labware_latch'),
          <Neutral key="latch" text={state.latchOpen === false ? t('closed_and_locked') : t('open')} />,
        ],
      ];
    case 'magneticModuleType':
      return [[t('status'), <Status key="status" isOn={state.engaged} off={t('disengaged')} />]];
    case 'temperatureModuleType':
      return [[t('target_temperature'), temperature(state.targetTemperature)]];
    case 'absorbanceReaderType': {
      const rows: Row[] = [[t('lid_status'), openOrClosed(state.lidOpen)]];
      // Before the reader is initialized there is no mode or wavelength to tell, so the lid is the
      // only row.
      if (state.initialization === null) return rows;
      const { mode, wavelengths, referenceWavelength } = state.initialization;
      rows.push([t('initialization'), mode], [t('wavelengths'), wavelengths.join(', ')]);
      // The loose comparison leaves the row out for both null and undefined.
      if (referenceWavelength != null) rows.push([t('reference_wavelength'), `${referenceWavelength}`]);
      return rows;
    }
    case 'zevoStackerModuleType':
      // An unknown hopper content is shown as 0, not as a blank.
      return [[t('number_of_labware_in_stacker'), `${state.labwareInHopper?.length ?? 0}`]];
    case 'vacuumModuleType':
      return getVacuumRows(state, t);
    // This module has no rows, so its card consists of the name alone.
    case 'magneticBlockType':
      return [];
  }
}

function getVacuumRows(state: VacuumModuleState, t: T): Row[] {
  // The simulated state is first brought into the shape of live data, and the rows read nothing
  // but that shape.
  const { status, targetPressure, targetPower, ventStatus } = vacuumModuleStateToLiveData(state);
  // Pressure goes before power if both are set. The comparisons with null let a target of 0
  // through.
  const target =
    targetPressure !== null
      ? t('pressure_value', { pressure: targetPressure })
      : targetPower !== null
        ? t('power_value', { power: targetPower })
        : NOT_AVAILABLE;
  // The pump counts as engaged in any status other than idle, and the vent as closed in any status
  // other than opened.
  return [
    [t('vacuum_pump'), <Status key="pump" isOn={status !== 'idle'} off={t('idle')} />],
    [t('target'), target],
    // Only a real module measures.
    [t('current'), NOT_AVAILABLE],
    [t('vent'), <Neutral key="vent" text={ventStatus === 'opened' ? t('open') : t('closed')} />],
  ];
}

function Neutral({ text }: { text: string }): ReactElement {
  return <Chip type="neutral" text={text} hasIcon={false} chipSize="small" />;
}

/**
 * The text for "on" is fixed, while the one for "off" comes from the caller: a magnet is
 * disengaged, a pump is idle.
 */
function Status({ isOn, off }: { isOn: boolean; off: string }): ReactElement {
  const { t } = useTranslation('protocol_visualization');
  return (
    <Chip
      type={isOn ? 'info' : 'neutral'}
      text={isOn ? t('engaged') : off}
      iconName="connection-status"
      chipSize="small"
    />
  );
}

/** Where a profile ends. */
function getBlockTarget(activity: ThermocyclerBlockActivity): number | null {
  if (activity.type === 'blockDeactivated') return null;
  if (activity.type === 'blockTargetTemp') return activity.blockTargetTemp;
  const last = activity.profileElements.at(-1);
  // A last element with steps is a cycle and ends at the last of them: 95 followed by a cycle of
  // 95 and 60 gives 60, and a further plain element of 72 gives 72. An empty profile or cycle
  // gives null, which is shown as idle.
  return (last && 'steps' in last ? last.steps.at(-1) : last)?.celsius ?? null;
}
