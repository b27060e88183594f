/*
 * Draws the rows of the advanced robot settings, each a title with a button or a switch. Button
 * rows keep their own open state and mount their slideout or modal only while it is set, so a
 * dialog starts afresh at each opening. Switch rows keep no state: value and toggle come from the
 * hooks in robot-setting-toggles.ts, so a row shows what the robot answered or what is being
 * written to it. Rows that begin a section also draw its heading.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { TertiaryButton } from '#components/buttons/TertiaryButton.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { QUIET_DOCUMENTATION_STATE } from '#core/data/documentation-state.ts';
import type { ResetRequest } from '#core/data/system-writes.ts';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import { useDiscoveredRobot } from '#core/robots/hooks.ts';
import { robotSerialNumberOf } from '#core/robots/robot-software.ts';
import { Setting, ToggleSetting } from '#core/settings/Setting.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { RobotCertImportModal } from '../../access/RobotCertImportModal.tsx';
import { FactoryModeSlideout } from '../factory-mode/FactoryModeSlideout.tsx';
import { DeviceResetModal } from '../reset/DeviceResetModal.tsx';
import { DeviceResetSlideout } from '../reset/DeviceResetSlideout.tsx';
import { RenameRobotSlideout } from './RenameRobotSlideout.tsx';
import {
  useErrorRecoverySettingsToggle,
  useRobotSettingSwitch,
  useStackerSensorsToggle,
  useStatusBarLightsToggle,
  useVacuumWasteDetectionToggle,
} from './robot-setting-toggles.ts';

/**
 * For the rows whose dialog has to know the robot. Setting disabled blocks the button but doesn't
 * close a dialog that is already open.
 */
export interface RobotRowProps {
  robotName: string;
  disabled: boolean;
}

// --- Rows that open a dialog ---

export function DisplayRobotName({ robotName, disabled }: RobotRowProps): ReactElement {
  // The section's heading is part of this row, so leaving the row out takes the heading away as
  // well.
  const { t } = useTranslation('device_settings');
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <SectionHeading>{t('about_advanced')}</SectionHeading>
      <Setting
        title={t('robot_name')}
        description={robotName}
        control={
          <TertiaryButton disabled={disabled} onClick={() => setIsOpen(true)}>
            {t('rename_robot')}
          </TertiaryButton>
        }
      />
      {isOpen && <RenameRobotSlideout robotName={robotName} onCloseClick={() => setIsOpen(false)} />}
    </>
  );
}

/**
 * Takes no props: the button can be pressed whatever the robot is doing, and the modal isn't told
 * of a robot. The portal moves the modal's elements out of the row's place in the page, while
 * React still treats it as a child of this component, so it goes when the row goes.
 */
export function EnterRobotEncryptionKey(): ReactElement {
  const { t } = useTranslation('device_settings');
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Setting
        title={t('encryption_key_title')}
        description={t('encryption_key_description')}
        control={
          <TertiaryButton onClick={() => setIsOpen(true)}>{t('encryption_key_button')}</TertiaryButton>
        }
      />
      {isOpen && createPortal(<RobotCertImportModal onClose={() => setIsOpen(false)} />, getModalPortalEl())}
    </>
  );
}

/**
 * Passes disabled on to the slideout as isRobotBusy, so an open slideout hears of a robot that
 * becomes busy after the button was pressed.
 */
export function FactoryMode({ robotName, disabled }: RobotRowProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const [isOpen, setIsOpen] = useState(false);
  const robot = useDiscoveredRobot(robotName);
  // Null disables the button and also keeps the slideout from being drawn. If the serial number is
  // lost while isOpen is true, the slideout disappears, and it comes back with the number because
  // isOpen stays set.
  const serialNumber = robot && robotSerialNumberOf(robot);
  return (
    <>
      <Setting
        title={t('factory_mode')}
        control={
          <TertiaryButton disabled={disabled || serialNumber === null} onClick={() => setIsOpen(true)}>
            {t('setup_mode')}
          </TertiaryButton>
        }
      />
      {isOpen && serialNumber !== null && (
        <FactoryModeSlideout
          robotName={robotName}
          serialNumber={serialNumber}
          isRobotBusy={disabled}
          onCloseClick={() => setIsOpen(false)}
        />
      )}
    </>
  );
}

