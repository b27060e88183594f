/*
 * Draws the one dialog that matches the question the start of a run is waiting on, or nothing. It
 * keeps no state: the question, its data and the callbacks come in with startRun, and the answers
 * go back through them. Every dialog closes through cancel, and confirm is the go-ahead where
 * there is one. What follows an answer is up to startRun, so no dialog here may assume that it is
 * the last.
 */
import type { ReactElement } from 'react';
import { useNavigate } from 'react-router';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { ModuleIcon } from '#components/icons/ModuleIcon.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { ModulePicture } from '#components/scenes/pictures/ModulePicture.tsx';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { SETUP_STEP_NAME_KEYS } from '#core/selectors/run-setup.ts';
import type { SetupStepKey } from '#core/store/protocol-runs-slice.ts';
import { HEATERSHAKER_MODULE_TYPE } from '#definitions/constants.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { ConfirmAttachmentModal } from '#renderer/devices/modules/ConfirmAttachmentModal.tsx';
import { HeaterShakerModuleData } from '#renderer/devices/modules/status/HeaterShakerModuleData.tsx';
import { useModuleUSBPort } from '#renderer/devices/modules/useModuleUSBPort.ts';
import { RobotOutOfStorageModal } from '#renderer/devices/RobotOutOfStorageModal.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './RunHeader.module.css';
import type { StartRun } from './useStartRun.ts';

/** Whatever the user must answer before a run starts. */
export function StartQuestions({
  startRun,
  robotName,
}: {
  startRun: StartRun;
  robotName: string;
}): ReactElement | null {
  const navigate = useNavigate();
  const { question, confirm, cancel, stopShaking, shakingModule, missingSteps } = startRun;
  switch (question) {
    // Confirming here doesn't call confirm: it leads away to the robot's file manager page, so the
    // start isn't carried on from this dialog.
    case 'storage':
      return (
        <RobotOutOfStorageModal
          onClose={cancel}
          onConfirm={() => void navigate(`/devices/${robotName}/robot-settings/file-manager`)}
        />
      );
    // Both answers are offered as ways to start the run: one goes through stopShaking, the other
    // through confirm with the module left shaking.
    case 'shaking':
      return (
        <HeaterShakerIsRunningModal
          module={shakingModule}
          onClose={cancel}
          onStop={stopShaking}
          onKeep={confirm}
        />
      );
    case 'missing-steps':
      return <ConfirmMissingStepsModal missingSteps={missingSteps} onClose={cancel} onConfirm={confirm} />;
    case 'attachment':
      // It closes itself after the confirmation, which has moved on by then.
      return <ConfirmAttachmentModal isProceedToRunModal onCloseClick={cancel} onConfirmClick={confirm} />;
    default:
      return null;
  }
}

/**
 * Lists the set-up steps that are still unconfirmed and lets the user start all the same. The
 * button for going back and the closing of the dialog share one callback.
 */
function ConfirmMissingStepsModal({
  missingSteps,
  onClose,
  onConfirm,
}: {
  missingSteps: readonly SetupStepKey[];
  onClose: () => void;
  onConfirm: () => void;
}): ReactElement {
  const { t, language } = useTranslation(['protocol_setup', 'shared']);
  // Lower case, as the names stand inside a sentence. It is applied after translation, so it works
  // on the words the user will read.
  const names = missingSteps.map(step => t(SETUP_STEP_NAME_KEYS[step]).toLowerCase());
  // The position check has a sentence of its own, chosen even when other steps are missing too.
  // The full list of names goes into either sentence.
  const isUnchecked = missingSteps.includes('labware_position_check_step');
  return (
    <Modal
      type="warning"
      title={t('are_you_sure_you_want_to_proceed')}
      onClose={onClose}
      footer={
        <div className={styles.footer}>
          <SecondaryButton onClick={onClose}>{t('shared:go_back')}</SecondaryButton>
          <PrimaryButton onClick={onConfirm}>{t('start_run')}</PrimaryButton>
        </div>
      }
    >
      <StyledText as="p" desktopStyle="bodyDefaultRegular">
        {t(isUnchecked ? 'you_havent_confirmed_lpc_missing' : 'you_havent_confirmed', {
          missingSteps: new Intl.ListFormat(language, { style: 'short', type: 'conjunction' }).format(names),
        })}
      </StyledText>
    </Modal>
  );
}

/**
 * Asks what to do about a module that is shaking. The module may be null; then the card is left
 * out, and the question still stands with both answers.
 */
function HeaterShakerIsRunningModal({
  module,
  onClose,
  onStop,
  onKeep,
}: {
  module: AttachedModule | null;
  onClose: () => void;
  onStop: () => void;
  onKeep: () => void;
}): ReactElement {
  const { t } = useTranslation('heater_shaker');
  return (
    <Modal
      type="warning"
      title={t('heater_shaker_is_shaking')}
      onClose={onClose}
      footer={
        <div className={styles.footer}>
          <SecondaryButton onClick={onStop}>{t('stop_shaking_start_run')}</SecondaryButton>
          <PrimaryButton onClick={onKeep}>{t('keep_shaking_start_run')}</PrimaryButton>
        </div>
      }
    >
      {module && <HeaterShakerModuleCard module={module} />}
      <StyledText as="p" desktopStyle="bodyDefaultRegular">
        {t('continue_shaking_protocol_start_prompt')}
      </StyledText>
    </Modal>
  );
}

/**
 * Shows which module is meant by its USB port, picture and name. The check of the type lets only
 * heater-shaker data reach the status display, which is told to leave out the temperature.
 */
function HeaterShakerModuleCard({ module }: { module: AttachedModule }): ReactElement {
  const { parseModuleUSBPort } = useModuleUSBPort();
  return (
    <div className={styles.module_card}>
      <div className={styles.module_picture}>
        <ModulePicture model={module.moduleModel} />
      </div>
      <div className={styles.module_texts}>
        <StyledText desktopStyle="captionRegular" color="var(--grey-60)">
          {parseModuleUSBPort(module).toUpperCase()}
        </StyledText>
        <StyledText as="h3" desktopStyle="bodyDefaultSemiBold" className={styles.module_name}>
          <ModuleIcon moduleType={module.moduleType} size="1rem" />
          {getModuleDisplayName(module.moduleModel)}
        </StyledText>
        {module.moduleType === HEATERSHAKER_MODULE_TYPE && (
          <div className={styles.module_data}>
            <HeaterShakerModuleData moduleData={module.data} showTemperatureData={false} />
          </div>
        )}
      </div>
    </div>
  );
}
