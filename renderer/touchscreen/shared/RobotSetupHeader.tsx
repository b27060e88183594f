import type { ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { InlineNotification, type InlineNotificationType } from '#components/notices/InlineNotification.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import styles from './RobotSetupHeader.module.css';

export interface RobotSetupHeaderProps {
  header: string;
  /** Without it there is no way back. */
  onClickBack?: () => void;
  /** The button shows only when it has both its text and something to do. */
  buttonText?: string;
  onClickButton?: () => void;
  buttonIsDisabled?: boolean;
  /** What the button does is under way. */
  isButtonBusy?: boolean;
  inlineNotification?: { heading: string; type: InlineNotificationType };
}

/** The header of the pages that lead through the first start of a robot. */
export function RobotSetupHeader({
  header,
  onClickBack,
  buttonText,
  onClickButton,
  buttonIsDisabled = false,
  isButtonBusy = false,
  inlineNotification,
}: RobotSetupHeaderProps): ReactElement {
  return (
    <header className={styles.bar}>
      <div className={styles.side}>
        {onClickBack && (
          <Btn type="button" className={styles.back} aria-label="back-button" onClick={() => onClickBack()}>
            <Icon name="back" size="3rem" />
          </Btn>
        )}
      </div>
      <StyledText as="h1" oddStyle="level2HeaderBold" className={styles.title}>
        {header}
      </StyledText>
      <div className={styles.side}>
        {inlineNotification && <InlineNotification {...inlineNotification} hug />}
        {buttonText && onClickButton && (
          <SmallButton
            buttonText={buttonText}
            buttonCategory="rounded"
            disabled={buttonIsDisabled || isButtonBusy}
            {...(isButtonBusy && { iconName: 'qm-spinner', iconPlacement: 'startIcon' })}
            onClick={() => onClickButton()}
          />
        )}
      </div>
    </header>
  );
}
