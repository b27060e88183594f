/*
 * Leads the user through saving records to a USB drive and, if wanted, deleting them on the robot.
 * Choosing a drive either starts the transfer or first brings the question about deletion. The
 * transfer runs as one mutation: it downloads, checks the drive, deletes if all conditions hold,
 * and ends in the success or the error step. What is saved and how it is deleted comes from the
 * caller through onDownload and the onDelete it resolves with.
 */
import { useMutation } from '@tanstack/react-query';
import { type ReactElement, useEffect, useRef, useState } from 'react';
import { COLORS } from '#components/styles/tokens.ts';
import { isUsbDrivePluggedIn } from '#core/selectors/shell.ts';
import { useAppStore } from '#core/store/hooks.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { InProgressModal } from '#renderer/wizards/frame/InProgressModal.tsx';
import { SimpleWizardBody } from '#renderer/wizards/frame/SimpleWizardBody.tsx';
import { WizardButton } from '#renderer/wizards/frame/WizardButton.tsx';
import { WizardFrame, type WizardFrameProps } from '#renderer/wizards/frame/WizardFrame.tsx';
import { KEEPS_AWAKE_KEY } from '../../app/useIsAsleep.ts';
import { SimpleChoiceScreen } from './SimpleChoiceScreen.tsx';
import { UsbSelectionScreen } from './UsbSelectionScreen.tsx';
import { WizardNotice } from './WizardNotice.tsx';

/** All of them in the user's language. */
export interface RecordFlowTexts {
  title: string;
  usbQuestion: string;
  /** Brings a step in which the user says whether the records shall stay on the robot. */
  choiceQuestion?: string;
  downloadingText: string;
  /**
   * Needed only where onDownload can resolve with an onDelete.
   */
  deletingText?: string;
  successMessage: string;
  downloadFailedText: string;
  /** Only a part of the records could be saved. */
  incompleteText?: string;
  deleteFailedText?: string;
  /** The robot gives nothing of what was saved free yet. */
  deletionKeyMissingText?: string;
}

/**
 * The result of a download that saved at least something. Without onDelete the flow ends after
 * saving, whatever the user chose.
 */
export interface SavedRecords {
  /** Whether everything was saved that was asked for. */
  isComplete: boolean;
  /** Deletes on the robot what was saved, and nothing else. */
  onDelete?: () => Promise<'deleted' | 'deletion_key_missing'>;
}

type StepName = 'usb' | 'confirm_delete' | 'downloading' | 'deleting' | 'success' | 'error';
type HeaderSteps = Pick<WizardFrameProps, 'totalSteps' | 'currentStep' | 'hideStepText'>;

export interface DownloadDeleteRecordFlowProps {
  texts: RecordFlowTexts;
  /**
   * With a choiceQuestion this is merely the preselected answer; without one it decides alone.
   */
  initialDeleteAfterDownload: boolean;
  /** Gets the drive's mount path. Rejects when nothing was saved. */
  onDownload: (mountPath: string) => Promise<SavedRecords>;
  onClose: () => void;
  getHeaderSteps?: (step: StepName, hasChoice: boolean) => HeaderSteps;
}

