/*
 * Guides the user through fastening a pipette or taking one off, and asks the robot what is on the
 * mounts before the wizard goes on. Both directions rely on checkPipettes from the wizard context,
 * whose isChecking flag locks the buttons while the answer is pending. Attaching advances after
 * any successful reading and leaves the verdict to a later screen. Detaching compares serial
 * numbers itself and holds the user back while the old pipette is still there.
 */
import { type ReactElement, useState } from 'react';
import { COLORS } from '#components/styles/tokens.ts';
import { NINETY_SIX_CHANNEL } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { GenericWizardTile } from '../../frame/GenericWizardTile.tsx';
import { SimpleWizardBody } from '../../frame/SimpleWizardBody.tsx';
import { StepPicture, StepText } from '../../frame/step-parts.tsx';
import { WizardButton } from '../../frame/WizardButton.tsx';
import { home, moveToFront, trustPositionOf } from '../pipette-commands.ts';
import { type MountedPipettes, usePipetteWizard } from '../wizard-context.ts';
import { HeavyPipetteWarning, InMotion } from './parts.tsx';

/**
 * `proceed` gets the fresh reading, so a caller can decide by it without waiting for the context
 * to change.
 */
interface CheckPipetteButtonProps {
  text: string;
  proceed: (mounted: MountedPipettes) => void;
}

/** Reads which pipettes are attached before it goes on. */
export function CheckPipetteButton({ text, proceed }: CheckPipetteButtonProps): ReactElement {
  const { isChecking, checkPipettes } = usePipetteWizard();
  // A failed reading gives null, and then nothing happens: the button becomes usable again and the
  // user can press it once more.
  async function check(): Promise<void> {
    const mounted = await checkPipettes();
    if (mounted) proceed(mounted);
  }
  return <WizardButton text={text} disabled={isChecking} onClick={() => void check()} />;
}

export function MountPipette(): ReactElement {
  const { t } = useTranslation('pipette_wizard_flows');
  const { step, kind, goBack, proceed, isChecking } = usePipetteWizard();
  const is96Channel = kind === NINETY_SIX_CHANNEL;
  // Used only for pipettes with 1 or 8 channels, which share one picture per mount.
  const smallScene = step.mount === 'left' ? 'Pipette_Attach_1_8_L' : 'Pipette_Attach_1_8_R';
  return (
    <GenericWizardTile
      header={t(is96Channel ? 'connect_96_channel' : 'connect_and_secure_pipette')}
      bodyText={
        <>
          <StepText>{t(is96Channel ? 'hold_pipette_carefully' : 'align_the_connector')}</StepText>
          {is96Channel && <HeavyPipetteWarning />}
        </>
      }
      rightHandBody={<StepPicture scene={is96Channel ? 'Pipette_Attach_96' : smallScene} />}
      back={goBack}
      backIsDisabled={isChecking}
      proceedButton={<CheckPipetteButton text={t('continue')} proceed={proceed} />}
    />
  );
}

export function DetachPipette(): ReactElement {
  const { t } = useTranslation(['pipette_wizard_flows', 'shared']);
  const wizard = usePipetteWizard();
  const { step, attachedPipettes, isChecking, isRobotMoving, checkPipettes, proceed, goBack } = wizard;
  // Taken from the opening and not from attachedPipettes, so that name, picture and channel count
  // stay the same after the pipette has come off.
  const pipette = wizard.pipettesAtOpening[step.mount];
  const [isStillAttached, setIsStillAttached] = useState(false);
  const channels = pipette?.data.channels;

  // `undefined` means that the reading failed, and this counts as still attached. `null` means an
  // empty mount and passes. If serial A was there at the opening, a usable A holds the user back,
  // while a usable B passes as the next pipette.
  async function check(): Promise<void> {
    const mounted = (await checkPipettes())?.[step.mount];
    // The next pipette may be on already.
    if (mounted === undefined || (mounted?.ok && mounted.serialNumber === pipette?.serialNumber)) {
      setIsStillAttached(true);
      return;
    }
    setIsStillAttached(false);
    if (channels !== 96) proceed();
    else {
      // Taking off a 96-channel pipette needs the robot to move before the next step: leftZ is
      // homed, the positions of all four axes are trusted, and then the right mount comes to the
      // front.
      wizard.moveAndProceed(
        home('leftZ'),
        trustPositionOf('x', 'y', 'rightZ', 'leftZ'),
        moveToFront('right', 'lowerZAxesSequentially'),
      );
    }
  }

  // This must come before the check below, but after all hooks, since React needs the same hooks
  // in each render.
  if (isRobotMoving) return <InMotion />;
  if (isStillAttached) {
    const pipetteName = attachedPipettes[step.mount]?.displayName ?? 'Pipette';
    return (
      <SimpleWizardBody
        isSuccess={false}
        iconColor={COLORS.red50}
        header={t('pipette_failed_to_detach', { pipetteName })}
      >
        <WizardButton
          look="text"
          text={t('shared:go_back')}
          disabled={isChecking}
          onClick={() => setIsStillAttached(false)}
        />
        <WizardButton text={t('try_again')} disabled={isChecking} onClick={() => void check()} />
      </SimpleWizardBody>
    );
  }
  // Only a count of 8 picks the 8-channel picture; other counts except 96 fall back to 1. An
  // 8-channel pipette on the left gives Pipette_Detach_8_L.
  const side = step.mount === 'left' ? 'L' : 'R';
  return (
    <GenericWizardTile
      header={`${t('loose_detach')}${pipette?.displayName ?? ''}`}
      bodyText={
        <>
          <StepText>{t('hold_and_loosen')}</StepText>
          {channels === 96 && <HeavyPipetteWarning />}
        </>
      }
      rightHandBody={
        <StepPicture
          scene={channels === 96 ? 'Pipette_Detach_96' : `Pipette_Detach_${channels === 8 ? 8 : 1}_${side}`}
        />
      }
      back={goBack}
      backIsDisabled={isChecking}
      proceed={() => void check()}
      proceedIsDisabled={isChecking}
      proceedButtonText={t('shared:continue')}
    />
  );
}
