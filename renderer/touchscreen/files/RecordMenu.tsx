import { type ReactElement, type ReactNode, useState } from 'react';
import { createPortal } from 'react-dom';
import { Icon, type IconName } from '#components/icons/Icon.tsx';
import { MenuItem, type MenuItemProps } from '#components/pointer/MenuItem.tsx';
import { MenuList } from '#components/pointer/MenuList.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import styles from './files.module.css';

interface RecordMenuProps {
  downloadText: string;
  deleteText: string;
  /** Saves the record, and then deletes it or asks the user about that. */
  renderWizard: (initialDeleteAfterDownload: boolean) => ReactNode;
  onClose: () => void;
}

/**
 * What can be done with one record. It stands beside the table: the record's row goes when the record is deleted, and
 * the user is still to hear of that.
 */
export function RecordMenu({
  downloadText,
  deleteText,
  renderWizard,
  onClose,
}: RecordMenuProps): ReactElement {
  const [isForDeletion, setIsForDeletion] = useState<boolean | null>(null);
  return (
    <>
      {createPortal(
        <MenuList isOnDevice onClick={onClose}>
          <Row icon="download" text={downloadText} onClick={() => setIsForDeletion(false)} />
          <Row isAlert icon="trash" text={deleteText} onClick={() => setIsForDeletion(true)} />
        </MenuList>,
        getTopPortalEl(),
      )}
      {isForDeletion !== null && renderWizard(isForDeletion)}
    </>
  );
}

function Row({ icon, text, ...props }: MenuItemProps & { icon: IconName; text: string }): ReactElement {
  return (
    <MenuItem {...props} className={styles.menu_row}>
      <Icon name={icon} size="2.5rem" />
      <StyledText as="span" oddStyle="level4HeaderSemiBold">
        {text}
      </StyledText>
    </MenuItem>
  );
}
