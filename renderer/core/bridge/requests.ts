import type { EncryptedCertInstallRequest, PlaintextCertInstallRequest } from '#contract/certificates.ts';
import { REQUESTS } from '#contract/channels.ts';
import type {
  SaveFileFromBufferPayload,
  SaveFilePayload,
  SaveLogsPayload,
  SaveLogsResult,
} from '#contract/downloads.ts';
import type { RobotUpdateUploadPayload } from '#contract/updates.ts';
import type { StepDetailViewerData } from '#contract/windows.ts';
import { appShellRemote } from './remote.ts';

/** The desktop runtime puts this before the main process's own words, which users may get to read. */
const FAILURE_PREFIX = /^Error invoking remote method '[^']*': (?:\w*Error: )?/;

/** What the main process does for a window; a failure is the main process's own. */
function mainProcessRequest<Payload, Answer>(channel: string): (payload: Payload) => Promise<Answer> {
  return async payload => {
    try {
      return (await appShellRemote.ipc.invoke(channel, payload)) as Answer;
    } catch (error) {
      if (error instanceof Error) error.message = error.message.replace(FAILURE_PREFIX, '');
      throw error;
    }
  };
}

/** Each save answers with the folder it wrote to. */
export const saveLogs = mainProcessRequest<SaveLogsPayload, SaveLogsResult>(REQUESTS.saveLogs);
export const saveFileFromUrl = mainProcessRequest<SaveFilePayload, string>(REQUESTS.saveFileFromUrl);
export const saveFileFromBuffer = mainProcessRequest<SaveFileFromBufferPayload, string>(
  REQUESTS.saveFileFromBuffer,
);

export const installEncryptedRobotCert = mainProcessRequest<EncryptedCertInstallRequest, true>(
  REQUESTS.installEncryptedCertificate,
);
export const installPlaintextRobotCert = mainProcessRequest<PlaintextCertInstallRequest, true>(
  REQUESTS.installPlaintextCertificate,
);

/** What the viewer of a protocol's slots shows; undefined without an open viewer. */
export const getStepDetailData = mainProcessRequest<string, StepDetailViewerData | undefined>(
  REQUESTS.getStepDetailData,
);

/** Its progress comes as actions. */
export const uploadRobotUpdateFile = mainProcessRequest<RobotUpdateUploadPayload, { ok: true }>(
  REQUESTS.uploadRobotUpdate,
);
