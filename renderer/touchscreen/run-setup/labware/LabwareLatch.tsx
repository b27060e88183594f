/*
 * Shows a heater-shaker's latch as one button that both reports its state and toggles it. A tap
 * sends the open or close command and then refetches the modules; while the latch moves, the
 * modules are polled. Label, icon and next command all follow from opensNext, so they agree with
 * each other.
 */
import clsx from 'clsx';
import { type ReactElement, useState } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useModulesQuery } from '#core/data/hardware-queries.ts';
import type { HEATERSHAKER_MODULE_TYPE } from '#definitions/constants.ts';
import { useModuleLiveCommand } from '#renderer/devices/modules/module-live-commands.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './labware.module.css';

type HeaterShaker = Extract<AttachedModule, { moduleType: typeof HEATERSHAKER_MODULE_TYPE }>;

const MOVING_POLL_MS = 1000;

/** Opens and closes the latch that holds labware on a heater-shaker. */
export function LabwareLatch({ matchedHeaterShaker }: { matchedHeaterShaker: HeaterShaker }): ReactElement {
  const { t } = useTranslation(['heater_shaker', 'protocol_setup']);
  const { sendModuleLiveCommand } = useModuleLiveCommand();
  const [isSending, setIsSending] = useState(false);
  const { id: moduleId, data } = matchedHeaterShaker;
  const status = data.labwareLatchStatus;
  const isMoving = status === 'opening' || status === 'closing';
  // Only refetch is taken from the query; the status itself is read from the prop. The interval is
  // false while the latch rests, so this component asks for no polling then.
  const { refetch } = useModulesQuery({ refetchInterval: isMoving && MOVING_POLL_MS });
  const isBusy = isSending || isMoving;
  // Stays true during 'opening', so the label doesn't flip halfway. From 'idle_closed' a tap shows
  // "opening" at once through isSending, the status 'opening' keeps it, and 'idle_open' turns it
  // into "open".
  const opensNext = status === 'idle_closed' || status === 'opening';

  async function toggle(): Promise<void> {
    // Drops further taps while a command is on its way.
    if (isSending) return;
    setIsSending(true);
    const commandType = opensNext ? 'heaterShaker/openLabwareLatch' : 'heaterShaker/closeLabwareLatch';
    const isTaken = await sendModuleLiveCommand(matchedHeaterShaker, { commandType, params: { moduleId } });
    // Fetches the new status before isSending is cleared, so the button doesn't fall back to the
    // old state in between. A command that wasn't taken needs no refetch.
    if (isTaken) await refetch();
    setIsSending(false);
  }

  function getState(): string {
    if (opensNext) return t(isBusy ? 'opening' : 'closed');
    return t(isBusy ? 'closing' : 'open');
  }
  return (
    <Btn
      type="button"
      className={clsx(styles.latch, isBusy && styles.busy)}
      aria-busy={isBusy}
      onClick={() => void toggle()}
    >
      <StyledText as="span" oddStyle="bodyTextSemiBold">
        {t('protocol_setup:labware_latch')}
      </StyledText>
      <span className={styles.latch_state}>
        <StyledText as="span" oddStyle="bodyTextRegular">
          {getState()}
        </StyledText>
        <Icon
          name={opensNext ? 'latch-closed' : 'latch-open'}
          size="2.5rem"
          className={clsx(!opensNext && styles.open_latch)}
        />
      </span>
    </Btn>
  );
}
