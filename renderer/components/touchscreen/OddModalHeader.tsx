/*
 * Draws a dialog's top row with an optional icon and tag, the heading and an exit button. The
 * heading takes its id from the context that `OddModal` fills, and that id is what the dialog's
 * `aria-labelledby` points to.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Tag } from '../choices/Tag.tsx';
import { Icon, type IconName } from '../icons/Icon.tsx';
import { useDialogTitleId } from '../overlays/dialog-title.ts';
import { Btn } from '../primitives/Btn.tsx';
import { LayoutBox, type LayoutBoxProps } from '../primitives/LayoutBox.tsx';
import styles from './OddModal.module.css';

/**
 * Both names are taken over from the box: `title` is the heading's text here instead of the HTML
 * tooltip, and `onClick` belongs to the exit button, not to the whole row.
 */
export interface OddModalHeaderProps extends Omit<LayoutBoxProps, 'title' | 'onClick'> {
  title: string;
  /** The exit icon shows only if there is something for it to do. */
  hasExitIcon?: boolean;
  /** The icon shows only together with its colour. */
  iconName?: IconName;
  iconColor?: string;
  /**
   * An empty text shows no tag.
   */
  tagText?: string;
  /** Called by the exit icon. */
  onClick?: () => void;
}

export function OddModalHeader({
  title,
  hasExitIcon = false,
  iconName,
  iconColor,
  tagText,
  onClick,
  className,
  ...rest
}: OddModalHeaderProps): ReactElement {
  const titleId = useDialogTitleId();
  // The exit button calls `onClick` without the click event.
  return (
    <LayoutBox {...rest} className={clsx(styles.header, className)}>
      <div className={styles.title_group}>
        {iconName && iconColor && (
          <Icon
            name={iconName}
            color={iconColor}
            className={styles.title_icon}
            aria-label={`icon_${iconName}`}
          />
        )}
        {tagText && <Tag type="default" text={tagText} />}
        <h2 id={titleId} className={styles.title}>
          {title}
        </h2>
      </div>
      {hasExitIcon && onClick && (
        <Btn type="button" className={styles.exit} aria-label="closeIcon" onClick={() => onClick()}>
          <Icon name="qm-close" size="3.5rem" />
        </Btn>
      )}
    </LayoutBox>
  );
}