/**
 * Resetting takes two steps. The slideout hands the chosen options to setRequest, and the modal
 * then opens with them; this component itself sends nothing to the robot.
 */
export function DeviceReset({ robotName, disabled }: RobotRowProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const [isOpen, setIsOpen] = useState(false);
  // Both the modal's content and its open state: null means closed. It is separate from isOpen, so
  // closing the slideout leaves the modal and its options in place, and closing the modal drops
  // the options.
  const [request, setRequest] = useState<ResetRequest | null>(null);
  return (
    <>
      <Setting
        title={t('device_reset')}
        description={t('device_reset_description')}
        control={
          <TertiaryButton disabled={disabled} onClick={() => setIsOpen(true)}>
            {t('choose_reset_settings')}
          </TertiaryButton>
        }
      />
      {isOpen && (
        <DeviceResetSlideout
          robotName={robotName}
          onCloseClick={() => setIsOpen(false)}
          onReset={setRequest}
        />
      )}
      {request &&
        createPortal(
          <DeviceResetModal
            robotName={robotName}
            resetOptions={request}
            closeModal={() => setRequest(null)}
          />,
          getModalPortalEl(),
        )}
    </>
  );
}

// --- Switches of both kinds of robot, and of the older one ---

interface SwitchRowProps {
  /**
   * Blocks the switch without changing what it shows.
   */
  disabled: boolean;
}

/**
 * The setting says what is disabled, while the row says what is enabled, so the value is turned
 * round for display: a stored true shows as off, and a stored false as on. Until the settings are
 * read it shows as on, because the hook reports an unknown setting as false.
 */
export function GantryHoming({ disabled }: SwitchRowProps): ReactElement {
  const { t } = useTranslation('device_settings');
  // The documentation state comes from the hook here, whereas the next four rows pass the constant
  // QUIET_DOCUMENTATION_STATE. A row copied from one group to the other takes that choice with it.
  const { isOn, toggle } = useRobotSettingSwitch(useDocumentationState(), 'disableHomeOnBoot');
  return (
    <>
      <SectionHeading>{t('usage_settings')}</SectionHeading>
      <ToggleSetting
        title={t('gantry_homing')}
        description={t('gantry_homing_description')}
        label="gantry_homing"
        isOn={!isOn}
        disabled={disabled}
        onToggle={toggle}
      />
    </>
  );
}

/**
 * Draws the same heading as GantryHoming, so a page with both rows would show it twice.
 */
export function UsageSettings({ disabled }: SwitchRowProps): ReactElement {
  const { t } = useTranslation('device_settings');
  // Worded positively, so the value is shown as it is stored: true is on, and a robot that doesn't
  // list the setting shows off.
  const { isOn, toggle } = useRobotSettingSwitch(QUIET_DOCUMENTATION_STATE, 'enableDoorSafetySwitch');
  return (
    <>
      <SectionHeading>{t('usage_settings')}</SectionHeading>
      <ToggleSetting
        title={t('pause_protocol')}
        description={t('pause_protocol_description')}
        label="usage_settings_pause_protocol"
        isOn={isOn}
        disabled={disabled}
        onToggle={toggle}
      />
    </>
  );
}

/**
 * Brings the heading of the legacy section. ShortTrashBin and UseOlderAspirateBehavior draw none
 * of their own and so rely on standing below a row that does.
 */
export function LegacySettings({ disabled }: SwitchRowProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const { isOn, toggle } = useRobotSettingSwitch(QUIET_DOCUMENTATION_STATE, 'deckCalibrationDots');
  return (
    <>
      <SectionHeading>{t('legacy_settings')}</SectionHeading>
      <ToggleSetting
        title={t('calibrate_deck_to_dots')}
        description={t('calibrate_deck_description')}
        label="legacy_settings"
        isOn={isOn}
        disabled={disabled}
        onToggle={toggle}
      />
    </>
  );
}

