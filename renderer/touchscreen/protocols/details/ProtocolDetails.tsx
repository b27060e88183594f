/*
 * Shows one protocol stored on the robot and starts a run of it. The outer component switches
 * between the details and the page for entering values, guided by the history entry; the inner one
 * loads the analysis, shows the status and handles pinning, deleting and running. A protocol
 * without parameters gets its run at once, while one with parameters first passes through the
 * outer component. Dialogs share one piece of state, so at most one is open.
 */
import { type ReactElement, useState } from 'react';
import { useLocation, useNavigate, useParams } from 'react-router';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { MediumButton } from '#components/touchscreen/MediumButton.tsx';
import { useScrollPosition } from '#components/touchscreen/useScrollPosition.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useCreateRunMutation } from '#core/data/run-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { getRobotProtocolDisplayName } from '#core/helpers/stored-protocol-name.ts';
import type { CompletedProtocolAnalysis, RunTimeParameter } from '#definitions/protocol/types.ts';
import { useIsRobotStorageFull } from '#renderer/devices/useIsRobotStorageFull.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useRobotProtocolAnalysis } from '#renderer/protocols/run/useRobotProtocolAnalysis.ts';
import { useProtocolHardwareStatus } from '#renderer/run-setup/readiness/useProtocolHardware.ts';
import { DeleteProtocolConfirmationModal } from '../DeleteProtocolConfirmationModal.tsx';
import { ProtocolSetupParameters } from '../parameters/ProtocolSetupParameters.tsx';
import { TooManyPinsNotice } from '../TooManyPinsNotice.tsx';
import { useHardwareStatusText } from '../useHardwareStatusText.ts';
import { useProtocolPin } from '../useProtocolPin.ts';
import styles from './details.module.css';
import { ProtocolHeader } from './ProtocolHeader.tsx';
import { ProtocolSectionContent } from './ProtocolSectionContent.tsx';
import { type ProtocolDetailsTab, ProtocolSectionTabs } from './ProtocolSectionTabs.tsx';
import { RobotOutOfStorageModal } from './RobotOutOfStorageModal.tsx';
import { ProtocolDetailsSectionContentSkeleton } from './skeletons.tsx';

/** Marks the step in the history in which the user chooses values, so that the way back leads to the details. */
interface DetailsLocationState {
  isEnteringValues?: boolean;
}

/** One protocol on the robot: what it needs, and the way to a run of it. */
export function ProtocolDetails(): ReactElement {
  // The empty string only satisfies the type where the route gives no id.
  const { protocolId = '' } = useParams();
  const navigate = useNavigate();
  const location = useLocation();
  // Kept here and not in DetailsPage, which is unmounted while the values are entered.
  const [enteredParameters, setEnteredParameters] = useState<readonly RunTimeParameter[] | null>(null);

  function enterValues(parameters: readonly RunTimeParameter[]): void {
    setEnteredParameters(parameters);
    // Pushes a second entry with the same path, so only the state tells the two apart. Going back
    // drops that state and brings the details up again.
    void navigate(location.pathname, { state: { isEnteringValues: true } satisfies DetailsLocationState });
  }

  // The state is null on an ordinary visit, and the router doesn't know its type, hence the cast
  // and the strict comparison.
  const isEnteringValues = (location.state as DetailsLocationState | null)?.isEnteringValues === true;
  // Both conditions are needed: the history entry can outlive this component, and after a new
  // mount there are no parameters to show, so the details appear instead. The key gives each
  // protocol a fresh DetailsPage, so an open tab or dialog doesn't carry over to the next one.
  return isEnteringValues && enteredParameters !== null ? (
    <ProtocolSetupParameters protocolId={protocolId} runTimeParameters={enteredParameters} />
  ) : (
    <DetailsPage key={protocolId} protocolId={protocolId} onEnterValues={enterValues} />
  );
}

interface DetailsPageProps {
  protocolId: string;
  /**
   * Gets the parameters as the analysis lists them; called only when there is at least one.
   */
  onEnterValues: (parameters: readonly RunTimeParameter[]) => void;
}

