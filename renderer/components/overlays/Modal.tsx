/*
 * Puts a title bar and padded contents into `ModalShell`, and connects one `onClose` to the bar's
 * close button and, if asked for, to clicks outside. The shell handles focus, layers and Escape.
 */
import type { ReactElement } from 'react';
import { Box } from '../primitives/Box.tsx';
import type { StyleProps } from '../primitives/style-props.ts';
import { COLORS } from '../styles/tokens.ts';
import { ModalHeader, type ModalHeaderProps } from './ModalHeader.tsx';
import { ModalShell, type ModalShellProps } from './ModalShell.tsx';

/**
 * An undefined colour means no icon in the title bar, so `info` shows the title alone.
 */
const ALERT_COLORS = { info: undefined, warning: COLORS.yellow50, error: COLORS.red50 } as const;

export interface ModalProps
  extends Omit<ModalShellProps, 'title' | 'header' | 'onOutsideClick'>,
    Pick<ModalHeaderProps, 'title' | 'titleElement1' | 'titleElement2'> {
  type?: keyof typeof ALERT_COLORS;
  headerTagElement?: ModalHeaderProps['tagElement'];
  onClose?: () => void;
  closeOnOutsideClick?: boolean;
  /**
   * Without the title bar there is no close button for Escape to press, so Escape falls to the
   * overlay and then closes only with `closeOnOutsideClick`.
   */
  hasHeader?: boolean;
  childrenPadding?: StyleProps['padding'];
}

/** The standard dialog: a title bar over its contents. */
export function Modal({
  type = 'info',
  title,
  titleElement1,
  titleElement2,
  headerTagElement,
  onClose,
  closeOnOutsideClick = false,
  hasHeader = true,
  childrenPadding = '1rem 1.5rem 1.5rem',
  width = '31.25rem',
  children,
  ...shellProps
}: ModalProps): ReactElement {
  const alertColor = ALERT_COLORS[type];
  // Drops the click event, as `onClose` takes no arguments. It stays undefined without a handler,
  // which keeps the close button away.
  const close = onClose && (() => onClose());
  return (
    <ModalShell
      {...shellProps}
      width={width}
      onOutsideClick={closeOnOutsideClick ? close : undefined}
      header={
        hasHeader && (
          <ModalHeader
            title={title}
            titleElement1={titleElement1}
            titleElement2={titleElement2}
            tagElement={headerTagElement}
            icon={alertColor && { name: 'qm-alert', size: '1.25rem', color: alertColor }}
            onClose={close}
            backgroundColor={COLORS.white}
            color={COLORS.black90}
          />
        )
      }
    >
      <Box padding={childrenPadding}>{children}</Box>
    </ModalShell>
  );
}
