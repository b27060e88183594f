/*
 * Leads through joining a Wi-Fi network as a small state machine: the view says which step is
 * drawn, and the choice gathers the network, security type and password on the way. The caller
 * supplies the frame, the list and perhaps a success page, so the same steps fit different
 * surroundings. Connecting posts the choice to the robot, and the answer moves the view on to
 * success, failure or back to a form. A robot that falls silent meanwhile is recognised from the
 * store, not from the request.
 */
import { type ComponentType, type FormEvent, type ReactElement, type ReactNode, useState } from 'react';
import { startDiscovery } from '#contract/actions/discovery.ts';
import { SECURITY_NONE, SECURITY_WPA_PSK } from '#contract/robot-api/system.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { getErrorStatus } from '#core/api/request-error.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { usePostWifiConfigureMutation } from '#core/data/system-writes.ts';
import { UnansweredPressError } from '#core/data/unanswered-press.ts';
import { useFailureText } from '#core/frame/failures.ts';
import { getLocalRobot } from '#core/robots/discovered-robots.ts';
import { CONNECTABLE } from '#core/robots/viewable-robot.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useScrollToTop } from '../app/useScrollToTop.ts';
import { SelectAuthenticationType } from './SelectAuthenticationType.tsx';
import { WifiPasswordInput, WifiSsidInput } from './wifi-inputs.tsx';
import { ConnectingNetwork, FailedToConnect } from './wifi-progress.tsx';
import { getWifiConfigureRequest, type WifiChoice } from './wifi-request.ts';

/**
 * Both bounds are included: a typed name of 1 or 33 characters is refused, one of 2 or 32 is
 * accepted.
 */
const MIN_NAME_LENGTH = 2;
const MAX_NAME_LENGTH = 32;
/**
 * Read as a wrong password only when the network has one.
 */
const WRONG_PASSWORD_STATUS = 400;

/**
 * What a step asks of its frame. The button and the way back are optional, as the pages about a
 * failure pass neither.
 */
export interface WifiPageProps {
  header: string;
  onClickBack?: () => void;
  buttonText?: string;
  onClickButton?: () => void;
  buttonIsDisabled?: boolean;
  children: ReactNode;
}

export interface WifiSetupProps {
  /** What surrounds each step. */
  Page: ComponentType<WifiPageProps>;
  passwordTitle: string;
  /**
   * The list is the caller's own. It reports a press on a network, or the wish to type a name,
   * through these two actions.
   */
  renderList: (actions: {
    handleNetworkPress: (ssid: string) => void;
    handleJoinAnotherNetwork: () => void;
  }) => ReactElement;
  /** Without it the robot's new network shows in the list. */
  renderSuccess?: (network: WifiChoice) => ReactElement;
}

/**
 * A network from the list skips 'otherNetwork', and an open one skips 'password'.
 */
type View = 'list' | 'otherNetwork' | 'securityType' | 'password' | 'connecting' | 'connected' | 'failed';

