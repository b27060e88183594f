/*
 * Draws an information icon beside a semi-bold title, with an optional regular text under the
 * title.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import styles from './SetupStep.module.css';

/** Tells something about the whole page below it. */
export function InfoMessage({ title, body }: { title: string; body?: string }): ReactElement {
  // An absent or empty body drops both the extra class and the second text, so the box then holds
  // the title alone.
  return (
    <div className={clsx(styles.info_message, body && styles.with_body)} data-testid={`InfoMessage_${title}`}>
      <Icon name="information" size="1rem" flexShrink={0} aria-label="icon_information" />
      <div>
        <StyledText desktopStyle="bodyDefaultSemiBold">{title}</StyledText>
        {body && <StyledText desktopStyle="bodyDefaultRegular">{body}</StyledText>}
      </div>
    </div>
  );
}
