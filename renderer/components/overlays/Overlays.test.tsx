/*
 * Checks how the overlays treat clicks, Escape and the focus, by rendering them and asking which
 * handlers have run and what document.activeElement is. Many tests have a small function that
 * builds the tree for given contents and hand its results to rerender, so that React keeps,
 * replaces or removes a dialog as it would on a page. A dialog moves the focus at once as it
 * mounts or unmounts, but looks at changed contents only after a timeout, hence the waitFor around
 * some expectations.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { type ReactElement, useState } from 'react';
import { expect, test, vi } from 'vitest';
import { AlertModal } from './AlertModal.tsx';
import { Modal } from './Modal.tsx';
import { Slideout } from './Slideout.tsx';

/**
 * Mounts the Modal only while it is open, so closing it means unmounting it. The button stays in
 * the page and can have the focus back.
 */
function Page() {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <button type="button" onClick={() => setIsOpen(true)}>
        Open
      </button>
      {isOpen && (
        <Modal title="Rename" onClose={() => setIsOpen(false)}>
          Name
        </Modal>
      )}
    </>
  );
}

test('a click beside the dialog closes it only on request, one inside never does', async () => {
  const onClose = vi.fn();
  const onPageClick = vi.fn();
  // React lets a click bubble to the ancestors in the component tree, even out of a portal. The
  // handler around the Modal would therefore hear each click that the dialog lets through.
  const modal = (closeOnOutsideClick: boolean) => (
    // biome-ignore lint/a11y: it stands for the page behind
    <div onClick={onPageClick}>
      <Modal title="Rename" onClose={onClose} closeOnOutsideClick={closeOnOutsideClick} footer="Footer">
        Name
      </Modal>
    </div>
  );
  const { rerender } = render(modal(false));
  const overlay = screen.getByLabelText('BackgroundOverlay_ModalShell');
  await userEvent.click(overlay);
  expect(onClose).not.toHaveBeenCalled();

  rerender(modal(true));
  for (const text of ['Rename', 'Name', 'Footer']) await userEvent.click(screen.getByText(text));
  // Marking text from the inside to the outside ends in a click on the overlay.
  fireEvent.pointerDown(screen.getByText('Name'));
  // fireEvent sends the click alone, while userEvent would put a pointerdown on the overlay before
  // it. The last press thus remains the one inside the dialog, and the click must not close it.
  fireEvent.click(overlay);
  expect(onClose).not.toHaveBeenCalled();
  // Here both the press and the click are on the overlay, which makes the first call.
  await userEvent.click(overlay);
  expect(onClose).toHaveBeenCalledTimes(1);
  // A finger that scrolls the dialog ends in no click at all.
  fireEvent.pointerDown(screen.getByText('Name'));
  // The earlier press inside must not linger: this click brings its own pointerdown on the overlay
  // and counts, which makes two calls.
  await userEvent.click(overlay);
  expect(onClose).toHaveBeenCalledTimes(2);
  expect(onPageClick).not.toHaveBeenCalled();
});

test('Escape presses the close button, and the focus goes back to where it was', async () => {
  render(<Page />);
  await userEvent.click(screen.getByText('Open'));
  expect(document.activeElement).toBe(screen.getByRole('dialog', { name: 'Rename' }));
  await userEvent.keyboard('{Escape}');
  expect(screen.queryByRole('dialog')).toBeNull();
  // The click had focused this button, so it was noted as the opener when the dialog appeared.
  expect(document.activeElement).toBe(screen.getByText('Open'));
});

test('a new step takes the focus, and the drawn slot that opened the dialog has it back', async () => {
  const dialog = (content?: ReactElement) => (
    <>
      <svg>
        <title>Deck</title>
        {/* biome-ignore lint/a11y/useSemanticElements: a drawing has no others */}
        <g role="button" tabIndex={0} aria-label="Slot 1" />
      </svg>
      {content && <Modal title="Change">{content}</Modal>}
    </>
  );
  const { rerender } = render(dialog());
  const slot = screen.getByLabelText('Slot 1');
  act(() => slot.focus());
  // biome-ignore lint/a11y/noAutofocus: the field must not be taken for the opener
  rerender(dialog(<input key="name" autoFocus />));
  // The field takes the focus before the dialog's effect runs. The opener is noted earlier still,
  // in an insertion effect, and so is the slot and not the field.
  expect(document.activeElement).toBe(screen.getByRole('textbox'));
  // Removing the input drops the focus to the body. The observer then schedules a look, which
  // finds the new heading.
  rerender(dialog(<h2 key="done">Done</h2>));
  await waitFor(() => expect(document.activeElement).toBe(screen.getByText('Done')));
  rerender(dialog());
  // The slot is an SVGElement and no HTMLElement; giveBack focuses both kinds.
  expect(document.activeElement).toBe(slot);
});

