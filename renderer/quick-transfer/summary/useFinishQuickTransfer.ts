import { useState } from 'react';
import { useNavigate } from 'react-router';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useCreateProtocolMutation } from '#core/data/protocol-writes.ts';
import { useCreateRunMutation } from '#core/data/run-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';

export interface FinishQuickTransfer {
  save: (file: File) => Promise<void>;
  run: (file: File) => Promise<void>;
  /** Also once the robot has done it: the next page is on its way then. */
  isBusy: boolean;
}

/** Brings a quick transfer to the robot as a protocol, to be run later or at once. */
export function useFinishQuickTransfer(): FinishQuickTransfer {
  const navigate = useNavigate();
  const documentationState = useDocumentationState();
  const tellFailure = useFailureToast();
  const { mutateAsync: createProtocol } = useCreateProtocolMutation(documentationState);
  const { mutateAsync: createRun } = useCreateRunMutation(documentationState);
  const [isBusy, setIsBusy] = useState(false);
  /** By an attempt whose run the robot refused: the next one needs no second protocol. */
  const [uploadedId, setUploadedId] = useState<string | null>(null);

  async function attempt(send: () => Promise<void>): Promise<void> {
    setIsBusy(true);
    try {
      await send();
    } catch (error) {
      tellFailure(error);
      setIsBusy(false);
    }
  }

  async function upload(file: File): Promise<string> {
    return (await createProtocol({ files: [file], protocolKind: 'quick-transfer' })).data.id;
  }

  return {
    isBusy,
    save: file =>
      attempt(async () => {
        await upload(file);
        void navigate('/protocols');
      }),
    run: file =>
      attempt(async () => {
        const protocolId = uploadedId ?? (await upload(file));
        setUploadedId(protocolId);
        // Its own page takes the screen.
        await createRun({ protocolId });
      }),
  };
}
