/*
 * Shows a pipette's overflow menu in the top portal, outside the page's own DOM. It holds no
 * state: the parent mounts it while the menu is open, and the callbacks change the parent's state.
 */
import type { ReactElement } from 'react';
import { createPortal } from 'react-dom';
import { Icon, type IconName } from '#components/icons/Icon.tsx';
import { MenuItem } from '#components/pointer/MenuItem.tsx';
import { MenuList } from '#components/pointer/MenuList.tsx';
import type { PipetteData } from '#contract/robot-api/hardware.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './instruments.module.css';
import { isCalibrated } from './instruments.ts';

export interface InstrumentDetailOverflowMenuProps {
  instrument: PipetteData;
  onRecalibrate: () => void;
  onDropTips: () => void;
  onClose: () => void;
}

/** What is seldom done with a pipette. */
export function InstrumentDetailOverflowMenu({
  instrument,
  onRecalibrate,
  onDropTips,
  onClose,
}: InstrumentDetailOverflowMenuProps): ReactElement {
  const { t } = useTranslation('robot_controls');
  // Builds one entry; its text is already translated when it gets here.
  const item = (text: string, iconName: IconName, onClick: () => void) => (
    <MenuItem
      className={styles.menu_item}
      onClick={() => {
        // The menu closes before the action runs. In InstrumentDetail both calls set state within
        // one click, so React renders the closed menu and the opened wizard together.
        onClose();
        onClick();
      }}
    >
      <Icon name={iconName} size="2.5rem" />
      {text}
    </MenuItem>
  );
  // Recalibrating is offered just for a calibrated pipette. An uncalibrated one has its
  // "calibrate" button in InstrumentInfo instead, so the two places complement each other.
  return createPortal(
    <MenuList isOnDevice onClick={onClose}>
      {isCalibrated(instrument) && item(t('recalibrate'), 'restart', onRecalibrate)}
      {item(t('drop_tips'), 'reset-position', onDropTips)}
    </MenuList>,
    getTopPortalEl(),
  );
}
