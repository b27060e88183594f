/*
 * Offers the actions on one stored protocol in a popup menu and asks before deleting it.
 * Reanalysing, showing the folder and removing are dispatched to the store from here, while
 * running and sending are handed to the parent, which owns their slideouts. The entries are
 * rebuilt at each render from the latest analysis, and the ones that don't apply are filtered out
 * before the menu gets them.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { OverflowBtn } from '#components/pointer/OverflowBtn.tsx';
import { PopupMenu, type PopupMenuEntry } from '#components/pointer/PopupMenu.tsx';
import {
  analyzeStoredProtocol,
  removeStoredProtocol,
  viewStoredProtocolSourceFolder,
} from '#contract/actions/protocols.ts';
import type { StoredProtocolData } from '#contract/protocols.ts';
import { ANALYTICS_DELETE_PROTOCOL_FROM_APP, ANALYTICS_PROCEED_TO_RUN } from '#core/analytics/event-names.ts';
import { useTrackEvent } from '#core/analytics/useTrackEvent.ts';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import { getStoredProtocolDisplayName } from '#core/helpers/stored-protocol-name.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { QM2_ROBOT_TYPE, ZEVO_DISPLAY_NAME } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ConfirmDeleteProtocolModal } from './ConfirmDeleteProtocolModal.tsx';

interface ProtocolOverflowMenuProps {
  storedProtocolData: StoredProtocolData;
  handleRunProtocol: (protocol: StoredProtocolData) => void;
  handleSendProtocolToZevo: (protocol: StoredProtocolData) => void;
  /** It is written for the older robot, and the analysis says so. */
  invalidRobotType?: boolean;
}

/** What can be done with a protocol. */
export function ProtocolOverflowMenu({
  storedProtocolData,
  handleRunProtocol,
  handleSendProtocolToZevo,
  invalidRobotType = false,
}: ProtocolOverflowMenuProps): ReactElement {
  const { protocolKey, srcFileNames, mostRecentAnalysis } = storedProtocolData;
  const protocolName = getStoredProtocolDisplayName(protocolKey, srcFileNames, mostRecentAnalysis);
  const { t } = useTranslation(['protocol_list', 'shared']);
  const dispatch = useAppDispatch();
  const trackEvent = useTrackEvent();
  // The question lives in this component's state, and although its dialog is drawn in a portal, it
  // is still a child in React's tree. If the card with this menu were unmounted, the dialog would
  // vanish with it.
  const [isDeletionAsked, setIsDeletionAsked] = useState(false);
  // A protocol without an analysis counts as fit for sending: the optional chain gives undefined,
  // which differs from the older robot's type. With a null analysis and no refusal, the send entry
  // is therefore shown while the setup entry is hidden.
  const isForZevo = mostRecentAnalysis?.robotType !== QM2_ROBOT_TYPE && !invalidRobotType;

  // The extra isHidden is for the filter below. Entries that leave it out have undefined there and
  // are kept, so reanalyse, show in folder and delete are offered whatever the analysis says.
  const entries: (PopupMenuEntry & { isHidden?: boolean })[] = [
    {
      text: t('start_setup'),
      testId: 'ProtocolOverflowMenu_run',
      // Nothing can be set up before the first analysis tells what the protocol needs.
      isHidden: invalidRobotType || mostRecentAnalysis === null,
      // Counts the intent to run, not a run: the event goes out before the parent opens its
      // slideout, where the user can still close it.
      onClick: () => {
        trackEvent({ name: ANALYTICS_PROCEED_TO_RUN, properties: { sourceLocation: 'ProtocolsLanding' } });
        handleRunProtocol(storedProtocolData);
      },
    },
    {
      text: t('shared:reanalyze'),
      testId: 'ProtocolOverflowMenu_reanalyze',
      // Needs nothing but the key, so it also works when there is no analysis yet.
      onClick: () => dispatch(analyzeStoredProtocol(protocolKey)),
    },
    {
      text: t('send_to_robot_overflow', { robot_display_name: ZEVO_DISPLAY_NAME }),
      testId: 'ProtocolOverflowMenu_sendToQM3',
      isHidden: !isForZevo,
      onClick: () => handleSendProtocolToZevo(storedProtocolData),
    },
    {
      text: t('show_in_folder'),
      testId: 'ProtocolOverflowMenu_showInFolder',
      onClick: () => dispatch(viewStoredProtocolSourceFolder(protocolKey)),
    },
    {
      text: t('shared:delete'),
      testId: 'ProtocolOverflowMenu_deleteProtocol',
      // Nothing is removed at this point; it only brings up the question, and deleteProtocol runs
      // when that is confirmed.
      onClick: () => setIsDeletionAsked(true),
    },
  ];

  // Runs on confirmation only; cancelling just resets the flag. The event and the closing follow
  // the dispatch at once, without waiting for an outcome, so the event tells that removal was
  // requested, not that it succeeded.
  function deleteProtocol(): void {
    dispatch(removeStoredProtocol(protocolKey));
    trackEvent({ name: ANALYTICS_DELETE_PROTOCOL_FROM_APP, properties: {} });
    setIsDeletionAsked(false);
  }

  return (
    <>
      <PopupMenu entries={entries.filter(({ isHidden }) => !isHidden)}>
        {buttonProps => (
          <OverflowBtn
            {...buttonProps}
            aria-label={protocolName}
            menuOf={protocolName}
            data-testid="ProtocolOverflowMenu_overflowBtn"
          />
        )}
      </PopupMenu>
      {isDeletionAsked &&
        createPortal(
          <ConfirmDeleteProtocolModal
            protocolName={protocolName}
            cancelDeleteProtocol={() => setIsDeletionAsked(false)}
            handleClickDelete={deleteProtocol}
          />,
          getModalPortalEl(),
        )}
    </>
  );
}
