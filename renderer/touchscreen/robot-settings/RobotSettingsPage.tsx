/*
 * Switches between the settings list and its pages without changing the route. One state value
 * names the open page, null meaning the list, and every page gets the same setter to move on or go
 * back. The scroll container is shared from outside, so this component also saves and restores its
 * position.
 */
import {
  type ComponentType,
  lazy,
  type ReactElement,
  startTransition,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { RobotEncryptionKeySettingOption } from '#renderer/access/touchscreen/RobotEncryptionKeySettingOption.tsx';
import { useScrollRef } from '../app/shared-scroll-ref.tsx';
import { CameraPreferences } from './camera/CameraPreferences.tsx';
import { DeviceReset } from './DeviceReset.tsx';
import { Devices } from './Devices.tsx';
import { LanguageSetting } from './LanguageSetting.tsx';
import { EthernetConnectionDetails } from './network/EthernetConnectionDetails.tsx';
import { NetworkSettings } from './network/NetworkSettings.tsx';
import { RobotSettingsWifi } from './network/RobotSettingsWifi.tsx';
import { Privacy } from './Privacy.tsx';
import { RobotSettingsList } from './RobotSettingsList.tsx';
import { RobotSystemVersion } from './RobotSystemVersion.tsx';
import type { SettingsOption, SettingsPageProps } from './settings-option.ts';
import { TouchScreenSleep } from './TouchScreenSleep.tsx';
import { TouchscreenBrightness } from './TouchscreenBrightness.tsx';
import { UpdateChannel } from './UpdateChannel.tsx';

/**
 * The Record type demands a component for each SettingsOption. FileManager is loaded when first
 * shown; `lazy` expects a default export, so the named one is wrapped. It is created once out
 * here, since a new lazy component per render would remount the page.
 */
const PAGES: Record<SettingsOption, ComponentType<SettingsPageProps>> = {
  CameraPreferences,
  DeviceReset,
  Devices,
  EthernetConnectionDetails,
  FileManager: lazy(async () => ({ default: (await import('../files/FileManager.tsx')).FileManager })),
  LanguageSetting,
  NetworkSettings,
  Privacy,
  RobotEncryptionKey: RobotEncryptionKeySettingOption,
  RobotSettingsWifi,
  RobotSystemVersion,
  TouchscreenBrightness,
  TouchscreenSleep: TouchScreenSleep,
  UpdateChannel,
};

/** The robot's settings: a list, and a page for each that needs one. */
export function RobotSettingsPage(): ReactElement {
  const [currentOption, setCurrentOption] = useState<SettingsOption | null>(null);
  const scrollRef = useScrollRef();
  // A ref, because remembering the position must not cause a render.
  const listPosition = useRef(0);

  function open(option: SettingsOption | null): void {
    // Saved only when leaving the list, and before the switch, while the list still fills the
    // container. Moving from one page to another must not overwrite it: leave the list at 640,
    // pass through two pages, and going back still scrolls to 640.
    if (currentOption === null) listPosition.current = scrollRef.current?.scrollTop ?? 0;
    // The page before stays until the code of the next one is there.
    startTransition(() => setCurrentOption(option));
  }

  // Each page begins at its top, the list where it was left.
  useLayoutEffect(() => {
    const top = currentOption === null ? listPosition.current : 0;
    scrollRef.current?.scrollTo({ top, behavior: 'instant' });
  }, [currentOption, scrollRef]);

  const Page = currentOption === null ? RobotSettingsList : PAGES[currentOption];
  return <Page setCurrentOption={open} />;
}
