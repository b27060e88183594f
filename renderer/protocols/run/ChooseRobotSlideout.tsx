/*
 * Lets the user pick the robot for a run and keeps a sensible one selected as robots come, go or
 * turn busy. The caller owns the selection and the state of the run creation; `RobotChoice` owns
 * the search text and a record of which robots are busy. The cards fill that record through
 * `registerRobotBusyStatus`, and the list uses it to hide busy robots and to move the selection.
 * After each render an effect checks that the selected robot still qualifies and otherwise reports
 * another one, or null, to the caller.
 */
import { Fragment, type ReactElement, type ReactNode, useEffect, useReducer, useState } from 'react';
import { Link } from 'react-router';
import { InputField } from '#components/forms/InputField.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Banner } from '#components/notices/Banner.tsx';
import { Slideout } from '#components/overlays/Slideout.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { startDiscovery } from '#contract/actions/discovery.ts';
import {
  getConnectableRobots,
  getReachableRobots,
  getScanning,
  getUnreachableRobots,
} from '#core/robots/discovered-robots.ts';
import type { ViewableRobot } from '#core/robots/viewable-robot.ts';
import { useFeatureFlag } from '#core/selectors/feature-flags.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import type { RobotType } from '#definitions/constants.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { AvailableRobotOption } from './AvailableRobotOption.tsx';
import styles from './ChooseRobotSlideout.module.css';
import { RunCreationError } from './RunCreationError.tsx';
import { robotBusyStatusReducer } from './robot-busy-status.ts';
import { useIsInSight } from './useIsInSight.ts';

interface RobotChoiceProps {
  /** Robots of other types aren't offered. Null: all are. */
  robotType: RobotType | null;
  /** Where all are offered, one of this type is chosen first. */
  preferredType?: RobotType | null;
  /** Leaves out robots that have an unfinished run. */
  showIdleOnly?: boolean;
  /**
   * Held by the caller. It is compared by name, so it may be an older object than the one in the
   * list.
   */
  selectedRobot: ViewableRobot | null;
  /**
   * Called on a click and also without one, when the selected robot no longer qualifies; null
   * means that no robot does.
   */
  setSelectedRobot: (robot: ViewableRobot | null) => void;
  isSelectedRobotOnDifferentSoftwareVersion: boolean;
  isAnalysisError?: boolean;
  isAnalysisStale?: boolean;
  /** The selected robot is at work on what was asked of it, and stays selected. */
  isCreatingRun: boolean;
  /**
   * Any value but null marks the selected card as failed and keeps that robot selected until
   * `reset` clears it.
   */
  runCreationError?: string | null;
  runCreationErrorCode?: number | null;
  /** Called when the user turns to another robot. */
  reset?: () => void;
}

export interface ChooseRobotSlideoutProps extends RobotChoiceProps {
  isExpanded: boolean;
  onCloseClick: () => void;
  title: string;
  footer: ReactNode;
  /** For a choice with a second page, which stands in place of the robots. */
  multiSlideout?: { currentPage: 1 | 2; secondPage: ReactNode };
}

/**
 * Props that the frame doesn't use itself are gathered in `choice` and passed on unchanged to
 * `RobotChoice`.
 */
export function ChooseRobotSlideout({
  isExpanded,
  onCloseClick,
  title,
  footer,
  multiSlideout,
  ...choice
}: ChooseRobotSlideoutProps): ReactElement {
  // `RobotChoice` is mounted only while in sight and on the first page. Leaving either unmounts it
  // together with its cards, so their polling stops, and the search text and busy record begin
  // empty next time.
  const isInSight = useIsInSight(isExpanded);
  return (
    <Slideout
      isExpanded={isExpanded}
      onCloseClick={onCloseClick}
      title={title}
      footer={footer}
      multiSlideoutSpecs={multiSlideout && { currentStep: multiSlideout.currentPage, maxSteps: 2 }}
    >
      {isInSight &&
        (multiSlideout?.currentPage === 2 ? multiSlideout.secondPage : <RobotChoice {...choice} />)}
    </Slideout>
  );
}

