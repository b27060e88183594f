import { useVirtualizer } from '@tanstack/react-virtual';
import { type ReactElement, type RefObject, useRef } from 'react';
import type { StoredProtocolData } from '#contract/protocols.ts';
import { ProtocolCard } from './ProtocolCard.tsx';
import styles from './ProtocolList.module.css';

const USUAL_CARD_HEIGHT = 140;
const GAP = 8;

interface ProtocolCardsProps {
  protocols: readonly StoredProtocolData[];
  /** The element that scrolls. */
  scrollerRef: RefObject<HTMLElement | null>;
  onRun: (protocol: StoredProtocolData) => void;
  onSend: (protocol: StoredProtocolData) => void;
}

/** Each card draws a deck, so only those in sight are there; padding stands in for the others. */
export function ProtocolCards({ protocols, scrollerRef, onRun, onSend }: ProtocolCardsProps): ReactElement {
  const listRef = useRef<HTMLDivElement>(null);
  const scrollMargin = listRef.current?.offsetTop ?? 0;
  const virtualizer = useVirtualizer({
    count: protocols.length,
    getScrollElement: () => scrollerRef.current,
    getItemKey: index => protocols[index]!.protocolKey,
    estimateSize: () => USUAL_CARD_HEIGHT,
    gap: GAP,
    overscan: 3,
    scrollMargin,
    // The first cards are there at once, before the page's size is known.
    initialRect: { width: 0, height: window.innerHeight },
  });
  const shown = virtualizer.getVirtualItems();
  const heightAbove = (shown[0]?.start ?? scrollMargin) - scrollMargin;
  const heightBelow = virtualizer.getTotalSize() + scrollMargin - (shown.at(-1)?.end ?? scrollMargin);

  return (
    <div
      ref={listRef}
      className={styles.cards}
      style={{ paddingTop: heightAbove, paddingBottom: heightBelow }}
    >
      {shown.map(({ key, index }) => (
        <div key={key} ref={virtualizer.measureElement} data-index={index}>
          <ProtocolCard
            storedProtocolData={protocols[index]!}
            handleRunProtocol={onRun}
            handleSendProtocolToZevo={onSend}
          />
        </div>
      ))}
    </div>
  );
}
