/*
 * Turns the networks it is given into rows to tap and adds one last row for joining a network that
 * isn't listed. It neither scans nor connects: a tap goes to the parent through one of the two
 * handlers. With an empty list the search notice appears below that last row, so another network
 * can be joined even while nothing has been found.
 */
import type { ReactElement } from 'react';
import { Icon, type IconName } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { WifiNetwork } from '#contract/robot-api/system.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './DisplayWifiList.module.css';

export interface DisplayWifiListProps {
  /**
   * Shown in the order given. The ssid is the React key of its row, so each name may occur only
   * once.
   */
  list: readonly WifiNetwork[];
  handleJoinAnotherNetwork: () => void;
  /** Called with the network's name. */
  handleNetworkPress: (ssid: string) => void;
}

/** The Wi-Fi networks within the robot's reach. */
export function DisplayWifiList({
  list,
  handleJoinAnotherNetwork,
  handleNetworkPress,
}: DisplayWifiListProps): ReactElement {
  const { t } = useTranslation('device_settings');
  return (
    <div className={styles.list}>
      {list.map(({ ssid }) => (
        <Row key={ssid} icon="wifi" text={ssid} onClick={() => handleNetworkPress(ssid)} />
      ))}
      <Row icon="plus" text={t('join_other_network')} onClick={() => handleJoinAnotherNetwork()} />
      {list.length === 0 && <DisplaySearchNetwork />}
    </div>
  );
}

function Row({ icon, text, onClick }: { icon: IconName; text: string; onClick: () => void }): ReactElement {
  return (
    <Btn type="button" className={styles.row} onClick={onClick}>
      <Icon name={icon} size="2.5rem" flex="none" />
      <StyledText as="span" oddStyle="level4HeaderSemiBold" className={styles.name}>
        {text}
      </StyledText>
    </Btn>
  );
}

/**
 * The status role lets a screen reader announce the search without moving the focus.
 */
function DisplaySearchNetwork(): ReactElement {
  const { t } = useTranslation('device_settings');
  return (
    <div className={styles.searching} role="status">
      <Icon name="qm-spinner" size="3rem" spin />
      <StyledText oddStyle="level4HeaderSemiBold" data-testid="Display-Search-Network-text">
        {t('searching_for_networks')}
      </StyledText>
    </div>
  );
}
