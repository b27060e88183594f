/*
 * Tells the user that no more can be pinned. It only words the message; the caller finds out that
 * the limit is reached and removes the notice in onClose.
 */
import type { ReactElement } from 'react';
import { SmallModalChildren } from '#components/touchscreen/SmallModalChildren.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

interface TooManyPinsNoticeProps {
  onClose: () => void;
  /** What can be done about it, for other things than protocols. */
  text?: string;
}

/**
 * Without a text the one for protocols is used; the header is the same in both cases.
 */
export function TooManyPinsNotice({ onClose, text }: TooManyPinsNoticeProps): ReactElement {
  const { t } = useTranslation(['protocol_info', 'shared']);
  return (
    <SmallModalChildren
      header={t('too_many_pins_header')}
      subText={text ?? t('too_many_pins_body')}
      buttonText={formatText(t('shared:close'), 'capitalize')}
      handleCloseMaxPinsAlert={onClose}
    />
  );
}
