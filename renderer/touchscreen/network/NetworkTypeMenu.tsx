/*
 * Offers the network types as cards, and a press on one leads to the setup page for that type. The
 * cards are drawn from a constant table, so the component holds no state.
 */
import type { ReactElement } from 'react';
import { useNavigate } from 'react-router';
import { Icon } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { OnboardingPage } from '../shared/OnboardingPage.tsx';
import styles from './network.module.css';

/**
 * The name does several jobs: it picks the icon, is the translation key of the title and ends the
 * route, so "usb" leads to /network-setup/usb. Changing one means changing the route as well. The
 * order here is the order of the cards, and "as const" keeps the names as literal types instead of
 * plain strings.
 */
const NETWORK_TYPES = [
  { name: 'wifi', description: 'connection_description_wifi' },
  { name: 'ethernet', description: 'connection_description_ethernet' },
  { name: 'usb', description: 'branded:connection_description_usb' },
] as const;

/** The ways to connect a new robot. */
export function NetworkTypeMenu(): ReactElement {
  // Both namespaces are named because the texts come from both; the branded ones are marked by
  // their prefix.
  const { t } = useTranslation(['device_settings', 'branded']);
  const navigate = useNavigate();
  return (
    <OnboardingPage step={1} header={t('choose_network_type')}>
      <StyledText as="p" oddStyle="level4HeaderRegular" textAlign="center">
        {t('branded:network_setup_menu_description')}
      </StyledText>
      <div className={styles.cards}>
        {NETWORK_TYPES.map(({ name, description }) => (
          <Btn
            key={name}
            type="button"
            className={styles.card}
            onClick={() => void navigate(`/network-setup/${name}`)}
          >
            <Icon name={name} size="3.75rem" data-testid={`cardButton_icon_${name}`} />
            <StyledText as="span" oddStyle="level4HeaderBold">
              {t(name)}
            </StyledText>
            <StyledText as="span" oddStyle="bodyTextRegular">
              {t(description)}
            </StyledText>
          </Btn>
        ))}
      </div>
    </OnboardingPage>
  );
}
