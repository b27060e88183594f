import { useState } from 'react';
import { useNavigate } from 'react-router';
import { useDocumentationState, useReusableDocumentationState } from '#core/access/useDocumentationState.ts';
import { getErrorMessage } from '#core/api/request-error.ts';
import { useCreateProtocolMutation, useDeleteProtocolMutation } from '#core/data/protocol-writes.ts';
import { useCreateRunMutation } from '#core/data/run-writes.ts';
import { useFailureText } from '#core/frame/failures.ts';
import { createLogger } from '#core/helpers/logger.ts';

const log = createLogger('quick transfer');

export interface FinishQuickTransfer {
  save: (file: File) => Promise<void>;
  run: (file: File) => Promise<void>;
  /** Also once the robot has done it: the next page is on its way then. */
  isBusy: boolean;
  /** Why the last attempt came to nothing. Stands until the next one. */
  failure: { of: 'save' | 'run'; text: string } | null;
}

/** Brings a quick transfer to the robot as a protocol, to be run later or at once. */
export function useFinishQuickTransfer(): FinishQuickTransfer {
  const navigate = useNavigate();
  const getFailureText = useFailureText();
  const [isBusy, setIsBusy] = useState(false);
  const [failure, setFailure] = useState<FinishQuickTransfer['failure']>(null);
  /** By an attempt whose run the robot refused: the next one needs no second protocol. */
  const [uploadedId, setUploadedId] = useState<string | null>(null);

  const documentationState = useDocumentationState();
  const { mutateAsync: createProtocol } = useCreateProtocolMutation(documentationState);
  const { mutateAsync: createRun } = useCreateRunMutation(documentationState);
  const saveNote = useReusableDocumentationState(
    uploadedId === null ? ['create_protocol'] : ['create_protocol', 'delete_protocol'],
    uploadedId,
  );
  const { mutateAsync: saveProtocol } = useCreateProtocolMutation(saveNote.documentationState);
  const { deleteProtocol } = useDeleteProtocolMutation(saveNote.documentationState);

  async function attempt(of: 'save' | 'run', send: () => Promise<void>): Promise<void> {
    setIsBusy(true);
    setFailure(null);
    try {
      await send();
    } catch (error) {
      const text = getFailureText(error);
      if (text !== null) setFailure({ of, text });
      setIsBusy(false);
    }
  }

  return {
    isBusy,
    failure,
    save: file =>
      attempt('save', async () => {
        saveNote.clearDocreport();
        await saveProtocol(toProtocol(file));
        // It has a name now, under which the robot keeps it. Once is enough.
        if (uploadedId !== null) {
          await deleteProtocol(uploadedId).catch((error: unknown) => log.warn(getErrorMessage(error)));
        }
        void navigate('/protocols');
      }),
    run: file =>
      attempt('run', async () => {
        const protocolId = uploadedId ?? (await createProtocol(toProtocol(file))).data.id;
        setUploadedId(protocolId);
        // Its own page takes the screen.
        await createRun({ protocolId });
      }),
  };
}

function toProtocol(file: File) {
  return { files: [file], protocolKind: 'quick-transfer' } as const;
}
