/*
 * Feeds whole messages to MessageProgress, first as one chunk and then byte by byte, to show that
 * completion depends on the content and not on how it is split.
 */
import { expect, test } from 'vitest';
import { MessageProgress } from './message-progress.ts';

test('a message ends with its last byte, however it arrives', () => {
  // Some bodies contain what looks like an end. In the chunked one, size A means 10 bytes plus the
  // line end, so 12 are counted past, including the false "0" line.
  const messages = [
    'GET /health HTTP/1.1\r\nHost: robot\r\n\r\n',
    'POST /runs HTTP/1.1\r\ncontent-length: 5\r\n\r\n\r\n\r\n!',
    'HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n',
    'HTTP/1.1 204 No Content\r\n\r\n',
    'HTTP/1.1 100 Continue\r\n\r\nHTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nok',
    'HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\nA;x=1\r\n0\r\n\r\n12345\r\n2\r\nab\r\n0\r\nDigest: 1\r\n\r\n',
  ];
  for (const message of messages) {
    const inOneGo = new MessageProgress();
    inOneGo.add(Buffer.from(message));
    expect(inOneGo.isComplete).toBe(true);

    const byteByByte = new MessageProgress();
    for (const [index, byte] of Buffer.from(message).entries()) {
      // The text so far is compared with itself only so that a failure shows where it happened.
      expect([message.slice(0, index), byteByByte.isComplete]).toEqual([message.slice(0, index), false]);
      byteByByte.add(Buffer.from([byte]));
    }
    expect(byteByByte.isComplete).toBe(true);
  }
  // With neither a length nor chunks the awaited count is infinite, so no number of bytes
  // completes it.
  const untilTheConnectionEnds = new MessageProgress();
  untilTheConnectionEnds.add(Buffer.from('HTTP/1.1 200 OK\r\n\r\nsome text'));
  expect(untilTheConnectionEnds.isComplete).toBe(false);
});
