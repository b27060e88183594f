/*
 * Draws the buttons under the run creation slideouts and decides when they can be pressed. It
 * holds no page or parameter state: the parent passes in the current page and the values, and
 * learns of presses through onBack, onContinue and onConfirm. With parameters the path is
 * continue, then confirm or back; without them the first page's button confirms at once.
 */
import type { ReactElement, ReactNode } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Tooltip } from '#components/pointer/Tooltip.tsx';
import { useHoverTooltip } from '#components/pointer/useHoverTooltip.ts';
import type { RunTimeParameter } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { areValuesValid, isFileMissing } from '../parameters/parameter-values.ts';
import styles from './ChooseRobotSlideout.module.css';
import { RunCreationError } from './RunCreationError.tsx';
import { SendingButtonLabel } from './SendingButtonLabel.tsx';
import type { RunCreation } from './useCreateRunFromProtocolSource.ts';

/** The choice comes first, then the parameters, if there are any. */
export type RunCreationPage = 1 | 2;

interface RunCreationFooterProps {
  parameters: readonly RunTimeParameter[];
  currentPage: RunCreationPage;
  /** Whether the first page leaves anything to do. */
  isChoiceComplete: boolean;
  /** What the button says that leads back to the choice. */
  backText: string;
  onBack: () => void;
  onContinue: () => void;
  /**
   * Called from page 2, or straight from page 1 when the parameters list is empty.
   */
  onConfirm: () => void;
  creation: RunCreation;
  /**
   * Null while no robot is chosen. Page 2 then leaves out the creation error, which needs a name
   * for its link.
   */
  robotName: string | null;
  /** Stands above the buttons. */
  children?: ReactNode;
}

/** Leads through the two pages that end with a new run. */
export function RunCreationFooter({
  parameters,
  currentPage,
  isChoiceComplete,
  backText,
  onBack,
  onContinue,
  onConfirm,
  creation,
  robotName,
  children,
}: RunCreationFooterProps): ReactElement {
  const { t } = useTranslation(['shared', 'protocol_details']);
  // The target props go on a div around the confirm button and the tooltip props on the tooltip,
  // which is drawn just when a parameter still lacks its file.
  const [targetProps, tooltipProps] = useHoverTooltip({ placement: 'top', strategy: 'fixed' });
  const { isCreatingRun, isReady } = creation;

  // Confirming needs valid values and a creation that is ready. A missing file gets an explanation
  // in the tooltip, while other invalid values just disable the button.
  if (currentPage === 2) {
    return (
      <div className={styles.footer}>
        {robotName !== null && <RunCreationError {...creation} robotName={robotName} />}
        {children}
        <div className={styles.buttons}>
          <SecondaryButton type="button" onClick={onBack}>
            {backText}
          </SecondaryButton>
          {/* A disabled button tells nothing of the pointer over it. */}
          <div {...targetProps}>
            <PrimaryButton
              type="button"
              size="100%"
              disabled={!areValuesValid(parameters) || !isReady}
              onClick={onConfirm}
            >
              {isCreatingRun ? <SendingButtonLabel /> : t('confirm_values')}
            </PrimaryButton>
          </div>
          {parameters.some(isFileMissing) && (
            <Tooltip tooltipProps={tooltipProps}>{t('protocol_details:add_required_csv_file')}</Tooltip>
          )}
        </div>
      </div>
    );
  }
  // Continuing makes no run, so that button looks at the choice alone. Without parameters the same
  // place holds the button that makes the run, which therefore also waits for isReady: with a
  // complete choice and isReady false, an empty list gives a disabled button, but a list of one
  // parameter an enabled one. No creation error is drawn by the footer on this page.
  return (
    <div className={styles.footer}>
      {children}
      {parameters.length > 0 ? (
        <PrimaryButton type="button" disabled={!isChoiceComplete} onClick={onContinue}>
          {t('continue_to_param')}
        </PrimaryButton>
      ) : (
        <PrimaryButton type="button" disabled={!isChoiceComplete || !isReady} onClick={onConfirm}>
          {isCreatingRun ? <SendingButtonLabel /> : t('proceed_to_setup')}
        </PrimaryButton>
      )}
    </div>
  );
}
