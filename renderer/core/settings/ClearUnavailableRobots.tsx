/*
 * Offers a button that clears the discovered robots after a confirmation. The button opens the
 * dialog, which is rendered into the modal portal and holds no state: it reports back through two
 * callbacks, one that closes it and one that closes it and goes on to clear. Whether there is
 * anything to clear is decided at the moment of confirming, and a toast tells the outcome either
 * way.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { TertiaryButton } from '#components/buttons/TertiaryButton.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { clearDiscoveryCache } from '#contract/actions/discovery.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getModalPortalEl } from '../frame/portals.tsx';
import { useToaster } from '../frame/toaster-context.ts';
import { getReachableRobots, getUnreachableRobots } from '../robots/discovered-robots.ts';
import { useAppDispatch, useAppStore } from '../store/hooks.ts';
import type { State } from '../store/state.ts';
import { LinkButton, Setting } from './Setting.tsx';
import styles from './settings.module.css';

/** Forgets all robots at once, if any of them is away: those that are there are found again. */
export function ClearUnavailableRobots(): ReactElement {
  const { t } = useTranslation('app_settings');
  const dispatch = useAppDispatch();
  // The store itself is taken instead of a selector, so that this row isn't rendered again with
  // each change to the robots.
  const store = useAppStore();
  const { makeToast } = useToaster();
  const [isConfirming, setIsConfirming] = useState(false);

  // The dialog closes first, whichever branch follows. The state is read afresh here because
  // robots may have come or gone while the dialog was open.
  function clear(): void {
    setIsConfirming(false);
    if (isAnyRobotAway(store.getState())) {
      dispatch(clearDiscoveryCache());
      makeToast(t('successfully_deleted_unavail_robots'), 'success');
    } else {
      makeToast(t('no_unavail_robots_to_clear'), 'error');
    }
  }

  return (
    <Setting
      title={t('clear_unavail_robots')}
      description={t('clear_robots_description')}
      control={
        <TertiaryButton onClick={() => setIsConfirming(true)}>{t('clear_robots_button')}</TertiaryButton>
      }
    >
      {isConfirming &&
        createPortal(
          <Confirmation cancel={() => setIsConfirming(false)} proceed={clear} />,
          getModalPortalEl(),
        )}
    </Setting>
  );
}

/**
 * A robot counts as away if it is unreachable, or if it is reachable but its health status is
 * anything other than 'ok'. With no unreachable robots and two reachable ones, of which one isn't
 * 'ok', the result is true; with no robots at all it is false.
 */
function isAnyRobotAway(state: State): boolean {
  return (
    getUnreachableRobots(state).length > 0 ||
    getReachableRobots(state).some(({ healthStatus }) => healthStatus !== 'ok')
  );
}

function Confirmation({ cancel, proceed }: { cancel: () => void; proceed: () => void }): ReactElement {
  const { t } = useTranslation(['app_settings', 'shared']);
  return (
    <Modal type="warning" title={t('clear_unavailable_robots')} onClose={cancel}>
      <div className={styles.dialog}>
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t('clearing_cannot_be_undone')}
        </StyledText>
        <div className={styles.dialog_buttons}>
          <LinkButton onClick={cancel}>{formatText(t('shared:cancel'), 'capitalize')}</LinkButton>
          <PrimaryButton variant="warning" onClick={proceed}>
            {t('clear_confirm')}
          </PrimaryButton>
        </div>
      </div>
    </Modal>
  );
}