function RobotChoice({
  robotType,
  preferredType = null,
  showIdleOnly = false,
  selectedRobot,
  setSelectedRobot,
  isSelectedRobotOnDifferentSoftwareVersion,
  isAnalysisError = false,
  isAnalysisStale = false,
  isCreatingRun,
  runCreationError = null,
  runCreationErrorCode = null,
  reset,
}: RobotChoiceProps): ReactElement {
  const { t } = useTranslation(['protocol_details', 'shared', 'app_settings']);
  const dispatch = useAppDispatch();
  const isScanning = useAppSelector(getScanning);
  const hasSearch = useFeatureFlag('robotSearchBar');
  const [search, setSearch] = useState('');
  // Keyed by robot name. A robot that hasn't answered yet has no entry, and the code below treats
  // that differently from false.
  const [busyStatus, registerRobotBusyStatus] = useReducer(robotBusyStatusReducer, {});

  // A null `robotType` lets robots of any model through.
  const isOfType = ({ robotModel }: ViewableRobot) => robotType === null || robotModel === robotType;
  const availableRobots = useAppSelector(getConnectableRobots).filter(isOfType);
  const otherRobots = [...useAppSelector(getUnreachableRobots), ...useAppSelector(getReachableRobots)].filter(
    isOfType,
  );
  const foundRobots = availableRobots.filter(robot => matchesSearch(robot, search));

  // A robot is busy as soon as it has made the run, and one that has failed may be gone: what there is to say of
  // it stands at its card.
  const keepsSelection = selectedRobot !== null && (isCreatingRun || runCreationError !== null);
  const isSelected = ({ name }: ViewableRobot) => name === selectedRobot?.name;
  // Puts the kept robot at the top if the search or a new scan has dropped it. If it is still
  // among the found robots, the order stays as it is.
  const robots =
    keepsSelection && !foundRobots.some(isSelected) ? [selectedRobot, ...foundRobots] : foundRobots;

  // A robot without an entry counts as idle here, so the notice that no robots are available
  // doesn't appear while the answers are on their way. Its card is stricter: with `showIdleOnly`
  // it stays hidden until the entry is false.
  const idleRobots = foundRobots.filter(({ name }) => !showIdleOnly || !busyStatus[name]);
  // Has no dependency list and so runs after each render. It comes to rest because a selected idle
  // robot ends it at once, and setting null again changes nothing. With idle robots A and B, of
  // which B has the preferred type, B is chosen; with no match it is A. A search that excludes the
  // selected robot moves the selection as well.
  useEffect(() => {
    if (keepsSelection || idleRobots.some(isSelected)) return;
    const preferred = idleRobots.find(({ robotModel }) => robotModel === preferredType);
    setSelectedRobot(preferred ?? idleRobots[0] ?? null);
  });

  // A kept robot that has become unreachable already has a card above, so it isn't counted as
  // unlisted too.
  const unavailableRobots = otherRobots.filter(({ name }) => !robots.some(robot => robot.name === name));
  // With five robots found and three of them idle, two are busy. They are added to the unavailable
  // ones in the count below.
  const busyCount = showIdleOnly ? foundRobots.length - idleRobots.length : 0;

  return (
    <div className={styles.choice}>
      {isAnalysisError && <Banner type="warning">{t('protocol_failed_app_analysis')}</Banner>}
      {isAnalysisStale && <Banner type="warning">{t('protocol_outdated_app_analysis')}</Banner>}
      {hasSearch && (
        <InputField
          size="small"
          value={search}
          placeholder={t('devices_landing:search_robots')}
          leftElement={<Icon name="search" size="1rem" color={COLORS.grey50} />}
          onChange={event => setSearch(event.currentTarget.value)}
        />
      )}
      <div className={styles.scan}>
        {isScanning ? (
          <>
            <StyledText as="span" desktopStyle="bodyDefaultRegular">
              {t('app_settings:searching')}
            </StyledText>
            <Icon name="qm-spinner" size="1.25rem" color={COLORS.grey60} spin />
          </>
        ) : (
          <Btn type="button" className={styles.link} onClick={() => dispatch(startDiscovery())}>
            {formatText(t('shared:refresh'), 'capitalize')}
          </Btn>
        )}
      </div>

      {!isScanning && idleRobots.length === 0 && !keepsSelection && (
        <div className={styles.no_robots}>
          <Icon name="qm-alert" size="1.25rem" />
          <StyledText as="p" role="alert" desktopStyle="bodyDefaultSemiBold">
            {t('no_available_robots_found')}
          </StyledText>
        </div>
      )}
      {robots.map(robot => (
        <Fragment key={robot.name}>
          <AvailableRobotOption
            robot={robot}
            isSelected={isSelected(robot)}
            isError={runCreationError !== null}
            isSelectedRobotOnDifferentSoftwareVersion={isSelectedRobotOnDifferentSoftwareVersion}
            isHidden={
              showIdleOnly && busyStatus[robot.name] !== false && !(keepsSelection && isSelected(robot))
            }
            registerRobotBusyStatus={registerRobotBusyStatus}
            onClick={() => {
              // While a run is being created, a click on any card does nothing.
              if (isCreatingRun) return;
              // Comes before the new selection because an old failure would otherwise be shown at
              // the newly selected robot, whose card takes the same `runCreationError`.
              reset?.();
              setSelectedRobot(robot);
            }}
          />
          {isSelected(robot) && (
            <RunCreationError {...{ runCreationError, runCreationErrorCode }} robotName={robot.name} />
          )}
        </Fragment>
      ))}
      {!isScanning && unavailableRobots.length > 0 && (
        <div className={styles.not_listed}>
          <StyledText as="p" desktopStyle="bodyDefaultRegular">
            {t(showIdleOnly ? 'unavailable_or_busy_robot_not_listed' : 'unavailable_robot_not_listed', {
              count: unavailableRobots.length + busyCount,
            })}
          </StyledText>
          <Link to="/devices" className={styles.link}>
            {t('view_unavailable_robots')}
          </Link>
        </div>
      )}
    </div>
  );
}

/**
 * Matches part of the name or the model, ignoring case and outer spaces: ' Lab ' finds 'lab-2'. An
 * empty search, or one of spaces alone, matches each robot, since any text includes the empty
 * string.
 */
function matchesSearch({ name, robotModel }: ViewableRobot, search: string): boolean {
  const wanted = search.trim().toLowerCase();
  return [name, robotModel].some(text => text.toLowerCase().includes(wanted));
}
