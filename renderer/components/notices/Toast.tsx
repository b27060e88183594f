/*
 * Shows a notice that closes by its timer, a click or the caller's `exitNow`. All these ways lead
 * into one `close` function, which starts the exit animation and reports to the caller 450 ms
 * later. The toast doesn't remove itself; the caller does so on `onClose`. Desktop and touchscreen
 * share this logic and differ in classes, heading and the form of the close button.
 */
import clsx from 'clsx';
import { type ReactElement, useEffect, useEffectEvent, useRef, useState } from 'react';
import { formatText, getPeriod } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { Icon, type IconName } from '../icons/Icon.tsx';
import { truncateString } from '../pointer/truncate-string.ts';
import { Btn } from '../primitives/Btn.tsx';
import { LayoutBox, type LayoutBoxProps } from '../primitives/LayoutBox.tsx';
import { REPORT_DELAY } from './closing.ts';
import { NoticeCloseButton } from './NoticeCloseButton.tsx';
import styles from './Toast.module.css';

/**
 * The keys serve as class names in the stylesheet and as the allowed values of `type`; an `icon`
 * given by the caller replaces the icon's name but not the colours.
 */
export const TOAST_TYPES = {
  success: 'qm-check',
  warning: 'qm-alert',
  error: 'qm-alert',
  info: 'information',
} as const satisfies Record<string, IconName>;

export type ToastType = keyof typeof TOAST_TYPES;

const DEFAULT_DURATION = 7000;

export interface ToastProps extends LayoutBoxProps {
  type: ToastType;
  message: string;
  heading?: string;
  icon?: { name: IconName; spin?: boolean };
  /** Brings a button that closes the toast. */
  buttonText?: string;
  closeButton?: boolean;
  linkText?: string;
  onLinkClick?: () => void;
  /** Called once, when the toast has gone from sight. */
  onClose?: () => void;
  /** Milliseconds. */
  duration?: number;
  disableTimeout?: boolean;
  /** Closes the toast at once, also one without a time limit. */
  exitNow?: boolean;
  /** A desktop window or the touchscreen ("odd"). */
  displayType: 'desktop' | 'odd';
}

/** A notice at the window's edge that goes by itself. */
export function Toast({
  type,
  message,
  heading = '',
  icon,
  buttonText,
  closeButton = false,
  linkText,
  onLinkClick,
  onClose,
  duration = DEFAULT_DURATION,
  disableTimeout = false,
  exitNow = false,
  displayType,
  className,
  ...rest
}: ToastProps): ReactElement {
  const { t } = useTranslation('shared');
  // A toast that is first rendered with `exitNow` starts in its leaving state and never plays the
  // entrance.
  const [isLeaving, setIsLeaving] = useState(exitNow);
  // A ref, because it changes at once while state waits for the next render. One click on a link
  // can call `close` twice, from the button and then from the toast around it, and the second call
  // must see the mark.
  const isClosing = useRef(false);
  const pendingReport = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isOnDevice = displayType === 'odd';
  // With both a link and a close button, a click elsewhere on the toast does nothing; otherwise
  // the whole toast is a target for closing.
  const hasOwnControls = closeButton && !!linkText;
  // The caller's text wins. Without it, `closeButton` becomes a text button on the touchscreen and
  // a cross on the desktop.
  const closeText =
    buttonText ?? (isOnDevice && closeButton ? formatText(t('close'), 'capitalize') : undefined);

  // Effect events see the props of the latest render, so a caller may pass a new `onClose` each
  // time without restarting the countdown.
  const reportClosed = useEffectEvent(() => onClose?.());
  const closeByTimer = useEffectEvent(close);

  useEffect(() => {
    // `exitNow` outranks `disableTimeout`: a toast without a limit still closes, after 0 ms
    // instead of its duration.
    if (disableTimeout && !exitNow) return;
    const timer = setTimeout(() => closeByTimer(), exitNow ? 0 : duration);
    return () => clearTimeout(timer);
  }, [exitNow, disableTimeout, duration]);

  // A toast removed during its exit must not report any more, so the waiting call is dropped.
  useEffect(() => () => clearTimeout(pendingReport.current), []);

  function close(): void {
    if (isClosing.current) return;
    isClosing.current = true;
    setIsLeaving(true);
    pendingReport.current = setTimeout(() => reportClosed(), REPORT_DELAY);
  }

  return (
    <LayoutBox
      role={type === 'error' ? 'alert' : 'status'}
      data-testid={`Toast_${type}`}
      {...rest}
      className={clsx(
        styles.toast,
        styles[type],
        styles[displayType],
        isLeaving ? styles.leaving : !(isOnDevice && exitNow) && styles.entering,
        !isOnDevice && heading && styles.with_heading,
        className,
      )}
      onClick={hasOwnControls ? undefined : close}
    >
      <div className={styles.notice}>
        <Icon
          name={icon?.name ?? TOAST_TYPES[type]}
          spin={icon?.spin ?? false}
          className={styles.icon}
          aria-label={`icon_${type}`}
        />
        <div className={styles.texts}>
          {heading && (
            <span className={styles.heading}>
              {isOnDevice ? toSentence(truncateString(heading, 45, 40)) : heading}
            </span>
          )}
          <span className={styles.message}>{message}</span>
        </div>
      </div>
      <div className={styles.controls}>
        {linkText && (
          <Btn
            type="button"
            className={styles.link}
            onClick={() => {
              // The caller's handler runs before the closing starts, and the toast closes even
              // when there is none.
              onLinkClick?.();
              close();
            }}
          >
            {linkText}
          </Btn>
        )}
        {closeText && (
          <Btn type="button" className={styles.text_button} onClick={close}>
            {closeText}
          </Btn>
        )}
        {!isOnDevice && closeButton && !buttonText && <NoticeCloseButton onClick={close} />}
      </div>
    </LayoutBox>
  );
}

/** On the touchscreen the message follows in the same line. */
function toSentence(text: string): string {
  // The heading arrives already shortened, so the period is chosen for the end that is really
  // shown.
  return `${text}${getPeriod(text)}`;
}
