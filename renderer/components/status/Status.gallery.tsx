/*
 * Shows the progress and status components with sample values as one page of the gallery. The
 * wizard header and the scrubber get small wrapper components that hold their state, so that they
 * respond to the user; the other stories pass fixed values.
 */
import { type ReactElement, useState } from 'react';
import type { GalleryPage } from '../gallery/page.ts';
import { Box } from '../primitives/Box.tsx';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { COLORS } from '../styles/tokens.ts';
import { ProgressBar } from './ProgressBar.tsx';
import { Skeleton } from './Skeleton.tsx';
import { StatusLabel } from './StatusLabel.tsx';
import { StorageBar } from './StorageBar.tsx';
import { TimelineScrubber } from './TimelineScrubber.tsx';
import { WizardHeader } from './WizardHeader.tsx';

/**
 * Starts in the middle, at step 2 of 5, so that both directions can be tried at once. The buttons
 * set no bounds: two clicks on Back give 0 and four on Continue give 6, which shows the header
 * beyond its range as well. Exit goes to step 1, not back to the starting step.
 */
function Wizard(): ReactElement {
  const [step, setStep] = useState(2);
  return (
    <Box border={`1px solid ${COLORS.grey30}`}>
      <WizardHeader title="Attach a pipette" currentStep={step} totalSteps={5} onExit={() => setStep(1)} />
      <LayoutBox gap="1rem" padding="2rem">
        <button type="button" onClick={() => setStep(step - 1)}>
          Back
        </button>
        <button type="button" onClick={() => setStep(step + 1)}>
          Continue
        </button>
      </LayoutBox>
    </Box>
  );
}

/**
 * The value goes round in a circle: the scrubber reports the changed track, its value is stored
 * here, and the next render passes it back in. With a single track there is no need to look at the
 * reported id.
 */
function Scrubber(): ReactElement {
  const [value, setValue] = useState(30);
  return (
    <Box padding="1rem 0">
      <TimelineScrubber tracks={[{ id: 'steps', value }]} onTrackChange={track => setValue(track.value)} />
    </Box>
  );
}

/**
 * Each story is a function, so its elements are created when it is called and not when the module
 * loads. `satisfies` checks the page's shape without widening its type.
 */
export default {
  title: 'Progress and status',
  stories: {
    'Wizard header': Wizard,
    'Wizard header, exit off': () => (
      <WizardHeader title="Home gantry" onExit={() => {}} exitDisabled exitButtonCopy="cancel" />
    ),
    'Progress bar': () => (
      <LayoutBox flexDirection="column" gap="1rem">
        <ProgressBar percentComplete={0} />
        <ProgressBar percentComplete={40} />
        <ProgressBar percentComplete={100} outerStyles={{ height: '0.375rem' }} />
      </LayoutBox>
    ),
    'Storage bar': () => <StorageBar label="File capacity" percentUsed={84} />,
    // The first skeleton leaves out `fixedBackground` for comparison. The other two attach their
    // background to the viewport, so the shimmer runs through both as one despite their different
    // widths.
    Skeletons: () => (
      <LayoutBox gap="1rem">
        <Skeleton width="12rem" height="3rem" backgroundSize="47rem" />
        <Skeleton width="12rem" height="3rem" backgroundSize="47rem" fixedBackground />
        <Skeleton width="3rem" height="3rem" backgroundSize="47rem" borderRadius="50%" fixedBackground />
      </LayoutBox>
    ),
    'Status labels': () => (
      <LayoutBox gap="1rem">
        <StatusLabel status="HOLDING AT TARGET" backgroundColor={COLORS.blue30} iconColor={COLORS.blue50} />
        <StatusLabel status="heating" backgroundColor={COLORS.blue30} iconColor={COLORS.blue60} pulse />
        <StatusLabel
          status="Idle"
          backgroundColor={COLORS.grey30}
          iconColor={COLORS.grey60}
          textColor={COLORS.grey60}
        />
        <StatusLabel
          status="pH 7"
          capitalizeStatus={false}
          showIcon={false}
          fontWeight={600}
          backgroundColor={COLORS.green30}
          textColor={COLORS.green60}
        />
      </LayoutBox>
    ),
    'Timeline scrubber': Scrubber,
  },
} satisfies GalleryPage;
