import { type ReactElement, Suspense } from 'react';
import { matchPath, Navigate, Route, Routes } from 'react-router';
import { getOnDeviceDisplaySettings } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { getOnDeviceDisplayRouteElement, ODD_ROUTE_PATHS } from '../routes.tsx';
import { PageFrame } from './PageFrame.tsx';

/** The page of the current path. */
export function OnDeviceDisplayAppRoutes({ isTGSEnabled }: { isTGSEnabled: boolean }): ReactElement {
  return (
    <PageFrame>
      {/* Out here, so that the page before stays until the code of the next one is there. */}
      <Suspense>
        <Routes>
          {ODD_ROUTE_PATHS.map(path => (
            <Route key={path} path={path} element={getOnDeviceDisplayRouteElement(path, isTGSEnabled)} />
          ))}
          <Route path="*" element={<WayIn />} />
        </Routes>
      </Suspense>
    </PageFrame>
  );
}

/** Leads to where the robot's first set-up was left, or to the dashboard. */
function WayIn(): ReactElement {
  const { unfinishedUnboxingFlowRoute: route } = useAppSelector(getOnDeviceDisplaySettings);
  const isPage = route !== null && ODD_ROUTE_PATHS.some(path => matchPath(path, route));
  return <Navigate to={isPage ? route : '/dashboard'} replace />;
}
