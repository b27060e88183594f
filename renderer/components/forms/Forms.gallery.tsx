/*
 * Fills a gallery page with examples of the form controls in their various looks and states.
 * Controls that take their value from outside sit in small wrapper components that hold it in
 * React state, so that they respond when tried out. The text fields go without a wrapper, since
 * `defaultValue` leaves the text to the browser's own input. The default export ties each example
 * to the title it is listed under.
 */
import { type ComponentProps, type ReactElement, useState } from 'react';
import type { GalleryPage } from '../gallery/page.ts';
import { Icon } from '../icons/Icon.tsx';
import { Box } from '../primitives/Box.tsx';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { DropdownMenu, type DropdownOption } from './DropdownMenu.tsx';
import { InputField } from './InputField.tsx';
import { SelectField } from './SelectField.tsx';
import { Slider } from './Slider.tsx';
import { TextAreaField } from './TextAreaField.tsx';
import { ToggleGroup } from './ToggleGroup.tsx';

/**
 * The name doubles as the value, so two languages must not share a name.
 */
const LANGUAGES: DropdownOption[] = ['English', 'Deutsch', 'Dansk', 'Español', 'Français', '中文'].map(
  name => ({
    name,
    value: name,
  }),
);

/**
 * Each entry tries a different row: a swatch with a second line, a name too long for its line, a
 * deck label beside another name, a deck label equal to the name, and a disabled option that still
 * has a tooltip.
 */
const LABWARE: DropdownOption[] = [
  { name: 'Water', value: 'water', liquidColor: '#006cfa', subtext: '3 wells' },
  { name: 'Master mix with a name that is too long for one line', value: 'mix', liquidColor: '#9e39a8' },
  { name: 'Reservoir', value: 'c1', deckLabel: 'C1', tooltipText: 'Holds the wash buffer' },
  { name: 'D2', value: 'd2', deckLabel: 'D2' },
  { name: 'Tip rack', value: 'tips', disabled: true, tooltipText: 'No tips left' },
];

/**
 * Keeps the chosen value for DropdownMenu, which has no state for it. The remaining props pass
 * through, so an example names only what it wants to show.
 */
function Dropdown({
  filterOptions,
  ...props
}: Omit<ComponentProps<typeof DropdownMenu>, 'currentOption' | 'onClick'>): ReactElement {
  // Starts on the first option. An empty list gives undefined here, which the optional access
  // allows.
  const [value, setValue] = useState(filterOptions[0]?.value);
  const currentOption = filterOptions.find(option => option.value === value) ?? { name: 'None', value: '' };
  return (
    <DropdownMenu {...props} filterOptions={filterOptions} currentOption={currentOption} onClick={setValue} />
  );
}

/**
 * Both sliders share one state, so moving either moves the other. The second goes without a label
 * and a `min`, and takes the small type and its own background.
 */
function Sliders(): ReactElement {
  const [value, setValue] = useState(40);
  return (
    <LayoutBox gap="2rem">
      <Slider label="Pump power" value={value} adjustValue={setValue} min={0} />
      <Slider value={value} adjustValue={setValue} type="small" backgroundColor="#dedede" />
    </LayoutBox>
  );
}

function Views(): ReactElement {
  // Holds the text of the chosen side, so it must be spelled exactly like `leftText` or
  // `rightText`. It starts on the right one.
  const [view, setView] = useState('Map view');
  return (
    <ToggleGroup
      leftText="List view"
      rightText="Map view"
      leftClick={() => setView('List view')}
      rightClick={() => setView('Map view')}
      selectedValue={view}
    />
  );
}

/**
 * Three cases: a flat list without search and with one disabled option, a grouped list with a
 * caption, and a disabled field without options. The grouped list also has options that give no
 * label and a group that gives no heading.
 */
