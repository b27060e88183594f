/*
 * Lets the user pick a network, asks for what it needs, sends the join to the robot and follows it
 * to its outcome. The state "connecting" holds the pick and the entered values; while it is set a
 * dialog is open, and the state of the mutation decides whether that is the form or the result.
 * Closing a failed result resets the mutation alone, so the form comes back with its values. When
 * the robot doesn't answer, its polled list of networks takes the place of the answer.
 */
import { type ReactElement, useEffect, useState } from 'react';
import { createPortal } from 'react-dom';
import { SelectField } from '#components/forms/SelectField.tsx';
import { Icon, type IconName } from '#components/icons/Icon.tsx';
import { startDiscovery } from '#contract/actions/discovery.ts';
import { SECURITY_NONE, type WifiNetwork } from '#contract/robot-api/system.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { getErrorStatus, noAnswerError } from '#core/api/request-error.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { usePostWifiConfigureMutation } from '#core/data/system-writes.ts';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import { useIsRobotConnectable } from '#core/robots/hooks.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ConnectModal } from './ConnectModal.tsx';
import { type ConnectFormValues, connectFormToConfigureRequest } from './connect-form.ts';
import styles from './network.module.css';
import { ResultModal } from './ResultModal.tsx';
import { useTellWhile } from './useTellWhile.ts';
import { useWifiList } from './wifi-networks.ts';

/**
 * Shares its value space with the SSIDs; choose looks for a listed network first and compares with
 * this only when there is none.
 */
const JOIN_OTHER_NETWORK = '__join-other-network__';
/** How long a robot may be away while it moves to another network. */
const RETURN_TIMEOUT_MS = 60_000;
/**
 * Within the timeout this makes at most about 30 polls.
 */
const RETURN_POLL_MS = 2000;

/**
 * Outlives a refused request, which is what lets the form reappear filled in.
 */
interface Connecting {
  /** Null to join a network by its name. */
  network: WifiNetwork | null;
  values: ConnectFormValues;
}

export interface SelectNetworkProps {
  isRobotBusy: boolean;
  /** The page has to stay meanwhile, also when the robot is out of reach on its way to the other network. */
  onNetworkChange?: (isUnderWay: boolean) => void;
}

/** Moves the page's robot onto another Wi-Fi network. */
export function SelectNetwork({ isRobotBusy, onNetworkChange }: SelectNetworkProps): ReactElement {
  const dispatch = useAppDispatch();
  const [connecting, setConnecting] = useState<Connecting | null>(null);
  const { postWifiConfigure, reset, isIdle, isLoading, isSuccess, error } = usePostWifiConfigureMutation(
    useDocumentationState(),
    {
      // The robot may come back at another address, and its answer may have gone to the old one.
      onSettled: (_answer, error) => {
        // onSettled runs after success and failure alike, so a refused or lost request starts a
        // discovery too. Only a documented mutation error doesn't; for that one renderDialog
        // returns to the form.
        if (!isDocumentedMutationError(error)) dispatch(startDiscovery());
      },
    },
  );
  const isConnectable = useIsRobotConnectable(useApiHost()?.robotName ?? null);
  // A request to an address that the robot has left may stay open for minutes.
  const [isLostOnTheWay, setIsLostOnTheWay] = useState(false);
  // Setting state while rendering makes React render again at once. The flag latches: it turns on
  // when the robot can't be connected to during a request, stays on if the robot becomes
  // connectable again, and drops when the request ends. The condition compares the wanted value
  // with the current one, so the next pass finds them equal and the loop ends.
  if (isLostOnTheWay !== (isLoading && (isLostOnTheWay || !isConnectable))) {
    setIsLostOnTheWay(!isLostOnTheWay);
  }
  // Either the request is still open to a robot out of reach, or it failed without an HTTP status.
  // A refusal such as 401 has a status and counts as an answer. When an open request finally fails
  // without a status, the second part takes over from the first and the wait goes on.
  const isUnanswered =
    isLostOnTheWay || (error !== null && !isDocumentedMutationError(error) && getErrorStatus(error) === null);
  const hasWaited = useHasPassed(RETURN_TIMEOUT_MS, isUnanswered);
  // The interval is false, and so polling is off, except while an answer is missing and the wait
  // isn't over.
  const networks = useWifiList({ refetchInterval: isUnanswered && !hasWaited && RETURN_POLL_MS });
  const activeSsid = networks.find(network => network.active)?.ssid ?? null;
  // Lasts from the pick until the dialog is closed, so filling in the form and reading the result
  // are included.
  useTellWhile(connecting !== null, onNetworkChange);

  function connect({ network, values }: Connecting): void {
    // Null leaves the mutation idle, and with it the form open.
    const request = connectFormToConfigureRequest(network, values);
    if (request) postWifiConfigure(request);
  }

  function choose(value: string): void {
    if (isRobotBusy) return;
    const network = networks.find(({ ssid }) => ssid === value) ?? null;
    // Drops a value that is neither a listed network nor the extra option, for instance a network
    // that has just left the list.
    if (network === null && value !== JOIN_OTHER_NETWORK) return;
    const choice = { network, values: {} };
    // Back to idle first, so that the new pick doesn't open with the outcome of an earlier join.
    reset();
    setConnecting(choice);
    // An open network needs no form, so its request goes out at once. It takes "choice" because
    // "connecting" has its new value only from the next render on.
    if (network?.securityType === SECURITY_NONE) connect(choice);
  }

  function close(): void {
    reset();
    setConnecting(null);
  }

  function renderDialog({ network, values }: Connecting): ReactElement {
    const ssid = network?.ssid ?? values.ssid ?? '';
    if (isIdle || isDocumentedMutationError(error)) {
      return (
        <ConnectModal
          network={network}
          values={values}
          onChange={change => setConnecting({ network, values: { ...values, ...change } })}
          onConnect={() => connect({ network, values })}
          onCancel={close}
        />
      );
    }
    // Without an answer only the robot's list can tell whether it has joined.
    const hasJoined = isSuccess || (isUnanswered && activeSsid === ssid);
    // False only for a listed open network. Without a network the comparison is with undefined, so
    // a join by name leads back to the form, even for an open one.
    const hasForm = network?.securityType !== SECURITY_NONE;
    // While an answer is missing, the wait decides and not the request: one that is still open
    // after 60 seconds is shown as failed, with noAnswerError standing in for the error that is
    // still null. If the list shows the SSID as active, that overrides both.
    return (
      <ResultModal
        ssid={ssid}
        isPending={!hasJoined && (isUnanswered ? !hasWaited : isLoading)}
        error={hasJoined ? null : (error ?? noAnswerError())}
        // What was entered can be corrected.
        onClose={hasJoined || !hasForm ? close : reset}
      />
    );
  }

  return (
    <>
      <SelectSsid networks={networks} value={activeSsid} isRobotBusy={isRobotBusy} onChoose={choose} />
      {connecting && createPortal(renderDialog(connecting), getModalPortalEl())}
    </>
  );
}

