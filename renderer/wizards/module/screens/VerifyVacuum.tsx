/*
 * Tests whether the vacuum module reaches its target pressure, after two screens on which the user
 * checks the tubes and the collar. `test` sends the commands and waits, while an effect watches
 * the readings that arrive with each render. Refs carry those readings into `test`, which would
 * otherwise see only the values of the render it was started from. Success needs both: commands
 * that went through and a target that was seen. The pump is told to stop after each test, and the
 * same stop commands are left with the wizard.
 */
import { type ReactElement, useEffect, useRef, useState } from 'react';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import type { CreateCommand } from '#contract/robot-api/commands.ts';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { isRequestError } from '#core/api/request-error.ts';
import { VACUUM_MODULE_TYPE } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { GenericWizardTile } from '../../frame/GenericWizardTile.tsx';
import { SimpleWizardBody, SimpleWizardInProgressBody } from '../../frame/SimpleWizardBody.tsx';
import { StepPicture, StepText } from '../../frame/step-parts.tsx';
import { WizardButton } from '../../frame/WizardButton.tsx';
import { getModuleSlot } from '../module-placement.ts';
import { useModuleWizard } from '../useModuleWizardState.ts';

/** As the gauge shows it: below the air around it. */
const TARGET_PRESSURE = -500;
/**
 * The limit is -500 + 10 = -490: a reading of -492 counts as reached, one of -489 doesn't.
 */
const TOLERANCE = 10;

const getStopCommands = (moduleId: string): CreateCommand[] => [
  { commandType: 'vacuumModule/stopVacuum', params: { moduleId } },
  { commandType: 'vacuumModule/openVent', params: { moduleId } },
];

/**
 * The module is loaded first because the later commands name it by id, and the vent is closed
 * before the pressure is set. The same `taskId` goes to the pressure command and to the closing
 * wait, which ties the two together.
 */
const getTestCommands = (
  { id: moduleId, moduleModel: model }: AttachedModule,
  slotName: string,
  taskId: string,
): CreateCommand[] => [
  { commandType: 'loadModule', params: { location: { slotName }, model, moduleId } },
  { commandType: 'vacuumModule/closeVent', params: { moduleId } },
  {
    commandType: 'vacuumModule/startSetVacuumPressure',
    params: {
      moduleId,
      gaugePressure: TARGET_PRESSURE,
      timeout: 30,
      duration: 35,
      ventAfter: true,
      equalizeTimeout: 5,
      taskId,
    },
  },
  { commandType: 'waitForTasks', params: { task_ids: [taskId] } },
];

/**
 * A missing reading stays null and so can't pass as reached. The target from the module is only
 * for display: the test itself compares with `TARGET_PRESSURE`.
 */
function getPressures(module: AttachedModule): { current: number | null; target: number } {
  if (module.moduleType !== VACUUM_MODULE_TYPE) return { current: null, target: TARGET_PRESSURE };
  const { currentPressure, targetPressure } = module.data;
  return { current: currentPressure ?? null, target: targetPressure ?? TARGET_PRESSURE };
}

/**
 * Rounds to one decimal: -487.26 becomes -4872.6, then -4873, and is shown as -487.3.
 */
const formatPressure = (pressure: number | null) =>
  pressure === null ? 'N/A' : String(Math.round(pressure * 10) / 10);

type Stage = 'checkTubes' | 'checkCollar' | 'inProgress' | 'success' | 'failed';

