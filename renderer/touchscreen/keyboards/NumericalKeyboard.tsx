import type { ReactElement } from 'react';
import { CONTROL_KEY_LABELS, NUMERICAL_LAYOUTS } from './layouts.ts';
import styles from './SoftwareKeyboard.module.css';
import { type KeyboardProps, SoftwareKeyboard } from './SoftwareKeyboard.tsx';

export interface NumericalKeyboardProps extends KeyboardProps {
  isDecimal?: boolean;
  hasHyphen?: boolean;
}

/** A number pad. Fields for it are of the type "text": others don't tell where their caret stands. */
export function NumericalKeyboard({
  isDecimal = false,
  hasHyphen = false,
  ...props
}: NumericalKeyboardProps): ReactElement {
  return (
    <SoftwareKeyboard
      {...props}
      layout={NUMERICAL_LAYOUTS}
      layoutName={`${isDecimal ? 'float' : 'int'}${hasHyphen ? 'NegKeyboard' : 'Keyboard'}`}
      display={CONTROL_KEY_LABELS}
      className={styles.numerical}
    />
  );
}
