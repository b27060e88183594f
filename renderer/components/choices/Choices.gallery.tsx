/*
 * Shows the choice controls, chips and tags in their variants on one gallery page. The controls
 * keep no state of their own, so `Radios` and `Checkboxes` each hold a value and pass it back in,
 * which makes them respond to clicks. Chips and tags only display something and are written as
 * plain functions within the page.
 */
import { type ReactElement, useState } from 'react';
import type { GalleryPage } from '../gallery/page.ts';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { Checkbox } from './Checkbox.tsx';
import { CheckboxBasic } from './CheckboxBasic.tsx';
import { CheckboxField } from './CheckboxField.tsx';
import { CHIP_TYPES, Chip, type ChipType } from './Chip.tsx';
import { RadioButton } from './RadioButton.tsx';
import { Tag } from './Tag.tsx';

/**
 * `Object.keys` is typed as returning plain strings, hence the cast. A type added to `CHIP_TYPES`
 * turns up in both rows of chips by itself.
 */
const chipTypes = Object.keys(CHIP_TYPES) as ChipType[];
/**
 * For examples whose state is fixed: `onChange` is a required prop, and there is nothing to
 * update.
 */
const nothing = () => {};

function Radios(): ReactElement {
  // One value for the whole group, so choosing a card deselects the one before it.
  const [chosen, setChosen] = useState('water');
  // Gives a card the props that tie it to the group. With `water` chosen, `select('ethanol')`
  // yields `isSelected: false`, and a press on that card makes it true at the next render.
  const select = (value: string) => ({
    buttonValue: value,
    isSelected: chosen === value,
    // Uses the value it was made with and not the event, so it works the same for each card.
    onChange: () => setChosen(value),
  });
  // The sub-label goes below the name with `align: 'vertical'` and beside it without `align`, as
  // for the left mount. The last two cards stand outside the group and show both ways of
  // disabling; one of them is also fixed as selected.
  return (
    <LayoutBox flexDirection="column" gap="0.5rem" width="24rem">
      <RadioButton buttonLabel="Water" {...select('water')} />
      <RadioButton buttonLabel="Ethanol" iconName="water" {...select('ethanol')} largeDesktopBorderRadius />
      <RadioButton
        buttonLabel="Glycerol, 50 percent, in a solution with a rather long name"
        buttonSubLabel={{ label: 'Volatile; needs slow movements', align: 'vertical' }}
        {...select('glycerol')}
        largeDesktopBorderRadius
      />
      <RadioButton
        buttonLabel="Left mount"
        buttonSubLabel={{ label: 'P300' }}
        tagText="A1"
        {...select('left')}
        radioButtonType="small"
      />
      <RadioButton buttonLabel="Not available" buttonValue="none" onChange={nothing} disabled />
      <RadioButton buttonLabel="Not now" buttonValue="later" onChange={nothing} ariaDisabled isSelected />
    </LayoutBox>
  );
}

function Checkboxes(): ReactElement {
  // A single flag drives all the live boxes. Some receive it negated, so a ticked and an unticked
  // one stand side by side and swap on each click.
  const [isChecked, setIsChecked] = useState(true);
  const toggle = () => setIsChecked(!isChecked);
  // The half-ticked boxes have a fixed state: clicking a live one flips its neighbours but leaves
  // it half ticked. The dark box gives the `onColor` variants the kind of background they are made
  // for.
  return (
    <LayoutBox flexDirection="column" gap="1rem">
      <LayoutBox gap="1rem">
        <Checkbox isChecked={isChecked} labelText="Pre-wet tip" onChange={toggle} />
        <Checkbox isChecked={!isChecked} labelText="Touch tip" type="neutral" onChange={toggle} />
        <Checkbox isChecked labelText="Air gap" disabled onChange={nothing} />
        <Checkbox isChecked={false} labelText="Air gap" disabled onChange={nothing} />
      </LayoutBox>
      <LayoutBox gap="1rem">
        <CheckboxBasic checked={isChecked} onChange={toggle} />
        <CheckboxBasic checked={!isChecked} onChange={toggle} />
        <CheckboxBasic checked="indeterminate" onChange={toggle} />
        <CheckboxBasic checked disabled onChange={nothing} />
        <CheckboxBasic checked={false} disabled onChange={nothing} />
        <CheckboxBasic checked="indeterminate" disabled onChange={nothing} />
        <LayoutBox gap="1rem" padding="0.5rem" backgroundColor="#39495b">
          <CheckboxBasic onColor checked={isChecked} onChange={toggle} />
          <CheckboxBasic onColor checked={!isChecked} onChange={toggle} />
          <CheckboxBasic onColor checked="indeterminate" onChange={toggle} />
          <CheckboxBasic onColor checked disabled onChange={nothing} />
          <CheckboxBasic onColor checked={false} disabled onChange={nothing} />
        </LayoutBox>
      </LayoutBox>
      <LayoutBox gap="1rem">
        <CheckboxField label="Pipette offsets" value={isChecked} onChange={toggle} />
        <CheckboxField label="Gripper offset" value={!isChecked} onChange={toggle} />
        <CheckboxField label="All of them" isIndeterminate onChange={toggle} />
      </LayoutBox>
    </LayoutBox>
  );
}

/**
 * The keys under `stories` name the examples, and `satisfies` checks the page against
 * `GalleryPage` without widening its type.
 */
export default {
  title: 'Choices, chips and tags',
  stories: {
    'Radio buttons': Radios,
    Checkboxes,
    // The first row uses the icon that belongs to each type, the second replaces it with a
    // blinking dot in the small size, and the third drops the background or the icon.
    Chips: () => (
      <LayoutBox flexDirection="column" gap="1rem" alignItems="flex-start">
        <LayoutBox gap="1rem">
          {chipTypes.map(type => (
            <Chip key={type} type={type} text={type} />
          ))}
        </LayoutBox>
        <LayoutBox gap="1rem">
          {chipTypes.map(type => (
            <Chip
              key={type}
              type={type}
              text={type}
              iconName="connection-status"
              chipSize="small"
              pulseIcon
            />
          ))}
        </LayoutBox>
        <LayoutBox gap="1rem">
          <Chip type="success" text="Connected" background={false} />
          <Chip type="neutral" text="Not connected" hasIcon={false} />
        </LayoutBox>
      </LayoutBox>
    ),
    // The grey background lets the edges of light tags stand out. Tags with `iconName` also pass
    // `iconPosition`, since the icon needs both, whereas `liquidIcon` works alone.
    Tags: () => (
      <LayoutBox gap="1rem" padding="0.5rem" backgroundColor="#e9e9e9">
        <Tag type="default" text="A1" />
        <Tag type="interactive" text="Slot D3" iconName="information" iconPosition="right" />
        <Tag type="branded" text="Custom" iconName="check-decagram" iconPosition="left" />
        <Tag type="onColor" text="8" />
        <Tag type="zevo" text="RU-3" shrinkToContent />
        <Tag type="default" text="Buffer" liquidIcon={{ color: '#50d5ff', size: 'xSmall' }} />
      </LayoutBox>
    ),
  },
} satisfies GalleryPage;
