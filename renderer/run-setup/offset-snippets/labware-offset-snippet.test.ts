/*
 * Checks the whole Python text for a plate on an adapter on a module, from an analysis built in
 * memory to the joined lines. The comparison is exact, so blank lines, indentation and rounding
 * all count.
 */
import { expect, test } from 'vitest';
import {
  buildAnalysis,
  builtInLabware,
  finishedCommand,
  loadLabware,
} from '#definitions/protocol/fixtures/build.ts';
import { createLabwareOffsetSnippet } from './labware-offset-snippet.ts';

const plate = builtInLabware('biorad_96_wellplate_200ul_pcr');
const adapter = builtInLabware('quillmark_96_flat_bottom_adapter');

test('the code loads each labware on what carries it, and sets its offset', () => {
  const { commands, labware, modules } = buildAnalysis({
    robotType: 'VA-2 Standard',
    commands: [
      finishedCommand(
        'loadModule',
        { model: 'heaterShakerModuleV1', location: { slotName: '1' } },
        { moduleId: 'shaker' },
      ),
      loadLabware('adapter', adapter, { moduleId: 'shaker' }, []),
      loadLabware('plate', plate, { labwareId: 'adapter' }, [
        { kind: 'onLabware', labwareId: 'adapter' },
        { kind: 'onModule', moduleId: 'shaker' },
        { kind: 'onAddressableArea', addressableAreaName: '1' },
      ]),
    ],
  });
  // The sequence runs from the labware directly beneath the plate down to the slot, with
  // definitions in place of the ids `adapter` and `shaker`. The URI is the plate's, so the adapter
  // gets no `set_offset` line.
  const offset = {
    definitionUri: 'quillmark/biorad_96_wellplate_200ul_pcr/1',
    locationSequence: [
      { kind: 'onLabware' as const, labwareUri: 'quillmark/quillmark_96_flat_bottom_adapter/1' },
      { kind: 'onModule' as const, moduleModel: 'heaterShakerModuleV1' },
      { kind: 'onAddressableArea' as const, addressableAreaName: '1' },
    ],
    vector: { x: 0.125, y: -0.004, z: 2 },
  };
  // Two decimals are kept: 0.125 becomes 0.13, and -0.004 becomes -0.00 with its sign. Empty lines
  // are indented like the others, hence the four spaces on them.
  expect(createLabwareOffsetSnippet('cli', { commands, labware, modules, labwareOffsets: [offset] })).toBe(
    `from quillmark import protocol_api

metadata = {
    "apiLevel": "2.18"
}

def run(protocol: protocol_api.ProtocolContext):
    module_1 = protocol.load_module("heaterShakerModuleV1", location="1")
    
    labware_1 = module_1.load_labware("quillmark_96_flat_bottom_adapter")
    
    labware_2 = labware_1.load_labware("biorad_96_wellplate_200ul_pcr")
    labware_2.set_offset(x=0.13, y=-0.00, z=2.00)
    `,
  );
});
