/*
 * Draws the tab bar of a protocol's page and defines which tabs exist. The chosen tab is held by
 * the parent: a tap reports the option through setCurrentOption, and the bar changes when
 * currentOption comes back changed.
 */
import type { ReactElement } from 'react';
import { Tabs } from '#components/lists/Tabs.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

/**
 * The order here is the default order of the tabs. Each entry is also a translation key in
 * protocol_details and a member of the type below.
 */
export const PROTOCOL_DETAILS_TABS = [
  'summary',
  'parameters',
  'hardware',
  'labware',
  'liquids',
  'deck',
] as const;

export type ProtocolDetailsTab = (typeof PROTOCOL_DETAILS_TABS)[number];

interface ProtocolSectionTabsProps {
  options?: readonly ProtocolDetailsTab[];
  currentOption: ProtocolDetailsTab;
  setCurrentOption: (option: ProtocolDetailsTab) => void;
}

export function ProtocolSectionTabs({
  options = PROTOCOL_DETAILS_TABS,
  currentOption,
  setCurrentOption,
}: ProtocolSectionTabsProps): ReactElement {
  const { t } = useTranslation('protocol_details');
  return (
    <Tabs
      tabs={options.map(option => ({
        text: formatText(t(option), 'capitalize'),
        isActive: option === currentOption,
        onClick: () => setCurrentOption(option),
      }))}
    />
  );
}
