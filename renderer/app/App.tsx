/*
 * Chooses the root component by the kind of window, and draws nothing until both that kind and the
 * configuration are known. Meanwhile it already follows the robot's changes, and it sets up crash
 * reporting as soon as the user's choice can be read.
 */
import '#components/styles/fonts.ts';
import { type ComponentType, type DragEvent, type ReactElement, Suspense, useEffect } from 'react';
import type { WindowType } from '#contract/channels.ts';
import { initializeCrashReporting } from '#core/analytics/crash-reports.ts';
import { useRobotChanges } from '#core/data/useRobotChanges.ts';
import { lazyPage } from '#core/frame/lazy-page.ts';
import { useWindowType } from '#core/frame/window-type.ts';
import { getConfig } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import styles from './App.module.css';
import { DesktopApp } from './DesktopApp.tsx';
import { SecondaryWindowApp } from './SecondaryWindowApp.tsx';

/**
 * The Record type demands an entry for each kind of window, so a new kind does not compile without
 * one. The touchscreen's code is loaded only when its window is drawn.
 */
const VARIANTS: Record<WindowType, ComponentType> = {
  'desktop-main': DesktopApp,
  'odd-main': lazyPage(() => import('../touchscreen/app/OnDeviceDisplayApp.tsx'), 'OnDeviceDisplayApp'),
  secondary: SecondaryWindowApp,
};

/** What every window shows, once it knows its kind and the configuration. */
export function App(): ReactElement | null {
  useRobotChanges();
  const windowType = useWindowType();
  const isConfigLoaded = useAppSelector(state => getConfig(state) !== null);
  const mayReportCrashes = useAppSelector(state => getConfig(state)?.analytics.optedIn);

  useEffect(() => {
    // Undefined means that the configuration is not there yet. A false is passed on, so that a
    // refusal takes effect too.
    if (mayReportCrashes !== undefined) initializeCrashReporting(mayReportCrashes);
  }, [mayReportCrashes]);

  const Variant = windowType && VARIANTS[windowType];
  if (!isConfigLoaded || !Variant) return null;
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: a dropped file must not take the page's place
    <div className={styles.window} onDragOver={cancel} onDrop={cancel}>
      <Suspense>
        <Variant />
      </Suspense>
    </div>
  );
}

function cancel(event: DragEvent): void {
  // Needed for both events: without it on dragover the browser allows no drop there, and without
  // it on drop it would open the file.
  event.preventDefault();
}
