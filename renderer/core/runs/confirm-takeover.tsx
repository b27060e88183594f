import type { ReactElement } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { upperCaseFirst } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { ApiHost } from '../api/host.ts';
import { getCurrentMaintenanceRun } from '../api/maintenance-runs.ts';
import { NOW_OR_NEVER } from '../api/request.ts';
import { DocumentedMutationError } from '../data/documented-mutation.ts';
import { noneWhenRefused } from '../data/robot-query.ts';
import { showModal } from '../frame/modals.tsx';
import { getTopPortalEl } from '../frame/portals.tsx';
import { leftRunIds, storeOwnRun } from './left-runs.ts';

/** This computer's own maintenance runs, of which one that was left may take a while to end, and those given up. */
const endableRunIds = new Set(leftRunIds);

export function rememberOwnRun(id: string): void {
  endableRunIds.add(id);
  storeOwnRun(id);
}

/**
 * For what ends a robot's maintenance run, under the hands of whoever works there: the user is asked first, once for
 * each. Resolves with the id of the run that is to end, null where there is none, and rejects like a cancelled note when
 * the user leaves the robot to them.
 */
export async function confirmTakeover(host: ApiHost): Promise<string | null> {
  const current = (await noneWhenRefused(getCurrentMaintenanceRun)(host, NOW_OR_NEVER)).data?.data;
  const id = current?.id ?? null;
  if (id === null || endableRunIds.has(id)) return id;
  const goesOn = await showModal<boolean>(close => <ConfirmTakeoverModal onAnswer={close} />);
  if (!goesOn) throw new DocumentedMutationError('left_to_others');
  endableRunIds.add(id);
  return id;
}

function ConfirmTakeoverModal({ onAnswer }: { onAnswer: (goesOn: boolean) => void }): ReactElement {
  const { t } = useTranslation('shared');
  return createPortal(
    <Modal type="warning" title={t('robot_is_busy')} onClose={() => onAnswer(false)}>
      <StyledText as="p" desktopStyle="bodyDefaultRegular">
        {t('someone_works_with_robot')}
      </StyledText>
      <LayoutBox display="flex" justifyContent="flex-end" gap="0.5rem" marginTop="1.5rem">
        <SecondaryButton onClick={() => onAnswer(false)}>{t('go_back')}</SecondaryButton>
        <PrimaryButton onClick={() => onAnswer(true)}>{upperCaseFirst(t('continue'))}</PrimaryButton>
      </LayoutBox>
    </Modal>,
    getTopPortalEl(),
  );
}
