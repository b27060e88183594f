/*
 * Turns the status of a run into the look and the text of a chip, and draws that chip.
 * DisplayRunStatus takes its props from getRunStatusChipProps, which joins a look from a table
 * with a translated text.
 */
import type { ReactElement } from 'react';
import { Chip, type ChipType } from '#components/choices/Chip.tsx';
import type { IconName } from '#components/icons/Icon.tsx';
import type { RunStatus } from '#contract/robot-api/runs.ts';
import { getRunStatusText } from '#core/runs/run-status-text.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

export interface RunStatusChip {
  chipType: ChipType;
  showIcon: boolean;
  statusText: string;
  pulse?: boolean;
  iconOverrideName?: IconName;
}

type Look = Omit<RunStatusChip, 'statusText'>;

/**
 * A status without an entry still compiles and gets OTHER_LOOK, so a newly added status shows up
 * neutral and without an icon until it is listed here.
 */
const LOOKS: Partial<Record<RunStatus, Look>> = {
  failed: { chipType: 'error', showIcon: true },
  'awaiting-recovery': { chipType: 'error', showIcon: true },
  running: { chipType: 'success', showIcon: true, pulse: true, iconOverrideName: 'circle' },
  succeeded: { chipType: 'success', showIcon: true },
  stopped: { chipType: 'warning', showIcon: true },
};
const OTHER_LOOK: Look = { chipType: 'neutral', showIcon: false };

export function getRunStatusChipProps(status: RunStatus | null, t: Translate<'run_details'>): RunStatusChip {
  // Callers of this function get a neutral look for null, whereas DisplayRunStatus draws nothing
  // at all.
  if (status === null) return { ...OTHER_LOOK, statusText: '' };
  // A run that awaits recovery has its text chosen here, ahead of the shared wording that serves
  // the other statuses.
  const statusText = status === 'awaiting-recovery' ? t('paused_on_error') : getRunStatusText(status, t);
  return { ...(LOOKS[status] ?? OTHER_LOOK), statusText };
}

export function DisplayRunStatus({ runStatus }: { runStatus: RunStatus | null }): ReactElement | null {
  const { t } = useTranslation('run_details');
  if (runStatus === null) return null;
  const { chipType, showIcon, statusText, pulse, iconOverrideName } = getRunStatusChipProps(runStatus, t);
  return (
    <Chip
      type={chipType}
      text={statusText}
      hasIcon={showIcon}
      chipSize="small"
      pulseIcon={pulse}
      iconName={iconOverrideName}
    />
  );
}
