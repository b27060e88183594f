/*
 * Polls the robot for requests to show its encryption key and lays a modal over the app while some
 * stand that haven't been dismissed. The modal's content reads the key through the internal
 * requestor and asks again when the key runs out. It remembers the key before the present one, so
 * that both are rendered when one replaces the other. Dismissing hides the modal locally and
 * clears the stored requests for everybody.
 */
import { type ReactElement, type ReactNode, useState } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { Z_INDEX_LAYERS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import type { CaCertPassword } from '#contract/robot-api/access.ts';
import type { DataBody } from '#contract/robot-api/bodies.ts';
import { useKeyDisplayRequestedNonces } from '#core/access/account-hooks.ts';
import { internalApiRequestor } from '#core/bridge/robot-requestors.ts';
import { useCaCertPasswordQuery } from '#core/data/access-queries.ts';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { useLocalRobotName } from '#core/robots/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useEncryptionKeyDisplayRequests } from '../useEncryptionKeyDisplayRequests.ts';
import { RadialTimer } from './RadialTimer.tsx';
import styles from './RobotEncryptionKeyModal.module.css';

const REQUESTS_POLL_MS = 1000;
const MISSING_KEY_POLL_MS = 1000;

/** Shows the robot's encryption key for as long as anybody, such as a computer that wants to log in, asks for it. */
export function RobotEncryptionKeyDisplayProvider({ children }: { children?: ReactNode }): ReactElement {
  const { keyDisplayRequestedNonces } = useKeyDisplayRequestedNonces({ refetchInterval: REQUESTS_POLL_MS });
  const { clearClientData } = useEncryptionKeyDisplayRequests();
  // One string for the whole set of nonces, so that sets compare by value from poll to poll; no
  // requests give an empty string.
  const requests = Object.keys(keyDisplayRequestedNonces).join();
  const [dismissedRequests, setDismissedRequests] = useState('');

  function dismiss(): void {
    // Hides the modal at once, though polls may still bring the old requests until the clearing
    // has reached the robot. Only this very set stays hidden: after "a" is dismissed, "a,b" opens
    // the modal again.
    setDismissedRequests(requests);
    clearClientData();
  }
  return (
    <>
      {children}
      {requests !== '' && requests !== dismissedRequests && <RobotEncryptionKeyModal onDismiss={dismiss} />}
    </>
  );
}

/** The key is for whoever stands at the robot: it never leaves it by the ways that others can use. */
function RobotEncryptionKeyModal(props: { onDismiss: () => void }): ReactElement {
  return (
    <ApiHostProvider robotName={useLocalRobotName()} requestor={internalApiRequestor}>
      <RobotEncryptionKeyModalElement {...props} />
    </ApiHostProvider>
  );
}

function getTimeToNextKey({ state }: { state: { data: DataBody<CaCertPassword> | undefined } }): number {
  const key = state.data?.data;
  // A key with 90 seconds left is asked for again in 90000 ms, and one that has run out in 1 ms.
  // The lower bound matters because an interval of 0 would switch the polling off. Without a key
  // there is no end to wait for, so it tries every second.
  return key ? Math.max(1, Date.parse(key.valid_until_utc) - Date.now()) : MISSING_KEY_POLL_MS;
}

function RobotEncryptionKeyModalElement({ onDismiss }: { onDismiss: () => void }): ReactElement | null {
  const { t } = useTranslation(['device_settings', 'branded', 'shared']);
  const key = useCaCertPasswordQuery({ refetchInterval: getTimeToNextKey }).data?.data;
  const [shownKeys, setShownKeys] = useState<{ current?: string; previous?: string }>({});
  // Setting state while rendering makes React render again at once, before the old keys are
  // painted. The comparison ends the loop, since `current` then equals the password. The first key
  // A leaves `previous` undefined; when B follows, `current` is B and `previous` is A.
  if (key && key.password !== shownKeys.current) {
    setShownKeys({ current: key.password, previous: shownKeys.current });
  }
  // Nothing is shown until the first key has arrived, even though requests already stand.
  if (!key) return null;

  return (
    <OddModal
      modalSize="small"
      header={{ title: t('robot_encryption_key') }}
      modalZIndex={Z_INDEX_LAYERS.ENCRYPTION_KEY_MODAL}
      display="flex"
      flexDirection="column"
      gap="2rem"
    >
      <div className={styles.key_row}>
        <span className={styles.keys}>
          {shownKeys.previous !== undefined && (
            <span key={shownKeys.previous} className={styles.previous_key} aria-hidden="true">
              {shownKeys.previous}
            </span>
          )}
          <span key={key.password} className={shownKeys.previous && styles.next_key}>
            {key.password}
          </span>
        </span>
        <RadialTimer from={Date.parse(key.valid_from_utc)} until={Date.parse(key.valid_until_utc)} />
      </div>
      <StyledText oddStyle="bodyTextRegular">{t('branded:enter_this_key_into_the_app')}</StyledText>
      <SmallButton width="100%" buttonText={t('shared:dismiss')} onClick={onDismiss} />
    </OddModal>
  );
}
