/*
 * Shows a centred notice made of an icon, a main text and an optional second text. The icon turns
 * only when it is "qm-spinner", so a caller gets a loading notice by choosing that name.
 */
import type { CSSProperties, ReactElement, ReactNode } from 'react';
import { Icon, type IconName } from '../icons/Icon.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import { COLORS } from '../styles/tokens.ts';
import styles from './InfoScreen.module.css';

/**
 * Both CSS properties go into the inline style as given. The default height of 100% follows the
 * parent, so a caller whose parent has no set height may want to pass its own.
 */
export interface InfoScreenProps extends Pick<CSSProperties, 'backgroundColor' | 'height'> {
  content: ReactNode;
  subContent?: ReactNode;
  iconName?: IconName;
}

/** Stands where a list has nothing to show. */
export function InfoScreen({
  content,
  subContent,
  backgroundColor = COLORS.grey30,
  height = '100%',
  iconName = 'qm-alert',
}: InfoScreenProps): ReactElement {
  return (
    <div className={styles.info_screen} style={{ backgroundColor, height }} data-testid="InfoScreen">
      <Icon
        name={iconName}
        spin={iconName === 'qm-spinner'}
        size="1.25rem"
        color={COLORS.grey60}
        aria-label="alert"
      />
      <div className={styles.texts}>
        <StyledText desktopStyle="bodyDefaultSemiBold">{content}</StyledText>
        {subContent && (
          <StyledText desktopStyle="bodyDefaultRegular" color={COLORS.grey60}>
            {subContent}
          </StyledText>
        )}
      </div>
    </div>
  );
}
