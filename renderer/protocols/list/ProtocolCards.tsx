/*
 * Shows the protocols as a virtual list that scrolls with the page's main element rather than in a
 * box of its own. Heights begin as an estimate and are replaced by measured ones as cards are
 * mounted, and each card is placed absolutely from the result. The card that last got the focus
 * stays mounted even when it is scrolled out of sight.
 */
import { defaultRangeExtractor, useVirtualizer } from '@tanstack/react-virtual';
import { type ReactElement, useRef, useState } from 'react';
import type { StoredProtocolData } from '#contract/protocols.ts';
import { ProtocolCard } from './ProtocolCard.tsx';
import styles from './ProtocolList.module.css';

const USUAL_CARD_HEIGHT = 140;
const GAP = 8;

interface ProtocolCardsProps {
  protocols: readonly StoredProtocolData[];
  onRun: (protocol: StoredProtocolData) => void;
  onSend: (protocol: StoredProtocolData) => void;
}

/** Each card draws a deck, so only those in sight are there, and the one in use: its dialog must not go with it. */
export function ProtocolCards({ protocols, onRun, onSend }: ProtocolCardsProps): ReactElement {
  const listRef = useRef<HTMLUListElement>(null);
  // Zero at the first render, when the ref is still empty. The virtualizer counts this offset into
  // each start, so it is taken off again where the card's top is set.
  const scrollMargin = listRef.current?.offsetTop ?? 0;
  const [keyInUse, setKeyInUse] = useState<string | null>(null);
  // Is -1 before any card has had the focus, and also once the protocol in use has gone from the
  // list.
  const indexInUse = protocols.findIndex(({ protocolKey }) => protocolKey === keyInUse);
  const virtualizer = useVirtualizer({
    count: protocols.length,
    getScrollElement: () => listRef.current?.closest('main') ?? null,
    // Measured heights are remembered by key, so after a new sort each height stays with its
    // protocol and not with its place.
    getItemKey: index => protocols[index]!.protocolKey,
    estimateSize: () => USUAL_CARD_HEIGHT,
    gap: GAP,
    overscan: 3,
    scrollMargin,
    // With cards 10 to 14 in sight and an overscan of 3 the default gives 7 to 17; card 2 in use
    // makes it 2, 7 to 17. The set avoids a duplicate when that card is in range anyway, and the
    // sort puts the late addition in its place.
    rangeExtractor: range => {
      const indexes = new Set(defaultRangeExtractor(range));
      if (indexInUse !== -1) indexes.add(indexInUse);
      return [...indexes].sort((a, b) => a - b);
    },
    // The first cards are there at once, before the page's size is known.
    initialRect: { width: 0, height: window.innerHeight },
  });

  return (
    <ul ref={listRef} className={styles.cards} style={{ height: virtualizer.getTotalSize() }}>
      {virtualizer.getVirtualItems().map(({ key, index, start }) => (
        <li
          key={key}
          ref={virtualizer.measureElement}
          data-index={index}
          className={styles.card}
          style={{ top: start - scrollMargin }}
          onFocus={() => setKeyInUse(protocols[index]!.protocolKey)}
        >
          <ProtocolCard
            storedProtocolData={protocols[index]!}
            handleRunProtocol={onRun}
            handleSendProtocolToZevo={onSend}
          />
        </li>
      ))}
    </ul>
  );
}
