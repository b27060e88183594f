/*
 * Splits the work between an outer component that holds the chosen robot and an inner one that
 * does the rest beneath ApiHostProvider. The robot's name goes to the provider, and the inner
 * component hands a new choice back up through setSelectedRobot. Page 1 picks the robot; page 2,
 * which exists if the protocol has parameters, edits their values. Both ways forward pass a check
 * for room on the robot before confirm sends parameters and offsets to the run creation hook.
 * Closing puts the robot, the page, the parameters and the creation state back to their start.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { useNavigate } from 'react-router';
import type { ProtocolAnalysisOutput, StoredProtocolData } from '#contract/protocols.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { getStoredProtocolDisplayName } from '#core/helpers/stored-protocol-name.ts';
import { useIsRobotUpdateAvailable } from '#core/robot-update/offers.ts';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { getRobotPath } from '#core/robots/robot-path.ts';
import type { ViewableRobot } from '#core/robots/viewable-robot.ts';
import { QM2_ROBOT_TYPE } from '#definitions/constants.ts';
import { RobotOutOfStorageModal } from '#renderer/devices/RobotOutOfStorageModal.tsx';
import { useIsRobotStorageFull } from '#renderer/devices/useIsRobotStorageFull.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import {
  useAreHistoricOffsetsLoading,
  useLegacyOffsetCandidatesForAnalysis,
} from '#renderer/run-setup/legacy-offsets/historic-offsets.ts';
import { LegacyApplyHistoricOffsets } from '#renderer/run-setup/legacy-offsets/LegacyApplyHistoricOffsets.tsx';
import { useShouldApplyOffsets } from '#renderer/run-setup/legacy-offsets/useShouldApplyOffsets.ts';
import { getAnalysisStatus } from '../analysis-status.ts';
import { withDefaultValues } from '../parameters/parameter-values.ts';
import { RunTimeParameterForm } from '../parameters/RunTimeParameterForm.tsx';
import { useParameterOverrides } from '../parameters/useParameterOverrides.ts';
import { ChooseRobotSlideout } from './ChooseRobotSlideout.tsx';
import { RunCreationFooter, type RunCreationPage } from './RunCreationFooter.tsx';
import { useCreateRunFromProtocolSource } from './useCreateRunFromProtocolSource.ts';

export interface ChooseRobotToRunProtocolSlideoutProps {
  storedProtocolData: StoredProtocolData;
  showSlideout: boolean;
  onCloseClick: () => void;
}

/** Puts a stored protocol on a robot of the user's choice and opens the new run's page. */
export function ChooseRobotToRunProtocolSlideout(
  props: ChooseRobotToRunProtocolSlideoutProps,
): ReactElement | null {
  // The choice lives above the provider because the provider needs the name, while the inner
  // component that changes it is the provider's child.
  const [selectedRobot, setSelectedRobot] = useState<ViewableRobot | null>(null);
  const { mostRecentAnalysis } = props.storedProtocolData;
  // Without an analysis nothing is drawn, even while showSlideout is true, and the inner component
  // can count on a non-null analysis. The check stands after useState because hooks have to run in
  // the same order on each render.
  if (mostRecentAnalysis === null) return null;
  return (
    <ApiHostProvider robotName={selectedRobot?.name ?? null}>
      <ChooseRobotToRunProtocolSlideoutComponent
        {...props}
        analysis={mostRecentAnalysis}
        selectedRobot={selectedRobot}
        setSelectedRobot={setSelectedRobot}
      />
    </ApiHostProvider>
  );
}

interface ComponentProps extends ChooseRobotToRunProtocolSlideoutProps {
  analysis: ProtocolAnalysisOutput;
  selectedRobot: ViewableRobot | null;
  setSelectedRobot: (robot: ViewableRobot | null) => void;
}

