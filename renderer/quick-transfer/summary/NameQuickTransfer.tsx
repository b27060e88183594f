/*
 * Asks for the name of a transfer on a layer of its own, with an on-screen keyboard below the
 * field. The typed text lives here and goes to onSave when Save is pressed. The component doesn't
 * close itself: the parent reports progress and errors through isBusy and failure, and decides
 * when it goes away.
 */
import { type ReactElement, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { TouchInputField } from '#components/touchscreen/TouchInputField.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../../touchscreen/chrome/ChildNavigation.tsx';
import { FullKeyboard } from '../../touchscreen/keyboards/FullKeyboard.tsx';
import styles from './summary.module.css';

const QUICK_TRANSFER_NAME_MAX_LENGTH = 60;

export interface NameQuickTransferProps {
  /**
   * Gets the name exactly as typed, with any spaces around it; trimming only serves to refuse a
   * blank name.
   */
  onSave: (name: string) => void;
  /** The robot is at it. */
  isBusy: boolean;
  /** Why it could not be saved. */
  failure: string | null;
}

export function NameQuickTransfer({ onSave, isBusy, failure }: NameQuickTransferProps): ReactElement {
  const { t } = useTranslation('quick_transfer');
  // Shared by the field and the keyboard, which needs the element to type into it.
  const fieldRef = useRef<HTMLInputElement>(null);
  const [name, setName] = useState('');
  // 60 characters pass and 61 don't. While the name is too long, that message takes the place of
  // any failure from the parent.
  const isTooLong = name.length > QUICK_TRANSFER_NAME_MAX_LENGTH;
  return createPortal(
    <div className={styles.layer}>
      <ChildNavigation
        header={t('name_your_transfer')}
        buttonText={t('save')}
        buttonIsDisabled={name.trim() === '' || isTooLong || isBusy}
        onClickButton={() => onSave(name)}
      />
      <div className={styles.name}>
        <TouchInputField
          ref={fieldRef}
          autoFocus
          autoComplete="off"
          spellCheck={false}
          textAlign="center"
          aria-label={t('transfer_name')}
          value={name}
          error={isTooLong ? t('character_limit_error') : failure}
          onChange={event => setName(event.target.value)}
        />
        <StyledText oddStyle="bodyTextRegular" className={styles.hint}>
          {t('enter_characters')}
        </StyledText>
      </div>
      <FullKeyboard inputElementRef={fieldRef} />
    </div>,
    getTopPortalEl(),
  );
}