/** Saves records onto a USB drive, and deletes them on the robot if the user wants that. */
export function DownloadDeleteRecordFlow({
  texts,
  initialDeleteAfterDownload,
  onDownload,
  onClose,
  getHeaderSteps = countSteps,
}: DownloadDeleteRecordFlowProps): ReactElement {
  const { t } = useTranslation('shared');
  const store = useAppStore();
  const isOpen = useIsOpen();
  const [step, setStep] = useState<StepName>('usb');
  const [mountPath, setMountPath] = useState('');
  const [isDeletionWanted, setIsDeletionWanted] = useState(initialDeleteAfterDownload);
  const [errorText, setErrorText] = useState('');

  /** Resolves with what went wrong, null if nothing did. */
  async function transfer(path: string, deletesAfterwards: boolean): Promise<string | null> {
    let saved: SavedRecords;
    try {
      saved = await onDownload(path);
    } catch {
      return texts.downloadFailedText;
    }
    // A download that resolved doesn't count if its drive is no longer plugged in, and nothing is
    // deleted then. The state is read from the store at this moment, since a value from the render
    // would date from before the download.
    if (!isUsbDrivePluggedIn(store.getState(), path)) return texts.downloadFailedText;
    // An incomplete download still goes on to the deletion, because onDelete covers only what was
    // saved. The text is kept, so the flow ends in the error step even if the deletion succeeds.
    const incompleteText = saved.isComplete ? null : (texts.incompleteText ?? texts.downloadFailedText);
    // Who has left the wizard by now wouldn't hear how the deletion goes.
    if (!deletesAfterwards || !saved.onDelete || !isOpen.current) return incompleteText;

    setStep('deleting');
    const deleteFailedText = texts.deleteFailedText ?? '';
    try {
      const outcome = await saved.onDelete();
      if (outcome === 'deleted') return incompleteText;
      return texts.deletionKeyMissingText ?? deleteFailedText;
    } catch {
      return deleteFailedText;
    }
  }

  const { mutate: startTransfer } = useMutation({
    mutationKey: KEEPS_AWAKE_KEY,
    // Both values are passed in, not read from state: chooseDrive may start the transfer right
    // after setMountPath, when this render's mountPath is still ''. Download and deletion share
    // the one mutation, so both run under its key.
    mutationFn: async ({ path, deletesAfterwards }: { path: string; deletesAfterwards: boolean }) => {
      setStep('downloading');
      const failure = await transfer(path, deletesAfterwards);
      setErrorText(failure ?? '');
      // Only null means success. A failed deletion without a deleteFailedText gives '', which must
      // still lead to the error step.
      setStep(failure === null ? 'success' : 'error');
    },
  });

  function chooseDrive(path: string): void {
    setMountPath(path);
    if (texts.choiceQuestion) setStep('confirm_delete');
    else startTransfer({ path, deletesAfterwards: initialDeleteAfterDownload });
  }

  return (
    <WizardFrame
      title={texts.title}
      onExit={onClose}
      {...getHeaderSteps(step, texts.choiceQuestion !== undefined)}
    >
      {step === 'usb' && <UsbSelectionScreen question={texts.usbQuestion} onContinue={chooseDrive} />}
      {step === 'confirm_delete' && (
        <SimpleChoiceScreen
          question={texts.choiceQuestion ?? ''}
          isYes={isDeletionWanted}
          onSelect={setIsDeletionWanted}
          onContinue={() => startTransfer({ path: mountPath, deletesAfterwards: isDeletionWanted })}
        />
      )}
      {step === 'downloading' && <InProgressModal description={texts.downloadingText} />}
      {step === 'deleting' && <InProgressModal description={texts.deletingText} />}
      {step === 'success' && (
        <SimpleWizardBody isSuccess iconColor={COLORS.green50} header={texts.successMessage}>
          <WizardButton text={t('finish')} onClick={onClose} />
        </SimpleWizardBody>
      )}
      {step === 'error' && (
        <WizardNotice
          type="error"
          header={formatText(t('something_went_wrong'), 'capitalize')}
          subText={errorText}
        />
      )}
    </WizardFrame>
  );
}

/**
 * With a question the drive is step 1 of 2 and the question 2 of 2; without one the drive is 1 of
 * 1. While something is in progress no numbers are given.
 */
function countSteps(step: StepName, hasChoice: boolean): HeaderSteps {
  const totalSteps = hasChoice ? 2 : 1;
  switch (step) {
    case 'usb':
      return { totalSteps, currentStep: 1 };
    case 'confirm_delete':
      return { totalSteps: 2, currentStep: 2 };
    case 'success':
      return { totalSteps: 1, currentStep: 1, hideStepText: true };
    case 'error':
      return { totalSteps };
    default:
      return {};
  }
}

/**
 * A ref lets the running transfer see the present state, where a value captured at its start would
 * stay true.
 */
function useIsOpen(): { readonly current: boolean } {
  const isOpen = useRef(true);
  useEffect(() => {
    // React's Strict Mode runs the cleanup once and then the effect again in development. Without
    // this line the ref would stay false from then on, and no deletion would start.
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);
  return isOpen;
}
