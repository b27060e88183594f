/*
 * A settings page with a single button that files a request to show the encryption key. The page
 * doesn't render the key itself: the request goes into the robot's client data, where
 * RobotEncryptionKeyDisplayProvider finds it with its next poll and opens the modal.
 */
import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '#renderer/touchscreen/chrome/ChildNavigation.tsx';
import { RobotSettingButton } from '#renderer/touchscreen/shared/RobotSettingButton.tsx';
import { useEncryptionKeyDisplayRequests } from '../useEncryptionKeyDisplayRequests.ts';

export interface RobotEncryptionKeySettingOptionProps {
  /** Gets null when the user leaves the page. */
  setCurrentOption: (option: null) => void;
}

/** Lets whoever stands at the robot see its encryption key. */
export function RobotEncryptionKeySettingOption({
  setCurrentOption,
}: RobotEncryptionKeySettingOptionProps): ReactElement {
  const { t } = useTranslation('device_settings');
  // The nonce that a request returns is dropped here, so leaving the page doesn't take the request
  // back; dismissing the modal does.
  const { requestKeyDisplay } = useEncryptionKeyDisplayRequests();
  return (
    <>
      <ChildNavigation header={t('robot_encryption_key')} onClickBack={() => setCurrentOption(null)} />
      <div style={{ padding: '7.75rem 2.5rem 2.5rem' }}>
        <RobotSettingButton settingName={t('view_robot_generated_key')} onClick={() => requestKeyDisplay()} />
      </div>
    </>
  );
}
