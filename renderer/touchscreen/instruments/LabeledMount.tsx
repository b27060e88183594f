/*
 * Draws one mount as a wide button, with the mount's label, the instrument's name or the "empty"
 * text, and an icon. It keeps no state and passes presses on to handleClick.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { upperCaseFirst } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './instruments.module.css';
import type { InstrumentMount } from './instruments.ts';

export interface LabeledMountProps {
  mount: InstrumentMount;
  /** Null for an empty mount. */
  instrumentName: string | null;
  /**
   * Called without the click event.
   */
  handleClick: () => void;
}

export function LabeledMount({ mount, instrumentName, handleClick }: LabeledMountProps): ReactElement {
  const { t } = useTranslation('device_details');
  // Recognised by the display name, so a name that no longer contains "96-Channel" would bring
  // back the label of a single mount. A null name gives undefined, which counts as false.
  const isOnBothMounts = instrumentName?.includes('96-Channel');
  // For "left" the key is "left_mount". It is skipped for a 96-channel pipette, which gets
  // "left_right".
  const getLabel = () => (mount === 'extension' ? t('extension_mount') : t(`${mount}_mount`));
  return (
    <Btn
      type="button"
      className={clsx(styles.mount, instrumentName !== null && styles.occupied)}
      onClick={() => handleClick()}
    >
      <StyledText as="span" oddStyle="level4HeaderSemiBold" className={styles.mount_label}>
        {upperCaseFirst(isOnBothMounts ? t('left_right') : getLabel())}
      </StyledText>
      <StyledText as="span" oddStyle="level4HeaderRegular" className={styles.mount_content}>
        {instrumentName ?? t('empty')}
      </StyledText>
      <Icon name="more" size="3rem" />
    </Btn>
  );
}
