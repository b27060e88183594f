/*
 * Builds the component tree of the touchscreen window, whose nesting decides what each part can
 * reach. The outer component starts the window-wide watchers and provides the API host. StartedApp
 * beneath it shows a spinner until start-up is done, then mounts the providers, the redirect to
 * the current run, the screen and the sleep overlay. Most of the siblings of the routes are
 * takeovers, notices and dialogs that can appear on whatever page is open.
 */
import type { ReactElement } from 'react';
import { DocumentationRequiredModalContext } from '#core/access/documentation-dialogs.ts';
import { InsufficientPermissionsToasts } from '#core/access/permissions.ts';
import { useAccessTokenRefresh } from '#core/access/token-refresh.ts';
import { ApiHostContext } from '#core/api/host-context.ts';
import { ErrorBoundary } from '#core/frame/ErrorBoundary.tsx';
import { LocalizationProvider } from '#core/frame/LocalizationProvider.tsx';
import { ModalHost } from '#core/frame/modals.tsx';
import { TopPortalRoot } from '#core/frame/portals.tsx';
import { QueryCacheDevtools } from '#core/frame/QueryCacheDevtools.tsx';
import { ToasterOven } from '#core/frame/ToasterOven.tsx';
import { useIsOEMMode } from '#core/robots/useIsOEMMode.ts';
import { MaintenanceRunStatusProvider } from '#core/runs/maintenance-run-status.tsx';
import { DragToLogOutOverlay } from '#renderer/access/touchscreen/DragToLogOutOverlay.tsx';
import { LoggedOutOverlayMount } from '#renderer/access/touchscreen/LoggedOutOverlay.tsx';
import { RobotEncryptionKeyDisplayProvider } from '#renderer/access/touchscreen/RobotEncryptionKeyModal.tsx';
import { TOUCHSCREEN_DIALOGS } from '#renderer/access/touchscreen/touchscreen-dialogs.tsx';
import { useRestartStatusWatcher } from '#renderer/devices/restart-watcher.ts';
import { EstopTakeover } from '#renderer/devices/takeovers/EstopTakeover.tsx';
import { IncompatibleModuleTakeover } from '#renderer/devices/takeovers/IncompatibleModuleTakeover.tsx';
import { RobotUpdateProvider } from '#renderer/robot-settings/update/RobotUpdateProvider.tsx';
import { RemoteControlTakeover } from '../chrome/RemoteControlTakeover.tsx';
import { FirmwareUpdateTakeover } from '../firmware/FirmwareUpdateTakeover.tsx';
import { useInterruptedUpdateToast } from '../update/interrupted-update.ts';
import { InitialLoadingScreen } from './InitialLoadingScreen.tsx';
import { ModuleSetup } from './ModuleSetup.tsx';
import { ODDTopLevelRedirects } from './ODDTopLevelRedirects.tsx';
import styles from './OnDeviceDisplayApp.module.css';
import { OnDeviceDisplayAppFallback } from './OnDeviceDisplayAppFallback.tsx';
import { OnDeviceDisplayAppRoutes } from './OnDeviceDisplayAppRoutes.tsx';
import { SharedScrollRefProvider } from './shared-scroll-ref.tsx';
import { useStartUp } from './start-up.ts';
import { stayOnline } from './stay-online.ts';
import { TouchscreenAsleep } from './TouchscreenAsleep.tsx';
import { useTouchscreenHost } from './touchscreen-host.ts';
import { useIsAsleep } from './useIsAsleep.ts';
import { useProtocolReceiptToast } from './useProtocolReceiptToast.ts';
import { useTapGuard } from './useTapGuard.ts';

// Runs once when the module is loaded, before anything is drawn, and so is not repeated by renders
// or remounts.
stayOnline();

/** The window on the robot's own touchscreen. */
export function OnDeviceDisplayApp(): ReactElement {
  // These hooks run above the ApiHostContext that this component provides, so they cannot read its
  // value. A hook that needs the touchscreen's host belongs in StartedApp or deeper.
  useAccessTokenRefresh();
  useRestartStatusWatcher();
  useTapGuard();
  return (
    <div className={`${styles.touchscreen} enable_touchscreen_colors`}>
      <TopPortalRoot />
      <ApiHostContext value={useTouchscreenHost()}>
        <QueryCacheDevtools />
        <StartedApp />
      </ApiHostContext>
    </div>
  );
}

/**
 * A component of its own, so that its hooks run beneath ApiHostContext. Called in
 * OnDeviceDisplayApp, they would miss the value given there.
 */
function StartedApp(): ReactElement {
  const { hasStarted, isTGSEnabled } = useStartUp();
  const isOEMMode = useIsOEMMode();
  // Comes after both hooks to keep their order fixed. Until then no route, redirect or takeover is
  // mounted, so none of them has to deal with an app that is still starting.
  if (!hasStarted) return <InitialLoadingScreen />;
  // The error boundary sits inside LocalizationProvider, so its fallback is drawn with the
  // translations in reach. It replaces everything within it, but does not catch errors thrown by
  // StartedApp itself or by the providers above it.
  return (
    <LocalizationProvider isOEMMode={isOEMMode}>
      <ErrorBoundary Fallback={OnDeviceDisplayAppFallback}>
        <DocumentationRequiredModalContext value={TOUCHSCREEN_DIALOGS}>
          <RobotUpdateProvider>
            <MaintenanceRunStatusProvider>
              <ODDTopLevelRedirects />
              <Screen isTGSEnabled={isTGSEnabled} />
              <Sleep />
            </MaintenanceRunStatusProvider>
          </RobotUpdateProvider>
        </DocumentationRequiredModalContext>
      </ErrorBoundary>
    </LocalizationProvider>
  );
}

/**
 * Whatever raises toasts has to stay inside ToasterOven. RemoteControlTakeover wraps only the
 * routes, so the modal host, the logout overlays and the encryption key display are mounted
 * whatever it does with its children.
 */
function Screen({ isTGSEnabled }: { isTGSEnabled: boolean }): ReactElement {
  return (
    <div className={styles.screen}>
      <IncompatibleModuleTakeover isOnDevice />
      <ToasterOven>
        <EstopTakeover />
        <InsufficientPermissionsToasts />
        <Notices />
        <ModuleSetup />
        <FirmwareUpdateTakeover />
        <RemoteControlTakeover>
          <SharedScrollRefProvider>
            <OnDeviceDisplayAppRoutes isTGSEnabled={isTGSEnabled} />
          </SharedScrollRefProvider>
        </RemoteControlTakeover>
        <ModalHost />
        <LoggedOutOverlayMount />
        <DragToLogOutOverlay />
        <RobotEncryptionKeyDisplayProvider />
      </ToasterOven>
    </div>
  );
}

/** Lies over everything: people load the deck meanwhile, and find the page as they left it, with what they entered. */
function Sleep(): ReactElement | null {
  // Drawn beside Screen and not instead of it. Swapping the two would unmount the pages and lose
  // their state.
  return useIsAsleep() ? <TouchscreenAsleep /> : null;
}

/** Draws nothing itself: what it has to tell are toasts. */
function Notices(): null {
  // These hooks sit in a component beneath ToasterOven, and a state change in them redraws only
  // this empty component, not the screen.
  useProtocolReceiptToast();
  useInterruptedUpdateToast();
  return null;
}
