/*
 * Gallery page for tooltips, menus and the confirmation dialog. The tooltip stories show the
 * hooks' two halves at work: one set of props goes to the target, the other to the bubble. Some
 * bubbles wait for a hover and others are forced open, so that their placement can be seen at
 * once. The menu stories cover a list opened by its button, a list built from `entries` and the
 * touchscreen's dialog, and the last story asks before it acts.
 */
import type { ReactElement } from 'react';
import { PrimaryButton } from '../buttons/PrimaryButton.tsx';
import { SecondaryButton } from '../buttons/SecondaryButton.tsx';
import type { GalleryPage } from '../gallery/page.ts';
import { Modal } from '../overlays/Modal.tsx';
import { Box } from '../primitives/Box.tsx';
import { Divider } from '../primitives/Divider.tsx';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import { LegacyTooltip } from './LegacyTooltip.tsx';
import { MenuItem } from './MenuItem.tsx';
import { MenuList } from './MenuList.tsx';
import { OverflowBtn } from './OverflowBtn.tsx';
import { PopupMenu } from './PopupMenu.tsx';
import { Tooltip } from './Tooltip.tsx';
import { useConditionalConfirm } from './useConditionalConfirm.ts';
import { useHoverTooltip } from './useHoverTooltip.ts';
import { useMenuHandleClickOutside } from './useMenuHandleClickOutside.tsx';
import { useTooltip } from './useTooltip.ts';

/**
 * Stands in for the actions of the stories, which need a callback but should change nothing.
 */
const nothing = () => {};

/**
 * The button is labelled with its own placement, so the picture tells which side is expected.
 */
function HoverMe({
  placement,
}: {
  placement: 'top' | 'top-start' | 'bottom' | 'left' | 'right';
}): ReactElement {
  // Both halves must come from the same call: the target's `aria-describedby` names the id of this
  // very tooltip.
  const [targetProps, tooltipProps] = useHoverTooltip({ placement });
  return (
    <Box position="relative">
      <SecondaryButton {...targetProps}>{placement}</SecondaryButton>
      <Tooltip tooltipProps={tooltipProps}>Calibrate the pipette before you start the run</Tooltip>
    </Box>
  );
}

/**
 * `visible` is set after the hook's props are spread, because the later value wins. In the other
 * order the hook's own state would decide and the bubbles could stay hidden.
 */
function ShownTooltips(): ReactElement {
  const top = useTooltip({ placement: 'top' });
  const right = useTooltip({ placement: 'right' });
  // The arrow uses only the part before the hyphen, so "bottom-start" gets the same arrow as
  // "bottom". `LegacyTooltip` takes the hook's props spread out, where `Tooltip` takes them as one
  // object.
  const bottom = useTooltip({ placement: 'bottom-start' });
  return (
    <LayoutBox gap="9rem" padding="4rem 2rem">
      <Box position="relative">
        <SecondaryButton {...top[0]}>Above</SecondaryButton>
        <Tooltip tooltipProps={{ ...top[1], visible: true }}>
          Calibrate the pipette before you start the run
        </Tooltip>
      </Box>
      <Box position="relative">
        <SecondaryButton {...right[0]}>Right</SecondaryButton>
        <Tooltip tooltipProps={{ ...right[1], visible: true }}>Robot is busy</Tooltip>
      </Box>
      <Box position="relative">
        <SecondaryButton {...bottom[0]}>Below</SecondaryButton>
        <LegacyTooltip {...bottom[1]} visible width="max-content">
          Legacy tooltip
        </LegacyTooltip>
      </Box>
    </LayoutBox>
  );
}

/**
 * The disabled row and the divider are there to be passed over: the arrow keys go through enabled
 * buttons only. The list has no `isOnDevice`, so it opens in place and not as a dialog.
 */
function OverflowMenu(): ReactElement {
  const { showOverflowMenu, handleOverflowClick, menuOverlay } = useMenuHandleClickOutside();
  // `menuOverlay` is rendered whether or not the menu is shown, and stands outside the condition
  // for that reason.
  return (
    <LayoutBox position="relative" width="2rem" marginLeft="16rem" height="12rem">
      <Box>
        <OverflowBtn aria-label="Protocol menu" onClick={handleOverflowClick} />
      </Box>
      {showOverflowMenu && (
        <MenuList>
          <MenuItem>Run now</MenuItem>
          <MenuItem>Send to another robot</MenuItem>
          <MenuItem disabled>Show in folder</MenuItem>
          <Divider marginY="0" />
          <MenuItem>Delete</MenuItem>
        </MenuList>
      )}
      {menuOverlay}
    </LayoutBox>
  );
}

/**
 * One `confirm` serves both buttons. With `true` as the second argument the first call only opens
 * the dialog, and the call from inside it runs the action and closes the dialog again.
 */
function Confirmation(): ReactElement {
  const { confirm, showConfirmation, cancel } = useConditionalConfirm(nothing, true);
  return (
    <>
      <PrimaryButton variant="warning" onClick={confirm}>
        Delete protocol
      </PrimaryButton>
      {showConfirmation && (
        <Modal type="warning" title="Delete this protocol?" onClose={cancel}>
          <StyledText desktopStyle="bodyDefaultRegular">
            It will be moved to this computer's trash.
          </StyledText>
          <LayoutBox justifyContent="flex-end" gap="0.5rem" marginTop="1.5rem">
            <SecondaryButton onClick={cancel}>Cancel</SecondaryButton>
            <PrimaryButton variant="warning" onClick={confirm}>
              Delete
            </PrimaryButton>
          </LayoutBox>
        </Modal>
      )}
    </>
  );
}

/**
 * The touchscreen story passes `onClick` as well as `isOnDevice`, since `MenuList` shows its
 * dialog only when it has both.
 */
export default {
  title: 'Tooltips and menus',
  stories: {
    'Hover tooltips': () => (
      <LayoutBox gap="2rem" padding="3rem 10rem">
        <HoverMe placement="left" />
        <HoverMe placement="top" />
        <HoverMe placement="top-start" />
        <HoverMe placement="bottom" />
        <HoverMe placement="right" />
      </LayoutBox>
    ),
    'Shown tooltips': ShownTooltips,
    'Overflow menu': OverflowMenu,
    'Popup menu': () => (
      <Box paddingLeft="16rem" height="12rem">
        <PopupMenu
          entries={[
            { text: 'Run now', onClick: nothing },
            { text: 'Delete', onClick: nothing, hasDividerAbove: true },
          ]}
        >
          {buttonProps => <OverflowBtn {...buttonProps} aria-label="Protocol menu" />}
        </PopupMenu>
      </Box>
    ),
    'Touchscreen menu': () => (
      <Box position="relative" height="30rem">
        <MenuList isOnDevice onClick={nothing}>
          <MenuItem>Pin protocol</MenuItem>
          <MenuItem>Run protocol</MenuItem>
          <MenuItem isAlert>Delete protocol</MenuItem>
        </MenuList>
      </Box>
    ),
    'Confirm first': Confirmation,
  },
} satisfies GalleryPage;
