/*
 * Names the subsystem that is being updated and shows a spinner, in the top portal. It has no
 * button and no timer, so it stays exactly as long as its parent renders it: during an own update
 * that isn't done yet, or during one that was started elsewhere.
 */
import type { ReactPortal } from 'react';
import { createPortal } from 'react-dom';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import type { Subsystem } from '#contract/robot-api/hardware.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './firmware.module.css';

/** Covers the screen while a part of the robot gets its firmware. */
export function UpdateInProgressModal({ subsystem }: { subsystem: Subsystem }): ReactPortal {
  const { t } = useTranslation('firmware_update');
  return createPortal(
    <OddModal className={styles.notice}>
      <StyledText as="h2" oddStyle="level4HeaderBold">
        {t('updating_firmware', { subsystem: t(subsystem) })}
      </StyledText>
      <Icon name="qm-spinner" size="5rem" spin aria-label="spinner" />
    </OddModal>,
    getTopPortalEl(),
  );
}
