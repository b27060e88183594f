import { createBitWriter } from './bits.ts';
import { drawPicture, PICTURE_HEIGHT, PICTURE_WIDTH } from './picture.ts';

/** Every second point of the picture. */
const WIDTH = PICTURE_WIDTH / 2;
const HEIGHT = PICTURE_HEIGHT / 2;
/** Pictures are stored in blocks of 16 x 16 points. */
const BLOCK = 16;
const COLUMNS = WIDTH / BLOCK;
const ROWS = HEIGHT / BLOCK;

const START = Uint8Array.of(0, 0, 0, 1);
const [DELIMITER, SEQUENCE, PICTURE, FRAME] = [0x09, 0x67, 0x68, 0x65];

/**
 * One picture of an H.264 stream (baseline profile). Every frame stands for itself and its points are not
 * compressed: that takes no encoder, and this stream never leaves the computer.
 */
export function createVideoFrame(seconds: number): Uint8Array {
  const units = [
    [DELIMITER, Uint8Array.of(0x10)],
    [SEQUENCE, describeSequence()],
    [PICTURE, describePicture()],
    [FRAME, encodeFrame(drawPicture(seconds))],
  ] as const;
  return Buffer.concat(
    units.flatMap(([type, content]) => [START, Uint8Array.of(type), escapeStartCodes(content)]),
  );
}

function describeSequence(): Uint8Array {
  const writer = createBitWriter();
  writer.bits(66, 8); // baseline profile
  writer.bits(0xc0, 8);
  writer.bits(30, 8); // level 3
  writer.unsigned(0); // id
  writer.unsigned(0); // frame numbers have 4 bits
  writer.unsigned(2); // frames are shown in the order in which they come
  writer.unsigned(0); // no frame refers to another
  writer.bits(0, 1);
  writer.unsigned(COLUMNS - 1);
  writer.unsigned(ROWS - 1);
  writer.bits(0b1100, 4); // whole frames, neither cropped nor further described
  return writer.finish();
}

function describePicture(): Uint8Array {
  const writer = createBitWriter();
  writer.unsigned(0); // id
  writer.unsigned(0); // of the sequence
  writer.bits(0, 2);
  for (let field = 0; field < 3; field++) writer.unsigned(0);
  writer.bits(0, 3);
  for (let field = 0; field < 3; field++) writer.unsigned(0);
  writer.bits(0, 3);
  return writer.finish();
}

function encodeFrame(points: Uint8Array): Uint8Array {
  const writer = createBitWriter();
  writer.unsigned(0); // first block
  writer.unsigned(7); // blocks that refer to no other frame
  writer.unsigned(0); // picture description
  writer.bits(0, 4); // frame number
  writer.unsigned(0); // id
  writer.bits(0, 2);
  writer.unsigned(0); // quality, as described
  for (let row = 0; row < ROWS; row++) {
    for (let column = 0; column < COLUMNS; column++) {
      writer.unsigned(25); // points as they are
      writer.bytes(readBlock(points, column * BLOCK, row * BLOCK));
    }
  }
  return writer.finish();
}

/** Brightness of every point, then both colour differences of every second one. */
function readBlock(points: Uint8Array, left: number, top: number): Uint8Array {
  const brightness: number[] = [];
  const blueness: number[] = [];
  const redness: number[] = [];
  for (let y = 0; y < BLOCK; y++) {
    for (let x = 0; x < BLOCK; x++) {
      const start = ((top + y) * 2 * PICTURE_WIDTH + (left + x) * 2) * 4;
      const [red = 0, green = 0, blue = 0] = points.subarray(start, start + 3);
      brightness.push(16 + 0.257 * red + 0.504 * green + 0.098 * blue);
      if (x % 2 !== 0 || y % 2 !== 0) continue;
      blueness.push(128 - 0.148 * red - 0.291 * green + 0.439 * blue);
      redness.push(128 + 0.439 * red - 0.368 * green - 0.071 * blue);
    }
  }
  return Uint8Array.from([...brightness, ...blueness, ...redness]);
}

/** Two zeros and a small number would look like the start of something new. */
function escapeStartCodes(content: Uint8Array): Uint8Array {
  const escaped: number[] = [];
  let zeros = 0;
  for (const byte of content) {
    if (zeros === 2 && byte <= 3) {
      escaped.push(3);
      zeros = 0;
    }
    escaped.push(byte);
    zeros = byte === 0 ? zeros + 1 : 0;
  }
  return Uint8Array.from(escaped);
}
