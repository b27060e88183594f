/*
 * Builds sample touchscreen dialogs and a floating button for the gallery, with fixed texts and no
 * behaviour behind them. Each story is a function that returns its elements anew when called. The
 * close handlers passed in here all share one empty function. Between them the stories show a
 * short modal with two buttons, a large one with a long title and twelve repeated paragraphs, a
 * small notice and the floating button.
 */
import type { GalleryPage } from '../gallery/page.ts';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import { COLORS } from '../styles/tokens.ts';
import { OddModal } from './OddModal.tsx';
import { SmallButton } from './SmallButton.tsx';
import { SmallModalChildren } from './SmallModalChildren.tsx';
import { TouchFloatingActionButton } from './TouchFloatingActionButton.tsx';

/**
 * The stories hold no open state, so there is nothing for a close handler to change.
 */
const nothing = () => {};

export default {
  title: 'Touchscreen dialogs',
  fullScreen: true,
  stories: {
    'With an icon': () => (
      <OddModal
        header={{ title: 'Delete this protocol?', iconName: 'qm-alert', iconColor: COLORS.red50 }}
        onOutsideClick={nothing}
      >
        <StyledText oddStyle="bodyTextRegular">It is removed from this robot for good.</StyledText>
        <LayoutBox gap="0.5rem" marginTop="2.5rem">
          <SmallButton flex="1" buttonText="Cancel" buttonType="secondary" />
          <SmallButton flex="1" buttonText="Delete" buttonType="alert" />
        </LayoutBox>
      </OddModal>
    ),
    'Large, with long texts': () => (
      <OddModal
        modalSize="large"
        header={{
          title: 'Biorack 96 well plate 200 µL with a flat bottom and a very long name',
          tagText: '2',
          hasExitIcon: true,
        }}
        onOutsideClick={nothing}
      >
        {Array.from({ length: 12 }, (_, number) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: they never change
          <StyledText key={number} oddStyle="bodyTextRegular">
            The robot moves its gantry to the front, so that the pipette can be reached. Keep the deck clear
            until it has stopped.
          </StyledText>
        ))}
      </OddModal>
    ),
    // This one takes its texts as plain props and has its own name for the close handler, unlike
    // the modals above, which take a header object and children.
    Notice: () => (
      <SmallModalChildren
        header="You've hit your max!"
        subText="Unpin a protocol before you pin another one."
        buttonText="Close"
        handleCloseMaxPinsAlert={nothing}
      />
    ),
    'Floating button': () => <TouchFloatingActionButton buttonText="Quick transfer" iconName="plus" />,
  },
} satisfies GalleryPage;
