/*
 * A text input bound to one field of the builder's form. Each keystroke passes through the mask,
 * if there is one, and is stored; leaving the input reports the answer and marks it as touched,
 * which lets its alert appear.
 */
import type { ReactElement } from 'react';
import { InputField } from '#components/forms/InputField.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { isFieldHidden } from '../model/autofills.ts';
import { getFieldLabel, type LabwareFields } from '../model/fields.ts';
import { reportFieldEdit } from './builder-events.ts';
import { useBuilderForm } from './builder-form.ts';
import type { InputMask } from './input-masks.ts';

/**
 * Keeps the fields whose type takes any string as well as null. A field limited to certain words
 * becomes never and drops out, so it can't be given to a text input by mistake.
 */
type TextFieldName = {
  [Field in keyof LabwareFields]: string | null extends LabwareFields[Field] ? Field : never;
}[keyof LabwareFields];

interface TextFieldProps {
  name: TextFieldName;
  caption?: string;
  placeholder?: string;
  units?: string;
  inputMask?: InputMask;
}

/** A question that is answered in writing. What is wrong with the answer shows above, among the section's alerts. */
export function TextField({ name, inputMask, ...rest }: TextFieldProps): ReactElement | null {
  const { t } = useTranslation();
  const { values, setValue, touch } = useBuilderForm();
  // An input needs a string to stay controlled, so a missing answer shows as empty text.
  const value = values[name] ?? '';
  if (isFieldHidden(name, values)) return null;
  return (
    <InputField
      {...rest}
      name={name}
      title={getFieldLabel(name, values, t)}
      value={value}
      autoComplete="off"
      spellCheck={false}
      onChange={({ currentTarget }) => {
        const typed = currentTarget.value;
        // An emptied field is one without an answer.
        setValue(name, (inputMask ? inputMask(value, typed) : typed) || null);
      }}
      onBlur={() => {
        // Takes the stored answer and not the shown text, so an empty field is reported as null.
        reportFieldEdit(name, values[name]);
        touch(name);
      }}
    />
  );
}
