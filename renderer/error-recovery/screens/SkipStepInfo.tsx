import type { ReactElement } from 'react';
import { createLogger } from '#core/helpers/logger.ts';
import type { TextKey } from '#renderer/localization/keys.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { StepText } from '#renderer/wizards/frame/step-parts.tsx';
import type { RecoveryOption } from '../core/route-map.ts';
import { TwoColTextAndFailedStepNextStep } from './kit/TwoColTextAndFailedStepNextStep.tsx';
import type { RetryScreenProps } from './RetryScreens.tsx';

const log = createLogger('error recovery');

type Text = TextKey<'error_recovery'>;
interface SkipTexts {
  title: Text;
  body: Text;
}

const DONE_BY_HAND: SkipTexts = { title: 'skip_to_next_step', body: 'robot_not_attempt_to_move_lw' };

const TEXTS: Partial<Record<RecoveryOption, SkipTexts>> = {
  'skip-to-next-step-same-tips': {
    title: 'skip_to_next_step_same_tips',
    body: 'failed_dispense_step_not_completed',
  },
  'skip-to-next-step-new-tips': {
    title: 'skip_to_next_step_new_tips',
    body: 'failed_dispense_step_not_completed',
  },
  'ignore-and-skip-step': { title: 'skip_to_next_step', body: 'inspect_the_robot' },
  'manual-move-labware-and-skip': DONE_BY_HAND,
  'stacker-stalled-skip': DONE_BY_HAND,
  'stacker-hopper-empty-skip': DONE_BY_HAND,
  'stacker-shuttle-empty-skip': DONE_BY_HAND,
  'stacker-stalled-store-skip': DONE_BY_HAND,
  'shuttle-full-skip': DONE_BY_HAND,
  'stacker-shuttle-empty-store-skip': DONE_BY_HAND,
  'vacuum-carboy-full-skip': DONE_BY_HAND,
};

const UNEXPECTED_STEP = 'UNEXPECTED STEP';

/** The last question before the run goes on with the step after the failed one. */
export function SkipStepInfo(props: RetryScreenProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const { selectedRecoveryOption } = props.currentRecoveryOptionUtils;
  const texts = selectedRecoveryOption === null ? undefined : TEXTS[selectedRecoveryOption];
  if (texts === undefined) log.error('Unhandled skip step copy. Add the recovery option explicitly.');
  return (
    <TwoColTextAndFailedStepNextStep
      {...props}
      leftColTitle={texts ? t(texts.title) : UNEXPECTED_STEP}
      leftColBodyText={texts ? <StepText>{t.rich(texts.body, { block: <p /> })}</StepText> : UNEXPECTED_STEP}
      primaryBtnCopy={t('continue_run_now')}
      primaryBtnOnClick={() => void props.recoveryCommands.skipStepAndResume()}
    />
  );
}
