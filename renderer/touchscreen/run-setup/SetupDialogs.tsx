/*
 * Puts the question that stands between the user and a run's start on the screen. StartQuestions
 * reads the question from startRun and picks one of two modals, handing over its cancel and
 * confirm unchanged. Both modals only choose texts and pass the two callbacks on to the same
 * ConfirmModal, which does the drawing. No state is kept here: a modal stays until startRun
 * carries another question.
 */
import type { ReactElement } from 'react';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { SETUP_STEP_NAME_KEYS } from '#core/selectors/run-setup.ts';
import {
  CAMERA_SETUP_STEP_KEY,
  LABWARE_SETUP_STEP_KEY,
  LPC_STEP_KEY,
  type SetupStepKey,
} from '#core/store/protocol-runs-slice.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { StartRun } from '#renderer/runs/header/useStartRun.ts';

/** As the overview lists them, what the user places first. */
const STEP_ORDER: readonly SetupStepKey[] = [LABWARE_SETUP_STEP_KEY, LPC_STEP_KEY, CAMERA_SETUP_STEP_KEY];

/** What the user must answer before a run starts. */
export function StartQuestions({ startRun }: { startRun: StartRun }): ReactElement | null {
  const { question, missingSteps, cancel, confirm } = startRun;
  switch (question) {
    case 'missing-steps':
      return (
        <ConfirmSetupStepsCompleteModal
          missingSteps={missingSteps}
          onCloseClick={cancel}
          onConfirmClick={confirm}
        />
      );
    case 'attachment':
      return <ConfirmAttachedModal onCloseClick={cancel} onConfirmClick={confirm} />;
    // With no question, or one that has no case above, nothing is drawn.
    default:
      return null;
  }
}

interface ConfirmModalProps {
  onCloseClick: () => void;
  onConfirmClick: () => void;
}

/**
 * The rest parameter gathers the two callbacks, so they reach ConfirmModal without being named
 * here.
 */
export function ConfirmSetupStepsCompleteModal({
  missingSteps,
  ...buttons
}: ConfirmModalProps & { missingSteps: readonly SetupStepKey[] }): ReactElement {
  const { t, language } = useTranslation(['protocol_setup', 'shared']);
  // Filtering STEP_ORDER, not missingSteps, fixes the order of the names and leaves out
  // duplicates. Missing steps of LPC and then labware are read out as labware and then LPC. A step
  // that isn't in STEP_ORDER would go unnamed.
  const names = STEP_ORDER.filter(step => missingSteps.includes(step)).map(step =>
    t(SETUP_STEP_NAME_KEYS[step]),
  );
  // A missing LPC step selects another sentence, even when further steps are missing as well. Both
  // sentences receive the same joined list.
  const isUnchecked = missingSteps.includes(LPC_STEP_KEY);
  return (
    <ConfirmModal
      title={t('are_you_sure_you_want_to_proceed')}
      text={t(isUnchecked ? 'you_havent_confirmed_lpc_missing' : 'you_havent_confirmed', {
        missingSteps: new Intl.ListFormat(language, { style: 'short', type: 'conjunction' }).format(names),
      })}
      closeText={t('shared:go_back')}
      confirmText={t('start_run')}
      {...buttons}
    />
  );
}

export function ConfirmAttachedModal(buttons: ConfirmModalProps): ReactElement {
  const { t } = useTranslation(['protocol_setup', 'shared']);
  return (
    <ConfirmModal
      title={t('confirm_heater_shaker_module_modal_title')}
      text={t('confirm_heater_shaker_module_modal_description')}
      closeText={t('shared:cancel')}
      confirmText={t('proceed_to_run')}
      {...buttons}
    />
  );
}

function ConfirmModal({
  title,
  text,
  closeText,
  confirmText,
  onCloseClick,
  onConfirmClick,
}: ConfirmModalProps & Record<'title' | 'text' | 'closeText' | 'confirmText', string>): ReactElement {
  // A tap outside counts as the secondary button, so the run can be confirmed only with the
  // primary one.
  return (
    <OddModal header={{ title }} onOutsideClick={onCloseClick}>
      <LayoutBox flexDirection="column" gap="2rem">
        <StyledText oddStyle="bodyTextRegular">{text}</StyledText>
        <LayoutBox gap="0.5rem">
          <SmallButton
            flex="1"
            buttonType="secondary"
            buttonText={formatText(closeText, 'capitalize')}
            onClick={onCloseClick}
          />
          <SmallButton flex="1" buttonText={confirmText} onClick={onConfirmClick} />
        </LayoutBox>
      </LayoutBox>
    </OddModal>
  );
}
