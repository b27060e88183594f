/*
 * Shows which records the robot demands of its users and lets them be switched on or off. Three
 * levels of pages replace each other: the overview, the settings for notes and the entry of a
 * minimum length, each opened by a flag in the page above it. Nothing is stored here but those
 * flags; each change goes out as a patch, and the values shown come back through the settings
 * passed in.
 */
import { type ReactElement, useState } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import styles from '../access.module.css';
import { SettingsListButton, ToggleSetting } from '../SettingsListButton.tsx';
import { NumericSettingPage } from './NumericSettingPage.tsx';
import type { AccessSettingsPageProps } from './settings-page.ts';

export function AuditLogRequirements({ settings, onClickBack }: AccessSettingsPageProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'branded']);
  const [isDocumentationOpen, setIsDocumentationOpen] = useState(false);
  const { accessControlSettings, patchAccessControlSettings } = settings;
  // Both pages read the note settings through this hook, so the overview and the page behind it
  // show the same length.
  const { isRequired, lengthText } = useNoteRequirement(settings);
  // Comparing with true makes settings that are not there yet read as off.
  const isSignoffRequired = accessControlSettings?.requireSignoffForProtocolLog === true;
  const isSavingRequired = accessControlSettings?.requireLogsToBeSavedInApp === true;

  if (isDocumentationOpen) {
    return (
      <RequireDocumentationSettings settings={settings} onClickBack={() => setIsDocumentationOpen(false)} />
    );
  }
  // Each switch sends only its own field, set to the opposite of what is shown, so the other
  // settings are left out of the request.
  return (
    <>
      <ChildNavigation header={t('odd_audit_log_requirements')} onClickBack={onClickBack} />
      <div className={styles.page}>
        <SettingsListButton
          title={t('odd_require_documentation_for_robot_actions')}
          value={isRequired ? lengthText : t('off')}
          onClick={() => setIsDocumentationOpen(true)}
        />
        <ToggleSetting
          title={t('odd_require_signoff_for_protocol_log')}
          value={isSignoffRequired}
          onClick={() =>
            void patchAccessControlSettings({ requireSignoffForProtocolLog: !isSignoffRequired })
          }
        />
        <ToggleSetting
          title={t('branded:require_logs_to_be_saved_in_app')}
          detail={t('odd_require_logs_to_be_saved_in_app_description')}
          value={isSavingRequired}
          onClick={() => void patchAccessControlSettings({ requireLogsToBeSavedInApp: !isSavingRequired })}
        />
      </div>
    </>
  );
}

function RequireDocumentationSettings({ settings, onClickBack }: AccessSettingsPageProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const [isEntryOpen, setIsEntryOpen] = useState(false);
  const { isRequired, length, lengthText } = useNoteRequirement(settings);

  // No bounds are given, so the entry page applies its default ones, which are those for the
  // length of a reason.
  if (isEntryOpen) {
    return (
      <NumericSettingPage
        title={t('odd_minimum_length_for_documentation')}
        description={t('odd_minimum_length_for_documentation_description')}
        label={t('odd_number_of_characters')}
        value={length}
        onBack={minLengthOfReasonForInteraction => {
          // The parameter bears the name of the setting because it becomes the key in the patch;
          // renaming it would send a different field. The request is not awaited, and the entry
          // closes at once.
          void settings.patchAuditSettings({ minLengthOfReasonForInteraction });
          setIsEntryOpen(false);
        }}
      />
    );
  }
  // The minimum length can be reached only while notes are required. Switching them off hides the
  // row but sends no change to the length.
  return (
    <>
      <ChildNavigation header={t('odd_require_documentation_for_robot_actions')} onClickBack={onClickBack} />
      <div className={styles.page}>
        <ToggleSetting
          title={t('odd_require_documentation_for_robot_actions')}
          value={isRequired}
          onClick={() => void settings.patchAuditSettings({ requireReasonForInteraction: !isRequired })}
        />
        {isRequired && (
          <>
            <StyledText as="h2" oddStyle="level4HeaderBold" className={styles.heading}>
              {t('odd_preferences')}
            </StyledText>
            <SettingsListButton
              title={t('odd_minimum_length_for_documentation_description')}
              value={lengthText}
              onClick={() => setIsEntryOpen(true)}
            />
          </>
        )}
      </div>
    </>
  );
}

/**
 * Puts the note settings into the form that the pages show. A length that is missing or 0 becomes
 * 1, giving the singular text; 20 would give the plural. The length is worked out even when no
 * note is required, so callers have to look at isRequired first.
 */
function useNoteRequirement({ auditSettings }: AccessSettingsPageProps['settings']) {
  const { t } = useTranslation('device_settings');
  // No note is ever empty.
  const length = Math.max(auditSettings?.minLengthOfReasonForInteraction ?? 1, 1);
  return {
    isRequired: auditSettings?.requireReasonForInteraction === true,
    length,
    lengthText: `${length} ${t(length > 1 ? 'odd_characters' : 'odd_character')}`,
  };
}
