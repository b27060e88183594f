/*
 * Shows the list and tab components with sample data, one story for each kind of display. Small
 * helpers build what several stories or entries share: `row` makes table rows, while `Groups` and
 * `Sections` hold the state that their controlled components expect from a parent. The round tabs
 * stand in a MemoryRouter because NavLink works only within a router; its starting route makes the
 * Settings tab the active one.
 */
import { type ReactElement, useState } from 'react';
import { MemoryRouter } from 'react-router';
import type { RunTimeParameter } from '#definitions/protocol/types.ts';
import { RobotInfoLabel } from '../deck-labels/RobotInfoLabel.tsx';
import type { GalleryPage } from '../gallery/page.ts';
import { Icon } from '../icons/Icon.tsx';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import { InfoScreen } from './InfoScreen.tsx';
import { ListAccordion } from './ListAccordion.tsx';
import { ListButton } from './ListButton.tsx';
import { ListItem, type ListItemType } from './ListItem.tsx';
import { ListTable } from './ListTable.tsx';
import { ParametersTable } from './ParametersTable.tsx';
import { RoundTab } from './RoundTab.tsx';
import { StepGroup } from './StepGroup.tsx';
import { Tabs } from './Tabs.tsx';
import { TextListTableContent } from './TextListTableContent.tsx';

/**
 * The annotation checks that each entry is a valid type, not that the list is complete: a type
 * added to ListItemType compiles without being shown here. In the story only "default" gets an
 * `onClick`, so it alone is a keyboard-reachable button.
 */
const TYPES: ListItemType[] = [
  'default',
  'unavailable',
  'success',
  'warning',
  'error',
  'defaultOnColor',
  'successOnColor',
  'warningOnColor',
  'errorOnColor',
];

/**
 * Covers the different ways a table row can look: numbers with a range, a switch, a choice and a
 * file. The two entries with a description get an information button. The pipette has two choices,
 * few enough for the range column to spell them out instead of counting them.
 */
const PARAMETERS: RunTimeParameter[] = [
  { variableName: 'samples', displayName: 'Samples', type: 'int', default: 8, value: 8, min: 1, max: 96 },
  {
    variableName: 'volume',
    displayName: 'Volume',
    description: 'How much of the sample to take',
    type: 'float',
    default: 12.5,
    value: 12.5,
    min: 0.5,
    max: 20,
    suffix: 'µL',
  },
  { variableName: 'dry', displayName: 'Dry run', type: 'bool', default: false, value: false },
  {
    variableName: 'pipette',
    displayName: 'Pipette',
    type: 'str',
    default: 'p50',
    value: 'p50',
    choices: [
      { displayName: '50 µL', value: 'p50' },
      { displayName: '1000 µL', value: 'p1000' },
    ],
  },
  {
    variableName: 'csv',
    displayName: 'Cherry picking list',
    description: 'One row a well',
    type: 'csv_file',
  },
];

/**
 * Makes a row of a single cell, in which a ListItem holds label, name and state. The name has a
 * flex of 1 and takes the spare width, which moves the state to the end. The slot is the key, so
 * rows of one table need different slots.
 */
function row(slot: string, name: string, state: string): ReactElement {
  return (
    <tr key={slot}>
      <td>
        <ListItem type="default" padding="0.75rem" gap="1.5rem" alignItems="center">
          <RobotInfoLabel deckLabel={slot} />
          <StyledText desktopStyle="bodyDefaultRegular" oddStyle="bodyTextRegular" flex="1">
            {name}
          </StyledText>
          <StyledText desktopStyle="bodyDefaultRegular" oddStyle="bodyTextRegular">
            {state}
          </StyledText>
        </ListItem>
      </td>
    </tr>
  );
}

function Groups(): ReactElement {
  // The title of the open group, or an empty string when all are closed. One value for both groups
  // means that opening one closes the other.
  const [open, setOpen] = useState('Distribute');
  const common = (title: string) => ({
    title,
    isExpand: open === title,
    // With "Distribute" open, a click on "Transfer" stores "Transfer" and so closes the first
    // group; another click on "Transfer" stores the empty string.
    handleClick: () => setOpen(open === title ? '' : title),
    children: <StyledText padding="0.5rem">Aspirating 20 µL from well A1</StyledText>,
  });
  return (
    <LayoutBox flexDirection="column" gap="0.5rem" width="24rem">
      <StepGroup {...common('Distribute')} isActive subtitle="12 steps" titleColor="#893ba4" />
      <StepGroup
        {...common('Transfer')}
        isActive={false}
        subtitle="Steps 13 to 40"
        headerPrefixIcon={<Icon name="qm-alert" size="1rem" color="#941313" />}
        headerLeading={<Icon name="water" size="1rem" />}
        headerTrailing={<button type="button">Edit</button>}
      />
    </LayoutBox>
  );
}

