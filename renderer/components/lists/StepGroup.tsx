import clsx from 'clsx';
import { type MouseEvent, type ReactElement, type ReactNode, useId } from 'react';
import { Icon } from '../icons/Icon.tsx';
import { Btn } from '../primitives/Btn.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import styles from './StepGroup.module.css';

export interface StepGroupProps {
  title: ReactNode;
  subtitle?: ReactNode;
  isExpand: boolean;
  isActive: boolean;
  /** Called for a click on the header. */
  handleClick: () => void;
  /** Stands before everything else. */
  headerPrefixIcon?: ReactNode;
  /** Stands before the title, in its line. */
  headerLeading?: ReactNode;
  headerTrailing?: ReactNode;
  titleColor?: string;
  children?: ReactNode;
}

const stopClick = (event: MouseEvent) => event.stopPropagation();

/** A group of protocol steps that opens and closes. Clicks on anything but its header stay where they are. */
export function StepGroup({
  title,
  subtitle,
  isExpand,
  isActive,
  handleClick,
  headerPrefixIcon,
  headerLeading,
  headerTrailing,
  titleColor,
  children,
}: StepGroupProps): ReactElement {
  const titleId = useId();
  const subtitleText = subtitle && (
    <StyledText desktopStyle="captionRegular" className={styles.step_group_subtitle_line}>
      {subtitle}
    </StyledText>
  );
  const titleBlock = headerLeading ? (
    <div className={styles.step_group_title_block_grid}>
      {/* biome-ignore lint/a11y: only keeps clicks from the header */}
      <div className={styles.step_group_leading} onClick={stopClick}>
        {headerLeading}
      </div>
      <StyledText
        id={titleId}
        desktopStyle="bodyDefaultSemiBold"
        color={titleColor}
        className={styles.step_group_title_line}
      >
        {title}
      </StyledText>
      {subtitleText}
    </div>
  ) : (
    <div className={styles.step_group_title_block_stacked}>
      <div className={styles.step_group_title_content}>
        <StyledText id={titleId} desktopStyle="bodyDefaultRegular" color={titleColor}>
          {title}
        </StyledText>
        {subtitleText}
      </div>
    </div>
  );

  return (
    <div className={clsx(styles.step_group_container, isActive && styles.active)}>
      {/* biome-ignore lint/a11y: the keyboard uses the button inside, whose click comes here */}
      <div className={styles.step_group_header} onClick={() => handleClick()}>
        {headerPrefixIcon ? (
          <div className={styles.step_group_header_left}>
            {/* biome-ignore lint/a11y: only keeps clicks from the header */}
            <div className={styles.step_group_prefix} onClick={stopClick}>
              {headerPrefixIcon}
            </div>
            {titleBlock}
          </div>
        ) : (
          titleBlock
        )}
        <div className={styles.step_group_header_right}>
          {headerTrailing && (
            // biome-ignore lint/a11y: only keeps clicks from the header
            <div className={styles.step_group_trailing} onClick={stopClick}>
              {headerTrailing}
            </div>
          )}
          <Btn
            type="button"
            className={styles.step_group_chevron_wrap}
            aria-expanded={isExpand}
            aria-labelledby={titleId}
          >
            <Icon name={isExpand ? 'chevron-up' : 'chevron-down'} size="1.2rem" />
          </Btn>
        </div>
      </div>
      {isExpand && (
        // biome-ignore lint/a11y: only keeps clicks from the surroundings
        <div onClick={stopClick}>{children}</div>
      )}
    </div>
  );
}
