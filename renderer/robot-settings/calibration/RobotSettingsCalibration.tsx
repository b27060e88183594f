/*
 * Shows when the robot's pipettes, gripper and modules were last calibrated and opens the wizards
 * that do it again. Each part turns attached hardware into rows for the shared table in
 * CalibrationTable.tsx, where a missing date means not calibrated. The hardware queries are
 * polled, so a new date or a changed attachment appears without a reload. An engaged emergency
 * stop disables the menu buttons and the download, while a busy robot disables the pipette and
 * module entries within their menus.
 */
import type { ReactElement } from 'react';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { TertiaryButton } from '#components/buttons/TertiaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useInstrumentsQuery, useModulesQuery } from '#core/data/hardware-queries.ts';
import { useFailureToast, useReadFailure } from '#core/frame/failures.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { isFileSaveCanceledError } from '#core/helpers/file-save.ts';
import { useIsZevo } from '#core/robots/hooks.ts';
import { useAttachedPipettes } from '#core/robots/useAttachedPipettes.ts';
import settingStyles from '#core/settings/settings.module.css';
import { useIsEstopEngaged } from '#core/upkeep/useIsEstopEngaged.ts';
import { CALIBRATION_HELP_ARTICLE } from '#core/web-addresses.ts';
import { ABSORBANCE_READER_TYPE, NINETY_SIX_CHANNEL } from '#definitions/constants.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { upperCaseFirst } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { showGripperWizard } from '#renderer/wizards/gripper/show-gripper-wizard.tsx';
import { PipetteRecalibrationWarning } from '../../devices/instruments/InstrumentsAndModules.tsx';
import { hasInconsistentPipetteOffset } from '../../devices/instruments/pipette-offsets.ts';
import { isModuleHot } from '../../devices/modules/module-preparation.ts';
import { useModuleCalibrationPrerequisites } from '../../devices/modules/useModuleCalibrationPrerequisites.ts';
import { useDownloadCalibrationData } from '../../devices/robot-downloads.ts';
import { openModuleWizardFlows } from '../../wizards/module/open-module-wizard.tsx';
import { getPipetteKind } from '../../wizards/pipette/pipette-steps.ts';
import { showPipetteWizard } from '../../wizards/pipette/show-pipette-wizard.tsx';
import { CalibrationSection, formatCalibrationDate } from './CalibrationTable.tsx';
import styles from './calibration.module.css';

const HARDWARE_POLL_MS = 5000;
/**
 * One options object for the instrument and module queries, so they are asked again at the same
 * pace of five seconds.
 */
const POLLING = { refetchInterval: HARDWARE_POLL_MS };

export interface RobotSettingsCalibrationProps {
  robotName: string;
  /**
   * Reaches the pipette and module parts, where it disables the menu entry but leaves the menu
   * itself able to open.
   */
  isRobotBusy: boolean;
}

/**
 * When the page's robot's hardware was calibrated, and the way to do it again. The older robot has neither gripper nor
 * calibrated modules, and no wizard for its pipettes.
 */
export function RobotSettingsCalibration(props: RobotSettingsCalibrationProps): ReactElement {
  // The parts behind this flag aren't mounted for the older robot, so their hooks, the polling of
  // modules among them, don't run there.
  const isZevo = useIsZevo(props.robotName);
  return (
    <div className={settingStyles.sections}>
      <CalibrationDataDownload robotName={props.robotName} />
      <PipetteCalibrations {...props} />
      {isZevo && <GripperCalibration robotName={props.robotName} />}
      {isZevo && <ModuleCalibrations {...props} />}
    </div>
  );
}

function CalibrationDataDownload({ robotName }: { robotName: string }): ReactElement {
  const { t } = useTranslation(['device_settings', 'robot_calibration', 'device_details']);
  const isZevo = useIsZevo(robotName);
  const isStopped = useIsEstopEngaged(robotName);
  const { makeToast } = useToaster();
  const showFailure = useFailureToast();
  const { downloadCalibration } = useDownloadCalibrationData(robotName);

  // The success toast waits for the whole download. Failures arrive as rejections here, and a save
  // that the user cancelled is passed over in silence.
  async function download(): Promise<void> {
    try {
      await downloadCalibration();
      makeToast(t('device_details:files_successfully_downloaded'), 'success');
    } catch (error) {
      if (!isFileSaveCanceledError(error)) showFailure(error);
    }
  }

  return (
    <section className={styles.section}>
      <StyledText as="h2" desktopStyle="bodyLargeSemiBold">
        {t('about_calibration_title')}
      </StyledText>
      {isZevo ? (
        t.rich('about_calibration_description_qm3', {
          block: <StyledText as="p" desktopStyle="bodyDefaultRegular" />,
        })
      ) : (
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t('about_calibration_description')}
        </StyledText>
      )}
      <ExternalLink href={CALIBRATION_HELP_ARTICLE}>
        {t('robot_calibration:see_how_robot_calibration_works')}
      </ExternalLink>
      <TertiaryButton disabled={isStopped} onClick={download}>
        <Icon name="download" size="0.75rem" marginRight="0.5rem" />
        {t('download_calibration_data')}
      </TertiaryButton>
    </section>
  );
}

