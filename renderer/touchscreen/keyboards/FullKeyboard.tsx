/*
 * Wraps SoftwareKeyboard with the full layouts, adding a layout mode, a typing language and a
 * return key. Presses arrive in handleKeyPress, which switches the language, passes return on to
 * the field, or moves the mode. The language sets the key labels and whether Chinese candidates
 * are offered. After a switch the space bar shows the language's name for a moment, driven by
 * shownSwitch and a timer.
 */
import { type ReactElement, useEffect, useEffectEvent, useMemo, useState } from 'react';
import { ICONS, type IconName } from '#components/icons/icon-table.ts';
import { FULL_KEYBOARD_LAYOUTS } from '#core/access/keyboard-layouts.ts';
import { getAppLanguage } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { CONTROL_KEY_LABELS } from './layouts.ts';
import { pressReturn } from './press-return.ts';
import styles from './SoftwareKeyboard.module.css';
import { type KeyboardProps, SoftwareKeyboard } from './SoftwareKeyboard.tsx';

type Mode = keyof typeof FULL_KEYBOARD_LAYOUTS;

const LANGUAGES = {
  'en-US': { name: 'English (US)', space: 'space', return: 'return' },
  'zh-CN': { name: '简体拼音', space: '空格', return: '换行' },
};
const LANGUAGE_NAME_MS = 800;

/**
 * Copies each layout's rows into a new array, once at module load, so the keyboard gets the same
 * object on every render.
 */
const LAYOUTS = Object.fromEntries(
  Object.entries(FULL_KEYBOARD_LAYOUTS).map(([name, rows]) => [name, [...rows]]),
);

/** Keys are drawn by the keyboard, which takes markup. */
function drawIcon(name: IconName): string {
  // The drawing is hidden from assistive technology; SoftwareKeyboard gives these keys their
  // aria-labels.
  const { viewBox, path } = ICONS[name];
  return `<svg viewBox="${viewBox}" fill="currentColor" aria-hidden="true"><path fill-rule="evenodd" d="${path}"/></svg>`;
}
const ICON_KEYS = { '{shift}': drawIcon('qm-arrow-up'), '{globe}': drawIcon('language') };

/**
 * "{shift}" leads to "shift" from "default" alone and back to "default" from any other mode.
 * "{numbers}" and "{symbols}" don't toggle, so "{abc}" is the way back to letters.
 */
function getNextMode(mode: Mode, key: string): Mode {
  switch (key) {
    case '{shift}':
      return mode === 'default' ? 'shift' : 'default';
    case '{numbers}':
      return 'numbers';
    case '{symbols}':
      return 'symbols';
    case '{abc}':
      return 'default';
    default:
      return mode;
  }
}

/** Letters, digits and symbols, in English and Chinese, for passwords and free text. */
export function FullKeyboard(props: KeyboardProps): ReactElement {
  const [mode, setMode] = useState<Mode>('default');
  const appLanguage = useAppSelector(getAppLanguage);
  // The app's language is just the starting value: changing it later doesn't move a keyboard that
  // is already mounted.
  const [language, setLanguage] = useState<keyof typeof LANGUAGES>(
    appLanguage === 'zh-CN' ? 'zh-CN' : 'en-US',
  );
  /** Counts the switches whose language name still shows. */
  const [shownSwitch, setShownSwitch] = useState(0);

  function switchLanguage(): void {
    setLanguage(current => (current === 'zh-CN' ? 'en-US' : 'zh-CN'));
    // A count, not a flag, so that a second switch while the name still shows changes the state
    // and restarts the timer.
    setShownSwitch(count => count + 1);
  }

  function handleKeyPress(key: string): void {
    // The language and return keys leave the layout mode as it is.
    if (key === '{globe}') switchLanguage();
    else if (key === '{return}') pressReturn(props.inputElementRef.current);
    else setMode(current => getNextMode(current, key));
  }

  // Each switch clears the timer before it. With switches at 0 and 500 ms, the name goes at 1300
  // ms, not at 800. Setting the count to 0 runs the effect once more, which then stops at the
  // check.
  useEffect(() => {
    if (shownSwitch === 0) return;
    const timer = setTimeout(() => setShownSwitch(0), LANGUAGE_NAME_MS);
    return () => clearTimeout(timer);
  }, [shownSwitch]);

  // An effect event sees the latest render's values, so the listener below can be added once with
  // no dependencies.
  const handleKeyDown = useEffectEvent((event: KeyboardEvent) => {
    // Ctrl+Shift+Space on a physical keyboard does the same as the globe key.
    if (!event.ctrlKey || !event.shiftKey || event.code !== 'Space') return;
    event.preventDefault();
    switchLanguage();
  });
  useEffect(() => {
    const listener = (event: KeyboardEvent): void => handleKeyDown(event);
    window.addEventListener('keydown', listener);
    return () => window.removeEventListener('keydown', listener);
  }, []);

  // Later entries win over CONTROL_KEY_LABELS. The object is rebuilt when the language or the
  // count changes, and keeps its identity when just the mode does.
  const display = useMemo(() => {
    const labels = LANGUAGES[language];
    return {
      ...CONTROL_KEY_LABELS,
      ...ICON_KEYS,
      '{space}': shownSwitch > 0 ? labels.name : labels.space,
      '{return}': labels.return,
    };
  }, [language, shownSwitch]);

  return (
    <SoftwareKeyboard
      {...props}
      layout={LAYOUTS}
      layoutName={mode}
      display={display}
      hasCandidates={language === 'zh-CN'}
      onKeyPress={handleKeyPress}
      className={styles.full}
    />
  );
}
