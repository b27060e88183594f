/*
 * Computes a picture of the deck from a time and the image settings, and encodes it as JPEG. Every
 * point of the result is traced back through the zoom to a point of the scene, which gets its
 * colour from geometry alone. Saturation, contrast and brightness are then applied in that order.
 * Nothing is kept between calls, so equal input gives equal points.
 */
import { encode } from 'jpeg-js';
import type { CameraImageSettings } from '#contract/robot-api/hardware.ts';

export const PICTURE_WIDTH = 640;
export const PICTURE_HEIGHT = 480;

type Color = [red: number, green: number, blue: number];

const TABLE: Color = [38, 42, 48];
const SLOT: Color = [92, 98, 106];
const PIPETTE: Color = [225, 228, 232];
const LABWARE: Color[] = [
  [70, 130, 180],
  [188, 143, 70],
  [96, 160, 110],
  [160, 96, 140],
];

const ROWS = 4;
const COLUMNS = 3;
const MARGIN = 24;
/**
 * Includes the gap to the next slot: 616 / 3 is about 205 points, of which about 181 show the
 * slot.
 */
const SLOT_WIDTH = (PICTURE_WIDTH - MARGIN) / COLUMNS;
const SLOT_HEIGHT = (PICTURE_HEIGHT - MARGIN) / ROWS;
const WELL_DISTANCE = 20;
const WELL_RADIUS = 7;

/** The deck from above, with a pipette that wanders over it; drawn point by point. */
function getColor(x: number, y: number, seconds: number): Color {
  // The centre swings between 10 and 90 percent of the width, from 64 to 576. The different
  // divisors keep the two directions out of step.
  const pipetteX = PICTURE_WIDTH * (0.5 + 0.4 * Math.sin(seconds / 3));
  const pipetteY = PICTURE_HEIGHT * (0.5 + 0.4 * Math.sin(seconds / 5));
  if (Math.abs(x - pipetteX) < 22 && Math.abs(y - pipetteY) < 30) return PIPETTE;

  const column = Math.floor((x - MARGIN) / SLOT_WIDTH);
  const row = Math.floor((y - MARGIN) / SLOT_HEIGHT);
  const insideX = x - MARGIN - column * SLOT_WIDTH;
  const insideY = y - MARGIN - row * SLOT_HEIGHT;
  const isSlot = column >= 0 && row >= 0 && insideX < SLOT_WIDTH - MARGIN && insideY < SLOT_HEIGHT - MARGIN;
  if (!isSlot) return TABLE;

  // Offset from the centre of the 20-point cell around the point: 25 points into the slot gives 5
  // - 10 = -5.
  const wellX = (insideX % WELL_DISTANCE) - WELL_DISTANCE / 2;
  const wellY = (insideY % WELL_DISTANCE) - WELL_DISTANCE / 2;
  const isWell = wellX ** 2 + wellY ** 2 < WELL_RADIUS ** 2;
  const isEmpty = (row + column) % 3 === 2;
  return isWell && !isEmpty ? (LABWARE[(row * COLUMNS + column) % LABWARE.length] ?? SLOT) : SLOT;
}

/** The points of a picture, four bytes each, as the camera sees them with its settings. */
export function drawPicture(seconds: number, settings: CameraImageSettings = {}): Uint8Array {
  // The defaults change nothing: 50 makes the factors for saturation and contrast 1 and adds no
  // brightness.
  const { zoom = 1, brightness = 50, contrast = 50, saturation = 50 } = settings;
  const pixels = new Uint8Array(PICTURE_WIDTH * PICTURE_HEIGHT * 4);
  // Zooms around the centre: at zoom 2, the left edge shows 320 - 320 / 2 = 160, so the middle
  // half fills the width.
  const toSource = (value: number, size: number) => size / 2 + (value - size / 2) / zoom;
  for (let y = 0; y < PICTURE_HEIGHT; y++) {
    for (let x = 0; x < PICTURE_WIDTH; x++) {
      const color = getColor(toSource(x, PICTURE_WIDTH), toSource(y, PICTURE_HEIGHT), seconds);
      const gray = (color[0] + color[1] + color[2]) / 3;
      const start = (y * PICTURE_WIDTH + x) * 4;
      for (const [index, value] of color.entries()) {
        const saturated = gray + (value - gray) * (saturation / 50);
        const contrasted = 128 + (saturated - 128) * (contrast / 50);
        // Without the limits, the byte array would wrap around, and 260 would turn into a dark 4.
        pixels[start + index] = Math.max(0, Math.min(255, contrasted + (brightness - 50) * 2.55));
      }
      pixels[start + 3] = 255;
    }
  }
  return pixels;
}

export function takePicture(seconds: number, settings?: CameraImageSettings): Uint8Array {
  const data = drawPicture(seconds, settings);
  return encode({ width: PICTURE_WIDTH, height: PICTURE_HEIGHT, data }, 80).data;
}