function Sections(): ReactElement {
  // The text of a tab doubles as its identity here, so the texts must differ.
  const [active, setActive] = useState('Labware');
  const tab = (text: string) => ({ text, isActive: text === active, onClick: () => setActive(text) });
  // The camera tab takes the common properties and adds the disabled state with its reason, which
  // shows how a tab that can't be chosen explains itself.
  return (
    <Tabs
      tabs={[
        tab('Labware'),
        tab('Liquids'),
        { ...tab('Camera'), disabled: true, disabledReasonForTooltip: 'This robot has no camera' },
      ]}
    />
  );
}

/**
 * `satisfies` checks the page against GalleryPage without widening its inferred type.
 */
export default {
  title: 'Lists and tabs',
  stories: {
    'List items': () => (
      <LayoutBox flexDirection="column" gap="0.25rem">
        {TYPES.map(type => (
          <ListItem
            key={type}
            type={type}
            padding="0.75rem"
            onClick={type === 'default' ? () => {} : undefined}
          >
            {type}
          </ListItem>
        ))}
      </LayoutBox>
    ),
    'List buttons': () => (
      <LayoutBox flexDirection="column" gap="0.5rem">
        <ListButton type="noActive">
          Wi-Fi <Icon name="chevron-right" size="1.5rem" />
        </ListButton>
        <ListButton type="notConnected">Default offset missing</ListButton>
        <ListButton type="noActive" disabled>
          Disabled
        </ListButton>
      </LayoutBox>
    ),
    // Three headers that all have text bring the layout with a wide middle column.
    Table: () => (
      <ListTable headers={['Slot', 'Module', 'State']}>
        {row('C1', 'Temperature module', 'Connected')}
        {row('A1+B1', 'Thermocycler', 'Not connected')}
      </ListTable>
    ),
    'Table below a text': () => (
      <TextListTableContent header="Place these on the deck" listTableHeaders={['Location', 'Labware']}>
        {row('D1', '96 well plate', '')}
      </TextListTableContent>
    ),
    // The first accordion shows its own icon. The second is a warning, so the alert icon takes
    // that place, and its empty headers leave the table without a header row.
    Accordions: () => (
      <LayoutBox flexDirection="column" gap="0.5rem">
        <ListAccordion
          headerChild={<StyledText desktopStyle="bodyDefaultSemiBold">96 well plate</StyledText>}
          icon={<Icon name="reticle" size="1rem" />}
          tableHeaders={['Location', 'Offset type', 'Offset']}
        >
          {row('D1', 'Default', 'x 0.1')}
        </ListAccordion>
        <ListAccordion alertKind="warning" headerChild="Reservoir" tableHeaders={[]}>
          {row('D2', 'Missing', '')}
        </ListAccordion>
      </LayoutBox>
    ),
    // No `t` is passed, so the table falls back on its default translation. The file parameter
    // stands last in the sample but comes first in the table.
    Parameters: () => <ParametersTable runTimeParameters={PARAMETERS} />,
    'Step groups': Groups,
    Tabs: Sections,
    'Round tabs': () => (
      <MemoryRouter initialEntries={['/robots/settings']}>
        <LayoutBox gap="0.25rem">
          <RoundTab tabName="Calibration" to="/robots/calibration" />
          <RoundTab tabName="Settings" to="/robots/settings" />
          <RoundTab
            tabName="Camera"
            to="/robots/camera"
            disabled
            tabDisabledReason="This robot has no camera"
          />
        </LayoutBox>
      </MemoryRouter>
    ),
    'Info screens': () => (
      <LayoutBox gap="1rem">
        <InfoScreen content="No protocol runs yet" />
        <InfoScreen content="Loading image" subContent="This takes a moment" iconName="qm-spinner" />
      </LayoutBox>
    ),
  },
} satisfies GalleryPage;
