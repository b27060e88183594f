/*
 * Two screens on the way to passing over an error. The first hands the user's choice, this error
 * or its whole kind, to recoveryCommands and moves on; the second warns of what a skipped liquid
 * check means and has the run resume. The order matters, since skipStepAndResume takes the choice
 * into account when it runs. The selected recovery option links the two, as it tells the second
 * screen where its way back leads.
 */
import { type ReactElement, useState } from 'react';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { InterventionHeadline } from '#renderer/runs/interventions/kit/InterventionContent.tsx';
import { StepText } from '#renderer/wizards/frame/step-parts.tsx';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import { RecoverySingleColumnContentWrapper } from '../screens/kit/RecoveryContentWrapper.tsx';
import { RecoveryRadioGroup } from '../screens/kit/RecoveryRadioGroup.tsx';
import styles from '../screens/kit/recovery-kit.module.css';
import { TwoColTextAndFailedStepNextStep } from '../screens/kit/TwoColTextAndFailedStepNextStep.tsx';

/**
 * These are values and translation keys in one. The first is preselected, so their order decides
 * the default, which is the narrower choice.
 */
const IGNORE_ERROR_OPTIONS = ['ignore_only_this_error', 'ignore_all_errors_of_this_type'] as const;
type IgnoreErrorOption = (typeof IGNORE_ERROR_OPTIONS)[number];

/** Asks whether to pass over this one error, or over all like it. */
export function IgnoreErrorStepHome({
  routeUpdateActions,
  recoveryCommands,
  errorKind,
  isOnDevice,
}: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const [chosen, setChosen] = useState<IgnoreErrorOption>(IGNORE_ERROR_OPTIONS[0]);

  function goOn(): void {
    // Called for either answer, with false for this error alone, so that a user who comes back and
    // chooses less isn't left with an earlier true.
    recoveryCommands.ignoreErrorKindThisRun(chosen === 'ignore_all_errors_of_this_type');
    // This kind borrows the last step of another route, to show the warning about liquid. The
    // selected option isn't changed by that, and SkipToNextStep relies on it.
    if (errorKind === 'NO_LIQUID_DETECTED') {
      void routeUpdateActions.proceedToRouteAndStep('manual-fill-well-and-retry-same-tips', 'skip');
    } else void routeUpdateActions.proceedNextStep();
  }
  return (
    <RecoverySingleColumnContentWrapper
      footerDetails={{ primaryBtnOnClick: goOn, secondaryBtnOnClick: routeUpdateActions.goBackPrevStep }}
    >
      <div className={styles.choices}>
        <InterventionHeadline>{t('ignore_similar_errors_later_in_run')}</InterventionHeadline>
        {isOnDevice ? (
          <div className={styles.buttons}>
            {IGNORE_ERROR_OPTIONS.map(option => (
              <RadioButton
                key={option}
                buttonLabel={t(option)}
                buttonValue={option}
                isSelected={option === chosen}
                onChange={() => setChosen(option)}
              />
            ))}
          </div>
        ) : (
          <RecoveryRadioGroup
            options={IGNORE_ERROR_OPTIONS.map(option => ({ value: option, label: t(option) }))}
            value={chosen}
            onChange={event => setChosen(event.target.value as IgnoreErrorOption)}
          />
        )}
      </div>
    </RecoverySingleColumnContentWrapper>
  );
}

/** For a well in which no liquid was found. */
export function SkipToNextStep(props: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const { routeUpdateActions, currentRecoveryOptionUtils, recoveryCommands } = props;
  // The route can't tell where the user came from, because two options share this step. With
  // 'ignore-and-skip-step' the way back leads to the question about similar errors; otherwise the
  // override is undefined and the usual way back applies.
  const isIgnoring = currentRecoveryOptionUtils.selectedRecoveryOption === 'ignore-and-skip-step';
  return (
    <TwoColTextAndFailedStepNextStep
      {...props}
      leftColTitle={t('skip_to_next_step')}
      leftColBodyText={
        <StepText>
          {t.rich('robot_will_not_check_for_liquid', { block: <p /> })}
          <InlineNotification type="alert" heading={t('static_meniscus_less_accurate')} />
        </StepText>
      }
      primaryBtnCopy={t('continue_run_now')}
      primaryBtnOnClick={() => void recoveryCommands.skipStepAndResume()}
      secondaryBtnOnClickOverride={
        isIgnoring ? () => void routeUpdateActions.proceedToRouteAndStep('ignore-and-skip-step') : undefined
      }
    />
  );
}
