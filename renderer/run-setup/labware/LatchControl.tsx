/*
 * Shows the latch state that the module reports and sends a live command to change it. A press
 * records the wanted state, which disables the toggle until the reported status agrees or the
 * command fails. The position of the toggle comes from the module alone, so it does not move ahead
 * of the hardware.
 */
import { type ReactElement, useId, useState } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { ToggleButton } from '#components/touchscreen/ToggleButton.tsx';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useCreateLiveCommandMutation } from '#core/data/run-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { HEATERSHAKER_MODULE_TYPE } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './LabwareListItem.module.css';

/** Opens and closes the latch that holds labware on a heater-shaker. */
export function LatchControl({
  slotName,
  module,
  isLocked,
}: {
  slotName: string;
  module: AttachedModule | null;
  isLocked: boolean;
}): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const titleId = useId();
  const documentationState = useDocumentationState();
  const { createLiveCommand } = useCreateLiveCommandMutation(documentationState);
  const showFailure = useFailureToast();
  // The state that was asked for and is not yet reported; null when nothing is pending.
  const [requested, setRequested] = useState<'open' | 'closed' | null>(null);

  // Any other module type is treated like a missing one, which disables the toggle and leaves the
  // status undefined.
  const heaterShaker = module?.moduleType === HEATERSHAKER_MODULE_TYPE ? module : null;
  const status = heaterShaker?.data.labwareLatchStatus;
  // A latch that is still closing counts as latched. An undefined status counts as open.
  const isLatched = status === 'idle_closed' || status === 'closing';
  // Setting state while rendering is allowed here because the condition is false once the request
  // is null. After a request for "closed", a status of "closing" already ends the wait.
  if (requested !== null && isLatched === (requested === 'closed')) setRequested(null);

  function toggle(): void {
    if (heaterShaker === null) return;
    setRequested(isLatched ? 'open' : 'closed');
    const commandType = isLatched ? 'heaterShaker/openLabwareLatch' : 'heaterShaker/closeLabwareLatch';
    // A success does not clear the request, since the status has to confirm it. A failure must
    // clear it, or the toggle would stay disabled.
    createLiveCommand({ command: { commandType, params: { moduleId: heaterShaker.id } } }).catch(
      (error: unknown) => {
        setRequested(null);
        showFailure(error);
      },
    );
  }

  return (
    <div className={styles.attention}>
      <StyledText id={titleId} desktopStyle="captionRegular">
        {t('labware_latch')}
      </StyledText>
      <div className={styles.latch}>
        <ToggleButton
          label={`heater_shaker_${slotName}_latch_toggle`}
          aria-labelledby={titleId}
          toggledOn={isLatched}
          disabled={isLocked || heaterShaker === null || requested !== null || documentationState.isLoading}
          onClick={toggle}
        />
        <StyledText desktopStyle="bodyDefaultRegular">
          {t(requested === null ? 'secure' : requested === 'closed' ? 'closing' : 'opening')}
        </StyledText>
      </div>
    </div>
  );
}
