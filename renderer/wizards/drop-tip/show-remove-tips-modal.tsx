/*
 * Offers two ways to deal with tips left on a pipette, homing it or running the drop-tip wizard,
 * and reduces the outcome to one boolean. The modal's `close` is handed down as `onResolved`, so
 * whichever path calls that ends the caller's wait. Prompt and wizard take turns in the same
 * modal, switched by one state flag. Meanwhile the run is watched, and the prompt gives way once
 * that run is no longer the current one.
 */
import { type ReactElement, Suspense, useEffect, useEffectEvent, useState } from 'react';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { lazyPage } from '#core/frame/lazy-page.ts';
import { showModal } from '#core/frame/modals.tsx';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { useHomePipettes } from '#core/runs/useMaintenanceCommandExecutor.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { PipetteWithTip } from '#renderer/runs/useTipAttachmentStatus.ts';
import type { DropTipWizardFlowsProps } from './DropTipWizardFlows.tsx';

/**
 * The dynamic import leaves the wizard out until it is needed, so it has to be rendered inside a
 * `Suspense`.
 */
const DropTipWizardFlows = lazyPage<'DropTipWizardFlows', DropTipWizardFlowsProps>(
  () => import('./DropTipWizardFlows.tsx'),
  'DropTipWizardFlows',
);

/**
 * Has the user of a touchscreen free a pipette from its tips after a run. Resolves when that is done with, one way or
 * other: with false when the user would not document it, and the tips are still there, or when another client has
 * closed the run.
 */
export function showRemoveTipsModal(
  robotName: string,
  runId: string,
  pipette: PipetteWithTip,
): Promise<boolean> {
  return showModal(close => (
    <ApiHostProvider robotName={robotName}>
      <RemoveTipsModal runId={runId} pipette={pipette} onResolved={close} />
    </ApiHostProvider>
  ));
}

function RemoveTipsModal({
  runId,
  pipette: { specs, mount },
  onResolved,
}: {
  runId: string;
  pipette: PipetteWithTip;
  onResolved: (isDealtWith: boolean) => void;
}): ReactElement {
  const { t } = useTranslation(['drop_tip_wizard', 'device_details']);
  const [isWizardShown, setIsWizardShown] = useState(false);
  // Skipping counts as dealt with, but only once homing has succeeded. After a failure nothing is
  // resolved: the toast tells why and the prompt stays open.
  const { homePipettes, isHoming } = useHomePipettes({
    pipetteInfo: { pipetteId: specs.name, mount },
    onSuccess: () => onResolved(true),
    onError: useFailureToast(),
  });

  // It would cover the next run, with the buttons that stop it.
  const isObsolete = useNotifyRunQuery(runId).data?.data.current === false && !isWizardShown && !isHoming;
  const closeObsolete = useEffectEvent(() => onResolved(false));
  // While the query has no data, `current` is undefined and not false, so the prompt stays. An
  // open wizard or a homing under way holds the closing back until it ends.
  useEffect(() => {
    if (isObsolete) closeObsolete();
  }, [isObsolete]);

  if (isWizardShown) {
    return (
      <Suspense>
        <DropTipWizardFlows
          robotType={QM3_ROBOT_TYPE}
          mount={mount}
          pipetteSpecs={specs}
          closeFlow={wasTakenOver => {
            // After a takeover nothing is resolved here: the prompt comes back, and the effect
            // above closes it with false if the run is no longer current.
            setIsWizardShown(false);
            if (!wasTakenOver) onResolved(true);
          }}
          onRefused={() => onResolved(false)}
        />
      </Suspense>
    );
  }
  return (
    <OddModal
      header={{ title: t('remove_any_attached_tips'), iconName: 'qm-alert', iconColor: COLORS.yellow50 }}
    >
      <LayoutBox flexDirection="column" gap="2rem">
        <StyledText oddStyle="bodyTextRegular">
          {t.rich(
            'liquid_damages_this_pipette',
            { mount: <strong /> },
            { mount: specs.channels === 96 ? '96-Channel' : t(`device_details:${mount}`) },
          )}
        </StyledText>
        <LayoutBox gap="0.5rem">
          <SmallButton
            flex="1"
            buttonType="secondary"
            buttonText={t('skip_and_home_pipette')}
            disabled={isHoming}
            onClick={() => void homePipettes()}
          />
          <SmallButton
            flex="1"
            buttonText={t('begin_removal')}
            disabled={isHoming}
            onClick={() => setIsWizardShown(true)}
          />
        </LayoutBox>
      </LayoutBox>
    </OddModal>
  );
}
