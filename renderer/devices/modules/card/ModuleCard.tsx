/*
 * Puts together the card of one module: picture, errors, banners, status, menu and the panels that
 * open from it. A single `openPart` says which panel is open, so opening one closes another. The
 * firmware update is shared state from useModuleFirmwareUpdate: the banner and the about slideout
 * both start it, the card dims while it runs, and a failure opens a modal until the error is
 * forgotten. Calibration and setup go to the module wizard from both the menu and the banner.
 */
import clsx from 'clsx';
import { type ReactElement, useState } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { ModuleIcon } from '#components/icons/ModuleIcon.tsx';
import { Banner } from '#components/notices/Banner.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { ModulePicture } from '#components/scenes/pictures/ModulePicture.tsx';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { openModuleWizardFlows } from '#renderer/wizards/module/open-module-wizard.tsx';
import { AboutModuleSlideout } from '../AboutModuleSlideout.tsx';
import { ModuleControlSlideout } from '../controls/ModuleControlSlideout.tsx';
import { TestShakeSlideout } from '../controls/TestShakeSlideout.tsx';
import { ModuleSetupModal } from '../ModuleSetupModal.tsx';
import { ErrorInfo, FirmwareUpdateFailedModal } from '../module-errors.tsx';
import { isModuleHot } from '../module-preparation.ts';
import { ModuleStatusData } from '../status/ModuleStatusData.tsx';
import type { ModuleCalibrationPrerequisites } from '../useModuleCalibrationPrerequisites.ts';
import { useModuleUSBPort } from '../useModuleUSBPort.ts';
import { ModuleBanner } from './ModuleBanner.tsx';
import styles from './ModuleCard.module.css';
import { ModuleOverflowMenu } from './ModuleOverflowMenu.tsx';
import { useModuleFirmwareUpdate } from './useModuleFirmwareUpdate.ts';

/**
 * The inherited prerequisites are collected as a rest object in ModuleCard, where any truthy value
 * means the pipette isn't ready. A further prop therefore has to be named in the parameters there.
 */
export interface ModuleCardProps extends ModuleCalibrationPrerequisites {
  module: AttachedModule;
  robotName: string;
  /** It stands on the page of a run that uses the module. */
  isLoadedInRun: boolean;
  /**
   * Passed on to the menu, which can tell the module's own run from a foreign one by it.
   */
  runId?: string;
  /** Where the run's protocol has the module. */
  slotName?: string;
}

/**
 * 'target' covers both control slideouts of a module; `isLidTarget` tells which of them is meant.
 */
type OpenPart = 'target' | 'about' | 'testShake' | 'instructions';

