/*
 * Shows the one screen that fits the current state of a module's setup. `useModuleWizardState`
 * holds the module, section, error and maintenance run, and `ModuleWizardFlows` turns them into
 * content. Setup starts with `begin`, called on mount when the module is already settled, or else
 * by the chooser. From then on the section selects a step screen, which takes the module and the
 * functions to move on from the context. Leaving goes through `run.close`, whether the user exits
 * or no module is left to set up.
 */
import { type ReactElement, useEffect, useEffectEvent, useState } from 'react';
import { COLORS } from '#components/styles/tokens.ts';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useInstrumentsQuery, useModulesQuery } from '#core/data/hardware-queries.ts';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import { useModulesNeedingCalibration } from '#core/upkeep/modules-needing-setup.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { SimpleWizardBody, SimpleWizardInProgressBody } from '../frame/SimpleWizardBody.tsx';
import { UnansweredStep } from '../frame/UnansweredStep.tsx';
import { WizardButton } from '../frame/WizardButton.tsx';
import { WizardFrame } from '../frame/WizardFrame.tsx';
import type { ModuleWizardSection } from './module-steps.ts';
import { AttachProbe, BeforeBeginning, DetachProbe, PlaceAdapter } from './screens/Calibration.tsx';
import { SelectLocation } from './screens/SelectLocation.tsx';
import { SelectModule } from './screens/SelectModule.tsx';
import { CheckInstallationPins, CloseDoors, InstallShuttle } from './screens/Stacker.tsx';
import { Success } from './screens/Success.tsx';
import { UpdateFirmware } from './screens/UpdateFirmware.tsx';
import { VerifyVacuum } from './screens/VerifyVacuum.tsx';
import {
  ModuleWizardContext,
  type ModuleWizardError,
  type ModuleWizardState,
  useModuleWizardState,
} from './useModuleWizardState.ts';

export interface ModuleWizardFlowsProps {
  /** Without one, the user chooses from those that need it. */
  attachedModule?: AttachedModule | null;
  /** A protocol works with the module: it keeps its place. */
  isLoadedInRun?: boolean;
  /** Shows first which module it is about. */
  showSetupLauncher?: boolean;
  /** Removes the wizard. */
  closeFlow: () => void;
  /** Called before `closeFlow` when the wizard was left by its own way out. */
  onComplete?: () => void;
}

/** Sets up a module of the newer robot: its firmware, its place on the deck, its calibration or test. */
export function ModuleWizardFlows({
  attachedModule = null,
  isLoadedInRun = false,
  showSetupLauncher = false,
  closeFlow,
  onComplete,
}: ModuleWizardFlowsProps): ReactElement {
  const { t } = useTranslation('module_wizard_flows');
  const wizard = useModuleWizardState({ attachedModule, closeFlow, onComplete });
  const { module, section, run, error, setError, begin, identify } = wizard;
  // Only the first render's props count here. Later the chooser goes away through
  // `setIsChoosing(false)`, once a module has been picked.
  const [isChoosing, setIsChoosing] = useState(showSetupLauncher || attachedModule === null);
  // The module last selected in the chooser, kept so that `leave` can end its identification.
  const [blinking, setBlinking] = useState<AttachedModule | null>(null);
  const isChooserShown = isChoosing || module === null;
  useClosingWithoutModules(module === null, () => run.close());
  // An effect event reads the current values without being a dependency, so the effect below can
  // run on mount alone. With the chooser open it does nothing, because `begin` then waits for the
  // user's choice.
  const beginAtOnce = useEffectEvent(() => !isChooserShown && begin(module));
  useEffect(() => void beginAtOnce(), []);

  function leave(): void {
    if (isChooserShown && blinking) identify(blinking, false);
    run.close();
  }

  // The order of the checks matters, since several can hold at once. Exiting comes before
  // everything, and an unplugged module comes before an unanswered request or an error, because
  // those may merely follow from its absence.
  function getContent(): ReactElement | null {
    if (run.isExiting) return <SimpleWizardInProgressBody description={t('stand_back_robot_in_motion')} />;
    // While the robot moves, this screen is held back and the checks below decide what is shown.
    if (module && wizard.isUnplugged && !run.isRobotMoving) {
      return <Unplugged module={module} dismissError={() => setError(null)} />;
    }
    if (run.silence.error !== null) return <UnansweredStep silence={run.silence} />;
    if (error) return <ErrorScreen error={error} dismiss={() => setError(null)} />;
    // Movement without a run id belongs to the preparation. Once there is a run, the step screens
    // show their own text for movement.
    if (!isChooserShown && (section === null || (run.isRobotMoving && run.runId === null))) {
      const name = getModuleDisplayName(module.moduleModel);
      return <SimpleWizardInProgressBody description={t('prepping_module', { module: name })} />;
    }
    // A null section without the chooser has returned above already. Testing it again narrows the
    // type, so that below both `section` and `module` are known to be non-null.
    if (isChooserShown || section === null) {
      return (
        <SelectModule
          givenModule={attachedModule}
          identify={identify}
          onSelect={setBlinking}
          begin={chosen => {
            begin(chosen);
            setIsChoosing(false);
          }}
        />
      );
    }
    // `module` is put in again after the spread because here its type excludes null, which spares
    // the step screens that check.
    return (
      <ModuleWizardContext value={{ ...wizard, module }}>
        <StepScreen {...{ section, isLoadedInRun, wizard }} isForOneModule={attachedModule !== null} />
      </ModuleWizardContext>
    );
  }

  // `getExit` may hand back `leave` itself or another function. The comparison below relies on
  // identity, so `leave` must be passed as it is, not wrapped in a new arrow function.
  const exit = run.getExit(leave);
  return (
    <WizardFrame
      title={t('module_setup')}
      currentStep={isChooserShown ? 0 : wizard.stepIndex}
      totalSteps={isChooserShown ? 5 : wizard.lastIndex}
      hideStepText
      onExit={exit}
      // Without the robot there is nothing to wait for.
      exitDisabled={wizard.isUpdating && exit === leave}
    >
      {getContent()}
    </WizardFrame>
  );
}