function ChooseRobotToRunProtocolSlideoutComponent({
  storedProtocolData,
  analysis,
  showSlideout,
  onCloseClick,
  selectedRobot,
  setSelectedRobot,
}: ComponentProps): ReactElement {
  const { t } = useTranslation(['protocol_details', 'shared']);
  const navigate = useNavigate();
  const [currentPage, setCurrentPage] = useState<RunCreationPage>(1);
  const [parameters, setParameters] = useParameterOverrides(storedProtocolData);
  const hasParameters = parameters.length > 0;

  const robotName = selectedRobot?.name ?? null;
  const needsUpdate = useIsRobotUpdateAvailable(robotName);
  const isStorageFull = useIsRobotStorageFull();
  const [isStorageDialogOpen, setIsStorageDialogOpen] = useState(false);

  // With no robot chosen this compares undefined with the constant and gives false. Both offset
  // hooks then get true as their last argument, as they do for a robot of another model, and the
  // footer leaves out the offsets block.
  const isOlderRobot = selectedRobot?.robotModel === QM2_ROBOT_TYPE;
  const offsetCandidates = useLegacyOffsetCandidatesForAnalysis(analysis, !isOlderRobot);
  const areOffsetsLoading = useAreHistoricOffsetsLoading(!isOlderRobot);
  const [shouldApplyOffsets, setShouldApplyOffsets] = useShouldApplyOffsets();

  const creation = useCreateRunFromProtocolSource(
    storedProtocolData,
    hasParameters ? ['confirm_parameters'] : [],
  );

  // Guards the step to page 2 as well as the final confirmation, so a full robot is noticed before
  // values are typed in and once more before the run is made. When there is no room, goOn is
  // dropped and not kept for later: after the dialog the user has to press the button again.
  function ifThereIsRoom(goOn: () => void): void {
    if (isStorageFull) setIsStorageDialogOpen(true);
    else goOn();
  }

  // When the user has declined the offsets, an empty list is sent in place of the candidates. The
  // promise is discarded on purpose with void, since the outcome reaches the page through the
  // creation object that the slideout and the footer receive.
  function confirm(): void {
    const labwareOffsets = shouldApplyOffsets ? offsetCandidates : [];
    void creation.createRunFromProtocolSource({ parameters, labwareOffsets });
  }

  // The hooks keep their state while the slideout is merely hidden, so it is cleared by hand here.
  // Otherwise the next opening could start on page 2 with old values, an old robot or an old
  // error. The reset also keeps a run that is half made from going on: requests that have not been
  // sent yet stay unsent.
  function close(): void {
    onCloseClick();
    creation.reset();
    setParameters(withDefaultValues(parameters));
    setCurrentPage(1);
    setSelectedRobot(null);
  }

  const { protocolKey, srcFileNames } = storedProtocolData;
  const protocolName = getStoredProtocolDisplayName(protocolKey, srcFileNames, analysis);
  // The first argument is fixed at false, so an analysis that is under way is not told apart here;
  // the status comes from the stored analysis alone.
  const analysisStatus = getAnalysisStatus(false, analysis);

  // The creation fields are spread first, so a prop named after them wins if the names clash. An
  // analysis with the result 'not-ok' gives a null robotType but still passes its type on as
  // preferredType. The footer waits for historic offsets to load before it calls the choice
  // complete, so that confirm does not send a list that is still being gathered. The storage
  // dialog also needs a robot name, because its confirm button leads to that robot's file manager.
  return (
    <>
      <ChooseRobotSlideout
        {...creation}
        isExpanded={showSlideout}
        onCloseClick={close}
        title={
          currentPage === 2
            ? t('select_parameters_for_robot', { robot_name: robotName ?? '' })
            : t('choose_robot_to_run', { protocol_name: protocolName })
        }
        robotType={analysis.result === 'not-ok' ? null : (analysis.robotType ?? null)}
        preferredType={analysis.robotType ?? null}
        showIdleOnly
        isAnalysisError={analysisStatus === 'error'}
        isAnalysisStale={analysisStatus === 'stale'}
        selectedRobot={selectedRobot}
        setSelectedRobot={setSelectedRobot}
        isSelectedRobotOnDifferentSoftwareVersion={needsUpdate}
        multiSlideout={
          hasParameters
            ? {
                currentPage,
                secondPage: <RunTimeParameterForm parameters={parameters} onChange={setParameters} />,
              }
            : undefined
        }
        footer={
          <RunCreationFooter
            parameters={parameters}
            currentPage={currentPage}
            isChoiceComplete={selectedRobot !== null && !needsUpdate && !areOffsetsLoading}
            backText={t('shared:change_robot')}
            onBack={() => setCurrentPage(1)}
            onContinue={() => ifThereIsRoom(() => setCurrentPage(2))}
            onConfirm={() => ifThereIsRoom(confirm)}
            creation={creation}
            robotName={robotName}
          >
            {isOlderRobot && (
              <LegacyApplyHistoricOffsets
                offsetCandidates={offsetCandidates}
                shouldApplyOffsets={shouldApplyOffsets}
                setShouldApplyOffsets={setShouldApplyOffsets}
                analysis={analysis}
              />
            )}
          </RunCreationFooter>
        }
      />
      {isStorageDialogOpen &&
        robotName !== null &&
        createPortal(
          <RobotOutOfStorageModal
            onConfirm={() => navigate(`${getRobotPath(robotName)}/robot-settings/file-manager`)}
            onClose={() => setIsStorageDialogOpen(false)}
          />,
          getTopPortalEl(),
        )}
    </>
  );
}
