/*
 * Offers to run, pin or delete a protocol from a menu drawn through a portal. The card's long
 * press flag decides whether the menu is there: closing clears it, and CardButton then stops
 * rendering this component. Running either opens the protocol's page or creates a run and goes to
 * its setup, while deleting hands the id to the parent, which asks for confirmation. If a pin is
 * refused, a notice takes the menu's place.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { generatePath, useNavigate } from 'react-router';
import { Icon, type IconName } from '#components/icons/Icon.tsx';
import { MenuItem } from '#components/pointer/MenuItem.tsx';
import { MenuList } from '#components/pointer/MenuList.tsx';
import type { LongPress } from '#components/touchscreen/useLongPress.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useCreateRunMutation } from '#core/data/run-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useNewestProtocolAnalysis } from '#core/runs/run-protocol.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { TooManyPinsNotice } from '../TooManyPinsNotice.tsx';
import { type PinKind, useProtocolPin } from '../useProtocolPin.ts';
import styles from './list.module.css';

interface ProtocolLongPressMenuProps {
  /** Of the protocol's card. */
  longpress: LongPress;
  protocolId: string;
  pinKind: PinKind;
  setTargetProtocolId: (protocolId: string) => void;
}

/** What can be done with a protocol without opening it. */
export function ProtocolLongPressMenu({
  longpress,
  protocolId,
  pinKind,
  setTargetProtocolId,
}: ProtocolLongPressMenuProps): ReactElement {
  const { t } = useTranslation('protocol_info');
  const navigate = useNavigate();
  const { isPinned, togglePin } = useProtocolPin(protocolId, pinKind);
  const analysis = useNewestProtocolAnalysis(protocolId);
  // Set when togglePin returns a falsy value. The long press flag has to stay set meanwhile, since
  // clearing it would unmount this component and the notice with it.
  const [hasTooManyPins, setHasTooManyPins] = useState(false);
  const { createRun } = useCreateRunMutation(useDocumentationState(), {
    onSuccess: ({ data }) => void navigate(generatePath('/runs/:runId/setup', { runId: data.id })),
    onError: useFailureToast(),
  });
  const close = () => longpress.setIsLongPressed(false);

  function run(): void {
    close();
    // Its own page asks for the values, which else would be the defaults whatever an earlier run has had.
    if (pinKind === 'protocol' && analysis?.runTimeParameters.length !== 0) {
      // Reached with one or more parameters and also while there is no analysis, since undefined
      // !== 0 is true. A run is created directly for a quick transfer, or for a protocol whose
      // analysis lists exactly 0 parameters.
      void navigate(generatePath('/protocols/:protocolId', { protocolId }));
    } else createRun({ protocolId });
  }

  // Comes after the hooks, which React needs to run in the same order on every render.
  if (hasTooManyPins) return createPortal(<TooManyPinsNotice onClose={close} />, getTopPortalEl());
  return createPortal(
    <MenuList isOnDevice onClick={close}>
      <Item icon="play-circle" text={t('run_protocol')} onClick={run} />
      <Item
        icon="pin"
        text={t(isPinned ? 'unpin_protocol' : 'pin_protocol')}
        onClick={() => (togglePin() ? close() : setHasTooManyPins(true))}
      />
      <Item
        icon="trash"
        text={t('delete_protocol')}
        isAlert
        onClick={() => {
          // The confirmation belongs to the dashboard and not to this menu, so it can open
          // although the menu is gone.
          close();
          setTargetProtocolId(protocolId);
        }}
      />
    </MenuList>,
    getTopPortalEl(),
  );
}

interface ItemProps {
  icon: IconName;
  text: string;
  isAlert?: boolean;
  onClick: () => void;
}

/**
 * The click handler and the alert flag go on to MenuItem untouched; the icon and the text make up
 * the row.
 */
function Item({ icon, text, ...rest }: ItemProps): ReactElement {
  return (
    <MenuItem {...rest}>
      <span className={styles.menu_row}>
        <Icon name={icon} size="2.5rem" />
        {text}
      </span>
    </MenuItem>
  );
}
