/*
 * Lays out one table row: the protocol's name, the caller's own columns and a button that opens
 * the menu. It keeps no state, so the parent has to remember which record was chosen.
 */
import type { ReactElement, ReactNode } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { ListItem, type ListItemType } from '#components/lists/ListItem.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './files.module.css';

interface RecordRowProps {
  type: ListItemType;
  /**
   * Undefined if the name can't be found; the row then shows the "na" text, so the column is never
   * blank.
   */
  protocolName: string | undefined;
  /**
   * Called without the click event, so callers can't come to depend on it.
   */
  onOpenMenu: () => void;
  /** The columns after the protocol's name. */
  children: ReactNode;
}

/** One record on the robot. */
export function RecordRow({ type, protocolName, onOpenMenu, children }: RecordRowProps): ReactElement {
  const { t } = useTranslation('device_details');
  return (
    <ListItem type={type} className={styles.row}>
      <StyledText as="p" oddStyle="bodyTextSemiBold" className={styles.name}>
        {protocolName ?? t('na')}
      </StyledText>
      {children}
      <Btn
        type="button"
        className={styles.menu_button}
        aria-label={t('overflow_menu_button')}
        onClick={() => onOpenMenu()}
      >
        <Icon name="overflow-btn-touchscreen" size="3rem" />
      </Btn>
    </ListItem>
  );
}
