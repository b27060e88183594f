/*
 * Asks two things in turn within one component: what is wrong with the stacker, then how to
 * recover from that. Both answers are local state, and a null option means that the first question
 * is still open. Confirming the second one records the option, tries to home the shuttle and then
 * enters the option's route.
 */
import { type ReactElement, useState } from 'react';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { InterventionHeadline } from '#renderer/runs/interventions/kit/InterventionContent.tsx';
import { type ErrorKind, getRecoveryOptions } from '../core/error-kinds.ts';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import type { RecoveryOption } from '../core/route-map.ts';
import { RecoverySingleColumnContentWrapper } from '../screens/kit/RecoveryContentWrapper.tsx';
import styles from '../screens/kit/recovery-kit.module.css';
import { RecoveryOptions } from '../screens/RecoveryOptions.tsx';

/**
 * The kind selects the recovery options, the text is the key of the label. With satisfies the
 * kinds are checked but stay literal, so that the type of cause can be derived from them.
 */
const CAUSES = [
  { kind: 'STACKER_HOPPER_EMPTY', text: 'stacker_is_empty' },
  { kind: 'STACKER_SHUTTLE_EMPTY', text: 'stacker_latch_is_jammed' },
] as const satisfies { kind: ErrorKind; text: string }[];

/** The robot can't tell why no labware came, so the user says it, and then chooses a way out of that. */
export function StackerChooser(props: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const { isOnDevice, routeUpdateActions, recoveryCommands, currentRecoveryOptionUtils } = props;
  const [cause, setCause] = useState<(typeof CAUSES)[number]['kind']>('STACKER_HOPPER_EMPTY');
  const [option, setOption] = useState<RecoveryOption | null>(null);
  // Follows the cause that the user picked, not the errorKind in props, which is why errorKind is
  // overridden for RecoveryOptions as well.
  const options = getRecoveryOptions(cause);

  async function goOn(chosen: RecoveryOption): Promise<void> {
    currentRecoveryOptionUtils.setSelectedRecoveryOption(chosen);
    // A shuttle that fails to home is swallowed here, so that moveRobot sees no failure and the
    // chosen route follows. A missing note is thrown on, and then the route isn't entered.
    const hasTried = await routeUpdateActions.moveRobot(() =>
      recoveryCommands.homeShuttle().catch((error: unknown) => {
        // The steps that follow deal with a shuttle that can't get home. Nothing was tried without a note.
        if (isDocumentedMutationError(error)) throw error;
      }),
    );
    if (hasTried) await routeUpdateActions.proceedToRouteAndStep(chosen);
  }

  if (option !== null) {
    return (
      <RecoverySingleColumnContentWrapper
        footerDetails={{
          primaryBtnOnClick: () => void goOn(option),
          // Returns to the first question with the cause still selected.
          secondaryBtnOnClick: () => setOption(null),
        }}
      >
        <div className={styles.choices}>
          <InterventionHeadline>{t('choose_a_recovery_action')}</InterventionHeadline>
          <RecoveryOptions
            {...props}
            errorKind={cause}
            validRecoveryOptions={options}
            selectedRoute={option}
            setSelectedRoute={setOption}
          />
        </div>
      </RecoverySingleColumnContentWrapper>
    );
  }
  // Preselects the first way out, so getRecoveryOptions has to give at least one for either cause.
  // From an empty list the option would be undefined, which isn't null, and the second question
  // would appear with nothing chosen.
  return (
    <RecoverySingleColumnContentWrapper footerDetails={{ primaryBtnOnClick: () => setOption(options[0]!) }}>
      <div className={styles.choices}>
        <InterventionHeadline>
          {t(isOnDevice ? 'check_stacker' : 'stacker_what_is_wrong')}
        </InterventionHeadline>
        <div className={styles.buttons}>
          {CAUSES.map(({ kind, text }) => (
            <RadioButton
              key={kind}
              buttonLabel={t(text)}
              buttonValue={kind}
              isSelected={kind === cause}
              onChange={() => setCause(kind)}
              largeDesktopBorderRadius={!isOnDevice}
            />
          ))}
        </div>
      </div>
    </RecoverySingleColumnContentWrapper>
  );
}
