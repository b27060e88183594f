import type { ComponentType, ReactElement } from 'react';
import { lazyPage } from '#core/frame/lazy-page.ts';
import { TitlePage } from './TitlePage.tsx';

interface PageProps {
  /** Whether access control is on. */
  isTGSEnabled: boolean;
}

/** The touchscreen's pages. ":" marks a parameter of the path, which the page reads by itself. */
const PAGES = {
  '/account': lazyPage(() => import('./access/AdminHub.tsx'), 'AdminHub'),
  '/choose-language': () => <TitlePage title="app_settings:choose_your_language" />,
  '/dashboard': lazyPage(() => import('./dashboard/RobotDashboard.tsx'), 'RobotDashboard'),
  '/deck-configuration': lazyPage(
    () => import('./deck-configuration/DeckConfigurationEditor.tsx'),
    'DeckConfigurationEditor',
  ),
  '/emergency-stop': () => <TitlePage title="device_settings:estop" />,
  '/instruments': () => <TitlePage title="instruments" isTopLevel />,
  '/instruments/:mount': () => <TitlePage title="instruments" />,
  '/network-setup': () => <TitlePage title="device_settings:choose_network_type" />,
  '/network-setup/ethernet': () => <TitlePage title="device_settings:ethernet" />,
  '/network-setup/usb': () => <TitlePage title="device_settings:usb" />,
  '/network-setup/wifi': () => <TitlePage title="device_settings:wifi" />,
  '/protocols': lazyPage(() => import('./protocols/list/ProtocolDashboard.tsx'), 'ProtocolDashboard'),
  '/protocols/:protocolId': lazyPage(
    () => import('./protocols/details/ProtocolDetails.tsx'),
    'ProtocolDetails',
  ),
  '/quick-transfer/new': lazyPage(
    () => import('../quick-transfer/wizard/QuickTransferFlow.tsx'),
    'QuickTransferFlow',
  ),
  '/quick-transfer/:quickTransferId': () => <TitlePage title="quick_transfer" />,
  '/robot-settings': () => <TitlePage title="robot_settings" isTopLevel />,
  '/robot-settings/rename-robot': () => <TitlePage title="device_settings:rename_robot" />,
  '/robot-settings/update-robot': () => <TitlePage title="app_settings:software_update" />,
  '/robot-settings/update-robot-during-onboarding': () => <TitlePage title="app_settings:software_update" />,
  '/runs/:runId/run': () => <TitlePage title="run_details:status_running" />,
  '/runs/:runId/setup': () => <TitlePage title="protocol_setup:prepare_to_run" />,
  '/runs/:runId/summary': () => <TitlePage title="run_details:run_completed_splash" />,
  '/run-loading': () => <TitlePage title="run_details:loading_protocol" />,
  '/welcome': () => <TitlePage title="branded:welcome_title" />,
} as const satisfies Record<string, ComponentType<PageProps>>;

export type OddRoutePath = keyof typeof PAGES;

export const ODD_ROUTE_PATHS = Object.keys(PAGES) as OddRoutePath[];

export function getOnDeviceDisplayRouteElement(path: OddRoutePath, isTGSEnabled: boolean): ReactElement {
  const Page: ComponentType<PageProps> = PAGES[path];
  return <Page isTGSEnabled={isTGSEnabled} />;
}
