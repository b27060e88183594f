import { useState } from 'react';
import { getConfig } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';

/** Whether a new run gets the offsets of earlier ones: as it is set, until the user chooses otherwise. */
export function useShouldApplyOffsets(): [boolean, (shouldApply: boolean) => void] {
  const isSet = useAppSelector(state => getConfig(state)?.protocols?.applyHistoricOffsets ?? true);
  return useState(isSet);
}
