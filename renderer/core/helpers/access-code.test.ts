/*
 * Compares codes whose purpose, serial number or secret differs from the first one's, and checks
 * their form.
 */
import { expect, test } from 'vitest';
import { getAccessCode } from './access-code.ts';

test('each robot and purpose has a code of its own, and no secret means no code', async () => {
  const codes = await Promise.all([
    getAccessCode('factory-mode', 'RU3-1', 'secret'),
    getAccessCode('factory-mode', 'RU3-2', 'secret'),
    getAccessCode('service', 'RU3-1', 'secret'),
    getAccessCode('factory-mode', 'RU3-1', 'other'),
  ]);
  // Four hexadecimal digits allow 65,536 codes, so other inputs could collide.
  expect(new Set(codes).size).toBe(4);
  expect(codes[0]).toMatch(/^[0-9a-f]{4}$/);
  expect(await getAccessCode('factory-mode', 'RU3-1', '')).toBeNull();
});
