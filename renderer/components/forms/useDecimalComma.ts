import { type RefObject, useEffect } from 'react';

/**
 * Number fields drop a comma without a word, which makes 15 of "1,5". Where one stands alone it becomes the decimal
 * sign, and texts with more of them are not taken.
 */
export function useDecimalComma(inputRef: RefObject<HTMLInputElement | null>, type?: string): void {
  useEffect(() => {
    const input = inputRef.current;
    if (input === null || type !== 'number') return;
    input.addEventListener('beforeinput', replaceComma);
    return () => input.removeEventListener('beforeinput', replaceComma);
  }, [inputRef, type]);
}

function replaceComma(event: InputEvent): void {
  const { data } = event;
  if (!data?.includes(',')) return;
  event.preventDefault();
  // The only way to put text where the cursor stands in a number field, and to leave it to "undo".
  if (/^[^,.]*,[^,.]*$/.test(data)) document.execCommand('insertText', false, data.replace(',', '.'));
}
