/*
 * Lays out wizard screens that consist of a result or a warning with buttons, and the screen shown
 * while work is in progress. `SimpleWizardBody` splits its props: the named ones go to the
 * content, the rest lay out the container around it. The in-progress variant uses the same
 * container, so a wizard can switch between movement and result without a change of frame. Nothing
 * here holds state: what is shown follows from the props alone.
 */
import clsx from 'clsx';
import type { CSSProperties, ReactElement, ReactNode } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { LayoutBox, type LayoutBoxProps } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { SuccessPicture } from '#components/scenes/pictures/ObjectPictures.tsx';
import { Skeleton } from '#components/status/Skeleton.tsx';
import { QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { InProgressModal, type InProgressModalProps } from './InProgressModal.tsx';
import styles from './wizard-screens.module.css';

/**
 * Shared by both placeholders, and equal to the desktop width that `WizardFrame` sets.
 */
const SKELETON_BACKGROUND_SIZE = '47rem';

interface ContentProps {
  /**
   * A plain string also serves as the key of the button row. Any other node gives the row no key,
   * so two such results in succession keep the same button elements.
   */
  header: ReactNode;
  subHeader?: ReactNode;
  /** Of the alert that stands where nothing has succeeded. */
  iconColor: string;
  /**
   * Chooses between the picture and the alert icon, and with it the class of the header. It has no
   * effect while `isPending` is true.
   */
  isSuccess: boolean;
  /** The result isn't known yet. */
  isPending?: boolean;
  robotType?: RobotType;
  /** The buttons. */
  children?: ReactNode;
  /** How the touchscreen places them. */
  justifyContentForOddButton?: CSSProperties['justifyContent'];
}

/**
 * Where both sides have a prop of the same name, such as `children`, the one from `ContentProps`
 * counts.
 */
export interface SimpleWizardBodyProps extends ContentProps, Omit<LayoutBoxProps, keyof ContentProps> {}

/** How something ended, or what the user must know now, with the buttons that lead on. */
export function SimpleWizardBody({
  header,
  subHeader,
  iconColor,
  isSuccess,
  isPending,
  robotType,
  children,
  justifyContentForOddButton,
  ...container
}: SimpleWizardBodyProps): ReactElement {
  return (
    <SimpleWizardBodyContainer {...container}>
      <SimpleWizardBodyContent
        {...{ header, subHeader, iconColor, isSuccess, isPending, robotType, justifyContentForOddButton }}
      >
        {children}
      </SimpleWizardBodyContent>
    </SimpleWizardBodyContainer>
  );
}

/** Keeps all screens of a wizard at one height. */
export function SimpleWizardBodyContainer({ className, ...props }: LayoutBoxProps): ReactElement {
  // `className` is merged after the spread, so a caller's class adds to the shared one and can't
  // displace it.
  return <LayoutBox {...props} className={clsx(styles.body_container, className)} />;
}

/**
 * While the result is pending, placeholders replace the icon, the header and the sub-header, but
 * the buttons below are still rendered. A caller who wants none then must pass no children.
 */
export function SimpleWizardBodyContent({
  header,
  subHeader,
  iconColor,
  isSuccess,
  isPending = false,
  robotType = QM3_ROBOT_TYPE,
  children,
  justifyContentForOddButton,
}: ContentProps): ReactElement {
  // Applies to the success picture only. Without a `robotType` it is 250 by 208.
  const pictureSize =
    robotType === QM3_ROBOT_TYPE ? { width: 250, height: 208 } : { width: 160, height: 120 };
  return (
    <>
      {isPending ? (
        <div className={styles.result}>
          <Skeleton width="6.25rem" height="6.25rem" backgroundSize={SKELETON_BACKGROUND_SIZE} />
          <Skeleton width="18rem" height="1.125rem" backgroundSize={SKELETON_BACKGROUND_SIZE} />
        </div>
      ) : (
        <div className={styles.result}>
          {isSuccess ? (
            <SuccessPicture {...pictureSize} />
          ) : (
            <Icon name="qm-alert" color={iconColor} className={styles.alert_icon} aria-label="qm-alert" />
          )}
          <StyledText
            as="h2"
            desktopStyle="headingSmallBold"
            oddStyle="level3HeaderBold"
            className={isSuccess ? styles.result_header : styles.alert_header}
          >
            {header}
          </StyledText>
          <StyledText
            as="div"
            desktopStyle="bodyDefaultRegular"
            oddStyle="level4HeaderRegular"
            className={styles.sub_header}
          >
            {subHeader}
          </StyledText>
        </div>
      )}
      <div
        // A new result has buttons of its own: the focus then begins with what it says.
        key={typeof header === 'string' ? header : undefined}
        className={styles.result_buttons}
        style={{ '--touch-justify': justifyContentForOddButton } as CSSProperties}
      >
        {children}
      </div>
    </>
  );
}

/**
 * The named props go to the modal and the rest to the container, as in `SimpleWizardBody`.
 */
export function SimpleWizardInProgressBody({
  alternativeSpinner,
  description,
  body,
  children,
  ...container
}: InProgressModalProps & Omit<LayoutBoxProps, keyof InProgressModalProps>): ReactElement {
  return (
    <SimpleWizardBodyContainer {...container}>
      <InProgressModal {...{ alternativeSpinner, description, body }}>{children}</InProgressModal>
    </SimpleWizardBodyContainer>
  );
}
