/*
 * Provides the wizard's message screens: a common layout with heading, content and footer, and on
 * top of it the exit confirmation, the open door notice and the fatal error. They hold no state;
 * whoever renders them decides when they appear, and each button just calls the callback it was
 * given. The fatal error exists both as bare content for use inside a wizard and with a frame of
 * its own.
 */
import type { ReactElement, ReactNode } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { SUPPORT_EMAIL } from '#core/web-addresses.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { WizardButton } from '#renderer/wizards/frame/WizardButton.tsx';
import { WizardFrame } from '#renderer/wizards/frame/WizardFrame.tsx';
import styles from './screens.module.css';

interface QuestionProps {
  header: string;
  /**
   * Puts the alert icon above the heading. It is off by default, so an ordinary question has to do
   * nothing to stay plain.
   */
  isAlert?: boolean;
  children?: ReactNode;
  /**
   * Required because the layout has no buttons of its own; whatever way on the user has must come
   * in here.
   */
  footer: ReactNode;
}

/** In the middle of the wizard. */
export function Question({ header, isAlert = false, children, footer }: QuestionProps): ReactElement {
  return (
    <div className={styles.tile}>
      <div className={styles.message}>
        {isAlert && <Icon name="qm-alert" size="2.5rem" className={styles.alert} aria-label="alert" />}
        <StyledText as="h1" desktopStyle="headingSmallBold">
          {header}
        </StyledText>
        {children}
      </div>
      <div className={styles.footer}>{footer}</div>
    </div>
  );
}

/**
 * Showing this ends nothing yet: the check goes on existing until onConfirmExit is called.
 */
export function ExitConfirmation({
  onGoBack,
  onConfirmExit,
}: {
  /** Without it there is no way back any more. */
  onGoBack?: () => void;
  onConfirmExit: () => void;
}): ReactElement {
  const { t } = useTranslation(['labware_position_check', 'shared']);
  return (
    <Question
      isAlert
      header={t('exit_screen_title')}
      footer={
        <>
          {onGoBack && <WizardButton look="secondary" text={t('shared:go_back')} onClick={onGoBack} />}
          <WizardButton look="warning" text={t('shared:exit')} onClick={onConfirmExit} />
        </>
      }
    >
      <StyledText as="p" desktopStyle="bodyDefaultRegular">
        {t('exit_screen_subtitle')}
      </StyledText>
    </Question>
  );
}

/**
 * The screen doesn't watch the door. Closing it changes nothing here until the user presses the
 * button, and a door that is still open has to be reported again by whoever handles onRetry.
 */
export function DoorOpen({ onRetry }: { onRetry: () => void }): ReactElement {
  const { t } = useTranslation('labware_position_check');
  return (
    <Question
      isAlert
      header={t('door_is_open')}
      footer={<WizardButton text={t('try_again')} onClick={onRetry} />}
    >
      <StyledText as="p" desktopStyle="bodyDefaultRegular">
        {t('close_door_and_try_again')}
      </StyledText>
    </Question>
  );
}

interface FatalErrorProps {
  /**
   * Put on the screen as it stands, untranslated, in a read-only field from which the user can
   * select and copy it.
   */
  errorMessage: string;
  onClose: () => void;
}

/** The check can only be left. */
export function FatalError({ errorMessage, onClose }: FatalErrorProps): ReactElement {
  // Keys without a prefix belong to the first namespace; those of the other two carry theirs, as
  // in shared:exit.
  const { t } = useTranslation(['labware_position_check', 'shared', 'branded']);
  return (
    <Question
      isAlert
      header={formatText(t('shared:something_went_wrong'), 'capitalize')}
      footer={<WizardButton text={t('shared:exit')} onClick={onClose} />}
    >
      <StyledText as="p" desktopStyle="bodyDefaultRegular">
        {t('exit_screen_subtitle')}
      </StyledText>
      <StyledText as="p" desktopStyle="bodyDefaultRegular">
        {t('branded:help_us_improve_send_error_report', { support_email: SUPPORT_EMAIL })}
      </StyledText>
      <textarea
        readOnly
        spellCheck={false}
        aria-label={t('shared:something_went_wrong')}
        className={styles.error}
        value={errorMessage}
      />
    </Question>
  );
}

/**
 * Stands by itself where no wizard frame surrounds the message. The frame's exit and the button
 * inside run the same onClose, so both ways out have the same effect.
 */
export function FatalErrorModal({ errorMessage, onClose }: FatalErrorProps): ReactElement {
  const { t } = useTranslation('labware_position_check');
  return (
    <WizardFrame title={t('labware_position_check_title')} onExit={onClose}>
      <FatalError errorMessage={errorMessage} onClose={onClose} />
    </WizardFrame>
  );
}
