/*
 * Draws the start page of a run's set-up: a header with the protocol's name, a cancel and a play
 * button, and below it a tile for each thing to set up. It holds no run state of its own;
 * readiness, starting and cancelling come in as props, and a tapped tile asks the parent for
 * another screen through `setSetupScreen`. A null analysis switches the title, the play button and
 * the tiles to skeletons together, while the cancel button stays usable.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { truncateString } from '#components/pointer/truncate-string.ts';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useScrollPosition } from '#components/touchscreen/useScrollPosition.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import type { CompletedProtocolAnalysis } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useWizardDoorStatus } from '#renderer/wizards/frame/useWizardDoorStatus.ts';
import { CloseButton, PlayButton } from '../running/run-buttons.tsx';
import { ProtocolSetupStep } from '../shared/ProtocolSetupStep.tsx';
import {
  ProtocolSetupHeaderButtonSkeleton,
  ProtocolSetupStepSkeleton,
  ProtocolSetupTitleSkeleton,
} from '../shared/setup-skeletons.tsx';
import styles from './run-setup.module.css';
import type { SetupScreenProps } from './setup-screen.ts';
import { getStartHindrance } from './start-gate.ts';
import type { SetupReadiness } from './useSetupReadiness.ts';
import { useSetupTiles } from './useSetupTiles.ts';

/**
 * In characters; a longer protocol name is passed through `truncateString`.
 */
const MAX_NAME_LENGTH = 100;

export interface PrepareToRunProps extends SetupScreenProps {
  robotName: string;
  protocolName: string;
  /** Null while the page loads. */
  analysis: CompletedProtocolAnalysis | null;
  readiness: SetupReadiness;
  /** The camera does what the protocol needs of it. */
  isCameraOk: boolean;
  isStarting: boolean;
  /**
   * Called only when `play` finds no hindrance.
   */
  start: () => void;
  askToCancel: () => void;
}

/** What has to be set up for a run, and the button that starts it. */
export function PrepareToRun({
  runId,
  setSetupScreen,
  robotName,
  protocolName,
  analysis,
  readiness,
  isCameraOk,
  isStarting,
  start,
  askToCancel,
}: PrepareToRunProps): ReactElement {
  const { t } = useTranslation(['protocol_setup', 'shared']);
  const { makeSnackbar } = useToaster();
  // The ref sits on an empty element above the header, and `isScrolled` gives the header its
  // raised style.
  const { scrollRef, isScrolled } = useScrollPosition();
  const door = useWizardDoorStatus(robotName);
  // The door isn't part of this: it goes to the play button and the start gate separately, so that
  // it can be told apart from missing hardware.
  const isReady = readiness.isHardwareReady && isCameraOk;

  // Asks the gate at the moment of the tap. A hindrance comes back as translated text and is shown
  // in a snackbar instead of starting; null means that nothing stands in the way.
  function play(): void {
    const hindrance = getStartHindrance({ ...door, isReady, isCameraOk }, t);
    if (hindrance === null) start();
    else makeSnackbar(hindrance);
  }

  return (
    <>
      <div ref={scrollRef} />
      <header className={clsx(styles.overview_header, isScrolled && styles.above_page)}>
        {analysis === null ? (
          <ProtocolSetupTitleSkeleton />
        ) : (
          <div className={styles.names}>
            <StyledText as="h1" oddStyle="level4HeaderSemiBold">
              {t('prepare_to_run')}
            </StyledText>
            <StyledText oddStyle="level4HeaderRegular" className={styles.protocol_name}>
              {truncateString(protocolName, MAX_NAME_LENGTH)}
            </StyledText>
          </div>
        )}
        <div className={styles.run_buttons}>
          <CloseButton onClose={askToCancel} />
          {analysis === null ? (
            <ProtocolSetupHeaderButtonSkeleton />
          ) : (
            <PlayButton ready={isReady} isDoorOpen={door.isDoorOpen} isStarting={isStarting} onPlay={play} />
          )}
        </div>
      </header>
      <div className={styles.tiles}>
        {analysis === null ? (
          <ProtocolSetupStepSkeleton />
        ) : (
          <SetupTiles {...{ runId, analysis, readiness, setSetupScreen }} />
        )}
      </div>
    </>
  );
}

/**
 * A component of its own because its hook needs a loaded analysis: the parent mounts it only once
 * there is one, which a hook call in the parent couldn't wait for.
 */
function SetupTiles({
  runId,
  analysis,
  readiness,
  setSetupScreen,
}: SetupScreenProps & {
  analysis: CompletedProtocolAnalysis;
  readiness: SetupReadiness;
}): ReactElement[] {
  // `screen` is taken out of the tile's props, as it serves as the React key and as the target of
  // the tap. Two tiles for the same screen would therefore clash.
  return useSetupTiles(runId, analysis, readiness).map(({ screen, ...tile }) => (
    <ProtocolSetupStep key={screen} {...tile} onClickSetupStep={() => setSetupScreen(screen)} />
  ));
}
