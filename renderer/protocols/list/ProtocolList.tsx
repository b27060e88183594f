/*
 * Lays out the page for a list that has protocols: header with sort menu and import button, the
 * cards, and three slideouts. A card's action reports its protocol here, which selects it by key
 * and opens the slideout for running or sending. The sort order comes from the config and not from
 * local state, so the sort menu and the cards follow the same value.
 */
import { type ReactElement, useState } from 'react';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Slideout } from '#components/overlays/Slideout.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { StoredProtocolData } from '#contract/protocols.ts';
import { getProtocolsStoredSortKey } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { EmptyStateLinks } from '../import/EmptyStateLinks.tsx';
import { ProtocolUploadInput } from '../import/ProtocolUploadInput.tsx';
import { ChooseRobotToRunProtocolSlideout } from '../run/ChooseRobotToRunProtocolSlideout.tsx';
import { SendProtocolToZevoSlideout } from '../run/SendProtocolToZevoSlideout.tsx';
import { ProtocolCards } from './ProtocolCards.tsx';
import styles from './ProtocolList.module.css';
import { ProtocolSortMenu } from './ProtocolSortMenu.tsx';
import { isProtocolSort, useSortedProtocols } from './useSortedProtocols.ts';

export function ProtocolList({ storedProtocols }: { storedProtocols: StoredProtocolData[] }): ReactElement {
  const { t } = useTranslation('protocol_info');
  const storedSortKey = useAppSelector(getProtocolsStoredSortKey);
  // The config may hold null or a text that is no known order; both fall back to alphabetical, so
  // the sorting below gets a key that it has a comparison for.
  const sortKey = isProtocolSort(storedSortKey) ? storedSortKey : 'alphabetical';
  const sortedProtocols = useSortedProtocols(sortKey, storedProtocols);

  const [isImportOpen, setIsImportOpen] = useState(false);
  // The key is kept, not the protocol itself. A new analysis or other change in the store thus
  // reaches an open slideout, which would otherwise go on showing the data from the moment of the
  // click.
  const [selectedKey, setSelectedKey] = useState<string | null>(null);
  const [isRunOpen, setIsRunOpen] = useState(false);
  const [isSendOpen, setIsSendOpen] = useState(false);
  // Undefined before the first choice and after the chosen protocol has been removed; in both
  // cases neither slideout is rendered.
  const selectedProtocol = storedProtocols.find(({ protocolKey }) => protocolKey === selectedKey);

  // Closing a slideout only clears its flag while the selection stays, so the component remains
  // mounted with its state. Choosing another protocol changes the React key, and a fresh slideout
  // is mounted that carries nothing over from the protocol before.
  return (
    <div className={styles.page}>
      <div className={styles.header}>
        <StyledText as="h1" desktopStyle="headingLargeBold">
          {t('protocols')}
        </StyledText>
        <div className={styles.controls}>
          <ProtocolSortMenu sortKey={sortKey} />
          <SecondaryButton type="button" onClick={() => setIsImportOpen(true)}>
            {t('import')}
          </SecondaryButton>
        </div>
      </div>
      <ProtocolCards
        protocols={sortedProtocols}
        onRun={({ protocolKey }) => {
          // Both updates are batched into one render, so the slideout never opens for the protocol
          // that was selected earlier.
          setSelectedKey(protocolKey);
          setIsRunOpen(true);
        }}
        onSend={({ protocolKey }) => {
          setSelectedKey(protocolKey);
          setIsSendOpen(true);
        }}
      />
      <EmptyStateLinks title={t('create_or_download')} />

      <Slideout
        title={t('import_new_protocol')}
        isExpanded={isImportOpen}
        onCloseClick={() => setIsImportOpen(false)}
      >
        <ProtocolUploadInput onUpload={() => setIsImportOpen(false)} />
      </Slideout>
      {selectedProtocol && (
        <>
          <ChooseRobotToRunProtocolSlideout
            key={`ChooseRobotToRunProtocolSlideout_${selectedKey}`}
            storedProtocolData={selectedProtocol}
            showSlideout={isRunOpen}
            onCloseClick={() => setIsRunOpen(false)}
          />
          <SendProtocolToZevoSlideout
            key={`SendProtocolToZevoSlideout_${selectedKey}`}
            storedProtocolData={selectedProtocol}
            isExpanded={isSendOpen}
            onCloseClick={() => setIsSendOpen(false)}
          />
        </>
      )}
    </div>
  );
}
