/*
 * Draws the overflow menu of a custom labware file, with entries to show the folder, delete the
 * file and open a web page. Deletion takes two steps: the entry only sets `isDeletionAsked`, which
 * brings up a warning, and the button in that warning calls `deleteFile`. The other entries act at
 * once.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { OverflowBtn } from '#components/pointer/OverflowBtn.tsx';
import { PopupMenu } from '#components/pointer/PopupMenu.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { Z_INDEX_LAYERS } from '#components/styles/tokens.ts';
import { deleteCustomLabwareFile, openCustomLabwareDirectory } from '#contract/actions/labware.ts';
import { ANALYTICS_OPEN_RACKWRIGHT_FROM_LABWARE_OVERFLOW_MENU } from '#core/analytics/event-names.ts';
import { useTrackEvent } from '#core/analytics/useTrackEvent.ts';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import { useAppDispatch } from '#core/store/hooks.ts';
import { RACKWRIGHT_WEB_PAGE_URL } from '#core/web-addresses.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './CustomLabwareOverflowMenu.module.css';

interface CustomLabwareOverflowMenuProps {
  /** The path of the labware's file. */
  filename: string;
  /**
   * Tells the menu button whose menu it is. Deletion goes by `filename`, so two files with the
   * same labware name don't get mixed up.
   */
  labwareName: string;
  /**
   * Lets the parent react to a confirmed deletion, for instance by closing a view of this labware.
   * It isn't called on cancel.
   */
  onDelete?: () => void;
}

/** What can be done with one of the user's own labware files. */
export function CustomLabwareOverflowMenu({
  filename,
  labwareName,
  onDelete,
}: CustomLabwareOverflowMenuProps): ReactElement {
  const { t } = useTranslation(['labware_landing', 'shared']);
  const dispatch = useAppDispatch();
  const trackEvent = useTrackEvent();
  // True while the warning is open. Cancelling, closing the modal and confirming each set it back
  // to false.
  const [isDeletionAsked, setIsDeletionAsked] = useState(false);

  function openRackwright(): void {
    // Tracked before the page opens, so the event counts the press, whether or not a window comes
    // up.
    trackEvent({ name: ANALYTICS_OPEN_RACKWRIGHT_FROM_LABWARE_OVERFLOW_MENU, properties: {} });
    window.open(RACKWRIGHT_WEB_PAGE_URL, '_blank');
  }

  function deleteFile(): void {
    // The result of the dispatch isn't awaited. `onDelete` therefore means that deletion was
    // requested and doesn't tell whether the file is gone.
    dispatch(deleteCustomLabwareFile(filename));
    setIsDeletionAsked(false);
    onDelete?.();
  }

  // The portal puts the warning elsewhere in the page, out of reach of the card's layout. React
  // still bubbles its events along the component tree, so a click handler on an element around
  // this menu would also receive clicks made inside the warning.
  return (
    <>
      <PopupMenu
        entries={[
          { text: t('show_in_folder'), onClick: () => dispatch(openCustomLabwareDirectory()) },
          { text: t('delete'), onClick: () => setIsDeletionAsked(true) },
          {
            text: (
              <>
                {t('open_rackwright')} <Icon name="open-in-new" size="0.5rem" />
              </>
            ),
            hasDividerAbove: true,
            onClick: openRackwright,
          },
        ]}
      >
        {buttonProps => (
          <OverflowBtn {...buttonProps} aria-label="CustomLabwareOverflowMenu_button" menuOf={labwareName} />
        )}
      </PopupMenu>
      {isDeletionAsked &&
        createPortal(
          <Modal
            type="warning"
            title={t('delete_this_labware')}
            // Above the panel with the labware's details.
            zIndexOverlay={Z_INDEX_LAYERS.MODALS}
            onClose={() => setIsDeletionAsked(false)}
          >
            <div className={styles.texts}>
              <StyledText desktopStyle="bodyDefaultRegular">{t('def_moved_to_trash')}</StyledText>
              <StyledText desktopStyle="bodyDefaultRegular">
                {t('cannot-run-python-missing-labware')}
              </StyledText>
            </div>
            <div className={styles.buttons}>
              <SecondaryButton type="button" onClick={() => setIsDeletionAsked(false)}>
                {t('shared:cancel')}
              </SecondaryButton>
              <PrimaryButton type="button" variant="warning" onClick={deleteFile}>
                {t('yes_delete_def')}
              </PrimaryButton>
            </div>
          </Modal>,
          getModalPortalEl(),
        )}
    </>
  );
}
