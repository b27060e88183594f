import clsx from 'clsx';
import {
  type CSSProperties,
  type ReactElement,
  type ReactNode,
  useEffect,
  useId,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { Icon } from '../icons/Icon.tsx';
import { Btn } from '../primitives/Btn.tsx';
import { Divider } from '../primitives/Divider.tsx';
import { LegacyStyledText } from '../primitives/LegacyStyledText.tsx';
import { COLORS } from '../styles/tokens.ts';
import { DialogTitleContext } from './dialog-title.ts';
import { Overlay } from './Overlay.tsx';
import styles from './Slideout.module.css';
import { useDialogFocus } from './useDialogFocus.ts';

/** For a slideout that is one step of several. */
export interface MultiSlideoutSpecs {
  currentStep: number;
  maxSteps: number;
}

export interface SlideoutProps {
  isExpanded?: boolean;
  /** A text, or an element that stands in place of the whole title row with its close button. */
  title: ReactNode;
  onCloseClick: () => void;
  footer?: ReactNode;
  multiSlideoutSpecs?: MultiSlideoutSpecs;
  childrenPadding?: CSSProperties['padding'];
  children?: ReactNode;
}

/** A panel that comes in from the right, over the darkened page. */
export function Slideout({
  isExpanded = false,
  title,
  onCloseClick,
  footer,
  multiSlideoutSpecs,
  childrenPadding = '1rem',
  children,
}: SlideoutProps): ReactElement {
  const { t } = useTranslation('shared');
  const titleId = useId();
  const panelRef = useRef<HTMLDivElement>(null);
  const bodyRef = useRef<HTMLDivElement>(null);
  const footerRef = useRef<HTMLDivElement>(null);
  const [isScrolledToEnd, setIsScrolledToEnd] = useState(false);
  // Nothing slides out that the user hasn't seen: a panel that starts collapsed just isn't there.
  const [hasBeenShown, setHasBeenShown] = useState(isExpanded);

  function close(): void {
    setHasBeenShown(true);
    onCloseClick();
  }

  function checkScrollPosition(): void {
    const body = bodyRef.current;
    if (!body) return;
    // A zoomed window scrolls by fractions of a pixel, and its end is then missed by one.
    setIsScrolledToEnd(body.scrollTop + body.clientHeight > body.scrollHeight - 1);
  }

  useDialogFocus(panelRef, { isOpen: isExpanded, onEscape: close });
  useLayoutEffect(checkScrollPosition);
  // It may say at any length why something has failed.
  useLayoutEffect(() => {
    if (!isExpanded) return;
    const height = footerRef.current?.offsetHeight ?? 0;
    document.documentElement.style.setProperty('--slideout-footer', `${height}px`);
  });

  // The button that led to this step has gone, and the focus with it.
  const currentStep = multiSlideoutSpecs?.currentStep;
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs for each new step
  useEffect(() => {
    if (isExpanded && document.activeElement === document.body) panelRef.current?.focus();
  }, [currentStep]);

  const motion = isExpanded ? styles.expanded : clsx(styles.collapsed, !hasBeenShown && styles.at_once);
  return (
    <>
      <Overlay
        className={clsx(styles.overlay, motion)}
        backgroundColor={COLORS.black90}
        onClick={close}
        inert={!isExpanded}
      />
      <div
        ref={panelRef}
        className={clsx(styles.panel, motion)}
        role="dialog"
        aria-labelledby={titleId}
        tabIndex={-1}
        inert={!isExpanded}
      >
        <div className={styles.column}>
          {multiSlideoutSpecs && (
            <LegacyStyledText forwardedAs="p" color={COLORS.grey60} paddingX="1rem">
              {t('step', { current: multiSlideoutSpecs.currentStep, max: multiSlideoutSpecs.maxSteps })}
            </LegacyStyledText>
          )}
          {typeof title === 'string' ? (
            <div className={styles.title}>
              <LegacyStyledText id={titleId} forwardedAs="h2" fontWeight={600} overflowWrap="anywhere">
                {title}
              </LegacyStyledText>
              <Btn type="button" className={styles.close_button} aria-label={t('exit')} onClick={close}>
                <Icon name="close" size="1.5rem" />
              </Btn>
            </div>
          ) : (
            <DialogTitleContext value={titleId}>{title}</DialogTitleContext>
          )}
          <Divider marginY="0" />
          <div
            ref={bodyRef}
            className={styles.body}
            style={{ padding: childrenPadding }}
            onScroll={checkScrollPosition}
          >
            {children}
          </div>
          {footer && (
            <div ref={footerRef} className={clsx(styles.footer, !isScrolledToEnd && styles.over_body)}>
              {footer}
            </div>
          )}
        </div>
      </div>
    </>
  );
}
