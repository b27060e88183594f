/*
 * Offers two ways to import a labware definition from a panel: a file dialog, or a file dropped on
 * the input. Both end in a dispatched action, and no file content is read here. The parent holds
 * the open state and passes it through to `Slideout`.
 */
import type { ReactElement } from 'react';
import { Slideout } from '#components/overlays/Slideout.tsx';
import { addCustomLabware, addCustomLabwareFile } from '#contract/actions/labware.ts';
import { ANALYTICS_ADD_CUSTOM_LABWARE } from '#core/analytics/event-names.ts';
import { useTrackEvent } from '#core/analytics/useTrackEvent.ts';
import { appShellRemote } from '#core/bridge/remote.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { BrowseText, UploadInput } from '#renderer/protocols/import/UploadInput.tsx';

const log = createLogger('labware import');

interface AddCustomLabwareSlideoutProps {
  isExpanded: boolean;
  onCloseClick: () => void;
}

/** Takes the user's own definition files. The main process checks them. */
export function AddCustomLabwareSlideout(props: AddCustomLabwareSlideoutProps): ReactElement {
  const { t } = useTranslation('labware_landing');
  const dispatch = useAppDispatch();
  const trackEvent = useTrackEvent();

  function openDialog(): void {
    dispatch(addCustomLabware());
  }

  async function importFile(file: File): Promise<void> {
    // The action carries a path instead of the file's content, so the path is first asked for
    // through the app shell. Without one, nothing is dispatched and a warning is logged.
    const path = await appShellRemote.getFilePathFrom(file);
    if (path) dispatch(addCustomLabwareFile(path));
    else log.warn('A dropped file has no path');
  }

  return (
    <Slideout title={t('import_custom_def')} {...props}>
      <UploadInput
        uploadText={t('choose_file_to_upload')}
        dragAndDropText={<BrowseText onClick={openDialog} />}
        onClick={() => {
          // The event is tracked here and not in `openDialog`, so opening the dialog through the
          // browse text doesn't send it.
          openDialog();
          trackEvent({ name: ANALYTICS_ADD_CUSTOM_LABWARE, properties: {} });
        }}
        onUpload={file => void importFile(file)}
      />
    </Slideout>
  );
}
