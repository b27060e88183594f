/*
 * Offers the robot's stored keys in a dropdown whose last entry uploads a new one. That entry
 * opens a hidden file input; once the upload succeeds, the new key's id is reported through
 * onChange as if it had been picked from the list.
 */
import { type ChangeEvent, type ReactElement, useRef } from 'react';
import { SelectField } from '#components/forms-legacy/SelectField.tsx';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useWifiKeysQuery } from '#core/data/system-queries.ts';
import { usePostWifiKeysMutation } from '#core/data/system-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

/**
 * Shares the dropdown's values with real key ids, so it must differ from all of them. It never
 * reaches onChange.
 */
const ADD_NEW_KEY = '__addNewKey__';

export interface KeyFileFieldProps {
  id: string;
  name: string;
  /** The chosen key's id. */
  value: string;
  error: string | undefined;
  onChange: (keyId: string) => void;
  onBlur: () => void;
  /** For a user who doesn't want to log in to upload a key. */
  onCancel: () => void;
}

/** Picks a key that the robot has, or brings it a new one from this computer. */
export function KeyFileField({
  id,
  name,
  value,
  error,
  onChange,
  onBlur,
  onCancel,
}: KeyFileFieldProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const fileInput = useRef<HTMLInputElement>(null);
  const keys = useWifiKeysQuery().data?.keys ?? [];
  const showFailure = useFailureToast();
  // A documented mutation error also cancels the surrounding form; after other errors the user can
  // try again.
  const { postWifiKeys } = usePostWifiKeysMutation(useDocumentationState(), {
    onSuccess: key => onChange(key.id),
    onError(error) {
      showFailure(error);
      if (isDocumentedMutationError(error)) onCancel();
    },
  });

  function upload(event: ChangeEvent<HTMLInputElement>): void {
    // Has to be read before the input is cleared, since clearing empties its file list. It is
    // undefined if nothing was picked, and then nothing is uploaded.
    const file = event.target.files?.[0];
    // The same file can be picked again.
    event.target.value = '';
    if (file) postWifiKeys(file);
  }

  return (
    <div>
      <SelectField
        id={id}
        name={name}
        placeholder={t('select_file')}
        menuPosition="fixed"
        options={[
          { options: keys.map(key => ({ value: key.id, label: key.name })) },
          { options: [{ value: ADD_NEW_KEY, label: t('add_new') }] },
        ]}
        value={value}
        error={error}
        onValueChange={(_name, choice) => {
          // The current choice stays as it is until the upload has succeeded.
          if (choice === ADD_NEW_KEY) fileInput.current?.click();
          else onChange(choice);
        }}
        onLoseFocus={onBlur}
      />
      <input ref={fileInput} type="file" hidden aria-label={t('add_new')} onChange={upload} />
    </div>
  );
}
