/*
 * Shows one saved quick transfer with its sections in tabs, and lets the user run, pin or delete
 * it. The id from the route feeds the protocol query, the hardware status, the pin, the new run
 * and the deletion. One notice state decides which dialog lies over the page. Starting a run sets
 * a flag that a failed request takes back, and a finished deletion drops the pin before the page
 * gives way to the protocol list.
 */
import { type ReactElement, useEffect, useState } from 'react';
import { useNavigate, useParams } from 'react-router';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { MediumButton } from '#components/touchscreen/MediumButton.tsx';
import { useScrollPosition } from '#components/touchscreen/useScrollPosition.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import {
  ANALYTICS_QUICK_TRANSFER_DETAILS_PAGE,
  ANALYTICS_QUICK_TRANSFER_RUN_FROM_DETAILS,
} from '#core/analytics/event-names.ts';
import { useTrackEventWithRobotSerial } from '#core/analytics/robot-analytics.ts';
import { useProtocolQuery } from '#core/data/protocol-queries.ts';
import { useCreateRunMutation } from '#core/data/run-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { getRobotProtocolDisplayName } from '#core/helpers/stored-protocol-name.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useProtocolHardwareStatus } from '#renderer/run-setup/readiness/useProtocolHardware.ts';
import { DeleteProtocolConfirmationModal } from '../../touchscreen/protocols/DeleteProtocolConfirmationModal.tsx';
import styles from '../../touchscreen/protocols/details/details.module.css';
import { ProtocolHeader } from '../../touchscreen/protocols/details/ProtocolHeader.tsx';
import { ProtocolSectionContent } from '../../touchscreen/protocols/details/ProtocolSectionContent.tsx';
import {
  type ProtocolDetailsTab,
  ProtocolSectionTabs,
} from '../../touchscreen/protocols/details/ProtocolSectionTabs.tsx';
import { ProtocolDetailsSectionContentSkeleton } from '../../touchscreen/protocols/details/skeletons.tsx';
import { TooManyPinsNotice } from '../../touchscreen/protocols/TooManyPinsNotice.tsx';
import { useHardwareStatusText } from '../../touchscreen/protocols/useHardwareStatusText.ts';
import { useProtocolPin } from '../../touchscreen/protocols/useProtocolPin.ts';

/**
 * The page opens on the first of these, but the initial state below names it separately, so a
 * change here may need one there too. The literal types keep the entries from widening to plain
 * strings.
 */
const TRANSFER_SECTION_TABS = ['summary', 'hardware', 'labware', 'deck'] as const;

/**
 * With an endless staleTime the cached record doesn't go stale by age, so opening the page again
 * reuses it unless something has invalidated it.
 */
const READ_ONCE = { staleTime: Number.POSITIVE_INFINITY };

/** One saved quick transfer. The robot keeps it as a protocol without anything to choose. */
export function QuickTransferDetails(): ReactElement {
  const { quickTransferId: transferId = '' } = useParams();
  const { t } = useTranslation('quick_transfer');
  const navigate = useNavigate();
  const { scrollRef, isScrolled } = useScrollPosition();
  const { trackEventWithRobotSerial } = useTrackEventWithRobotSerial();
  const { data: record, isLoading } = useProtocolQuery(transferId, READ_ONCE);
  const status = useProtocolHardwareStatus(transferId);
  const statusText = useHardwareStatusText(status.missingProtocolHardware, status.conflictedSlots);
  // This is the text for hardware that lacks nothing and has no conflicts. The header counts as
  // ready when the real status text equals it, so both must come from the same hook.
  const readyText = useHardwareStatusText([], []);
  const { isPinned, togglePin, forgetPin } = useProtocolPin(transferId, 'quickTransfer');
  const [currentOption, setCurrentOption] = useState<ProtocolDetailsTab>('summary');
  // One value serves both dialogs, so they can't be open at the same time.
  const [notice, setNotice] = useState<'pins' | 'deletion' | null>(null);
  const showFailure = useFailureToast();
  // Once the run is there its own page takes the screen.
  const [isStarting, setIsStarting] = useState(false);
  // A failure shows a toast and ends the starting state, which lets the user try again from the
  // same page. Success leaves the flag set.
  const { createRun } = useCreateRunMutation(useDocumentationState(), {
    onError: error => {
      showFailure(error);
      setIsStarting(false);
    },
  });

  // Undefined until the record is there. The header gets null as its title while loading, and an
  // empty title if loading ends without a record.
  const name = record && getRobotProtocolDisplayName(record.data);
  const closeNotice = () => setNotice(null);

  // biome-ignore lint/correctness/useExhaustiveDependencies: counts visits, whatever is known by then
  useEffect(() => {
    // The empty dependency list ties the event to mounting. With the name as a dependency, a visit
    // would be counted again when the record arrives; as it is, the name is undefined unless the
    // record was cached already.
    trackEventWithRobotSerial({ name: ANALYTICS_QUICK_TRANSFER_DETAILS_PAGE, properties: { name } });
  }, []);

  function handleRunTransfer(): void {
    // Set before the request goes out, so the header shows the start without waiting for the
    // robot's answer.
    setIsStarting(true);
    trackEventWithRobotSerial({ name: ANALYTICS_QUICK_TRANSFER_RUN_FROM_DETAILS, properties: { name } });
    createRun({ protocolId: transferId });
  }

  return (
    <>
      <div ref={scrollRef} />
      <ProtocolHeader
        title={isLoading ? null : (name ?? '')}
        chipText={isLoading || status.isLoading ? null : statusText}
        isReady={statusText === readyText}
        isScrolled={isScrolled}
        isProtocolFetching={isLoading}
        startSetup={isStarting}
        handleRunProtocol={handleRunTransfer}
      />
      <div className={styles.page}>
        <ProtocolSectionTabs
          options={TRANSFER_SECTION_TABS}
          currentOption={currentOption}
          setCurrentOption={setCurrentOption}
        />
        {isLoading ? (
          <ProtocolDetailsSectionContentSkeleton />
        ) : (
          <ProtocolSectionContent
            protocolId={transferId}
            protocolData={record ?? null}
            currentOption={currentOption}
          />
        )}
        <LayoutBox gap="0.5rem" marginTop="auto">
          <MediumButton
            flex="1"
            buttonType="secondary"
            iconName="pin"
            buttonText={t(isPinned ? 'unpin_transfer' : 'pin_transfer')}
            onClick={() => togglePin() || setNotice('pins')}
          />
          <MediumButton
            flex="1"
            buttonType="alertSecondary"
            iconName="trash"
            buttonText={t('delete_transfer')}
            onClick={() => setNotice('deletion')}
          />
        </LayoutBox>
      </div>
      {notice === 'pins' && <TooManyPinsNotice text={t('too_many_pins_body')} onClose={closeNotice} />}
      {notice === 'deletion' && (
        <DeleteProtocolConfirmationModal
          protocolId={transferId}
          title={t('delete_this_transfer')}
          deletedText={t('deleted_transfer')}
          onClose={closeNotice}
          onDeleted={() => {
            // The pin is dropped here and not on the click that opens the dialog, so closing the
            // dialog without deleting keeps it.
            forgetPin();
            void navigate('/protocols');
          }}
        >
          <StyledText oddStyle="bodyTextRegular" className={styles.name_in_dialog}>
            {t('will_be_deleted', { transferName: name ?? '' })}
          </StyledText>
        </DeleteProtocolConfirmationModal>
      )}
    </>
  );
}
