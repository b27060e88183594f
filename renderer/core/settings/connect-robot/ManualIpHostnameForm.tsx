/*
 * Takes an IP address or hostname from the user, stores it and starts a search for it. The parent
 * learns of the address through a callback, so that it can follow the outcome. What was typed and
 * whether the last attempt was refused are kept here; the trimmed address and the error are
 * derived from them on each render.
 */
import { type FormEvent, type ReactElement, useState } from 'react';
import { TertiaryButton } from '#components/buttons/TertiaryButton.tsx';
import { InputField } from '#components/forms/InputField.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { startDiscovery } from '#contract/actions/discovery.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useAppDispatch } from '../../store/hooks.ts';
import styles from './connect-robot.module.css';
import { addManualAddress } from './manual-addresses.ts';

export interface ManualIpHostnameFormProps {
  setMostRecentAddition: (address: string) => void;
}

export function ManualIpHostnameForm({ setMostRecentAddition }: ManualIpHostnameFormProps): ReactElement {
  const { t } = useTranslation('app_settings');
  const dispatch = useAppDispatch();
  const [text, setText] = useState('');
  const [wasRefused, setWasRefused] = useState(false);
  const address = text.trim();
  // A refused blank entry shows the error, typing a letter hides it, and deleting that letter
  // brings it back, since wasRefused changes only on submitting.
  const hasError = wasRefused && address === '';

  function add(event: FormEvent): void {
    // Without this the browser would submit the form itself and load the page anew.
    event.preventDefault();
    // Also clears an earlier refusal, so that emptying the field after a successful addition
    // doesn't raise the error.
    setWasRefused(address === '');
    if (address === '') return;
    dispatch(addManualAddress(address));
    dispatch(startDiscovery());
    setMostRecentAddition(address);
    setText('');
  }

  return (
    <form onSubmit={add}>
      <div className={styles.field}>
        <InputField
          id="ip"
          size="small"
          value={text}
          onChange={event => setText(event.target.value)}
          // The message has more room below.
          error={hasError ? '' : null}
          aria-describedby={hasError ? 'ip_error' : undefined}
        />
        <TertiaryButton type="submit" flex="none">
          {t('add_ip_button')}
        </TertiaryButton>
      </div>
      {hasError && (
        <StyledText as="p" id="ip_error" role="alert" desktopStyle="captionRegular" color={COLORS.red50}>
          {t('add_ip_error')}
        </StyledText>
      )}
    </form>
  );
}
