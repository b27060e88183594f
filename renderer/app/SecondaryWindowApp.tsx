/*
 * Draws the single page that the window's path names, tied to the robot in that path if there is
 * one. If drawing fails, the window reports the error and asks to be closed, since it has no
 * navigation that could lead elsewhere.
 */
import { type ReactElement, type ReactNode, Suspense, useEffect } from 'react';
import { Navigate, Route, Routes, useMatch } from 'react-router';
import { MESSAGES } from '#contract/channels.ts';
import { useReportError } from '#core/analytics/crash-reports.ts';
import { appShellRemote } from '#core/bridge/remote.ts';
import { ErrorBoundary } from '#core/frame/ErrorBoundary.tsx';
import { LocalizationProvider } from '#core/frame/LocalizationProvider.tsx';
import { QueryCacheDevtools } from '#core/frame/QueryCacheDevtools.tsx';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { SECONDARY_ROUTES } from '../routes.tsx';
import styles from './SecondaryWindowApp.module.css';

/** A small window beside the main one: a single page, without navigation or notices. */
export function SecondaryWindowApp(): ReactElement {
  // The empty route for "/" is where unknown paths end. Without it, "*" would match "/" as well
  // and redirect it to itself. The language provider stands outside the boundary, and each page
  // waits for its code in a Suspense of its own.
  return (
    <LocalizationProvider>
      <ErrorBoundary Fallback={SecondaryWindowAppFallback}>
        <QueryCacheDevtools />
        <Routes>
          {SECONDARY_ROUTES.map(({ path, Component }) => (
            <Route
              key={path}
              path={path}
              element={
                <main className={styles.page}>
                  <HostProvider>
                    <Suspense>
                      <Component />
                    </Suspense>
                  </HostProvider>
                </main>
              }
            />
          ))}
          <Route path="/" element={null} />
          <Route path="*" element={<Navigate to="/" replace />} />
        </Routes>
      </ErrorBoundary>
    </LocalizationProvider>
  );
}

/** The camera's pages work with the robot that their path names; other pages have none. */
function HostProvider({ children }: { children: ReactNode }): ReactElement {
  // For /devices/otto/camera this gives "otto". A path outside /devices has no match, and the
  // provider gets null.
  const route = useMatch('/devices/:robotName/*');
  return <ApiHostProvider robotName={route?.params.robotName ?? null}>{children}</ApiHostProvider>;
}

function SecondaryWindowAppFallback({ error }: { error: Error }): null {
  // Stands before the closing effect, so that the report is set off first.
  useReportError(error);
  // Sending is a side effect and must not happen while drawing. The empty list keeps it to one
  // message for each mounting.
  useEffect(() => {
    appShellRemote.ipc.send(MESSAGES.closeSelf);
  }, []);
  return null;
}
