import { useMemo, useState } from 'react';

export interface RowSelection {
  selectedIds: ReadonlySet<string>;
  isAllSelected: boolean;
  /** But not all. */
  isSomeSelected: boolean;
  toggleAll: () => void;
  toggleOne: (id: string) => void;
}

/** Which rows of a list the user has ticked. One that vanishes from the list is no longer among them. */
export function useRowSelection(rows: ReadonlyArray<{ id: string }>): RowSelection {
  const [tickedIds, setTickedIds] = useState<ReadonlySet<string>>(new Set());
  const selectedIds = useMemo(
    () => new Set(rows.map(({ id }) => id).filter(id => tickedIds.has(id))),
    [rows, tickedIds],
  );
  const isAllSelected = rows.length > 0 && selectedIds.size === rows.length;

  function toggleOne(id: string): void {
    const ids = new Set(selectedIds);
    if (!ids.delete(id)) ids.add(id);
    setTickedIds(ids);
  }

  return {
    selectedIds,
    isAllSelected,
    isSomeSelected: !isAllSelected && selectedIds.size > 0,
    toggleAll: () => setTickedIds(new Set(selectedIds.size > 0 ? [] : rows.map(({ id }) => id))),
    toggleOne,
  };
}
