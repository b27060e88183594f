import type { ReactElement } from 'react';
import { SmallModalChildren } from '#components/touchscreen/SmallModalChildren.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

export function TooManyPinsNotice({ onClose }: { onClose: () => void }): ReactElement {
  const { t } = useTranslation(['protocol_info', 'shared']);
  return (
    <SmallModalChildren
      header={t('too_many_pins_header')}
      subText={t('too_many_pins_body')}
      buttonText={formatText(t('shared:close'), 'capitalize')}
      handleCloseMaxPinsAlert={onClose}
    />
  );
}
