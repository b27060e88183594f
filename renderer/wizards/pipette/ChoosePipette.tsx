/*
 * Asks which kind of pipette is to be attached, before the pipette wizard itself starts. It first
 * waits until the user's documentation is ready, then shows the choices, and on continue hands the
 * documentation state to the caller. The selected kind belongs to the caller and comes in through
 * the props, so this code keeps no copy of it. Touchscreen and desktop offer the same choices in
 * different layouts.
 */
import { type ReactElement, useState } from 'react';
import { useConditionalConfirm } from '#components/pointer/useConditionalConfirm.ts';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { EquipmentPicture } from '#components/scenes/pictures/EquipmentPicture.tsx';
import { useDocumentationAutoPrompt } from '#core/access/useDocumentationState.ts';
import { type DocumentationState, isDocumentationReady } from '#core/data/documentation-state.ts';
import { useAttachedPipettes } from '#core/robots/useAttachedPipettes.ts';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { EIGHT_CHANNEL, NINETY_SIX_CHANNEL, SINGLE_AND_8_CHANNEL_MOUNT } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ModalContentOneColSimpleButtons } from '#renderer/runs/interventions/kit/ModalContentOneColSimpleButtons.tsx';
import { SimpleWizardInProgressBody } from '../frame/SimpleWizardBody.tsx';
import { WizardButton } from '../frame/WizardButton.tsx';
import { WizardFrame } from '../frame/WizardFrame.tsx';
import styles from './ChoosePipette.module.css';
import type { Mount, PipetteKind } from './pipette-steps.ts';
import { ExitModal } from './screens/ExitModal.tsx';

/**
 * Keyed by mount, so that the note is asked for the side that is being worked on.
 */
const ACTIONS = { left: ['attach_pipette_left'], right: ['attach_pipette_right'] } as const;
/**
 * Keyed by the same values as the choices, so a new kind of pipette needs an entry here too. Only
 * the desktop layout shows these pictures.
 */
const PICTURES = {
  [SINGLE_AND_8_CHANNEL_MOUNT]: 'zevo_pipette',
  [NINETY_SIX_CHANNEL]: 'pipette_96',
} as const;

export interface ChoosePipetteProps {
  selectedPipette: PipetteKind;
  setSelectedPipette: (kind: PipetteKind) => void;
  /** Gets the user's note for the wizard that follows. */
  proceed: (documentationState: DocumentationState) => void;
  exit: () => void;
  mount: Mount;
}

/** Which kind of pipette is to be attached; the pipette wizard comes after it. */
export function ChoosePipette(props: ChoosePipetteProps): ReactElement {
  const { proceed, exit, mount } = props;
  const { t } = useTranslation(['pipette_wizard_flows', 'device_details']);
  // Cancelling the prompt calls `exit` directly, without the confirmation that leaving through the
  // frame asks for.
  const documentationState = useDocumentationAutoPrompt(ACTIONS[mount], { onCancel: exit });
  // `confirm` serves twice: the frame's exit calls it to bring up the question, and the question's
  // own button calls it to leave.
  const { confirm, showConfirmation, cancel } = useConditionalConfirm(exit, true);
  // Another user who goes on from here is asked by the wizard that follows.
  const [hasBegun, setHasBegun] = useState(false);
  // Set during the render, and only while still false, so it can't loop. It never goes back: if
  // the documentation state stops being ready later, the choices stay on screen.
  if (!hasBegun && isDocumentationReady(documentationState)) setHasBegun(true);

  function getContent(): ReactElement {
    // Comes before the waiting view, so the user can also leave while the documentation isn't
    // ready yet.
    if (showConfirmation) return <ExitModal flowType="ATTACH" goBack={cancel} proceed={confirm} />;
    if (!hasBegun) return <SimpleWizardInProgressBody />;
    // Hands over the documentation state of the current render, which may be a later one than the
    // state that first opened the choices.
    return <Choices {...props} onContinue={() => proceed(documentationState)} />;
  }
  return (
    <WizardFrame
      title={t('attach_pipette', { mount: t(mount) })}
      currentStep={0}
      totalSteps={3}
      onExit={confirm}
    >
      {getContent()}
    </WizardFrame>
  );
}

function Choices({
  selectedPipette,
  setSelectedPipette,
  onContinue,
}: ChoosePipetteProps & { onContinue: () => void }): ReactElement {
  const { t } = useTranslation(['pipette_wizard_flows', 'shared']);
  const isOnDevice = useAppSelector(getIsOnDevice);
  const { left, right } = useAttachedPipettes();
  // With a pipette on both mounts, the left one is named in the label.
  const attached = left ?? right;
  // An attached pipette only changes the label of the 96-channel choice, which then says what has
  // to be detached; the choice itself can still be made.
  const choices: { value: PipetteKind; label: string }[] = [
    {
      value: SINGLE_AND_8_CHANNEL_MOUNT,
      label: t('single_or_8_channel', { single: '1-', eight: EIGHT_CHANNEL }),
    },
    {
      value: NINETY_SIX_CHANNEL,
      label: attached
        ? t('detach_pipette_to_attach_96', { pipetteName: attached.displayName })
        : t('ninety_six_channel', { ninetySix: NINETY_SIX_CHANNEL }),
    },
  ];
  // Needs no disabled state, because `selectedPipette` is a required prop and so something is
  // always selected.
  const continueButton = <WizardButton text={t('shared:continue')} onClick={onContinue} />;

  // The event gives back a plain string. The cast to `PipetteKind` holds because the buttons take
  // their values from `choices`.
  if (isOnDevice) {
    return (
      <div className={styles.touch_choices}>
        <ModalContentOneColSimpleButtons
          headline={t('choose_pipette')}
          buttons={choices}
          initialSelected={selectedPipette}
          onSelect={event => setSelectedPipette(event.target.value as PipetteKind)}
        />
        <div className={styles.proceed}>{continueButton}</div>
      </div>
    );
  }
  // Here the pressed button follows `selectedPipette` at each render, while the touch list above
  // receives it as its initial selection.
  return (
    <div className={styles.choices}>
      <StyledText as="h1" desktopStyle="headingSmallBold">
        {t('choose_pipette')}
      </StyledText>
      <div className={styles.options}>
        {choices.map(({ value, label }) => (
          <Btn
            key={value}
            type="button"
            className={styles.option}
            aria-pressed={value === selectedPipette}
            onClick={() => setSelectedPipette(value)}
          >
            <div className={styles.picture}>
              <EquipmentPicture name={PICTURES[value]} />
            </div>
            <StyledText as="span" desktopStyle="bodyDefaultSemiBold">
              {label}
            </StyledText>
          </Btn>
        ))}
      </div>
      <div className={styles.proceed}>{continueButton}</div>
    </div>
  );
}
