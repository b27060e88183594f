import { useEffect, useEffectEvent, useRef } from 'react';
import { clearAddCustomLabwareFailure, clearNewLabwareName } from '#contract/actions/labware.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { getFileFailureKey } from '#core/helpers/file-failures.ts';
import {
  type AddLabwareFailure,
  getAddLabwareFailure,
  getAddNewLabwareName,
} from '#core/selectors/custom-labware.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

const REASON_BY_TYPE = {
  INVALID_LABWARE_FILE: 'invalid_labware_def',
  DUPLICATE_LABWARE_FILE: 'duplicate_labware_def',
  QUILLMARK_LABWARE_FILE: 'branded:quillmark_labware_def',
} as const;

/**
 * Tells which files were imported, and which ones were refused and why. As a newer notice takes the place of the one
 * before, it repeats what has become of the others since the import was opened.
 */
export function useImportNotices(onOutcome: (isImported: boolean) => void): { forgetOutcomes: () => void } {
  const { t } = useTranslation(['labware_landing', 'branded']);
  const dispatch = useAppDispatch();
  const { makeToast } = useToaster();
  const failure = useAppSelector(getAddLabwareFailure);
  const newLabware = useAppSelector(getAddNewLabwareName);
  const refusals = useRef<string[]>([]);
  const imports = useRef<string[]>([]);

  function describeFailure({ file, errorMessage }: AddLabwareFailure): string {
    if (file === null) return describeMessage(errorMessage);
    const reason = t(REASON_BY_TYPE[file.type] ?? 'unable_to_upload');
    return `${t('error_importing_file', { filename: file.filename })} ${reason}`;
  }

  function describeMessage(message: string | null): string {
    if (getFileFailureKey(message) === 'reason_disk_full') return t('unable_to_store_disk_full');
    // A failure with the file itself begins with its name, one with the folder with the system's code.
    const isWithFolder = /^E[A-Z]+\b/.test(message ?? '');
    return [t(isWithFolder ? 'unable_to_store' : 'unable_to_upload'), message].filter(Boolean).join(' ');
  }

  function tell(outcome: string, isImported: boolean): void {
    (isImported ? imports : refusals).current.push(outcome);
    const isAnyRefused = refusals.current.length > 0;
    // What asks for something to be done comes first: there may be dozens of others.
    makeToast([...refusals.current, ...imports.current].join('\n'), isAnyRefused ? 'error' : 'success', {
      closeButton: true,
      disableTimeout: isAnyRefused,
    });
    onOutcome(isImported);
  }

  const tellFailure = useEffectEvent(() => {
    tell(describeFailure(failure), false);
    dispatch(clearAddCustomLabwareFailure());
  });
  const hasFailed = failure.file !== null || failure.errorMessage !== null;
  useEffect(() => {
    if (hasFailed) tellFailure();
  }, [hasFailed]);

  const tellSuccess = useEffectEvent((filename: string) => {
    tell(t('imported', { filename }), true);
    dispatch(clearNewLabwareName());
  });
  useEffect(() => {
    if (newLabware.filename !== null) tellSuccess(newLabware.filename);
  }, [newLabware.filename]);

  return {
    forgetOutcomes() {
      refusals.current = [];
      imports.current = [];
    },
  };
}
