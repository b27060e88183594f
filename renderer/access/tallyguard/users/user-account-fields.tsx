/*
 * Provides the username, full name and password fields for account forms, and the function that
 * turns a robot's refusal into an error in such a form. The fields take their state from the
 * surrounding form context, so they can't be rendered outside a FormProvider. Each field's check
 * runs in the form library, while the username is also checked as it is typed. Errors from the
 * robot enter the same state through useUserFormFailure and so show in the same places as those of
 * the checks.
 */
import type { ReactElement } from 'react';
import { type UseFormReturn, useController, useFormContext, useWatch } from 'react-hook-form';
import { InputField } from '#components/forms/InputField.tsx';
import { mapUserFormServerError } from '#core/access/account-errors.ts';
import { isPasswordTypeable, validateUsername } from '#core/access/password-rules.ts';
import { useIsOnShow } from '#core/data/useIsOnShow.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { PasswordField, type PasswordFieldProps } from '../../PasswordField.tsx';

/* Fields of the forms for accounts. They belong to the form of the nearest `FormProvider`. */

export interface IdentityValues {
  username: string;
  fullName: string;
}

export interface NewPasswordValues {
  /** Empty: the old one stays. */
  password: string;
  /**
   * Only compared with the password; the two must be equal to the character, blanks included.
   */
  confirmPassword: string;
}

export interface UserAccountIdentityFormFieldsProps {
  autoFocusFirstField?: boolean;
  usernameMaxLength?: number;
  readOnly?: boolean;
}

export function UserAccountIdentityFormFields({
  autoFocusFirstField,
  usernameMaxLength,
  readOnly,
}: UserAccountIdentityFormFieldsProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const { register, formState } = useFormContext<IdentityValues>();
  const { errors } = formState;
  // Read on every keystroke, so a bad name is marked before the form is submitted. It is trimmed
  // like the value in the check below, or the two could disagree about a blank at the end.
  const typedName = useWatch<IdentityValues, 'username'>({ name: 'username' }).trim();
  const lengthText =
    usernameMaxLength === undefined
      ? undefined
      : t('desktop_username_characters_max', { maxLength: usernameMaxLength });

  // Gives the text for a problem, or undefined for a good name, which the form library takes as
  // passed. An empty name has a message of its own in the field's check, so it isn't marked while
  // nothing has been submitted on that account.
  function getNameError(username: string): string | undefined {
    const problem = validateUsername(username, usernameMaxLength);
    if (problem === 'tooLong') return lengthText;
    return problem ? t('desktop_username_invalid_characters') : undefined;
  }
  // The form's own error, from the check or from the robot, goes before the live one. While either
  // shows, the caption with the maximum length gives way to it.
  const nameError = errors.username?.message ?? getNameError(typedName);

  return (
    <>
      <InputField
        {...register('username', {
          validate: value =>
            value.trim() === ''
              ? t('desktop_personal_account_settings_username_required_error')
              : getNameError(value.trim()),
        })}
        title={t('desktop_username')}
        autoComplete="off"
        spellCheck={false}
        autoFocus={autoFocusFirstField}
        readOnly={readOnly}
        caption={nameError ? null : lengthText}
        error={nameError}
      />
      <InputField
        {...register('fullName', {
          validate: value => value.trim() !== '' || t('desktop_add_user_legal_name_required_error'),
        })}
        title={t('desktop_legal_name')}
        autoComplete="off"
        readOnly={readOnly}
        error={errors.fullName?.message}
      />
    </>
  );
}

export function UserAccountPasswordFormFields(): ReactElement {
  const { t } = useTranslation('device_settings');
  const { getFieldState, getValues, trigger } = useFormContext<NewPasswordValues>();
  return (
    <>
      <FormPasswordField
        name="password"
        title={t('desktop_new_password')}
        validate={password => isPasswordTypeable(password) || t('desktop_password_invalid_characters')}
        onChanged={() => {
          // A new first password can make the repetition match or stop matching. It is checked
          // again only if it is already marked: with "abcd" repeated against "abc", adding the "d"
          // clears the mismatch, but a user who hasn't reached the second field sees no error yet.
          if (getFieldState('confirmPassword').error) void trigger('confirmPassword');
        }}
      />
      <FormPasswordField
        name="confirmPassword"
        title={t('desktop_confirm_new_password')}
        validate={password => password === getValues('password') || t('desktop_password_mismatch')}
      />
    </>
  );
}

export interface FormPasswordFieldProps extends Pick<PasswordFieldProps, 'title' | 'autoFocus'> {
  name: keyof NewPasswordValues;
  /** A text says what is wrong. */
  validate: (password: string) => string | true;
  onChanged?: () => void;
}

export function FormPasswordField({
  name,
  validate,
  onChanged,
  ...props
}: FormPasswordFieldProps): ReactElement {
  // PasswordField hands over the bare value and not a change event, so the field is controlled
  // here instead of registered.
  const { field, fieldState } = useController<NewPasswordValues, keyof NewPasswordValues>({
    name,
    rules: { validate },
  });
  return (
    <PasswordField
      {...props}
      name={name}
      value={field.value}
      error={fieldState.error?.message}
      onBlur={field.onBlur}
      onChange={value => {
        // The form has to hold the new value before onChanged runs, because the check of the
        // repetition reads the password with getValues.
        field.onChange(value);
        onChanged?.();
      }}
    />
  );
}

/**
 * The function that shows why the robot has refused: at the field that is to blame, or else as the form's own error. Once
 * the form is gone, as after a login that ended meanwhile, a notice tells it.
 */
export function useUserFormFailure<Values extends IdentityValues>({
  setError,
  getValues,
}: UseFormReturn<Values>): (error: unknown) => void {
  const { t } = useTranslation('device_settings');
  const isOnShow = useIsOnShow();
  const showNotice = useFailureToast();
  return error => {
    // With the form off the screen, an error set in it would be seen by nobody.
    if (!isOnShow()) return showNotice(error);
    const problem = mapUserFormServerError(error, t);
    if (problem === null) return;
    // Looks for the key and not its value, so a field that is still empty counts. A complaint
    // about a password in a form with only names and a role would go to root.server, which
    // UserForm shows below its fields.
    const hasField = problem.field in getValues();
    setError(hasField ? (problem.field as never) : 'root.server', problem.error);
  };
}
