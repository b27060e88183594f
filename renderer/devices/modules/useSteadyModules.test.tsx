/*
 * Checks that an open dialog freezes which modules are shown and in what order, while their data
 * stays fresh, and that the live list returns once the dialog closes.
 */
import { render, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { Slideout } from '#components/overlays/Slideout.tsx';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useSteadyModules } from './useSteadyModules.ts';

const module = (serialNumber: string, firmwareVersion = 'v1') =>
  ({ serialNumber, firmwareVersion }) as AttachedModule;

test('while a dialog is open modules only get their news', () => {
  const [first, second, third] = [module('1'), module('2'), module('3')];
  const { result, rerender } = renderHook(useSteadyModules, { initialProps: [first, second] });
  const dialog = render(<Slideout isExpanded title="Test shake" onCloseClick={() => {}} />);
  const news = module('2', 'v2');
  // Module 1 has gone, module 3 is new and stands first, and module 2 has new firmware. Only the
  // last change may come through.
  rerender([third, news]);
  expect(result.current).toEqual([first, news]);
  dialog.unmount();
  expect(result.current).toEqual([third, news]);
});
