import { fireEvent, screen } from '@testing-library/react';
import { type ReactElement, useState } from 'react';
import { expect, test } from 'vitest';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { WizardFrame } from './WizardFrame.tsx';

function Wizard(): ReactElement {
  const [step, setStep] = useState(1);
  const [jumps, setJumps] = useState(0);
  return (
    <WizardFrame title="Wizard" currentStep={step} totalSteps={9}>
      <button type="button" onClick={() => setStep(step + 1)}>
        Continue
      </button>
      <button type="button" onClick={() => setJumps(jumps + 1)}>
        Jump
      </button>
      <p>{`Step ${step}, ${jumps} jumps`}</p>
    </WizardFrame>
  );
}

test('a double click takes one step, while a pipette moves with every click', () => {
  renderWithRobot(<Wizard />, { robot: createFakeRobot({}) });
  // The first half has opened the wizard.
  fireEvent.click(screen.getByText('Continue'), { detail: 2 });
  for (const name of ['Continue', 'Jump']) {
    for (const detail of [1, 2, 3]) fireEvent.click(screen.getByText(name), { detail });
  }
  expect(screen.getByText('Step 2, 3 jumps')).toBeTruthy();
});