test("a wizard's next step begins at its heading also in a dialog of its own, and its opener has the focus back", async () => {
  const page = (step?: ReactElement) => (
    <>
      <button type="button">Open</button>
      {step}
    </>
  );
  const { rerender } = render(page());
  act(() => screen.getByText('Open').focus());
  // A different key makes React unmount the old Modal and mount another one, instead of updating
  // the first.
  const step = (name: string, content?: ReactElement) => (
    <Modal key={name} title="Calibrate">
      <h2>{name}</h2>
      {content}
    </Modal>
  );
  rerender(page(step('Attach')));
  // No dialog closed just before this one, so it isn't a next step: the dialog itself gets the
  // focus, although it has a heading.
  expect(document.activeElement).toBe(screen.getByRole('dialog', { name: 'Calibrate' }));
  // The closing dialog leaves its title and opener behind until the next microtask. The new one
  // has the same title, "Calibrate", so it counts as the next step and starts at its own heading.
  rerender(page(step('Moving')));
  expect(document.activeElement).toBe(screen.getByText('Moving'));
  // Nothing to tab to: the focus neither leaves the dialog nor what it tells.
  await userEvent.tab();
  expect(document.activeElement).toBe(screen.getByText('Moving'));
  rerender(page(step('Done', <button type="button">Exit</button>)));
  // The focus is on the heading "Done" and the button lies behind it, so Tab isn't turned round
  // and goes on to it.
  await userEvent.tab();
  expect(document.activeElement).toBe(screen.getByText('Exit'));
  rerender(page());
  // The opener was handed on from dialog to dialog, as each later one found its own opener gone.
  expect(document.activeElement).toBe(screen.getByText('Open'));
});

test('a dialog that opens while the robot moves goes on at the heading that comes after', async () => {
  const dialog = (children: ReactElement) => <Modal title="Recovery">{children}</Modal>;
  const { rerender } = render(dialog(<p role="status">Stand back</p>));
  // The dialog's title doesn't count as a heading of its contents. With no other heading and fewer
  // than two controls, the dialog keeps the focus and waits for a heading.
  expect(document.activeElement).toBe(screen.getByRole('dialog', { name: 'Recovery' }));
  rerender(dialog(<h2>Choose an action</h2>));
  await waitFor(() => expect(document.activeElement).toBe(screen.getByText('Choose an action')));
});

test('a field that tells something as it is left keeps the focus from nobody', async () => {
  const form = (error?: ReactElement) => (
    <Modal title="Rename">
      <h2>Name</h2>
      <input aria-label="Name" />
      {error}
    </Modal>
  );
  const { rerender } = render(form());
  act(() => screen.getByLabelText('Name').focus());
  // The window moves the focus in two steps, with time for the page in between.
  act(() => screen.getByLabelText('Name').blur());
  rerender(form(<p>Too short</p>));
  // Long enough for the observer to be called, too short for the timeout that it sets. A look made
  // right away would have put the focus on the heading.
  await Promise.resolve();
  expect(document.activeElement).toBe(document.body);
});

test('Escape closes the newest dialog also when the control that had the focus has gone', async () => {
  const onClose = vi.fn();
  render(
    <>
      <Modal title="Settings" onClose={onClose} />
      <Page />
    </>,
  );
  await userEvent.click(screen.getByText('Open'));
  // With the focus on the body, the key no longer passes through any dialog. The listener on the
  // document has to pick the top one.
  screen.getAllByRole('dialog').at(-1)?.blur();
  await userEvent.keyboard('{Escape}');
  expect(screen.getAllByRole('dialog')).toHaveLength(1);
  expect(onClose).not.toHaveBeenCalled();
});

test('Escape reaches a dialog whose focused button has gone, and only the one on top', async () => {
  const onClose = vi.fn();
  // Neither handler removes its dialog, so both stay mounted and each call is recorded with the
  // name of its dialog. "Above" mounts second and so lies on top.
  const dialogs = (hasButton: boolean) => (
    <>
      <Modal title="Below" onClose={() => onClose('below')} />
      <Modal title="Above" onClose={() => onClose('above')}>
        {hasButton && <button type="button">Continue</button>}
      </Modal>
    </>
  );
  const { rerender } = render(dialogs(true));
  screen.getByText('Continue').focus();
  rerender(dialogs(false));
  expect(document.activeElement).toBe(document.body);
  await userEvent.keyboard('{Escape}');
  expect(onClose.mock.calls).toEqual([['above']]);
});

test('Escape leaves a dialog alone that offers no way to close it', async () => {
  render(<Modal title="Updating">Wait</Modal>);
  await userEvent.keyboard('{Escape}');
  expect(screen.getByRole('dialog')).toBeTruthy();
});

test('an alert skips empty button entries', () => {
  render(<AlertModal heading="Discard?" buttons={[{ children: 'no' }, null, { children: 'yes' }]} />);
  expect(screen.getAllByRole('button').map(button => button.textContent)).toEqual(['no', 'yes']);
});

test('a slideout slides out only after the user has closed it', async () => {
  const onCloseClick = vi.fn();
  // The mock doesn't change isExpanded, so the test plays the parent and passes the new value
  // itself.
  const slideout = (isExpanded: boolean) => (
    <Slideout title="Robots" isExpanded={isExpanded} onCloseClick={onCloseClick} />
  );
  const { rerender } = render(slideout(false));
  // The panel is in the document even while collapsed; `hidden` lets the query also accept
  // elements outside the accessibility tree.
  const panel = screen.getByRole('dialog', { hidden: true });
  expect(panel.className).toBe('panel collapsed at_once');
  rerender(slideout(true));
  expect(panel.className).toBe('panel expanded');
  // This click is what marks the panel as shown; expanding it alone doesn't. The last collapse
  // therefore comes without at_once.
  await userEvent.click(screen.getByLabelText('exit'));
  rerender(slideout(false));
  expect(panel.className).toBe('panel collapsed');
  expect(onCloseClick).toHaveBeenCalledTimes(1);
});
