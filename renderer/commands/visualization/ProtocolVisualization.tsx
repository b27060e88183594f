import { type ReactElement, useEffect } from 'react';
import { useParams } from 'react-router';
import { Icon } from '#components/icons/Icon.tsx';
import { fetchStoredProtocols } from '#contract/actions/protocols.ts';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { useDiscoveredRobot } from '#core/robots/hooks.ts';
import { getStoredProtocol } from '#core/selectors/stored-protocols.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { VisualizerContainer } from './VisualizerContainer.tsx';
import styles from './visualization.module.css';

/** Shows a protocol step by step, as stored on this computer or as a robot runs it. */
export function ProtocolVisualization(): ReactElement {
  const { protocolKey = null, runId, robotName = null } = useParams();
  const robot = useDiscoveredRobot(robotName);
  const protocol = useAppSelector(state => getStoredProtocol(state, protocolKey));
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(fetchStoredProtocols());
  }, [dispatch]);

  if (!protocol?.mostRecentAnalysis || (runId !== undefined && robot === null)) return <LoadingIcon />;
  const content = (
    <VisualizerContainer
      key={protocol.protocolKey}
      protocolKey={protocol.protocolKey}
      srcFileNames={protocol.srcFileNames}
      analysisOutput={protocol.mostRecentAnalysis}
      runId={runId}
    />
  );
  return runId === undefined ? content : <ApiHostProvider robotName={robotName!}>{content}</ApiHostProvider>;
}

function LoadingIcon(): ReactElement {
  return (
    <div className={styles.loading}>
      <Icon name="qm-spinner" size="8rem" spin />
    </div>
  );
}
