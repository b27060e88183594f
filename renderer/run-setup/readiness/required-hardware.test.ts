/*
 * Runs the listing of required hardware and the search for what is missing as one chain. A deck
 * and a fixed list of areas give the compatibility of the cutouts, which goes into the required
 * list, and both then give the missing items and the conflicted slots. The two tests share one
 * protocol and differ only in the robot: one has everything in place, the other lacks something of
 * nearly every kind.
 */
import { expect, test } from 'vitest';
import type { AttachedModule, Instrument } from '#contract/robot-api/hardware.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import { getCutoutCompatibility } from '#renderer/devices/deck-configuration/compatibility.ts';
import { getMissingHardwareAndSlotConflicts, getRequiredProtocolHardware } from './required-hardware.ts';

/**
 * The move with usingGripper is what makes the gripper required. The magnetic block is loaded as a
 * module here but has to come out as a fixture.
 */
const analysis = {
  pipettes: [
    { pipetteName: 'p1000_single_zevo', mount: 'left' },
    { pipetteName: 'p50_multi_zevo', mount: 'right' },
  ],
  modules: [
    { id: 'shaker', model: 'heaterShakerModuleV1', location: { slotName: 'D1' } },
    { id: 'block', model: 'magneticBlockV1', location: { slotName: 'C2' } },
    { id: 'stacker', model: 'zevoStackerModuleV1', location: { slotName: 'D3' } },
  ],
  commands: [{ commandType: 'moveLabware', params: { strategy: 'usingGripper' } }],
} as unknown as ProtocolAnalysis;

/**
 * Written by hand and not derived from the analysis, so it must change along with the modules
 * above. The stacker and the waste chute both fall to cutoutD3, which is why a fixture that joins
 * them is needed there.
 */
const AREAS = [
  'heaterShakerV1D1',
  'magneticBlockV1C2',
  'zevoStackerModuleV1D4',
  '1ChannelWasteChute',
  'movableTrashA3',
];

/**
 * Hands the same compatibility to both steps, since a different one would set the required list
 * against another deck.
 */
function check(deckConfiguration: CutoutConfig[], instruments: object[], modules: object[]) {
  const compatibility = getCutoutCompatibility(deckConfiguration, AREAS);
  const required = getRequiredProtocolHardware(analysis, {
    instruments: instruments as Instrument[],
    modules: modules as AttachedModule[],
    deckConfiguration,
    compatibility,
  });
  return { required, ...getMissingHardwareAndSlotConflicts(required, compatibility) };
}

test('a robot that has everything in its place lacks nothing', () => {
  const deck = [
    { cutoutId: 'cutoutD1', cutoutFixtureId: 'heaterShakerModuleV1', quillmarkModuleSerialNumber: 'shaker' },
    { cutoutId: 'cutoutC2', cutoutFixtureId: 'magneticBlockV1' },
    {
      cutoutId: 'cutoutD3',
      cutoutFixtureId: 'zevoStackerModuleV1WithWasteChuteRightAdapterNoCover',
      quillmarkModuleSerialNumber: 'stacker',
    },
    { cutoutId: 'cutoutA3', cutoutFixtureId: 'trashBinAdapter' },
  ];
  const pipette = { ok: true, instrumentType: 'pipette' };
  const { required, ...lacking } = check(
    deck,
    [
      { ...pipette, mount: 'left', instrumentName: 'p1000_single_zevo' },
      { ...pipette, mount: 'right', instrumentName: 'p50_multi_zevo' },
      { ok: true, instrumentType: 'gripper' },
    ],
    [
      { moduleModel: 'heaterShakerModuleV1', serialNumber: 'shaker' },
      { moduleModel: 'zevoStackerModuleV1', serialNumber: 'stacker' },
    ],
  );
  expect(lacking).toEqual({ missingProtocolHardware: [], conflictedSlots: [] });
  // Pins the order: pipettes, modules, gripper, fixtures. Only modules have comboFixtureId, which
  // is null for the heater-shaker and a joined fixture for the stacker. The two fixtures at the
  // end are the magnetic block and the bin.
  expect(required.map(item => ('comboFixtureId' in item ? item.comboFixtureId : item.hardwareType))).toEqual([
    'pipette',
    'pipette',
    null,
    expect.stringContaining('WasteChute'),
    'gripper',
    'fixture',
    'fixture',
  ]);
});

// The only pipette has the name needed on the left but sits on the right, so both mounts lack
// theirs. The heater-shaker is plugged in, yet no deck entry names its serial number, so it counts
// as missing.
test('a robot lacks other pipettes, a module without a place, a bin and the waste chute beside its stacker', () => {
  const deck = [
    { cutoutId: 'cutoutD1', cutoutFixtureId: 'singleLeftSlot' },
    { cutoutId: 'cutoutC2', cutoutFixtureId: 'magneticBlockV1' },
    { cutoutId: 'cutoutD3', cutoutFixtureId: 'zevoStackerModuleV1', quillmarkModuleSerialNumber: 'stacker' },
    { cutoutId: 'cutoutA3', cutoutFixtureId: 'singleRightSlot' },
  ];
  const { missingProtocolHardware, conflictedSlots } = check(
    deck,
    [{ ok: true, instrumentType: 'pipette', mount: 'right', instrumentName: 'p1000_single_zevo' }],
    [
      { moduleModel: 'heaterShakerModuleV1', serialNumber: 'shaker' },
      { moduleModel: 'zevoStackerModuleV1', serialNumber: 'stacker' },
    ],
  );
  // The stacker isn't listed, because its serial number is found in the deck. That it lacks the
  // waste chute shows only as a conflict in D3.
  expect(missingProtocolHardware).toMatchObject([
    { pipetteName: 'p1000_single_zevo', mount: 'left' },
    { pipetteName: 'p50_multi_zevo' },
    { moduleModel: 'heaterShakerModuleV1' },
    { hardwareType: 'gripper' },
    { cutoutFixtureId: 'trashBinAdapter', location: { cutout: 'cutoutA3' } },
  ]);
  expect(conflictedSlots).toEqual(['D1', 'D3', 'cutoutA3']);
});
