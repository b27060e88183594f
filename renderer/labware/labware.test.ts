/*
 * Checks which photos are found for a load name, and by which word a labware's wells are called.
 * Both tests pass small made-up data straight to the functions, so no photo is loaded.
 */
import { expect, test } from 'vitest';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { buildSortedLabwareImages } from './labware-images.ts';
import { getWellLabel } from './well-label.ts';

test('photos are found by what their names have in common with a load name', () => {
  const loadNames = ['geb_96_rack', 'nest_1.5ml_snapcap', 'quillmark_96_tiprack_1000ul', 'a_b_c', 'a_c'];
  const photos = [
    'geb_96_rack_tip',
    'x_geb_96_rack_aluminumblock',
    'nest-1_5ml-snapcap',
    'quillmark_96_tiprack_1000ul_lid',
    'quillmark.96-tiprack_1000ul',
    'b_c',
    'a_b_c_d',
  ];
  const images = buildSortedLabwareImages(loadNames, new Map(photos.map(name => [name, `/${name}.jpg`])));
  // The holder's photo comes first. `a_c` finds nothing and gets no entry, while the lid's photo,
  // refused by the exact-match tip rack, is kept under its own name.
  expect(Object.fromEntries(images)).toEqual({
    geb_96_rack: ['/x_geb_96_rack_aluminumblock.jpg', '/geb_96_rack_tip.jpg'],
    'nest_1.5ml_snapcap': ['/nest-1_5ml-snapcap.jpg'],
    quillmark_96_tiprack_1000ul: ['/quillmark.96-tiprack_1000ul.jpg'],
    a_b_c: ['/a_b_c_d.jpg', '/b_c.jpg'],
    quillmark_96_tiprack_1000ul_lid: ['/quillmark_96_tiprack_1000ul_lid.jpg'],
  });
});

// A single category shared by the groups outranks the labware's own; two different ones do not
// count.
test.each([
  ['tipRack', [], 'tip'],
  ['aluminumBlock', ['tubeRack'], 'tube'],
  ['aluminumBlock', ['tubeRack', 'wellPlate'], 'well'],
  ['reservoir', [], 'well'],
])('the wells of a %s with %j are called by the word "%s"', (displayCategory, groups, label) => {
  const definition = {
    metadata: { displayCategory },
    groups: groups.map(category => ({ metadata: { displayCategory: category } })),
  } as unknown as LabwareDefinition;
  expect(getWellLabel(definition)).toBe(label);
});
