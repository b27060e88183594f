/*
 * Shows an error banner for an emergency stop that isn't disengaged, with a link that opens the
 * dismissed dialog again. The link only clears a flag in the shared context; EstopTakeover reads
 * that flag and does the showing.
 */
import type { ReactElement } from 'react';
import { Banner } from '#components/notices/Banner.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import type { EstopState } from '#contract/robot-api/hardware.ts';
import { useEstopModalDismissed } from '#core/frame/emergency-stop-context.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './takeovers.module.css';

/**
 * Needs an entry for each status that EstopBannerProps lets through, as the lookup below has no
 * fallback.
 */
const TEXTS = {
  physicallyEngaged: { text: 'estop_pressed', link: 'reset_estop' },
  logicallyEngaged: { text: 'estop_disengaged', link: 'resume_operation' },
  notPresent: { text: 'estop_disconnected', link: 'resume_operation' },
} as const;

export interface EstopBannerProps {
  /**
   * The caller has to rule out 'disengaged' first, because there is no text for it.
   */
  status: Exclude<EstopState, 'disengaged'>;
}

/** Reminds of the emergency stop on the robot's page, and brings its dialog back. */
export function EstopBanner({ status }: EstopBannerProps): ReactElement {
  const { t } = useTranslation('device_details');
  // Only the dialog for a missing stop heeds this flag; the one for a pressed stop is shown
  // regardless of it.
  const { setIsEmergencyStopModalDismissed } = useEstopModalDismissed();
  return (
    <Banner type="error">
      <span className={styles.banner}>
        {t(TEXTS[status].text)}
        <Btn type="button" className={styles.link} onClick={() => setIsEmergencyStopModalDismissed(false)}>
          {t(TEXTS[status].link)}
        </Btn>
      </span>
    </Banner>
  );
}
