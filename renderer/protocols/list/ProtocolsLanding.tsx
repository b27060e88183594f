/*
 * Loads the stored protocols when the page is mounted and chooses between the list, a spinner and
 * the empty state. The choice rests on three values from the store: the protocols, whether the
 * list has loaded and the failure message.
 */
import { type ReactElement, useEffect } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { fetchStoredProtocols } from '#contract/actions/protocols.ts';
import { useListFocus } from '#core/frame/useListFocus.ts';
import { getStoredProtocols } from '#core/selectors/stored-protocols.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './ProtocolList.module.css';
import { ProtocolList } from './ProtocolList.tsx';
import { ProtocolsEmptyState } from './ProtocolsEmptyState.tsx';
import { useAddFailureToast } from './useAddFailureToast.ts';

/** The page with all protocols that the user keeps on this computer. */
export function ProtocolsLanding(): ReactElement {
  const { t } = useTranslation('shared');
  const dispatch = useAppDispatch();
  const storedProtocols = useAppSelector(getStoredProtocols);
  const listFailure = useAppSelector(state => state.protocolStorage.listFailureMessage);
  const isListLoaded = useAppSelector(state => state.protocolStorage.isListLoaded);
  useAddFailureToast();
  // Null stands for a count that isn't known yet, which keeps a list still loading apart from one
  // that is loaded and empty.
  useListFocus(isListLoaded ? storedProtocols.length : null);

  useEffect(() => {
    dispatch(fetchStoredProtocols());
  }, [dispatch]);

  // Comes first, so protocols already in the store stay in view during a new fetch or after a
  // failed one.
  if (storedProtocols.length > 0) return <ProtocolList storedProtocols={storedProtocols} />;
  // Whoever has protocols shouldn't read for a moment that there are none.
  if (!isListLoaded && listFailure === null) {
    return (
      <div className={styles.loading}>
        <Icon name="qm-spinner" spin size="4rem" aria-label={t('loading')} />
      </div>
    );
  }
  // Reached when the list has loaded empty or its loading failed; only the second brings a
  // message.
  return <ProtocolsEmptyState listFailure={listFailure} />;
}
