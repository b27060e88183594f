/*
 * Turns the errors of a run into a heading and a list. A highestPriorityError stands alone and
 * hides the command errors; without one, all command errors are listed and counted.
 */
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { RunStatus } from '#contract/robot-api/runs.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './RunErrors.module.css';
import type { RunErrors } from './useRunErrors.ts';

/** What ended a run, or else all that went wrong on its way. */
export function RunErrorContent({
  runErrors: { commandErrorList, highestPriorityError },
  runStatus,
}: {
  runErrors: RunErrors;
  runStatus: RunStatus;
}): ReactElement {
  const { t } = useTranslation('run_details');
  // A list that isn't there counts as empty, which gives a count of 0 and no lines.
  const errors = highestPriorityError === null ? (commandErrorList ?? []) : [highestPriorityError];
  const count = errors.length;

  function getHeading(): string {
    if (highestPriorityError !== null) {
      const { errorType, errorCode } = highestPriorityError;
      return t('error_info', { errorType, errorCode: errorCode ?? '' });
    }
    // Two command errors after a success give no_of_warnings with count 2; one gives the singular
    // key, as does 0.
    if (runStatus === 'succeeded') return t(count > 1 ? 'no_of_warnings' : 'no_of_warning', { count });
    return t(count > 1 ? 'no_of_errors' : 'no_of_error', { count });
  }
  // The code is put before the detail only for command errors, since the heading already names the
  // code of a single highestPriorityError.
  return (
    <>
      <StyledText as="p" desktopStyle="bodyDefaultSemiBold" oddStyle="bodyTextSemiBold">
        {getHeading()}
      </StyledText>
      <div className={styles.error_list}>
        {errors.map(({ id, errorCode, detail }) => (
          <StyledText key={id} as="p" desktopStyle="bodyDefaultRegular" oddStyle="bodyTextRegular">
            {highestPriorityError === null ? `${errorCode}: ${detail}` : detail}
          </StyledText>
        ))}
      </div>
    </>
  );
}
