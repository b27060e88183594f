/*
 * Asks for confirmation, sends the disconnect request and tells how it went. The stage isn't
 * stored: each render derives it from the request, the list of networks and whether the robot can
 * still be reached over Wi-Fi. The stage can therefore turn to done without any answer. On the
 * first such render an effect marks the Wi-Fi as disconnected in the cache.
 */
import { type ReactElement, useEffect, useRef, useState } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { linkTextClass } from '#components/styles/text-styles.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useRobotCache } from '#core/data/robot-cache.ts';
import { useNetworkingStatusQuery } from '#core/data/system-queries.ts';
import { usePostWifiDisconnectMutation } from '#core/data/system-writes.ts';
import { useFailureText } from '#core/frame/failures.ts';
import { useIsRobotConnectable } from '#core/robots/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useRobotNetworkInterfaces } from '../network-interfaces.ts';
import { markWifiDisconnectedInCache, useWifiList } from './wifi-networks.ts';

export interface DisconnectModalProps {
  robotName: string;
  onCancel: () => void;
}

/** Takes the page's robot off its Wi-Fi. The answer may travel on that very network, and then never comes. */
export function DisconnectModal({ robotName, onCancel }: DisconnectModalProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared', 'branded']);
  const getFailureText = useFailureText(t('shared:unknown_error'));
  // Undefined when no network in the list is active.
  const activeSsid = useWifiList().find(network => network.active)?.ssid;
  // The list forgets the network while the dialog still tells of it.
  const [ssid = ''] = useState(activeSsid);
  const isConnectable = useIsRobotConnectable(robotName);
  const hasWifi = useRobotNetworkInterfaces().wifi?.ipAddress != null;
  // A documented mutation error is reset at once, which brings the dialog back to its question
  // instead of a failure.
  const { postWifiDisconnect, reset, isLoading, isSuccess, error } = usePostWifiDisconnectMutation(
    useDocumentationState(),
    {
      onError: error => {
        if (isDocumentedMutationError(error)) reset();
      },
    },
  );
  // Leaves out documented mutation errors, so that none of them flashes up as a failure before the
  // reset takes effect.
  const isRefused = error !== null && !isDocumentedMutationError(error);
  // Somebody else may have disconnected it, or an earlier press whose dialog was closed.
  const isLeft = ssid !== '' && activeSsid === undefined;
  // Losing the robot or its Wi-Fi address counts as success only after a press. If the request is
  // still loading when the robot drops off the network, isConnectable turns false and the dialog
  // is done. Before a press the same loss proves nothing, so the question stays.
  const isDone = isSuccess || isLeft || ((isLoading || isRefused) && (!isConnectable || !hasWifi));
  // Not final: if the Wi-Fi address disappears after a refusal, the next render shows success
  // instead.
  const isFailed = isRefused && !isDone;

  const cache = useRobotCache(useApiHost());
  const { data: networkingStatus } = useNetworkingStatusQuery();
  // The effect also runs again whenever the networking status changes. This flag limits the
  // marking to once per mounted dialog, and as a ref it causes no render of its own.
  const isMarked = useRef(false);
  useEffect(() => {
    if (!isDone || isMarked.current) return;
    isMarked.current = true;
    markWifiDisconnectedInCache(cache, networkingStatus);
  }, [isDone, cache, networkingStatus]);

  // The order matters. A request can still be loading when the lost connection already means done,
  // so done is tested first.
  function describe(): string {
    if (isDone) return t('disconnect_from_wifi_network_success');
    if (isLoading) return t('disconnecting_from_wifi_network', { ssid });
    if (isFailed) return t('disconnect_from_wifi_network_failure', { ssid });
    return t('are_you_sure_you_want_to_disconnect', { ssid });
  }

  return (
    <Modal
      type="warning"
      title={isDone ? t('disconnected_from_wifi') : t('disconnect_from_ssid', { ssid })}
      onClose={onCancel}
    >
      <LayoutBox flexDirection="column" gap="1rem">
        {[isFailed && getFailureText(error), describe(), isFailed && t('branded:general_error_message')].map(
          text =>
            text && (
              <StyledText key={text} as="p" desktopStyle="bodyDefaultRegular" overflowWrap="anywhere">
                {text}
              </StyledText>
            ),
        )}
        <LayoutBox justifyContent="flex-end" alignItems="center" gap="1rem">
          {isDone ? (
            <PrimaryButton onClick={onCancel}>{t('done')}</PrimaryButton>
          ) : (
            <>
              <Btn type="button" className={linkTextClass('link')} onClick={onCancel}>
                {t('shared:cancel')}
              </Btn>
              <PrimaryButton
                variant="warning"
                width="8rem"
                disabled={isLoading}
                onClick={() => postWifiDisconnect({ ssid })}
              >
                {isLoading ? (
                  <Icon name="qm-spinner" size="1rem" spin aria-label="disconnecting" />
                ) : (
                  t('disconnect')
                )}
              </PrimaryButton>
            </>
          )}
        </LayoutBox>
      </LayoutBox>
    </Modal>
  );
}
