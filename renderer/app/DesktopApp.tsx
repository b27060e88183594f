/*
 * Builds the main window from nested providers, with the navigation bar and the routed pages
 * inside them. Errors are caught at two levels: a failing page or takeover is replaced alone,
 * while a failure elsewhere inside the outer boundary replaces all that this boundary holds. The
 * hooks at the top run outside both levels, and so keep working when a fallback is shown.
 */
import { type ReactElement, Suspense, useEffect, useState } from 'react';
import { Navigate, Route, Routes, useLocation } from 'react-router';
import { DocumentationRequiredModalContext } from '#core/access/documentation-dialogs.ts';
import { InsufficientPermissionsToasts } from '#core/access/permissions.ts';
import { useAccessTokenRefresh } from '#core/access/token-refresh.ts';
import { useReportError } from '#core/analytics/crash-reports.ts';
import { Alerts } from '#core/frame/Alerts.tsx';
import { ErrorBoundary } from '#core/frame/ErrorBoundary.tsx';
import { EmergencyStopContext } from '#core/frame/emergency-stop-context.ts';
import { LocalizationProvider } from '#core/frame/LocalizationProvider.tsx';
import { ModalHost } from '#core/frame/modals.tsx';
import { Navbar } from '#core/frame/Navbar.tsx';
import { PageFrame } from '#core/frame/PageFrame.tsx';
import { TopPortalRoot } from '#core/frame/portals.tsx';
import { QueryCacheDevtools } from '#core/frame/QueryCacheDevtools.tsx';
import { SystemLanguagePreferenceModal } from '#core/frame/SystemLanguagePreferenceModal.tsx';
import { ToasterOven } from '#core/frame/ToasterOven.tsx';
import { DESKTOP_DIALOGS_ON_DEMAND, loadDesktopDialogs } from '../access/desktop-dialogs-on-demand.ts';
import { useRestartStatusWatcher } from '../devices/restart-watcher.ts';
import { RobotUpdateProvider } from '../robot-settings/update/RobotUpdateProvider.tsx';
import { DESKTOP_ROUTES } from '../routes.tsx';
import styles from './DesktopApp.module.css';
import { DesktopAppFallback, PageFallback } from './DesktopAppFallback.tsx';
import { RobotControlTakeover } from './RobotControlTakeover.tsx';

/** By then the first page stands. Later on a dialog has to open at once, or a second press would meet the same button. */
const DIALOGS_DELAY_MS = 1000;

/** The main window: the navigation bar, and beside it the page of the current path. */
export function DesktopApp(): ReactElement {
  // Both hooks run above the providers drawn below, so they cannot use the contexts that those
  // provide.
  useAccessTokenRefresh();
  useRestartStatusWatcher();
  // Loads the code of the dialogs ahead of need, once for each mounting. If the window's content
  // goes within the 1000 ms, the cleanup stops the timer and nothing is loaded.
  useEffect(() => {
    const timer = setTimeout(() => void loadDesktopDialogs(), DIALOGS_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  // Kept above the routes, so that a dismissal outlasts a change of page. The context hands it to
  // the pages and to the takeover, but not to the navigation bar or the modal host, which stand
  // outside it.
  const [isEmergencyStopModalDismissed, setIsEmergencyStopModalDismissed] = useState(false);

  // The order of nesting matters. The providers for language, dialogs, updates and toasts stand
  // outside the error boundary, so they survive a failure and still serve the fallback, whose
  // texts are translated.
  return (
    <LocalizationProvider>
      <TopPortalRoot />
      <DocumentationRequiredModalContext value={DESKTOP_DIALOGS_ON_DEMAND}>
        <RobotUpdateProvider>
          <ToasterOven>
            <InsufficientPermissionsToasts />
            <ErrorBoundary Fallback={DesktopAppFallback}>
              <QueryCacheDevtools />
              <SystemLanguagePreferenceModal />
              <Navbar routes={DESKTOP_ROUTES} />
              <EmergencyStopContext
                value={{ isEmergencyStopModalDismissed, setIsEmergencyStopModalDismissed }}
              >
                <div className={styles.pages}>
                  <Alerts>
                    <Pages />
                  </Alerts>
                </div>
              </EmergencyStopContext>
              <ModalHost />
            </ErrorBoundary>
          </ToasterOven>
        </RobotUpdateProvider>
      </DocumentationRequiredModalContext>
    </LocalizationProvider>
  );
}

/** Any device on the network can call itself a robot. Where its answers make no sense, all other pages stay. */
function Pages(): ReactElement {
  // Serves as reset key for the boundaries below. It is the actual path and not the route's
  // pattern, so going from one robot to another on the same route gives a failed page a new try.
  const { pathname } = useLocation();
  // Each page has a boundary of its own, and the takeover has another, so that one can fail
  // without taking the other along. A path that no route matches leads to the protocols, and
  // replacing the entry keeps the back button from returning to it.
  return (
    // Out here, so that the page before stays until the code of the next one is there.
    <Suspense>
      <Routes>
        {DESKTOP_ROUTES.map(({ path, Component }) => (
          <Route
            key={path}
            path={path}
            element={
              <ErrorBoundary Fallback={PageFallback} resetKey={pathname}>
                <PageFrame path={path}>
                  <Component />
                </PageFrame>
              </ErrorBoundary>
            }
          />
        ))}
        <Route path="*" element={<Navigate to="/protocols" replace />} />
      </Routes>
      <ErrorBoundary Fallback={Nothing} resetKey={pathname}>
        <RobotControlTakeover />
      </ErrorBoundary>
    </Suspense>
  );
}

/**
 * Draws nothing in place of a failed takeover, so the page beneath stays usable. The report is
 * then the sole sign of the failure.
 */
function Nothing({ error }: { error: Error }): null {
  useReportError(error);
  return null;
}
