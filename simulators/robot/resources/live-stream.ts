/*
 * Serves the camera as an HLS live stream that is computed from the clock, with no video stored
 * between requests. The playlist names the segments that are due now, and a segment is drawn when
 * it is asked for, from its number alone. Both handlers first check that the stream is switched
 * on.
 */
import { packTransportStream } from '../camera/transport-stream.ts';
import { createVideoFrame } from '../camera/video-frame.ts';
import { Reply, refuse } from '../http/replies.ts';
import { type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

const SECONDS_PER_SEGMENT = 2;
const FRAMES_PER_SECOND = 3;
const SEGMENTS_IN_LIST = 4;

/** What the camera sees, as live video: a list of short pieces that moves on with the time. */
export function liveStreamRoutes({ camera, runs }: Robot): Routes {
  const start = Date.now();
  function checkIsOn(): void {
    // The camera settings of the current run go before the robot's own switches, which count when
    // there is no run or the run has no such settings.
    const { cameraEnabled, liveStreamEnabled } = runs.current()?.details.cameraSettings ?? camera.switches;
    if (!cameraEnabled || !liveStreamEnabled) refuse(503, 'LiveStreamDisabled', 'The live stream is off.');
  }

  return routes({
    'GET /hls/stream.m3u8': () => {
      checkIsOn();
      // This is one past the last number listed. Seven seconds after the start it is 3 + 4 = 7, so
      // the list holds 3, 4, 5 and 6; two seconds later it holds 4 to 7. At the start it already
      // holds 0 to 3, so a player never meets an empty list.
      const newest = Math.floor((Date.now() - start) / 1000 / SECONDS_PER_SEGMENT) + SEGMENTS_IN_LIST;
      const numbers = Array.from(
        { length: SEGMENTS_IN_LIST },
        (_, index) => newest - SEGMENTS_IN_LIST + index,
      );
      const lines = [
        '#EXTM3U',
        '#EXT-X-VERSION:3',
        `#EXT-X-TARGETDURATION:${SECONDS_PER_SEGMENT}`,
        `#EXT-X-MEDIA-SEQUENCE:${numbers[0]}`,
        ...numbers.flatMap(number => [`#EXTINF:${SECONDS_PER_SEGMENT}.0,`, `${number}.ts`]),
      ];
      return new Reply(200, Buffer.from(`${lines.join('\n')}\n`), {
        'content-type': 'application/vnd.apple.mpegurl',
        'cache-control': 'no-cache',
      });
    },
    'GET /hls/:segment': ({ params }) => {
      checkIsOn();
      // parseInt stops at the dot, so "3.ts" gives 3 and the segment starts at second 6. Its six
      // frames lie a third of a second apart, the last at 7.67, and segment 4 goes on at 8 without
      // a gap.
      const first = Number.parseInt(params.segment, 10) * SECONDS_PER_SEGMENT;
      const frames = Array.from({ length: SECONDS_PER_SEGMENT * FRAMES_PER_SECOND }, (_, index) => {
        const seconds = first + index / FRAMES_PER_SECOND;
        return { seconds, content: createVideoFrame(seconds) };
      });
      return new Reply(200, packTransportStream(frames), { 'content-type': 'video/mp2t' });
    },
  });
}
