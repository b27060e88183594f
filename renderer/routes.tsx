import { lazyPage } from '#core/frame/lazy-page.ts';
import type { RouteEntry } from '#core/frame/route-entry.ts';

/** The pages of the main window. Those with a `navLinkTo` are listed in the navigation bar, in this order. */
export const DESKTOP_ROUTES: readonly RouteEntry[] = [
  {
    name: 'protocols',
    path: '/protocols',
    navLinkTo: '/protocols',
    Component: lazyPage(() => import('./protocols/list/ProtocolsLanding.tsx'), 'ProtocolsLanding'),
  },
  {
    name: 'Protocol Details',
    path: '/protocols/:protocolKey',
    Component: lazyPage(() => import('./protocols/details/ProtocolDetails.tsx'), 'ProtocolDetails'),
  },
  {
    name: 'Visualization',
    path: '/protocols/:protocolKey/visualization',
    Component: lazyPage(
      () => import('./commands/visualization/ProtocolVisualization.tsx'),
      'ProtocolVisualization',
    ),
  },
  {
    name: 'labware',
    path: '/labware',
    navLinkTo: '/labware',
    Component: lazyPage(() => import('./labware/LabwareLanding.tsx'), 'LabwareLanding'),
  },
  {
    name: 'devices',
    path: '/devices',
    navLinkTo: '/devices',
    Component: lazyPage(() => import('./devices/robot-list/DevicesLanding.tsx'), 'DevicesLanding'),
  },
  {
    name: 'Device',
    path: '/devices/:robotName/:deviceDetailsTab?',
    Component: lazyPage(() => import('./devices/robot-page/DeviceDetails.tsx'), 'DeviceDetails'),
  },
  {
    name: 'Robot Settings',
    path: '/devices/:robotName/robot-settings/:robotSettingsTab?',
    Component: lazyPage(() => import('./robot-settings/RobotSettings.tsx'), 'RobotSettings'),
  },
  {
    name: 'Visualization',
    path: '/devices/:robotName/protocol-runs/:runId/:runCreatedAtTimestamp/:protocolKey/visualization',
    Component: lazyPage(
      () => import('./commands/visualization/ProtocolVisualization.tsx'),
      'ProtocolVisualization',
    ),
  },
  {
    name: 'Run Details',
    path: '/devices/:robotName/protocol-runs/:runId/:protocolRunDetailsTab?',
    Component: lazyPage(() => import('./runs/page/ProtocolRunDetails.tsx'), 'ProtocolRunDetails'),
  },
  {
    name: 'App Settings',
    path: '/app-settings/:appSettingsTab?',
    Component: lazyPage(() => import('#core/settings/AppSettings.tsx'), 'AppSettings'),
  },
];

/** The pages of the small windows that the main process opens beside the main one. */
export const SECONDARY_ROUTES: readonly RouteEntry[] = [
  {
    name: 'Camera Stream',
    path: '/devices/:robotName/camera-stream',
    Component: lazyPage(() => import('./runs/camera/LivestreamViewer.tsx'), 'LivestreamViewer'),
  },
  {
    name: 'Camera Photo',
    path: '/devices/:robotName/camera-photo',
    Component: lazyPage(() => import('./runs/camera/CameraPhotoViewer.tsx'), 'CameraPhotoViewer'),
  },
  {
    name: 'Step Detail Viewer',
    path: '/protocols/:protocolKey/visualization',
    Component: lazyPage(
      () => import('./commands/visualization/viewer/StepDetailViewer.tsx'),
      'StepDetailViewer',
    ),
  },
];
