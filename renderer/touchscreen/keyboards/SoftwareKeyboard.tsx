import clsx from 'clsx';
import { type ReactElement, type RefObject, useEffect, useId, useRef, useState } from 'react';
import { KeyboardReact, type KeyboardReactInterface } from 'react-simple-keyboard';
import { CHINESE_CANDIDATES } from '#core/access/keyboard-layouts.ts';
import styles from './SoftwareKeyboard.module.css';
import { type SoftwareKeyboardInstance, useSoftwareKeyboardControl } from './useSoftwareKeyboardControl.ts';

/** What every keyboard takes. */
export interface KeyboardProps {
  /** The field that it types into. */
  inputElementRef: RefObject<HTMLElement | null>;
  /** Gets the drawn keyboard. */
  keyboardRef?: RefObject<SoftwareKeyboardInstance | null>;
  debug?: boolean;
}

interface SoftwareKeyboardProps extends KeyboardProps {
  layout: KeyboardReactInterface['options']['layout'];
  layoutName: string;
  display: Record<string, string>;
  /** Whether typed syllables offer Chinese characters. */
  hasCandidates?: boolean;
  onKeyPress?: (key: string) => void;
  className?: string;
}

const KEY_ATTRIBUTES = [
  { attribute: 'role', value: 'button' },
  { attribute: 'aria-label', value: 'shift', buttons: '{shift}' },
  { attribute: 'aria-label', value: 'switch language', buttons: '{globe}' },
];
const NO_CANDIDATES = {};

/** Draws a layout and types into the field. */
export function SoftwareKeyboard({
  inputElementRef,
  keyboardRef,
  debug = false,
  layout,
  layoutName,
  display,
  hasCandidates = false,
  onKeyPress,
  className,
}: SoftwareKeyboardProps): ReactElement {
  const id = useId();
  const ownRef = useRef<SoftwareKeyboardInstance>(null);
  const instanceRef = keyboardRef ?? ownRef;
  const control = useSoftwareKeyboardControl({ inputElementRef, keyboardRef: instanceRef });

  // Offered characters would tell what is typed into a hidden field.
  const [isHidden, setIsHidden] = useState(false);
  function checkField(): void {
    const field = inputElementRef.current;
    setIsHidden(field instanceof HTMLInputElement && field.type === 'password');
  }
  useEffect(checkField);

  // The library misses the end of a press outside of the key once another keyboard has gone: the key would repeat.
  useEffect(() => {
    const release = (): void => instanceRef.current?.handleButtonMouseUp();
    window.addEventListener('pointerup', release);
    window.addEventListener('pointercancel', release);
    return () => {
      window.removeEventListener('pointerup', release);
      window.removeEventListener('pointercancel', release);
    };
  }, [instanceRef]);

  return (
    // The field keeps the focus, also for taps between the keys and on the offered characters.
    // biome-ignore lint/a11y/noStaticElementInteractions: the keys inside are the buttons
    <div
      className={clsx(styles.keyboard, className)}
      onPointerDownCapture={checkField}
      onMouseDown={event => event.preventDefault()}
    >
      <KeyboardReact
        {...control}
        baseClass={id}
        keyboardRef={(instance: SoftwareKeyboardInstance) => {
          instanceRef.current = instance;
        }}
        layout={layout}
        layoutName={layoutName}
        display={display}
        buttonAttributes={KEY_ATTRIBUTES}
        layoutCandidates={hasCandidates && !isHidden ? CHINESE_CANDIDATES : NO_CANDIDATES}
        disableCandidateNormalization
        onKeyPress={onKeyPress}
        debug={debug}
      />
    </div>
  );
}
