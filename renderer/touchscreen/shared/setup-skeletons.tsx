import type { ReactElement } from 'react';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { Skeleton } from '#components/status/Skeleton.tsx';
import { BORDERS, COLORS } from '#components/styles/tokens.ts';

/**
 * The same for each block whatever its own width, so that narrow and wide ones share one scale of
 * background.
 */
const BACKGROUND_SIZE = '99rem';
/**
 * Five rows of 5.5rem with four gaps of 0.5rem make a list 29.5rem high.
 */
const STEP_COUNT = 5;

export function ProtocolSetupTitleSkeleton(): ReactElement {
  return (
    <LayoutBox flexDirection="column" gap="0.5rem" width="100%">
      <Skeleton height="2.25rem" width="12rem" backgroundSize={BACKGROUND_SIZE} />
      <Skeleton height="2.25rem" width="100%" backgroundSize={BACKGROUND_SIZE} />
    </LayoutBox>
  );
}

export function ProtocolSetupHeaderButtonSkeleton(): ReactElement {
  return (
    <Skeleton
      height="6.25rem"
      width="6.25rem"
      borderRadius={BORDERS.radius.full}
      backgroundSize={BACKGROUND_SIZE}
    />
  );
}

/**
 * Doesn't shrink, because the title beside it asks for the full width and would otherwise squeeze
 * the round buttons.
 */
export function ProtocolSetupButtonsSkeleton(): ReactElement {
  return (
    <LayoutBox gap="1.5rem" flex="none">
      <ProtocolSetupHeaderButtonSkeleton />
      <ProtocolSetupHeaderButtonSkeleton />
    </LayoutBox>
  );
}

export function SetupSkeleton(): ReactElement {
  return <Skeleton height="5.5rem" width="100%" backgroundSize={BACKGROUND_SIZE} />;
}

/** Stands for the list of what has to be set up. */
export function ProtocolSetupStepSkeleton(): ReactElement {
  return (
    <LayoutBox flexDirection="column" gap="0.5rem" width="100%">
      {Array.from({ length: STEP_COUNT }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: they are all the same
        <SetupSkeleton key={index} />
      ))}
    </LayoutBox>
  );
}

/** Covers the screen while a run is on its way. */
export function ProtocolSetupFullSkeleton(): ReactElement {
  // Fixed to the window and opaque, so it hides the page beneath wherever it is rendered. Whatever
  // is too tall for the screen is cut off instead of scrolling.
  return (
    <LayoutBox
      position="fixed"
      top="0"
      left="0"
      flexDirection="column"
      gap="2rem"
      width="100%"
      height="100%"
      padding="2rem 2.5rem"
      overflow="hidden"
      backgroundColor={COLORS.white}
    >
      <LayoutBox gap="2.5rem" alignItems="center">
        <ProtocolSetupTitleSkeleton />
        <ProtocolSetupButtonsSkeleton />
      </LayoutBox>
      <ProtocolSetupStepSkeleton />
    </LayoutBox>
  );
}
