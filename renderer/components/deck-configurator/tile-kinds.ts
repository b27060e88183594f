import type { ModuleModel } from '#definitions/constants.ts';
import {
  COLUMN_1_CUTOUTS,
  THERMOCYCLER_CUTOUTS,
  ZEVO_STACKER_WASTE_CHUTE_FIXTURES,
} from '#definitions/deck/constants.ts';
import { getAreaOffsetFromFixture } from '#definitions/deck/lookups.ts';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import type { AreaType, CutoutConfigWithArea } from '#definitions/deck/types.ts';
import { canModuleGoInSlot } from '#definitions/deck-config/placement.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import type { Rectangle } from '../space/shapes.ts';

type TileText = Parameters<Translate<'deck_configuration'>>[0];

export interface TileKind {
  text: TileText;
  /** Width in column 1 and in the others. */
  widths: [column1: number, others: number];
  height?: number;
  /** Stands where the area is, and not where its cutout begins. */
  followsArea?: boolean;
  /** Beside a module that is being placed, only what makes room for that module can be removed. */
  makesRoomForModules?: boolean;
  hasAreaAsTestId?: boolean;
}

const TILE_HEIGHT = 102;
const WIDE = 243.5;
const NARROW = 159;

/** What is shown of the areas that a deck configuration provides, from the bottom to the top of the drawing. */
export const TILE_KINDS: Partial<Record<AreaType, TileKind>> = {
  stagingSlot: {
    text: 'staging_area',
    widths: [NARROW, NARROW],
    followsArea: true,
    makesRoomForModules: true,
  },
  wasteChute: { text: 'waste', widths: [NARROW, NARROW], makesRoomForModules: true },
  movableTrash: { text: 'trash_bin', widths: [WIDE, 250] },
  temperatureModule: { text: 'temperature', widths: [WIDE, 250], hasAreaAsTestId: true },
  heaterShaker: { text: 'heater_Shaker', widths: [WIDE, 250] },
  magneticBlock: {
    text: 'mag_block',
    widths: [WIDE, NARROW],
    makesRoomForModules: true,
    hasAreaAsTestId: true,
  },
  thermocycler: { text: 'thermocycler', widths: [WIDE, WIDE], height: 290 },
  absorbanceReader: { text: 'absorbance', widths: [250, 250] },
  zevoStacker: { text: 'zevo_stacker_display_name', widths: [NARROW, NARROW], followsArea: true },
  vacuumModule: { text: 'vacuum', widths: [322, 322] },
};

/** Free slots, with the button that adds something. */
export const EMPTY_TILE = { widths: [WIDE, NARROW], followsArea: true } satisfies Partial<TileKind>;
export const STATIC_TILE = { widths: [NARROW, NARROW] } satisfies Partial<TileKind>;

export function placeTile(
  { widths, height = TILE_HEIGHT, followsArea = false }: Pick<TileKind, 'widths' | 'height' | 'followsArea'>,
  cutoutId: string,
  areaId?: string,
): Rectangle {
  const cutout = qm3StandardDeck.locations.cutouts.find(({ id }) => id === cutoutId);
  const [x, y] = cutout?.position ?? [0, 0];
  const isInColumn1 = COLUMN_1_CUTOUTS.includes(cutoutId);
  const areaX = followsArea && areaId ? getAreaOffsetFromFixture(areaId, qm3StandardDeck)[0] : 0;
  // A stacker's area begins 3 mm before the slot of column 4.
  const edge = areaId?.startsWith('zevoStacker') ? -12.5 : -15.5;
  return {
    x: x + areaX + (isInColumn1 ? -100 : edge),
    y: y - 8,
    width: isInColumn1 ? widths[0] : widths[1],
    height,
  };
}

export function getTileText(kind: TileKind, { cutoutFixtureId }: CutoutConfigWithArea): TileText {
  return kind.text === 'zevo_stacker_display_name' &&
    ZEVO_STACKER_WASTE_CHUTE_FIXTURES.includes(cutoutFixtureId)
    ? 'zevo_stacker_waste_chute_display_name'
    : kind.text;
}

/** A thermocycler fills two cutouts. */
export function isTileSelected(
  areaType: AreaType,
  cutoutId: string,
  selectedCutoutId: string | undefined,
): boolean {
  if (areaType === 'thermocycler' && THERMOCYCLER_CUTOUTS.includes(selectedCutoutId ?? '')) return true;
  return cutoutId === selectedCutoutId;
}

export interface EditingRules {
  editableCutoutIds: readonly string[];
  /** The module that the user is placing. */
  moduleModel?: ModuleModel;
}

export function canRemove(
  kind: TileKind,
  { cutoutId, addressableAreaId }: CutoutConfigWithArea,
  { editableCutoutIds, moduleModel }: EditingRules,
): boolean {
  return kind.makesRoomForModules && moduleModel
    ? canModuleGoInSlot(cutoutId, addressableAreaId, moduleModel)
    : editableCutoutIds.includes(cutoutId);
}

export function canAdd(
  { cutoutId, addressableAreaId }: CutoutConfigWithArea,
  { editableCutoutIds, moduleModel }: EditingRules,
): boolean {
  return (
    editableCutoutIds.includes(cutoutId) &&
    (moduleModel == null || canModuleGoInSlot(cutoutId, addressableAreaId, moduleModel))
  );
}
