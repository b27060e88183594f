import type { RunStatus } from '#contract/robot-api/runs.ts';
import type { RobotType } from '#definitions/constants.ts';
import type { CompletedProtocolAnalysis, RunTimeCommand } from '#definitions/protocol/types.ts';

/** What the views of a run under way show. */
export interface RunningRun {
  runId: string;
  runStatus: RunStatus;
  protocolName: string;
  robotType: RobotType;
  analysis: CompletedProtocolAnalysis;
  /** The robot's latest; null before the first one. */
  lastRunCommand: RunTimeCommand | null;
  /** Its place in the analysis; -1 for one that the protocol doesn't know, as while an error is mended. */
  currentIndex: number;
  onTogglePlayPause: () => void;
  onStop: () => void;
}
