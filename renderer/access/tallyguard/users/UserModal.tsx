/*
 * Shows the dialog frame and the form for a robot user's identity and role. UserDialog puts its
 * children in a portal at the top of the page, under a wizard header whose step text is hidden.
 * UserForm doesn't create the form's state: it gets it from the caller and hands it on through
 * FormProvider, which the identity fields need to find it. Submitted values go through the field
 * checks to the caller's onSubmit, and a refusal comes back as an error in that same form state.
 */
import type { ReactElement, ReactNode } from 'react';
import { createPortal } from 'react-dom';
import { FormProvider, type UseFormReturn } from 'react-hook-form';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { DropdownMenu } from '#components/forms/DropdownMenu.tsx';
import { ModalShell } from '#components/overlays/ModalShell.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { WizardHeader, type WizardHeaderProps } from '#components/status/WizardHeader.tsx';
import type { AccountType } from '#contract/robot-api/access.ts';
import { USER_ROLES } from '#core/access/access-settings.ts';
import { USERNAME_MAX_LENGTH } from '#core/access/password-rules.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from '../tallyguard.module.css';
import { type IdentityValues, UserAccountIdentityFormFields } from './user-account-fields.tsx';

export interface UserValues extends IdentityValues {
  accountType: AccountType;
}

interface UserDialogProps extends Pick<WizardHeaderProps, 'title' | 'currentStep' | 'totalSteps'> {
  onExit: () => void;
  children: ReactNode;
}

/** Surrounds the steps of the dialogs for accounts. */
export function UserDialog({ children, ...header }: UserDialogProps): ReactElement {
  return createPortal(
    <ModalShell width="31.25rem" overflow="visible" header={<WizardHeader hideStepText {...header} />}>
      {children}
    </ModalShell>,
    getTopPortalEl(),
  );
}

export interface UserFormProps {
  form: UseFormReturn<UserValues>;
  /** Above the fields. */
  introduction?: ReactNode;
  submitText: string;
  isSubmitDisabled: boolean;
  /**
   * Called only once the field checks have passed. Those checks trim for their own comparison
   * alone, so a name typed with blanks around it arrives here with them.
   */
  onSubmit: (values: UserValues) => Promise<void>;
  onCancel: () => void;
}

/** Who a user is and what the user may do. */
export function UserForm({
  form,
  introduction,
  submitText,
  isSubmitDisabled,
  onSubmit,
  onCancel,
}: UserFormProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  // Labels come from keys built with the role's own value, so a new role in USER_ROLES also needs
  // a text under desktop_user_role_ plus its value.
  const roles = USER_ROLES.map(role => ({ name: t(`desktop_user_role_${role}`), value: role }));
  // The menu isn't registered as a field, so watching the value is what makes the form render
  // again after setValue and show the new choice. A value that isn't among the roles shows as the
  // first one.
  const role = form.watch('accountType');
  // Filled by useUserFormFailure when the robot's complaint fits none of the form's fields. React
  // Hook Form drops root errors at the next submit, so an old refusal doesn't block another try.
  const error = form.formState.errors.root?.server?.message;
  return (
    <FormProvider {...form}>
      <form className={styles.dialog_content} onSubmit={form.handleSubmit(onSubmit)} noValidate>
        {introduction}
        <div className={styles.form}>
          <UserAccountIdentityFormFields autoFocusFirstField usernameMaxLength={USERNAME_MAX_LENGTH} />
          <DropdownMenu
            title={t('desktop_role')}
            dropdownType="neutral"
            width="100%"
            filterOptions={roles}
            currentOption={roles.find(({ value }) => value === role) ?? roles[0]!}
            onClick={value => form.setValue('accountType', value as AccountType)}
          />
          {error && (
            <StyledText as="p" role="alert" desktopStyle="captionRegular" className={styles.error}>
              {error}
            </StyledText>
          )}
        </div>
        <div className={styles.buttons}>
          <SecondaryButton type="button" onClick={() => onCancel()}>
            {formatText(t('shared:cancel'), 'capitalize')}
          </SecondaryButton>
          <PrimaryButton type="submit" disabled={isSubmitDisabled}>
            {formatText(submitText, 'capitalize')}
          </PrimaryButton>
        </div>
      </form>
    </FormProvider>
  );
}
