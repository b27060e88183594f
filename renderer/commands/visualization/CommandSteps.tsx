/*
 * Frames the list of steps with a header that shows how far the protocol has come. The list itself
 * gets its props passed through unchanged, apart from the callback by which it reports that it is
 * scrolled to the bottom. That report is kept here, since it changes the style of the element
 * around the list.
 */
import clsx from 'clsx';
import { type ReactElement, useState } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { AnnotatedSteps, type AnnotatedStepsProps } from '../timeline/AnnotatedSteps.tsx';
import styles from './visualization.module.css';

/**
 * setIsAtBottom is left out because this component supplies its own.
 */
export interface CommandStepsProps extends Omit<AnnotatedStepsProps, 'setIsAtBottom'> {
  /**
   * In percent, not as a fraction; 66.7 is shown as 67.
   */
  percentComplete: number;
}

export function CommandSteps({ percentComplete, ...timeline }: CommandStepsProps): ReactElement {
  const { t } = useTranslation('protocol_visualization');
  const [isAtBottom, setIsAtBottom] = useState(false);
  return (
    <section className={styles.steps}>
      <header className={styles.steps_header}>
        <StyledText desktopStyle="bodyDefaultSemiBold">{t('protocol_steps')}</StyledText>
        <StyledText desktopStyle="bodyDefaultRegular" className={styles.percent}>
          {t('percent_complete', { percent: Math.round(percentComplete) })}
        </StyledText>
      </header>
      <div className={clsx(styles.steps_list, isAtBottom && styles.at_bottom)}>
        <AnnotatedSteps {...timeline} setIsAtBottom={setIsAtBottom} />
      </div>
    </section>
  );
}
