/** Writes values bit by bit, as video streams want them. */
export interface BitWriter {
  bits(value: number, count: number): void;
  /** A number of variable length: small ones take few bits. */
  unsigned(value: number): void;
  /** Fills up with zeros to the next whole byte. */
  align(): void;
  bytes(values: Uint8Array): void;
  finish(): Uint8Array;
}

export function createBitWriter(): BitWriter {
  const chunks: Uint8Array[] = [];
  let pending = '';

  const writer: BitWriter = {
    bits(value, count) {
      pending += value.toString(2).padStart(count, '0');
    },
    unsigned(value) {
      const digits = (value + 1).toString(2);
      pending += '0'.repeat(digits.length - 1) + digits;
    },
    align() {
      pending = pending.padEnd(Math.ceil(pending.length / 8) * 8, '0');
      chunks.push(Uint8Array.from(pending.match(/.{8}/g) ?? [], byte => Number.parseInt(byte, 2)));
      pending = '';
    },
    bytes(values) {
      writer.align();
      chunks.push(values);
    },
    finish() {
      // A one marks the end.
      pending += '1';
      writer.align();
      return Buffer.concat(chunks);
    },
  };
  return writer;
}
