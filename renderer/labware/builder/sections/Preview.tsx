/*
 * Shows a drawing of the labware from the current answers, along with the alerts of earlier steps
 * and of the grid. The form's values are turned into a definition with defaults for what is open,
 * and that is drawn in a view box wide enough for stray wells. Grids with too many wells get a
 * message instead of a drawing. The definition is kept in state and rebuilt only when a change
 * affects the picture.
 */
import { type ReactElement, useState } from 'react';
import { LabwareRender } from '#components/labware/LabwareRender.tsx';
import { RobotWorkSpace } from '#components/space/RobotWorkSpace.tsx';
import { readNumber } from '#core/helpers/numeric-input.ts';
import type { LabwareDefinition2 } from '#definitions/labware/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useBuilderForm } from '../form/builder-form.ts';
import { FormAlerts, FormLevelErrorAlerts } from '../form/FormAlerts.tsx';
import { getDefaultedDefinition, shouldRebuildPreview } from '../model/definition.ts';
import { getWellNouns, type LabwareField, type LabwareFields } from '../model/fields.ts';
import { SectionBody } from './SectionBody.tsx';
import styles from './sections.module.css';

/** More than any labware has. A slip of the finger must not freeze the window. */
const MAX_DRAWN_WELLS = 2000;
const MARGIN = 5;

/** These show their alerts beside them. */
const FIELDS_OF_LAST_STEP: readonly LabwareField[] = [
  'brand',
  'brandId',
  'groupBrand',
  'groupBrandId',
  'loadName',
  'displayName',
];

/** Draws the labware as it was described, and tells which earlier answer still keeps it from being saved. */
export function Preview(): ReactElement {
  const { t } = useTranslation('labware_builder');
  const { values } = useBuilderForm();
  const nouns = getWellNouns(values, t);
  // Goes by the keys of the form, so a field that is added later shows its alert here unless it is
  // put in the list above.
  const earlierFields = (Object.keys(values) as LabwareField[]).filter(
    field => !FIELDS_OF_LAST_STEP.includes(field),
  );
  // 40 rows of 50 are 2000 wells and are still drawn; 41 rows are not. A count that can't be read
  // makes the product 0, which leaves the decision to the drawing below.
  const isTooLarge =
    (readNumber(values.gridRows) ?? 0) * (readNumber(values.gridColumns) ?? 0) > MAX_DRAWN_WELLS;
  return (
    <SectionBody
      label={t('preview_heading')}
      notes={
        <>
          <FormAlerts fieldList={earlierFields} />
          <FormLevelErrorAlerts />
        </>
      }
    >
      {isTooLarge ? (
        <div className={styles.preview_missing}>{t('preview_too_many', nouns)}</div>
      ) : (
        <ConditionalLabwareRender />
      )}
      <p>{t('preview_guide', nouns)}</p>
    </SectionBody>
  );
}

/**
 * Being a component of its own keeps the definition from being built for a grid that is too large:
 * its hooks run only while it is mounted. When the grid shrinks again, it mounts anew and starts
 * from the current values.
 */
function ConditionalLabwareRender(): ReactElement {
  const { t } = useTranslation('labware_builder');
  const definition = usePreviewDefinition(useBuilderForm().values);
  if (!definition) return <div className={styles.preview_missing}>{t('preview_missing')}</div>;
  return (
    <div className={styles.preview}>
      <RobotWorkSpace viewBox={getViewBox(definition)} width="100%" height="100%">
        {() => <LabwareRender definition={definition} />}
      </RobotWorkSpace>
    </div>
  );
}

/** Stays the same drawing while only names change. */
function usePreviewDefinition(values: LabwareFields): LabwareDefinition2 | null {
  const [preview, setPreview] = useState(() => ({ values, definition: getDefaultedDefinition(values) }));
  // The kept values are those of the last rebuild, not of the last render, so changes are measured
  // against what is drawn. Setting state while rendering makes React render again at once with the
  // new definition. By then both values are the same object, which ends the loop.
  if (values !== preview.values && shouldRebuildPreview(preview.values, values)) {
    setPreview({ values, definition: getDefaultedDefinition(values) });
  }
  return preview.definition;
}

/** Also holds the wells that lie beside the labware, so that the user sees what is wrong. */
function getViewBox({ dimensions, wells }: LabwareDefinition2): string {
  // The position of a well is its centre, so half its size is taken off and added to get left,
  // right, bottom and top, in that order.
  const ends = Object.values(wells).map(well => {
    const [width, height] =
      well.shape === 'circular' ? [well.diameter, well.diameter] : [well.xDimension, well.yDimension];
    return [well.x - width / 2, well.x + width / 2, well.y - height / 2, well.y + height / 2] as const;
  });
  // Starts from the labware's own corner at 0 and moves out only for wells beyond it. A well at x
  // 2 with diameter 10 begins at -3, which puts the left edge at -8.
  const left = Math.min(0, ...ends.map(([x]) => x)) - MARGIN;
  const right = Math.max(dimensions.xDimension, ...ends.map(([, x]) => x)) + MARGIN;
  const bottom = Math.min(0, ...ends.map(([, , y]) => y)) - MARGIN;
  const top = Math.max(dimensions.yDimension, ...ends.map(([, , , y]) => y)) + MARGIN;
  // Left, bottom, width and height, as SVG expects them. A labware of 128 by 86 with its wells
  // inside gives '-5 -5 138 96'.
  return [left, bottom, right - left, top - bottom].join(' ');
}
