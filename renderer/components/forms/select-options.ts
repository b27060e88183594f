import type { GroupBase, OptionsOrGroups } from 'react-select';

export interface SelectOption {
  value: string;
  /** Absent: `value` names it. */
  label?: string;
  isDisabled?: boolean;
}

export type SelectOptions<Option extends SelectOption> = OptionsOrGroups<Option, GroupBase<Option>>;

/** Looks through groups as well. Without such an option a select shows its placeholder. */
export function findOption<Option extends SelectOption>(
  options: SelectOptions<Option>,
  value: string | null | undefined,
): Option | null {
  const all = options.flatMap(entry => ('options' in entry ? entry.options : [entry as Option]));
  return all.find(option => option.value === value) ?? null;
}

export function getOptionLabel(option: SelectOption): string {
  return option.label ?? option.value;
}
