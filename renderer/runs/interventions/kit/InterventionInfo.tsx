/*
 * Renders a card with a labware's name, optional details and one or two location labels. The
 * `type` settles the locations: a single one, or two with an icon between them that comes from a
 * lookup table. The `layout` is independent of that and governs the extras between the name and
 * the locations.
 */
import type { ReactElement } from 'react';
import { Tag } from '#components/choices/Tag.tsx';
import { RobotInfoLabel, type RobotInfoLabelProps } from '#components/deck-labels/RobotInfoLabel.tsx';
import { Icon, type IconName } from '#components/icons/Icon.tsx';
import { Divider } from '#components/primitives/Divider.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { logError } from '#definitions/log.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './InterventionInfo.module.css';

/**
 * `satisfies` checks that each value is a known icon name, while `as const` keeps the literal
 * values. `LocationsProps` derives its types with two locations from the keys, so a new entry here
 * is at once a valid `type`.
 */
const ICON_BETWEEN_LOCATIONS = {
  'location-arrow-location': 'arrow-right',
  'location-colon-location': 'colon',
} as const satisfies Record<string, IconName>;

interface LocationsProps {
  type: 'location' | keyof typeof ICON_BETWEEN_LOCATIONS;
  currentLocationProps: RobotInfoLabelProps;
  /** For the types with two locations. */
  newLocationProps?: RobotInfoLabelProps;
}

export interface InterventionInfoProps extends LocationsProps {
  labwareName: string;
  /** Shown in place of the name. */
  labwareNickname?: string;
  layout: 'default' | 'stacked';
  /** Only in the stacked layout. */
  subText?: string;
  /** Only in the stacked layout. */
  tagText?: string;
}

/** A card that names a labware and where it stands, or where it shall go. */
export function InterventionInfo({
  labwareName,
  labwareNickname,
  layout,
  subText,
  tagText,
  ...locations
}: InterventionInfoProps): ReactElement {
  // The name steps in only for a nickname that is null or undefined, not for an empty one.
  return (
    <div className={styles.card}>
      <StyledText desktopStyle="bodyDefaultSemiBold" oddStyle="bodyTextBold" className={styles.name}>
        {labwareNickname ?? labwareName}
      </StyledText>
      {layout === 'stacked' && (
        <>
          {subText && (
            <StyledText desktopStyle="bodyDefaultRegular" className={styles.sub_text}>
              {subText}
            </StyledText>
          )}
          {tagText && <Tag type="default" text={tagText} shrinkToContent />}
          <Divider width="100%" marginY="0" />
        </>
      )}
      <Locations {...locations} />
    </div>
  );
}

function Locations({ type, currentLocationProps, newLocationProps }: LocationsProps): ReactElement {
  const { t } = useTranslation('run_details');
  // The arrow carries meaning, so it is exposed as an image with a label. The colon gets no such
  // attributes.
  const arrowProps = type === 'location-arrow-location' ? { role: 'img', 'aria-label': t('moves_to') } : {};
  // The props allow a type with two locations to come without the second. That is logged, and the
  // card then shows just the current location instead of failing.
  if (type !== 'location' && newLocationProps === undefined) {
    logError(`InterventionInfo type is ${type}, but no newLocation was specified.`);
  }
  return (
    <div className={styles.locations}>
      <RobotInfoLabel {...currentLocationProps} />
      {type !== 'location' && newLocationProps && (
        <>
          <Icon {...arrowProps} name={ICON_BETWEEN_LOCATIONS[type]} className={styles.between} />
          <RobotInfoLabel {...newLocationProps} />
        </>
      )}
    </div>
  );
}
