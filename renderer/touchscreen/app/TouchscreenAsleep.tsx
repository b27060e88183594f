import { type ReactElement, useEffect } from 'react';
import { SleepScreen } from '#core/frame/SleepScreen.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './OnDeviceDisplayApp.module.css';

/** Any touch wakes the screen, and does nothing else. */
export function TouchscreenAsleep(): ReactElement {
  const { t } = useTranslation('app_settings');
  useEffect(() => ignoreClickOfPress, []);
  return (
    <div className={styles.asleep}>
      <SleepScreen label={t('exit_sleep_mode')} />
    </div>
  );
}

/** The finger is still down when the page comes back: lifted, it would press whatever appeared beneath it. */
function ignoreClickOfPress(): void {
  const nextPress = new AbortController();
  const options = { capture: true, signal: nextPress.signal };
  window.addEventListener('pointerdown', () => nextPress.abort(), options);
  window.addEventListener(
    'click',
    event => {
      event.preventDefault();
      event.stopPropagation();
    },
    options,
  );
}
