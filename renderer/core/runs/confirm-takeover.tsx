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
import { noneWhenRefused } from '../data/robot-query.ts';
import { showModal } from '../frame/modals.tsx';
import { getTopPortalEl } from '../frame/portals.tsx';

/** The maintenance runs that this window has made. One that it has left may take a while to end. */
const ownRunIds = new Set<string>();

export function rememberOwnRun(id: string): void {
  ownRunIds.add(id);
}

/**
 * A robot has one maintenance run: another one ends it, under the hands of whoever works there. So the user is asked
 * first. Resolves with whether to go on.
 */
export async function confirmTakeover(host: ApiHost): Promise<boolean> {
  const current = (await noneWhenRefused(getCurrentMaintenanceRun)(host, NOW_OR_NEVER)).data?.data;
  if (current?.id == null || ownRunIds.has(current.id)) return true;
  return showModal<boolean>(close => <ConfirmTakeoverModal onAnswer={close} />);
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
