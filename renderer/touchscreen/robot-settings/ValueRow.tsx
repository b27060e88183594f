/*
 * Lays out a title and its value as one row of plain text. Both come in ready to show, so callers
 * translate them and supply the fallback for a missing value.
 */
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import styles from './settings.module.css';

/** Something that can't be changed here. */
export function ValueRow({ title, value }: { title: string; value: string }): ReactElement {
  return (
    <div className={styles.value_row}>
      <StyledText oddStyle="level4HeaderSemiBold">{title}</StyledText>
      <StyledText oddStyle="level4HeaderRegular" className={styles.value}>
        {value}
      </StyledText>
    </div>
  );
}
