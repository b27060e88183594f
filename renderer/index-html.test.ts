/*
 * Compares the hashes listed in the page with those computed from its inline scripts, in the same
 * order.
 */
import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';

test('the one script in the page itself may run: the policy names its hash', () => {
  const page = readFileSync('renderer/index.html', 'utf8');
  // Matches only tags without attributes. The text is hashed with its whitespace, so even a new
  // indent calls for a new hash.
  const scripts = Array.from(page.matchAll(/<script>(.*?)<\/script>/gs), match => match[1]!);
  const hashes = scripts.map(text => `'sha256-${createHash('sha256').update(text).digest('base64')}'`);
  expect(page.match(/'sha256-[^']*'/g)).toEqual(hashes);
});