/**
 * Both kinds of robot have this part, but title, description and menus depend on the kind: without
 * isZevo the rows only inform.
 */
function PipetteCalibrations({ robotName, isRobotBusy }: RobotSettingsCalibrationProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'robot_calibration']);
  const isZevo = useIsZevo(robotName);
  const isStopped = useIsEstopEngaged(robotName);
  // Feeds the warning about inconsistent offsets and the text for a failed read. The rows
  // themselves come from useAttachedPipettes.
  const instrumentsQuery = useInstrumentsQuery(POLLING);
  const instruments = instrumentsQuery.data;
  // Takes the place of the text for no pipettes, so a failed read isn't taken for an empty robot.
  // While there are rows it isn't shown.
  const readFailure = useReadFailure(instrumentsQuery);
  const pipettes = useAttachedPipettes();
  const describeDate = useDateText();

  // Left comes before right, and an empty mount gives an empty list that flatMap drops: with a
  // pipette on the right alone there is one row, keyed "right".
  const rows = (['left', 'right'] as const).flatMap(mount => {
    const pipette = pipettes[mount];
    if (pipette === null) return [];
    // Missing for a pipette without a stored offset. The row then says that it isn't calibrated,
    // and the menu offers to calibrate instead of to recalibrate.
    const date = pipette.data.calibratedOffset?.last_modified;
    // Worked out from the number of channels and used twice: a 96-channel pipette is listed as
    // being on both mounts, and the wizard is told which kind it deals with.
    const selectedPipette = getPipetteKind(pipette.data.channels);
    return {
      key: mount,
      cells: [
        <>
          {pipette.displayName}
          <br />
          {pipette.serialNumber}
        </>,
        selectedPipette === NINETY_SIX_CHANNEL ? t('both') : upperCaseFirst(t(`device_details:${mount}`)),
        describeDate(date),
      ],
      menu: isZevo && {
        label: 'CalibrationOverflowMenu_button_pipetteOffset',
        instrument: pipette.displayName,
        isDisabled: isStopped,
        entry: {
          text: t(date ? 'robot_calibration:recalibrate_pipette' : 'robot_calibration:calibrate_pipette'),
          isDisabled: isRobotBusy,
          // The flow is the same for a first calibration and a repeated one; only the entry's text
          // differs.
          onClick: () =>
            showPipetteWizard({
              robotName,
              flowType: 'CALIBRATE',
              mount,
              selectedPipette,
              // There is nothing to tidy up here, as the page keeps no state about an open wizard.
              closeFlow: () => {},
            }),
        },
      },
    };
  });

  return (
    <CalibrationSection
      title={isZevo ? t('pipette_calibrations_title') : t('pipette_offset_calibrations_title')}
      description={isZevo ? t('pipette_calibrations_description') : undefined}
      notice={hasInconsistentPipetteOffset(instruments) && <PipetteRecalibrationWarning />}
      headers={[t('model_and_serial'), t('mount'), t('last_calibrated_label')]}
      rows={rows}
      emptyText={readFailure ?? t('no_pipette_attached')}
    />
  );
}

/**
 * Makes its rows from the list of instruments, which holds pipettes as well, so they have to be
 * filtered out.
 */
