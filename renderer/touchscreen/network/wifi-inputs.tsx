/*
 * Draws the two text fields of the Wi-Fi setup, one for a password and one for a network name,
 * each with an on-screen keyboard below it. Neither keeps the text: the parent owns the value and
 * hears of each change through its setter. The ref on the field also goes to the keyboard, which
 * ties both to the same input element.
 */
import { type ReactElement, useRef, useState } from 'react';
import { TouchInputField } from '#components/touchscreen/TouchInputField.tsx';
import { PasswordVisibilityToggle } from '#core/access/PasswordVisibilityToggle.tsx';
import { useCursorAtEnd } from '#core/access/useCursorAtEnd.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { FullKeyboard } from '../keyboards/FullKeyboard.tsx';
import styles from './network.module.css';

export interface WifiPasswordInputProps {
  password: string;
  setPassword: (password: string) => void;
}

export function WifiPasswordInput({ password, setPassword }: WifiPasswordInputProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const fieldRef = useRef<HTMLInputElement>(null);
  // Local to this component, so a newly mounted field starts with its text hidden.
  const [isVisible, setIsVisible] = useState(false);
  // Switching an input between 'password' and 'text' can lose the place of the cursor, so the hook
  // is told of isVisible as well as of the field.
  useCursorAtEnd(fieldRef, isVisible, true);
  return (
    <>
      <TouchInputField
        ref={fieldRef}
        autoFocus
        autoComplete="off"
        spellCheck={false}
        type={isVisible ? 'text' : 'password'}
        label={t('enter_password')}
        value={password}
        onChange={event => setPassword(event.target.value)}
        accessory={
          <PasswordVisibilityToggle isVisible={isVisible} onToggle={() => setIsVisible(!isVisible)} />
        }
      />
      <div className={styles.keyboard}>
        <FullKeyboard inputElementRef={fieldRef} />
      </div>
    </>
  );
}

export interface WifiSsidInputProps {
  /**
   * Handed to the field as its error; null stands for no error.
   */
  errorMessage: string | null;
  inputSsid: string;
  setInputSsid: (ssid: string) => void;
}

export function WifiSsidInput({ errorMessage, inputSsid, setInputSsid }: WifiSsidInputProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const fieldRef = useRef<HTMLInputElement>(null);
  return (
    <>
      <TouchInputField
        ref={fieldRef}
        autoFocus
        autoComplete="off"
        spellCheck={false}
        type="text"
        label={t('enter_network_name')}
        error={errorMessage}
        value={inputSsid}
        onChange={event => setInputSsid(event.target.value)}
      />
      <div className={styles.keyboard}>
        <FullKeyboard inputElementRef={fieldRef} />
      </div>
    </>
  );
}
