import clsx from 'clsx';
import { type ReactElement, type ReactNode, useEffect, useRef } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { isFocusOnPage } from '#components/overlays/focus-start.ts';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import styles from './SetupStep.module.css';

interface StepTexts {
  title: string;
  description: string;
  rightElement?: ReactNode;
}

export interface SetupStepProps extends StepTexts {
  expanded: boolean;
  toggleExpanded: () => void;
  /** Below the header. */
  link?: ReactNode;
  /** Drawn only while the step is open. */
  children: ReactNode;
}

/** One step of setting up a run, whose body opens below it. */
export function SetupStep({
  expanded,
  toggleExpanded,
  link,
  children,
  ...texts
}: SetupStepProps): ReactElement {
  const headerRef = useRef<HTMLButtonElement>(null);
  // The button that led from step to step is gone with its own: the next step begins at its header.
  useEffect(() => {
    if (!expanded) return;
    const header = headerRef.current!;
    header.focus();
    return () => {
      if (isFocusOnPage()) header.focus();
    };
  }, [expanded]);

  return (
    <section className={styles.step}>
      <Btn
        ref={headerRef}
        type="button"
        className={styles.header}
        aria-expanded={expanded}
        onClick={toggleExpanded}
      >
        <StepHeader {...texts} />
        <Icon name={expanded ? 'minus' : 'plus'} size="1.5rem" flexShrink={0} />
      </Btn>
      {link && <div className={styles.link}>{link}</div>}
      <div
        className={clsx(styles.content, expanded && styles.expanded)}
        data-testid={`SetupStep_content_${expanded ? 'expanded' : 'collapsed'}`}
      >
        {expanded && <div className={styles.body}>{children}</div>}
      </div>
    </section>
  );
}

/** A step with nothing to do. */
export function EmptySetupStep(texts: StepTexts): ReactElement {
  return (
    <section className={styles.step}>
      <div className={styles.header}>
        <StepHeader {...texts} />
      </div>
    </section>
  );
}

function StepHeader({ title, description, rightElement }: StepTexts): ReactElement {
  return (
    <>
      <span className={styles.texts}>
        <StyledText as="span" desktopStyle="bodyLargeSemiBold">
          {title}
        </StyledText>
        <StyledText as="span" desktopStyle="bodyDefaultRegular" className={styles.description}>
          {description}
        </StyledText>
      </span>
      {rightElement}
    </>
  );
}

export interface SetupStepStatusProps {
  text: string;
  /** "plain" for what the user may do, without an icon. */
  kind: 'complete' | 'incomplete' | 'missing' | 'disabled' | 'plain';
}

/** How a step stands. */
export function SetupStepStatus({ text, kind }: SetupStepStatusProps): ReactElement {
  return (
    <span className={clsx(styles.status, styles[kind])}>
      {kind !== 'plain' && (
        <Icon name={kind === 'complete' ? 'qm-check' : 'qm-alert'} size="1rem" flexShrink={0} />
      )}
      <StyledText as="span" desktopStyle={kind === 'complete' ? 'bodyDefaultSemiBold' : 'bodyDefaultRegular'}>
        {text}
      </StyledText>
    </span>
  );
}
