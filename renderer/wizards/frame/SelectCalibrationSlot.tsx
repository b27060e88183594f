/*
 * Lets the user pick one of the fixed calibration slots and then start the calibration. The choice
 * itself is held by the caller: a radio button reports its slot through `setSelectedSlot`, and the
 * new `selectedSlot` comes back as a prop.
 */
import type { ReactElement } from 'react';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { CALIBRATION_HELP_ARTICLE } from '#core/web-addresses.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { GenericWizardTile } from './GenericWizardTile.tsx';

/**
 * The type of a slot and the row of buttons both derive from this list, so a slot added here
 * appears in both.
 */
const CALIBRATION_SLOTS = ['B2', 'C2'] as const;
export type CalibrationSlot = (typeof CALIBRATION_SLOTS)[number];
export const DEFAULT_CALIBRATION_SLOT: CalibrationSlot = 'B2';

export interface SelectCalibrationSlotProps {
  header: string;
  selectedSlot: CalibrationSlot;
  setSelectedSlot: (slot: CalibrationSlot) => void;
  proceed: () => void;
}

/** Where on the deck a pipette or the gripper is calibrated. */
export function SelectCalibrationSlot({
  header,
  selectedSlot,
  setSelectedSlot,
  proceed,
}: SelectCalibrationSlotProps): ReactElement {
  const { t } = useTranslation('pipette_wizard_flows');
  // On the device's own screen the link to the help article is left out, as `getHelp` is then
  // undefined.
  const isOnDevice = useAppSelector(getIsOnDevice);
  return (
    <GenericWizardTile
      header={header}
      bodyText={CALIBRATION_SLOTS.map(slot => (
        <RadioButton
          key={slot}
          buttonLabel={slot}
          buttonValue={slot}
          isSelected={slot === selectedSlot}
          largeDesktopBorderRadius
          onChange={() => setSelectedSlot(slot)}
        />
      ))}
      getHelp={isOnDevice ? undefined : CALIBRATION_HELP_ARTICLE}
      proceed={proceed}
      proceedButtonText={t('begin_calibration')}
    />
  );
}
