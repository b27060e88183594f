/*
 * Shows a heading and a subheading above a single button that leads back; the form has no fields,
 * so submitting it, with the focused button or the Enter key, does nothing but call `onBack`.
 */
import type { ReactElement } from 'react';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { AccessForm } from './AccessForm.tsx';

/** Only somebody else can help: an administrator of the robot. */
export function ForgotPasswordView({ onBack }: { onBack: () => void }): ReactElement {
  const { t } = useTranslation(['access_control', 'shared']);
  return (
    <AccessForm
      heading={t('forgot_password_heading')}
      subheading={t('forgot_password_subheading')}
      submitButton={
        <SecondaryButton autoFocus type="submit">
          {formatText(t('shared:back'), 'capitalize')}
        </SecondaryButton>
      }
      onSubmit={onBack}
    />
  );
}
