/*
 * Keeps the list of pictures and the folder of photos in step: both must name the same files, and
 * a picture not marked "same" must show a labware the registry knows.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { loadNames } from '#definitions/labware/registry.ts';

test('every listed picture was taken, of a labware that exists', () => {
  const list = readFileSync(new URL('labware-photos/pictures.txt', import.meta.url), 'utf8')
    .trim()
    .split('\n');
  // Without a third word, the file's name less its ending is the labware.
  const pictures = list.map(line => {
    const [file, show, of] = line.split(/ +/) as [string, string, string?];
    return { file, show, of: of ?? file.replace(/\.\w+$/, '') };
  });
  const taken = readdirSync(new URL('../renderer/labware/photos', import.meta.url));
  expect(pictures.map(({ file }) => file).sort()).toEqual(taken.sort());
  expect(pictures.filter(({ show, of }) => show !== 'same' && !loadNames.includes(of))).toEqual([]);
});
