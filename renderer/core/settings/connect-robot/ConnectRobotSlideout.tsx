/*
 * Lets the user add robots by address and see whether discovery finds them. The form dispatches a
 * new address and a search, and reports the address back; this component remembers it and combines
 * it with the store's list and scanning flag. From these it derives what the status line says and
 * which entry of the list is still being looked for. Opening the slideout starts a search too, so
 * that the list is brought up to date.
 */
import { type ReactElement, useEffect, useState } from 'react';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Slideout } from '#components/overlays/Slideout.tsx';
import { Divider } from '#components/primitives/Divider.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { startDiscovery } from '#contract/actions/discovery.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getScanning } from '../../robots/discovered-robots.ts';
import { useAppDispatch, useAppSelector } from '../../store/hooks.ts';
import { CONNECT_BY_ADDRESS_URL } from '../../web-addresses.ts';
import { LinkButton } from '../Setting.tsx';
import styles from './connect-robot.module.css';
import { ManualIpHostnameForm } from './ManualIpHostnameForm.tsx';
import { ManualIpHostnameList } from './ManualIpHostnameList.tsx';
import { getManualAddresses } from './manual-addresses.ts';

export interface ConnectRobotSlideoutProps {
  isExpanded: boolean;
  /**
   * Called by the slideout's own closing and by the button in the footer. The caller decides what
   * becomes of isExpanded.
   */
  onCloseClick: () => void;
}

/** For robots that the search of the network doesn't find: the user tells where they are. */
export function ConnectRobotSlideout({ isExpanded, onCloseClick }: ConnectRobotSlideoutProps): ReactElement {
  const { t } = useTranslation(['app_settings', 'shared', 'branded']);
  const dispatch = useAppDispatch();
  const addresses = useAppSelector(getManualAddresses);
  const isScanning = useAppSelector(getScanning);
  // The last address added since this component was mounted, or null if there was none. It isn't
  // reset when the address is found or removed, so what is derived from it has to check the list
  // as well.
  const [mostRecentAddition, setMostRecentAddition] = useState<string | null>(null);
  // True if the last added address is still listed but not available. After 'robot-a' is added and
  // the search ends without it, this is true, and the message appears with a button to try again.
  // If 'robot-a' is found or taken off the list, or nothing was added, it is false and the button
  // reads as a plain refresh.
  const isAdditionMissing = addresses.some(
    ({ address, isAvailable }) => address === mostRecentAddition && !isAvailable,
  );

  // One search per mounting; the void keeps the result of dispatch from being taken for a cleanup
  // function.
  useEffect(() => void dispatch(startDiscovery()), [dispatch]);

  // While a search runs, the spinner replaces the button, so no second one can be started from
  // there. The list gets the last address only for that time; afterwards it gets null, and an
  // entry that wasn't found says so. The label's htmlFor relies on the id 'ip' that the form gives
  // its input.
  return (
    <Slideout
      title={t('connect_ip')}
      isExpanded={isExpanded}
      onCloseClick={onCloseClick}
      footer={
        <PrimaryButton width="100%" onClick={onCloseClick}>
          {t('connect_ip_button')}
        </PrimaryButton>
      }
    >
      <div className={styles.body}>
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t('ip_description_first')}
        </StyledText>
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t('branded:ip_description_second')}
        </StyledText>
        <ExternalLink href={CONNECT_BY_ADDRESS_URL} whiteSpace="normal">
          {t('connect_ip_link')}
        </ExternalLink>
        <Divider marginY="0.5rem" />
        <StyledText as="label" htmlFor="ip" desktopStyle="bodyDefaultSemiBold">
          {t('add_ip_hostname')}
        </StyledText>
        <ManualIpHostnameForm setMostRecentAddition={setMostRecentAddition} />
        <div className={styles.search} role="status">
          {isScanning ? (
            <>
              <StyledText as="span" desktopStyle="bodyDefaultRegular">
                {t('searching')}
              </StyledText>
              <Icon name="qm-spinner" size="1.25rem" spin />
            </>
          ) : (
            <>
              {isAdditionMissing && (
                <StyledText as="span" desktopStyle="bodyDefaultRegular">
                  {t('discovery_timeout')}
                </StyledText>
              )}
              <LinkButton onClick={() => dispatch(startDiscovery())}>
                {formatText(isAdditionMissing ? t('shared:try_again') : t('shared:refresh'), 'capitalize')}
              </LinkButton>
            </>
          )}
        </div>
        <ManualIpHostnameList
          addresses={addresses}
          searchedAddress={isScanning ? mostRecentAddition : null}
        />
      </div>
    </Slideout>
  );
}
