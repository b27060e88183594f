/*
 * Shows a place of a position check in small labels: one component for the offset itself, one for
 * where the labware stands. Offsets pass through formatTenths, which turns a distance in
 * millimetres into a text with one decimal. The components hold no state and draw only what their
 * props tell.
 */
import type { ReactElement } from 'react';
import { Tag } from '#components/choices/Tag.tsx';
import { RobotInfoLabel } from '#components/deck-labels/RobotInfoLabel.tsx';
import { MODULE_ICON_NAME_BY_TYPE } from '#components/icons/ModuleIcon.tsx';
import type { LocationSpecificOffsetDetails } from '#core/store/position-check/state.ts';
import type { Point } from '#definitions/geometry/point.ts';
import { getModuleType } from '#definitions/modules/helpers.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './offset-labels.module.css';

/**
 * Coordinates exist only with the kind "vector", so the switch on kind must come before they are
 * read.
 */
export type OffsetTagProps = { kind: 'default' | 'hardcoded' | 'noOffset' } | ({ kind: 'vector' } & Point);

/** The offset of one place. */
export function OffsetTag(props: OffsetTagProps): ReactElement {
  const { t } = useTranslation('labware_position_check');
  function getText(): string {
    switch (props.kind) {
      case 'default':
      case 'hardcoded':
        return t(props.kind);
      case 'noOffset':
        return t('no_offset_data');
      case 'vector':
        return t('offset_values', {
          x: formatTenths(props.x),
          y: formatTenths(props.y),
          z: formatTenths(props.z),
        });
    }
  }
  return (
    <Tag
      type="default"
      text={getText()}
      shrinkToContent
      iconName={props.kind === 'noOffset' ? undefined : 'reticle'}
      iconPosition="left"
    />
  );
}

/** Halves go away from zero, also those that a sum has missed by a hair, and zero has no sign. */
export function formatTenths(millimetres: number): string {
  // Rounding the absolute value treats both signs alike, as Math.round(-2.5) would give -2. The
  // small addition lifts sums that fall just short: 0.2499999999 becomes 2.500000999 and then 3
  // tenths, shown as "0.3".
  const tenths = Math.round(Math.abs(millimetres) * 10 + 1e-6);
  // The sign depends on the rounded tenths: -0.25 gives "-0.3", while -0.04 rounds to 0 tenths and
  // gives "0.0".
  return `${millimetres < 0 && tenths > 0 ? '-' : ''}${(tenths / 10).toFixed(1)}`;
}

/** Where the labware stands: its slot, whether something is below it, and the module there. */
export function LabwareOffsetsDeckInfoLabels({
  detail: { locationDetails },
  slotCopy,
}: {
  detail: LocationSpecificOffsetDetails;
  slotCopy: string;
}): ReactElement {
  // The stack may hold other kinds than labware, so entries are filtered before counting. One
  // labware on a module gets no stacked icon, two labware on each other do.
  const { lwModOnlyStackupDetails: stack, closestBeneathModuleModel: model } = locationDetails;
  return (
    <div className={styles.labels}>
      <RobotInfoLabel deckLabel={slotCopy} />
      {stack.filter(({ kind }) => kind === 'labware').length > 1 && <RobotInfoLabel iconName="stacked" />}
      {model && <RobotInfoLabel iconName={MODULE_ICON_NAME_BY_TYPE[getModuleType(model)]} />}
    </div>
  );
}
