/*
 * Filters the discovered robots by the search text and draws them in two sections, or offers a new
 * scan if none is left. Where a card stands comes from useSteadyGroups, which may lag behind the
 * robot. The counts in the titles and the mark of a lost robot come from getGroup and tell the
 * present state. What has to outlive a card that is out of sight is held around InSight, in
 * AvailableRobot.
 */
import { type ReactElement, useState } from 'react';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { InputField } from '#components/forms/InputField.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { InSight } from '#components/lists/InSight.tsx';
import { Divider } from '#components/primitives/Divider.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { startDiscovery } from '#contract/actions/discovery.ts';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { getDiscoveredRobots, getScanning } from '#core/robots/discovered-robots.ts';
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
import { getGroup, type RobotGroup, useSteadyGroups } from './useSteadyGroups.ts';

/**
 * The groups that count as available right now. A robot that keeps its place among the available
 * ones while its present group is not in here is drawn as lost and counted as not available: one
 * healthy and one just lost robot make two cards under a title that counts one.
 */
const AVAILABLE_GROUPS: readonly RobotGroup[] = ['connectable', 'healthy'];

/**
 * Heights that InSight is told to expect of a card, the larger for the available section, the
 * smaller for the other one.
 */
const USUAL_CARD_HEIGHT = 128;
const USUAL_HEIGHT_WHEN_LOST = 82;

/** The page with all robots that the application has ever found. */
export function DevicesLanding(): ReactElement {
  const { t } = useTranslation(['devices_landing', 'top_navigation']);
  const hasSearch = useFeatureFlag('robotSearchBar');
  const [search, setSearch] = useState('');
  // Trimmed and in lower case, as the compared texts are lowered too: " ADA" finds a robot called
  // "Ada".
  const wanted = hasSearch ? search.trim().toLowerCase() : '';
  // A match anywhere in the name or in the model is enough.
  const isWanted = ({ name, robotModel }: ViewableRobot) =>
    [name, robotModel].some(text => text.toLowerCase().includes(wanted));

  // The filter comes before the grouping, so useSteadyGroups is given the matching robots only,
  // and a search without a match leads to NoRobots just like an empty list.
  const robots = useAppSelector(getDiscoveredRobots).filter(isWanted);
  const getShownGroup = useSteadyGroups(robots);
  // Goes by the group in which a robot is shown, which can differ from what getGroup says of it
  // now.
  const showGroup = (group: RobotGroup) => robots.filter(robot => getShownGroup(robot) === group);
  // These robots stand first, get a RobotCertRotator, and decide whether the second section starts
  // closed: it does if there is at least one of them at its first render.
  const connectable = showGroup('connectable');
  const unavailable = [...showGroup('failing'), ...showGroup('unreachable')];
  // What is true at this moment, also of robots that keep their place.
  const availableCount = robots.map(getGroup).filter(group => AVAILABLE_GROUPS.includes(group)).length;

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
      {robots.length === 0 ? (
        <NoRobots />
      ) : (
        <>
          <CollapsibleSection title={t('available', { count: availableCount })}>
            {[...connectable, ...showGroup('healthy')].map(robot => (
              <AvailableRobot key={robot.name} robot={robot} isConnectable={connectable.includes(robot)} />
            ))}
          </CollapsibleSection>
          <Divider />
          <CollapsibleSection
            title={t('not_available', { count: robots.length - availableCount })}
            isExpandedInitially={connectable.length === 0}
          >
            {unavailable.map(robot => (
              <InSight key={robot.name} usualHeight={USUAL_HEIGHT_WHEN_LOST}>
                <RobotCard robot={robot} />
              </InSight>
            ))}
          </CollapsibleSection>
        </>
      )}
    </div>
  );
}

/**
 * Sets the robot that the hooks below talk to, and keeps the certificate upkeep outside InSight,
 * so that it goes on while the card is scrolled out of sight.
 */
function AvailableRobot({
  robot,
  isConnectable,
}: {
  robot: ViewableRobot;
  /**
   * Taken from the robot's place in the list, not from its present status, so RobotCertRotator
   * stays mounted as long as the robot keeps that place.
   */
  isConnectable: boolean;
}): ReactElement {
  // Not in the card, which is there only while it is in sight.
  const [isStorageNoticeClosed, setIsStorageNoticeClosed] = useState(false);
  return (
    <ApiHostProvider robotName={robot.name}>
      {isConnectable && <RobotCertRotator />}
      <InSight usualHeight={USUAL_CARD_HEIGHT}>
        <RobotCard
          robot={robot}
          isLost={!AVAILABLE_GROUPS.includes(getGroup(robot))}
          isStorageNoticeClosed={isStorageNoticeClosed}
          setIsStorageNoticeClosed={setIsStorageNoticeClosed}
        />
      </InSight>
    </ApiHostProvider>
  );
}

/**
 * The scanning flag in the store picks the heading and either the spinner or the button, so no
 * second scan can be asked for here while one is running.
 */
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
