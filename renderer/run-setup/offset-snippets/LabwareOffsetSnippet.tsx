/*
 * Turns a run's commands, labware, modules and offsets into Python text for the given mode and
 * shows it in a read-only text area.
 */
import { type ReactElement, useMemo } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import {
  createLabwareOffsetSnippet,
  type SnippetContents,
  type SnippetMode,
} from './labware-offset-snippet.ts';
import styles from './offset-snippets.module.css';

interface LabwareOffsetSnippetProps extends SnippetContents {
  mode: SnippetMode;
}

/** To be marked and copied. */
export function LabwareOffsetSnippet({
  mode,
  commands,
  labware,
  modules,
  labwareOffsets,
}: LabwareOffsetSnippetProps): ReactElement {
  const { t } = useTranslation('labware_position_check');
  // The contents are listed one by one because the props object is new on each render; the text is
  // built again only when the mode or one of these four changes.
  const text = useMemo(
    () => createLabwareOffsetSnippet(mode, { commands, labware, modules, labwareOffsets }),
    [mode, commands, labware, modules, labwareOffsets],
  );
  return (
    <textarea
      readOnly
      spellCheck={false}
      aria-label={t(mode === 'jupyter' ? 'jupyter_notebook' : 'cli_ssh')}
      className={styles.snippet}
      value={text}
    />
  );
}
