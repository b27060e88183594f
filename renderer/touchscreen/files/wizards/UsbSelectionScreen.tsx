/*
 * Asks onto which USB drive something is to be saved and hands the mount path of the answer to
 * onContinue. The drives come live from the store, so the list changes while the screen is open.
 * With no mass storage device left, a notice takes the place of the question until one is plugged
 * in.
 */
import { type ReactElement, useState } from 'react';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import { useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { GenericWizardTile } from '#renderer/wizards/frame/GenericWizardTile.tsx';
import { getUsbDriveNameFromMountPath } from './usb-drives.ts';
import { WizardNotice } from './WizardNotice.tsx';

interface UsbSelectionScreenProps {
  question: string;
  onContinue: (mountPath: string) => void;
}

/** Lets the user choose among the USB drives in the robot. */
export function UsbSelectionScreen({ question, onContinue }: UsbSelectionScreenProps): ReactElement {
  const { t } = useTranslation(['device_details', 'shared']);
  const drives = useAppSelector(state => state.shell.usbMountPaths).filter(drive => drive.isMassStorage);
  const [chosenPath, setChosenPath] = useState<string | null>(null);
  // The choice is kept as a path and looked up anew on each render. Before the first tap, or once
  // the chosen drive has been pulled, the first drive in the list counts as selected, so Continue
  // doesn't pass on a path that is gone from the store.
  const selectedDrive = drives.find(({ path }) => path === chosenPath) ?? drives[0];
  if (selectedDrive === undefined) {
    return (
      <WizardNotice
        type="neutral"
        iconName="qm-alert"
        header={t('no_usb_connected')}
        subText={t('connect_usb_to_download')}
      />
    );
  }
  return (
    <GenericWizardTile
      header={question}
      bodyText={drives.map(({ path }, index) => (
        <RadioButton
          key={path}
          buttonLabel={getUsbDriveNameFromMountPath(path) ?? t('usb_drive_number', { number: index + 1 })}
          buttonValue={path}
          id={path}
          isSelected={path === selectedDrive.path}
          onChange={() => setChosenPath(path)}
        />
      ))}
      proceedButtonText={t('shared:continue')}
      proceed={() => onContinue(selectedDrive.path)}
    />
  );
}
