/*
 * Draws a row's checkbox, or a spinner in its place during a deletion, and leaves the ticked state
 * to the parent.
 */
import type { ReactElement } from 'react';
import { CheckboxBasic } from '#components/choices/CheckboxBasic.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

interface RowCheckboxProps {
  /** What the row is about. */
  label: string;
  isSelected: boolean;
  isDeleting?: boolean;
  onToggle: () => void;
}

/** Turns while the row's record is being deleted. */
export function RowCheckbox({
  label,
  isSelected,
  isDeleting = false,
  onToggle,
}: RowCheckboxProps): ReactElement {
  const { t } = useTranslation('shared');
  // Returning early takes the checkbox away, so the row can't be toggled until isDeleting is false
  // again.
  if (isDeleting) return <Icon name="qm-spinner" size="1rem" spin aria-label={t('loading')} />;
  return <CheckboxBasic label={label} checked={isSelected} onChange={onToggle} />;
}