function GripperCalibration({ robotName }: { robotName: string }): ReactElement {
  const { t } = useTranslation(['device_settings', 'device_details']);
  const isStopped = useIsEstopEngaged(robotName);
  const describeDate = useDateText();
  const instrumentsQuery = useInstrumentsQuery(POLLING);
  // Empty before the first answer too, when the section shows its text for no gripper.
  const instruments = instrumentsQuery.data?.data ?? [];
  const readFailure = useReadFailure(instrumentsQuery);
  const rows = instruments.flatMap(instrument => {
    // An instrument that isn't ok is left out before its data is touched. The two checks also
    // narrow the type, so serialNumber and data can be read below.
    if (!instrument.ok || instrument.instrumentType !== 'gripper') return [];
    const { serialNumber, data } = instrument;
    // Decides the date cell and the wording of the menu entry; the flow that the entry starts
    // doesn't depend on it.
    const date = data.calibratedOffset?.last_modified;
    return {
      key: serialNumber,
      cells: [serialNumber, describeDate(date)],
      menu: {
        label: 'CalibrationOverflowMenu_button_gripperCalibration',
        instrument: serialNumber,
        isDisabled: isStopped,
        entry: {
          text: t(date ? 'device_details:recalibrate_gripper' : 'device_details:calibrate_gripper'),
          onClick: () => showGripperWizard({ robotName, flowType: 'RECALIBRATE' }),
        },
      },
    };
  });
  return (
    <CalibrationSection
      title={t('gripper_calibration_title')}
      description={t('gripper_calibration_description')}
      headers={[t('gripper_serial'), t('last_calibrated_label')]}
      rows={rows}
      emptyText={readFailure ?? t('no_gripper_attached')}
    />
  );
}

/**
 * Draws a row for each module that the query reports, in the order given. A module that needs no
 * calibration is listed too, but without a menu.
 */
function ModuleCalibrations({ robotName, isRobotBusy }: RobotSettingsCalibrationProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'module_wizard_flows']);
  const isStopped = useIsEstopEngaged(robotName);
  // Concerns the robot as a whole, so while it is true the entry of every module with a menu is
  // blocked.
  const { calibratePipetteRequired } = useModuleCalibrationPrerequisites();
  const describeDate = useDateText();
  const modulesQuery = useModulesQuery(POLLING);
  const modules = modulesQuery.data?.data ?? [];
  const readFailure = useReadFailure(modulesQuery);

  // Gives the reason why a module can't be calibrated now, or null if nothing stands in the way.
  // The pipette comes first: with a hot module and a pipette still to be calibrated, the hint
  // names the pipette, and the heat is mentioned once that is done.
  function explainBlock(module: AttachedModule): string | null {
    if (calibratePipetteRequired) return t('module_wizard_flows:calibrate_pipette');
    return isModuleHot(module) ? t('module_wizard_flows:module_too_hot') : null;
  }

  const rows = modules.map(module => {
    const { moduleModel, moduleType, moduleOffset, serialNumber } = module;
    const date = moduleOffset?.last_modified;
    // An absorbance reader gets no menu, and its date cell says that no calibration is required.
    // Should it have a date all the same, the date is shown.
    const needsNone = moduleType === ABSORBANCE_READER_TYPE;
    // Serves as both the entry's explanation and its lock: any text disables the entry. A busy
    // robot disables it as well, but with no hint of its own.
    const hint = explainBlock(module);
    return {
      key: serialNumber,
      cells: [
        getModuleDisplayName(moduleModel),
        serialNumber,
        needsNone && !date ? t('no_calibration_required') : describeDate(date),
      ],
      menu: needsNone
        ? undefined
        : {
            label: 'ModuleCalibrationOverflowMenu',
            instrument: getModuleDisplayName(moduleModel),
            isDisabled: isStopped,
            entry: {
              text: date ? t('recalibrate_module') : t('calibrate_module'),
              isDisabled: isRobotBusy || hint !== null,
              hint,
              // Hands over the module as it was when the row was drawn, not just its serial
              // number.
              onClick: () => openModuleWizardFlows({ attachedModule: module, robotName }),
            },
          },
    };
  });
  return (
    <CalibrationSection
      title={t('module_calibration')}
      description={t('module_calibration_description')}
      headers={[t('module'), t('serial'), t('last_calibrated_label')]}
      rows={rows}
      emptyText={readFailure ?? t('no_modules_attached')}
    />
  );
}

/**
 * Returns a function so that rows can be described inside loops, where a hook may not be called;
 * the hook itself runs once per render of its component.
 */
function useDateText(): (date: string | null | undefined) => string {
  const { t } = useTranslation('device_settings');
  // Null, undefined and an empty text all read as not calibrated. A text that can't be parsed as a
  // date comes back unchanged from formatCalibrationDate.
  return date => (date ? formatCalibrationDate(date) : t('not_calibrated_short'));
}
