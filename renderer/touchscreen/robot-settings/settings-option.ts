/** What has a page of its own within the robot's settings. */
export type SettingsOption =
  | 'CameraPreferences'
  | 'DeviceReset'
  | 'Devices'
  | 'EthernetConnectionDetails'
  | 'FileManager'
  | 'LanguageSetting'
  | 'NetworkSettings'
  | 'Privacy'
  | 'RobotEncryptionKey'
  | 'RobotSettingsWifi'
  | 'RobotSystemVersion'
  | 'TouchscreenBrightness'
  | 'TouchscreenSleep'
  | 'UpdateChannel';

export interface SettingsPageProps {
  /** Null leads back to the list. */
  setCurrentOption: (option: SettingsOption | null) => void;
}
