import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { MissingHardware } from '#renderer/run-setup/readiness/required-hardware.ts';

/** What a protocol lacks on this robot, in a few words. The gripper and the deck's fixtures aren't counted. */
export function useHardwareStatusText(
  missingProtocolHardware: MissingHardware['missingProtocolHardware'],
  conflictedSlots: MissingHardware['conflictedSlots'],
): string {
  const { t } = useTranslation(['device_details', 'protocol_setup']);
  const count = (type: 'pipette' | 'module') =>
    missingProtocolHardware.filter(({ hardwareType }) => hardwareType === type).length;
  const pipettes = count('pipette');
  const modules = count('module');

  // Something else can also stand in a slot where the protocol only puts labware.
  const hasConflict =
    conflictedSlots.length > 0 ||
    missingProtocolHardware.some(item => 'hasSlotConflict' in item && item.hasSlotConflict);

  function getText(): string {
    if (hasConflict) return t('location_conflicts');
    if (pipettes > 0 && modules > 0) return t('missing_hardware');
    if (pipettes > 0) return t('protocol_setup:missing_pipettes', { count: pipettes });
    if (modules > 1) return t('missing_module_plural', { count: modules });
    if (modules === 1) return t('missing_module', { num: 1 });
    return t('ready_to_run');
  }
  return formatText(getText(), 'capitalize');
}
