/*
 * Checks that `StyledText` shortens overlong words and overlong texts, and leaves long but
 * reasonable ones whole.
 */
import { render } from '@testing-library/react';
import { expect, test } from 'vitest';
import { StyledText } from './StyledText.tsx';

test('no text from outside is drawn without end', () => {
  const endless = 'x'.repeat(1_000_000);
  const chapters = [' long', '长'].map(word => word.repeat(3000));
  const { container } = render(
    <>
      <StyledText>{endless}</StyledText>
      <StyledText>
        Step {endless} <b>of the protocol</b>
      </StyledText>
      <StyledText>{chapters.join('')}</StyledText>
      <StyledText>{' without end'.repeat(100_000)}</StyledText>
    </>,
  );
  const [word, step, whole, text] = Array.from(container.children, ({ textContent }) => textContent);
  expect(word).toMatch(/^x{1000}…$/);
  // The cut applies to the long word alone: the text before it and the element after it survive.
  expect(step).toMatch(/^Step x{1000}… of the protocol$/);
  // 15,000 characters of short words and 3,000 Chinese ones without a space, 18,000 in all, stay
  // uncut.
  expect(whole).toBe(chapters.join(''));
  // Its words are short, so here the total length is what gets limited.
  expect(text).toHaveLength(20_001);
});
