/*
 * Builds a dialog with an icon heading, a body and a row of outline buttons inside `LegacyModal`.
 * Focus, Escape and the overlay are left to that frame. The heading is kept back from it and drawn
 * here instead, so that it can carry an icon and doesn't appear twice.
 */
import clsx from 'clsx';
import type { ReactElement, ReactNode } from 'react';
import type { ButtonProps } from '../buttons/Button.tsx';
import { OutlineButton } from '../buttons/OutlineButton.tsx';
import { Icon, type IconName } from '../icons/Icon.tsx';
import { useDialogTitleId } from './dialog-title.ts';
import { LegacyModal, type LegacyModalProps } from './LegacyModal.tsx';
import styles from './legacy-modals.module.css';

export interface AlertModalProps extends Omit<LegacyModalProps, 'innerRef'> {
  /** The properties of one button each; empty entries are left out. */
  buttons?: (ButtonProps | null | undefined | false)[];
  /** Null for no icon. */
  iconName?: IconName | null;
}

export function AlertModal({
  heading,
  buttons,
  contentsClassName,
  iconName = 'alert',
  children,
  ...modalProps
}: AlertModalProps): ReactElement {
  // A left-out entry still takes up its place in the list: in `[false, save]` the second button
  // has key 1, and keeps it when the first one appears. The button's own class is added to the
  // alert style rather than replacing it.
  return (
    <LegacyModal
      {...modalProps}
      contentsClassName={clsx(
        styles.alert_modal_wrapper,
        !heading && styles.no_alert_header,
        contentsClassName,
      )}
    >
      {heading && <AlertHeading iconName={iconName}>{heading}</AlertHeading>}
      <div className={styles.alert_modal_contents}>{children}</div>
      {buttons && (
        <div className={styles.alert_modal_buttons}>
          {buttons.map(
            (button, position) =>
              button && (
                <OutlineButton
                  // biome-ignore lint/suspicious/noArrayIndexKey: a button has no other identity than its place
                  key={position}
                  {...button}
                  className={clsx(styles.alert_button, button.className)}
                />
              ),
          )}
        </div>
      )}
    </LegacyModal>
  );
}

function AlertHeading({
  iconName,
  children,
}: {
  iconName: IconName | null;
  children: ReactNode;
}): ReactElement {
  // The id comes from the context that `LegacyModal` puts around its children, so this has to be a
  // component of its own: `AlertModal` itself stands outside that context.
  const titleId = useDialogTitleId();
  return (
    <div
      id={titleId}
      className={clsx(styles.alert_modal_heading, iconName === null && styles.no_icon_heading)}
    >
      {iconName && <Icon name={iconName} className={styles.alert_modal_icon} />}
      {children}
    </div>
  );
}
