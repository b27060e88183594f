/** Does what the return key of any keyboard does: begins a line, or sends the form. */
export function pressReturn(field: HTMLElement | null): void {
  if (field instanceof HTMLTextAreaElement) {
    field.setRangeText('\n', field.selectionStart, field.selectionEnd, 'end');
    field.dispatchEvent(new Event('input', { bubbles: true }));
  }
  if (!(field instanceof HTMLInputElement) || field.form === null) return;
  const button = field.form.querySelector<HTMLButtonElement>('button[type="submit"], button:not([type])');
  if (!button?.disabled) field.form.requestSubmit(button);
}
