/*
 * Shows one robot's deck as an editable map and as a table, with setup help on demand. The outer
 * component decides by the robot's presence whether to mount the deck view or an offline notice,
 * and owns the help dialog's open state. The inner view polls the configuration and the
 * maintenance run, derives the table rows from the same configuration that the map draws, and
 * passes edits to the shared editing tools. Running work or an engaged emergency stop leaves both
 * views visible but takes editing away.
 */
import { type ReactElement, useState } from 'react';
import { DeckConfigurator } from '#components/deck-configurator/DeckConfigurator.tsx';
import { InfoScreen } from '#components/lists/InfoScreen.tsx';
import { ListTable } from '#components/lists/ListTable.tsx';
import { Banner } from '#components/notices/Banner.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { linkTextClass } from '#components/styles/text-styles.ts';
import {
  useNotifyCurrentMaintenanceRun,
  useNotifyDeckConfigurationQuery,
} from '#core/data/notified-queries.ts';
import { useCurrentRunStatusFlags } from '#core/data/run-status-hooks.ts';
import { useIsRobotPresent } from '#core/robots/hooks.ts';
import { useIsEstopEngaged } from '#core/upkeep/useIsEstopEngaged.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { DeckFixtureSetupInstructionsModal } from './DeckFixtureSetupInstructionsModal.tsx';
import styles from './DeviceDetailsDeckConfiguration.module.css';
import { listDeckHardware } from './deck-hardware.ts';
import {
  DECK_CONFIG_POLL_MS,
  useDeckConfigurationEditingTools,
} from './useDeckConfigurationEditingTools.tsx';

/**
 * Milliseconds between polls: a maintenance run that starts elsewhere locks the map after about
 * five seconds at the latest if no notification comes sooner and the request succeeds.
 */
const DECK_CONFIG_MAINTENANCE_RUN_POLL_MS = 5000;

/** What stands in a robot's deck, to be seen and changed. */
export function DeviceDetailsDeckConfiguration({ robotName }: { robotName: string }): ReactElement {
  const { t } = useTranslation('device_details');
  const isPresent = useIsRobotPresent(robotName);
  // The dialog is mounted just while this is true, and its onClose sets it back; without that it
  // would stay open.
  const [isHelpShown, setIsHelpShown] = useState(false);
  return (
    <section className={styles.section}>
      <div className={styles.header}>
        <StyledText as="h2" desktopStyle="bodyLargeSemiBold">
          {t('deck_configuration', { robotName })}
        </StyledText>
        <Btn type="button" className={linkTextClass('link')} onClick={() => setIsHelpShown(true)}>
          {t('setup_instructions')}
        </Btn>
      </div>
      {isPresent ? (
        <Deck robotName={robotName} />
      ) : (
        <InfoScreen height="15rem" content={t('offline_deck_configuration')} />
      )}
      {isHelpShown && <DeckFixtureSetupInstructionsModal onClose={() => setIsHelpShown(false)} />}
    </section>
  );
}

/**
 * Kept apart from the outer component so that its queries and editing hooks are mounted only while
 * the robot is present; hooks can't be called conditionally within one component.
 */
function Deck({ robotName }: { robotName: string }): ReactElement {
  const { t } = useTranslation(['device_details', 'deck_configuration', 'shared']);
  const { data } = useNotifyDeckConfigurationQuery({ refetchInterval: DECK_CONFIG_POLL_MS });
  // Gives the map and the row builder an empty deck until the first answer. The table looks at
  // data itself to tell "loading" from "no fixtures", since both yield zero rows.
  const deckConfig = data ?? [];
  const { isRunRunning } = useCurrentRunStatusFlags();
  const maintenanceRun = useNotifyCurrentMaintenanceRun({
    refetchInterval: DECK_CONFIG_MAINTENANCE_RUN_POLL_MS,
  }).data;
  // Any current maintenance run counts as busy, whatever its status. While the query has no data,
  // the optional chain gives undefined and the robot counts as not busy.
  const isRobotBusy = maintenanceRun?.data.id !== undefined;
  // Locks the map like the two run checks, but no banner here explains it.
  const isEstopEngaged = useIsEstopEngaged(robotName);
  // The add handler and addFixtureModal belong together: the modal has to be rendered below, or a
  // click on a free place would have no dialog to show.
  const { addFixtureToCutout, removeFixtureFromCutout, addFixtureModal } =
    useDeckConfigurationEditingTools(false);
  const hardware = listDeckHardware(deckConfig, t);

  // An empty editableCutoutIds list leaves no cutout to edit, whereas undefined sets no limit;
  // swapping the two would unlock the map during a run. Either of the three conditions is enough
  // to lock it.
  return (
    <>
      {isRunRunning && (
        <Banner type="warning">{t('deck_configuration_is_not_available_when_run_is_in_progress')}</Banner>
      )}
      {isRobotBusy && (
        <Banner type="warning">{t('deck_configuration_is_not_available_when_robot_is_busy')}</Banner>
      )}
      <div className={styles.deck}>
        <div className={styles.map}>
          <DeckConfigurator
            deckConfig={deckConfig}
            handleClickAdd={addFixtureToCutout}
            handleClickRemove={removeFixtureFromCutout}
            editableCutoutIds={isRunRunning || isRobotBusy || isEstopEngaged ? [] : undefined}
          />
        </div>
        <div className={styles.table}>
          <ListTable headers={[t('location'), t('deck_hardware')]}>
            {hardware.map(({ displayLocation, displayName }) => (
              <HardwareRow key={displayLocation} cells={[displayLocation, displayName]} />
            ))}
            {hardware.length === 0 && (
              <HardwareRow cells={[t(data ? 'no_deck_fixtures' : 'shared:loading')]} />
            )}
          </ListTable>
        </div>
      </div>
      {addFixtureModal}
    </>
  );
}

/**
 * The texts serve as React keys, so the cells of one row must differ from each other. A single
 * cell is used for the loading and empty messages.
 */
function HardwareRow({ cells }: { cells: readonly string[] }): ReactElement {
  return (
    <tr className={styles.row}>
      {cells.map(text => (
        <td key={text}>
          <StyledText desktopStyle="bodyDefaultRegular">{text}</StyledText>
        </td>
      ))}
    </tr>
  );
}
