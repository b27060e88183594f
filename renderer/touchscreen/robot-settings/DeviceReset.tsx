/*
 * Lets the user tick kinds of stored data on the robot's touchscreen, clear them and restart the
 * robot. The ticked options live in one set, which decides what each card shows, whether the clear
 * button works and what the request contains. A tap on the clear button goes through a
 * confirmation step: the modal appears first, and its confirm button calls the same function
 * again. Only after that is the request built from the set and posted.
 */
import { type ReactElement, useState } from 'react';
import { useConditionalConfirm } from '#components/pointer/useConditionalConfirm.ts';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { MediumButton } from '#components/touchscreen/MediumButton.tsx';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useLocalRobotName } from '#core/robots/hooks.ts';
import { useResetRobotConfigAndRestart } from '#renderer/devices/robot-power.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../chrome/ChildNavigation.tsx';
import {
  areAllResetOptionsSelected,
  buildOddResetRequest,
  DEVICE_RESET_OPTIONS,
  type DeviceResetOption,
} from './reset-request.ts';
import styles from './settings.module.css';
import type { SettingsPageProps } from './settings-option.ts';

/**
 * The `satisfies` check ties this table to DeviceResetOption: an option added there without a
 * label here fails to compile, and so does a label for an unknown option. `as const` keeps each
 * key as a literal type rather than a plain string.
 */
const LABELS = {
  pipetteOffsetCalibrations: 'clear_option_pipette_calibrations',
  gripperOffsetCalibrations: 'clear_option_gripper_calibration',
  moduleCalibration: 'clear_option_module_calibration',
  labwareOffsets: 'clear_option_labware_offsets',
  runsHistory: 'clear_option_runs_history',
} as const satisfies Record<DeviceResetOption, string>;

/** Makes the robot forget what the user chooses, and start anew. */
export function DeviceReset({ setCurrentOption }: SettingsPageProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const [selection, setSelection] = useState<ReadonlySet<DeviceResetOption>>(new Set());
  // Derived from the selection on each render, never stored, so the "clear all" card follows the
  // single cards without any syncing.
  const areAllSelected = areAllResetOptionsSelected(selection);
  // Goes into the reset hook below, and keeps the clear button disabled while it is still loading.
  const documentationState = useDocumentationState();
  const { postResetConfig, isLoading } = useResetRobotConfigAndRestart(
    documentationState,
    useLocalRobotName() ?? '',
    { onError: useFailureToast() },
  );
  // One `confirm` serves both the clear button and the modal's confirm button, while
  // `showConfirmation` decides whether the modal is drawn. The request is built inside the
  // callback, so it is put together from the selection only when the reset really goes ahead.
  const { confirm, showConfirmation, cancel } = useConditionalConfirm(
    () => postResetConfig(buildOddResetRequest(selection)),
    true,
  );

  function toggle(option: DeviceResetOption): void {
    // Builds a new set instead of changing the old one, because React skips the update when it
    // gets the same object. With labwareOffsets and runsHistory ticked, toggling runsHistory
    // leaves only labwareOffsets; toggling it again appends runsHistory to that.
    const others = DEVICE_RESET_OPTIONS.filter(other => other !== option && selection.has(other));
    setSelection(new Set(selection.has(option) ? others : [...others, option]));
  }

  return (
    <>
      <ChildNavigation
        header={t('device_reset')}
        inlineNotification={{ type: 'alert', heading: t('device_resets_cannot_be_undone') }}
        onClickBack={() => setCurrentOption(null)}
      />
      <div className={styles.page}>
        {DEVICE_RESET_OPTIONS.map(option => (
          <CheckCard
            key={option}
            label={t(LABELS[option])}
            description={option === 'runsHistory' ? t('clear_option_runs_history_subtext') : undefined}
            isChecked={selection.has(option)}
            onClick={() => toggle(option)}
          />
        ))}
        <CheckCard
          label={t('clear_all_stored_data')}
          description={t('clear_all_stored_data_description')}
          isChecked={areAllSelected}
          onClick={() => setSelection(new Set(areAllSelected ? [] : DEVICE_RESET_OPTIONS))}
        />
        <MediumButton
          buttonType="alert"
          buttonText={t('clear_data_and_restart_robot')}
          iconName={isLoading ? 'qm-spinner' : undefined}
          data-testid="DeviceReset_clear_data_button"
          className={styles.reset_button}
          disabled={selection.size === 0 || isLoading || documentationState.isLoading}
          onClick={confirm}
        />
      </div>
      {showConfirmation && <ConfirmClearDataModal confirmClearData={confirm} cancelClearData={cancel} />}
    </>
  );
}

interface CheckCardProps {
  label: string;
  description?: string;
  isChecked: boolean;
  onClick: () => void;
}

/**
 * Holds no state: the parent owns `isChecked` and must change it on click. The button takes the
 * checkbox role, so `aria-checked` is what tells assistive technology its state. An absent
 * description draws no second line.
 */
function CheckCard({ label, description, isChecked, onClick }: CheckCardProps): ReactElement {
  return (
    <Btn
      type="button"
      role="checkbox"
      aria-checked={isChecked}
      className={styles.check_card}
      onClick={() => onClick()}
    >
      <StyledText as="span" oddStyle="level4HeaderBold">
        {label}
      </StyledText>
      {description && (
        <StyledText as="span" oddStyle="bodyTextRegular" className={styles.check_card_description}>
          {description}
        </StyledText>
      )}
    </Btn>
  );
}

interface ConfirmClearDataModalProps {
  confirmClearData: () => void;
  cancelClearData: () => void;
}

/**
 * Cannot close itself; it goes away when the parent's `showConfirmation` turns false. A tap
 * outside counts as going back, so nothing is cleared unless the confirm button is pressed.
 */
function ConfirmClearDataModal({
  confirmClearData,
  cancelClearData,
}: ConfirmClearDataModalProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  return (
    <OddModal
      header={{ title: t('confirm_device_reset_heading'), iconName: 'qm-alert', iconColor: COLORS.yellow50 }}
      className={styles.dialog}
      onOutsideClick={cancelClearData}
    >
      <StyledText as="p" oddStyle="bodyTextRegular">
        {t('confirm_device_reset_description')}
      </StyledText>
      <div className={styles.dialog_buttons}>
        <SmallButton buttonText={t('shared:go_back')} onClick={cancelClearData} />
        <SmallButton buttonText={t('shared:confirm')} buttonType="alert" onClick={confirmClearData} />
      </div>
    </OddModal>
  );
}
