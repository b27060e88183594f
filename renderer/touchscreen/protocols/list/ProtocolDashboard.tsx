/*
 * Shows the protocols stored on the robot, the pinned ones in a carousel and the rest in a sorted
 * list. usePinnedAndOtherProtocols reads them, splits them by the pins in the config and drops
 * pins whose protocol is gone. Runs are read separately and reduced to last run times, which both
 * the sorting and the cards use. A delete chosen on a card sets one shared target id, and that
 * opens the confirmation modal. The quick transfer button looks for a working pipette before it
 * starts the flow.
 */
import { type ReactElement, useEffect, useMemo, useState } from 'react';
import { useNavigate } from 'react-router';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { TouchFloatingActionButton } from '#components/touchscreen/TouchFloatingActionButton.tsx';
import { updateConfigValue } from '#contract/actions/config.ts';
import type { ProtocolResource, RobotRun } from '#contract/robot-api/runs.ts';
import { ANALYTICS_QUICK_TRANSFER_FLOW_STARTED } from '#core/analytics/event-names.ts';
import { useTrackEventWithRobotSerial } from '#core/analytics/robot-analytics.ts';
import { useInstrumentsQuery } from '#core/data/hardware-queries.ts';
import { useNotifyAllRunsQuery } from '#core/data/notified-queries.ts';
import { useProtocolsQuery } from '#core/data/protocol-queries.ts';
import { useReadFailure } from '#core/frame/failures.ts';
import { getRobotProtocolDisplayName } from '#core/helpers/stored-protocol-name.ts';
import {
  getPinnedProtocolIds,
  getPinnedQuickTransferIds,
  getProtocolsOnDeviceSortKey,
} from '#core/selectors/config.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { Navigation } from '../../chrome/Navigation.tsx';
import { OddInfoScreen } from '../../chrome/OddInfoScreen.tsx';
import { DeleteProtocolConfirmationModal } from '../DeleteProtocolConfirmationModal.tsx';
import { getProtocolCardStatus } from './card-status.ts';
import styles from './list.module.css';
import { NoProtocols } from './NoProtocols.tsx';
import { PinnedProtocolCarousel } from './PinnedProtocolCarousel.tsx';
import { PipetteNotAttachedErrorModal } from './PipetteNotAttachedErrorModal.tsx';
import { ProtocolCard } from './ProtocolCard.tsx';
import { SortHeader } from './SortHeader.tsx';
import { getLastRunTimes, sortProtocolsOnDevice } from './sort-protocols.ts';

/**
 * Applies while an analysis is under way; without one the list isn't polled.
 */
const ANALYSIS_POLL_MS = 5000;

/**
 * A constant rather than [] in place, as is the one below: a new array on each render would count
 * as a change and make the memos and the effect run every time.
 */
const NO_PROTOCOLS: ProtocolResource[] = [];
const NO_RUNS: RobotRun[] = [];

interface ProtocolDashboardProps {
  /** Whether access control is on. */
  isTGSEnabled: boolean;
}

/** The protocols on the robot. */
export function ProtocolDashboard({ isTGSEnabled }: ProtocolDashboardProps): ReactElement {
  const { t } = useTranslation('protocol_info');
  // Holds the id and not the protocol, so the modal draws its data from the current list.
  const [targetProtocolId, setTargetProtocolId] = useState<string | null>(null);
  const runs = useNotifyAllRunsQuery().data?.data ?? NO_RUNS;
  const lastRunTimes = useMemo(() => getLastRunTimes(runs), [runs]);
  const sortKey = useAppSelector(getProtocolsOnDeviceSortKey);
  const { protocols, isLoading, readFailure, pinned, unpinned } = usePinnedAndOtherProtocols();
  // Sorts just the unpinned protocols, as the carousel keeps the order of the pins.
  const sorted = useMemo(
    () => sortProtocolsOnDevice(unpinned, lastRunTimes, sortKey),
    [unpinned, lastRunTimes, sortKey],
  );
  // Undefined when nothing is to be deleted, and also when the protocol has vanished from the list
  // in the meantime, which takes the modal away.
  const target = protocols.find(({ id }) => id === targetProtocolId);

  // A read failure can appear below protocols that were read earlier. The empty panel needs a list
  // that is empty, no longer loading and free of failure, or it would say that there is nothing
  // before this is known.
  return (
    <>
      <Navigation />
      <div className={styles.page}>
        {pinned.length > 0 && (
          <section className={styles.pins}>
            <StyledText as="h2" oddStyle="bodyTextSemiBold" className={styles.pins_title}>
              {t('pinned_protocols')}
            </StyledText>
            <PinnedProtocolCarousel
              pinnedProtocols={pinned}
              lastRunTimes={lastRunTimes}
              setTargetProtocolId={setTargetProtocolId}
            />
          </section>
        )}
        {sorted.length > 0 && (
          <>
            <SortHeader />
            <div className={styles.rows}>
              {sorted.map(protocol => (
                <ProtocolCard
                  key={protocol.id}
                  protocol={protocol}
                  lastRun={lastRunTimes.get(protocol.id)}
                  setTargetProtocolId={setTargetProtocolId}
                />
              ))}
            </div>
          </>
        )}
        {readFailure !== null && <OddInfoScreen type="neutral" flex="1" header={readFailure} />}
        {protocols.length === 0 && !isLoading && readFailure === null && <NoProtocols />}
      </div>
      {!isTGSEnabled && <QuickTransferButton />}
      {target && (
        <DeleteProtocolConfirmationModal
          protocolId={target.id}
          onClose={() => setTargetProtocolId(null)}
          onDeleted={() => setTargetProtocolId(null)}
        >
          <StyledText oddStyle="bodyTextSemiBold" className={styles.three_lines}>
            {getRobotProtocolDisplayName(target)}
          </StyledText>
          <StyledText oddStyle="bodyTextRegular">{t('protocol_list:delete_protocol_message')}</StyledText>
        </DeleteProtocolConfirmationModal>
      )}
    </>
  );
}

