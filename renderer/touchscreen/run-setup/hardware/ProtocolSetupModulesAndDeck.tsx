/*
 * Lays out the setup screen for deck hardware, with a header, a list or a map, and a button that
 * switches between these two. The run's latest analysis is compared with the deck configuration,
 * and the one result feeds both the module table and the fixture table. Which view is shown and
 * whether the instructions are open is local state; leaving the screen goes through
 * setSetupScreen. The list view also carries a notice about modules that don't match.
 */
import clsx from 'clsx';
import { type ReactElement, useState } from 'react';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useMostRecentRunAnalysis } from '#core/runs/run-protocol.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { useDeckConfigurationCompatibility } from '#renderer/devices/deck-configuration/useDeckConfigurationCompatibility.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useUnmatchedModulesForProtocol } from '#renderer/run-setup/readiness/useProtocolModules.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import { MapOrListButton } from '../MapOrListButton.tsx';
import pageStyles from '../run-setup.module.css';
import type { SetupScreenProps } from '../setup-screen.ts';
import { FixtureTable } from './FixtureTable.tsx';
import styles from './hardware.module.css';
import { ModuleMap } from './ModuleMap.tsx';
import { ModuleTable } from './ModuleTable.tsx';
import { SetupInstructionsModal } from './SetupInstructionsModal.tsx';

/** The modules and fixtures that the protocol needs, and what is to be done about them. */
export function ProtocolSetupModulesAndDeck({
  runId,
  setSetupScreen,
  robotName,
}: SetupScreenProps & { robotName: string }): ReactElement {
  const { t } = useTranslation('protocol_setup');
  // The list comes first. Switching to the map unmounts the tables and the notice, so dialogs open
  // in a row are closed and a dismissed notice can come back with the list.
  const [isMapShown, setIsMapShown] = useState(false);
  const [areInstructionsShown, setAreInstructionsShown] = useState(false);
  const analysis = useMostRecentRunAnalysis(runId);
  // Worked out here and not in each table, so that module and fixture rows judge by the same
  // comparison.
  const deckConfigCompatibility = useDeckConfigurationCompatibility(QM3_ROBOT_TYPE, analysis);
  // The tables return arrays of rows, which land directly beside the column names in the same
  // container. The instructions are rendered outside the switch and can be opened over either
  // view.
  return (
    <>
      <ChildNavigation
        header={t('deck_hardware')}
        onClickBack={() => setSetupScreen('prepare to run')}
        buttonText={formatText(t('setup_instructions'), 'titleCase')}
        buttonType="tertiaryLowLight"
        iconName="information"
        iconPlacement="startIcon"
        onClickButton={() => setAreInstructionsShown(true)}
      />
      {areInstructionsShown && <SetupInstructionsModal onClose={() => setAreInstructionsShown(false)} />}
      {isMapShown ? (
        <ModuleMap runId={runId} />
      ) : (
        <div className={pageStyles.screen}>
          <MismatchNotice {...{ robotName, runId }} />
          <div className={pageStyles.rows}>
            <div className={clsx(styles.columns, styles.column_names)}>
              <StyledText oddStyle="bodyTextSemiBold">
                {formatText(t('deck_hardware'), 'titleCase')}
              </StyledText>
              <StyledText oddStyle="bodyTextSemiBold">{formatText(t('location'), 'capitalize')}</StyledText>
              <StyledText oddStyle="bodyTextSemiBold">{t('status')}</StyledText>
            </div>
            <ModuleTable {...{ runId, robotName, deckConfigCompatibility }} />
            <FixtureTable {...{ robotName, deckConfigCompatibility }} />
          </div>
        </div>
      )}
      <MapOrListButton isMapShown={isMapShown} onClick={() => setIsMapShown(!isMapShown)} />
    </>
  );
}

/** Somebody has probably plugged in the wrong module. */
function MismatchNotice({ robotName, runId }: { robotName: string; runId: string }): ReactElement | null {
  const { t } = useTranslation('protocol_setup');
  // Gives both sides of the mismatch: modules the protocol still lacks, and attached ones that
  // were matched to nothing.
  const { missingModuleIds, remainingAttachedModules } = useUnmatchedModulesForProtocol(robotName, runId);
  // Holds for the notice as a whole, not for certain modules: once closed it stays away, even if
  // the mismatch changes, until the component is mounted anew.
  const [isClosed, setIsClosed] = useState(false);
  // Both sides must have an entry. One missing module with no spare attached shows nothing here,
  // since its own row already reports it; one missing and one spare bring up the notice.
  if (isClosed || missingModuleIds.length === 0 || remainingAttachedModules.length === 0) return null;
  return (
    <InlineNotification
      type="alert"
      heading={t('extra_module_attached')}
      message={t('module_mismatch_body')}
      onCloseClick={() => setIsClosed(true)}
    />
  );
}
