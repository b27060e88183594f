/*
 * Provides the common frame for the parts of the builder form. SectionBody puts a heading, the
 * alerts of its fields and further notes above the content, and leaves the section out when the
 * current answers hide its fields. Measurement lays out a guide, drawings and inputs in columns
 * within such a section.
 */
import type { ReactElement, ReactNode } from 'react';
import { getLabwarePicture, type LabwarePictureName } from '#components/diagrams/labware-pictures.ts';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { TextKey } from '#renderer/localization/keys.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useBuilderForm } from '../form/builder-form.ts';
import { FormAlerts } from '../form/FormAlerts.tsx';
import { areAllFieldsHidden } from '../model/autofills.ts';
import type { LabwareField } from '../model/fields.ts';
import styles from './sections.module.css';

interface SectionBodyProps {
  label: string;
  /** Their alerts stand above everything else. Without any field to answer the section stays away. */
  fields?: readonly LabwareField[];
  /**
   * Stands between the alerts of the fields and the content, for notices that don't belong to one
   * of the fields.
   */
  notes?: ReactNode;
  children: ReactNode;
}

/** A part of the form under a heading of its own. */
export function SectionBody({ label, fields = [], notes, children }: SectionBodyProps): ReactElement | null {
  const { values } = useBuilderForm();
  // One visible field is enough to keep the section. A section that names no fields, such as the
  // preview, is shown regardless of the answers.
  if (fields.length > 0 && areAllFieldsHidden(fields, values)) return null;
  return (
    <section className={styles.section}>
      <StyledText as="h2" desktopStyle="headingSmallBold">
        {label}
      </StyledText>
      <FormAlerts fieldList={fields} />
      {notes}
      {children}
    </section>
  );
}

/**
 * The columns for guide and pictures drop out when there is nothing to put in them; the one for
 * the children stays.
 */
interface MeasurementProps {
  guide?: ReactNode;
  pictures?: readonly Diagram[];
  children: ReactNode;
}

/**
 * The second entry is a text key, not finished text: Measurement translates it when it draws the
 * image. Pictures also serve as React keys there, so the same one shouldn't be listed twice in a
 * measurement.
 */
export type Diagram = readonly [picture: LabwarePictureName, alt: TextKey<'labware_builder'>];

/** What to measure, a drawing of it, and the fields for the result. */
export function Measurement({ guide, pictures = [], children }: MeasurementProps): ReactElement {
  const { t } = useTranslation('labware_builder');
  return (
    <div className={styles.measurement}>
      {guide && <div className={styles.column}>{guide}</div>}
      {pictures.length > 0 && (
        <div className={styles.column}>
          {pictures.map(([picture, alt]) => (
            <img key={picture} src={getLabwarePicture(picture)} alt={t(alt)} />
          ))}
        </div>
      )}
      <div className={styles.column}>{children}</div>
    </div>
  );
}
