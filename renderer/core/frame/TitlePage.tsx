/*
 * Renders one `h1` heading whose text is looked up in the `top_navigation` translations; callers
 * pass a key of that namespace, not text that is ready to show.
 */
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { TextKey } from '#renderer/localization/keys.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './TitlePage.module.css';

/** A page that holds its title alone. */
export function TitlePage({ title }: { title: TextKey<'top_navigation'> }): ReactElement {
  const { t } = useTranslation('top_navigation');
  return (
    <StyledText as="h1" desktopStyle="headingLargeBold" className={styles.title}>
      {t(title)}
    </StyledText>
  );
}
