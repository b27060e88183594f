/*
 * Covers the screen with a modal that says which door has to be closed before the run can go on.
 * It offers no button and keeps no state: it goes when the parent stops rendering it.
 */
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import {
  MODULE_LOCATION_NOT_CONFIGURED,
  useWizardDoorStatus,
} from '#renderer/wizards/frame/useWizardDoorStatus.ts';
import { OddInfoScreen } from '../chrome/OddInfoScreen.tsx';

/** Which door the run waits for. */
export function OpenDoorOverlay({ robotName }: { robotName: string }): ReactElement {
  const { t } = useTranslation('run_details');
  const { moduleDoorLocation } = useWizardDoorStatus(robotName);

  function getTexts(): [heading: string, text: string] {
    // Null means that no module door is reported, so the general door text applies.
    if (moduleDoorLocation === null) return [t('door_is_open'), t('close_door_to_resume_run')];
    const text = t('close_stacker_to_resume_generic');
    // This value is a marker, not a place. It has to be caught before the last case, which would
    // print it as a location.
    return moduleDoorLocation === MODULE_LOCATION_NOT_CONFIGURED
      ? [t('unconfigured_stacker_door_is_open'), text]
      : [t('stacker_door_is_open', { module_door_location: moduleDoorLocation }), text];
  }
  const [heading, text] = getTexts();
  return (
    <OddModal>
      <OddInfoScreen
        type="neutral"
        header={heading}
        subText={<StyledText textAlign="center">{text}</StyledText>}
      />
    </OddModal>
  );
}
