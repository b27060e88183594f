/*
 * Wraps a card's content in a button and decides what a tap and a long press do, from the
 * protocol's status and pin kind. Both gestures can end in the isLongPressed flag of useLongPress:
 * while it is set, a modal or a menu is rendered beside the button. A tap on a failed protocol
 * sets that flag instead of navigating, so it gets the failure modal either way.
 */
import clsx from 'clsx';
import type { ReactElement, ReactNode } from 'react';
import { generatePath, useNavigate } from 'react-router';
import { Btn } from '#components/primitives/Btn.tsx';
import { useLongPress } from '#components/touchscreen/useLongPress.ts';
import type { ProtocolResource } from '#contract/robot-api/runs.ts';
import { getPinKind } from '../useProtocolPin.ts';
import { getProtocolCardStatus, type ProtocolCardStatus } from './card-status.ts';
import { FailedAnalysisModal } from './FailedAnalysisModal.tsx';
import styles from './list.module.css';
import { ProtocolLongPressMenu } from './ProtocolLongPressMenu.tsx';

/**
 * Partial because the other statuses have no style of their own; their lookup gives undefined,
 * which clsx skips.
 */
const STATUS_STYLES: Partial<Record<ProtocolCardStatus, string>> = {
  failed: styles.failed,
  'requires-csv': styles.requires_csv,
};

interface CardButtonProps {
  protocol: ProtocolResource;
  /** Called with the protocol that the user wants to delete. */
  setTargetProtocolId: (protocolId: string) => void;
  className?: string;
  children: ReactNode;
}

/** What the cards of protocols have in common: a tap opens the protocol, a long press its menu. */
export function CardButton({
  protocol,
  setTargetProtocolId,
  className,
  children,
}: CardButtonProps): ReactElement {
  const navigate = useNavigate();
  const longpress = useLongPress();
  const status = getProtocolCardStatus(protocol);
  const pinKind = getPinKind(protocol);
  const isFailed = status === 'failed';

  function open(): void {
    if (isFailed) longpress.setIsLongPressed(true);
    else if (pinKind === 'quickTransfer') {
      // A quick transfer is a protocol resource too but has its own route, so the pin kind picks
      // the path.
      void navigate(generatePath('/quick-transfer/:quickTransferId', { quickTransferId: protocol.id }));
    } else void navigate(generatePath('/protocols/:protocolId', { protocolId: protocol.id }));
  }

  // The modal and the menu are siblings of the button, not children. React passes events from a
  // portal up through the component tree, so inside the button a tap on the menu would reach open
  // as well.
  return (
    <>
      <Btn
        ref={longpress.ref}
        type="button"
        className={clsx(styles.card, STATUS_STYLES[status], className)}
        onClick={open}
      >
        {children}
      </Btn>
      {longpress.isLongPressed &&
        (isFailed ? (
          <FailedAnalysisModal protocol={protocol} onClose={() => longpress.setIsLongPressed(false)} />
        ) : (
          <ProtocolLongPressMenu
            longpress={longpress}
            protocolId={protocol.id}
            pinKind={pinKind}
            setTargetProtocolId={setTargetProtocolId}
          />
        ))}
    </>
  );
}