/** One module of a robot: what it does, and all that can be done with it. */
export function ModuleCard({
  module,
  robotName,
  isLoadedInRun,
  runId,
  slotName,
  ...prerequisites
}: ModuleCardProps): ReactElement {
  const { t } = useTranslation('device_details');
  const [openPart, setOpenPart] = useState<OpenPart | null>(null);
  // Kept while the slideout goes away.
  const [isLidTarget, setIsLidTarget] = useState(false);
  // The update is tied to the serial number, so it concerns this module even when another of the
  // same model is attached.
  const { isUpdating, errorMessage, startFirmwareUpdate, forgetError } = useModuleFirmwareUpdate(
    module.serialNumber,
    robotName,
  );
  const displayName = getModuleDisplayName(module.moduleModel);
  // Leaves `isLidTarget` alone, so the content of the control slideout doesn't switch while it
  // closes.
  const close = () => setOpenPart(null);
  // React batches the two updates into one render, so the slideout never opens with the target of
  // the previous time.
  function openTarget(isLid: boolean): void {
    setIsLidTarget(isLid);
    setOpenPart('target');
  }
  // One handler serves both the calibrate entry of the menu and the link of the banner.
  const setUpModule = () =>
    openModuleWizardFlows({ attachedModule: module, robotName, isLoadedInRun, showSetupLauncher: true });
  // False when nothing is updating, which clsx leaves out of the class names.
  const dimmed = isUpdating && styles.dimmed;

  // The slideouts stay mounted and are told whether they are open, while the instructions and the
  // failure modal are mounted only when needed. The test shake exists just for a heater-shaker.
  // During an update the name and location give way to a spinner, and picture, status and menu are
  // dimmed, but the error info stays as it is. `isPipetteReady` is true when all prerequisites are
  // false: with `attachPipetteRequired` set, for example, the menu is told false and disables
  // recalibrating.
  return (
    <div className={styles.card} data-testid={`ModuleCard_${module.serialNumber}`}>
      <div className={clsx(styles.picture, dimmed)}>
        <ModulePicture
          model={module.moduleModel}
          label={displayName}
          isLidClosed={module.moduleType === 'thermocyclerModuleType' && module.data.lidStatus === 'closed'}
        />
      </div>
      <div className={styles.body}>
        <ErrorInfo attachedModule={module} />
        <ModuleBanner
          {...prerequisites}
          module={module}
          robotName={robotName}
          isUpdating={isUpdating}
          startFirmwareUpdate={startFirmwareUpdate}
          setUpModule={setUpModule}
        />
        {isModuleHot(module) && (
          <Banner type="warning" icon={{ name: 'qm-hot-to-touch' }}>
            {t.rich('hot_to_the_touch', { block: <p />, bold: <strong /> })}
          </Banner>
        )}
        {isUpdating ? (
          <StyledText as="p" desktopStyle="bodyDefaultRegular" className={styles.name}>
            <Icon name="qm-spinner" size="10px" spin />
            {t('updating_firmware')}
          </StyledText>
        ) : (
          <div>
            <Location module={module} slotName={slotName} />
            <StyledText as="h3" desktopStyle="bodyDefaultRegular" className={styles.name}>
              <ModuleIcon moduleType={module.moduleType} size="1rem" />
              {displayName}
            </StyledText>
          </div>
        )}
        <div className={clsx(styles.status, dimmed)}>
          <ModuleStatusData module={module} />
        </div>
      </div>
      <div className={clsx(dimmed)}>
        <ModuleOverflowMenu
          module={module}
          robotName={robotName}
          runId={runId}
          isLoadedInRun={isLoadedInRun}
          isPipetteReady={!Object.values(prerequisites).some(Boolean)}
          handleCalibrateClick={setUpModule}
          handleSlideoutClick={openTarget}
          handleAboutClick={() => setOpenPart('about')}
          handleTestShakeClick={() => setOpenPart('testShake')}
          handleInstructionsClick={() => setOpenPart('instructions')}
        />
      </div>

      <ModuleControlSlideout
        module={module}
        isSecondary={isLidTarget}
        showSlideout={openPart === 'target'}
        onCloseClick={close}
      />
      <AboutModuleSlideout
        module={module}
        isExpanded={openPart === 'about'}
        onCloseClick={close}
        firmwareUpdateClick={startFirmwareUpdate}
      />
      {module.moduleType === 'heaterShakerModuleType' && (
        <TestShakeSlideout module={module} isExpanded={openPart === 'testShake'} onCloseClick={close} />
      )}
      {openPart === 'instructions' && (
        <ModuleSetupModal moduleDisplayName={displayName} moduleModel={module.moduleModel} close={close} />
      )}
      {errorMessage !== null && (
        <FirmwareUpdateFailedModal module={module} errorMessage={errorMessage} onCloseClick={forgetError} />
      )}
    </div>
  );
}

/**
 * Shows where the module is connected, preceded by its deck slot when the run's protocol gives
 * one. On a page without a run `slotName` is undefined and the USB port stands alone.
 */
function Location({ module, slotName }: Pick<ModuleCardProps, 'module' | 'slotName'>): ReactElement {
  const { t } = useTranslation('device_details');
  const { parseModuleUSBPort } = useModuleUSBPort();
  const usbPort = parseModuleUSBPort(module);
  // A thermocycler has but one place.
  const hasSlot = slotName !== undefined && module.moduleType !== 'thermocyclerModuleType';
  // With slot "C1" the text is the translated slot, a dash and the port; a thermocycler gets the
  // port alone even if a slot is given.
  return (
    <StyledText as="p" desktopStyle="captionRegular" className={styles.location}>
      {hasSlot ? `${t('deck_slot', { slot: slotName })} - ${usbPort}` : usbPort}
    </StyledText>
  );
}
