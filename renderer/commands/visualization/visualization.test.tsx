/*
 * Tests the visualizer on real analyses: protocols are run through the simulator's
 * analyzeProtocol, and the results are rendered or played back as in the app. The first tests
 * drive the whole page by key and click and check the text or the dispatched actions. The later
 * ones render single slots from the last frame, or call the small functions that place and fill a
 * drawn tip.
 */
import { readFileSync } from 'node:fs';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { Modal } from '#components/overlays/Modal.tsx';
import { stepDetailViewerClosed } from '#contract/actions/shell.ts';
import type { ProtocolAnalysisOutput } from '#contract/protocols.ts';
import type { StepDetailViewerData } from '#contract/windows.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import type { LabwareWell } from '#definitions/labware/types.ts';
import { getInvariantContextFromAnalysis } from '#renderer/step-generation/playback/analysis-context.ts';
import { createPlayback } from '#renderer/step-generation/playback/playback.ts';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { analyzeProtocol } from '#simulators/analysis/analyze.ts';
import { getTipFillState, getTipPlace } from './step-detail/WellContainer.tsx';
import { VisualizerContainer } from './VisualizerContainer.tsx';
import { SlotDetails } from './viewer/SlotDetails.tsx';

async function analyzeExample(name: string): Promise<ProtocolAnalysisOutput> {
  // The path is relative to the working directory, so the tests have to run from the one that
  // contains simulators.
  const text = readFileSync(`simulators/protocols/${name}`, 'utf8');
  return analyzeProtocol([{ name, text }]);
}

test('a protocol is played, and a chosen slot follows until its window is closed', async () => {
  const analysisOutput = await analyzeExample('protein-assay.py');
  const store = createWindowStore();
  const sent = vi.spyOn(store, 'dispatch');
  renderWithRobot(
    <VisualizerContainer
      protocolKey="assay"
      protocolName="Assay"
      analysis={analysisOutput}
      storedAnalysis={analysisOutput}
    />,
    { store },
  );
  // Faked only now, because the analysis above is awaited in real time.
  vi.useFakeTimers();
  fireEvent.keyDown(document.body, { key: ' ' });
  // Playing at the default 1000 ms per step, three seconds move the position from 0 to 3.
  act(() => vi.advanceTimersByTime(3000));
  // Wherever the focus is.
  fireEvent.keyDown(screen.getByRole('button', { name: 'Pause' }), { key: ' ' });
  // Paused by the second key press, the position must not move during this wait.
  act(() => vi.advanceTimersByTime(3000));
  // fireEvent returns false once a handler has prevented the default, so true shows that the page
  // left the key to the dialog.
  const dialog = render(<Modal title="Log in" onClose={() => {}} />);
  // It has to press what the dialog has.
  expect(fireEvent.keyDown(screen.getByRole('dialog'), { key: ' ' })).toBe(true);
  // Had the page taken the key as well, playback would have resumed and moved on by three steps
  // here.
  act(() => vi.advanceTimersByTime(3000));
  dialog.unmount();
  vi.useRealTimers();
  expect(screen.getByText('Step 3')).toBeDefined();

  fireEvent.click(screen.getByRole('button', { name: /^C1: / }));
  fireEvent.keyDown(screen.getByRole('list'), { key: 'End' });
  // Reads the spy's calls anew each time. The slice drops the 19 characters of STEP_DETAIL_VIEWER_
  // and the 6 in front of them, which leaves OPEN or UPDATE.
  const getSent = () =>
    (sent.mock.calls as unknown as Array<[{ type: string; payload: StepDetailViewerData }]>)
      .filter(([{ type }]) => /STEP_DETAIL_VIEWER_(OPEN|UPDATE)/.test(type))
      .map(([{ type, payload }]) => `${type.slice(25)} ${payload.slot} ${payload.command.commandType}`);
  // One open and two updates, the last with the command of the final step.
  expect(getSent()).toEqual([
    expect.stringMatching(/^OPEN C1/),
    expect.stringMatching(/^UPDATE C1/),
    'UPDATE C1 waitForResume',
  ]);
  // Once the window is reported closed, a change of step must send nothing more, so the count
  // stays at 3.
  act(() => void store.dispatch(stepDetailViewerClosed('assay')));
  fireEvent.keyDown(screen.getByRole('list'), { key: 'Home' });
  expect(getSent()).toHaveLength(3);
  vi.restoreAllMocks();
});

