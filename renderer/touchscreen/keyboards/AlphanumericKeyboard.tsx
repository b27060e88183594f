/*
 * Wraps SoftwareKeyboard with the alphanumeric layouts and tracks which of them shows. Key presses
 * come back through onKeyPress and move the mode; typing into the field is left to
 * SoftwareKeyboard.
 */
import { type ReactElement, useState } from 'react';
import { getAppLanguage } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { ALPHANUMERIC_LAYOUTS, CONTROL_KEY_LABELS } from './layouts.ts';
import styles from './SoftwareKeyboard.module.css';
import { type KeyboardProps, SoftwareKeyboard } from './SoftwareKeyboard.tsx';

type Mode = keyof typeof ALPHANUMERIC_LAYOUTS;

/**
 * Shift stays on after a letter, since ordinary keys leave the mode alone. Both "{ABC}" and
 * "{numbers}" toggle: pressing "{numbers}" twice from "default" leads to "numbers" and back.
 */
function getNextMode(mode: Mode, key: string): Mode {
  switch (key) {
    case '{ABC}':
      return mode === 'default' ? 'shift' : 'default';
    case '{numbers}':
      return mode === 'numbers' ? 'default' : 'numbers';
    case '{abc}':
      return 'default';
    default:
      return mode;
  }
}

/** Letters and digits, for the robot's name. */
export function AlphanumericKeyboard(props: KeyboardProps): ReactElement {
  const [mode, setMode] = useState<Mode>('default');
  // Chinese candidates follow the app's language here, as this keyboard has no language key.
  const isChinese = useAppSelector(getAppLanguage) === 'zh-CN';
  return (
    <SoftwareKeyboard
      {...props}
      layout={ALPHANUMERIC_LAYOUTS}
      layoutName={mode}
      display={CONTROL_KEY_LABELS}
      hasCandidates={isChinese}
      onKeyPress={key => setMode(current => getNextMode(current, key))}
      className={styles.alphanumeric}
    />
  );
}