function DetailsPage({ protocolId, onEnterValues }: DetailsPageProps): ReactElement {
  const { t } = useTranslation(['protocol_details', 'protocol_info']);
  const navigate = useNavigate();
  const { scrollRef, isScrolled } = useScrollPosition();
  const { analysis, isAnalyzing, protocolRecord } = useRobotProtocolAnalysis(protocolId);
  // Judged from the same analysis that decides below whether a run can begin.
  const status = useStatusChip(protocolId, analysis);
  const { isPinned, togglePin } = useProtocolPin(protocolId);
  const isStorageFull = useIsRobotStorageFull();
  const [currentOption, setCurrentOption] = useState<ProtocolDetailsTab>('summary');
  // Which dialog is open, or null for none; setting one replaces another.
  const [notice, setNotice] = useState<'pins' | 'deletion' | 'storage' | null>(null);
  const showFailure = useFailureToast();
  // Once the run is there its own page takes the screen.
  const [isStarting, setIsStarting] = useState(false);
  // There is no handler for success here: isStarting stays true then, so the header doesn't fall
  // back to its idle state.
  const { createRun } = useCreateRunMutation(useDocumentationState(), {
    onError: error => {
      showFailure(error);
      // Gives the header back after a refusal, so the user can try again.
      setIsStarting(false);
    },
  });

  // Null until the analysis is done and the record is there. The dialog for deleting names the
  // protocol, so it waits for this too.
  const title =
    isAnalyzing || protocolRecord === null ? null : getRobotProtocolDisplayName(protocolRecord.data);
  const closeNotice = () => setNotice(null);

  // The order matters. Full storage is reported first, whatever the analysis says; without a
  // completed analysis nothing happens; then parameters decide between asking for values and
  // starting. With two parameters and free storage, for example, no run is created here and
  // onEnterValues gets both.
  function handleRunProtocol(): void {
    if (isStorageFull) setNotice('storage');
    else if (analysis?.status !== 'completed') return;
    else if (analysis.runTimeParameters.length > 0) onEnterValues(analysis.runTimeParameters);
    else {
      // Set before the request goes out, so the header shows the start at once.
      setIsStarting(true);
      createRun({ protocolId });
    }
  }

  return (
    <>
      <div ref={scrollRef} />
      <ProtocolHeader
        title={title}
        chipText={isAnalyzing ? null : status.text}
        isReady={status.isReady}
        isScrolled={isScrolled}
        isProtocolFetching={isAnalyzing}
        startSetup={isStarting}
        handleRunProtocol={handleRunProtocol}
      />
      <div className={styles.page}>
        <ProtocolSectionTabs currentOption={currentOption} setCurrentOption={setCurrentOption} />
        {isAnalyzing ? (
          <ProtocolDetailsSectionContentSkeleton />
        ) : (
          <ProtocolSectionContent
            protocolId={protocolId}
            protocolData={protocolRecord}
            currentOption={currentOption}
          />
        )}
        <LayoutBox gap="0.5rem" marginTop="auto">
          <MediumButton
            flex="1"
            buttonType="secondary"
            iconName="pin"
            buttonText={t(isPinned ? 'protocol_info:unpin_protocol' : 'protocol_info:pin_protocol')}
            onClick={() => togglePin() || setNotice('pins')}
          />
          <MediumButton
            flex="1"
            buttonType="alertSecondary"
            iconName="trash"
            buttonText={t('protocol_info:delete_protocol')}
            onClick={() => setNotice('deletion')}
          />
        </LayoutBox>
      </div>
      {notice === 'pins' && <TooManyPinsNotice onClose={closeNotice} />}
      {notice === 'storage' && (
        <RobotOutOfStorageModal onClose={closeNotice} onConfirm={() => void navigate('/robot-settings')} />
      )}
      {notice === 'deletion' && title !== null && (
        <DeleteProtocolConfirmationModal
          protocolId={protocolId}
          onClose={closeNotice}
          onDeleted={() => void navigate('/protocols')}
        >
          <StyledText oddStyle="bodyTextRegular" className={styles.name_in_dialog}>
            {t('delete_protocol_perm', { name: title })}
          </StyledText>
        </DeleteProtocolConfirmationModal>
      )}
    </>
  );
}

/** Whether the protocol can run on this robot as it stands. The text is null while that isn't known. */
function useStatusChip(
  protocolId: string,
  analysis: CompletedProtocolAnalysis | null,
): { text: string | null; isReady: boolean } {
  // Combines two questions, whether the hardware is there and whether the protocol still needs a
  // file, into one text and one flag. isReady is true only when loading is over, the hardware fits
  // and no value is required.
  const { t } = useTranslation('protocol_details');
  const { missingProtocolHardware, conflictedSlots, isLoading } = useProtocolHardwareStatus(protocolId);
  const hardwareText = useHardwareStatusText(missingProtocolHardware, conflictedSlots);
  // The hook gives only a text, so readiness is found by comparing it with the text for nothing
  // missing and no conflicts. Both calls are hooks and must stay above the early returns.
  const hasHardware = hardwareText === useHardwareStatusText([], []);
  // Before the hardware is known, empty lists would look like a robot that has everything.
  if (isLoading) return { text: null, isReady: false };
  // A missing analysis takes this way too, so the text then speaks of the hardware alone.
  if (analysis?.result !== 'parameter-value-required') return { text: hardwareText, isReady: hasHardware };
  // From here on a required file is still to be chosen, so isReady stays false even with all the
  // hardware in place. With the hardware there, the text is the file's alone, capitalized;
  // otherwise it follows the hardware text after an '&', in its original case.
  const needsFile = t('requires_csv');
  return {
    text: hasHardware ? formatText(needsFile, 'capitalize') : `${hardwareText} & ${needsFile}`,
    isReady: false,
  };
}
