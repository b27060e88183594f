import type { AriaAttributes } from 'react';

/**
 * Fields for numbers are text fields, too: browsers leave out what they can't read in a number field, and the rest is
 * another number.
 */
export type TextFieldType = 'text' | 'password';

export interface ShownText {
  /** Without this property the field keeps its text itself, for forms that read it by reference. */
  value?: string | number | readonly string[] | null;
  placeholder?: string;
  /** The field stands for several different values. */
  isIndeterminate?: boolean;
}

/** What a field shows, out of the properties that it was given. */
export function getShownText(props: ShownText): {
  value?: string | number | readonly string[];
  placeholder?: string;
} {
  if (props.isIndeterminate) return { value: '', placeholder: '-' };
  const { placeholder } = props;
  return 'value' in props ? { value: props.value ?? '', placeholder } : { placeholder };
}

export function captionId(fieldId: string): string {
  return `${fieldId}_caption`;
}

export function errorId(fieldId: string): string {
  return `${fieldId}_error`;
}

/** Ties a field to the texts below it, which carry these ids. */
export function getFieldDescription(
  fieldId: string,
  { caption, error }: { caption?: unknown; error?: unknown },
): AriaAttributes {
  const ids = [caption && captionId(fieldId), error && errorId(fieldId)].filter(Boolean);
  return { 'aria-invalid': error != null, 'aria-describedby': ids.join(' ') || undefined };
}
