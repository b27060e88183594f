/*
 * Shows a trash icon and a translated name in a box whose layout and highlight come from the
 * stylesheet.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { Icon } from '../icons/Icon.tsx';
import { PlaceholderStyledText } from '../primitives/PlaceholderStyledText.tsx';
import { COLORS } from '../styles/tokens.ts';
import styles from './deck.module.css';

export interface WasteBoxProps {
  /**
   * Also the key of the text in the deck_configuration translations, so a new value needs an entry
   * there.
   */
  name: 'trash_bin' | 'waste_chute';
  /** The name stands below the icon, and not beside it. */
  isUpright?: boolean;
  /**
   * Set as the text colour of the whole box; the name keeps its own white.
   */
  iconColor?: string;
  backgroundColor?: string;
  isHighlighted?: boolean;
}

/** What a place for waste looks like on a deck; it fills its surroundings. */
export function WasteBox({
  name,
  isUpright = false,
  iconColor,
  backgroundColor,
  isHighlighted = false,
}: WasteBoxProps): ReactElement {
  const { t } = useTranslation('deck_configuration');
  // The highlight class is made from this name plus "_highlight", so the stylesheet must keep both
  // names of a pair in step.
  const container = isUpright ? 'waste_chute_fixture_container' : 'trash_container';
  return (
    <div
      className={clsx(styles[container], isHighlighted && styles[`${container}_highlight`])}
      style={{ backgroundColor, color: iconColor }}
    >
      <Icon name="trash" height="2rem" flexShrink={0} />
      <div className={styles.waste_chute_copy_container}>
        <PlaceholderStyledText
          desktopStyle="bodyDefaultSemiBold"
          oddStyle="smallBodyTextBold"
          color={COLORS.white}
        >
          {t(name)}
        </PlaceholderStyledText>
      </div>
    </div>
  );
}
