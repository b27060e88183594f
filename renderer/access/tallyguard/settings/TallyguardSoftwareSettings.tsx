/*
 * Builds the accordion in which administrators set login, audit and run record rules. One hook
 * supplies three settings objects with a patch function for each; a control reads its value from
 * one of the objects and sends a change back as a patch of the field concerned. The two helpers
 * inside the component build toggles for login and run record settings, while numbers go through
 * input fields with fixed bounds. Password expiry is the exception: its switch also keeps a state
 * of its own, since turning it on stores nothing until a number of days is saved.
 */
import { type ReactElement, type ReactNode, useState } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { AccessControlSettings, AuthSettings } from '#contract/robot-api/access.ts';
import {
  IDLE_LOGOUT_MINUTES_BOUNDS,
  MAX_LOGIN_ATTEMPTS_BOUNDS,
  PASSWORD_RESET_DAYS_BOUNDS,
  REASON_MIN_LENGTH_BOUNDS,
  toAuthSettingsPatch,
  toDisplaySettingValue,
} from '#core/access/access-settings.ts';
import { useAccessSettings } from '#core/access/useAccessSettings.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import settingStyles from '#core/settings/settings.module.css';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { Accordion } from '../Accordion.tsx';
import { InputSetting } from './InputSetting.tsx';
import { PasswordComplexity } from './PasswordComplexity.tsx';
import { TallyguardToggleField } from './TallyguardToggleField.tsx';

/** What administrators demand of everyone who uses the page's robot. */
export function TallyguardSoftwareSettings(): ReactElement {
  const { t } = useTranslation(['device_settings', 'branded']);
  // The toggles below discard the promise of their patch, so this handler is the one place here
  // where a failed change is dealt with.
  const settings = useAccessSettings({ onError: useFailureToast() });
  const { authSettings, auditSettings, accessControlSettings } = settings;
  const { patchAuthSettings, patchAuditSettings, patchAccessControlSettings } = settings;

  // A plain function called while rendering, not a component: it must not use hooks. The setting's
  // name doubles as label and React key.
  function authToggle(key: AdminLoginSetting, title: string): ReactElement {
    // Comparing with true makes settings that are still undefined count as off.
    const isOn = authSettings?.[key] === true;
    // The computed key yields a patch of one field, such as { requireAdminCredsForSignoffProtocol:
    // true } when the switch was off. The new value is the opposite of what was last rendered.
    const toggle = () => void patchAuthSettings({ [key]: !isOn });
    return <TallyguardToggleField key={key} label={key} title={title} isOn={isOn} onToggle={toggle} />;
  }

  // Works like authToggle, but reads and patches the access control settings. Any boolean key of
  // theirs fits, and a description can be added.
  function runToggle(key: keyof AccessControlSettings, title: string, description?: string): ReactElement {
    const isOn = accessControlSettings?.[key] === true;
    const toggle = () => void patchAccessControlSettings({ [key]: !isOn });
    return <TallyguardToggleField label={key} {...{ title, description, isOn }} onToggle={toggle} />;
  }

  // The idle time passes through a pair of conversions, one for showing and one for saving, which
  // have to stay in step; the number of login attempts and the minimum length go through
  // unchanged. The field for the minimum length is a child of its toggle and so appears only while
  // a reason is required.
  return (
    <Accordion id="tallyguard-software-settings" title={t('desktop_tallyguard_software_settings')}>
      <TallyguardSettingsSection title={t('desktop_login_and_security')}>
        <InputSetting
          label={t('desktop_maximum_login_attempts_before_account_deactivation')}
          units={t('desktop_logins')}
          bounds={MAX_LOGIN_ATTEMPTS_BOUNDS}
          value={authSettings?.maxNumberOfLoginAttempts ?? null}
          onSave={maxNumberOfLoginAttempts => patchAuthSettings({ maxNumberOfLoginAttempts })}
        />
        <PasswordReset {...{ authSettings, patchAuthSettings }} />
        <PasswordComplexity {...{ authSettings, patchAuthSettings }} />
        <InputSetting
          label={t('desktop_auto_logout_inactivity_length')}
          units={t('desktop_minutes')}
          bounds={IDLE_LOGOUT_MINUTES_BOUNDS}
          value={toDisplaySettingValue('idleLogout', authSettings)}
          onSave={minutes => patchAuthSettings(toAuthSettingsPatch('idleLogout', minutes))}
        />
      </TallyguardSettingsSection>
      <TallyguardSettingsSection title={t('desktop_actions_requiring_admin_credentials')}>
        {authToggle(
          'requireAdminCredsWhenUpdatingRobotSoftware',
          t('desktop_require_admin_credentials_to_update_robots'),
        )}
        {authToggle(
          'requireAdminCredsWhenSendingProtocolToRobot',
          t('desktop_require_admin_credentials_to_send_protocols'),
        )}
        {authToggle(
          'requireAdminCredsForSignoffProtocol',
          t('desktop_require_admin_credentials_to_sign_protocol_run_records'),
        )}
      </TallyguardSettingsSection>
      <TallyguardSettingsSection title={t('desktop_audit_log_requirements')}>
        <TallyguardToggleField
          label="requireReasonForInteraction"
          title={t('desktop_require_documentation_for_robot_actions')}
          isOn={auditSettings?.requireReasonForInteraction === true}
          onToggle={() =>
            void patchAuditSettings({
              requireReasonForInteraction: !auditSettings?.requireReasonForInteraction,
            })
          }
        >
          <InputSetting
            label={t('desktop_minimum_length_for_documentation_for_robot_actions')}
            units={t('desktop_characters')}
            bounds={REASON_MIN_LENGTH_BOUNDS}
            value={auditSettings?.minLengthOfReasonForInteraction ?? null}
            onSave={length => patchAuditSettings({ minLengthOfReasonForInteraction: length })}
          />
        </TallyguardToggleField>
        {runToggle('requireSignoffForProtocolLog', t('desktop_require_signoff_for_protocol_log'))}
        {runToggle(
          'requireLogsToBeSavedInApp',
          t('branded:require_logs_to_be_saved_in_app'),
          t('desktop_require_logs_to_be_saved_in_app_description'),
        )}
      </TallyguardSettingsSection>
      <TallyguardSettingsSection title={t('desktop_robot_storage')}>
        {runToggle('deleteOverMaxOnDiskProtocols', t('desktop_automatically_delete_protocol_run_logs'))}
      </TallyguardSettingsSection>
    </Accordion>
  );
}

