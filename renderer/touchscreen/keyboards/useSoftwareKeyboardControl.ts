import { type RefObject, useMemo } from 'react';
import type { KeyboardReactInterface } from 'react-simple-keyboard';
import { createLogger } from '#core/helpers/logger.ts';

const log = createLogger('keyboards');

/** The part of a drawn keyboard that pages may use. */
export type SoftwareKeyboardInstance = Pick<
  KeyboardReactInterface,
  'setInput' | 'setCaretPosition' | 'getCaretPosition' | 'getCaretPositionEnd' | 'handleButtonMouseUp'
>;

/** A field that takes what the keyboard types. */
export type KeyboardInputElement = HTMLInputElement | HTMLTextAreaElement;

export interface SoftwareKeyboardControl {
  beforeInputUpdate: () => void;
  onChange: (text: string) => void;
}

/**
 * Lets a keyboard type into a field. The field alone holds the text, so what a page changes there counts for the
 * next key.
 */
export function useSoftwareKeyboardControl({
  inputElementRef,
  keyboardRef,
}: {
  inputElementRef: RefObject<HTMLElement | null>;
  keyboardRef: RefObject<SoftwareKeyboardInstance | null>;
}): SoftwareKeyboardControl {
  return useMemo(
    () => ({
      beforeInputUpdate() {
        const keyboard = keyboardRef.current;
        const field = getField(inputElementRef.current);
        keyboard?.setInput(field?.value ?? '');
        keyboard?.setCaretPosition(field ? field.selectionStart : 0, field ? field.selectionEnd : 0);
      },
      onChange(text) {
        const field = getField(inputElementRef.current);
        if (field === null) return;
        field.focus();
        setValueAsUser(field, text);
        const start = keyboardRef.current?.getCaretPosition() ?? null;
        const end = keyboardRef.current?.getCaretPositionEnd() ?? null;
        try {
          field.setSelectionRange(start, end);
        } catch {
          log.warn(
            'The software keyboard was unable to set the caret position while typing into an input. ' +
              'This can happen if the input is type="number". Consider making it type="text".',
          );
        }
        field.dispatchEvent(new Event('input', { bubbles: true }));
      },
    }),
    [inputElementRef, keyboardRef],
  );
}

function getField(element: HTMLElement | null): KeyboardInputElement | null {
  if (element instanceof HTMLInputElement || element instanceof HTMLTextAreaElement) return element;
  log.error(
    `useSoftwareKeyboardControl requires <input> or <textarea>, but got: ${element}. This is a bug in the caller.`,
  );
  return null;
}

/** React overrides the property on the element itself, and takes a value set there for its own. */
function setValueAsUser(field: KeyboardInputElement, text: string): void {
  const prototype = field instanceof HTMLInputElement ? HTMLInputElement : HTMLTextAreaElement;
  Object.getOwnPropertyDescriptor(prototype.prototype, 'value')!.set!.call(field, text);
}
