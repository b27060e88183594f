/*
 * Surrounds the pages with what may appear over any of them: a toast after an update, a toast that
 * offers one, the dialog that the offer opens, and the driver alert. Store state decides which are
 * due. The offer's toast is made and removed by an effect, while its id lives in a ref that the
 * context's function shares, so components beneath can remove the toast too.
 */
import {
  type ReactElement,
  type ReactNode,
  useCallback,
  useEffect,
  useEffectEvent,
  useMemo,
  useRef,
  useState,
} from 'react';
import { toggleConfigValue } from '#contract/actions/config.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getActiveAlerts, getAlertIsPermanentlyIgnored } from '../selectors/alerts.ts';
import { getAvailableShellUpdate } from '../selectors/shell.ts';
import {
  ALERT_APP_UPDATE_AVAILABLE,
  ALERT_U2E_DRIVER_OUTDATED,
  alertDismissed,
} from '../store/alerts-slice.ts';
import { useAppDispatch, useAppSelector } from '../store/hooks.ts';
import styles from './Alerts.module.css';
import { AppUpdateToastContext, useToaster } from './toaster-context.ts';
import { U2EDriverOutdatedAlert } from './U2EDriverOutdatedAlert.tsx';
import { UpdateAppModal } from './UpdateAppModal.tsx';

/** Tells of updates of the application and of the old driver of a USB adapter, whichever page is open. */
export function Alerts({ children }: { children: ReactNode }): ReactElement {
  const { makeToast, eatToast } = useToaster();
  const { t, language } = useTranslation(['app_settings', 'branded']);
  const dispatch = useAppDispatch();
  const [isUpdateModalOpen, setIsUpdateModalOpen] = useState(false);
  // Only the first active alert is looked at; with an empty list this is undefined and no alert is
  // drawn.
  const [firstAlert] = useAppSelector(getActiveAlerts);
  const isUpdateAvailable = useAppSelector(state => getAvailableShellUpdate(state) !== null);
  const isUpdateIgnored = useAppSelector(state =>
    getAlertIsPermanentlyIgnored(state, ALERT_APP_UPDATE_AVAILABLE),
  );
  const hasJustUpdated = useAppSelector(state => state.config?.update.hasJustUpdated);

  const updateToastId = useRef<string | null>(null);
  const removeActiveAppUpdateToast = useCallback(() => {
    if (updateToastId.current !== null) eatToast(updateToastId.current);
    // Forgetting the id makes a second call do nothing, whether it comes from the effect or from
    // the context.
    updateToastId.current = null;
  }, [eatToast]);
  // A stable object keeps the context's readers from being drawn again whenever this component is.
  const updateToast = useMemo(() => ({ removeActiveAppUpdateToast }), [removeActiveAppUpdateToast]);

  const greetAfterUpdate = useEffectEvent(() => {
    if (!hasJustUpdated) return;
    makeToast(t('branded:vqpynxwfz_nex_successfully_updated'), 'success', {
      closeButton: true,
      disableTimeout: true,
    });
    // The check above has made sure that the flag is true, so toggling clears it. Without that
    // check a toggle would set it.
    dispatch(toggleConfigValue('update.hasJustUpdated'));
  });
  useEffect(() => greetAfterUpdate(), []);

  const offerUpdate = useEffectEvent(() => {
    updateToastId.current = makeToast(t('branded:vqpynxwfz_nex_update_available_variation'), 'warning', {
      className: styles.update_toast,
      closeButton: true,
      disableTimeout: true,
      linkText: t('view_update'),
      onLinkClick: () => setIsUpdateModalOpen(true),
    });
  });
  // Only an explicit false counts. A plain negation would also take null or undefined for "not
  // ignored" and offer the update too early.
  const isUpdateOffered = isUpdateAvailable && isUpdateIgnored === false;
  // biome-ignore lint/correctness/useExhaustiveDependencies: a toast keeps the language that it was made in
  useEffect(() => {
    // The old toast goes first, so a change of language replaces it instead of adding a second
    // one, and an offer that has ended leaves none behind.
    removeActiveAppUpdateToast();
    if (isUpdateOffered) offerUpdate();
  }, [isUpdateOffered, language, removeActiveAppUpdateToast]);

  return (
    <AppUpdateToastContext value={updateToast}>
      {firstAlert === ALERT_U2E_DRIVER_OUTDATED && (
        <U2EDriverOutdatedAlert
          dismissAlert={remember => dispatch(alertDismissed(ALERT_U2E_DRIVER_OUTDATED, remember))}
        />
      )}
      {isUpdateModalOpen && <UpdateAppModal closeModal={() => setIsUpdateModalOpen(false)} />}
      {children}
    </AppUpdateToastContext>
  );
}
