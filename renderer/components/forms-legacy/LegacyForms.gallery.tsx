/*
 * Defines a gallery page for the older form controls in their various states. The controls take
 * their value from outside, so small components here hold it in React state and pass it back after
 * a change. The input fields need no such holder, as their samples are static.
 */
import { type ReactElement, useState } from 'react';
import type { GalleryPage } from '../gallery/page.ts';
import { Box } from '../primitives/Box.tsx';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { DeprecatedCheckboxField } from './DeprecatedCheckboxField.tsx';
import { LegacyInputField } from './LegacyInputField.tsx';
import { RadioGroup, type RadioGroupProps } from './RadioGroup.tsx';
import { SelectField } from './SelectField.tsx';

const SHAPES = [
  { name: 'Circular', value: 'circular' },
  { name: 'Rectangular', value: 'rectangular' },
];

/**
 * The options and the change handler are left out of the props because this component supplies
 * them. Each use has its own state, so the three groups on the page change independently.
 */
function Radios(props: Omit<RadioGroupProps, 'options' | 'onChange'>): ReactElement {
  const [value, setValue] = useState('circular');
  return (
    <RadioGroup {...props} options={SHAPES} value={value} onChange={event => setValue(event.target.value)} />
  );
}

function Checkboxes(): ReactElement {
  const [isChecked, setIsChecked] = useState(true);
  // Ignores the event and flips the state, so a click on the indeterminate box changes the other
  // two that read it. That box keeps a fixed value, and the disabled one, given none, stays
  // unchecked.
  const common = { label: 'Show password', onChange: () => setIsChecked(!isChecked) };
  return (
    <LayoutBox gap="2rem">
      <DeprecatedCheckboxField {...common} value={isChecked} />
      <DeprecatedCheckboxField {...common} isIndeterminate value />
      <DeprecatedCheckboxField {...common} value={isChecked} error="Required" />
      <DeprecatedCheckboxField {...common} disabled />
    </LayoutBox>
  );
}

function Selects(): ReactElement {
  // Null stands for no choice yet. The three selects share this state, so picking in one updates
  // them all.
  const [security, setSecurity] = useState<string | null>(null);
  // Covers groups with and without a heading, a label too long for the width and an option that
  // cannot be chosen.
  const common = {
    name: 'security',
    placeholder: 'Choose a security type',
    options: [
      { options: [{ value: 'none', label: 'None' }] },
      { options: [{ value: 'wpa-psk', label: 'WPA2 Personal' }] },
      {
        label: 'Enterprise',
        options: [
          { value: 'peap', label: 'PEAP with a name that is far too long for the select' },
          { value: 'ttls', label: 'TTLS', isDisabled: true },
        ],
      },
    ],
    value: security,
    // The first argument is not needed, since the selects share one state.
    onValueChange: (_: string, value: string) => setSecurity(value),
  };
  return (
    <LayoutBox gap="2rem" minHeight="11rem">
      <Box width="16rem">
        <SelectField {...common} caption="As the network asks for it" />
      </Box>
      <Box width="16rem">
        <SelectField {...common} error="Required" />
      </Box>
      <Box width="16rem">
        <SelectField {...common} disabled />
      </Box>
    </LayoutBox>
  );
}

/**
 * Selects and Checkboxes are listed in shorthand, so their function names serve as the story
 * names.
 */
export default {
  title: 'Forms, legacy',
  stories: {
    'Input fields': () => (
      <LayoutBox gap="2rem">
        <LegacyInputField label="User name" caption="Of the network" secondaryCaption="optional" />
        <LegacyInputField label="Height" error="Must be a number" units="mm" value="12" readOnly />
        <LegacyInputField disabled placeholder="No label" />
      </LayoutBox>
    ),
    Selects,
    Checkboxes,
    'Radio groups': () => (
      <LayoutBox flexDirection="column" gap="1rem">
        <Radios />
        <Radios inline useBlueChecked />
        <Radios inline error="Required" />
      </LayoutBox>
    ),
  },
} satisfies GalleryPage;
