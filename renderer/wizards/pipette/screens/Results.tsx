/*
 * Judges how a flow has ended and offers the fitting way on. getResult turns the wizard's state
 * into texts and a verdict, Results adds what depends on a protocol or on repeated tries, and goOn
 * carries out the main button. Nothing about the verdict is stored: it is worked out in each
 * render from attachedPipettes, so a fresh reading can turn a failure into a success on the same
 * screen. Only the number of retries is kept here.
 */
import { type ReactElement, useState } from 'react';
import { COLORS } from '#components/styles/tokens.ts';
import { usePipetteNameSpecs } from '#core/robots/instrument-names.ts';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { NINETY_SIX_CHANNEL } from '#definitions/constants.ts';
import { isNeededPipette } from '#definitions/pipettes/names.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { SimpleWizardBody } from '../../frame/SimpleWizardBody.tsx';
import { WizardButton } from '../../frame/WizardButton.tsx';
import { home, loadPipette, moveToFront } from '../pipette-commands.ts';
import {
  isOldPipetteAttached,
  type MountedPipettes,
  type PipetteWizard,
  usePipetteWizard,
} from '../wizard-context.ts';
import { CheckPipetteButton } from './MountPipette.tsx';
import { InMotion } from './parts.tsx';

interface Result {
  header: string;
  subHeader?: string;
  isSuccess: boolean;
  /** "Exit" without one. */
  buttonText?: string;
}

/** How attaching, detaching or calibrating has ended, as the robot reports it now. */
export function Results(): ReactElement {
  const { t } = useTranslation(['pipette_wizard_flows', 'shared', 'branded']);
  const wizard = usePipetteWizard();
  const { step, attachedPipettes, neededPipette, isChecking, isRobotMoving } = wizard;
  const [retries, setRetries] = useState(0);
  const neededName = usePipetteNameSpecs(neededPipette?.pipetteName)?.displayName;
  if (isRobotMoving) return <InMotion />;

  // The default for buttonText also applies when getResult sets it to undefined, which happens
  // after detaching without a protocol.
  const result = getResult(wizard, t);
  const { header, isSuccess, buttonText = t('shared:exit') } = result;
  const isNeededAttached =
    neededPipette !== undefined &&
    isNeededPipette(attachedPipettes[step.mount]?.instrumentName, neededPipette.pipetteName);
  // An empty mount counts as wrong too, because isNeededAttached is false there. Waits until the
  // needed pipette's display name is known, as the message includes it.
  const isWrongForProtocol = step.flowType === 'ATTACH' && neededName !== undefined && !isNeededAttached;
  // A wizard that works for a protocol gets no general retry; its attaching case is handled by
  // isWrongForProtocol.
  const mayRetry = !isSuccess && !neededPipette;

  // Announces the movement that the button will set off: finishing, bringing the next mount to the
  // front, or loading the new pipette. Must agree with the cases in goOn.
  const movesNext = isSuccess && (wizard.isLastStep || step.nextMount != null || step.flowType === 'ATTACH');
  // Later assignments win: the protocol's message replaces any earlier text, and the hint about
  // repeated failure appears from the third unsuccessful retry on.
  let subHeader = result.subHeader ?? (movesNext ? t('shared:gantry_moves_next') : undefined);
  if (isWrongForProtocol) subHeader = t('please_install_correct_pip', { pipetteName: neededName });
  else if (mayRetry && retries > 2) subHeader = t('branded:something_seems_wrong');

  // A pipette that is present but reports ok as false needs firmware first, so the wizard returns
  // to the update. In other cases the counter goes up and the verdict follows from
  // attachedPipettes.
  function retry(mounted: MountedPipettes): void {
    if (step.flowType === 'ATTACH' && mounted[step.mount]?.ok === false) wizard.updateFirmware();
    else setRetries(retries + 1);
  }

  function getButtons(): ReactElement {
    if (isWrongForProtocol) {
      // Decides only the wording: another pipette has to come off first, while an empty mount just
      // needs a new try.
      const isOtherAttached = attachedPipettes[step.mount] !== null;
      return (
        <CheckPipetteButton text={t(isOtherAttached ? 'detach_and_retry' : 'try_again')} proceed={retry} />
      );
    }
    // Reached after a success, or after a failure that a protocol doesn't let the user retry here;
    // goOn then closes the wizard.
    if (!mayRetry) return <WizardButton text={buttonText} onClick={() => goOn(wizard, isSuccess)} />;
    return (
      <>
        <WayBack />
        <CheckPipetteButton text={t('try_again')} proceed={retry} />
      </>
    );
  }

  return (
    <SimpleWizardBody
      header={header}
      subHeader={subHeader}
      isSuccess={isSuccess}
      iconColor={isSuccess ? COLORS.green50 : COLORS.red50}
      isPending={isChecking}
      justifyContentForOddButton={isSuccess ? 'flex-end' : undefined}
    >
      {getButtons()}
    </SimpleWizardBody>
  );
}