/**
 * Picks the keys by their prefix: requireAdminCredsForSignoffProtocol fits,
 * maxNumberOfLoginAttempts doesn't. A mistyped name in a call of authToggle thus fails to compile.
 */
type AdminLoginSetting = Extract<keyof AuthSettings, `requireAdmin${string}`>;

function TallyguardSettingsSection({
  title,
  children,
}: {
  title: string;
  children: ReactNode;
}): ReactElement {
  return (
    <section className={settingStyles.group}>
      <StyledText as="h3" desktopStyle="bodyDefaultSemiBold">
        {title}
      </StyledText>
      {children}
    </section>
  );
}

/** The rule is on while it has a number of days, so switching it on only asks for one. */
function PasswordReset({
  authSettings,
  patchAuthSettings,
}: Pick<ReturnType<typeof useAccessSettings>, 'authSettings' | 'patchAuthSettings'>): ReactElement {
  const { t } = useTranslation('device_settings');
  // True from switching the rule on until it is switched off again. It is local to this component:
  // nothing has been sent to the robot while it alone keeps the switch on.
  const [isOpened, setIsOpened] = useState(false);
  // Null, undefined and 0 all mean that there is no rule.
  const isStored = Boolean(authSettings?.passwordResetTime);

  // Three cases: from off, the field opens and nothing is sent; opened without a stored number, it
  // just closes; with a stored number, the rule is removed from the robot.
  function toggle(): void {
    // Has to become false when a number is stored. After opening and saving, both flags are true,
    // and a leftover isOpened would keep the switch on once the number is gone.
    setIsOpened(!isStored && !isOpened);
    if (isStored) void patchAuthSettings({ passwordResetTime: null });
  }

  // The value uses || rather than ??, so that a 0 becomes null as well, in line with isStored, and
  // the field doesn't offer 0 days as a stored number.
  return (
    <TallyguardToggleField
      label="passwordResetEnabled"
      title={t('desktop_require_password_change_after_time')}
      isOn={isStored || isOpened}
      onToggle={toggle}
    >
      <InputSetting
        label={t('desktop_length_of_time')}
        units={t('desktop_days')}
        bounds={PASSWORD_RESET_DAYS_BOUNDS}
        value={toDisplaySettingValue('passwordResetTime', authSettings) || null}
        onSave={days => patchAuthSettings(toAuthSettingsPatch('passwordResetTime', days))}
      />
    </TallyguardToggleField>
  );
}
