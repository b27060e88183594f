/**
 * Builds a transport stream in memory: two tables first, then the frames in the order given. The
 * tables lead a player from the program to the stream that carries the video. Tables and frames
 * alike go through one cutter, which makes packets of 188 bytes and numbers them separately for
 * each stream.
 */
const PACKET = 188;
const TICKS_PER_SECOND = 90_000;
const [TABLE_OF_PROGRAMS, TABLE_OF_STREAMS, VIDEO] = [0, 0x1000, 0x100];
const H264 = 0x1b;

export interface TimedFrame {
  seconds: number;
  content: Uint8Array;
}

/** Packs video frames into an MPEG transport stream, the form in which players fetch live video. */
export function packTransportStream(frames: readonly TimedFrame[]): Uint8Array {
  // Players notice lost packets by gaps in these numbers, which run from 0 to 15. They start anew
  // with every call.
  const counters = new Map<number, number>();

  /** Cuts one thing into packets; the last one is filled up before its content. */
  function cut(stream: number, content: Uint8Array, clock: number | null): Uint8Array[] {
    const packets: Uint8Array[] = [];
    for (let start = 0; start < content.length; ) {
      const isFirst = start === 0;
      const clockField = isFirst && clock != null ? [0x50, ...toClock(clock)] : [];
      // A packet has 184 bytes after its header. The clock takes 7 and the length before it 1,
      // which leaves 176 in the first packet of a frame.
      const room = PACKET - 4 - (clockField.length > 0 ? clockField.length + 1 : 0);
      const part = content.subarray(start, start + room);
      const missing = room - part.length;
      const field = createAdaptationField(clockField, missing);
      const counter = counters.get(stream) ?? 0;
      counters.set(stream, (counter + 1) % 16);
      const header = [
        0x47,
        (isFirst ? 0x40 : 0) | (stream >> 8),
        stream & 0xff,
        (field.length > 0 ? 0x30 : 0x10) | counter,
      ];
      packets.push(Buffer.concat([Uint8Array.from([...header, ...field]), part]));
      start += part.length;
    }
    return packets;
  }

  const tables = [
    ...cut(TABLE_OF_PROGRAMS, createTable(0, [0, 1, ...toId(TABLE_OF_STREAMS)]), null),
    ...cut(TABLE_OF_STREAMS, createTable(2, [...toId(VIDEO), 0xf0, 0, H264, ...toId(VIDEO), 0xf0, 0]), null),
  ];
  const video = frames.flatMap(({ seconds, content }) => {
    const ticks = Math.round(seconds * TICKS_PER_SECOND);
    // The two zeros after 0xe0 are the length, which video may leave open. The 5 counts the bytes
    // of the timestamp.
    const header = [0, 0, 1, 0xe0, 0, 0, 0x80, 0x80, 5, ...toTimestamp(ticks)];
    return cut(VIDEO, Buffer.concat([Uint8Array.from(header), content]), ticks);
  });
  return Buffer.concat([...tables, ...video]);
}

/**
 * The first byte is a length that doesn't count itself: 5 missing bytes become 4, 0 and three
 * fillers, and a single one is just a 0.
 */
function createAdaptationField(clockField: number[], missing: number): number[] {
  if (clockField.length > 0) {
    return [clockField.length + missing, ...clockField, ...Array<number>(missing).fill(0xff)];
  }
  if (missing === 0) return [];
  if (missing === 1) return [0];
  return [missing - 1, 0, ...Array<number>(missing - 2).fill(0xff)];
}

function createTable(id: number, content: number[]): Uint8Array {
  // Counts what follows the length itself: five fixed bytes, the content and four bytes of
  // checksum.
  const length = content.length + 9;
  const section = [id, 0xb0 | (length >> 8), length & 0xff, 0, 1, 0xc1, 0, 0, ...content];
  // The byte before it says that it begins at once.
  return Uint8Array.from([0, ...section, ...toBytes(getChecksum(section), 4)]);
}

function getChecksum(bytes: readonly number[]): number {
  let sum = 0xffffffff;
  for (const byte of bytes) {
    sum ^= byte << 24;
    // The sum is a signed 32-bit number here, so a negative one has its top bit set. The shift at
    // the end makes it positive again.
    for (let bit = 0; bit < 8; bit++) sum = (sum << 1) ^ (sum < 0 ? 0x04c11db7 : 0);
  }
  return sum >>> 0;
}

function toId(stream: number): number[] {
  return [0xe0 | (stream >> 8), stream & 0xff];
}

function toBytes(value: number, count: number): number[] {
  return Array.from({ length: count }, (_, index) => Math.floor(value / 256 ** (count - 1 - index)) % 256);
}

function toClock(ticks: number): number[] {
  // The upper 32 of 33 bits fill four bytes, and the lowest one leads the fifth: 3 ticks give 0,
  // 0, 0, 1, 0xfe.
  return [...toBytes(Math.floor(ticks / 2), 4), ((ticks % 2) << 7) | 0x7e, 0];
}

/** 33 bits in three parts, each followed by a one. */
function toTimestamp(ticks: number): number[] {
  // Divides because bit operators would cut the number to 32 bits.
  const part = (divisor: number, bits: number) => Math.floor(ticks / divisor) % 2 ** bits;
  const [high, middle, low] = [part(2 ** 30, 3), part(2 ** 15, 15), part(1, 15)];
  return [0x21 | (high << 1), middle >> 7, ((middle << 1) & 0xff) | 1, low >> 7, ((low << 1) & 0xff) | 1];
}
