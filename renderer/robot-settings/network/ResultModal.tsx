/*
 * Shows one of three dialogs for a join: a spinner while it is pending, an alert with the failure,
 * or an alert with the success. The pending flag is looked at first and the error second, so a
 * caller that passes both gets the spinner, and success is what remains when neither is given.
 */
import type { ReactElement } from 'react';
import { AlertModal } from '#components/overlays/AlertModal.tsx';
import { SpinnerModal } from '#components/overlays/SpinnerModal.tsx';
import { useFailureText } from '#core/frame/failures.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

export interface ResultModalProps {
  ssid: string;
  isPending: boolean;
  error: Error | null;
  onClose: () => void;
}

/** Tells how it goes with joining a network. */
export function ResultModal({ ssid, isPending, error, onClose }: ResultModalProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'branded', 'shared']);
  // A hook has to run on each render, so this one stands before the early return of the spinner.
  const getFailureText = useFailureText(
    `${t('likely_incorrect_password')} ${t('please_check_credentials')}.`,
  );
  if (isPending) return <SpinnerModal alertOverlay message={t('connecting_to_wifi_network', { ssid })} />;
  // The button and the alert's own close control share onClose, so the caller alone decides where
  // closing leads.
  const buttons = [{ children: t('shared:close'), onClick: onClose }];
  if (error) {
    return (
      <AlertModal heading={t('unable_to_connect')} alertOverlay onCloseClick={onClose} buttons={buttons}>
        <p>{getFailureText(error)}</p>
        <p>
          {t('connect_to_wifi_network_failure', { ssid })}. {t('please_check_credentials')}.
        </p>
        <p>{t('branded:general_error_message')}</p>
      </AlertModal>
    );
  }
  return (
    <AlertModal
      heading={t('successfully_connected_to_wifi')}
      iconName="wifi"
      alertOverlay
      onCloseClick={onClose}
      buttons={buttons}
    >
      <p>{t('successfully_connected_to_ssid', { ssid })}</p>
    </AlertModal>
  );
}
