/*
 * Lets the user choose one of three roles and hands it over on continue. Until then the choice is
 * kept here; going back passes it along too, so the caller can keep it, while cancelling passes
 * nothing. The page works alone or, given a step, as part of a flow with a meter on top.
 */
import { type ReactElement, useState } from 'react';
import { StepMeter } from '#components/status/StepMeter.tsx';
import type { AccountType } from '#contract/robot-api/access.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ModalContentOneColSimpleButtons } from '../../runs/interventions/kit/ModalContentOneColSimpleButtons.tsx';
import { ChildNavigation } from '../chrome/ChildNavigation.tsx';
import styles from './access.module.css';
import type { FlowStep } from './TextEntryPage.tsx';

/**
 * `satisfies` checks the values against `AccountType` but keeps them literal. Each is also part of
 * a translation key: "admin" becomes "odd_admin_role".
 */
const ROLES = ['user', 'admin', 'auditor'] as const satisfies readonly AccountType[];

export interface ChooseRolePageProps {
  title: string;
  savedRole: AccountType;
  continueText: string;
  isLoading: boolean;
  onContinue: (role: AccountType) => void;
  onCancel: () => void;
  onClickBack: (role: AccountType) => void;
  step?: FlowStep;
}

export function ChooseRolePage({
  title,
  savedRole,
  continueText,
  isLoading,
  onContinue,
  onCancel,
  onClickBack,
  step,
}: ChooseRolePageProps): ReactElement {
  const { t } = useTranslation('device_settings');
  // The saved role is just the starting value: if the prop changes later, the choice stays as it
  // is until the page is mounted anew.
  const [role, setRole] = useState(savedRole);
  return (
    <form
      onSubmit={event => {
        event.preventDefault();
        // A form can be submitted without its button, so disabling that is not enough to prevent a
        // second request while one is under way.
        if (!isLoading) onContinue(role);
      }}
    >
      {step && (
        <div className={styles.step_meter}>
          <StepMeter {...step} />
        </div>
      )}
      <ChildNavigation
        header={title}
        {...(step && { top: '0.75rem' })}
        onClickBack={() => onClickBack(role)}
        buttonText={continueText}
        onClickButton={() => onContinue(role)}
        buttonIsDisabled={isLoading}
        iconName={isLoading ? 'qm-spinner' : undefined}
        iconPlacement={isLoading ? 'startIcon' : undefined}
        secondaryButtonProps={{
          buttonText: t('odd_create_user_cancel_button'),
          buttonType: 'secondary',
          buttonCategory: 'rounded',
          onClick: onCancel,
        }}
      />
      <div className={`${styles.page} ${styles.choice}`}>
        <ModalContentOneColSimpleButtons
          headline={t('odd_choose_role_headline')}
          buttons={ROLES.map(value => ({ value, label: t(`odd_${value}_role`) }))}
          initialSelected={savedRole}
          onSelect={event => setRole(event.target.value as AccountType)}
        />
      </div>
    </form>
  );
}
