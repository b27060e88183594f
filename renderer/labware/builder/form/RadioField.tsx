/*
 * A question with a few fixed answers, shown as radio buttons and stored in the builder's form
 * under the field's name. It renders nothing while the other answers make the question needless.
 */
import type { ReactElement } from 'react';
import { getLabwarePicture } from '#components/diagrams/labware-pictures.ts';
import { RadioGroup } from '#components/forms-legacy/RadioGroup.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { isFieldHidden } from '../model/autofills.ts';
import { getFieldLabel, type LabwareField } from '../model/fields.ts';
import { reportFieldEdit } from './builder-events.ts';
import { useBuilderForm } from './builder-form.ts';
import styles from './form.module.css';
import type { BuilderOption } from './options.ts';

interface RadioFieldProps {
  name: LabwareField;
  options: readonly BuilderOption[];
}

export function RadioField({ name, options }: RadioFieldProps): ReactElement | null {
  const { t } = useTranslation('labware_builder');
  const { values, setValue, touch } = useBuilderForm();
  // Stands after the hooks, which React needs in the same order on each render, also when the
  // field comes and goes.
  if (isFieldHidden(name, values)) return null;
  return (
    <fieldset className={styles.choice}>
      <legend>{getFieldLabel(name, values, t)}</legend>
      <RadioGroup
        inline={options.every(({ picture }) => picture === undefined)}
        useBlueChecked
        name={name}
        labelTextClassName={styles.answer}
        value={values[name] as string | null}
        options={options.map(({ value, text, picture }) => ({
          value,
          name: t(text),
          children: picture && <img src={getLabwarePicture(picture)} alt="" className={styles.picture} />,
        }))}
        onChange={({ currentTarget: { value } }) => {
          // One click completes the answer, so storing, touching and reporting happen together and
          // don't wait for the focus to leave. The report takes the value from the event because
          // the values of this render still hold the previous answer.
          setValue(name, value as never);
          touch(name);
          reportFieldEdit(name, value);
        }}
      />
    </fieldset>
  );
}
