// Takes the pictures of labware that pictures.txt lists: a file, what it shows and of which labware, if that isn't the
// file's name. "same" copies another picture. Run it when a labware or a line is new, and keep the pictures:
//
//     cd scripts/labware-photos && npm install && npm start -- [part of a file's name] [passes]
//
// Fewer passes than 64 are faster, but steps show in the shadows. Every run makes the same pictures.
import { copyFileSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { chromium } from 'playwright-core';
import sharp from 'sharp';
import UPNG from 'upng-js';
import { build } from 'vite';

const here = fileURLToPath(new URL('.', import.meta.url));
const root = join(here, '../..');
const folder = join(root, 'renderer/labware/photos');
const [part = '', passes = '64'] = process.argv.slice(2);
const SIZE = { width: 600, height: 450, passes: Number(passes) };
const MOST_BYTES = 25_000;

const pictures = readFileSync(join(here, 'pictures.txt'), 'utf8')
  .trim()
  .split('\n')
  .map(line => {
    const [file, show, of = file.replace(/\.\w+$/, '')] = line.split(/ +/);
    return { file, show, of };
  })
  .filter(({ file }) => file.includes(part));

const bundle = await build({
  configFile: false,
  logLevel: 'warn',
  resolve: { alias: { '#definitions': join(root, 'definitions') } },
  build: { write: false, lib: { entry: join(here, 'studio.ts'), formats: ['iife'], name: 'studio' } },
});
const script = bundle[0].output[0].code;

const browser = await chromium.launch({
  executablePath: process.env.CHROMIUM ?? '/usr/bin/chromium',
  // Draws without a graphics card.
  args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
});
const waiting = pictures.filter(({ show }) => show !== 'same');
await Promise.all([1, 2, 3].map(takePictures));
await browser.close();

for (const { file, show, of } of pictures) {
  if (show === 'same') copyFileSync(join(folder, of + file.slice(-4)), join(folder, file));
}

async function takePictures() {
  const page = await browser.newPage();
  await page.addScriptTag({ content: script });
  for (let next = waiting.shift(); next; next = waiting.shift()) {
    const dots = await page.evaluate(
      ([of, show, size]) => window.photograph(of, show, size),
      [next.of, next.show, SIZE],
    );
    const picture = sharp(Uint8Array.from(dots), { raw: { ...SIZE, channels: 4 } }).flip();
    const encoded = await (next.file.endsWith('.png') ? encodePng(picture) : encodeJpeg(picture));
    writeFileSync(join(folder, next.file), encoded);
    console.log(`${next.file}: ${encoded.length} bytes`);
  }
}

/** The best quality that stays small enough. */
async function encodeJpeg(picture) {
  let encoded;
  for (const quality of [90, 85, 80, 75, 70, 62, 54]) {
    encoded = await picture.clone().jpeg({ quality, mozjpeg: true }).toBuffer();
    if (encoded.length <= MOST_BYTES) break;
  }
  return encoded;
}

/** Gets fewer colours, then fewer dots, until it is small enough. */
async function encodePng(picture) {
  let encoded;
  for (const [width, colours] of [
    [600, 160],
    [600, 80],
    [600, 48],
    [600, 32],
    [540, 32],
    [480, 28],
    [420, 24],
    [420, 20],
  ]) {
    const { data, info } = await picture.clone().resize(width).raw().toBuffer({ resolveWithObject: true });
    const dots = new Uint8Array(data).buffer;
    encoded = Buffer.from(UPNG.encode([dots], info.width, info.height, colours));
    if (encoded.length <= MOST_BYTES) break;
  }
  return encoded;
}