/**
 * The two variants differ in effect: on the robot's display the button goes back within the
 * wizard, elsewhere it ends the wizard through finish.
 */
function WayBack(): ReactElement {
  const { t } = useTranslation(['pipette_wizard_flows', 'shared']);
  const { step, isChecking, goBack, finish } = usePipetteWizard();
  const isOnDevice = useAppSelector(getIsOnDevice);
  if (isOnDevice) {
    return <WizardButton look="text" text={t('shared:go_back')} aria-label="back" onClick={goBack} />;
  }
  const text = t(step.flowType === 'DETACH' ? 'cancel_detachment' : 'cancel_attachment');
  return <WizardButton look="secondary" text={text} disabled={isChecking} onClick={finish} />;
}

function getResult(wizard: PipetteWizard, t: Translate<'pipette_wizard_flows'>): Result {
  const { step, kind, isLastStep, attachedPipettes, pipettesAtOpening, neededPipette } = wizard;
  const pipette = attachedPipettes[step.mount];
  const pipetteName = pipette?.displayName ?? '';
  switch (step.flowType) {
    case 'CALIBRATE': {
      const before = pipettesAtOpening[step.mount];
      // Recalibration requires the same serial number as at the opening and an earlier calibration
      // date. If the mount was empty then, the date is undefined, so this is false and the text
      // speaks of a first calibration.
      const wasCalibrated =
        before?.serialNumber === pipette?.serialNumber &&
        before?.data.calibratedOffset?.last_modified != null;
      return {
        header: t(wasCalibrated ? 'pip_recal_success' : 'pip_cal_success', { pipetteName }),
        isSuccess: true,
      };
    }
    case 'ATTACH':
      if (!pipette) return { header: t('pipette_failed_to_attach'), isSuccess: false };
      return neededPipette && !isNeededPipette(pipette.instrumentName, neededPipette.pipetteName)
        ? { header: t('wrong_pip'), isSuccess: false }
        : {
            header: t('pipette_attached', { pipetteName }),
            isSuccess: true,
            buttonText: t('cal_pipette'),
          };
    case 'DETACH': {
      if (isOldPipetteAttached(step.mount, wizard))
        return { header: t('pipette_failed_to_detach', { pipetteName }), isSuccess: false };
      const detached = { header: t('pipette_detached'), isSuccess: true };
      // Without a needed pipette this yields undefined, and the button falls back to "exit".
      if (kind !== NINETY_SIX_CHANNEL) {
        return { ...detached, buttonText: neededPipette && t('attach_pip') };
      }
      if (isLastStep) {
        return {
          ...detached,
          header: t('ninety_six_detached_success', { pipetteName: NINETY_SIX_CHANNEL }),
        };
      }
      // Before a 96-channel pipette can go on, both mounts must be empty. If the left one has just
      // come off and the right one still carries its old pipette, the button leads to that next
      // one.
      if (isOldPipetteAttached('left', wizard) || isOldPipetteAttached('right', wizard)) {
        return { ...detached, buttonText: t('detach_next_pipette') };
      }
      return {
        header: t('all_pipette_detached'),
        subHeader: t('gantry_empty_for_96_channel_success'),
        isSuccess: true,
        buttonText: t('attach_pip'),
      };
    }
  }
}

/**
 * The order of the cases matters. A last step or a failure ends the wizard before any movement is
 * sent. A nextMount goes before loading: 'both' brings the left mount forward and lowers the Z
 * axes sequentially, whereas 'left' and 'right' pass no such option. A newly attached pipette is
 * loaded before its plunger is homed, for example leftPlunger for the left mount.
 */
function goOn(wizard: PipetteWizard, isSuccess: boolean): void {
  const { step, isLastStep, attachedPipettes, moveAndProceed } = wizard;
  const pipette = attachedPipettes[step.mount];
  if (isLastStep || !isSuccess) wizard.finish();
  else if (step.nextMount) {
    moveAndProceed(
      home('leftZ', 'rightZ'),
      moveToFront(
        step.nextMount === 'right' ? 'right' : 'left',
        step.nextMount === 'both' ? 'lowerZAxesSequentially' : undefined,
      ),
    );
  } else if (step.flowType === 'ATTACH' && pipette) {
    moveAndProceed(loadPipette(pipette, step.mount), home(`${step.mount}Plunger`));
  } else wizard.proceed();
}
