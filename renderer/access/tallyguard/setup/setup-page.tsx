/*
 * Holds what the wizard's pages share: the shape of the form, the props that each page receives, a
 * frame with heading, content and buttons, and a list for showing logins. The frame is a form
 * element, so a page supplies its buttons and one onSubmit, and decides there whether to move on.
 */
import type { ReactElement, ReactNode } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { desktopTextClass } from '#components/styles/text-styles.ts';
import styles from '../tallyguard.module.css';
import type { TallyguardSetup } from './enable-tallyguard.ts';

/** All that the user enters on the pages. It stays while the wizard is open. */
export interface TallyguardSetupForm {
  /**
   * Compared on the first page and not part of the accounts sent to the robot.
   */
  servicePIN: string;
  adminUsername: string;
  adminLegalName: string;
  password: string;
  /**
   * Serves just for the comparison with password.
   */
  confirmPassword: string;
}

export interface SetupPageProps {
  robotName: string;
  /**
   * The same object on each page, as it remembers earlier tries.
   */
  setup: TallyguardSetup;
  servicePassword: string;
  recoveryPassword: string;
  onBack: () => void;
  onNext: () => void;
}

export interface SetupPageFrameProps {
  /** Above the heading. */
  notice?: ReactNode;
  heading: string;
  description: ReactNode;
  children: ReactNode;
  buttons: ReactNode;
  /** Is called by the button of the type "submit", and by Enter. */
  onSubmit: () => void;
}

export function SetupPageFrame({
  notice,
  heading,
  description,
  children,
  buttons,
  onSubmit,
}: SetupPageFrameProps): ReactElement {
  // noValidate turns off the browser's own checks and bubbles, leaving messages to the fields.
  // Since the buttons sit inside the form, one that shouldn't submit needs the type "button".
  return (
    <form
      className={styles.setup_page}
      noValidate
      onSubmit={event => {
        // Without this the browser would submit the form itself and load a new page, which would
        // end the wizard.
        event.preventDefault();
        onSubmit();
      }}
    >
      {notice}
      <div>
        <StyledText as="h2" desktopStyle="headingSmallBold">
          {heading}
        </StyledText>
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {description}
        </StyledText>
      </div>
      {children}
      <div className={styles.setup_buttons}>{buttons}</div>
    </form>
  );
}

/** What the user has to write down. */
export function AccountRows({ rows }: { rows: ReadonlyArray<[label: string, value: string]> }): ReactElement {
  // Labels serve as keys and so must differ within one list.
  return (
    <dl className={styles.secret}>
      {rows.map(([label, value]) => (
        <div key={label} className={styles.account_row}>
          <dt className={desktopTextClass('bodyDefaultSemiBold')}>{label}</dt>
          <dd className={desktopTextClass('bodyDefaultRegular')}>{value}</dd>
        </div>
      ))}
    </dl>
  );
}
