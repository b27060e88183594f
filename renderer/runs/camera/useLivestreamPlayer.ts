/*
 * Connects an hls.js player to the caller's video element and replaces it with a new one some
 * seconds after a fatal error. The player, the retry timer and the count belong to one run of the
 * effect, which starts over when the host or the run's status changes. Errors are recorded only
 * while live streaming is switched on, and a loaded manifest clears them.
 */
import Hls from 'hls.js';
import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { RunCameraSettings, RunStatus } from '#contract/robot-api/runs.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { isRunTerminal } from '#core/data/run-status.ts';
import { createLogger } from '#core/helpers/logger.ts';

const log = createLogger('camera-stream');

const CAMERA_STREAM_RETRY_MS = 3000;
const STREAM_PORT = 31950;

/** Seconds. The picture stays close to what happens now. */
const PLAYER_SETTINGS = { backBufferLength: 0, liveSyncDuration: 2, liveMaxLatencyDuration: 5 };

/** Plays the live video of the page's robot, and begins anew after failures as long as the run goes on. */
export function useLivestreamPlayer(
  runStatus: RunStatus | null,
  cameraSettings: RunCameraSettings | null,
): { videoRef: RefObject<HTMLVideoElement | null>; videoError: string | null } {
  const videoRef = useRef<HTMLVideoElement>(null);
  const hostname = useApiHost()?.hostname ?? null;
  const [videoError, setVideoError] = useState<string | null>(null);

  // Without live video it is no failure that none comes.
  const recordError = useEffectEvent((message: string) => {
    if (!cameraSettings?.liveStreamEnabled) return;
    log.warn(message);
    setVideoError(message);
  });

  useEffect(() => {
    // The video element must be rendered by the time this effect runs. The ref is no dependency,
    // so filling it later starts nothing by itself.
    const video = videoRef.current;
    if (video === null || hostname === null) return;
    if (!Hls.isSupported()) {
      recordError('HLS streaming not supported in this browser.');
      return;
    }
    let player: Hls | null = null;
    let timer: ReturnType<typeof setTimeout> | undefined;
    let retryCount = 0;

    function start(element: HTMLVideoElement): void {
      // On a retry the failed player has to let go of the element before the next one is attached.
      player?.destroy();
      const started = new Hls(PLAYER_SETTINGS);
      player = started;
      started.on(Hls.Events.MANIFEST_PARSED, () => {
        // Only failures in a row are counted: after two failures and a success, the next one is
        // number 1 again.
        retryCount = 0;
        setVideoError(null);
        element.play().catch((error: unknown) => {
          // One that was stopped meanwhile doesn't play either.
          if (player !== started) return;
          log.error('Auto-play failed:', error);
          recordError('Auto-play failed. Please close and reopen the stream.');
        });
      });
      started.on(Hls.Events.ERROR, (_event, { fatal }) => {
        // Errors that aren't fatal are left to hls.js. Once the run is over, a missing stream is
        // expected and no retry follows.
        if (!fatal || isRunTerminal(runStatus)) return;
        retryCount += 1;
        recordError(`Service unavailable. Retrying (${retryCount})...`);
        // Several fatal errors in quick succession thus lead to one restart, counted from the last
        // of them.
        clearTimeout(timer);
        timer = setTimeout(() => start(element), CAMERA_STREAM_RETRY_MS);
      });
      // The robot gives out its video only without encryption.
      started.loadSource(`http://${hostname}:${STREAM_PORT}/hls/stream.m3u8`);
      started.attachMedia(element);
    }

    // Only records the error; a restart comes solely from the player's own fatal errors.
    const handleVideoError = () => recordError(`Video playback error: ${video.error?.message}`);
    video.addEventListener('error', handleVideoError);
    start(video);
    return () => {
      video.removeEventListener('error', handleVideoError);
      clearTimeout(timer);
      // With `player` set to null, a `play()` that the teardown interrupts finds that its player
      // is no longer the current one and reports nothing.
      const stopped = player;
      player = null;
      stopped?.destroy();
    };
  }, [hostname, runStatus]);

  return { videoRef, videoError };
}