test('a step shows the rack of its own pipette while both hold tips', async () => {
  // The left pipette takes its tip from A1 and the right one from A2. Neither drops it, so at the
  // end both racks are in use and only the step can tell which one to show.
  const text = `
requirements = {"robotType": "Zevo", "apiLevel": "2.23"}
def run(protocol):
    for mount, slot in (("left", "A1"), ("right", "A2")):
        tips = protocol.load_labware("quillmark_zevo_96_tiprack_200ul", slot)
        protocol.load_instrument("zevo_1channel_1000", mount, tip_racks=[tips]).pick_up_tip()
`;
  const analysis = await analyzeProtocol([{ name: 'both.py', text }]);
  renderWithRobot(
    <VisualizerContainer protocolKey="" protocolName="Both" analysis={analysis} storedAnalysis={analysis} />,
  );
  // A function, since the card has to be looked up again after the step has changed.
  const getRackCard = () => screen.getByText('Tip pickup').closest('section')!.textContent;
  expect(getRackCard()).toContain('A1');
  fireEvent.keyDown(screen.getByRole('list'), { key: 'End' });
  expect(getRackCard()).toContain('A2');
});

test('a module of a newer version, with labware on it, costs its own drawing alone', async () => {
  // Replacing the name in the serialized analysis changes it wherever it occurs, so the commands
  // and the list of modules still agree on the unknown model.
  const text = JSON.stringify(await analyzeExample('bead-cleanup.py'));
  const analysis: ProtocolAnalysisOutput = JSON.parse(
    text.replaceAll('heaterShakerModuleV1', 'colonyPickerModuleV1'),
  );
  renderWithRobot(
    <VisualizerContainer protocolKey="" protocolName="Beads" analysis={analysis} storedAnalysis={analysis} />,
  );
  fireEvent.keyDown(screen.getByRole('list'), { key: 'End' });
  // An error thrown while rendering would take the whole page down, this heading included.
  expect(screen.getByText('Deck view')).toBeDefined();
});

test('the viewer tells what stands in each kind of slot', async () => {
  const analysis = await analyzeExample('protein-assay.py');
  const invariantContext = getInvariantContextFromAnalysis(analysis, analysis.config, new Date());
  // The frame after the last command, so the slots are described as the protocol leaves them.
  const { robotState } = createPlayback(analysis.commands, invariantContext).getFrame(
    analysis.commands.length - 1,
  );
  const { liquids, commands } = analysis;
  const command = commands.at(-1);
  const describe = (slotId: string) => {
    const { container, unmount } = renderWithRobot(
      <SlotDetails {...{ slotId, robotState, invariantContext, analysis, liquids, command }} />,
    );
    // Read before unmounting, which empties the container. Unmounting keeps the slots from piling
    // up in one document.
    const text = container.textContent;
    unmount();
    return text;
  };
  // Whole strings also check that nothing else is shown: the lid alone in D3 has no quantity and
  // no mention of a plate.
  expect(
    Object.fromEntries(['A1', 'A2', 'B1', 'C3', 'D3', 'hopperD4'].map(slot => [slot, describe(slot)])),
  ).toEqual({
    A1: 'Trash bin',
    A2: 'A2This slot is empty',
    B1: expect.stringContaining('Tips remaining'),
    C3: expect.stringContaining('Wavelengths (nm)595'),
    D3: 'D3Corning 96 Wellplate 360ul Lid',
    hopperD4: expect.stringContaining('Stacker D4'),
  });
});

const WELL = { shape: 'circular', depth: 10, diameter: 6.9, totalLiquidVolume: 100 } as LabwareWell;

test.each([
  [
    { origin: 'bottom', offset: { z: 1 } },
    { x: 0, bottom: 100.33 },
  ],
  [
    { origin: 'top', offset: { z: -2 } },
    { x: 0, bottom: 38.94 },
  ],
  [
    { origin: 'center', offset: { x: 1, z: 0 } },
    { x: 10, bottom: 65.25 },
  ],
])('a tip at %j is drawn there', (location, place) => {
  expect(getTipPlace(location, WELL)).toEqual(place);
});

test('air in a tip is no liquid', () => {
  const liquids = [{ id: 'a', displayName: 'A', description: '', displayColor: '#123456' }];
  // The air is reported apart from the liquid: the volume stays at 50 instead of 60, and the
  // colour is that of the one liquid.
  expect(getTipFillState({ a: { volume: 50 }, __air__: { volume: 10 } }, liquids)).toEqual({
    tipColor: '#123456',
    tipCurrentVolume: 50,
    airGapVolume: 10,
  });
});
