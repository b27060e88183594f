/*
 * Takes the user from a stored protocol, by way of its parameters if it has any, to a run on one
 * given robot. The selected protocol is worked out anew on each render from the stored list and
 * the selected key, and the parameters, the analysis and the run creation follow from it. Page 1
 * shows the protocols and page 2 the parameter form; the footer moves between them and confirms.
 * `close` puts this state back, since the component can stay mounted while the slideout is closed.
 */
import { type ReactElement, useState } from 'react';
import { Slideout } from '#components/overlays/Slideout.tsx';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import type { ViewableRobot } from '#core/robots/viewable-robot.ts';
import { getStoredProtocols } from '#core/selectors/stored-protocols.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { QM2_ROBOT_TYPE } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import {
  useAreHistoricOffsetsLoading,
  useLegacyOffsetCandidatesForAnalysis,
} from '#renderer/run-setup/legacy-offsets/historic-offsets.ts';
import { LegacyApplyHistoricOffsets } from '#renderer/run-setup/legacy-offsets/LegacyApplyHistoricOffsets.tsx';
import { useShouldApplyOffsets } from '#renderer/run-setup/legacy-offsets/useShouldApplyOffsets.ts';
import { getStoredAnalysisStatus } from '../analysis-status.ts';
import { withDefaultValues } from '../parameters/parameter-values.ts';
import { RunTimeParameterForm } from '../parameters/RunTimeParameterForm.tsx';
import { useParameterOverrides } from '../parameters/useParameterOverrides.ts';
import { RunCreationFooter, type RunCreationPage } from './RunCreationFooter.tsx';
import { StoredProtocolList } from './StoredProtocolList.tsx';
import { useCreateRunFromProtocolSource } from './useCreateRunFromProtocolSource.ts';
import { useIsInSight } from './useIsInSight.ts';

export interface ChooseProtocolSlideoutProps {
  robot: ViewableRobot;
  showSlideout: boolean;
  onCloseClick: () => void;
}

/** Lets the user choose the stored protocol that a given robot runs next. */
export function ChooseProtocolSlideout(props: ChooseProtocolSlideoutProps): ReactElement {
  // The inner component is separate because its hooks run for this robot and so have to be called
  // below the provider.
  return (
    <ApiHostProvider robotName={props.robot.name}>
      <ChooseProtocolSlideoutComponent {...props} />
    </ApiHostProvider>
  );
}

function ChooseProtocolSlideoutComponent({
  robot,
  showSlideout,
  onCloseClick,
}: ChooseProtocolSlideoutProps): ReactElement {
  const { t } = useTranslation(['device_details', 'shared']);
  const isInSight = useIsInSight(showSlideout);
  const [currentPage, setCurrentPage] = useState<RunCreationPage>(1);
  // Null as long as the user hasn't picked anything; the first protocol is then taken.
  const [selectedKey, setSelectedKey] = useState<string | null>(null);

  // A protocol without an analysis has no robot type to compare and is left out.
  const protocols = useAppSelector(getStoredProtocols).filter(
    ({ mostRecentAnalysis }) => mostRecentAnalysis?.robotType === robot.robotModel,
  );
  // Looked up by key, so a protocol that was updated in the store is current here. If the selected
  // one disappears from the list, the first takes its place; null remains for an empty list.
  const selectedProtocol =
    protocols.find(({ protocolKey }) => protocolKey === selectedKey) ?? protocols[0] ?? null;
  const [parameters, setParameters] = useParameterOverrides(selectedProtocol);
  const creation = useCreateRunFromProtocolSource(selectedProtocol);

  const status = getStoredAnalysisStatus(selectedProtocol?.mostRecentAnalysis);
  // Offsets are looked up for a usable analysis only. The parameters don't depend on this:
  // `useParameterOverrides` reads them from the protocol itself.
  const analysis =
    status === 'error' || status === 'stale' ? null : (selectedProtocol?.mostRecentAnalysis ?? null);
  const isOlderRobot = robot.robotModel === QM2_ROBOT_TYPE;
  // True for a robot of another model than the older one, and while the slideout is out of sight.
  // Both offset hooks get the same flag, so that they agree on whether offsets matter.
  const hasNoOffsets = !isOlderRobot || !isInSight;
  const offsetCandidates = useLegacyOffsetCandidatesForAnalysis(analysis, hasNoOffsets);
  const areOffsetsLoading = useAreHistoricOffsetsLoading(hasNoOffsets);
  const [shouldApplyOffsets, setShouldApplyOffsets] = useShouldApplyOffsets();

  // The choice is frozen while a run is being created, so the protocol on screen stays the one
  // that was sent. Otherwise the outcome of the last attempt is cleared first, because it belonged
  // to the previous protocol.
  function select(protocolKey: string): void {
    if (creation.isCreatingRun) return;
    creation.reset();
    setSelectedKey(protocolKey);
  }

  function confirm(): void {
    // Declining the offsets sends an empty list; the candidates found remain available if the user
    // changes their mind.
    const labwareOffsets = shouldApplyOffsets ? offsetCandidates : [];
    void creation.createRunFromProtocolSource({ parameters, labwareOffsets });
  }

  // Setting the defaults isn't covered by clearing the key. The overrides stay valid as long as
  // protocol and analysis are the same, so if the first protocol was selected and its cycles were
  // set from 5 to 7, the 7 would still be there on reopening.
  function close(): void {
    onCloseClick();
    creation.reset();
    setParameters(withDefaultValues(parameters));
    setCurrentPage(1);
    setSelectedKey(null);
  }

  // A protocol without parameters has a single step. The choice counts as complete once a protocol
  // is selected and its offsets are no longer loading, and the offer to apply offsets appears on
  // page 1 for the older robot alone.
  return (
    <Slideout
      isExpanded={showSlideout}
      onCloseClick={close}
      title={t('choose_protocol_to_run', { name: robot.name })}
      multiSlideoutSpecs={{ currentStep: currentPage, maxSteps: parameters.length > 0 ? 2 : 1 }}
      footer={
        <RunCreationFooter
          parameters={parameters}
          currentPage={currentPage}
          isChoiceComplete={selectedProtocol !== null && !areOffsetsLoading}
          backText={t('shared:change_protocol')}
          onBack={() => setCurrentPage(1)}
          onContinue={() => setCurrentPage(2)}
          onConfirm={confirm}
          creation={creation}
          robotName={robot.name}
        >
          {isOlderRobot && currentPage === 1 && (
            <LegacyApplyHistoricOffsets
              offsetCandidates={offsetCandidates}
              shouldApplyOffsets={shouldApplyOffsets}
              setShouldApplyOffsets={setShouldApplyOffsets}
              analysis={analysis}
            />
          )}
        </RunCreationFooter>
      }
    >
      {isInSight &&
        (currentPage === 2 ? (
          <RunTimeParameterForm parameters={parameters} onChange={setParameters} />
        ) : (
          <StoredProtocolList
            protocols={protocols}
            selectedProtocol={selectedProtocol}
            handleSelectProtocol={select}
            robotName={robot.name}
            {...creation}
          />
        ))}
    </Slideout>
  );
}