/** Whether something has been so for that long. */
function useHasPassed(milliseconds: number, isSo: boolean): boolean {
  const [hasPassed, setHasPassed] = useState(false);
  // Each new period starts a full timer. The cleanup also takes the result back, so a second join
  // doesn't begin with its wait already over.
  useEffect(() => {
    if (!isSo) return;
    const timer = setTimeout(() => setHasPassed(true), milliseconds);
    return () => {
      clearTimeout(timer);
      setHasPassed(false);
    };
  }, [milliseconds, isSo]);
  return hasPassed;
}

interface SelectSsidProps {
  networks: readonly WifiNetwork[];
  value: string | null;
  isRobotBusy: boolean;
  onChoose: (value: string) => void;
}

function SelectSsid({ networks, value, isRobotBusy, onChoose }: SelectSsidProps): ReactElement {
  const { t } = useTranslation('device_settings');
  return (
    <SelectField<{ value: string; label?: string }>
      name="__SelectSsid__"
      width="16rem"
      placeholder={t('choose_a_network')}
      aria-label={t('choose_a_network')}
      disabled={isRobotBusy}
      options={[
        { options: networks.map(({ ssid }) => ({ value: ssid })) },
        { options: [{ value: JOIN_OTHER_NETWORK, label: `${t('join_other_network')}...` }] },
      ]}
      value={value}
      onValueChange={(_name, choice) => onChoose(choice)}
      formatOptionLabel={(option, { context }) => {
        const network = networks.find(({ ssid }) => ssid === option.value);
        // Only the extra option carries a label. A value whose network is no longer listed gets an
        // empty name.
        if (option.label || !network) return <NetworkLabel name={option.label ?? ''} />;
        // Undefined in the closed field leaves out the space for the check; false in the menu
        // keeps it, but empty.
        return (
          <NetworkLabel
            name={network.ssid}
            isChecked={context === 'menu' ? network.active : undefined}
            icons={[
              ...(network.securityType === SECURITY_NONE
                ? []
                : [{ name: 'lock' as const, meaning: t('secured') }]),
              { name: getSignalIcon(network), meaning: t('signal_strength', { percent: network.signal }) },
            ]}
          />
        );
      }}
    />
  );
}

interface MeaningfulIcon {
  name: IconName;
  meaning: string;
}

function NetworkLabel({
  name,
  isChecked,
  icons = [],
}: {
  name: string;
  /** Only where networks are listed, one below the other. */
  isChecked?: boolean;
  /**
   * The icon names are the React keys, so one name can't appear twice in a label.
   */
  icons?: readonly MeaningfulIcon[];
}): ReactElement {
  const { t } = useTranslation('device_settings');
  return (
    <span className={styles.network_option}>
      {isChecked !== undefined && (
        <span className={styles.check_space}>
          {isChecked && <Icon name="check" size="1rem" role="img" aria-label={t('connected')} />}
        </span>
      )}
      <span className={styles.network_name}>{name}</span>
      {icons.map(icon => (
        <Icon key={icon.name} name={icon.name} size="1rem" role="img" aria-label={icon.meaning} />
      ))}
    </span>
  );
}

/**
 * Each bound belongs to the lower step: 25 gives "qm-wifi-0", 26 "qm-wifi-1", 75 "qm-wifi-2" and
 * 76 "wifi".
 */
function getSignalIcon({ signal }: WifiNetwork): IconName {
  if (signal <= 25) return 'qm-wifi-0';
  if (signal <= 50) return 'qm-wifi-1';
  return signal <= 75 ? 'qm-wifi-2' : 'wifi';
}
