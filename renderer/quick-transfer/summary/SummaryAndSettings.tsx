/*
 * Shows the last page of the wizard, where the settings of a transfer are looked over and changed
 * before it is saved or run. The wizard's choices seed a reducer, and its state feeds the
 * overview, the two settings lists and the protocol file. Create transfer first builds a file as a
 * trial; only if that works does the save-or-run dialog replace the page. The dialog's callbacks
 * build the file again, record the event and hand it to useFinishQuickTransfer, which reports back
 * through isBusy and failure.
 */
import { type ReactElement, useReducer, useState } from 'react';
import { Tabs } from '#components/lists/Tabs.tsx';
import {
  ANALYTICS_QUICK_TRANSFER_RUN_NOW,
  ANALYTICS_QUICK_TRANSFER_SAVE_FOR_LATER,
  ANALYTICS_QUICK_TRANSFER_TIME_TO_CREATE,
} from '#core/analytics/event-names.ts';
import { useTrackEventWithRobotSerial } from '#core/analytics/robot-analytics.ts';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useFeatureFlag } from '#core/selectors/feature-flags.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { isFailure } from '../../step-generation/core/creators.ts';
import { ChildNavigation } from '../../touchscreen/chrome/ChildNavigation.tsx';
import { initQuickTransferSettings } from '../model/initial-settings.ts';
import { createQuickTransferFile } from '../model/protocol-file.ts';
import { getStepErrorText } from '../model/step-error-text.ts';
import { quickTransferSummaryReducer } from '../model/summary-reducer.ts';
import { SettingsList } from '../settings/SettingsList.tsx';
import type { CompleteWizardState, SettingsSide, SummaryAndSettingsProps } from '../types.ts';
import { Overview } from './Overview.tsx';
import { SaveOrRunModal } from './SaveOrRunModal.tsx';
import styles from './summary.module.css';
import { useFinishQuickTransfer } from './useFinishQuickTransfer.ts';

export function SummaryAndSettings({
  state,
  exitButtonProps,
  analyticsStartTime,
}: SummaryAndSettingsProps): ReactElement {
  const { t } = useTranslation('quick_transfer');
  const { makeToast } = useToaster();
  const { trackEventWithRobotSerial } = useTrackEventWithRobotSerial();
  const isLogged = useFeatureFlag('quickTransferProtocolContentsLog');
  const { data: deckConfig = [] } = useNotifyDeckConfigurationQuery();
  // The initializer runs once, on mount. From then on the settings live here and later values of
  // the state prop aren't read. The cast takes for granted that every choice of the wizard has
  // been made by now.
  const [settings, dispatch] = useReducer(
    quickTransferSummaryReducer,
    { state: state as CompleteWizardState, deckConfig },
    initQuickTransferSettings,
  );
  const [openTab, setOpenTab] = useState<'overview' | SettingsSide>('overview');
  // Only what is rendered changes with this flag. The reducer stays mounted, so the settings are
  // still there when the dialog gives way to the page.
  const [isFinishing, setIsFinishing] = useState(false);
  const { save, run, isBusy, failure } = useFinishQuickTransfer();

  /** Settings that can't work are told and stay as they are, for the user to change. */
  function makeFile(name?: string): File | null {
    const file = createQuickTransferFile(settings, name, isLogged);
    if (!isFailure(file)) return file;
    // Only the first error is told. It stays until the user closes it, so it can be read while the
    // settings are being changed.
    makeToast(getStepErrorText(file.errors[0]!, t), 'error', { closeButton: true, disableTimeout: true });
    // Leads from the dialog back to the page, where the settings can be changed. On the page
    // itself the flag is already false.
    setIsFinishing(false);
    return null;
  }

  if (isFinishing) {
    return (
      <SaveOrRunModal
        isBusy={isBusy}
        failure={failure}
        onSave={name => {
          // Built anew because the trial file had no name. The event is recorded only once there
          // is a file to save.
          const file = makeFile(name);
          if (!file) return;
          trackEventWithRobotSerial({ name: ANALYTICS_QUICK_TRANSFER_SAVE_FOR_LATER, properties: { name } });
          void save(file);
        }}
        onRun={() => {
          const file = makeFile();
          if (!file) return;
          trackEventWithRobotSerial({ name: ANALYTICS_QUICK_TRANSFER_RUN_NOW, properties: {} });
          // Not awaited: the outcome comes back through isBusy and failure, which render the
          // dialog again.
          void run(file);
        }}
      />
    );
  }
  return (
    <>
      <ChildNavigation
        header={t('quick_transfer_volume', { volume: settings.volume })}
        buttonText={t('create_transfer')}
        onClickButton={() => {
          // Milliseconds become seconds, so 90500 is recorded as "90.5 seconds". This happens on
          // every press, even if the file then can't be made.
          const seconds = (Date.now() - analyticsStartTime.getTime()) / 1000;
          trackEventWithRobotSerial({
            name: ANALYTICS_QUICK_TRANSFER_TIME_TO_CREATE,
            properties: { duration: `${seconds} seconds` },
          });
          // The file itself is dropped; it only proves that the settings work. On failure makeFile
          // has already told why and the page stays.
          setIsFinishing(makeFile() !== null);
        }}
        secondaryButtonProps={exitButtonProps}
      />
      <div className={styles.page}>
        <Tabs
          tabs={(['overview', 'aspirate', 'dispense'] as const).map(tab => ({
            text: t(tab),
            isActive: tab === openTab,
            // The list below has the tab as its key, so going from aspirate to dispense mounts a
            // fresh one and no local state, such as an open editor, carries over.
            onClick: () => setOpenTab(tab),
          }))}
        />
        {openTab === 'overview' ? (
          <Overview state={settings} />
        ) : (
          <SettingsList key={openTab} kind={openTab} state={settings} dispatch={dispatch} />
        )}
      </div>
    </>
  );
}
