/*
 * Lays out a bar with the way back and the title, then the buttons, then a notification. The main
 * button decides about the whole group of buttons: without its text or its handler the secondary
 * one is missing too. Props that the bar doesn't use itself go on to the surrounding box.
 */
import clsx from 'clsx';
import type { ReactElement, ReactNode } from 'react';
import { Icon, type IconName } from '#components/icons/Icon.tsx';
import { InlineNotification, type InlineNotificationType } from '#components/notices/InlineNotification.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { LayoutBox, type LayoutBoxProps } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { StyleProps } from '#components/primitives/style-props.ts';
import { SmallButton, type SmallButtonProps } from '#components/touchscreen/SmallButton.tsx';
import styles from './ChildNavigation.module.css';

export interface ChildNavigationProps extends LayoutBoxProps {
  header: ReactNode;
  /**
   * Spread after the title's own props, so whatever it sets wins over them.
   */
  headerStyleProps?: StyleProps;
  /** Without it there is no way back. */
  onClickBack?: () => void;
  /**
   * Matters only together with onClickBack, and is 'back' when left out.
   */
  backIconName?: IconName;
  /** Buttons show only when this one has both its text and something to do. */
  buttonText?: string;
  /**
   * Called without the click event, as onClickBack is, so a handler with optional parameters
   * doesn't get the event by accident.
   */
  onClickButton?: () => void;
  buttonType?: SmallButtonProps['buttonType'];
  /**
   * Follows buttonType when left out: 'primary', which is also the default type, gives 'rounded',
   * and any other type gives 'default'. A value given here wins in both cases.
   */
  buttonCategory?: SmallButtonProps['buttonCategory'];
  iconName?: IconName;
  iconPlacement?: SmallButtonProps['iconPlacement'];
  /**
   * Concerns the main button alone; the secondary one brings its own state in its props.
   */
  buttonIsDisabled?: boolean;
  ariaDisabled?: boolean;
  /** Stands before the main button. */
  secondaryButtonProps?: SmallButtonProps;
  /**
   * Shows whether or not there are buttons.
   */
  inlineNotification?: { heading: string; type: InlineNotificationType };
}

/** The header of a page inside a flow: the way back, a title and what the user can do next. */
export function ChildNavigation({
  header,
  headerStyleProps,
  onClickBack,
  backIconName = 'back',
  buttonText,
  onClickButton,
  buttonType = 'primary',
  buttonCategory = buttonType === 'primary' ? 'rounded' : 'default',
  iconName,
  iconPlacement,
  buttonIsDisabled,
  ariaDisabled = false,
  secondaryButtonProps,
  inlineNotification,
  className,
  ...containerProps
}: ChildNavigationProps): ReactElement {
  // The class name is kept apart from the other container props, so that it joins the bar's own
  // class instead of replacing it.
  return (
    <LayoutBox {...containerProps} className={clsx(styles.bar, className)}>
      <div className={styles.way_back}>
        {onClickBack && (
          <Btn
            type="button"
            className={styles.back}
            aria-label="Back to previous page"
            data-testid="ChildNavigation_Back_Button"
            onClick={() => onClickBack()}
          >
            <Icon name={backIconName} size="3rem" />
          </Btn>
        )}
        <StyledText as="h1" oddStyle="level2HeaderBold" className={styles.title} {...headerStyleProps}>
          {header}
        </StyledText>
      </div>
      {onClickButton && buttonText && (
        <div className={styles.buttons}>
          {secondaryButtonProps && (
            <SmallButton data-testid="ChildNavigation_Secondary_Button" {...secondaryButtonProps} />
          )}
          <SmallButton
            data-testid="ChildNavigation_Primary_Button"
            buttonText={buttonText}
            buttonType={buttonType}
            buttonCategory={buttonCategory}
            iconName={iconName}
            iconPlacement={iconPlacement}
            disabled={buttonIsDisabled}
            ariaDisabled={ariaDisabled}
            onClick={() => onClickButton()}
          />
        </div>
      )}
      {/* Its text wraps before the title is cut. */}
      {inlineNotification && <InlineNotification {...inlineNotification} hug flexShrink={10_000} />}
    </LayoutBox>
  );
}
