/*
 * Runs DownloadDeleteRecordFlow with a real window store and a download that each test ends by
 * hand. That makes it possible to look at the flow while the download is still pending, and to
 * pull the drive or leave the screen at that moment. What matters in the tests is when onDelete is
 * called, and which text the user sees in the end. The last test checks how drive names are read
 * from mount paths.
 */
import { act, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { beforeEach, expect, test, vi } from 'vitest';
import { robotMassStorageDeviceAdded, robotMassStorageDeviceRemoved } from '#contract/actions/shell.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import type { WindowStore } from '#core/store/state.ts';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { DownloadDeleteRecordFlow, type SavedRecords } from './DownloadDeleteRecordFlow.tsx';
import { getUsbDriveNameFromMountPath } from './usb-drives.ts';

const TEXTS = {
  title: 'Records',
  usbQuestion: 'Which drive?',
  downloadingText: 'downloading',
  deletingText: 'deleting',
  successMessage: 'all done',
  downloadFailedText: 'download failed',
  incompleteText: 'some left',
  deleteFailedText: 'deletion failed',
  deletionKeyMissingText: 'still in progress',
};

let store: WindowStore;
const onDelete = vi.fn<NonNullable<SavedRecords['onDelete']>>();
/** Null: nothing was saved. */
let endDownload: (saved: SavedRecords | null) => void;

// A new store with two drives for each test, and a mock without earlier calls, since onDelete is
// shared by the whole file.
beforeEach(() => {
  store = createWindowStore();
  store.dispatch(robotMassStorageDeviceAdded('/media/LABDATA-sdb1'));
  store.dispatch(robotMassStorageDeviceAdded('/media/other'));
  onDelete.mockReset().mockResolvedValue('deleted');
});

async function startDownload(choiceQuestion?: string) {
  // The promise stays open until endDownload is called. The executor runs only when the flow calls
  // onDownload, so endDownload isn't usable before startDownload has returned.
  const onDownload = vi.fn(
    () =>
      new Promise<SavedRecords>((resolve, reject) => {
        endDownload = saved => (saved ? resolve(saved) : reject(new Error('disk full')));
      }),
  );
  const view = renderWithRobot(
    <DownloadDeleteRecordFlow
      texts={{ ...TEXTS, choiceQuestion }}
      initialDeleteAfterDownload
      onDownload={onDownload}
      onClose={() => {}}
    />,
    { store },
  );
  // '/media/other' has no device suffix from which a name could be read, so the second drive is
  // shown by its number: index 1 + 1 = 2.
  expect(screen.getByText('USB drive 2')).toBeTruthy();
  await userEvent.click(screen.getByRole('button', { name: 'Continue' }));
  if (choiceQuestion) {
    await userEvent.click(screen.getByText('No'));
    await userEvent.click(screen.getByRole('button', { name: 'Continue' }));
  }
  await screen.findByText('downloading');
  // No drive was tapped, so the first one in the store is used.
  expect(onDownload).toHaveBeenCalledWith('/media/LABDATA-sdb1');
  return view;
}

// The third column steers onDelete: 'refused' makes it reject and 'deletion_key_missing' makes it
// resolve with that value, while the others leave the default of beforeEach.
test.each([
  ['all of it is saved', { isComplete: true, onDelete }, 'deleted', 'all done'],
  ['a part is missing', { isComplete: false, onDelete }, 'deleted', 'some left'],
  ['a run goes on', { isComplete: true, onDelete }, 'deletion_key_missing', 'still in progress'],
  ['the robot refuses', { isComplete: true, onDelete }, 'refused', 'deletion failed'],
  ['nothing is saved', null, 'never', 'download failed'],
])('records are deleted after they were saved: %s', async (_, saved, deletion, text) => {
  if (deletion === 'refused') onDelete.mockRejectedValue(new Error(deletion));
  if (deletion === 'deletion_key_missing') onDelete.mockResolvedValue(deletion);
  await startDownload();
  expect(onDelete).not.toHaveBeenCalled();
  endDownload(saved);
  expect(await screen.findByText(text)).toBeTruthy();
  expect(onDelete).toHaveBeenCalledTimes(saved ? 1 : 0);
});

// The download itself resolves as complete here. The missing drive alone has to turn it into a
// failure, else the only copy would be deleted.
test('a drive that is pulled during the download leaves the records on the robot', async () => {
  await startDownload();
  act(() => store.dispatch(robotMassStorageDeviceRemoved('/media/LABDATA-sdb1')));
  endDownload({ isComplete: true, onDelete });
  expect(await screen.findByText('download failed')).toBeTruthy();
  expect(onDelete).not.toHaveBeenCalled();
});

// Two cases share one mock: first the flow is unmounted before the download ends, then the user
// answers No although initialDeleteAfterDownload is set. The last expectation covers both.
test('nothing is deleted for a user who has left, or who wants to keep it', async () => {
  const { unmount } = await startDownload();
  unmount();
  await act(async () => endDownload({ isComplete: true, onDelete }));
  await startDownload('Delete it?');
  endDownload({ isComplete: true, onDelete });
  expect(await screen.findByText('all done')).toBeTruthy();
  expect(onDelete).not.toHaveBeenCalled();
});

test('a drive is called by its name where its path tells it', () => {
  // The second path shows that a trailing slash is skipped and that only the last '-sd…' part is
  // cut off. The last two have nothing in front of the device name, so they give null.
  const paths = ['/media/LABDATA-sdb1', '/media/my-sd-card-sda/', '/media/sdb1', '/media/-sdb1'];
  expect(paths.map(getUsbDriveNameFromMountPath)).toEqual(['LABDATA', 'my-sd-card', null, null]);
});
