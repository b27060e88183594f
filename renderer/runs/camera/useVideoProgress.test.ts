/*
 * Takes the hook through its three states with a fake clock and a plain object as the video.
 */
import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { useVideoProgress } from './useVideoProgress.ts';

afterEach(() => {
  vi.useRealTimers();
});

test('a picture that stands still for some seconds is told, until it moves on; before the first there is none to be old', () => {
  vi.useFakeTimers();
  const video = { currentTime: 0, readyState: 0 };
  const videoRef = { current: video as HTMLVideoElement };
  const { result } = renderHook(() => useVideoProgress(videoRef));
  const wait = (seconds: number) => act(() => vi.advanceTimersByTime(seconds * 1000));
  // The position stands still for 10 s here as well, but `readyState` 0 outweighs that.
  wait(10);
  expect(result.current).toBe('waiting');
  // The check after 250 ms sees the new position and starts counting from 0. The standstill is
  // then 4.75 s after five seconds and 9.75 s after ten, against a limit of 6 s.
  Object.assign(video, { currentTime: 1, readyState: 4 });
  wait(5);
  expect(result.current).toBe('moving');
  wait(5);
  expect(result.current).toBe('stopped');
  video.currentTime = 2;
  wait(1);
  expect(result.current).toBe('moving');
});
