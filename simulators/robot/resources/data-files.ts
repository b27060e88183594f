/*
 * Takes in data files from clients, and lists, downloads and removes the files linked to runs. An
 * upload brings either the file itself or a path on the USB drive. The list of a run's files
 * leaves uploads out, and its images have routes of their own.
 */
import { zipSync } from 'fflate';
import { describeFile, type StoredFile } from '../data-files.ts';
import { created, found, Reply, refuse } from '../http/replies.ts';
import { form, type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

/** Files that protocols read and runs leave behind. */
export function dataFileRoutes({ dataFiles, notices, usbDrive }: Robot): Routes {
  const isImage = ({ mimeType }: StoredFile) => mimeType === 'image/jpeg';

  return routes({
    'POST /dataFiles': async request => {
      const fields = await form(request);
      const file = fields.get('file');
      const path = fields.get('filePath');
      // If the form has both, the file wins and the path is ignored.
      if (!(file instanceof File) && typeof path !== 'string') {
        return refuse(422, 'InvalidRequest', 'The form has neither a file nor a path.');
      }
      // A path is stored under its last part, so `/media/usb/plate.csv` becomes `plate.csv`. If
      // the drive doesn't have the file, `found` refuses the request before anything is added. The
      // type is CSV whatever the client claims, and the file belongs to no run yet.
      const stored = dataFiles.add({
        name: file instanceof File ? file.name : (String(path).split('/').at(-1) ?? ''),
        bytes:
          file instanceof File
            ? new Uint8Array(await file.arrayBuffer())
            : found(usbDrive.read(String(path)), `file ${path} on the USB drive`),
        runIds: [],
        source: 'uploaded',
        mimeType: 'text/csv',
      });
      return created({ data: describeFile(stored) });
    },
    'GET /dataFiles/:id/download': ({ params: { id } }) => {
      const { bytes, mimeType = 'application/octet-stream' } = found(dataFiles.get(id), `file ${id}`);
      return new Reply(200, bytes, { 'content-type': mimeType });
    },
    'GET /dataFiles/:runId/all': ({ params }) => ({
      data: dataFiles
        .ofRun(params.runId)
        .filter(({ source }) => source !== 'uploaded')
        .map(describeFile),
    }),
    'GET /dataFiles/:runId/images': ({ params }) => ({
      data: dataFiles.ofRun(params.runId).filter(isImage).map(describeFile),
    }),
    'GET /dataFiles/:runId/images/download': ({ params }) => {
      const images = dataFiles.ofRun(params.runId).filter(isImage);
      // A run without images gets an empty answer, not an empty archive.
      if (images.length === 0) return new Reply(204);
      // Names are the keys of the archive, so of two images with the same name only the later one
      // gets in.
      const entries = images.map(({ name, bytes }) => [name, bytes] as const);
      return new Reply(200, zipSync(Object.fromEntries(entries)), { 'content-type': 'application/zip' });
    },
    'DELETE /dataFiles/:runId/images': ({ params: { runId } }) => {
      // The images are removed before the notice goes out, so that a refetch no longer finds them.
      // The notice is sent even if there were none.
      dataFiles.remove(dataFiles.ofRun(runId).filter(isImage));
      notices.notify(`robot-server/dataFiles/${runId}/images`);
    },
  });
}
