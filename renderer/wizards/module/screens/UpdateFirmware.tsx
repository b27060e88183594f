/*
 * Finds out whether the module's firmware can be updated, installs the update on request and then
 * moves the wizard on. `stage` chooses the view: 'checking' leads to 'found' or 'upToDate', and
 * 'installing' leads to 'upToDate' or, on failure, back to 'found'. An accepted request isn't yet
 * a finished update, so `isAwaitingModule` spans the time until the module no longer reports one.
 * Timers and the polled module data drive these changes through effects.
 */
import { type ReactElement, useEffect, useEffectEvent, useState } from 'react';
import { COLORS } from '#components/styles/tokens.ts';
import { useAccessControlRobotName } from '#core/access/logins.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { isUpdateScopeError } from '#core/api/refusals.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useAttachedModules } from '#core/data/hardware-queries.ts';
import { useUpdateModuleMutation } from '#core/data/hardware-writes.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { useEnsureCanUpdate } from '#renderer/access/useEnsureCanUpdate.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { SimpleWizardBody, SimpleWizardInProgressBody } from '../../frame/SimpleWizardBody.tsx';
import { WizardButton } from '../../frame/WizardButton.tsx';
import { useModuleWizard } from '../useModuleWizardState.ts';

const CHECK_MS = 1000;
const READING_MS = 2000;
const POLL_MS = 3000;
/**
 * Counts from the moment the update request succeeds, not from the press of the button.
 */
const TIMEOUT_MS = 60_000;

type Stage = 'checking' | 'found' | 'installing' | 'upToDate';

/** Goes on by itself when the module has the latest firmware, or has just got it. */
export function UpdateFirmware(): ReactElement {
  const { t } = useTranslation('module_wizard_flows');
  const { module, proceed, identify, setError, setIsUpdating } = useModuleWizard();
  const [stage, setStage] = useState<Stage>('checking');
  const [isAwaitingModule, setIsAwaitingModule] = useState(false);
  const { updateModule } = useUpdateModuleMutation(useDocumentationState());
  const { ensureCanUpdate } = useEnsureCanUpdate(useAccessControlRobotName());
  // The wizard's own list is read less often.
  useAttachedModules({ refetchInterval: POLL_MS, enabled: isAwaitingModule });
  const moduleName = getModuleDisplayName(module.moduleModel);

  // As an effect event it reads the module when the timer fires, so data that arrived during the
  // first second is taken into account.
  const decide = useEffectEvent(() => setStage(module.hasAvailableUpdate ? 'found' : 'upToDate'));
  useEffect(() => {
    const timer = setTimeout(() => decide(), CHECK_MS);
    return () => clearTimeout(timer);
  }, []);

  // The wizard makes a new `proceed` at each render. As a dependency it would restart the
  // two-second timer each time; this way the timer runs through and still calls the latest one.
  const proceedNow = useEffectEvent(proceed);
  useEffect(() => {
    if (stage !== 'upToDate') return;
    const timer = setTimeout(() => proceedNow(), READING_MS);
    return () => clearTimeout(timer);
  }, [stage]);

  // Every end of an installation comes through here. Clearing `isAwaitingModule` stops the polling
  // and the timeout, and clearing the updating flag lets a missing module count as unplugged
  // again.
  function end(next: Stage): void {
    setIsAwaitingModule(false);
    setIsUpdating(false);
    setStage(next);
  }

  const fail = useEffectEvent(() => {
    end('found');
    setError({ message: t('firmware_update_failed') });
  });
  const succeed = useEffectEvent(() => {
    end('upToDate');
    identify(module, true, 'blue');
  });
  // The module's flag counts only after the request has succeeded, so the effect below can't
  // report success before that.
  const isUpdated = isAwaitingModule && !module.hasAvailableUpdate;
  useEffect(() => {
    if (isUpdated) succeed();
  }, [isUpdated]);
  // The cleanup drops the timer as soon as the waiting ends: an update that finishes after 40
  // seconds leaves no failure to fire at 60.
  useEffect(() => {
    if (!isAwaitingModule) return;
    const timer = setTimeout(() => fail(), TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, [isAwaitingModule]);

  function install(): void {
    // When this refuses, nothing has changed yet and the 'found' view stays with its button.
    if (!ensureCanUpdate()) return;
    // Set before the request, because the module may vanish from the list while it is being
    // written.
    setIsUpdating(true);
    setStage('installing');
    // Success here only starts the waiting; the stage changes when the module itself reports no
    // further update.
    updateModule(module.serialNumber, {
      onSuccess: () => setIsAwaitingModule(true),
      onError: error => {
        end('found');
        // These two kinds of error lead back to 'found' without a message from this screen.
        if (isDocumentedMutationError(error) || isUpdateScopeError(error)) return;
        setError({ message: t('firmware_update_failed') });
      },
    });
  }

  switch (stage) {
    case 'checking':
      return <SimpleWizardInProgressBody description={t('checking_firmware', { module: moduleName })} />;
    case 'installing':
      return <SimpleWizardInProgressBody description={t('installing_latest_firmware')} />;
    case 'upToDate':
      return (
        <SimpleWizardBody
          isSuccess
          iconColor={COLORS.green50}
          header={t('firmware_up_to_date', { module: moduleName })}
        />
      );
    case 'found':
      return (
        <SimpleWizardBody
          isSuccess={false}
          iconColor={COLORS.yellow50}
          header={t('firmware_update_found')}
          subHeader={t('firmware_update_to_latest', { module: moduleName })}
        >
          <WizardButton text={t('install_update')} onClick={install} />
        </SimpleWizardBody>
      );
  }
}
