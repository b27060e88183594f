/*
 * Wraps dialog contents in a `ModalShell` whose size depends on whether the app runs on the
 * device, with a header that combines an optional title and an icon group. The header also carries
 * the id through which the dialog gets its name, so one of its elements holds that id with or
 * without a title.
 */
import clsx from 'clsx';
import type { ReactElement, ReactNode } from 'react';
import { Icon, type IconName } from '#components/icons/Icon.tsx';
import { useDialogTitleId } from '#components/overlays/dialog-title.ts';
import { ModalShell } from '#components/overlays/ModalShell.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import styles from './InterventionModalMolecule.module.css';

interface HeaderProps {
  titleHeading?: ReactNode;
  iconName?: IconName;
  iconHeading?: ReactNode;
  /**
   * When given, the whole icon group, heading included, becomes a button. Otherwise it is plain
   * content.
   */
  iconHeadingOnClick?: () => void;
  iconSize?: string;
}

export interface InterventionModalMoleculeProps extends HeaderProps {
  type?: 'intervention-required' | 'error';
  children: ReactNode;
}

/** The frame of what the robot needs a person for. It never closes itself: its caller stops rendering it. */
export function InterventionModalMolecule({
  type = 'intervention-required',
  children,
  ...header
}: InterventionModalMoleculeProps): ReactElement {
  const isOnDevice = useAppSelector(getIsOnDevice);
  // The height is fixed on the device only. Elsewhere it stays undefined and is left to the shell.
  return (
    <ModalShell
      className={clsx(styles.dialog, type === 'error' && styles.error)}
      width={isOnDevice ? '62rem' : '47rem'}
      height={isOnDevice ? '35.5rem' : undefined}
      header={<Header {...header} />}
    >
      <div className={styles.contents}>{children}</div>
    </ModalShell>
  );
}

function Header({
  titleHeading,
  iconName,
  iconHeading,
  iconHeadingOnClick,
  iconSize = '1rem',
}: HeaderProps): ReactElement {
  const titleId = useDialogTitleId();
  // Only undefined counts as having no title. With a title the id sits on the title element,
  // without one on the whole header, and never on both, since an id must be unique in the page.
  const hasTitle = titleHeading !== undefined;
  const iconGroup = (
    <>
      {iconName && <Icon name={iconName} size={iconSize} className={styles.icon} />}
      {iconHeading}
    </>
  );
  return (
    <div id={hasTitle ? undefined : titleId} className={clsx(styles.header, hasTitle && styles.with_title)}>
      {/* The button beside the title is no part of the dialog's name. */}
      {hasTitle && <div id={titleId}>{titleHeading}</div>}
      {iconHeadingOnClick ? (
        <Btn type="button" className={styles.icon_group} onClick={iconHeadingOnClick}>
          {iconGroup}
        </Btn>
      ) : (
        <div className={styles.icon_group}>{iconGroup}</div>
      )}
    </div>
  );
}
