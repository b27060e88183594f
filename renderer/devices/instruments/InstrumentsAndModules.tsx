/*
 * Shows the instruments and modules of one robot in two columns, below any warnings.
 * InstrumentsAndModules polls the instruments and picks the warnings; Hardware polls the modules
 * and shares everything out between the columns. A robot that can't be viewed gets a notice in
 * place of Hardware. Instruments that haven't been told are passed down as null, which leads to
 * loading cards and not to empty mounts.
 */
import { type ReactElement, useState } from 'react';
import { InfoScreen } from '#components/lists/InfoScreen.tsx';
import { Banner } from '#components/notices/Banner.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { BadInstrument, Instrument, PipetteData } from '#contract/robot-api/hardware.ts';
import { useAttachedModules, useInstrumentsQuery } from '#core/data/hardware-queries.ts';
import { useCurrentRunId, useCurrentRunStatusFlags } from '#core/data/run-status-hooks.ts';
import { useIsZevo } from '#core/robots/hooks.ts';
import { useIsEstopEngaged } from '#core/upkeep/useIsEstopEngaged.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ModuleCard } from '../modules/card/ModuleCard.tsx';
import { getModuleCalibrationPrerequisites } from '../modules/useModuleCalibrationPrerequisites.ts';
import { useSteadyModules } from '../modules/useSteadyModules.ts';
import { GripperCard } from './GripperCard.tsx';
import { InstrumentCard } from './InstrumentCard.tsx';
import styles from './InstrumentsAndModules.module.css';
import { hasInconsistentPipetteOffset } from './pipette-offsets.ts';
import { ZevoPipetteCard } from './ZevoPipetteCard.tsx';

const HARDWARE_POLL_MS = 5000;

interface InstrumentsAndModulesProps {
  robotName: string;
  /** False: it can't be asked what it carries. */
  isRobotViewable: boolean;
}

/** What is attached to a robot. The older one shows its modules alone. */
export function InstrumentsAndModules({
  robotName,
  isRobotViewable,
}: InstrumentsAndModulesProps): ReactElement {
  const { t } = useTranslation('device_details');
  const isZevo = useIsZevo(robotName);
  const hasRun = useCurrentRunId() !== null;
  const { isRunTerminal } = useCurrentRunStatusFlags();
  // No run counts as over, whatever the flags say. With a run, only a terminal status does; any
  // other brings the banner and holds back the recalibration warning.
  const isRunOver = !hasRun || isRunTerminal;
  // Not fetched for the older robot. Until the first answer data is undefined, which Hardware
  // receives as null.
  const instruments = useInstrumentsQuery({ enabled: isZevo, refetchInterval: HARDWARE_POLL_MS }).data;

  return (
    <section className={styles.section}>
      <StyledText as="h2" desktopStyle="bodyLargeSemiBold">
        {t('instruments_and_modules')}
      </StyledText>
      {!isRunOver && <Banner type="warning">{t('robot_control_not_available')}</Banner>}
      {isRobotViewable && isRunOver && hasInconsistentPipetteOffset(instruments) && (
        <PipetteRecalibrationWarning />
      )}
      {isRobotViewable ? (
        <Hardware robotName={robotName} isZevo={isZevo} instruments={instruments?.data ?? null} />
      ) : (
        <InfoScreen height="15rem" content={t('offline_instruments_and_modules')} />
      )}
    </section>
  );
}

interface HardwareProps {
  robotName: string;
  isZevo: boolean;
  /** Null until the robot has told them: a mount that isn't known must not pass for an empty one. */
  instruments: readonly Instrument[] | null;
}

/**
 * Decides which card goes in which column. For the older robot isZevo is false and just the module
 * cards remain.
 */
