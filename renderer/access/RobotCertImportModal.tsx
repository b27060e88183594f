/*
 * Shows a modal with one text field for the key and leaves the check and the import to
 * `useRobotCertImport`, which holds the typed text, the error and the progress. A submit calls
 * `tryImport`; a successful import closes the modal through the same `onClose` as the user does. A
 * failure keeps it open with the text still under the hook's control, so another try is possible.
 */
import type { ReactElement } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { InputField } from '#components/forms/InputField.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { Z_INDEX_LAYERS } from '#components/styles/tokens.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useEncryptionKeyOnRobot } from './useEncryptionKeyDisplayRequests.ts';
import { useRobotCertImport } from './useRobotCertImport.ts';

/** Takes the encryption key of the page's robot. Without it there is no secure connection, and so no login. */
export function RobotCertImportModal({ onClose }: { onClose: () => void }): ReactElement {
  const { t } = useTranslation('device_settings');
  const { passwordValue, setPasswordValue, passwordError, importInProgress, tryImport } = useRobotCertImport({
    onSuccessfulImport: onClose,
  });
  // Called for its effect alone. It sits in the modal so that it lasts as long as the modal is
  // mounted and ends with it.
  useEncryptionKeyOnRobot();

  return (
    <Modal
      title={t('robot_encryption_key')}
      onClose={onClose}
      closeOnOutsideClick
      zIndexOverlay={Z_INDEX_LAYERS.ENCRYPTION_KEY_MODAL}
    >
      <StyledText as="h2" desktopStyle="headingSmallBold">
        {t('verify_robot_encryption_key')}
      </StyledText>
      <StyledText as="p" desktopStyle="bodyDefaultRegular" marginTop="0.5rem" marginBottom="1.5rem">
        {t.rich('enter_the_encryption_key', {
          b: <StyledText as="strong" desktopStyle="bodyDefaultSemiBold" />,
        })}
      </StyledText>
      <form
        onSubmit={event => {
          // Without this the browser would send the form itself and load the page anew, which
          // would lose the state of the window.
          event.preventDefault();
          // An import that is still running isn't started a second time, however the submit came
          // about.
          if (!importInProgress) tryImport();
        }}
      >
        <InputField
          autoFocus
          name="robot encryption key"
          autoComplete="off"
          spellCheck={false}
          title={t('robot_encryption_key')}
          value={passwordValue}
          error={passwordError === null ? null : t('invalid_encryption_key_try_again')}
          onChange={event => setPasswordValue(event.target.value)}
        />
        <LayoutBox justifyContent="flex-end" marginTop="1.5rem">
          <PrimaryButton type="submit" disabled={importInProgress}>
            {t('submit')}
          </PrimaryButton>
        </LayoutBox>
      </form>
    </Modal>
  );
}
