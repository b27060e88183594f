import type { CompletedProtocolAnalysis, Liquid, RunTimeCommand } from '#definitions/protocol/types.ts';
import type { ProtocolAnalysisOutput } from './protocols.ts';

/** Told to every page after it has loaded; it picks its variant of the interface by it. */
export type WindowType = 'desktop-main' | 'odd-main' | 'secondary';

/** What the slot viewer shows. The main process keeps it and never looks inside the simulated state. */
export interface StepDetailViewerData<RobotState = unknown, InvariantContext = unknown> {
  protocolKey: string;
  slot: string;
  command: RunTimeCommand;
  robotState: RobotState;
  invariantContext: InvariantContext;
  analysis: ProtocolAnalysisOutput | CompletedProtocolAnalysis;
  liquids: Liquid[];
}

export interface CameraStreamOpenPayload {
  windowTitle: string;
  hostname: string;
  robotName: string;
}

export interface CameraPhotoOpenPayload {
  photoUrl: string;
  robotName: string;
  windowTitle: string;
}