function Hardware({ robotName, isZevo, instruments: knownInstruments }: HardwareProps): ReactElement {
  // The empty list serves the lookups and the module prerequisites below. What is drawn for the
  // mounts depends on knownInstruments, where null and [] differ.
  const instruments = knownInstruments ?? [];
  const modules = useSteadyModules(useAttachedModules({ refetchInterval: HARDWARE_POLL_MS }));
  // Not the opposite of isRunOver above: this asks whether the run is running, that one whether it
  // has ended.
  const isRunActive = useCurrentRunStatusFlags().isRunRunning;
  const isEstopNotDisengaged = useIsEstopEngaged(robotName);
  const left = findPipette(instruments, 'left');
  // A pipette with 96 channels takes up both mounts, so the right card is left out. One that isn't
  // ok has no data to read the channels from, and the right card stays.
  const isLeftOnBothMounts = left?.ok === true && left.data.channels === 96;

  // The newer robot's left column begins with two instruments, the right one with one.
  const half = modules.length / 2;
  // With 5 modules half is 2.5. The Zevo puts 2 on the left and 3 on the right, which with its
  // instruments makes 4 cards in each column; the older robot puts 3 on the left and 2 on the
  // right. An even number is split equally.
  const leftCount = isZevo ? Math.floor(half) : Math.ceil(half);
  const cardProps = { robotName, isRunActive, isEstopNotDisengaged };
  // The same for every module, since the prerequisites are derived from the instruments alone.
  const moduleCardProps = {
    robotName,
    isLoadedInRun: false,
    ...getModuleCalibrationPrerequisites(instruments),
  };
  // Serial numbers as keys let a module's card keep its state from poll to poll. Keys hold within
  // one column only, so a module that changes columns because the count changed is mounted anew.
  return (
    <div className={styles.columns}>
      <div className={styles.column}>
        {isZevo && knownInstruments === null && (
          <>
            <UnknownMount mount="left" />
            <UnknownMount mount="extension" />
          </>
        )}
        {isZevo && knownInstruments !== null && (
          <>
            <ZevoPipetteCard mount="left" attachedPipette={left} {...cardProps} />
            <GripperCard
              robotName={robotName}
              attachedGripper={instruments.find(({ subsystem }) => subsystem === 'gripper') ?? null}
              isRunActive={isRunActive}
              isEstopNotDisengaged={isEstopNotDisengaged}
            />
          </>
        )}
        {modules.slice(0, leftCount).map(module => (
          <ModuleCard key={module.serialNumber} module={module} {...moduleCardProps} />
        ))}
      </div>
      <div className={styles.column}>
        {isZevo && knownInstruments === null && <UnknownMount mount="right" />}
        {isZevo && knownInstruments !== null && !isLeftOnBothMounts && (
          <ZevoPipetteCard mount="right" attachedPipette={findPipette(instruments, 'right')} {...cardProps} />
        )}
        {modules.slice(leftCount).map(module => (
          <ModuleCard key={module.serialNumber} module={module} {...moduleCardProps} />
        ))}
      </div>
    </div>
  );
}

/**
 * Stands in for a mount while the instruments are unknown. It passes no menu entries, so nothing
 * can be attached or detached from it. The label's key is built from the mount, as 'left' gives
 * left_mount, so each of the three needs its translation.
 */
function UnknownMount({ mount }: { mount: 'left' | 'right' | 'extension' }): ReactElement {
  const { t } = useTranslation(['device_details', 'shared']);
  return (
    <InstrumentCard
      label={t(`${mount}_mount`)}
      description={t('shared:loading')}
      isEstopNotDisengaged={false}
    />
  );
}

/** One that needs firmware doesn't know its mount yet. */
function findPipette(
  instruments: readonly Instrument[],
  mount: 'left' | 'right',
): PipetteData | BadInstrument | null {
  // The mount is read only after ok and the type have been checked, since other instruments
  // needn't have one.
  const ready = instruments.find(
    (instrument): instrument is PipetteData =>
      instrument.ok && instrument.instrumentType === 'pipette' && instrument.mount === mount,
  );
  // Goes by the subsystem instead: for 'left' it has to be pipette_left.
  const isBadHere = (instrument: Instrument): instrument is BadInstrument =>
    !instrument.ok && instrument.subsystem === `pipette_${mount}`;
  // A ready pipette wins over a bad one for the same mount. Null means that neither was found, so
  // the mount is taken as empty.
  return ready ?? instruments.find(isBadHere) ?? null;
}

/** The robot doubts its own measuring. Whoever closes this sees it again on the next visit. */
export function PipetteRecalibrationWarning(): ReactElement | null {
  const { t } = useTranslation('device_details');
  // Lost whenever the parent stops drawing the warning, as it does while a run isn't over, so a
  // closed warning can return after a run.
  const [isClosed, setIsClosed] = useState(false);
  if (isClosed) return null;
  return (
    <Banner type="warning" width="100%" onCloseClick={() => setIsClosed(true)}>
      <div>
        <StyledText as="p" desktopStyle="bodyDefaultSemiBold">
          {t('pipette_recalibration_recommended')}
        </StyledText>
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t.rich('pipette_calibrations_differ', { bold: <strong /> })}
        </StyledText>
      </div>
    </Banner>
  );
}
