/*
 * Holds three steps for setting up a stacker: a check of door and installation, the homing of the
 * shuttle, and a check that the shuttle was placed. The first and the last judge sensor data at
 * the press of a button and switch to a failure view through their own `hasFailed` state. The
 * middle one sends commands to the robot and goes on only when they succeed. All of them take the
 * module and the navigation from the wizard's context, so they must be rendered inside its
 * provider.
 */
import { type ReactElement, useState } from 'react';
import { COLORS } from '#components/styles/tokens.ts';
import { useAccessControlRobotName } from '#core/access/logins.ts';
import { useAttachedModules } from '#core/data/hardware-queries.ts';
import { ZEVO_STACKER_MODULE_TYPE } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { GenericWizardTile } from '../../frame/GenericWizardTile.tsx';
import { SimpleWizardBody, SimpleWizardInProgressBody } from '../../frame/SimpleWizardBody.tsx';
import { StepPicture, StepText } from '../../frame/step-parts.tsx';
import { useWizardDoorStatus } from '../../frame/useWizardDoorStatus.ts';
import { WizardButton } from '../../frame/WizardButton.tsx';
import { getModuleSlot } from '../module-placement.ts';
import { useModuleWizard } from '../useModuleWizardState.ts';

const WARNING = { isSuccess: false, iconColor: COLORS.yellow50 };
const FAILURE = { isSuccess: false, iconColor: COLORS.red50 };

/** Whoever puts something right presses the button straight after it. */
const POLLING = { refetchInterval: 1000 };

/**
 * The polling query's own result is dropped: the data returned is that of the wizard's module. Any
 * other module type gives null, which the callers must allow for.
 */
function useStackerData() {
  const { module } = useModuleWizard();
  // The wizard's own list is read less often.
  useAttachedModules(POLLING);
  return module.moduleType === ZEVO_STACKER_MODULE_TYPE ? module.data : null;
}

export function CheckInstallationPins(): ReactElement {
  const { t } = useTranslation(['module_wizard_flows', 'shared', 'branded']);
  const { module, identify, proceed } = useModuleWizard();
  const { isDoorOpen } = useWizardDoorStatus(useAccessControlRobotName());
  // Only an explicit `false` counts as not installed. Without data the comparison is `undefined
  // !== false`, so an unknown state passes.
  const isInstalled = useStackerData()?.installDetected !== false;
  const [hasFailed, setHasFailed] = useState(false);

  // Judges the door and the sensor as of the latest render, so a press after a failed try sees
  // newer readings. The light turns blue only when the step is passed.
  function check(): void {
    if (isDoorOpen || !isInstalled) {
      setHasFailed(true);
      return;
    }
    identify(module, true, 'blue');
    proceed();
  }

  // Trying again doesn't check at once: it turns the light red and returns to the instructions,
  // where the user presses continue anew.
  return hasFailed ? (
    <SimpleWizardBody
      {...FAILURE}
      header={t('door_circuit_error')}
      subHeader={t('branded:door_circuit_error_description')}
    >
      <WizardButton
        text={t('try_again')}
        onClick={() => {
          identify(module, true, 'red');
          setHasFailed(false);
        }}
      />
    </SimpleWizardBody>
  ) : (
    <SimpleWizardBody
      {...WARNING}
      header={t('close_stacker_doors')}
      subHeader={t('branded:close_stacker_doors_description')}
    >
      <WizardButton text={t('shared:continue')} onClick={check} />
    </SimpleWizardBody>
  );
}

export function CloseDoors(): ReactElement {
  const { t } = useTranslation(['module_wizard_flows', 'shared']);
  const { module, deckConfig, run, moveAndProceed, setError } = useModuleWizard();
  // Replaces the button while the robot moves, so the commands can't be sent a second time
  // meanwhile.
  if (run.isRobotMoving) return <SimpleWizardInProgressBody description={t('stand_back_robot_in_motion')} />;

  function prepareShuttle(): void {
    const slotName = getModuleSlot(module, deckConfig);
    // Without a slot there is no location for `loadModule`, so the error is set and nothing is
    // sent.
    if (slotName === undefined) {
      setError({ message: `could not load module ${module.moduleModel} into location null` });
      return;
    }
    // `loadModule` goes first because the shuttle command refers to the module by the same id. The
    // step advances when the whole list has succeeded; on failure the last argument is put before
    // the failure text.
    moveAndProceed(
      [
        {
          commandType: 'loadModule',
          params: { location: { slotName }, model: module.moduleModel, moduleId: module.id },
        },
        {
          commandType: 'unsafe/zevoStacker/prepareShuttle',
          params: { moduleId: module.id, ignoreLatch: true },
        },
      ],
      'error homing stacker shuttle: ',
    );
  }
  return (
    <SimpleWizardBody {...WARNING} header={t('close_doors')} subHeader={t('close_doors_description')}>
      <WizardButton text={t('shared:continue')} onClick={prepareShuttle} />
    </SimpleWizardBody>
  );
}

export function InstallShuttle(): ReactElement {
  const { t } = useTranslation('module_wizard_flows');
  const { proceed } = useModuleWizard();
  // Stricter than the installation check: missing data gives `undefined`, which isn't 'extended',
  // so an unknown position counts as not in place.
  const isInPlace = useStackerData()?.platformState === 'extended';
  const [hasFailed, setHasFailed] = useState(false);
  return hasFailed ? (
    <SimpleWizardBody
      {...FAILURE}
      header={t('shuttle_install_fail')}
      subHeader={t('shuttle_install_fail_description')}
    >
      <WizardButton text={t('try_again')} onClick={() => setHasFailed(false)} />
    </SimpleWizardBody>
  ) : (
    <GenericWizardTile
      header={t('place_shuttle')}
      bodyText={
        <StepText>
          <p>{t.rich('place_shuttle_description', { bold: <strong /> })}</p>
        </StepText>
      }
      rightHandBody={<StepPicture scene="ZevoStacker_InstallShuttle" />}
      proceed={() => (isInPlace ? proceed() : setHasFailed(true))}
      proceedButtonText={t('confirm_placement')}
    />
  );
}
