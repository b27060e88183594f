import { type ReactElement, useState } from 'react';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { InputField } from '#components/forms/InputField.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Divider } from '#components/primitives/Divider.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { startDiscovery } from '#contract/actions/discovery.ts';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import {
  getConnectableRobots,
  getReachableRobots,
  getScanning,
  getUnreachableRobots,
} from '#core/robots/discovered-robots.ts';
import type { ViewableRobot } from '#core/robots/viewable-robot.ts';
import { useFeatureFlag } from '#core/selectors/feature-flags.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { RobotCertRotator } from '#core/upkeep/robot-certificates.tsx';
import { CONNECTION_TROUBLESHOOTING_URL } from '#core/web-addresses.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { CollapsibleSection } from './CollapsibleSection.tsx';
import styles from './DevicesLanding.module.css';
import { NewRobotSetupHelp } from './NewRobotSetupHelp.tsx';
import { RobotCard } from './RobotCard.tsx';

/** The page with all robots that the application has ever found. */
export function DevicesLanding(): ReactElement {
  const { t } = useTranslation(['devices_landing', 'top_navigation']);
  const hasSearch = useFeatureFlag('robotSearchBar');
  const [search, setSearch] = useState('');
  const wanted = hasSearch ? search.trim().toLowerCase() : '';
  const isWanted = ({ name, robotModel }: ViewableRobot) =>
    [name, robotModel].some(text => text.toLowerCase().includes(wanted));

  const connectable = useAppSelector(getConnectableRobots).filter(isWanted);
  const reachable = useAppSelector(getReachableRobots).filter(isWanted);
  const unreachable = useAppSelector(getUnreachableRobots).filter(isWanted);
  const healthy = reachable.filter(({ healthStatus }) => healthStatus === 'ok');
  const unavailable = [...reachable.filter(({ healthStatus }) => healthStatus !== 'ok'), ...unreachable];
  const availableCount = connectable.length + healthy.length;

  return (
    <div className={styles.page}>
      <header className={styles.header}>
        <StyledText as="h1" desktopStyle="headingLargeBold">
          {t('top_navigation:devices')}
        </StyledText>
        <NewRobotSetupHelp />
      </header>
      {hasSearch && (
        <InputField
          size="small"
          value={search}
          placeholder={t('search_robots')}
          leftElement={<Icon name="search" size="1rem" color={COLORS.grey50} />}
          onChange={event => setSearch(event.currentTarget.value)}
        />
      )}
      {availableCount + unavailable.length === 0 ? (
        <NoRobots />
      ) : (
        <>
          <CollapsibleSection title={t('available', { count: availableCount })}>
            {[...connectable, ...healthy].map(robot => (
              <ApiHostProvider key={robot.name} robotName={robot.name}>
                {connectable.includes(robot) && <RobotCertRotator />}
                <RobotCard robot={robot} />
              </ApiHostProvider>
            ))}
          </CollapsibleSection>
          <Divider />
          <CollapsibleSection
            title={t('not_available', { count: unavailable.length })}
            isExpandedInitially={connectable.length === 0}
          >
            {unavailable.map(robot => (
              <RobotCard key={robot.name} robot={robot} />
            ))}
          </CollapsibleSection>
        </>
      )}
    </div>
  );
}

function NoRobots(): ReactElement {
  const { t } = useTranslation(['devices_landing', 'shared']);
  const dispatch = useAppDispatch();
  const isScanning = useAppSelector(getScanning);
  return (
    <div className={styles.no_robots}>
      <StyledText as="h2" desktopStyle="headingMediumBold">
        {t(isScanning ? 'looking_for_robots' : 'no_robots_found')}
      </StyledText>
      {isScanning ? (
        <Icon name="qm-spinner" spin size="3.25rem" color={COLORS.grey60} aria-label={t('shared:loading')} />
      ) : (
        <PrimaryButton type="button" onClick={() => dispatch(startDiscovery())}>
          {formatText(t('shared:refresh'), 'capitalize')}
        </PrimaryButton>
      )}
      <ExternalLink href={CONNECTION_TROUBLESHOOTING_URL} marginTop="auto">
        {t('troubleshooting_connection_problems')}
      </ExternalLink>
    </div>
  );
}
