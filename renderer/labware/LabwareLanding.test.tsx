/*
 * Two tests check the labware page from both ends. The first calls the list function directly,
 * with own files cloned from a built-in tip rack, and checks sorting, filtering and the choice of
 * versions. The second renders the page with a real store and a stubbed app shell, drops three
 * files, then dispatches by hand the outcomes that would come back for them. Its toast mock
 * records how the import notice grows with each outcome.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterEach, expect, test, vi } from 'vitest';
import { addCustomLabwareFailure, addNewLabwareName, customLabwareList } from '#contract/actions/labware.ts';
import type { ValidLabwareFile } from '#contract/labware-files.ts';
import { ToasterContext } from '#core/frame/toaster-context.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { getAllDefinitions } from '#definitions/labware/registry.ts';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { LabwareLanding } from './LabwareLanding.tsx';
import { type LabwareFilter, listLabware } from './labware-list.ts';

// The stubbed app shell is a global, so without this it would stay in place for tests that run
// later.
afterEach(() => vi.unstubAllGlobals());

const tipRack = getAllDefinitions()['quillmark/quillmark_96_tiprack_300ul/1']!;

/**
 * Everything but namespace and display name comes from the tip rack, so such a file also falls
 * under the tip rack filter and under no other category.
 */
function customFile(displayName: string): ValidLabwareFile {
  return {
    type: 'VALID_LABWARE_FILE',
    filename: `/labware/${displayName}.json`,
    modified: 0,
    definition: {
      ...tipRack,
      namespace: 'custom_beta',
      metadata: { ...tipRack.metadata, displayName },
    },
  };
}

test('the latest versions of what is offered are listed with the own labware, by name', () => {
  const files = [customFile('b'), customFile('~'), customFile('B'), customFile('a')];
  const names = (filter: LabwareFilter, sort: 'alphabetical' | 'reverse' = 'alphabetical') =>
    listLabware(files, sort, filter).map(({ definition }) => definition.metadata.displayName);
  // 'b' stays before 'B' in both directions, in the order of the input: case doesn't count, and
  // the reverse order turns the comparison round and not the finished list.
  expect(names('customLabware')).toEqual(['a', 'b', 'B', '~']);
  expect(names('customLabware', 'reverse')).toEqual(['~', 'b', 'B', 'a']);
  expect(names('tipRack')).toEqual(expect.arrayContaining(['a', tipRack.metadata.displayName]));
  expect(names('reservoir')).not.toContain('a');

  const builtIn = listLabware([], 'alphabetical', 'all').map(({ definition }) => definition);
  const plates = builtIn.filter(
    ({ parameters }) => parameters.loadName === 'corning_96_wellplate_360ul_flat',
  );
  const versions = Object.keys(getAllDefinitions()).filter(uri =>
    uri.includes('/corning_96_wellplate_360ul_flat/'),
  );
  // One entry is left of all versions of this plate, and its number equals their count, which
  // holds as long as versions are numbered from 1 without gaps.
  expect(plates.map(({ version }) => version)).toEqual([versions.length]);
  expect(builtIn.some(({ parameters }) => parameters.loadName === 'quillmark_1_trash_850ml_fixed')).toBe(
    false,
  );
});

test('of several imported files, the last notice tells the outcome of each, refusals first', async () => {
  const send = vi.fn();
  vi.stubGlobal('APP_SHELL_REMOTE', {
    getFilePathFrom: async (file: unknown) => `/home/ada/${(file as File).name}`,
    ipc: { send },
  });
  const store = createWindowStore();
  const makeToast = vi.fn((_message: string, _type: string) => 'toast');
  renderWithRobot(
    <ToasterContext value={{ makeToast, eatToast: () => {}, makeSnackbar: () => {} }}>
      <LabwareLanding />
    </ToasterContext>,
    { store },
  );
  await userEvent.click(screen.getByRole('button', { name: 'Import' }));
  const files = ['a.json', 'b.json', 'c.json'].map(name => new File(['x'], name));
  fireEvent.drop(screen.getByTestId('file_drop_zone'), { dataTransfer: { files } });
  // Four messages are awaited: one for each of the three files, and one more, which fits the list
  // that the page asks for when it mounts.
  await waitFor(() => expect(send).toHaveBeenCalledTimes(1 + files.length));

  act(() => {
    store.dispatch(
      addCustomLabwareFailure({ type: 'INVALID_LABWARE_FILE', filename: '/home/ada/a.json', modified: 0 }),
    );
  });
  act(() => {
    store.dispatch(customLabwareList([customFile('Mine')]));
    store.dispatch(addNewLabwareName('/home/ada/b.json'));
  });
  // This failure names no file, only a reason. It comes after the import of b.json, yet its line
  // must stand before that one in the last notice.
  act(() => {
    store.dispatch(addCustomLabwareFailure(null, 'EACCES'));
  });
  const refused = expect.stringMatching(/a\.json.*not a valid/);
  expect(makeToast.mock.calls.map(([message, type]) => [type, ...message.split('\n')])).toEqual([
    ['error', refused],
    ['error', refused, '/home/ada/b.json imported'],
    ['error', refused, expect.stringMatching(/could not be stored.*EACCES/), '/home/ada/b.json imported'],
  ]);
  expect(screen.getByRole('link', { name: 'Mine' })).toBeTruthy();
});
