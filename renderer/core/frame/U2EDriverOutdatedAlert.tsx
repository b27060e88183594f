/*
 * Shows a modal with two ways on: a link to the advanced app settings and an external link to the
 * driver's update. Each click first hands the checkbox's state to `dismissAlert`, then reports an
 * analytics event of its own. Ticking the checkbox changes only local state, so the choice reaches
 * the owner with one of the two links.
 */
import { type ReactElement, useState } from 'react';
import { Link } from 'react-router';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { CheckboxField } from '#components/choices/CheckboxField.tsx';
import { AlertModal } from '#components/overlays/AlertModal.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { linkTextClass } from '#components/styles/text-styles.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import {
  ANALYTICS_U2E_DRIVER_ALERT_DISMISSED,
  ANALYTICS_U2E_DRIVER_LINK_CLICKED,
} from '../analytics/event-names.ts';
import { useTrackEvent } from '../analytics/useTrackEvent.ts';
import { U2E_DRIVER_UPDATE_URL } from '../web-addresses.ts';

export interface U2EDriverOutdatedAlertProps {
  /** With true the alert never returns. */
  dismissAlert: (remember: boolean) => void;
}

/** Warns of an old driver of the USB adapter through which the older robot is reached. */
export function U2EDriverOutdatedAlert({ dismissAlert }: U2EDriverOutdatedAlertProps): ReactElement {
  const { t } = useTranslation(['app_settings', 'branded']);
  const trackEvent = useTrackEvent();
  // Starts unticked: a click on either link without touching the checkbox calls
  // `dismissAlert(false)`.
  const [remember, setRemember] = useState(false);

  // Runs as the `onClick` of the router's `Link`, which changes the page by itself afterwards, so
  // nothing here navigates.
  function viewAdapter(): void {
    dismissAlert(remember);
    trackEvent({
      name: ANALYTICS_U2E_DRIVER_ALERT_DISMISSED,
      properties: { rememberDismiss: remember },
    });
  }

  // Tells in `source` where the click came from, but leaves out the checkbox's state, which the
  // event of `viewAdapter` carries.
  function getUpdate(): void {
    dismissAlert(remember);
    trackEvent({ name: ANALYTICS_U2E_DRIVER_LINK_CLICKED, properties: { source: 'modal' } });
  }

  return (
    <AlertModal alertOverlay heading={t('driver_out_of_date')}>
      <p>
        {t('u2e_driver_outdated_message')} {t('branded:u2e_driver_description')}
      </p>
      <p>{t('please_update_driver')}</p>
      <LayoutBox flexWrap="wrap" alignItems="center" justifyContent="space-between" gap="1.5rem">
        <CheckboxField label={t('dont_remind_me')} value={remember} onChange={() => setRemember(!remember)} />
        <LayoutBox gap="1.5rem">
          <Link
            to="/app-settings/advanced"
            className={linkTextClass('link')}
            style={{ textDecoration: 'none' }}
            onClick={viewAdapter}
          >
            {t('view_adapter_info')}
          </Link>
          <ExternalLink href={U2E_DRIVER_UPDATE_URL} onClick={getUpdate}>
            {t('get_update')}
          </ExternalLink>
        </LayoutBox>
      </LayoutBox>
    </AlertModal>
  );
}
