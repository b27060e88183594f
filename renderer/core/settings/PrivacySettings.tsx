/*
 * Shows one switch for sharing analytics, with its state read from the store.
 */
import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getAnalyticsOptedIn, toggleAnalyticsOptedIn } from '../selectors/analytics.ts';
import { useAppDispatch, useAppSelector } from '../store/hooks.ts';
import { ToggleSetting } from './Setting.tsx';

export function PrivacySettings(): ReactElement {
  const { t } = useTranslation('branded');
  // The toggle action is dispatched without a value, so the new state isn't worked out here; the
  // switch turns once the selector returns something different.
  const dispatch = useAppDispatch();
  return (
    <ToggleSetting
      title={t('share_app_analytics')}
      description={t('share_app_analytics_description')}
      label="analytics_opt_in"
      isOn={useAppSelector(getAnalyticsOptedIn)}
      onToggle={() => dispatch(toggleAnalyticsOptedIn())}
    />
  );
}