/** Takes the robot onto a Wi-Fi network: which one, how it is secured, its password, and how it went. */
export function WifiSetup({ Page, passwordTitle, renderList, renderSuccess }: WifiSetupProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  const dispatch = useAppDispatch();
  const [view, setView] = useState<View>('list');
  useScrollToTop(view);
  // Kept here rather than in the steps, so it outlives going back and forth between them and a
  // failed attempt can be repeated.
  const [choice, setChoice] = useState<WifiChoice>({
    ssid: '',
    isTyped: false,
    securityType: SECURITY_WPA_PSK,
    password: '',
  });
  // Merges into the latest state, so two changes in a row don't undo each other.
  const change = (values: Partial<WifiChoice>) => setChoice(current => ({ ...current, ...values }));
  const documentationState = useDocumentationState();
  const getFailureText = useFailureText();
  const [failure, setFailure] = useState<unknown>(null);
  const isOpen = choice.securityType === SECURITY_NONE;
  // A joined network may change where the robot is found, so discovery is started after a success.
  // This is apart from the callbacks in connect, which only move the view.
  const { postWifiConfigure, isLoading, reset } = usePostWifiConfigureMutation(documentationState, {
    onSuccess: () => dispatch(startDiscovery()),
  });
  // A robot missing from the store doesn't count as silent; only one that is known and has a
  // status other than connectable does.
  const isRobotSilent = useAppSelector(state => {
    const robot = getLocalRobot(state);
    return robot !== null && robot.status !== CONNECTABLE;
  });
  // False while a request is under way, which keeps a second one from starting.
  const isReady = !isLoading && !documentationState.isLoading;

  // Drops the password, which belonged to the network chosen before. The security type stays as it
  // was last set.
  function chooseNetwork(ssid: string, isTyped: boolean): void {
    change({ ssid, isTyped, password: '' });
    setView('securityType');
  }

  function connect(): void {
    const request = getWifiConfigureRequest(choice);
    // Without a complete request, or while another one runs, nothing is sent and the view stays.
    // The return key gets here even when the button is disabled, so the button alone isn't enough.
    if (!request || !isReady) return;
    // They don't hear of an attempt that the user has given up.
    postWifiConfigure(request, {
      onSuccess() {
        // The password isn't needed any longer, so it doesn't stay in memory or reach
        // renderSuccess.
        change({ password: '' });
        setView(renderSuccess ? 'connected' : 'list');
      },
      onError(error) {
        setFailure(error);
        // A documented mutation error isn't shown as a failure. It leads back to the step where
        // connect was pressed, with the entries still there.
        if (!isDocumentedMutationError(error)) setView('failed');
        // The user has thought better of it.
        else setView(isOpen ? 'securityType' : 'password');
      },
    });
    // Shown at once; the callbacks above replace it when the answer comes.
    setView('connecting');
  }

  const continueText = formatText(t('shared:continue'), 'capitalize');
  switch (view) {
    case 'list':
      return renderList({
        handleNetworkPress: ssid => chooseNetwork(ssid, false),
        handleJoinAnotherNetwork: () => setView('otherNetwork'),
      });
    case 'otherNetwork':
      return (
        <JoinOtherNetwork
          Page={Page}
          onBack={() => setView('list')}
          onContinue={ssid => chooseNetwork(ssid, true)}
        />
      );
    // The button depends on the type selected just now: an open network connects from here, any
    // other asks for its password first.
    case 'securityType':
      return (
        <Page
          header={t('select_a_security_type')}
          onClickBack={() => setView('list')}
          buttonText={continueText}
          buttonIsDisabled={!isReady}
          onClickButton={isOpen ? connect : () => setView('password')}
        >
          <SelectAuthenticationType
            selectedAuthType={choice.securityType}
            setSelectedAuthType={securityType => change({ securityType })}
          />
        </Page>
      );
    case 'password':
      return (
        <Page
          header={passwordTitle}
          onClickBack={() => setView('securityType')}
          buttonText={t('connect')}
          buttonIsDisabled={!isReady || choice.password === ''}
          onClickButton={connect}
        >
          <form onSubmit={withoutReload(connect)}>
            <WifiPasswordInput password={choice.password} setPassword={password => change({ password })} />
          </form>
        </Page>
      );
    case 'connecting':
      // Worked out anew with each render, so if the robot becomes connectable again before the
      // answer, the progress comes back by itself.
      if (!isRobotSilent) return <ConnectingNetwork ssid={choice.ssid} />;
      // That may last for ever. Should the answer come after all, it counts, so there is nothing to try again.
      return (
        <Page header={t('wifi')}>
          <FailedToConnect
            selectedSsid={choice.ssid}
            errorMessage={getFailureText(new UnansweredPressError(true))}
            isInvalidPassword={false}
            handleChangeNetwork={() => {
              // Gives up the pending request before going to the list. Otherwise isLoading would
              // keep the next network's buttons disabled, and a late answer could pull the user
              // out of the list.
              reset();
              setView('list');
            }}
          />
        </Page>
      );
    case 'connected':
      // The view becomes 'connected' only when renderSuccess was given, hence the assertion.
      return renderSuccess!(choice);
    case 'failed': {
      // An open network had no password to get wrong, so a 400 there is an ordinary failure, which
      // is tried again with the same choice.
      const isInvalidPassword = !isOpen && getErrorStatus(failure) === WRONG_PASSWORD_STATUS;
      return (
        <Page header={t('wifi')}>
          <FailedToConnect
            selectedSsid={choice.ssid}
            errorMessage={getFailureText(failure)}
            isInvalidPassword={isInvalidPassword}
            handleTryAgain={() => {
              // After a wrong password the same request would fail again, so the user gets an
              // empty password field instead. Any other failure repeats the request as it was.
              if (!isInvalidPassword) {
                connect();
                return;
              }
              change({ password: '' });
              setView('password');
            }}
            handleChangeNetwork={() => setView('list')}
          />
        </Page>
      );
    }
  }
}

interface JoinOtherNetworkProps {
  Page: ComponentType<WifiPageProps>;
  onBack: () => void;
  onContinue: (ssid: string) => void;
}

/**
 * Asks for the name of a network that isn't in the list. The typed name is kept here, so leaving
 * the step and coming back starts with an empty field.
 */
function JoinOtherNetwork({ Page, onBack, onContinue }: JoinOtherNetworkProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  const [inputSsid, setInputSsid] = useState('');
  const [hasError, setHasError] = useState(false);

  // Serves the button and the return key alike. The check runs on submitting, not while typing, so
  // an error message stays until the next attempt.
  function submit(): void {
    const isValid = inputSsid.length >= MIN_NAME_LENGTH && inputSsid.length <= MAX_NAME_LENGTH;
    setHasError(!isValid);
    if (isValid) onContinue(inputSsid);
  }

  return (
    <Page
      header={t('join_other_network')}
      onClickBack={onBack}
      buttonText={formatText(t('shared:continue'), 'capitalize')}
      onClickButton={submit}
    >
      <form onSubmit={withoutReload(submit)}>
        <WifiSsidInput
          errorMessage={hasError ? t('join_other_network_error_message') : null}
          inputSsid={inputSsid}
          setInputSsid={setInputSsid}
        />
      </form>
    </Page>
  );
}

/** The return key of the keyboard sends the form. */
function withoutReload(submit: () => void): (event: FormEvent) => void {
  return event => {
    // The browser would otherwise send the form itself and load the page anew, which would lose
    // the state of the setup.
    event.preventDefault();
    submit();
  };
}
