/*
 * Switches between a ready-made table and generated code, with the current tab as its one piece of
 * state. That tab's key picks a mode, and the mode decides whether the table or a snippet is
 * rendered.
 */
import { type ReactElement, type ReactNode, useState } from 'react';
import { Tabs } from '#components/lists/Tabs.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { LabwareOffsetSnippet } from './LabwareOffsetSnippet.tsx';
import type { SnippetContents } from './labware-offset-snippet.ts';
import styles from './offset-snippets.module.css';

/**
 * Each key names a tab and is its translation key too, in the order shown. Null means the table,
 * so `cli_ssh` gives the mode `cli` and `table_view` gives no snippet.
 */
const TABS = { table_view: null, jupyter_notebook: 'jupyter', cli_ssh: 'cli' } as const;

interface LegacyLabwareOffsetTabsProps {
  table: ReactNode;
  snippet: SnippetContents;
}

/** Offsets as a table, and as code that applies them outside of the application. */
export function LegacyLabwareOffsetTabs({ table, snippet }: LegacyLabwareOffsetTabsProps): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const [current, setCurrent] = useState<keyof typeof TABS>('table_view');
  const mode = TABS[current];
  return (
    <div className={styles.tabs}>
      <Tabs
        tabs={(Object.keys(TABS) as (keyof typeof TABS)[]).map(tab => ({
          text: t(tab),
          isActive: tab === current,
          onClick: () => setCurrent(tab),
        }))}
      />
      {mode === null ? table : <LabwareOffsetSnippet mode={mode} {...snippet} />}
    </div>
  );
}
