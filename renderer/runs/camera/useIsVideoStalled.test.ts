/*
 * Drives the hook with a fake clock and a bare object in place of a video element.
 */
import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { useIsVideoStalled } from './useIsVideoStalled.ts';

afterEach(() => {
  vi.useRealTimers();
});

test('a picture that stands still for some seconds is told, until it moves on', () => {
  vi.useFakeTimers();
  const video = { currentTime: 1 } as HTMLVideoElement;
  const videoRef = { current: video };
  const { result } = renderHook(() => useIsVideoStalled(videoRef));
  const wait = (seconds: number) => act(() => vi.advanceTimersByTime(seconds * 1000));
  // The first check, after 1 s, only notes the position. So the standstill is 4 s after five
  // seconds and 9 s after ten, on either side of the limit of 6 s.
  wait(5);
  expect(result.current).toBe(false);
  wait(5);
  expect(result.current).toBe(true);
  video.currentTime = 2;
  wait(1);
  expect(result.current).toBe(false);
});
