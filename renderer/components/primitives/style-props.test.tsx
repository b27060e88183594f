/*
 * Checks how style properties are parted from attributes and turned into inline style, first on
 * the returned objects, then in a rendered box that changes between renders.
 */
import { render } from '@testing-library/react';
import { expect, test } from 'vitest';
import { LayoutBox } from './LayoutBox.tsx';
import { separateStyleProps } from './style-props.ts';

test('parts style properties from attributes', () => {
  const { styles, rest } = separateStyleProps({ size: '2rem', color: 'red', opacity: undefined, id: 'deck' });
  expect(styles).toEqual({ width: '2rem', height: '2rem', color: 'red' });
  expect(rest).toEqual({ id: 'deck' });
});

// In the last case `marginLeft: 0` outranks `marginX`, as `??` passes over undefined but keeps 0,
// and `margin` fills just the top and bottom that are left.
test.each([
  [{ padding: '1rem 2rem' }, { padding: '1rem 2rem' }],
  [{ marginY: '1rem' }, { marginTop: '1rem', marginBottom: '1rem' }],
  [
    { paddingTop: '3rem', padding: 'calc(1rem + (2px * 2)) 2rem' },
    {
      paddingTop: '3rem',
      paddingRight: '2rem',
      paddingBottom: 'calc(1rem + (2px * 2))',
      paddingLeft: '2rem',
    },
  ],
  [
    { marginX: 'auto', marginLeft: 0, margin: 8 },
    { marginTop: 8, marginRight: 'auto', marginBottom: 8, marginLeft: 0 },
  ],
])('turns %o into inline style', (props, styles) => {
  expect(separateStyleProps(props).styles).toEqual(styles);
});

test('a detail outlives a change of its shorthand', () => {
  const { container, rerender } = render(<LayoutBox paddingTop="3rem" padding="1rem" />);
  // React writes only the style properties that changed. With four separate paddings `paddingTop`
  // is left alone at 3rem while the other three go to 2rem.
  rerender(<LayoutBox paddingTop="3rem" padding="2rem" />);
  expect((container.firstElementChild as HTMLElement).style.padding).toBe('3rem 2rem 2rem');
});
