/*
 * Shows one run of one robot, both named by the route: a header, a row of tabs and the content of
 * the chosen tab. The outer component deals with the robot, the inner one with the run. The inner
 * one also holds what its children share: the setup reports up whether it is measuring, which the
 * header is told, and a jump that starts in the header scrolls and marks a step in the preview.
 * While a rerun is being made, a spinner replaces the content and the tabs don't navigate by
 * themselves.
 */
import { type ReactElement, type Ref, useEffect, useRef, useState } from 'react';
import { Navigate, useParams } from 'react-router';
import { InfoScreen } from '#components/lists/InfoScreen.tsx';
import { fetchStoredProtocols } from '#contract/actions/protocols.ts';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { useDiscoveredRobot, useRobotType } from '#core/robots/hooks.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { RobotCertRotator } from '#core/upkeep/robot-certificates.tsx';
import { useSyncRobotClock } from '#core/upkeep/robot-clock.ts';
import type { CommandListHandle } from '#renderer/commands/rows/CommandList.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { BackToTopButton } from '#renderer/run-setup/tab/BackToTopButton.tsx';
import { ProtocolRunModuleControls } from '#renderer/run-setup/tab/ProtocolRunModuleControls.tsx';
import { ProtocolRunRunTimeParameters } from '#renderer/run-setup/tab/ProtocolRunRunTimeParameters.tsx';
import { ProtocolRunSetup } from '#renderer/run-setup/tab/ProtocolRunSetup.tsx';
import { ProtocolRunCamera } from '../camera/ProtocolRunCamera.tsx';
import { useErrorImageCapturedToast } from '../camera/useErrorImageCapturedToast.ts';
import { ProtocolRunHeader } from '../header/ProtocolRunHeader.tsx';
import { RunPreviewComponent } from '../preview/RunPreviewComponent.tsx';
import styles from './RunPage.module.css';
import { RunTabs } from './RunTabs.tsx';
import { useRerun } from './useRerun.ts';

/** How long a step stays marked after the user has jumped to it. */
const JUMP_HIGHLIGHT_MS = 1000;

/** The page on which a run is prepared, started and followed. */
export function ProtocolRunDetails(): ReactElement | null {
  const { robotName = '', runId = '', protocolRunDetailsTab } = useParams();
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(fetchStoredProtocols());
  }, [dispatch]);
  useSyncRobotClock(robotName);
  // This return comes after the hooks, since React needs the same ones in each render. Without the
  // robot the contents are unmounted and lose their state.
  if (useDiscoveredRobot(robotName) === null) return null;
  return (
    <ApiHostProvider robotName={robotName}>
      <RobotCertRotator>
        <div className={styles.page}>
          <PageContents key={runId} runId={runId} robotName={robotName} tab={protocolRunDetailsTab} />
        </div>
      </RobotCertRotator>
    </ApiHostProvider>
  );
}

/**
 * Its state belongs to one run: the key set by the caller makes React mount it afresh when the run
 * ID changes, so neither a marked step nor the measuring flag carries over to the next run.
 */
function PageContents({ runId, robotName, tab }: { runId: string; robotName: string; tab?: string }) {
  const { t } = useTranslation('run_details');
  const headerRef = useRef<HTMLDivElement>(null);
  const previewRef = useRef<CommandListHandle>(null);
  const [jumpedIndex, setJumpedIndex] = useState<number | null>(null);
  const [isMeasuring, setIsMeasuring] = useState(false);
  const isCloning = useRerun(runId, robotName);
  useErrorImageCapturedToast(runId);
  const path = `/devices/${robotName}/protocol-runs/${runId}`;

  // Takes the mark off again. A jump to another step within that second clears the old timer
  // first, so the new mark gets its full 1000 ms. A jump to the same index leaves the state as it
  // is, and the first timer runs on.
  useEffect(() => {
    if (jumpedIndex === null) return;
    const timer = setTimeout(() => setJumpedIndex(null), JUMP_HIGHLIGHT_MS);
    return () => clearTimeout(timer);
  }, [jumpedIndex]);

  // Outside the preview tab, or before its list is there, the handle is null and the scrolling is
  // skipped. The index is set all the same, so a list that mounts within the second still gets it.
  function jumpToStep(index: number): void {
    previewRef.current?.scrollToIndex(index);
    setJumpedIndex(index);
  }

  return (
    <>
      <ProtocolRunHeader
        ref={headerRef}
        runId={runId}
        robotName={robotName}
        isCloning={isCloning}
        isMeasuring={isMeasuring}
        onJumpToStep={jumpToStep}
      />
      <RunTabs runId={runId} robotName={robotName} path={path} tab={tab} isNavigationSuppressed={isCloning} />
      <div className={styles.content}>
        {isCloning ? (
          <InfoScreen iconName="qm-spinner" content={t('setup_loading')} />
        ) : (
          <>
            {/* It stays while another tab shows, since the start button asks what it finds out. */}
            <div hidden={tab !== 'setup'}>
              <ProtocolRunSetup runId={runId} robotName={robotName} onMeasuring={setIsMeasuring} />
              <div className={styles.back_to_top}>
                <BackToTopButton protocolRunHeaderRef={headerRef} robotName={robotName} sourceLocation="" />
              </div>
            </div>
            <TabContent {...{ runId, robotName, tab, path, jumpedIndex }} previewRef={previewRef} />
          </>
        )}
      </div>
    </>
  );
}

function TabContent({
  runId,
  robotName,
  path,
  tab,
  jumpedIndex,
  previewRef,
}: {
  runId: string;
  robotName: string;
  path: string;
  tab?: string;
  jumpedIndex: number | null;
  previewRef: Ref<CommandListHandle>;
}): ReactElement | null {
  const robotType = useRobotType(robotName);
  switch (tab) {
    // The parent renders the setup itself. Without this case the default below would redirect from
    // setup to setup.
    case 'setup':
      return null;
    case 'module-controls':
      return <ProtocolRunModuleControls runId={runId} robotName={robotName} />;
    case 'runtime-parameters':
      return <ProtocolRunRunTimeParameters runId={runId} />;
    case 'run-preview':
      return <RunPreviewComponent ref={previewRef} {...{ runId, robotType, jumpedIndex }} />;
    case 'camera':
      return <ProtocolRunCamera runId={runId} robotName={robotName} />;
    default:
      // A missing or unknown tab ends up here. Replacing the history entry keeps the old address
      // out of it, so that going back doesn't run into the redirect again.
      return <Navigate replace to={`${path}/setup`} />;
  }
}
