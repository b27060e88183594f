/*
 * Shows notes about unusual answers in the labware builder; none of them keeps the user from going
 * on. Each component reads the shared form, waits until its field is touched, and renders nothing
 * while the answer is within the usual range.
 */
import type { ReactElement } from 'react';
import { AlertItem } from '#components/notices/AlertItem.tsx';
import { readNumber } from '#core/helpers/numeric-input.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useBuilderForm } from './builder-form.ts';

// What users should know about labware that can be used all the same.

const RECOMMENDED_FOOTPRINT_X = 127.76;
const RECOMMENDED_FOOTPRINT_Y = 85.47;
/**
 * In the unit of the footprint, to either side: an X of 127 is 0.76 off and passes, 129 is 1.24
 * off and brings up the note.
 */
const FOOTPRINT_TOLERANCE = 1;
const TALL_LABWARE_HEIGHT = 124;
const MAX_STACKED_HEIGHT = 129;

export function XYDimensionAlerts(): ReactElement | null {
  const { t } = useTranslation('labware_builder');
  const { values, touched } = useBuilderForm();
  const isOff = (text: string | null, recommended: number) =>
    Math.abs((readNumber(text) ?? 0) - recommended) > FOOTPRINT_TOLERANCE;
  // Each side counts only once it is touched, so a footprint that is half filled in isn't judged
  // by its open half. A touched answer that reads as null counts as 0, which is far off.
  const isUnusual =
    (touched.footprintXDimension && isOff(values.footprintXDimension, RECOMMENDED_FOOTPRINT_X)) ||
    (touched.footprintYDimension && isOff(values.footprintYDimension, RECOMMENDED_FOOTPRINT_Y));
  if (!isUnusual) return null;
  const title = t('note_footprint', { x: RECOMMENDED_FOOTPRINT_X, y: RECOMMENDED_FOOTPRINT_Y });
  return <AlertItem type="info" title={title} />;
}

export function HeightAlerts(): ReactElement | null {
  const { t } = useTranslation('labware_builder');
  const { values, touched } = useBuilderForm();
  // The limit itself is still fine: 124 gives no note, 124.1 does. An answer that reads as null
  // counts as 0 and stays quiet.
  const isTall = (readNumber(values.labwareZDimension) ?? 0) > TALL_LABWARE_HEIGHT;
  return touched.labwareZDimension && isTall ? <AlertItem type="info" title={t('note_height')} /> : null;
}

export function StackedHeightAlert(): ReactElement | null {
  const { t } = useTranslation('labware_builder');
  const { values, touched } = useBuilderForm();
  const isTall = (readNumber(values.stackedLabwareZDimension) ?? 0) > MAX_STACKED_HEIGHT;
  if (!touched.stackedLabwareZDimension || !isTall) return null;
  return <AlertItem type="info" title={t('note_stacked_height')} />;
}

export function SnugTipFitAlert(): ReactElement | null {
  const { t } = useTranslation('labware_builder');
  const { values, touched } = useBuilderForm();
  const isSnug = touched.handPlacedTipFit && values.handPlacedTipFit === 'snug';
  return isSnug ? <AlertItem type="info" title={t('note_snug_tip')} /> : null;
}
