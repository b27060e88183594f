/*
 * Shows a closable warning that the pipettes' calibrations differ. Whether it is due is decided by
 * the parent, which mounts it; the component only remembers that it was closed.
 */
import { type ReactElement, useState } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './instruments.module.css';

/** The robot doubts its own measuring. Whoever closes this sees it again on the next visit. */
export function PipetteRecalibrationODDWarning(): ReactElement | null {
  const { t } = useTranslation('device_details');
  // Lives as long as the component is mounted. If the parent drops the warning and later shows it
  // again, it starts out open.
  const [isClosed, setIsClosed] = useState(false);
  // Stays below the hooks, which React needs to run in the same order on each render.
  if (isClosed) return null;
  return (
    <div className={styles.warning} role="status">
      <Icon name="qm-alert" size="2.5rem" className={styles.warning_icon} />
      <StyledText oddStyle="bodyTextRegular" className={styles.warning_text}>
        {t.rich('pipette_calibrations_differ', { bold: <strong /> })}
      </StyledText>
      <Btn
        type="button"
        className={styles.warning_close}
        aria-label="close"
        onClick={() => setIsClosed(true)}
      >
        <Icon name="close" size="2.5rem" />
      </Btn>
    </div>
  );
}