function usePinnedAndOtherProtocols() {
  const dispatch = useAppDispatch();
  const pinnedProtocolIds = useAppSelector(getPinnedProtocolIds);
  const pinnedTransferIds = useAppSelector(getPinnedQuickTransferIds);
  const protocolsQuery = useProtocolsQuery({
    // Gives false, which stops the polling, when there is no data or no protocol is being
    // analyzed. With one of three protocols still loading it gives 5000, until a later read shows
    // that one with another status.
    refetchInterval: ({ state }) => state.data?.data.some(isBeingAnalyzed) === true && ANALYSIS_POLL_MS,
  });
  const { data, isLoading, isFetchedAfterMount } = protocolsQuery;
  const readFailure = useReadFailure(protocolsQuery);
  const protocols = data?.data ?? NO_PROTOCOLS;

  const { pinned, unpinned } = useMemo(() => {
    // Pinned protocols come before pinned quick transfers, both in their stored order.
    const pinnedIds = [...pinnedProtocolIds, ...pinnedTransferIds];
    // Going through the pinned ids keeps their order, where filtering the protocols would give the
    // order of the list. An id without a protocol turns into [], which flatMap drops: pins a, b, c
    // with b gone give a, c.
    return {
      pinned: pinnedIds.flatMap(id => protocols.find(protocol => protocol.id === id) ?? []),
      unpinned: protocols.filter(({ id }) => !pinnedIds.includes(id)),
    };
  }, [protocols, pinnedProtocolIds, pinnedTransferIds]);

  // An old list may lack a protocol that has been pinned since, and an empty one may mean a robot that is starting.
  const isListSure = isFetchedAfterMount && protocols.length > 0;
  // Removes pins from the config when their protocol is no longer on the robot. With pins a and b
  // and a list that holds just a, it stores [a]. Once the config has changed, the effect finds
  // every id present and dispatches nothing, so it comes to rest.
  useEffect(() => {
    if (!isListSure) return;
    const isThere = (id: string) => protocols.some(protocol => protocol.id === id);
    // The two kinds of pins have separate config paths, so each list is checked and written on its
    // own, and an intact one isn't written.
    const lists = [
      ['protocols.pinnedProtocolIds', pinnedProtocolIds],
      ['protocols.pinnedQuickTransferIds', pinnedTransferIds],
    ] as const;
    for (const [path, ids] of lists) {
      if (!ids.every(isThere)) dispatch(updateConfigValue(path, ids.filter(isThere)));
    }
  }, [isListSure, protocols, pinnedProtocolIds, pinnedTransferIds, dispatch]);

  return { protocols, isLoading, readFailure, pinned, unpinned };
}

/**
 * Uses the same status function as the cards, so what they draw as loading is what keeps the
 * polling going.
 */
function isBeingAnalyzed(protocol: ProtocolResource): boolean {
  return getProtocolCardStatus(protocol) === 'loading';
}

/**
 * Owns the instruments query and the state of the missing pipette, so neither is in use while
 * access control keeps the button off the page.
 */
function QuickTransferButton(): ReactElement {
  const { t } = useTranslation('protocol_info');
  const navigate = useNavigate();
  const { trackEventWithRobotSerial } = useTrackEventWithRobotSerial();
  const instruments = useInstrumentsQuery().data?.data ?? [];
  const [isPipetteMissing, setIsPipetteMissing] = useState(false);

  function begin(): void {
    // A pipette that isn't ok doesn't count, nor does another kind of instrument. The check comes
    // before the tracking, so a flow that can't begin isn't reported as started.
    if (!instruments.some(({ ok, instrumentType }) => ok && instrumentType === 'pipette')) {
      setIsPipetteMissing(true);
      return;
    }
    trackEventWithRobotSerial({ name: ANALYTICS_QUICK_TRANSFER_FLOW_STARTED, properties: {} });
    void navigate('/quick-transfer/new');
  }

  return (
    <>
      <TouchFloatingActionButton
        buttonText={t('quick_transfer')}
        iconName="plus"
        aria-label={t('create_quick_transfer')}
        onClick={begin}
      />
      {isPipetteMissing && (
        <PipetteNotAttachedErrorModal
          onExit={() => setIsPipetteMissing(false)}
          onAttach={() => void navigate('/instruments')}
        />
      )}
    </>
  );
}
