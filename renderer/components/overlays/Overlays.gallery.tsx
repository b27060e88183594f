/*
 * Supplies the gallery with one page of sample overlays: modals, a modal shell, slideouts and the
 * legacy dialogs. The default export pairs a story's name with a function that renders it, and
 * `satisfies` checks that object against GalleryPage without widening its type. Paragraphs gives
 * most bodies their text, and its count decides whether a body is short or long. The stories are
 * fixed pictures whose close handlers, if any, do nothing; OpenSlideout alone holds state and can
 * be seen coming in and going out.
 */
import { type ReactElement, useState } from 'react';
import { PrimaryButton } from '../buttons/PrimaryButton.tsx';
import { SecondaryButton } from '../buttons/SecondaryButton.tsx';
import { Tag } from '../choices/Tag.tsx';
import type { GalleryPage } from '../gallery/page.ts';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import { AlertModal } from './AlertModal.tsx';
import { LegacyModal } from './LegacyModal.tsx';
import { Modal } from './Modal.tsx';
import { ModalHeader } from './ModalHeader.tsx';
import { ModalShell } from './ModalShell.tsx';
import { Slideout } from './Slideout.tsx';
import { SpinnerModal } from './SpinnerModal.tsx';

/**
 * A close handler for stories that hold no open state: a click on close is accepted, and the
 * overlay stays as it is.
 */
const nothing = () => {};

function Paragraphs({ count }: { count: number }): ReactElement {
  return (
    <LayoutBox flexDirection="column" gap="1rem">
      {Array.from({ length: count }, (_, number) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: they never change
        <StyledText key={number} desktopStyle="bodyDefaultRegular">
          The robot moves its gantry to the front, so that the pipette can be reached. Keep the deck clear
          until it has stopped.
        </StyledText>
      ))}
    </LayoutBox>
  );
}

/**
 * Starts collapsed, so that the button is what brings the panel in. Slideout never changes
 * isExpanded by itself: its close button, its overlay and Escape all end in onCloseClick, which
 * must set the state back to false or the panel stays. It remains mounted while collapsed, since
 * the way out needs the element to be there.
 */
function OpenSlideout(): ReactElement {
  const [isExpanded, setIsExpanded] = useState(false);
  return (
    <>
      <LayoutBox padding="2rem">
        <PrimaryButton onClick={() => setIsExpanded(true)}>Choose a robot</PrimaryButton>
      </LayoutBox>
      <Slideout
        title="Choose a robot to run the protocol"
        isExpanded={isExpanded}
        onCloseClick={() => setIsExpanded(false)}
        multiSlideoutSpecs={{ currentStep: 1, maxSteps: 2 }}
        footer={<PrimaryButton width="100%">Continue to parameters</PrimaryButton>}
      >
        <Paragraphs count={8} />
      </Slideout>
    </>
  );
}

/**
 * The null between the legacy alert's two buttons draws nothing: only "cancel" and "discard"
 * appear.
 */
export default {
  title: 'Overlays',
  fullScreen: true,
  stories: {
    Modal: () => (
      <Modal title="Rename robot" onClose={nothing}>
        <Paragraphs count={1} />
        <LayoutBox justifyContent="flex-end" gap="0.5rem" marginTop="1.5rem">
          <SecondaryButton>Cancel</SecondaryButton>
          <PrimaryButton>Rename</PrimaryButton>
        </LayoutBox>
      </Modal>
    ),
    'Warning with a long title': () => (
      <Modal
        type="warning"
        title="Unsaved changes in a protocol with a name that is much too long for one line"
        headerTagElement={<Tag type="default" text="Beta" />}
        onClose={nothing}
      >
        <Paragraphs count={1} />
      </Modal>
    ),
    'Error without a close button': () => (
      <Modal type="error" title="Connection lost">
        <Paragraphs count={1} />
      </Modal>
    ),
    'Shell with header, footer and scrolling body': () => (
      <ModalShell
        width="47rem"
        header={<ModalHeader title="Release notes" onClose={nothing} />}
        footer={
          <LayoutBox justifyContent="flex-end" padding="1rem 1.5rem">
            <PrimaryButton>Update</PrimaryButton>
          </LayoutBox>
        }
      >
        <LayoutBox padding="1.5rem">
          <Paragraphs count={12} />
        </LayoutBox>
      </ModalShell>
    ),
    Slideout: OpenSlideout,
    'Slideout, open': () => (
      <Slideout
        isExpanded
        title="Labware"
        onCloseClick={nothing}
        footer={<PrimaryButton width="100%">Import</PrimaryButton>}
      >
        <Paragraphs count={1} />
      </Slideout>
    ),
    'Legacy modal': () => (
      <LegacyModal heading="robot settings">
        <Paragraphs count={1} />
      </LegacyModal>
    ),
    'Legacy alert': () => (
      <AlertModal
        heading="Unsaved calibration"
        alertOverlay
        buttons={[{ children: 'cancel' }, null, { children: 'discard' }]}
      >
        <p>The calibration of this pipette hasn't been saved.</p>
      </AlertModal>
    ),
    'Legacy spinner': () => <SpinnerModal message="Homing the gantry" />,
  },
} satisfies GalleryPage;
