/*
 * Draws a titled section that the user opens and closes with a button in its heading. Closed
 * content is not merely hidden but taken out of the tree, so state held inside the children starts
 * over at the next opening.
 */
import { type ReactElement, type ReactNode, useId, useState } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import styles from './CollapsibleSection.module.css';

interface CollapsibleSectionProps {
  title: string;
  isExpandedInitially?: boolean;
  children: ReactNode;
}

export function CollapsibleSection({
  title,
  isExpandedInitially = true,
  children,
}: CollapsibleSectionProps): ReactElement {
  // The prop counts at the first render only: a later change of it neither opens nor closes a
  // section that is already on the page.
  const [isExpanded, setIsExpanded] = useState(isExpandedInitially);
  const contentId = useId();
  return (
    <section>
      <h2>
        <Btn
          type="button"
          className={styles.header}
          aria-expanded={isExpanded}
          aria-controls={contentId}
          onClick={() => setIsExpanded(!isExpanded)}
        >
          <StyledText as="span" desktopStyle="bodyDefaultSemiBold" className={styles.title}>
            {title}
          </StyledText>
          <Icon name={isExpanded ? 'minus' : 'plus'} size="1.5rem" className={styles.icon} />
        </Btn>
      </h2>
      {isExpanded && (
        <div id={contentId} className={styles.content}>
          {children}
        </div>
      )}
    </section>
  );
}
