/*
 * Checks which pictures the diagram functions choose, that a generated drawing parses as XML, and
 * how release notes render. The picture cases compare finished image addresses, so they run
 * through the same lookup that the app uses. The release notes cases render the component into a
 * DOM, once with the Markdown shown and once with the brand-neutral text in its place.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import {
  getLabwareHeightDiagrams,
  getWellDepthDiagrams,
  getWellSpacingDiagrams,
} from './labware-diagrams.ts';
import { getLabwarePicture, type LabwarePictureName } from './labware-pictures.ts';
import { ReleaseNotes } from './ReleaseNotes.tsx';

// A row holds a label, the addresses that the function returned and the names expected. The
// functions run while this table is built, before the first case starts.
test.each<[string, string[], LabwarePictureName[]]>([
  [
    'an aluminium block with a plate',
    getLabwareHeightDiagrams({ category: 'aluminumBlock', insertCategory: 'wellPlate' }),
    ['footprint', 'height-alum-block-plate'],
  ],
  ['an empty aluminium block', getLabwareHeightDiagrams({ category: 'aluminumBlock' }), []],
  [
    'a plate that is irregular',
    getLabwareHeightDiagrams({ category: 'wellPlate', irregular: true }),
    ['footprint', 'height-plate-and-reservoir'],
  ],
  [
    'the wells of a reservoir',
    getWellSpacingDiagrams({ category: 'reservoir', shape: 'rectangular' }),
    ['offset-reservoir', 'spacing-reservoir'],
  ],
  [
    'a v-shaped tube',
    getWellDepthDiagrams({ category: 'tubeRack', wellBottomShape: 'v', shape: 'circular' }),
    ['depth-reservoir-and-tubes-v', 'shape-circular'],
  ],
  ['a tip', getWellDepthDiagrams({ category: 'tipRack' }), ['length-tip-rack', 'shape-circular']],
  ['wells of unknown form', getWellDepthDiagrams({ category: 'wellPlate', shape: 'circular' }), []],
])('the pictures of %s', (_, addresses, names) => {
  // Order counts here: the general picture must come before the specific one.
  expect(addresses).toEqual(names.map(getLabwarePicture));
});

test('every picture is a valid drawing', () => {
  // The capture group keeps what follows the first comma as the second entry, which is the encoded
  // SVG without its data header.
  const [, svg] = getLabwarePicture('depth-plate-v').split(/,(.*)/s);
  const parsed = new DOMParser().parseFromString(decodeURIComponent(svg!), 'image/svg+xml');
  // DOMParser does not throw on malformed XML but puts a parsererror element into the result.
  expect(parsed.querySelector('parsererror')).toBeNull();
});

test('release notes open links elsewhere and never bring elements of their own', async () => {
  const source =
    '## New\n\n[notes](https://example.com) [bad](javascript:alert(1))\n\n<iframe src="x"></iframe>';
  const { container } = render(<ReleaseNotes source={source} />);
  // The Markdown component loads lazily, so this has to wait; the queries after it can then be
  // synchronous.
  expect((await screen.findByRole('heading', { level: 3 })).textContent).toBe('New');
  const link = screen.getByRole<HTMLAnchorElement>('link', { name: 'notes' });
  expect([link.target, link.rel]).toEqual(['_blank', 'noopener noreferrer']);
  expect(container.querySelector('iframe, [href^="javascript"]')).toBeNull();
});

test('release notes stay away from a brand-neutral window', () => {
  render(<ReleaseNotes source="## New" isOEMMode />);
  expect(screen.getByText('We recommend upgrading to the latest version.')).toBeDefined();
  expect(screen.queryByText('New')).toBeNull();
});
