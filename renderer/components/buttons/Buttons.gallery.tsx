/*
 * Lays out the application's buttons on one gallery page, grouped into stories by kind. Each story
 * is a function that returns a row of samples with fixed texts, so that variants and states can be
 * compared side by side. None of the samples gets a click handler; the page is there for their
 * looks.
 */
import type { GalleryPage } from '../gallery/page.ts';
import { Box } from '../primitives/Box.tsx';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { AppTertiaryButton } from './AppTertiaryButton.tsx';
import { BasicButton } from './BasicButton.tsx';
import { EmptySelectorButton } from './EmptySelectorButton.tsx';
import { FlatButton } from './FlatButton.tsx';
import { FlatIconButton } from './FlatIconButton.tsx';
import { IconButton } from './IconButton.tsx';
import { LargeButton } from './LargeButton.tsx';
import { LARGE_BUTTON_TYPES, type LargeButtonType } from './large-button-types.ts';
import { NewIconButton } from './NewIconButton.tsx';
import { OutlineButton } from './OutlineButton.tsx';
import { PrimaryButton } from './PrimaryButton.tsx';
import { QuaternaryButton } from './QuaternaryButton.tsx';
import { SecondaryButton } from './SecondaryButton.tsx';
import { SubmitPrimaryButton } from './SubmitPrimaryButton.tsx';
import { TertiaryButton } from './TertiaryButton.tsx';

/**
 * Here satisfies checks the object against GalleryPage while the export keeps its own, narrower
 * type.
 */
export default {
  title: 'Buttons',
  stories: {
    // The plain button comes first as the measure for the two variants; the disabled one repeats
    // its text, so that only the state differs.
    Primary: () => (
      <LayoutBox gap="1rem">
        <PrimaryButton>Start setup</PrimaryButton>
        <PrimaryButton variant="alt">Not now</PrimaryButton>
        <PrimaryButton variant="warning">Delete protocol</PrimaryButton>
        <PrimaryButton disabled>Start setup</PrimaryButton>
      </LayoutBox>
    ),
    // The state is shown both as disabled and as aria-disabled because the two attributes differ
    // in HTML: the first takes a native button out of the tab order, the second only announces the
    // state. The last sample joins aria-disabled with isDangerous, so that both looks meet in one
    // button.
    Secondary: () => (
      <LayoutBox gap="1rem">
        <SecondaryButton>Run again</SecondaryButton>
        <SecondaryButton isDangerous>Cancel run</SecondaryButton>
        <SecondaryButton disabled>Run again</SecondaryButton>
        <SecondaryButton aria-disabled isDangerous>
          Cancel run
        </SecondaryButton>
      </LayoutBox>
    ),
    // Three looks, each enabled and then disabled in the same order, so the first sample pairs
    // with the fourth, the second with the fifth and the third with the sixth. Those without a
    // buttonType show the default.
    Tertiary: () => (
      <LayoutBox gap="1rem" alignItems="center">
        <TertiaryButton>Calibrate</TertiaryButton>
        <TertiaryButton buttonType="secondary">Calibrate</TertiaryButton>
        <TertiaryButton buttonType="white">Calibrate</TertiaryButton>
        <TertiaryButton disabled>Calibrate</TertiaryButton>
        <TertiaryButton buttonType="secondary" disabled>
          Calibrate
        </TertiaryButton>
        <TertiaryButton buttonType="white" disabled>
          Calibrate
        </TertiaryButton>
      </LayoutBox>
    ),
    'Small and text buttons': () => (
      <LayoutBox gap="1rem" alignItems="center">
        <QuaternaryButton>Select</QuaternaryButton>
        <QuaternaryButton disabled>Select</QuaternaryButton>
        <AppTertiaryButton>View results</AppTertiaryButton>
        <AppTertiaryButton disabled>View results</AppTertiaryButton>
        <BasicButton>Go back</BasicButton>
        <BasicButton underLine iconName="reset">
          Restore defaults
        </BasicButton>
        <BasicButton isDisabled iconName="reset">
          Restore defaults
        </BasicButton>
      </LayoutBox>
    ),
    // The samples come from the keys of LARGE_BUTTON_TYPES, so a type added there appears here by
    // itself, with its own name as text. Object.keys is typed as returning plain strings, hence
    // the cast. The alertStroke sample gets a red ground, while the boxes of the others have no
    // colour and let the grey of the row through. The two at the end show states: disabled, and
    // ariaDisabled, which can still be focused.
    Large: () => (
      <LayoutBox gap="1rem" flexWrap="wrap" padding="0.5rem" backgroundColor="#f3f3f3">
        {(Object.keys(LARGE_BUTTON_TYPES) as LargeButtonType[]).map(type => (
          <Box
            key={type}
            borderRadius="0.5rem"
            backgroundColor={type === 'alertStroke' ? '#de1b1b' : undefined}
          >
            <LargeButton width="15rem" buttonType={type} buttonText={type} iconName="play-round-corners" />
          </Box>
        ))}
        <LargeButton width="15rem" buttonText="disabled" iconName="play-round-corners" disabled />
        <LargeButton width="15rem" buttonType="stroke" buttonText="aria-disabled" ariaDisabled />
      </LayoutBox>
    ),
    'Icons only': () => (
      <LayoutBox gap="1rem" alignItems="center">
        <NewIconButton variant="primary" iconName="play" aria-label="play" />
        <NewIconButton variant="primary" iconName="play" size="sm" aria-label="play" />
        <NewIconButton variant="alert" iconName="close" aria-label="stop" />
        <IconButton iconName="play-circle" aria-label="play" />
        <IconButton iconName="pause" hasBackground aria-label="pause" />
        <IconButton iconName="pause" hasBackground disabled aria-label="pause" />
      </LayoutBox>
    ),
    'Empty selector': () => (
      <LayoutBox gap="1rem">
        <Box width="16rem">
          <EmptySelectorButton text="Add an adapter" iconName="plus" />
        </Box>
        <Box width="16rem" height="5rem">
          <EmptySelectorButton text="Add labware" textAlignment="middle" />
        </Box>
        <Box width="16rem">
          <EmptySelectorButton text="Add liquid" iconName="plus" disabled />
        </Box>
      </LayoutBox>
    ),
    'Submit input': () => (
      <LayoutBox gap="1rem" width="30rem">
        <SubmitPrimaryButton value="Connect" />
        <SubmitPrimaryButton value="Connect" disabled />
      </LayoutBox>
    ),
    // Flat and outline buttons appear on the page's own ground and again, inverted, on a dark one,
    // which is why the inner box has a colour. The icon button takes its icon through name, and
    // its title supplies words for a button that shows none.
    Legacy: () => (
      <LayoutBox gap="1rem" alignItems="center">
        <FlatButton>Cancel</FlatButton>
        <OutlineButton>Continue</OutlineButton>
        <OutlineButton disabled>Continue</OutlineButton>
        <Box width="2rem">
          <FlatIconButton name="close" title="Close" />
        </Box>
        <LayoutBox gap="1rem" padding="1rem" backgroundColor="#4a4a4a">
          <FlatButton inverted>Cancel</FlatButton>
          <OutlineButton inverted>Continue</OutlineButton>
        </LayoutBox>
      </LayoutBox>
    ),
  },
} satisfies GalleryPage;
