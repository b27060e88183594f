import type { ReactElement } from 'react';
import type { TextKey } from '#renderer/localization/keys.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { StepText } from '#renderer/wizards/frame/step-parts.tsx';
import type { ErrorKind } from '../core/error-kinds.ts';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import { TwoColTextAndFailedStepNextStep } from './kit/TwoColTextAndFailedStepNextStep.tsx';

export interface RetryScreenProps extends RecoveryRouteProps {
  /** Where to go back to, if not to the previous step. */
  secondaryBtnOnClickOverride?: () => void;
}

type Text = TextKey<'error_recovery'>;

const BODY_BY_KIND: Partial<Record<ErrorKind, Text>> = {
  TIP_NOT_DETECTED: 'take_necessary_actions_failed_pickup',
  GRIPPER_ERROR: 'robot_retry_failed_lw_movement',
  TIP_DROP_FAILED: 'take_necessary_actions_failed_tip_drop',
};

export function RetryStepInfo(props: RetryScreenProps): ReactElement {
  const body = BODY_BY_KIND[props.errorKind] ?? 'take_necessary_actions';
  return <RetryScreen {...props} title="retry_step" body={body} />;
}

export function RetryWithSameTips(props: RetryScreenProps): ReactElement {
  return <RetryScreen {...props} title="retry_with_same_tips" body="robot_will_retry_with_same_tips" />;
}

export function RetryWithNewTips(props: RetryScreenProps): ReactElement {
  return <RetryScreen {...props} title="retry_with_new_tips" body="robot_will_retry_with_new_tips" />;
}

function RetryScreen({
  title,
  body,
  ...props
}: RetryScreenProps & { title: Text; body: Text }): ReactElement {
  const { t } = useTranslation('error_recovery');
  return (
    <TwoColTextAndFailedStepNextStep
      {...props}
      leftColTitle={t(title)}
      leftColBodyText={<StepText>{t.rich(body, { block: <p /> })}</StepText>}
      primaryBtnCopy={t('retry_now')}
      primaryBtnOnClick={() => void props.recoveryCommands.retryStepAndResume()}
    />
  );
}
