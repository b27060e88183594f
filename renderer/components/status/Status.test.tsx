/*
 * Checks what the status components do with values that change or run out of range: the width and
 * animation of the step meter, the spoken text of the storage bar, and the values a scrubber
 * reports during a drag.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { StepMeter } from './StepMeter.tsx';
import { StorageBar } from './StorageBar.tsx';
import { TimelineScrubber } from './TimelineScrubber.tsx';

test('the step meter moves forward smoothly and back at once', () => {
  const { rerender } = render(<StepMeter totalSteps={5} currentStep={2} />);
  const bar = screen.getByTestId('StepMeter_StepMeterBar');
  // Each state depends on the render before it, so the order matters. From step 2, 3 is a move
  // forward and animates to 60%; 2 is a move back and jumps; 6 of 5 stops at 100%; undefined
  // counts as 0%.
  const states = [3, 2, 6, undefined].map(currentStep => {
    rerender(<StepMeter totalSteps={5} currentStep={currentStep} />);
    return [bar.style.width, bar.classList.contains('step_meter_bar_animated')];
  });
  expect(states).toEqual([
    ['60%', true],
    ['40%', false],
    ['100%', true],
    ['0%', false],
  ]);
});

test.each([
  [120, '100% used, 0% available'],
  [-5, '0% used, 100% available'],
  [84, '84% used, 16% available'],
])('storage of %i percent reads "%s"', (percentUsed, text) => {
  render(<StorageBar label="Storage" percentUsed={percentUsed} />);
  expect(screen.getByRole('meter').getAttribute('aria-valuetext')).toBe(text);
});

test('a scrubber follows the pointer from press to release, as far as its ends', () => {
  const onTrackChange = vi.fn();
  const { container } = render(
    <TimelineScrubber tracks={[{ id: 'steps', value: 0 }]} onTrackChange={onTrackChange} />,
  );
  const track = container.querySelector('.track_container')!;
  // A test DOM does no layout, so the track is given a place and a width by hand. The expected
  // values imply a travel of 200 pixels, from 106 to 306, which leaves 6 at either end: 206 is
  // halfway and gives 50.
  vi.spyOn(track, 'getBoundingClientRect').mockReturnValue({ left: 100, width: 212 } as DOMRect);

  // The moves before the press and after the release must report nothing, which is why the list of
  // calls below holds just four values.
  fireEvent.mouseMove(window, { clientX: 150 });
  fireEvent.mouseDown(track, { clientX: 106 });
  for (const clientX of [206, 400, 20]) fireEvent.mouseMove(window, { clientX });
  fireEvent.mouseUp(window);
  fireEvent.mouseMove(window, { clientX: 150 });
  expect(onTrackChange.mock.calls).toEqual([0, 50, 100, 0].map(value => [{ id: 'steps', value }]));
});
