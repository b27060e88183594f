/*
 * Shows a heading that opens and closes the content below it. The children are mounted only while
 * it is open, so their local state starts afresh at each opening.
 */
import { type ReactElement, type ReactNode, useState } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import styles from './tallyguard.module.css';

export interface AccordionProps {
  /**
   * Must be unique on the page, as the content's element id is built from it: "users" gives
   * "users-content".
   */
  id: string;
  title: string;
  children: ReactNode;
}

/** A section that is closed until the user wants it. What was typed into it goes when it closes. */
export function Accordion({ id, title, children }: AccordionProps): ReactElement {
  // Held here alone, so a parent can't open or close the section.
  const [isOpen, setIsOpen] = useState(false);
  const contentId = `${id}-content`;
  return (
    <section>
      <h2>
        <Btn
          type="button"
          className={styles.accordion_header}
          aria-expanded={isOpen}
          aria-controls={contentId}
          onClick={() => setIsOpen(!isOpen)}
        >
          <StyledText as="span" desktopStyle="bodyLargeSemiBold">
            {title}
          </StyledText>
          <Icon name={isOpen ? 'minus' : 'plus'} size="1.5rem" />
        </Btn>
      </h2>
      {isOpen && (
        <div id={contentId} className={styles.accordion_content}>
          {children}
        </div>
      )}
    </section>
  );
}
