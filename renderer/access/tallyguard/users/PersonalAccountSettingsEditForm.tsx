/*
 * Lets users edit their own names and password, and hands the caller an object with just what has
 * changed. Submitting runs the form's validation first, then the comparison with the original
 * values, then onSave. A rejection from onSave ends up as a message in the form, while closing the
 * form after success is up to the caller.
 */
import type { ReactElement } from 'react';
import { FormProvider, useForm } from 'react-hook-form';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from '../tallyguard.module.css';
import {
  type IdentityValues,
  type NewPasswordValues,
  UserAccountIdentityFormFields,
  UserAccountPasswordFormFields,
  useUserFormFailure,
} from './user-account-fields.tsx';

/** Holds only what has changed. */
export type PersonalAccountChange = Partial<IdentityValues & Pick<NewPasswordValues, 'password'>>;

export interface PersonalAccountSettingsEditFormProps extends IdentityValues {
  /**
   * Locks the name fields and also keeps both names out of the change.
   */
  identityReadOnly: boolean;
  isSaving: boolean;
  /**
   * Has to reject when saving fails, or the form shows no message.
   */
  onSave: (change: PersonalAccountChange) => Promise<void>;
  onCancel: () => void;
}

export function PersonalAccountSettingsEditForm({
  username,
  fullName,
  identityReadOnly,
  isSaving,
  onSave,
  onCancel,
}: PersonalAccountSettingsEditFormProps): ReactElement {
  const { t } = useTranslation('shared');
  // The password starts out empty, which stands for keeping the current one. Fields are validated
  // when first left and then on every input.
  const form = useForm<IdentityValues & NewPasswordValues>({
    mode: 'onTouched',
    defaultValues: { username, fullName, password: '', confirmPassword: '' },
  });

  const showFailure = useUserFormFailure(form);

  async function save(values: IdentityValues & NewPasswordValues): Promise<void> {
    // With the stored username 'ada', an input of 'ada ' adds nothing, while 'ada2' adds username.
    // A password of spaces alone counts as none, but any other goes out exactly as typed, spaces
    // included. The repeated password is not passed on.
    const change: PersonalAccountChange = {};
    if (!identityReadOnly && values.username.trim() !== username) change.username = values.username.trim();
    if (!identityReadOnly && values.fullName.trim() !== fullName) change.fullName = values.fullName.trim();
    if (values.password.trim() !== '') change.password = values.password;
    // Submitting without a change sends no request and leaves the form open.
    if (Object.keys(change).length === 0) return;
    await onSave(change).catch(showFailure);
  }

  // The field groups get no form as a prop; the provider makes it available to them through
  // context. noValidate turns off the browser's own checks in favour of the form's.
  return (
    <FormProvider {...form}>
      <form className={styles.form} onSubmit={form.handleSubmit(save)} noValidate>
        <div className={styles.side_by_side}>
          <UserAccountIdentityFormFields
            autoFocusFirstField={!identityReadOnly}
            readOnly={identityReadOnly}
          />
          <UserAccountPasswordFormFields />
        </div>
        <div className={styles.buttons}>
          <SecondaryButton type="button" onClick={() => onCancel()}>
            {formatText(t('cancel'), 'capitalize')}
          </SecondaryButton>
          <PrimaryButton type="submit" disabled={isSaving}>
            {formatText(t('save'), 'capitalize')}
          </PrimaryButton>
        </div>
      </form>
    </FormProvider>
  );
}
