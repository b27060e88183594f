/*
 * Polls the ids of the robot's protocols and compares each list with the one before, which a ref
 * keeps. New ids are fetched, and each protocol that isn't a quick transfer gets a notice that
 * stays until it is closed. After that the list of protocols is refreshed, and the status bar
 * confirms if at least one was announced.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { truncateString } from '#components/pointer/truncate-string.ts';
import type { ApiHost } from '#core/api/host.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { getProtocol } from '#core/api/protocols.ts';
import { getErrorMessage } from '#core/api/request-error.ts';
import { useProtocolIdsQuery, useProtocolsQuery } from '#core/data/protocol-queries.ts';
import { useRobotCache } from '#core/data/robot-cache.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { getRobotProtocolDisplayName } from '#core/helpers/stored-protocol-name.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { playStatusBarAnimation } from '../shared/status-bar.ts';

const PROTOCOL_IDS_POLL_MS = 3000;
const MAX_NAME_LENGTH = 30;

const log = createLogger('touchscreen');

/** Tells of each protocol that a computer sends to the robot. */
export function useProtocolReceiptToast(): void {
  const { t } = useTranslation(['protocol_info', 'shared']);
  const { makeToast } = useToaster();
  const host = useApiHost();
  const cache = useRobotCache(host);
  const protocolIds = useProtocolIdsQuery({ refetchInterval: PROTOCOL_IDS_POLL_MS }).data?.data;
  const knownIds = useRef(protocolIds);

  // As an effect event it sees the current host and translation, while the effect below still runs
  // only for a new list of ids.
  const announce = useEffectEvent(async (newIds: string[]) => {
    let hasReceived = false;
    try {
      // One failed request ends the whole batch: the error is logged, with neither a notice nor a
      // refresh.
      const protocols = await Promise.all(newIds.map(id => fetchProtocol(host, id)));
      // Those are made here, on this screen.
      const received = protocols.filter(({ protocolKind }) => protocolKind !== 'quick-transfer');
      hasReceived = received.length > 0;
      for (const name of received.map(getRobotProtocolDisplayName)) {
        makeToast(t('protocol_added', { protocol_name: truncateString(name, MAX_NAME_LENGTH) }), 'success', {
          buttonText: formatText(t('shared:close'), 'capitalize'),
          disableTimeout: true,
          displayType: 'odd',
          waitsForDialogs: true,
        });
      }
    } catch (error) {
      log.error(getErrorMessage(error));
      return;
    }
    // Quick transfers get here too, so the list is refreshed even when nothing was announced.
    await cache.refresh(useProtocolsQuery.key(), 'protocols');
    if (hasReceived) await playStatusBarAnimation(host, 'confirm');
  });

  useEffect(() => {
    if (protocolIds === undefined) return;
    // Before the first answer the ref is undefined, and undefined is not false, so protocols that
    // were there already count as known. Later, a and b followed by a, b and c leaves c.
    const newIds = protocolIds.filter(id => knownIds.current?.includes(id) === false);
    // Stored before the fetching begins, so that the next poll doesn't announce the same ids
    // again.
    knownIds.current = protocolIds;
    if (newIds.length > 0) void announce(newIds);
  }, [protocolIds]);
}

async function fetchProtocol(host: ApiHost, protocolId: string) {
  // The catch in announce logs this like a failed request.
  if (host === null) throw new Error('no host provider info inside of useProtocolReceiptToast');
  return (await getProtocol(host, protocolId)).data.data;
}
