import type { ReactElement } from 'react';
import { AlertItem } from '#components/notices/AlertItem.tsx';
import type { TextKey } from '#renderer/localization/keys.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getFieldLabel, type LabwareField } from '../model/fields.ts';
import {
  IRREGULAR_LABWARE_ERROR,
  LABWARE_TOO_LARGE_ERROR,
  LABWARE_TOO_SMALL_ERROR,
  LOOSE_TIP_FIT_ERROR,
  REQUIRED_FIELD_ERROR,
} from '../model/validate.ts';
import { useBuilderForm } from './builder-form.ts';

/** With these the labware itself can't be used; all other errors lie in the answers. */
const UNFIT_LABWARE: Readonly<Partial<Record<string, TextKey<'labware_builder'>>>> = {
  [LOOSE_TIP_FIT_ERROR]: 'error_loose_tip',
  [IRREGULAR_LABWARE_ERROR]: 'error_irregular',
  [LABWARE_TOO_SMALL_ERROR]: 'error_too_small',
  [LABWARE_TOO_LARGE_ERROR]: 'error_too_large',
};

/** What is wrong with those of the fields that the user has been to. */
export function FormAlerts({ fieldList }: { fieldList: readonly LabwareField[] }): ReactElement {
  const { t } = useTranslation('labware_builder');
  const { values, errors, touched } = useBuilderForm();
  return (
    <>
      {fieldList.map(field => {
        const error = errors[field];
        if (!touched[field] || !error) return null;
        const unfit = UNFIT_LABWARE[error];
        if (unfit) return <AlertItem key={field} type="error" title={t(unfit)} />;
        const title =
          error === REQUIRED_FIELD_ERROR
            ? t('error_required', { label: getFieldLabel(field, values, t) })
            : error;
        return <AlertItem key={field} type="warning" title={title} />;
      })}
    </>
  );
}

/** What is wrong with the answers taken together. */
export function FormLevelErrorAlerts(): ReactElement {
  const { errors } = useBuilderForm();
  return (
    <>
      {Object.entries(errors.FORM_LEVEL_ERRORS ?? {}).map(([key, message]) => (
        <AlertItem key={key} type="error" title={message} />
      ))}
    </>
  );
}
