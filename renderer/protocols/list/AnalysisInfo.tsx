/*
 * Draws the body of a protocol's card: a deck picture, a notice if something stands in the way,
 * the name, and the hardware needed. AnalysisInfo works out one status from the analysis and
 * whether one is running, then hands it with its own props to the parts, so that they agree on
 * what to show. Each part decides for itself which statuses it has content for. The parts read the
 * analysis but don't change it; the only action started here opens the app for the older robot.
 */
import type { ReactElement, ReactNode } from 'react';
import { Link } from 'react-router';
import { ProtocolDeck } from '#components/deck/ProtocolDeck.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { ModuleIcon } from '#components/icons/ModuleIcon.tsx';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { openQM2App } from '#contract/actions/shell.ts';
import type { ProtocolAnalysisOutput } from '#contract/protocols.ts';
import { analysisRequiresGripper } from '#core/helpers/analysis.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { getGripperDisplayName } from '#definitions/grippers/lookups.ts';
import {
  getModuleDisplayName,
  getModuleModelsFromCommands,
  getModuleType,
  getPipetteNamesByMount,
} from '#definitions/modules/helpers.ts';
import { getPipetteNameSpecs } from '#definitions/pipettes/names.ts';
import { InstrumentContainer } from '#renderer/devices/InstrumentContainer.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { type AnalysisStatus, getAnalysisStatus } from '../analysis-status.ts';
import { getProtocolPagePath } from '../protocol-page-path.ts';
import { ProtocolAnalysisFailure } from '../run/ProtocolAnalysisFailure.tsx';
import { formatShortTime } from '../short-time.ts';
import styles from './AnalysisInfo.module.css';
import { ProtocolAnalysisStale } from './ProtocolAnalysisStale.tsx';
import { ProtocolStatusBanner } from './ProtocolStatusBanner.tsx';

interface AnalysisInfoProps {
  protocolKey: string;
  protocolDisplayName: string;
  mostRecentAnalysis: ProtocolAnalysisOutput | null;
  isAnalyzing: boolean;
  modified: number;
  /** It is written for the older robot, and the analysis says so. */
  invalidRobotType: boolean;
}

/** What a protocol's card says of it. */
export function AnalysisInfo(props: AnalysisInfoProps): ReactElement {
  const { protocolKey, protocolDisplayName, mostRecentAnalysis, isAnalyzing, modified } = props;
  const { t } = useTranslation('protocol_list');
  const status = getAnalysisStatus(isAnalyzing, mostRecentAnalysis);
  // Null means that there is no page to open, and the name is then plain text in place of a link.
  const pagePath = getProtocolPagePath(protocolKey, mostRecentAnalysis);

  return (
    <div className={styles.info}>
      <div className={styles.deck} data-testid={`ProtocolCard_deckLayout_${protocolDisplayName}`}>
        <Deck {...props} status={status} />
      </div>
      <div className={styles.facts}>
        <Notice {...props} status={status} />
        <StyledText
          as="h2"
          desktopStyle="bodyDefaultSemiBold"
          className={styles.name}
          data-testid={`ProtocolCard_${protocolDisplayName}`}
        >
          {pagePath === null ? protocolDisplayName : <Link to={pagePath}>{protocolDisplayName}</Link>}
        </StyledText>
        {status === 'loading' ? (
          <StyledText desktopStyle="bodyDefaultRegular" className={styles.secondary}>
            {t('loading_data')}
          </StyledText>
        ) : (
          <div className={styles.columns}>
            <Hardware {...props} status={status} />
            <StyledText
              desktopStyle="captionRegular"
              className={styles.date}
              data-testid={`ProtocolCard_date_${protocolDisplayName}`}
            >
              {`${t('updated')} ${formatShortTime(modified)}`}
            </StyledText>
          </div>
        )}
      </div>
    </div>
  );
}

/**
 * The status is passed down rather than worked out again in each part.
 */
type PartProps = AnalysisInfoProps & { status: AnalysisStatus };

function Deck({ status, mostRecentAnalysis, invalidRobotType }: PartProps): ReactElement {
  // This comes before the check of the robot type, so a protocol being analyzed again shows the
  // spinner even if its last analysis was for the wrong robot.
  if (status === 'loading' || status === 'missing') {
    return <Icon name="qm-spinner" spin size="4rem" className={styles.secondary} />;
  }
  // An analysis that is stale, failed or waiting for parameters has no deck to rely on, so an
  // empty box takes its place. The same holds for a complete one with the wrong robot type.
  if (status !== 'complete' || invalidRobotType) return <div className={styles.no_deck} />;
  return <ProtocolDeck protocolAnalysis={mostRecentAnalysis} />;
}

