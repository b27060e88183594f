/*
 * Asks a yes-or-no question about held labware and routes by the answer. "Yes" leads to the next
 * step of the current route. "No" first homes the robot, except for the plungers, and then jumps
 * to a step looked up by the selected recovery option. Only the wording depends on the route,
 * which tells the stacker's latch from the gripper.
 */
import { type ReactElement, useState } from 'react';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import { createLogger } from '#core/helpers/logger.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { InterventionHeadline } from '#renderer/runs/interventions/kit/InterventionContent.tsx';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import { OPTION_SELECTION, type RecoveryMap, type RecoveryOption } from '../core/route-map.ts';
import { RecoverySingleColumnContentWrapper } from './kit/RecoveryContentWrapper.tsx';
import styles from './kit/recovery-kit.module.css';
import { isLatchRoute } from './stacker-routes.ts';

const log = createLogger('error recovery');

const ANSWERS = ['yes', 'no'] as const;

/**
 * Where to go on when nothing is held. An option whose route shows this screen needs an entry
 * here; without one, the answer "no" ends at the option selection.
 */
const STEP_WITHOUT_LABWARE: Partial<Record<RecoveryOption, RecoveryMap>> = {
  'manual-move-labware-and-skip': { route: 'manual-move-labware-and-skip', step: 'manual-move' },
  'manual-replace-and-retry': { route: 'manual-replace-and-retry', step: 'manual-replace' },
  'stacker-shuttle-empty-retry': { route: 'stacker-shuttle-empty-retry', step: 'fill-hopper' },
  'stacker-shuttle-empty-skip': { route: 'stacker-shuttle-empty-skip', step: 'place-labware-on-shuttle' },
};

/** Asks whether the gripper, or the stacker's latch, still holds the labware. */
export function HoldingLabware({
  recoveryMap,
  routeUpdateActions: { proceedNextStep, goBackPrevStep, proceedToRouteAndStep, moveRobot },
  recoveryCommands,
  currentRecoveryOptionUtils: { selectedRecoveryOption },
  isOnDevice,
}: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation(['error_recovery', 'shared']);
  // "Yes" is preselected, so confirming without a choice takes the path that assumes labware is
  // still held.
  const [answer, setAnswer] = useState<(typeof ANSWERS)[number]>('yes');

  async function goOnWithoutLabware(): Promise<void> {
    // Homing has to succeed before the route changes. Otherwise the user would be sent to work by
    // hand while the robot has not reached its position.
    if (!(await moveRobot(recoveryCommands.homeExceptPlungers))) return;
    // Null if no option is selected, undefined if the option has no entry; both count as missing
    // below. With 'stacker-shuttle-empty-retry' the next step is 'fill-hopper', with
    // 'stacker-shuttle-empty-skip' it is 'place-labware-on-shuttle'.
    const next = selectedRecoveryOption && STEP_WITHOUT_LABWARE[selectedRecoveryOption];
    if (!next) log.error('Unexpected recovery option for gripper routing.');
    // The fallback keeps the user from being stuck here: the error is logged and the options are
    // offered again.
    const { route, step } = next ?? OPTION_SELECTION;
    await proceedToRouteAndStep(route, step);
  }

  return (
    <RecoverySingleColumnContentWrapper
      footerDetails={{
        // The answer is read at the press, so changing the selection alone moves nothing.
        primaryBtnOnClick: () => void (answer === 'yes' ? proceedNextStep() : goOnWithoutLabware()),
        secondaryBtnOnClick: goBackPrevStep,
      }}
    >
      <div className={styles.choices}>
        <InterventionHeadline>
          {t(
            isLatchRoute(recoveryMap.route)
              ? 'is_there_labware_stuck_on_the_stacker_latch'
              : 'first_is_gripper_holding_labware',
          )}
        </InterventionHeadline>
        <div className={styles.buttons}>
          {ANSWERS.map(value => (
            <RadioButton
              key={value}
              buttonLabel={formatText(t(`shared:${value}`), 'capitalize')}
              buttonValue={value}
              isSelected={value === answer}
              onChange={() => setAnswer(value)}
              largeDesktopBorderRadius={!isOnDevice}
            />
          ))}
        </div>
      </div>
    </RecoverySingleColumnContentWrapper>
  );
}
