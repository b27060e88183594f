/*
 * Holds the robot's camera switches and image settings and takes pictures with them, for previews
 * and for runs. Each picture shows the moment that the clock gives. Settings that a run brings
 * along go before the robot's own. Pictures of a run are stored among the data files, and a notice
 * follows.
 */
import type { CameraImageSettings, CameraSwitches } from '#contract/robot-api/hardware.ts';
import type { RunCommandSummary } from '#contract/robot-api/runs.ts';
import type { Clock } from '../clock.ts';
import type { DataFiles } from '../data-files.ts';
import { refuse } from '../http/replies.ts';
import type { Notices } from '../notices.ts';
import type { Run } from '../runs/run.ts';
import { takePicture } from './picture.ts';

export interface Camera {
  switches: CameraSwitches;
  imageSettings: CameraImageSettings;
  /** Refuses while the camera is switched off, for the run if there is one. */
  preview(settings: CameraImageSettings, run?: Run): Uint8Array;
  /** Keeps a picture of the run when the command asks for one or has failed. */
  watchRun(run: Run, command: RunCommandSummary): void;
}

export function createCamera(clock: Clock, notices: Notices, dataFiles: DataFiles): Camera {
  // The methods look into this object at every call, so new switches or settings assigned to it
  // count at once.
  const camera: Camera = {
    switches: { cameraEnabled: true, liveStreamEnabled: true, errorRecoveryCameraEnabled: true },
    imageSettings: {},
    preview(settings, run) {
      const { cameraEnabled } = run?.details.cameraSettings ?? camera.switches;
      if (!cameraEnabled) refuse(403, 'CameraDisabled', 'The camera is switched off.');
      return takePicture(clock.now(), settings);
    },
    watchRun(run, { id, commandType, status, params }) {
      const switches = run.details.cameraSettings ?? camera.switches;
      // A failed command is judged by the recovery switch alone, even if it was to capture an
      // image itself. The main switch overrules both cases.
      const isWanted =
        status === 'failed' ? switches.errorRecoveryCameraEnabled : commandType === 'captureImage';
      if (!isWanted || !switches.cameraEnabled) return;
      // Counted from 0 here but from 1 in the file name: a failure of the third command gives
      // "failed-3.jpeg", unless the command names its file.
      const index = run.commands.findIndex(command => command.id === id);
      const filename =
        typeof params.fileName === 'string' ? `${params.fileName}.jpeg` : `${status}-${index + 1}.jpeg`;
      dataFiles.add({
        runIds: [run.id],
        name: filename,
        filename,
        mimeType: 'image/jpeg',
        source: 'generated',
        commandId: id,
        prevCommandId: run.commands[index - 1]?.id ?? null,
        bytes: takePicture(clock.now(), run.imageSettings ?? camera.imageSettings),
      });
      notices.notify(`robot-server/dataFiles/${run.id}/images`);
    },
  };
  return camera;
}