function Notice({ status, protocolKey, mostRecentAnalysis, invalidRobotType }: PartProps): ReactNode {
  const { t } = useTranslation('branded');
  const dispatch = useAppDispatch();
  // At most one notice is shown. Loading, missing and complete analyses fall to the default and
  // have none.
  switch (status) {
    case 'parameterRequired':
      return <ProtocolStatusBanner />;
    case 'stale':
      return <ProtocolAnalysisStale protocolKey={protocolKey} />;
    case 'error':
      // The robot type matters only within the error case. There the hint to get the other app
      // replaces the list of errors, since the protocol itself need not be faulty.
      return invalidRobotType ? (
        <InlineNotification
          type="alert"
          width="auto"
          marginRight="1.5rem"
          heading={t('qm2_protocol_detected')}
          message={t('qm2_protocol_detected_description')}
          linkText={t('get_the_app')}
          onLinkClick={() => dispatch(openQM2App())}
        />
      ) : (
        <ProtocolAnalysisFailure
          protocolKey={protocolKey}
          errors={mostRecentAnalysis?.errors.map(({ detail }) => detail) ?? []}
        />
      );
    default:
      return null;
  }
}

/**
 * Rendered for each status but loading, so the analysis may be null, stale or failed here.
 * Instruments are named only for a complete one. Modules and the camera are shown from whatever
 * the analysis holds, so a failed one may list modules beside the text for no data.
 */
function Hardware({ status, protocolDisplayName, mostRecentAnalysis }: PartProps): ReactElement {
  const { t } = useTranslation(['protocol_list', 'protocol_details', 'shared']);
  // A missing analysis counts as one without commands, which leaves out the column of modules.
  const commands = mostRecentAnalysis?.commands ?? [];
  const modules = getModuleModelsFromCommands(commands);
  return (
    <>
      <Column
        label={formatText(t('shared:instruments'), 'capitalize')}
        testId={`ProtocolCard_instruments_${protocolDisplayName}`}
      >
        {status === 'complete' ? (
          getInstrumentNames(mostRecentAnalysis).map(([mount, name]) => (
            <InstrumentContainer key={mount} displayName={name} />
          ))
        ) : (
          <StyledText desktopStyle="bodyDefaultRegular">{t('no_data')}</StyledText>
        )}
      </Column>
      {modules.length > 0 && (
        <Column label={formatText(t('protocol_details:modules'), 'capitalize')}>
          {modules.map((model, index) => (
            <ModuleIcon
              // biome-ignore lint/suspicious/noArrayIndexKey: a protocol may load a module twice
              key={index}
              moduleType={getModuleType(model)}
              height="1rem"
              role="img"
              aria-label={getModuleDisplayName(model)}
            />
          ))}
        </Column>
      )}
      {mostRecentAnalysis?.commandPreconditions?.isCameraUsed && (
        <Column label={t('peripherals')}>
          <Icon name="camera" size="1rem" role="img" aria-label={t('device_details:camera')} />
        </Column>
      )}
    </>
  );
}

/**
 * Pairs each mount with the display name of what it must carry, in the fixed order left, right,
 * extension. The mount serves as React key above, which works because each occurs at most once.
 */
function getInstrumentNames(analysis: ProtocolAnalysisOutput | null): [mount: string, name: string][] {
  const { left, right } = getPipetteNamesByMount(analysis?.commands ?? []);
  const names = [
    ['left', getPipetteNameSpecs(left)?.displayName],
    ['right', getPipetteNameSpecs(right)?.displayName],
    ['extension', analysisRequiresGripper(analysis) ? getGripperDisplayName('gripperV1') : null],
  ] as const;
  // Drops mounts that need nothing or whose pipette has no known specs. With a pipette on the left
  // and a gripper, the result has two pairs, left and extension. Using flatMap also narrows the
  // name to a string for the compiler.
  return names.flatMap(([mount, name]) => (name == null ? [] : [[mount, name]]));
}

function Column({
  label,
  testId,
  children,
}: {
  label: string;
  testId?: string;
  children: ReactNode;
}): ReactElement {
  // The test id also picks the layout: the instruments column is the one that passes it, and
  // columns without it are laid out for icons.
  return (
    <div className={testId ? styles.instruments : styles.icons} data-testid={testId}>
      <StyledText as="h3" desktopStyle="captionRegular" className={styles.secondary}>
        {label}
      </StyledText>
      <div className={styles.items}>{children}</div>
    </div>
  );
}