export function ShortTrashBin({ disabled }: SwitchRowProps): ReactElement {
  const { t } = useTranslation('device_settings');
  // Two ids are in play. The value is looked up under the first, and a toggle writes to that one
  // when the robot lists it. If it isn't listed the row shows off, and a toggle sends true under
  // the second id.
  const { isOn, toggle } = useRobotSettingSwitch(
    QUIET_DOCUMENTATION_STATE,
    'shortFixedTrash',
    'shortTrashBin',
  );
  return (
    <ToggleSetting
      title={t('short_trash_bin')}
      description={t('short_trash_bin_description')}
      label="short_trash_bin"
      isOn={isOn}
      disabled={disabled}
      onToggle={toggle}
    />
  );
}

export function UseOlderAspirateBehavior({ disabled }: SwitchRowProps): ReactElement {
  const { t } = useTranslation('device_settings');
  // No second id is given, so a toggle writes to this same id even if the robot doesn't list it.
  const { isOn, toggle } = useRobotSettingSwitch(QUIET_DOCUMENTATION_STATE, 'useOldAspirationFunctions');
  return (
    <ToggleSetting
      title={t('use_older_aspirate')}
      description={t('use_older_aspirate_description')}
      label="use_older_aspirate_behavior"
      isOn={isOn}
      disabled={disabled}
      onToggle={toggle}
    />
  );
}

// --- Switches of the newer robot ---

export function EnableStatusLight({ disabled }: SwitchRowProps): ReactElement {
  const { t } = useTranslation('device_settings');
  // Already turned round by the hook: a stored disableStatusBar of true arrives here as
  // lightsEnabled false.
  const { lightsEnabled, toggleLights } = useStatusBarLightsToggle();
  return (
    <ToggleSetting
      title={t('enable_status_light')}
      description={t('enable_status_light_description')}
      label="enable_status_light"
      isOn={lightsEnabled}
      disabled={disabled}
      onToggle={toggleLights}
    />
  );
}

/**
 * Its texts are in the app_settings namespace, unlike those of the other rows here. The state
 * comes from the error recovery query instead of the list of robot settings, and shows as on until
 * that has answered.
 */
export function EnableErrorRecoveryMode({ disabled }: SwitchRowProps): ReactElement {
  const { t } = useTranslation('app_settings');
  const { isEREnabled, toggleERSettings } = useErrorRecoverySettingsToggle();
  return (
    <ToggleSetting
      title={t('error_recovery_mode')}
      description={t('error_recovery_mode_description')}
      label="enable_error_recovery_mode"
      isOn={isEREnabled}
      disabled={disabled}
      onToggle={toggleERSettings}
    />
  );
}

/**
 * Here on means that the sensors are off. Title and stored flag are both worded as disabling, so
 * nothing is turned round; a new title worded as enabling would need the value negated, as in
 * GantryHoming.
 */
export function DisableStackerSensors({ disabled }: SwitchRowProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const { sensorsDisabled, toggleSensors } = useStackerSensorsToggle();
  return (
    <ToggleSetting
      title={t('disable_stacker_sensors')}
      description={t('disable_stacker_sensors_description')}
      label="disable_stacker_sensors"
      isOn={sensorsDisabled}
      disabled={disabled}
      onToggle={toggleSensors}
    />
  );
}

/**
 * Worded like DisableStackerSensors: on stands for a detection that is switched off, and the
 * stored flag is shown unchanged.
 */
export function DisableVacuumModuleWasteDetection({ disabled }: SwitchRowProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const { wasteDetectionDisabled, toggleWasteDetection } = useVacuumWasteDetectionToggle();
  return (
    <ToggleSetting
      title={t('disable_vacuum_module_waste_detection')}
      description={t('disable_vacuum_module_waste_detection_description')}
      label="disable_vacuum_module_waste_detection"
      isOn={wasteDetectionDisabled}
      disabled={disabled}
      onToggle={toggleWasteDetection}
    />
  );
}

/**
 * Takes a plain string and draws it as a second-level heading with space below. Troubleshooting in
 * support-rows.tsx uses it too, so a change of style shows there as well.
 */
export function SectionHeading({ children }: { children: string }): ReactElement {
  return (
    <StyledText as="h2" desktopStyle="bodyLargeSemiBold" marginBottom="1rem">
      {children}
    </StyledText>
  );
}
