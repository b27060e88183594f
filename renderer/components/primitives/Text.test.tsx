import { render } from '@testing-library/react';
import { expect, test } from 'vitest';
import { StyledText } from './StyledText.tsx';

test('no text from outside is drawn without end', () => {
  const endless = 'x'.repeat(1_000_000);
  const { container } = render(
    <>
      <StyledText>{endless}</StyledText>
      <StyledText>
        Step {endless} <b>of the protocol</b>
      </StyledText>
    </>,
  );
  expect(container.textContent.length).toBeLessThan(50_000);
  expect(container.textContent).toMatch(/^x+…Step x+… of the protocol$/);
});