/** Pumps the module empty once, to see that its seal holds. */
export function VerifyVacuum(): ReactElement {
  const { t } = useTranslation(['module_wizard_flows', 'shared']);
  const { module, deckConfig, run, goBack, proceed, setError, showError, setStopCommands } =
    useModuleWizard();
  const [stage, setStage] = useState<Stage>('checkTubes');
  // A copy for the failure screen, since the live readings go on changing after the test.
  const [failurePressures, setFailurePressures] = useState(getPressures(module));
  const attempts = useRef(0);
  const pressures = getPressures(module);
  const latestPressures = useRef(pressures);
  const wasTargetSeen = useRef(false);

  // Has no dependency list, so it looks at the readings after every render. Once seen, the target
  // stays seen until the next test: -495 followed by 0 still counts, which matters because the
  // vent opens at the end.
  useEffect(() => {
    latestPressures.current = pressures;
    const isReached = pressures.current !== null && pressures.current <= TARGET_PRESSURE + TOLERANCE;
    if (stage === 'inProgress' && isReached) wasTargetSeen.current = true;
  });

  // Whichever way the wizard is left from here on, the module doesn't stay under vacuum.
  useEffect(() => setStopCommands(getStopCommands(module.id)), [module.id, setStopCommands]);

  async function test(): Promise<void> {
    const slot = getModuleSlot(module, deckConfig);
    if (slot === undefined) {
      setError({ message: `could not load module ${module.moduleModel} into location null` });
      return;
    }
    setStage('inProgress');
    // Forgets what an earlier attempt saw, or a retry could succeed on an old reading.
    wasTargetSeen.current = false;
    // Gives each attempt its own task id: `vacuum-setup-verify-1`, then `vacuum-setup-verify-2`
    // after a retry.
    attempts.current += 1;
    const commands = getTestCommands(module, slot, `vacuum-setup-verify-${attempts.current}`);
    // Turns a rejection into a value, so that the pump is stopped below whether or not the
    // commands went through.
    const failure: unknown = await run.send(commands).then(
      () => null,
      (cause: unknown) => cause,
    );
    const hasSucceeded = failure === null && wasTargetSeen.current;
    // Taken before the stop commands open the vent and change the pressure.
    setFailurePressures(latestPressures.current);
    // A failure to stop is swallowed; thrown here, it would leave the screen in 'inProgress' for
    // good.
    await run.send(getStopCommands(module.id), true).catch(() => {});
    // An open door, or a robot that doesn't answer, says nothing about the seal.
    if (isRequestError(failure)) showError(failure);
    setStage(hasSucceeded ? 'success' : 'failed');
  }

  switch (stage) {
    case 'checkTubes':
      return (
        <GenericWizardTile
          header={t('check_tube_connections')}
          bodyText={
            <>
              <StepText>{t('tubes_must_be_secured')}</StepText>
              <InlineNotification type="alert" heading={t('push_tube')} />
            </>
          }
          rightHandBody={<StepPicture scene="Vacuum_CheckConnections" />}
          back={goBack}
          proceed={() => setStage('checkCollar')}
          proceedButtonText={t('shared:continue')}
        />
      );
    // The test can't be started while there is no run to send its commands to.
    case 'checkCollar':
      return (
        <GenericWizardTile
          header={t('prepare_to_test_vacuum_pressure')}
          bodyText={
            <StepText>
              <p>{t('collar_block_description')}</p>
              <p>{t('collar_block_description_2')}</p>
            </StepText>
          }
          rightHandBody={<StepPicture scene="Vacuum_CheckCollar" />}
          back={() => setStage('checkTubes')}
          proceed={() => void test()}
          proceedIsDisabled={run.runId === null}
          proceedButtonText={t('shared:continue')}
        />
      );
    case 'inProgress':
      return <SimpleWizardInProgressBody description={t('verifying_vacuum_seal')} />;
    case 'success':
      return (
        <SimpleWizardBody isSuccess iconColor={COLORS.green50} header={t('target_vacuum_pressure_reached')}>
          <WizardButton text={t('shared:continue')} disabled={run.isRobotMoving} onClick={proceed} />
        </SimpleWizardBody>
      );
    // Trying again goes back to the tubes and not straight to the test, so both checks are
    // repeated.
    case 'failed':
      return (
        <SimpleWizardBody
          isSuccess={false}
          iconColor={COLORS.red50}
          header={t('target_vacuum_pressure_unmet', {
            current: formatPressure(failurePressures.current),
            target: formatPressure(failurePressures.target),
          })}
          subHeader={t('vacuum_verification_failed_description')}
        >
          <WizardButton look="secondary" text={t('continue_anyway')} onClick={proceed} />
          <WizardButton text={t('try_again')} onClick={() => setStage('checkTubes')} />
        </SimpleWizardBody>
      );
  }
}