function Selects(): ReactElement {
  const [channel, setChannel] = useState('stable');
  // Null means that nothing is chosen yet, so the field starts on its placeholder.
  const [network, setNetwork] = useState<string | null>(null);
  return (
    <LayoutBox gap="2rem">
      <SelectField
        name="channel"
        title="Channel"
        width="10rem"
        isSearchable={false}
        options={[
          { value: 'stable', label: 'Stable' },
          { value: 'beta', label: 'Beta' },
          { value: 'alpha', label: 'Alpha', isDisabled: true },
        ]}
        value={channel}
        onValueChange={(_, value) => setChannel(value)}
      />
      <SelectField
        name="network"
        title="Network"
        width="16rem"
        placeholder="Choose a network"
        caption="Networks that the robot sees"
        options={[
          {
            label: 'Networks',
            options: [{ value: 'Laboratory' }, { value: 'The guest network on the third floor' }],
          },
          { options: [{ value: 'other', label: 'Join another network' }] },
        ]}
        value={network}
        onValueChange={(_, value) => setNetwork(value)}
      />
      <SelectField name="off" title="Disabled" width="10rem" disabled options={[]} value={null} />
    </LayoutBox>
  );
}

/**
 * `satisfies` checks the page against GalleryPage without widening its type. The input fields are
 * written as keyed elements in an array, and the wrapping box reuses each element's key. The error
 * beside the temperature is fixed text: it stays whatever is typed, and it stands together with
 * the caption to show that both lines fit.
 */
export default {
  title: 'Forms',
  stories: {
    'Input fields': () => (
      <LayoutBox gap="2rem" flexWrap="wrap">
        {[
          <InputField key="1" title="Robot name" defaultValue="Curie" caption="At most 17 characters" />,
          <InputField
            key="2"
            title="Temperature"
            tooltipText="Of the plate, not of the lid"
            defaultValue="120"
            units="°C"
            caption="4 to 95"
            error="Value out of range"
          />,
          <InputField key="3" title="Volume" isIndeterminate readOnly units="µL" size="small" />,
          <InputField
            key="4"
            placeholder="Search robots"
            size="medium"
            leftElement={<Icon name="search" size="1rem" />}
            rightElement={<button type="button">Clear</button>}
          />,
          <InputField key="5" title="Serial number" defaultValue="VA2-0042" disabled units="no." />,
        ].map(field => (
          <Box key={field.key} width="16rem">
            {field}
          </Box>
        ))}
      </LayoutBox>
    ),
    'Text areas': () => (
      <LayoutBox gap="2rem" height="9rem">
        <Box flex="1">
          <TextAreaField
            label="Note"
            tooltipText="Part of the audit log"
            placeholder="Why?"
            caption="Optional"
          />
        </Box>
        <LayoutBox flex="1">
          <TextAreaField multiline label="Note" defaultValue="Moved" error="At least 10 characters" />
        </LayoutBox>
        <Box flex="1">
          <TextAreaField label="Note" defaultValue="Plate changed" disabled />
        </Box>
      </LayoutBox>
    ),
    // Shows both dropdown types, the error and disabled looks and an empty list. The example at
    // the window's edge, further down, has 40 options to give the menu more rows than it can
    // easily place; there the names count from 1 and the values from 0, so 'Well 1' has the value
    // '0'.
    Dropdowns: () => (
      <LayoutBox gap="2rem" alignItems="flex-start">
        <Dropdown title="Language" filterOptions={LANGUAGES} />
        <Dropdown
          title="Contents"
          tooltipText="What stands on the deck"
          width="14rem"
          dropdownType="neutral"
          caption="Of the first step"
          filterOptions={LABWARE}
        />
        <Dropdown title="With an error" error="Choose one" filterOptions={LANGUAGES} />
        <Dropdown title="Disabled" disabled filterOptions={LANGUAGES} />
        <Dropdown title="Without options" filterOptions={[]} />
      </LayoutBox>
    ),
    Selects,
    Sliders,
    'Toggle group': Views,
    "Dropdown at the window's edge": () => (
      <Box paddingTop="16rem">
        <Dropdown
          filterOptions={Array.from({ length: 40 }, (_, index) => ({
            name: `Well ${index + 1}`,
            value: `${index}`,
          }))}
        />
      </Box>
    ),
  },
} satisfies GalleryPage;
