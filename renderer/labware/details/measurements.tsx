/*
 * Draws the sections of a labware's measurements: its outer size, the size of its wells and their
 * spacing. A section picks its diagrams by category and shape, passes them through `drawDiagrams`
 * to an `ExpandingTitle`, and lists its numbers below as `LabeledValue` rows. Whether a diagram is
 * open is state of the title alone, so sections open and close independently.
 */
import { type ReactElement, type ReactNode, useState } from 'react';
import {
  getLabwareHeightDiagrams,
  getWellDepthDiagrams,
  getWellSpacingDiagrams,
} from '#components/diagrams/labware-diagrams.ts';
import { Icon } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { getLabwareDimensions } from '#definitions/geometry/labware-size.ts';
import type { LabwareDefinition, LabwareDisplayCategory } from '#definitions/labware/types.ts';
import type { WellGroupSummary } from '#definitions/labware/well-groups.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { WellLabel } from '../well-label.ts';
import styles from './LabwareDetails.module.css';

/** In millimetres. */
export function formatMeasurement(length: number): string {
  // Two decimals in every case, rounded or filled up with zeros: 85.5 becomes "85.50" and 7
  // becomes "7.00".
  return length.toFixed(2);
}

/**
 * The diagram starts out hidden and is mounted only while it is open. Without a truthy `diagram`
 * there is no button, so the title is then a plain heading.
 */
export function ExpandingTitle({ label, diagram }: { label: string; diagram?: ReactNode }): ReactElement {
  const [isDiagramShown, setIsDiagramShown] = useState(false);
  return (
    <div className={styles.section_title}>
      <div className={styles.section_title_row}>
        <StyledText as="h3" desktopStyle="bodyDefaultSemiBold">
          {label}
        </StyledText>
        {diagram && (
          <Btn
            type="button"
            aria-label={label}
            aria-expanded={isDiagramShown}
            onClick={() => setIsDiagramShown(!isDiagramShown)}
          >
            <Icon name={isDiagramShown ? 'chevron-up' : 'chevron-down'} size="1.5rem" />
          </Btn>
        )}
      </div>
      {isDiagramShown && diagram}
    </div>
  );
}

export function LabeledValue({ label, value }: { label: string; value: string | number }): ReactElement {
  return (
    <StyledText as="div" desktopStyle="bodyDefaultRegular" className={styles.value_row}>
      <span>{label}</span>
      <span>{value}</span>
    </StyledText>
  );
}

/** Pictures that explain the measurements; nothing when there are none. */
function drawDiagrams(addresses: readonly string[], subject: string): ReactNode {
  // Null and not an empty container: `ExpandingTitle` tests the node for truth, and an empty
  // element would still get a button, one that opens onto nothing.
  if (addresses.length === 0) return null;
  return (
    <div className={styles.diagrams}>
      {addresses.map(address => (
        // biome-ignore lint/a11y/noRedundantAlt: it tells the subject from its measurements
        <img key={address} src={address} width={250} alt={`Image of ${subject}`} />
      ))}
    </div>
  );
}

interface DimensionsProps {
  definition: LabwareDefinition;
  /**
   * Like `insertCategory`, this only steers the choice of height diagrams; the three numbers come
   * from the definition alone.
   */
  irregular: boolean;
  insertCategory?: LabwareDisplayCategory;
}

export function Dimensions({ definition, irregular, insertCategory }: DimensionsProps): ReactElement {
  const { t } = useTranslation('labware_details');
  const { displayName, displayCategory } = definition.metadata;
  const { xDimension, yDimension, zDimension } = getLabwareDimensions(definition);
  const diagrams = getLabwareHeightDiagrams({ category: displayCategory, insertCategory, irregular });
  return (
    <>
      <ExpandingTitle label={t('footprint')} diagram={drawDiagrams(diagrams, displayName)} />
      <LabeledValue label={t('length')} value={formatMeasurement(xDimension)} />
      <LabeledValue label={t('width')} value={formatMeasurement(yDimension)} />
      <LabeledValue label={t('height')} value={formatMeasurement(zDimension)} />
    </>
  );
}

interface WellGroupProps {
  wellProperties: WellGroupSummary;
  /** Of the whole labware. */
  category: LabwareDisplayCategory;
  /**
   * Ends the section's title, to tell one group from another. `WellSpacing` also uses it as the
   * subject in the pictures' alternative text.
   */
  labelSuffix?: string;
}

interface WellDimensionsProps extends WellGroupProps {
  labwareParams: LabwareDefinition['parameters'];
  wellLabel: WellLabel;
}

/**
 * Shows one length, then the size of the opening. A tip rack with a `tipLength` shows that in
 * place of the depth; if the length is missing or zero, the depth is used, and a null depth drops
 * the row. A circular shape adds a diameter, a rectangular one two sizes, and a group without a
 * shape adds nothing.
 */
export function WellDimensions({
  labwareParams: { isTiprack, tipLength },
  wellProperties: { depth, shape, metadata },
  wellLabel,
  category,
  labelSuffix = '',
}: WellDimensionsProps): ReactElement {
  const { t } = useTranslation('labware_details');
  // The category is that of the whole labware, while bottom and shape belong to this group, so two
  // groups of one labware may ask for different diagrams.
  const diagrams = getWellDepthDiagrams({
    category,
    wellBottomShape: metadata.wellBottomShape,
    shape: shape?.shape,
  });
  return (
    <>
      <ExpandingTitle
        label={`${t(wellLabel)} ${t('measurements')} ${labelSuffix}`}
        diagram={drawDiagrams(diagrams, metadata.displayName ?? '')}
      />
      {isTiprack && tipLength ? (
        <LabeledValue label={t('total_length')} value={formatMeasurement(tipLength)} />
      ) : (
        depth !== null && <LabeledValue label={t('depth')} value={formatMeasurement(depth)} />
      )}
      {shape?.shape === 'circular' && (
        <LabeledValue label={t('diameter')} value={formatMeasurement(shape.diameter)} />
      )}
      {shape?.shape === 'rectangular' && (
        <>
          <LabeledValue label={t('x_size')} value={formatMeasurement(shape.xDimension)} />
          <LabeledValue label={t('y_size')} value={formatMeasurement(shape.yDimension)} />
        </>
      )}
    </>
  );
}

export function WellSpacing({
  wellProperties: { xOffsetFromLeft, yOffsetFromBack, xSpacing, ySpacing, shape },
  category,
  labelSuffix = '',
  isMultiRow,
}: WellGroupProps & { isMultiRow: boolean }): ReactElement {
  const { t } = useTranslation('labware_details');
  const diagrams = getWellSpacingDiagrams({ category, isMultiRow, shape: shape?.shape });
  // Null means that there is no single number to show, and reads as the text for "various". The
  // test is for null and not for falsehood, so a spacing of 0 still shows as "0.00". The two
  // offsets are plain numbers and need no such case.
  const formatSpacing = (spacing: number | null) =>
    spacing === null ? t('various') : formatMeasurement(spacing);
  return (
    <>
      <ExpandingTitle
        label={`${t('spacing')} ${labelSuffix}`}
        diagram={drawDiagrams(diagrams, labelSuffix)}
      />
      <LabeledValue label={t('x_offset')} value={formatMeasurement(xOffsetFromLeft)} />
      <LabeledValue label={t('y_offset')} value={formatMeasurement(yOffsetFromBack)} />
      <LabeledValue label={t('x_spacing')} value={formatSpacing(xSpacing)} />
      <LabeledValue label={t('y_spacing')} value={formatSpacing(ySpacing)} />
    </>
  );
}
