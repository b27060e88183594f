/*
 * Holds the answers, errors and touched fields of the labware builder in React state and shares
 * them through a context. The component that provides the context calls useBuilderFormState once,
 * and everything below it reads the same object with useBuilderForm. Errors are never stored: they
 * are worked out from the values whenever these or the translation change.
 */
import { createContext, useContext, useEffect, useMemo, useState } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { TouchedFields } from '../model/autofills.ts';
import { getDefaultFormValues, type LabwareField, type LabwareFields } from '../model/fields.ts';
import { type LabwareFormErrors, validateLabwareFields } from '../model/validate.ts';
import { reportAlertDisplay } from './builder-events.ts';

export interface BuilderForm {
  values: LabwareFields;
  errors: LabwareFormErrors;
  /** The fields that the user has been to: only their errors show. */
  touched: TouchedFields;
  /**
   * Compares with the answers of the last restart, or with the defaults before any restart.
   */
  hasUnsavedAnswers: boolean;
  setValues: (values: LabwareFields) => void;
  setValue: <Field extends LabwareField>(field: Field, value: LabwareFields[Field]) => void;
  setTouched: (touched: TouchedFields) => void;
  touch: (field: LabwareField) => void;
  touchAll: () => void;
  /** Begins anew from answers that are stored elsewhere. */
  restart: (values: LabwareFields) => void;
}

/**
 * Null stands for "no provider above", which useBuilderForm turns into an error.
 */
export const BuilderFormContext = createContext<BuilderForm | null>(null);

export function useBuilderForm(): BuilderForm {
  const form = useContext(BuilderFormContext);
  if (!form) throw new Error('This belongs into the labware builder');
  return form;
}

/** The state of the whole form, for the component that provides it. */
export function useBuilderFormState(): BuilderForm {
  const { t } = useTranslation();
  const [initialValues, setInitialValues] = useState(getDefaultFormValues);
  const [values, setValues] = useState(initialValues);
  const [touched, setTouched] = useState<TouchedFields>({});
  const errors = useMemo(() => validateLabwareFields(values, t), [values, t]);
  useEffect(() => reportAlertDisplay(values, errors, touched), [values, errors, touched]);

  return {
    values,
    errors,
    touched,
    hasUnsavedAnswers: JSON.stringify(values) !== JSON.stringify(initialValues),
    setValues,
    // Builds on the current state instead of the rendered one, so that several calls in one event
    // all take effect.
    setValue: (field, value) => setValues(current => ({ ...current, [field]: value })),
    setTouched,
    touch: field => setTouched(current => ({ ...current, [field]: true })),
    touchAll: () => setTouched(Object.fromEntries(Object.keys(values).map(field => [field, true]))),
    restart(stored) {
      // Both states get the same answers, otherwise the form would count as unsaved right after it
      // was loaded.
      setInitialValues(stored);
      setValues(stored);
      setTouched({});
    },
  };
}
