/*
 * Shows a used percentage as a labelled meter with a legend below it. The given number is limited
 * once, and the fill, the ARIA values and both texts are all derived from that result, so that
 * they agree with each other.
 */
import type { CSSProperties, ReactElement } from 'react';
import type { Translate } from '#renderer/localization/keys.ts';
import { translate } from '#renderer/localization/translate.ts';
import { StyledText } from '../primitives/StyledText.tsx';
import styles from './StorageBar.module.css';

export interface StorageBarProps {
  /** 0 to 100. */
  percentUsed: number;
  /**
   * Serves both as the visible heading and as the accessible name of the meter.
   */
  label: string;
  /** Without it the texts are English. */
  t?: Translate<never>;
}

/** How much of a robot's storage is taken. */
export function StorageBar({ percentUsed, label, t = translate }: StorageBarProps): ReactElement {
  // Keeps the value within the range that the meter announces: 130 becomes 100 and leaves 0
  // available, while -5 becomes 0 and leaves 100.
  const used = Math.min(Math.max(percentUsed, 0), 100);
  const available = 100 - used;
  // The number is handed over unrounded, so any rounding is up to the translation.
  const usedText = t('device_details:percent_used', { percent: used });
  const availableText = t('device_details:percent_available', { percent: available });
  return (
    <div className={styles.container}>
      <StyledText desktopStyle="bodyLargeSemiBold" oddStyle="bodyTextSemiBold" className={styles.label}>
        {label}
      </StyledText>
      <div className={styles.bar_section}>
        {/* biome-ignore lint/a11y/useSemanticElements: the native meter can't be styled */}
        <div
          role="meter"
          aria-label={label}
          aria-valuenow={used}
          aria-valuemin={0}
          aria-valuemax={100}
          aria-valuetext={`${usedText}, ${availableText}`}
          className={styles.track}
          style={{ '--fill-percent': `${used}%` } as CSSProperties}
        >
          <div className={styles.fill} />
        </div>
        <div className={styles.legend}>
          <StyledText desktopStyle="bodyDefaultRegular" oddStyle="smallBodyTextRegular">
            {usedText}
          </StyledText>
          <StyledText desktopStyle="bodyDefaultRegular" oddStyle="smallBodyTextRegular">
            {availableText}
          </StyledText>
        </div>
      </div>
    </div>
  );
}
