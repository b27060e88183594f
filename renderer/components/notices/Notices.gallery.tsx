/*
 * Collects sample notices under named stories, each a function that renders its samples when the
 * gallery calls it. The samples cover the branches of the components: with and without heading,
 * link, close button and time limit. Toasts and the snackbar are given no time limit, as they
 * would otherwise fade while someone looks at them. No story keeps state, so a notice that is
 * closed by its caller stays in place here.
 */
import type { GalleryPage } from '../gallery/page.ts';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { AlertItem } from './AlertItem.tsx';
import { Banner } from './Banner.tsx';
import { InlineNotification } from './InlineNotification.tsx';
import { Snackbar } from './Snackbar.tsx';
import { Toast } from './Toast.tsx';

/**
 * Passed where only the presence of a handler matters: `onCloseClick` brings the cross of an
 * inline notification, and pressing it in the gallery then changes nothing.
 */
const nothing = () => {};

/**
 * With `satisfies` the object is checked against `GalleryPage` but keeps its own exact type. The
 * keys of `stories` name the samples, so they have to differ from each other. Among the inline
 * samples "Calibrate it first" gets a period added while "Connect it." keeps its own, and
 * "Connected" stays bare as a heading without a message. The touchscreen toast's heading has 51
 * characters, enough to pass the limit of 45 at which `Toast` shortens it.
 */
export default {
  title: 'Notices',
  stories: {
    // The narrow column makes the long warning wrap, which shows how a banner grows beyond one
    // line beside the short ones.
    Banners: () => (
      <LayoutBox flexDirection="column" gap="0.5rem" maxWidth="46rem">
        <Banner type="success" onCloseClick={nothing}>
          Calibration saved.
        </Banner>
        <Banner type="error">Robot can't be reached.</Banner>
        <Banner type="warning" onCloseClick={nothing}>
          A newer version of this protocol has been analysed for another robot, and the offsets that were
          measured for it may not hold here. Check them before the run.
        </Banner>
        <Banner type="updating">Updating the module's firmware</Banner>
        <Banner type="informing" onCloseClick={nothing} isCloseActionLoading>
          Robot software update available.
        </Banner>
      </LayoutBox>
    ),
    'Inline notifications': () => (
      <LayoutBox flexDirection="column" gap="0.5rem" maxWidth="46rem">
        <InlineNotification type="alert" heading="Tip length not calibrated" message="Calibrate it first" />
        <InlineNotification
          type="error"
          heading="Module missing"
          message="Connect it."
          linkText="How to"
          onCloseClick={nothing}
        />
        <InlineNotification type="neutral" message="Look for the pulsing light on the module" />
        <InlineNotification type="success" heading="Connected" />
        <InlineNotification type="neutral" heading="Update available" hug />
      </LayoutBox>
    ),
    'Alert lines': () => (
      <div>
        <AlertItem type="success" title="Labware imported" onCloseClick={nothing} />
        <AlertItem type="info" title="Did you know?" />
        <AlertItem type="warning" title="Volume above the tip's">
          The step is done in two portions.
        </AlertItem>
        <AlertItem type="error" title="File can't be read" onCloseClick={nothing}>
          It is no labware definition.
        </AlertItem>
      </div>
    ),
    'Desktop toasts': () => (
      <LayoutBox flexDirection="column" gap="0.5rem" alignItems="flex-end">
        <Toast
          displayType="desktop"
          disableTimeout
          type="success"
          message="Protocol sent to Robot 7"
          closeButton
        />
        <Toast
          displayType="desktop"
          disableTimeout
          type="error"
          heading="Protocol can't be imported"
          message="The file holds no protocol"
          closeButton
          linkText="details"
        />
        <Toast
          displayType="desktop"
          disableTimeout
          type="warning"
          message="A message that goes on and on, well beyond the width that any window can have, and that therefore has to end in three dots, whatever it says at its very end"
          buttonText="dismiss"
        />
        <Toast
          displayType="desktop"
          disableTimeout
          type="info"
          message="Downloading run log"
          icon={{ name: 'qm-spinner', spin: true }}
        />
      </LayoutBox>
    ),
    'Touchscreen toasts': () => (
      <LayoutBox flexDirection="column" gap="0.5rem">
        <Toast displayType="odd" disableTimeout type="success" message="Protocol deleted" closeButton />
        <Toast
          displayType="odd"
          disableTimeout
          type="error"
          heading="A heading that is longer than forty-five characters"
          message="Restart the robot and try again"
          linkText="details"
        />
      </LayoutBox>
    ),
    // A duration of 0 starts no timer, so the snackbar stays; the default would let it fade after
    // 4000 ms.
    Snackbar: () => <Snackbar message="Tap a well to select it" duration={0} />,
  },
} satisfies GalleryPage;
