/*
 * Draws the full-page states of a robot update on the touchscreen: searching, working, complete,
 * failed and nothing to do. The panels keep no state and start nothing; whoever renders them picks
 * one and passes in the phase, the message or the handler. Those that ask nothing of the user
 * share `Panel`, while the two that end in a button are built around `OddInfoScreen`.
 */
import type { ReactElement, ReactNode } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { ProgressBar } from '#components/status/ProgressBar.tsx';
import { MediumButton } from '#components/touchscreen/MediumButton.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { OddInfoScreen } from '../chrome/OddInfoScreen.tsx';
import styles from './update.module.css';

export function CheckUpdates(): ReactElement {
  const { t } = useTranslation('device_settings');
  return (
    <Panel>
      <Icon name="qm-spinner" size="5rem" spin />
      <StyledText oddStyle="level3HeaderBold">{t('checking_for_updates')}</StyledText>
    </Panel>
  );
}

/**
 * Its keys are also the allowed values of `updateType`, so a new phase needs an entry here and
 * nowhere else in the panels. For example, 'sendingFile' shows the text under 'sending_software'.
 */
const PHASE_TEXTS = {
  downloading: 'downloading_software',
  validating: 'validating_software',
  sendingFile: 'sending_software',
  installing: 'installing_software',
} as const;

export interface UpdateSoftwareProps {
  updateType: keyof typeof PHASE_TEXTS;
}

export function UpdateSoftware({ updateType }: UpdateSoftwareProps): ReactElement {
  const { t } = useTranslation('device_settings');
  return (
    <Panel>
      <Icon name="qm-spinner" size="5rem" spin data-testid="Icon_update" />
      <StyledText as="h1" oddStyle="level2HeaderBold">
        {t('update_found')}
      </StyledText>
      <StyledText oddStyle="level4HeaderRegular">{t(PHASE_TEXTS[updateType])}</StyledText>
    </Panel>
  );
}

/**
 * The bar is fixed at 100 and measures nothing: the restart itself reports no progress here.
 */
export function CompleteUpdateSoftware(): ReactElement {
  const { t } = useTranslation('device_settings');
  return (
    <Panel>
      <StyledText as="h1" oddStyle="level2HeaderBold">
        {t('update_complete')}
      </StyledText>
      <StyledText oddStyle="level4HeaderRegular">{t('restarting_robot')}</StyledText>
      <ProgressBar percentComplete={100} outerStyles={{ width: '100%' }} />
    </Panel>
  );
}

/**
 * The status role makes this a polite live region, so screen readers announce a changed text
 * without taking the focus.
 */
function Panel({ children }: { children: ReactNode }): ReactElement {
  return (
    <div className={styles.page}>
      <div className={styles.panel} role="status">
        {children}
      </div>
    </div>
  );
}

/** Its buttons are the page's own. */
export function ErrorUpdateSoftware({
  errorMessage,
  children,
}: {
  /**
   * Shown exactly as passed, below a translated header, so any translation has to happen before.
   */
  errorMessage: string;
  children: ReactNode;
}): ReactElement {
  const { t } = useTranslation('device_settings');
  return (
    <div className={styles.page}>
      <OddInfoScreen
        type="error"
        textSize="large"
        header={t('software_update_error')}
        subText={errorMessage}
        flex="1"
      />
      <div className={styles.buttons}>{children}</div>
    </div>
  );
}

/**
 * `onContinue` is wrapped so that it gets no click event as an argument.
 */
export function NoUpdateFound({ onContinue }: { onContinue: () => void }): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  return (
    <div className={styles.page}>
      <OddInfoScreen type="success" textSize="large" header={t('software_is_up_to_date')} flex="1" />
      <MediumButton
        buttonText={formatText(t('shared:continue'), 'capitalize')}
        onClick={() => onContinue()}
      />
    </div>
  );
}
