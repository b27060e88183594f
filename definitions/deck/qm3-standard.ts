import { QM3_DECK_ID, QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { open } from '#definitions/labware/recipes/values.ts';
import { qm3AddressableAreas } from './qm3-areas.ts';
import { qm3CutoutFixtures } from './qm3-fixtures.ts';
import type { DeckDefinition } from './types.ts';

/**
 * The newer robot's deck: rows A (back) to D (front) of three cutouts, whose content the user configures.
 * Column 4 has no cutouts; fixtures in column 3 reach over it.
 */
export const qm3StandardDeck: DeckDefinition = {
  qmId: QM3_DECK_ID,
  schemaVersion: 5,
  cornerOffsetFromOrigin: [-204.31, -76.59, 0],
  dimensions: [854.995, 581.74, 0],
  metadata: { displayName: 'RU-3 Voziredu Deck', tags: ['qm3', '12 slots', 'standard'] },
  robot: { model: QM3_ROBOT_TYPE },
  locations: {
    addressableAreas: qm3AddressableAreas,
    cutouts: open([
      { id: 'cutoutA1', position: [0, 321, 0], displayName: 'Cutout A1' },
      { id: 'cutoutA2', position: [164, 321, 0], displayName: 'Cutout A2' },
      { id: 'cutoutA3', position: [328, 321, 0], displayName: 'Cutout A3' },
      { id: 'cutoutB1', position: [0, 214, 0], displayName: 'Cutout B1' },
      { id: 'cutoutB2', position: [164, 214, 0], displayName: 'Cutout B2' },
      { id: 'cutoutB3', position: [328, 214, 0], displayName: 'Cutout B3' },
      { id: 'cutoutC1', position: [0, 107, 0], displayName: 'Cutout C1' },
      { id: 'cutoutC2', position: [164, 107, 0], displayName: 'Cutout C2' },
      { id: 'cutoutC3', position: [328, 107, 0], displayName: 'Cutout C3' },
      { id: 'cutoutD1', position: [0, 0, 0], displayName: 'Cutout D1' },
      { id: 'cutoutD2', position: [164, 0, 0], displayName: 'Cutout D2' },
      { id: 'cutoutD3', position: [328, 0, 0], displayName: 'Cutout D3' },
    ]),
  },
  cutoutFixtures: qm3CutoutFixtures,
  gripperOffsets: {
    default: { pickUpOffset: { x: 0, y: 0, z: 0 }, dropOffset: { x: 0, y: 0, z: -0.75 } },
  },
};