/** There is nothing to set up, or nothing any more. What hasn't been read yet may still bring something. */
function useClosingWithoutModules(hasNoModule: boolean, close: () => void): void {
  const modules = useModulesNeedingCalibration();
  // The three hooks are called while the array is built, so each runs on every render. Chained
  // with `&&` they could be skipped, which breaks React's rule of a constant hook order. An empty
  // list of modules means nothing until all three have data: before `GET /modules` is answered,
  // the list could be empty merely for lack of an answer.
  const isKnown = [useModulesQuery(), useInstrumentsQuery(), useNotifyDeckConfigurationQuery()].every(
    query => query.data !== undefined,
  );
  const isDone = hasNoModule && isKnown && modules.length === 0;
  const closeNow = useEffectEvent(close);
  // Depends on `isDone` alone, so it closes when that turns true and not again on renders where it
  // stays true.
  useEffect(() => {
    if (isDone) closeNow();
  }, [isDone]);
}

function ErrorScreen({ error, dismiss }: { error: ModuleWizardError; dismiss: () => void }): ReactElement {
  const { t } = useTranslation(['module_wizard_flows', 'branded']);
  const look = { isSuccess: false, iconColor: COLORS.red50 };
  // Only an open door offers a retry here: `dismiss` clears the error, and `getContent` then
  // reaches the step again. The comparison also narrows the type, so that `error.message` can be
  // read in the other branch.
  return error === 'doorOpen' ? (
    <SimpleWizardBody {...look} header={t('door_is_open')} subHeader={t('close_door_and_try_again')}>
      <WizardButton text={t('try_again')} onClick={dismiss} />
    </SimpleWizardBody>
  ) : (
    <SimpleWizardBody
      {...look}
      header={t('error_during_setup')}
      subHeader={t.rich('branded:module_setup_failed', { block: <p /> }, { error: error.message })}
    />
  );
}

/** Until the module is back. What failed without it can then be tried again. */
function Unplugged({
  module,
  dismissError,
}: {
  module: AttachedModule;
  dismissError: () => void;
}): ReactElement {
  const { t } = useTranslation('module_wizard_flows');
  const dismiss = useEffectEvent(dismissError);
  // Clears the error once, as this screen appears. Otherwise the old error would take its place as
  // soon as the module is back.
  useEffect(() => dismiss(), []);
  return (
    <SimpleWizardBody
      isSuccess={false}
      iconColor={COLORS.yellow50}
      header={t('module_unplugged', { module: getModuleDisplayName(module.moduleModel) })}
      subHeader={t('module_unplugged_description')}
    />
  );
}

function StepScreen({
  section,
  isLoadedInRun,
  isForOneModule,
  wizard,
}: {
  section: ModuleWizardSection;
  isLoadedInRun: boolean;
  isForOneModule: boolean;
  wizard: ModuleWizardState;
}): ReactElement {
  const { t } = useTranslation('module_wizard_flows');
  // The earlier calibration steps work without a pipette, so a user who has none gets as far as
  // `PLACE_ADAPTER` and is stopped there.
  const needsPipette = ['PLACE_ADAPTER', 'ATTACH_PROBE', 'DETACH_PROBE'].includes(section);
  if (needsPipette && !wizard.pipette) {
    return <SimpleWizardBody isSuccess={false} iconColor={COLORS.yellow50} header={t('calibrate_pipette')} />;
  }
  // Each section has its case and there is no default, so a section added to the type without a
  // screen leaves a path that returns nothing, which the declared return type doesn't allow.
  switch (section) {
    case 'UPDATE_FIRMWARE':
      return <UpdateFirmware />;
    case 'SELECT_LOCATION':
      return <SelectLocation isLoadedInRun={isLoadedInRun} />;
    case 'CLOSE_DOOR':
      return <CloseDoors />;
    case 'CHECK_INSTALLATION_PINS':
      return <CheckInstallationPins />;
    case 'INSTALL_SHUTTLE':
      return <InstallShuttle />;
    case 'BEFORE_BEGINNING':
      return <BeforeBeginning />;
    case 'PLACE_ADAPTER':
      return <PlaceAdapter />;
    case 'ATTACH_PROBE':
      return <AttachProbe />;
    case 'DETACH_PROBE':
      return <DetachProbe />;
    case 'VERIFY_VACUUM':
      // A changed key makes React mount the screen afresh, so each change of `cancelledLogins`
      // discards the state it had.
      return <VerifyVacuum key={wizard.cancelledLogins} />;
    case 'SUCCESS':
      return <Success isForOneModule={isForOneModule} />;
  }
}
