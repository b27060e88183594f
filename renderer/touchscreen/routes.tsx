/*
 * Maps each path of the touchscreen to the page component that fills it, and builds the element
 * for a given path. The table is the single source: the type of the allowed paths and the list of
 * them are both derived from its keys, so a new page needs an entry here and nothing else in this
 * module. Each import stands inside a function, so that a page's code is fetched when the lazy
 * page asks for it and not when this module loads.
 */
import type { ComponentType, ReactElement } from 'react';
import { lazyPage } from '#core/frame/lazy-page.ts';

/**
 * Every page gets these props, whether or not it uses them; the `satisfies` clause on the table
 * rejects a component that requires others.
 */
interface PageProps {
  /** Whether access control is on. */
  isTGSEnabled: boolean;
}

/** The touchscreen's pages. ":" marks a parameter of the path, which the page reads by itself. */
const PAGES = {
  '/account': lazyPage(() => import('./access/AdminHub.tsx'), 'AdminHub'),
  '/choose-language': lazyPage(() => import('./onboarding/ChooseLanguage.tsx'), 'ChooseLanguage'),
  '/dashboard': lazyPage(() => import('./dashboard/RobotDashboard.tsx'), 'RobotDashboard'),
  '/deck-configuration': lazyPage(
    () => import('./deck-configuration/DeckConfigurationEditor.tsx'),
    'DeckConfigurationEditor',
  ),
  '/emergency-stop': lazyPage(() => import('./onboarding/EstopSetupPage.tsx'), 'EstopSetupPage'),
  '/instruments': lazyPage(() => import('./instruments/InstrumentsDashboard.tsx'), 'InstrumentsDashboard'),
  '/instruments/:mount': lazyPage(() => import('./instruments/InstrumentDetail.tsx'), 'InstrumentDetail'),
  '/network-setup': lazyPage(() => import('./network/NetworkTypeMenu.tsx'), 'NetworkTypeMenu'),
  '/network-setup/ethernet': lazyPage(() => import('./network/EthernetSetupPage.tsx'), 'EthernetSetupPage'),
  '/network-setup/usb': lazyPage(() => import('./network/UsbSetupPage.tsx'), 'UsbSetupPage'),
  '/network-setup/wifi': lazyPage(() => import('./network/WifiSetupPage.tsx'), 'WifiSetupPage'),
  '/protocols': lazyPage(() => import('./protocols/list/ProtocolDashboard.tsx'), 'ProtocolDashboard'),
  '/protocols/:protocolId': lazyPage(
    () => import('./protocols/details/ProtocolDetails.tsx'),
    'ProtocolDetails',
  ),
  '/quick-transfer/new': lazyPage(
    () => import('../quick-transfer/wizard/QuickTransferFlow.tsx'),
    'QuickTransferFlow',
  ),
  '/quick-transfer/:quickTransferId': lazyPage(
    () => import('../quick-transfer/details/QuickTransferDetails.tsx'),
    'QuickTransferDetails',
  ),
  '/robot-settings': lazyPage(() => import('./robot-settings/RobotSettingsPage.tsx'), 'RobotSettingsPage'),
  '/robot-settings/rename-robot': lazyPage(
    () => import('./onboarding/RenameRobotPage.tsx'),
    'RenameRobotPage',
  ),
  '/robot-settings/update-robot': lazyPage(() => import('./update/UpdateRobot.tsx'), 'UpdateRobot'),
  '/robot-settings/update-robot-during-onboarding': lazyPage(
    () => import('./update/UpdateRobotDuringOnboarding.tsx'),
    'UpdateRobotDuringOnboarding',
  ),
  '/runs/:runId/run': lazyPage(() => import('./running/RunningProtocol.tsx'), 'RunningProtocol'),
  '/runs/:runId/setup': lazyPage(() => import('./run-setup/ProtocolSetup.tsx'), 'ProtocolSetup'),
  '/runs/:runId/summary': lazyPage(() => import('./running/RunSummary.tsx'), 'RunSummary'),
  '/run-loading': lazyPage(() => import('./run-setup/RunLoading.tsx'), 'RunLoading'),
  '/welcome': lazyPage(() => import('./onboarding/Welcome.tsx'), 'Welcome'),
} as const satisfies Record<string, ComponentType<PageProps>>;

/**
 * `as const satisfies` keeps the literal keys, so this is a union of the exact paths. A plain
 * `Record<string, …>` annotation would widen it to string, and misspelt paths would compile.
 */
export type OddRoutePath = keyof typeof PAGES;

/**
 * `Object.keys` is typed as string[], hence the cast. The paths come in the order in which the
 * table lists them.
 */
export const ODD_ROUTE_PATHS = Object.keys(PAGES) as OddRoutePath[];

export function getOnDeviceDisplayRouteElement(path: OddRoutePath, isTGSEnabled: boolean): ReactElement {
  // The annotation widens the page's own type to the one that all entries share, so one JSX
  // expression serves every path.
  const Page: ComponentType<PageProps> = PAGES[path];
  return <Page isTGSEnabled={isTGSEnabled} />;
}
