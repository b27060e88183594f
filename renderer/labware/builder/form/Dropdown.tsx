/*
 * A select for one answer of the builder's form, found by the field's name. Choosing stores the
 * answer at once, while reporting it and marking the field as touched wait until the focus leaves,
 * so a required field shows no alert before the user has been there.
 */
import type { ReactElement } from 'react';
import { getLabwarePicture } from '#components/diagrams/labware-pictures.ts';
import { SelectField } from '#components/forms/SelectField.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getFieldLabel, type LabwareField } from '../model/fields.ts';
import { reportFieldEdit } from './builder-events.ts';
import { useBuilderForm } from './builder-form.ts';
import styles from './form.module.css';
import type { BuilderOption } from './options.ts';

interface DropdownProps {
  name: LabwareField;
  options: readonly BuilderOption[];
  /** In place of only storing the answer. */
  onValueChange?: (name: LabwareField, value: string) => void;
}

export function Dropdown({ name, options, onValueChange }: DropdownProps): ReactElement {
  const { t } = useTranslation('labware_builder');
  const { values, setValue, touch } = useBuilderForm();
  // The fields have differing types, but a select deals in strings. With null nothing is chosen
  // and the placeholder shows.
  const value = values[name] as string | null;
  return (
    <SelectField
      name={name}
      title={getFieldLabel(name, values, t)}
      options={options.map(option => ({ ...option, label: t(option.text) }))}
      value={value}
      placeholder={t('choose')}
      isSearchable={false}
      menuPosition="fixed"
      formatOptionLabel={({ label, picture }) => (
        <span className={styles.option}>
          {picture && <img src={getLabwarePicture(picture)} alt="" />}
          {label}
        </span>
      )}
      onValueChange={(_, chosen) => {
        // A caller's handler replaces the storing altogether, so it has to set the value itself,
        // along with whatever else depends on it.
        if (onValueChange) onValueChange(name, chosen);
        else setValue(name, chosen as never);
      }}
      onLoseFocus={() => {
        // Reports the answer as stored at the latest render. Leaving the field again without a
        // change reports nothing new.
        reportFieldEdit(name, value);
        touch(name);
      }}
    />
  );
}
