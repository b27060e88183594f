import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { Icon } from '../icons/Icon.tsx';
import { PlaceholderStyledText } from '../primitives/PlaceholderStyledText.tsx';
import { RobotCoordsForeignObject } from '../space/RobotCoordsForeignObject.tsx';
import { COLORS } from '../styles/tokens.ts';
import styles from './deck.module.css';

/** The fixed trash of the older deck, named. Deck maps show it in place of the layer that outlines it. */
export function LegacyFixedTrash(): ReactElement {
  const { t } = useTranslation('deck_configuration');
  return (
    <RobotCoordsForeignObject
      x={266.5}
      y={272.8}
      width={125}
      height={80}
      layoutBoxProps={{ width: '100%', height: '100%' }}
    >
      <div className={styles.waste_chute_fixture_container} style={{ backgroundColor: COLORS.grey50 }}>
        <Icon name="trash" color={COLORS.grey30} height="2rem" />
        <PlaceholderStyledText
          desktopStyle="bodyDefaultSemiBold"
          oddStyle="smallBodyTextBold"
          color={COLORS.white}
        >
          {t('trash_bin')}
        </PlaceholderStyledText>
      </div>
    </RobotCoordsForeignObject>
  );
}
