/*
 * Waits while a run's set-up loads and, if that takes too long, shows a dialog with two ways out:
 * back to the dashboard or a restart of the robot. The outer component mounts the notice only
 * while something loads, and the notice starts its timer on mounting. Loading that ends in time
 * therefore removes the timer, and a later phase of loading starts from zero.
 */
import { type ReactElement, useEffect, useState } from 'react';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useLocalRobotName } from '#core/robots/hooks.ts';
import { useRobotRestart } from '#renderer/devices/robot-power.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

/**
 * 180,000 ms are three minutes.
 */
const LOADING_TIMEOUT_MS = 180_000;

export interface ProtocolSetupLoadingTimeoutModalProps {
  onReturnToDashboard: () => void;
  /** Whether something loads. */
  enabled?: boolean;
}

/** Offers ways out when the set-up of a run doesn't come. */
export function ProtocolSetupLoadingTimeoutModal({
  enabled = true,
  onReturnToDashboard,
}: ProtocolSetupLoadingTimeoutModalProps): ReactElement | null {
  // Unmounting is what resets the wait. Passing `enabled` down as a prop instead would keep
  // `isLate` and the old timer.
  return enabled ? <LateNotice onReturnToDashboard={onReturnToDashboard} /> : null;
}

function LateNotice({ onReturnToDashboard }: { onReturnToDashboard: () => void }): ReactElement | null {
  const { t } = useTranslation(['protocol_setup', 'branded']);
  const [isLate, setIsLate] = useState(false);
  // Nothing here sets it back, so the button stays busy until the notice is unmounted.
  const [isReturning, setIsReturning] = useState(false);
  const robotName = useLocalRobotName() ?? '';
  const robot = useRobotRestart(useDocumentationState(), robotName, { onError: useFailureToast() });
  useEffect(() => {
    const timer = setTimeout(() => setIsLate(true), LOADING_TIMEOUT_MS);
    // Stops the timer when loading ends first, so it can't fire for a notice that is gone.
    return () => clearTimeout(timer);
  }, []);
  // Stands below the hooks, which have to run on each render, including those before the time is
  // up.
  if (!isLate) return null;

  // Yields the props of a disabled button with a spinner, or false, which adds nothing when
  // spread. The restart button stays in this state after success too, so a second restart can't be
  // requested while the robot goes down.
  const showBusy = (isBusy: boolean) =>
    isBusy && ({ disabled: true, iconName: 'qm-spinner', iconPlacement: 'startIcon' } as const);
  return (
    <OddModal header={{ title: t('error_starting_run'), iconName: 'information', iconColor: COLORS.red50 }}>
      <LayoutBox flexDirection="column" gap="2rem">
        <StyledText oddStyle="bodyTextRegular">
          {t('error_starting_run_description')} {t('branded:issue_persists_contact_support')}
        </StyledText>
        <LayoutBox gap="0.5rem">
          <SmallButton
            flex="1"
            buttonText={t('return_to_dashboard')}
            {...showBusy(isReturning)}
            onClick={() => {
              // Set before the callback, so the button is already blocked while the caller stops
              // the run.
              setIsReturning(true);
              onReturnToDashboard();
            }}
          />
          <SmallButton
            flex="1"
            buttonType="alert"
            buttonText={t('restart_robot')}
            {...showBusy(robot.isLoading || robot.isSuccess)}
            onClick={() => robot.restart()}
          />
        </LayoutBox>
      </LayoutBox>
    </OddModal>
  );
}
