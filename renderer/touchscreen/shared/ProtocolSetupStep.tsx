/*
 * Shows one step of the setup as a row with its status, title and details, and decides what a tap
 * on it does. The status picks the colours and the left icon, while the two disabling flags
 * override parts of that look and block the step's own action. A blocked row still takes taps, so
 * that it can explain itself in a snackbar.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { truncateString } from '#components/pointer/truncate-string.ts';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './ProtocolSetupStep.module.css';

const MAX_FILE_NAME_LENGTH = 18;
/**
 * Also defines which statuses exist, as the status prop takes its type from these keys. The last
 * two look alike, and neither gets a status icon.
 */
const STATUS_STYLES = {
  ready: styles.ready,
  'not ready': styles.not_ready,
  general: styles.general,
  inform: styles.general,
};

export interface ProtocolSetupStepProps {
  onClickSetupStep: () => void;
  status: keyof typeof STATUS_STYLES;
  title: string;
  description?: string | null;
  detail?: string | null;
  subDetail?: string | null;
  /** Cuts a long detail off at the end of its line. */
  clipDetail?: boolean;
  /** The step can't be done yet. */
  disabled?: boolean;
  /** There is nothing to open; the row still looks like the others. */
  interactionDisabled?: boolean;
  /** Tells who taps all the same why nothing happens. */
  disabledReason?: string | null;
  hasLeftIcon?: boolean;
  hasRightIcon?: boolean;
}

/** A row of the lists that prepare a run. */
export function ProtocolSetupStep({
  onClickSetupStep,
  status,
  title,
  description,
  detail,
  subDetail,
  clipDetail = false,
  disabled = false,
  interactionDisabled = false,
  disabledReason,
  hasLeftIcon = true,
  hasRightIcon = true,
}: ProtocolSetupStepProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const { makeSnackbar } = useToaster();
  // The row is known by its translated title, so the caller has to pass the text of the same key.
  // Only here is the detail a file name, cut by MAX_FILE_NAME_LENGTH; other rows show it whole or
  // leave the clipping to the styles.
  const isFileRow = title === t('csv_file');

  // Either flag stops the step from opening. Without a reason to give, the tap then passes
  // silently.
  function handleClick(): void {
    if (!disabled && !interactionDisabled) onClickSetupStep();
    else if (disabledReason) makeSnackbar(disabledReason);
  }

  // Marked with aria-disabled and not with disabled, since a disabled button gets no clicks and
  // handleClick could never show the reason. The undefined leaves the attribute out when the row
  // is usable.
  return (
    <Btn
      type="button"
      className={clsx(styles.row, disabled ? styles.disabled : STATUS_STYLES[status])}
      aria-disabled={disabled || interactionDisabled || undefined}
      data-testid={`SetupButton_${title}`}
      onClick={handleClick}
    >
      {hasLeftIcon && !disabled && (status === 'ready' || status === 'not ready') && (
        <Icon
          name={status === 'ready' ? 'qm-check' : 'qm-alert'}
          size="2rem"
          className={styles.status_icon}
        />
      )}
      <span className={styles.texts}>
        <StyledText as="span" oddStyle="level4HeaderSemiBold">
          {title}
        </StyledText>
        {description && (
          <StyledText as="span" oddStyle="bodyTextRegular" className={styles.description}>
            {description}
          </StyledText>
        )}
      </span>
      <StyledText
        as="span"
        oddStyle="bodyTextRegular"
        className={clsx(styles.detail, clipDetail && styles.clipped, interactionDisabled && styles.dimmed)}
      >
        {detail && isFileRow ? truncateString(detail, MAX_FILE_NAME_LENGTH) : detail}
        {detail && subDetail && <br />}
        {subDetail}
      </StyledText>
      {hasRightIcon && !interactionDisabled && <Icon name="more" size="3rem" className={styles.more} />}
    </Btn>
  );
}
