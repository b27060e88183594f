/*
 * Picks the analysis to show from the route and hands it to VisualizerContainer. Without a run id
 * it is the one stored on this computer; with one, the robot is looked up and the run's own
 * analysis is preferred. Until there is an analysis to show, a spinner takes its place. The stored
 * protocols are asked for in both cases, because a run also draws on the stored analysis.
 */
import { type ReactElement, useEffect } from 'react';
import { useParams } from 'react-router';
import { Icon } from '#components/icons/Icon.tsx';
import { InfoScreen } from '#components/lists/InfoScreen.tsx';
import { fetchStoredProtocols } from '#contract/actions/protocols.ts';
import { getStoredProtocolDisplayName } from '#core/helpers/stored-protocol-name.ts';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { useDiscoveredRobot } from '#core/robots/hooks.ts';
import { useProtocolOfRun } from '#core/runs/run-protocol.ts';
import { getStoredProtocol } from '#core/selectors/stored-protocols.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { VisualizerContainer } from './VisualizerContainer.tsx';
import styles from './visualization.module.css';

/** Shows a protocol step by step, as stored on this computer or as a robot runs it. */
export function ProtocolVisualization(): ReactElement {
  // The route may lack each of these; a missing runId is what selects the stored protocol.
  const { protocolKey = '', runId, robotName = null } = useParams();
  const robot = useDiscoveredRobot(robotName);
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(fetchStoredProtocols());
  }, [dispatch]);

  // The key makes React start afresh for another protocol, so that the current step, the picked
  // slot and the rest of the state below don't carry over. The run further down is keyed by its id
  // for the same reason.
  if (runId === undefined) return <StoredProtocol key={protocolKey} protocolKey={protocolKey} />;
  // The run is read within ApiHostProvider, which is only rendered once the robot has been found.
  if (robot === null) return <LoadingIcon />;
  return (
    <ApiHostProvider robotName={robotName}>
      <ProtocolOfRun key={runId} protocolKey={protocolKey} runId={runId} />
    </ApiHostProvider>
  );
}

function StoredProtocol({ protocolKey }: { protocolKey: string }): ReactElement {
  const { t } = useTranslation(['protocol_visualization', 'protocol_list']);
  const protocol = useAppSelector(state => getStoredProtocol(state, protocolKey));
  // Covers a protocol that isn't in the store yet as well as one without an analysis.
  if (!protocol?.mostRecentAnalysis) return <LoadingIcon />;
  const { srcFileNames, mostRecentAnalysis } = protocol;
  // Such an analysis lacks the value of a parameter, so its steps can't be shown and a notice
  // takes their place.
  if (mostRecentAnalysis.result === 'parameter-value-required') {
    return (
      <InfoScreen
        backgroundColor="transparent"
        content={t('protocol_list:csv_file_required')}
        subContent={t('steps_depend_on_file')}
      />
    );
  }
  return (
    <VisualizerContainer
      protocolKey={protocolKey}
      protocolName={getStoredProtocolDisplayName(protocolKey, srcFileNames, mostRecentAnalysis)}
      analysis={mostRecentAnalysis}
      storedAnalysis={mostRecentAnalysis}
    />
  );
}

/** The robot's own analysis. Until it is there, that of this computer stands in for it where there is one. */
function ProtocolOfRun({ protocolKey, runId }: { protocolKey: string; runId: string }): ReactElement {
  const { protocolData, displayName } = useProtocolOfRun(runId);
  const protocol = useAppSelector(state => getStoredProtocol(state, protocolKey));
  const storedAnalysis = protocol?.mostRecentAnalysis ?? null;
  // An analysis that still waits for a parameter value can't stand in for the run's own.
  const isWholeStored = storedAnalysis !== null && storedAnalysis.result !== 'parameter-value-required';
  // As soon as the run's data arrives it replaces the stored analysis in the same container,
  // without a remount, since the key is the run's id.
  const analysis = protocolData ?? (isWholeStored ? storedAnalysis : null);
  if (analysis === null) return <LoadingIcon />;
  // The stored analysis is passed on even where it couldn't be shown, as the container reads the
  // config and the creation time from it.
  return (
    <VisualizerContainer
      protocolKey={protocolKey}
      protocolName={displayName ?? ''}
      analysis={analysis}
      storedAnalysis={storedAnalysis}
    />
  );
}

function LoadingIcon(): ReactElement {
  return (
    <div className={styles.loading}>
      <Icon name="qm-spinner" size="8rem" spin />
    </div>
  );
}
