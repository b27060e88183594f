/*
 * Draws the update dialog through a portal and switches it between an offer, a progress view and
 * an error. The view follows from the shell's update state in the store and from the local
 * `isUpdateChosen`, and an error comes before the other two. Accepting the offer dispatches the
 * download; once the store reports that as complete, a timer dispatches the restart. The dialog
 * doesn't hide itself: it calls `closeModal` and relies on its owner to take it away.
 */
import { type ReactElement, type ReactNode, useEffect, useState } from 'react';
import { createPortal } from 'react-dom';
import { useNavigate } from 'react-router';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { ReleaseNotes } from '#components/diagrams/ReleaseNotes.tsx';
import { Banner } from '#components/notices/Banner.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { ProgressBar } from '#components/status/ProgressBar.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useIsOEMMode } from '../robots/useIsOEMMode.ts';
import { getAvailableShellUpdate, getShellUpdateState } from '../selectors/shell.ts';
import { useAppDispatch, useAppSelector } from '../store/hooks.ts';
import {
  applyShellUpdate,
  checkShellUpdate,
  downloadShellUpdate,
  type ShellUpdateState,
} from '../store/shell-slice.ts';
import { APP_RELEASE_NOTES_URL_BASE } from '../web-addresses.ts';
import { getTopPortalEl } from './portals.tsx';
import { useAppUpdateToast } from './toaster-context.ts';

export const UPDATE_APP_ERROR_TITLE = 'Update Error';
/**
 * For these five seconds after the download the dialog shows the restart text and a full bar.
 */
export const APP_UPDATE_RESTART_DELAY_MS = 5000;

export interface UpdateAppModalProps {
  closeModal: (isClosed: true) => void;
}

/** Offers the application's update, then shows its download until the application restarts by itself. */
export function UpdateAppModal(props: UpdateAppModalProps): ReactNode {
  // The portal moves only the DOM nodes; React context still comes from where `UpdateAppModal` is
  // rendered, so the store, router and toasts stay within reach.
  return createPortal(<UpdateDialog {...props} />, getTopPortalEl());
}

function UpdateDialog({ closeModal }: UpdateAppModalProps): ReactElement {
  const { t } = useTranslation(['app_settings', 'branded']);
  const dispatch = useAppDispatch();
  const { removeActiveAppUpdateToast } = useAppUpdateToast();
  const { error, downloading, downloaded, downloadPercentage } = useAppSelector(getShellUpdateState);
  // Local to this mount: a dialog that is opened anew begins with the offer, whatever the store
  // says about a download.
  const [isUpdateChosen, setIsUpdateChosen] = useState(false);
  // Both flags count: while `downloading` is true, a `downloaded` that is already set neither
  // fills the bar nor starts the restart timer.
  const isDownloadComplete = downloaded && !downloading;

  // Has no dependency list, so it runs after each render of the dialog and not just after the
  // first.
  useEffect(() => removeActiveAppUpdateToast());

  useEffect(() => {
    // A finished download alone isn't enough: without the user's choice in this dialog the
    // application isn't restarted.
    if (!isDownloadComplete || !isUpdateChosen) return;
    // The user has chosen the restart: it comes even if this dialog has gone by then.
    setTimeout(() => dispatch(applyShellUpdate()), APP_UPDATE_RESTART_DELAY_MS);
  }, [isDownloadComplete, isUpdateChosen, dispatch]);

  function update(): void {
    dispatch(downloadShellUpdate());
    setIsUpdateChosen(true);
  }

  /** A new check takes the failure away, so that the user can try again. */
  function leaveError(): void {
    dispatch(checkShellUpdate());
    closeModal(true);
  }

  // Must come before the check of `isUpdateChosen`, which stays true when a download fails; the
  // other way round the progress view would hide the message.
  if (error !== null) {
    return (
      <Modal title={UPDATE_APP_ERROR_TITLE} onClose={leaveError}>
        <UpdateAppErrorContent message={error.message} />
      </Modal>
    );
  }
  if (isUpdateChosen) {
    // Gets no `onClose`, unlike the offer and the error, so this view has no way to call
    // `closeModal`.
    return (
      <Modal title={t('branded:vqpynxwfz_nex_update')}>
        <LayoutBox flexDirection="column" gap="1rem">
          <StyledText as="p" desktopStyle="bodyDefaultRegular">
            {downloading ? t('download_update') : t('restarting_app')}
          </StyledText>
          <ProgressBar percentComplete={isDownloadComplete ? 100 : downloadPercentage} />
        </LayoutBox>
      </Modal>
    );
  }
  return <UpdateOffer onUpdate={update} close={() => closeModal(true)} />;
}

function UpdateOffer({ onUpdate, close }: { onUpdate: () => void; close: () => void }): ReactElement {
  const { t } = useTranslation(['app_settings', 'branded']);
  const navigate = useNavigate();
  const isOEMMode = useIsOEMMode();
  // While no version is known, the link to the release notes falls back to the bare base address.
  const version = useAppSelector(getAvailableShellUpdate);
  const { info } = useAppSelector(getShellUpdateState);

  // Goes further than closing the modal by its `onClose`: it also takes the user to the general
  // app settings.
  function remindLater(): void {
    navigate('/app-settings/general');
    close();
  }

  return (
    <Modal
      title={t('branded:vqpynxwfz_nex_update_available')}
      onClose={close}
      closeOnOutsideClick
      maxHeight="80%"
      footer={
        <LayoutBox alignItems="center" justifyContent="space-between" gap="1rem" padding="1rem 1.5rem">
          <ExternalLink href={`${APP_RELEASE_NOTES_URL_BASE}${version ?? ''}`}>
            {t('release_notes')}
          </ExternalLink>
          <LayoutBox gap="0.5rem">
            <SecondaryButton onClick={remindLater}>{t('remind_later')}</SecondaryButton>
            <PrimaryButton onClick={onUpdate}>{t('update_and_restart')}</PrimaryButton>
          </LayoutBox>
        </LayoutBox>
      }
    >
      <LayoutBox flexDirection="column" gap="1rem">
        <Banner type="informing">{t('branded:update_requires_restarting_app')}</Banner>
        <ReleaseNotes source={getReleaseNotes(info)} isOEMMode={isOEMMode} />
      </LayoutBox>
    </Modal>
  );
}

/**
 * Takes a plain string as it is, but only the first entry of a list: `[{ note: 'a' }, { note: 'b'
 * }]` gives 'a'. An empty list, a first entry without a note and missing info all give null.
 */
function getReleaseNotes(info: ShellUpdateState['info']): string | null {
  const notes = info?.releaseNotes ?? null;
  return Array.isArray(notes) ? (notes[0]?.note ?? null) : notes;
}

/**
 * An empty message counts as missing too, because `||` replaces it. The texts serve as React keys,
 * so they have to differ from one another.
 */
function UpdateAppErrorContent({ message }: { message?: string }): ReactElement {
  return (
    <LayoutBox flexDirection="column" gap="1rem">
      {[
        'Something went wrong while updating your app.',
        message || 'An unknown error occurred.',
        'If you keep getting this message, try restarting your app and/or robot. If this does not resolve the issue please contact Quillmark Support.',
      ].map(text => (
        <StyledText key={text} as="p" desktopStyle="bodyDefaultRegular" overflowWrap="anywhere">
          {text}
        </StyledText>
      ))}
    </LayoutBox>
  );
}
