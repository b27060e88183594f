/*
 * Connects the general upload control to the store of protocols. Each chosen or dropped file goes
 * through importFile on its own: its path is fetched from the shell, its name is checked, and then
 * it is either dispatched for adding or turned down.
 */
import type { ReactElement } from 'react';
import { addStoredProtocol } from '#contract/actions/protocols.ts';
import { ANALYTICS_IMPORT_PROTOCOL_TO_APP } from '#core/analytics/event-names.ts';
import { useTrackEvent } from '#core/analytics/useTrackEvent.ts';
import { appShellRemote } from '#core/bridge/remote.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { BrowseText, UploadInput } from './UploadInput.tsx';

/**
 * Matches lower case endings only: a.py passes, Protocol.PY does not.
 */
const PROTOCOL_FILE_NAME = /\.(?:py|json)$/;
const log = createLogger('protocol import');

export interface ProtocolUploadInputProps {
  /** Called after each file, also after one that is no protocol. */
  onUpload?: () => void;
}

/** Adds protocol files to those that the application keeps. */
export function ProtocolUploadInput({ onUpload }: ProtocolUploadInputProps): ReactElement {
  const { t } = useTranslation('protocol_info');
  const dispatch = useAppDispatch();
  const trackEvent = useTrackEvent();
  const { makeToast } = useToaster();

  // The upload control doesn't wait for this, so several files may be in progress at once.
  async function importFile(file: File): Promise<void> {
    const path = await appShellRemote.getFilePathFrom(file);
    if (!PROTOCOL_FILE_NAME.test(file.name)) {
      makeToast(t('incompatible_file_type'), 'error', { closeButton: true });
    } else if (path) {
      dispatch(addStoredProtocol(path));
    } else {
      // Without a path there is nothing to add, and the user sees no toast for it.
      log.warn('Failed to upload file, path not found');
    }
    // Reached from all three branches, so the callback and the event tell of an attempt, not of a
    // success.
    onUpload?.();
    trackEvent({ name: ANALYTICS_IMPORT_PROTOCOL_TO_APP, properties: { protocolFileName: file.name } });
  }

  return (
    <UploadInput
      onUpload={file => void importFile(file)}
      uploadText={t('valid_file_types')}
      dragAndDropText={<BrowseText />}
    />
  );
}
