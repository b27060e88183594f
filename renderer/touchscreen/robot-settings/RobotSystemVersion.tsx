/*
 * Shows the robot's software version and, when an update is available, offers it in a modal. The
 * modal opens by itself if the update is already known when the page mounts, and can be opened
 * again with a button. Accepting only navigates to the update route; the update itself is not
 * started here.
 */
import { type ReactElement, useState } from 'react';
import { useNavigate } from 'react-router';
import { ReleaseNotes } from '#components/diagrams/ReleaseNotes.tsx';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { MediumButton } from '#components/touchscreen/MediumButton.tsx';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { GIT_BRANCH, GIT_COMMIT } from '#core/build-settings.ts';
import { getLocalRobot } from '#core/robots/discovered-robots.ts';
import { getRobotApiVersion } from '#core/robots/robot-software.ts';
import { useIsOEMMode } from '#core/robots/useIsOEMMode.ts';
import { useFeatureFlag } from '#core/selectors/feature-flags.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { ROBOT_RELEASE_NOTES_URL } from '#core/web-addresses.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../chrome/ChildNavigation.tsx';
import { useLocalRobotUpdate } from '../shared/useLocalRobotUpdate.ts';
import styles from './settings.module.css';
import type { SettingsPageProps } from './settings-option.ts';
import { ValueRow } from './ValueRow.tsx';

/** The robot's software, with the way to another version where there is one. */
export function RobotSystemVersion({ setCurrentOption }: SettingsPageProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'device_details', 'app_settings', 'branded', 'shared']);
  const robot = useAppSelector(getLocalRobot);
  // Two separate values: `isUpdateAvailable` decides what is shown, while `robotUpdateInfo` fills
  // the modal and may be absent, in which case version and notes fall back to empty strings.
  const { isUpdateAvailable, robotUpdateInfo } = useLocalRobotUpdate();
  // Adds the commit and branch rows. Their values are constants from the build settings, not
  // something asked of the robot.
  const showsGitDetails = useFeatureFlag('showGitDetails');
  // `useState` reads its argument on the first render only. An update found later brings the
  // notice and the button but does not pop the modal up over what the user is doing, and after
  // "not now" the modal stays closed until the button is pressed.
  const [showModal, setShowModal] = useState(isUpdateAvailable);
  // Null when there is no local robot; the row then shows the capitalized "unknown" text.
  const version = robot && getRobotApiVersion(robot);
  return (
    <>
      <ChildNavigation
        header={t('robot_system_version')}
        onClickBack={() => setCurrentOption(null)}
        inlineNotification={
          isUpdateAvailable
            ? { type: 'alert', heading: formatText(t('app_settings:update_available'), 'capitalize') }
            : undefined
        }
      />
      <div className={styles.page}>
        <StyledText as="p" oddStyle="level4HeaderRegular" marginBottom="1rem">
          {t('branded:view_latest_release_notes_at', { url: ROBOT_RELEASE_NOTES_URL })}
        </StyledText>
        <ValueRow
          title={t('device_details:current_version')}
          value={version ?? formatText(t('shared:unknown'), 'capitalize')}
        />
        {showsGitDetails && (
          <>
            <ValueRow title={t('device_details:current_git_commit')} value={GIT_COMMIT} />
            <ValueRow title={t('device_details:current_git_branch')} value={GIT_BRANCH} />
          </>
        )}
        {isUpdateAvailable && (
          <MediumButton
            buttonText={t('view_update')}
            marginTop="1.5rem"
            width="100%"
            onClick={() => setShowModal(true)}
          />
        )}
      </div>
      {showModal && (
        <RobotSystemVersionModal
          version={robotUpdateInfo?.version ?? ''}
          releaseNotes={robotUpdateInfo?.releaseNotes ?? ''}
          setShowModal={setShowModal}
        />
      )}
    </>
  );
}

interface RobotSystemVersionModalProps {
  version: string;
  releaseNotes: string;
  /**
   * The page's own state setter; the modal calls it with false to close.
   */
  setShowModal: (isShown: boolean) => void;
}

/**
 * Mounted only while shown, so it needs no open flag. "Not now" hides it and leaves the update
 * available on the page behind. Unlike the reset dialog, it passes no handler for taps outside, so
 * the choice is made with its two buttons.
 */
function RobotSystemVersionModal({
  version,
  releaseNotes,
  setShowModal,
}: RobotSystemVersionModalProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  const navigate = useNavigate();
  // Handed on to ReleaseNotes, which gets it together with the notes' source text.
  const isOEMMode = useIsOEMMode();
  return (
    <OddModal
      modalSize="large"
      header={{ title: t('robot_system_version_available', { releaseVersion: version }) }}
      className={styles.dialog}
    >
      <InlineNotification type="neutral" heading={t('update_requires_restarting_robot')} />
      <div className={styles.release_notes}>
        <ReleaseNotes source={releaseNotes} isOEMMode={isOEMMode} />
      </div>
      <div className={styles.dialog_buttons}>
        <SmallButton buttonText={t('not_now')} buttonType="secondary" onClick={() => setShowModal(false)} />
        <SmallButton
          buttonText={t('shared:update')}
          onClick={() => void navigate('/robot-settings/update-robot')}
        />
      </div>
    </OddModal>
  );
}
