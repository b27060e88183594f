/*
 * Shows the touchscreen components in their variants, one story for each group. Components that
 * leave their state to the parent are wrapped in small helpers that hold it, so they can be tried
 * out by hand. The gesture hooks get a story that prints what they recognise.
 */
import { type ReactElement, useState } from 'react';
import { MemoryRouter } from 'react-router';
import type { GalleryPage } from '../gallery/page.ts';
import { Box } from '../primitives/Box.tsx';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { BackButton } from './BackButton.tsx';
import { MediumButton } from './MediumButton.tsx';
import { SmallButton } from './SmallButton.tsx';
import { TextOnlyButton } from './TextOnlyButton.tsx';
import { ToggleButton } from './ToggleButton.tsx';
import { TouchControlButton } from './TouchControlButton.tsx';
import { TouchInputField } from './TouchInputField.tsx';
import { TouchTextAreaField } from './TouchTextAreaField.tsx';
import { MEDIUM_BUTTON_TYPES, SMALL_BUTTON_TYPES } from './touch-button-types.ts';
import { useLongPress } from './useLongPress.ts';
import { useSwipe } from './useSwipe.ts';

/**
 * `Object.keys` returns plain strings, hence the cast. Listing the keys of the table means a newly
 * added type turns up in the gallery by itself.
 */
const mediumTypes = Object.keys(MEDIUM_BUTTON_TYPES) as (keyof typeof MEDIUM_BUTTON_TYPES)[];
const smallTypes = Object.keys(SMALL_BUTTON_TYPES) as (keyof typeof SMALL_BUTTON_TYPES)[];

/**
 * Holds the state that `ToggleButton` doesn't keep. It starts switched on, so the disabled one
 * shows how a locked switch looks in that position.
 */
function Switch({ disabled }: { disabled?: boolean }): ReactElement {
  const [isOn, setIsOn] = useState(true);
  return <ToggleButton label="Lights" toggledOn={isOn} disabled={disabled} onClick={() => setIsOn(!isOn)} />;
}

/**
 * Each use has its own selection, so the desktop row and the touchscreen row change independently.
 */
function StepSizes({ isOnDevice }: { isOnDevice: boolean }): ReactElement {
  // Holds the title of the chosen tile and has to match one of the keys below. After a tap on
  // "Medium" it is 'Medium', so that tile alone compares equal and 'Small' goes inactive.
  const [size, setSize] = useState('Small');
  // "Huge" stands outside the list because it can't be chosen; it also shows a tile without a
  // second line.
  return (
    <LayoutBox gap="0.5rem">
      {Object.entries({ Small: '0.1 mm', Medium: '1 mm', Large: '10 mm' }).map(([title, subText]) => (
        <TouchControlButton
          key={title}
          title={title}
          subText={subText}
          isActive={title === size}
          isOnDevice={isOnDevice}
          onClick={() => setSize(title)}
        />
      ))}
      <TouchControlButton title="Huge" isActive={false} isOnDevice={isOnDevice} disabled />
    </LayoutBox>
  );
}

/**
 * Each hook hands out a `ref` that has to sit on the element it watches.
 */
function Gestures(): ReactElement {
  const { ref, style, swipeType } = useSwipe();
  const longPress = useLongPress();
  // The swipe hook's `style` is spread first, so the padding and colour given here are kept
  // whatever it contains. `userSelect` is off so that holding doesn't select the text.
  return (
    <LayoutBox gap="1rem">
      <div ref={ref} style={{ ...style, padding: '2rem', backgroundColor: '#e1efff' }}>
        Swipe here: {swipeType || 'nothing yet'}
      </div>
      <div ref={longPress.ref} style={{ padding: '2rem', backgroundColor: '#e1efff', userSelect: 'none' }}>
        Hold here: {longPress.isLongPressed ? 'long pressed' : 'nothing yet'}
      </div>
    </LayoutBox>
  );
}

/**
 * `satisfies` checks the page against `GalleryPage` without widening its type. `BackButton` needs
 * the `MemoryRouter` because `useNavigate` throws outside a router, and a history in memory leaves
 * the gallery's own address alone. The errors of the fields are fixed texts: 700 against "1 to
 * 600" is marked because `error` is passed, not because the field compares the numbers.
 */
export default {
  title: 'Touchscreen',
  stories: {
    'Medium buttons': () => (
      <LayoutBox gap="1rem" flexWrap="wrap" padding="0.5rem" backgroundColor="#f3f3f3">
        {mediumTypes.map(type => (
          <MediumButton key={type} buttonText={type} buttonType={type} />
        ))}
        <MediumButton buttonText="With icon" iconName="restart" buttonType="secondary" />
        <MediumButton buttonText="Rounded" buttonCategory="rounded" />
        <MediumButton buttonText="Disabled" iconName="restart" disabled />
      </LayoutBox>
    ),
    'Small buttons': () => (
      <LayoutBox gap="1rem" flexWrap="wrap">
        {smallTypes.map(type => (
          <SmallButton key={type} buttonText={type} buttonType={type} />
        ))}
        <SmallButton buttonText="Run" iconName="play" iconPlacement="startIcon" buttonCategory="rounded" />
        <SmallButton buttonText="Deleting" iconName="qm-spinner" iconPlacement="endIcon" buttonType="alert" />
        <SmallButton buttonText="Disabled" disabled />
        <SmallButton buttonText="Looks disabled" ariaDisabled />
      </LayoutBox>
    ),
    'Other buttons': () => (
      <MemoryRouter>
        <LayoutBox gap="2rem" alignItems="center">
          <BackButton />
          <TextOnlyButton buttonText="Restore defaults" />
          <TextOnlyButton buttonText="Restore defaults" disabled />
          <Switch />
          <ToggleButton label="Off" toggledOn={false} />
          <Switch disabled />
        </LayoutBox>
      </MemoryRouter>
    ),
    'Control tiles': () => (
      <LayoutBox flexDirection="column" gap="1rem">
        <StepSizes isOnDevice={false} />
        <StepSizes isOnDevice />
      </LayoutBox>
    ),
    'Input fields': () => (
      <LayoutBox flexDirection="column" gap="2rem">
        <TouchInputField label="Robot name" defaultValue="Curie" caption="At most 17 characters" />
        <TouchInputField
          label="Wash time"
          size="medium"
          units="seconds"
          defaultValue="700"
          caption="1 to 600"
          error="This takes too long"
          accessory={<SmallButton buttonText="Reset" />}
        />
        <LayoutBox gap="2rem">
          <TouchInputField label="Password" type="password" defaultValue="secret" />
          <TouchInputField label="Volume" isIndeterminate readOnly units="µL" textAlign="center" />
          <TouchInputField label="Disabled" defaultValue="Curie" disabled units="µL" />
        </LayoutBox>
      </LayoutBox>
    ),
    'Text areas': () => (
      <LayoutBox gap="2rem" height="16rem">
        <Box flex="1">
          <TouchTextAreaField label="Note" placeholder="What have you done?" caption="For the log" />
        </Box>
        <Box flex="1">
          <TouchTextAreaField multiline label="Note" error="At least 10 characters" defaultValue="Moved" />
        </Box>
        <Box flex="1">
          <TouchTextAreaField multiline label="Note" disabled defaultValue="Plate changed" />
        </Box>
      </LayoutBox>
    ),
    Gestures,
  },
} satisfies GalleryPage;
