/*
 * Checks that a double click moves a wizard by one step only, while fast clicks on a control that
 * leaves the step alone all count. The test sets the click count and the time stamp of its events
 * by hand, so it doesn't depend on real time.
 */
import { createEvent, fireEvent, screen } from '@testing-library/react';
import { type ReactElement, useState } from 'react';
import { expect, test } from 'vitest';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { WizardFrame } from './WizardFrame.tsx';

/**
 * Continue changes `currentStep` and Jump does not, which is the difference the guard goes by.
 */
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
  let time = 0;
  // `timeStamp` is read-only, so it is defined anew on the event. `time` runs on across both
  // buttons.
  const click = (name: string, detail: number, gap = 150) => {
    const event = createEvent.click(screen.getByText(name), { detail });
    time += gap;
    Object.defineProperty(event, 'timeStamp', { value: time });
    fireEvent(screen.getByText(name), event);
  };
  // The first half has opened the wizard.
  click('Continue', 2);
  for (const name of ['Continue', 'Jump']) {
    for (const detail of [1, 2, 3]) click(name, detail);
  }
  // Of the three fast clicks on Continue only the first counts, so step 1 becomes 2; all three on
  // Jump do.
  expect(screen.getByText('Step 2, 3 jumps')).toBeTruthy();

  // Who knows the steps by heart is no double-clicker.
  for (const detail of [1, 2, 3]) click('Continue', detail, 400);
  // At 400 ms apart each click counts: 2 + 3 = 5.
  expect(screen.getByText('Step 5, 3 jumps')).toBeTruthy();
});
