import { useEffect, useEffectEvent, useRef } from 'react';
import { useCurrentSubsystemUpdatesQuery } from '#core/data/hardware-queries.ts';
import { CURRENT_RUN_POLL_MS, useCurrentRunId } from '#core/data/run-status-hooks.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useModulesNeedingCalibration } from '#core/upkeep/modules-needing-setup.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

const SUBSYSTEM_UPDATES_POLL_MS = 5000;

/**
 * Tells of modules that were plugged in and can be set up now. `openFlow` gets true for a tap on the toast's link, and
 * false when no module waits any longer.
 */
export function useModuleAddedToast(openFlow: (isOpen: boolean) => void): void {
  const { t } = useTranslation(['module_wizard_flows', 'shared']);
  const { makeToast, eatToast } = useToaster();
  const currentRunId = useCurrentRunId({ refetchInterval: CURRENT_RUN_POLL_MS });
  const updates = useCurrentSubsystemUpdatesQuery({ refetchInterval: SUBSYSTEM_UPDATES_POLL_MS }).data?.data;
  const isRobotBusy =
    currentRunId !== null || updates?.some(({ updateStatus }) => updateStatus !== 'done') === true;

  const serialNumbers = useModulesNeedingCalibration().map(({ serialNumber }) => serialNumber);
  const knownSerialNumbers = useRef(serialNumbers);
  const toastId = useRef('');

  const compare = useEffectEvent(() => {
    const isAnyNew = serialNumbers.some(serial => !knownSerialNumbers.current.includes(serial));
    knownSerialNumbers.current = serialNumbers;
    if (isAnyNew && !isRobotBusy) {
      // One leads to all modules. Whoever corrects a module's place in its setup would get one after another.
      if (toastId.current !== '') eatToast(toastId.current);
      toastId.current = makeToast(t('module_added'), 'info', {
        linkText: t('module_added_link'),
        onLinkClick: () => {
          // It would wait behind the wizard, and come back after it.
          eatToast(toastId.current);
          openFlow(true);
        },
        buttonText: formatText(t('shared:close'), 'capitalize'),
        disableTimeout: true,
        displayType: 'odd',
        waitsForDialogs: true,
      });
    } else if (serialNumbers.length === 0 && toastId.current !== '') {
      openFlow(false);
      eatToast(toastId.current);
      toastId.current = '';
    }
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: the list is a new one each time, its contents count
  useEffect(() => compare(), [serialNumbers.join()]);
}
