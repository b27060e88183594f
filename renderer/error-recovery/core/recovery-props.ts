import type { MoveLabwareOnDeckProps } from '#components/deck/MoveLabwareOnDeck.tsx';
import type { WellGroup } from '#components/labware/well-types.ts';
import type { PipetteData } from '#contract/robot-api/hardware.ts';
import type { NozzleLayout, RunStatus } from '#contract/robot-api/runs.ts';
import type { RecoveryAnalytics } from '#core/analytics/useRecoveryAnalytics.ts';
import type { RunStepCounts } from '#core/helpers/run-steps.ts';
import type { RobotType } from '#definitions/constants.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { PipetteModelSpecs } from '#definitions/pipettes/types.ts';
import type { LabwareDefinitionsByUri } from '#definitions/protocol/load-commands.ts';
import type {
  CompletedProtocolAnalysis,
  LabwareLocation,
  LoadedLabware,
  RunTimeCommand,
} from '#definitions/protocol/types.ts';
import type { InterventionStyleDeckMapContentProps } from '#renderer/runs/interventions/kit/DeckMapContent.tsx';
import type { DropTipPosition } from '#renderer/wizards/drop-tip/fixit.ts';
import type { ErrorKind, GetRecoveryOptionCopy } from './error-kinds.ts';
import type { FailedCommand } from './failed-command.ts';
import type { MotionRoute, RecoveryMap, RecoveryOption, RecoveryRoute, RecoveryStep } from './route-map.ts';

/** Moves the wizard. The promises resolve at once; they always count from where the wizard is now. */
export interface RouteUpdateActions {
  /** While the robot is at work: the step after the one that set it to work. */
  proceedNextStep: () => Promise<void>;
  goBackPrevStep: () => Promise<void>;
  /** Without a step, to the route's first one. */
  proceedToRouteAndStep: <R extends RecoveryRoute>(route: R, step?: RecoveryStep<R>) => Promise<void>;
  /**
   * True shows the robot at work, and rejects when an open door forbids that: the wizard then asks to close it. False
   * returns to the step before, also from that request.
   */
  handleMotionRouting: (inMotion: boolean, motionRoute?: MotionRoute) => Promise<void>;
  /**
   * Shows the robot at work while it carries out `work`, and tells whether it has. Never rejects: what went wrong is on
   * show already. After a success the caller moves on, which ends the view of the robot at work.
   */
  moveRobot: (work: () => Promise<unknown>, motionRoute?: MotionRoute) => Promise<boolean>;
  /** Says what has gone wrong in the recovery itself. */
  showFailure: (error: unknown, step?: RecoveryStep<'error'>) => Promise<void>;
}

/**
 * What recovery asks of the robot. Except for the first three, which do it all, call them within `moveRobot`: they
 * reject when they fail, after they have led the user to the error or back.
 */
export interface RecoveryCommands {
  /** Retries the failed step and lets the run go on. */
  retryStepAndResume: () => Promise<void>;
  /** Records what the user has done by hand in place of the failed step, and lets the run go on with the next one. */
  skipStepAndResume: () => Promise<void>;
  cancelRun: () => Promise<void>;
  pickUpTips: () => Promise<void>;
  homePipetteZAxes: () => Promise<void>;
  homeExceptPlungers: () => Promise<void>;
  homeAll: () => Promise<void>;
  releaseGripperJaws: () => Promise<void>;
  releaseLabwareLatch: () => Promise<void>;
  closeLabwareLatch: () => Promise<void>;
  homeShuttle: () => Promise<void>;
  ventVacuumModule: () => Promise<void>;
  /** Whether the run shall from now on pass over errors like this one. Takes effect with the skip. */
  ignoreErrorKindThisRun: (ignore: boolean) => void;
}

export interface LabwareNames {
  name?: string;
  nickName?: string;
}

export interface FailedLabwareLocations {
  displayNameCurrentLoc: string;
  currentLoc: LabwareLocation | null;
  displayNameNewLoc: string | null;
  newLoc: LabwareLocation | null;
}

export interface FailedLabwareUtils {
  failedLabware: LoadedLabware | null;
  failedLabwareNames: LabwareNames;
  failedLabwareLocations: FailedLabwareLocations;
  /** The rack from which the pipette last took tips. */
  relevantPickUpTipLabware: LoadedLabware | null;
  relevantPickUpTipLwNames: LabwareNames;
  relevantPickUpTipLwLocs: FailedLabwareLocations;
  /** Such as "A3", or "A3 - H3" for an 8-channel pipette. Empty when it has taken none. */
  relevantPickUpTipWellName: string;
  /** The well in which the failed step worked, written in the same way. */
  failedWellName: string;
  /** How much labware the step's stacker holds. */
  labwareQuantity: number | null;
  /** Null before anything is known. */
  selectedTipLocations: WellGroup | null;
  tipSelectorDef: LabwareDefinition;
  selectTips: (wells: WellGroup) => void;
  deselectTips: (wells: string[]) => void;
  areTipsSelected: boolean;
}

export interface FailedPipetteUtils {
  failedPipetteInfo: PipetteData | null;
  relevantActiveNozzleLayout: NozzleLayout | null;
  /** It works with some of its nozzles only. */
  isPartialTipConfigValid: boolean;
}

/** The deck at this moment, with the labware to act on marked. */
export interface DeckMapUtils extends InterventionStyleDeckMapContentProps {
  kind: 'intervention';
  /** For the animated move of the failed labware. Null unless it has been moved from one known place to another. */
  labwareMove: MoveLabwareOnDeckProps | null;
}

export interface RecoveryPipette {
  /** In the run. */
  id: string;
  mount: 'left' | 'right';
  specs: PipetteModelSpecs;
}

export interface TipStatusUtils {
  /** False until the robot has told it in this recovery. */
  isTipStatusKnown: boolean;
  isLoadingTipStatus: boolean;
  /** Why the robot has not told it when it was last asked; null when it has. */
  tipStatusFailure: unknown;
  /** Asks the robot. Never rejects. */
  determineTipStatus: () => Promise<void>;
  /** On pipettes that the user has not chosen to leave them on. */
  areTipsAttached: boolean;
  /** The one to free now. The screen names it, and the commands go to it. */
  aPipetteWithTip: RecoveryPipette | null;
  /** That one is free. */
  setTipStatusResolved: (onEmpty: () => void, onTipsRemaining: () => void) => void;
  /** That one keeps its tips, since the user wants it so. The others are asked about all the same. */
  leaveTipsOn: (onEmpty: () => void, onTipsRemaining: () => void) => void;
  /** Forgets which pipettes shall keep their tips. */
  askAgain: () => void;
  /** The next of those that were freed and need new tips, so that the run can go on. */
  pipetteIdWithoutTips: string | null;
  /** That one has new tips, or gets them with the failed step. */
  setNewTipsResolved: (onEmpty: () => void, onOthersWaiting: () => void) => void;
  /** What the robot itself says at this moment. */
  reportsTips: (pipetteId: string) => Promise<boolean>;
}

/** Every screen of error recovery gets all of it. */
export interface RecoveryRouteProps {
  runId: string;
  runStatus: RunStatus;
  protocolAnalysis: CompletedProtocolAnalysis | null;
  runLwDefsByUri: LabwareDefinitionsByUri;
  allRunDefs: readonly LabwareDefinition[];
  robotType: RobotType;
  isOnDevice: boolean;

  failedCommand: FailedCommand;
  errorKind: ErrorKind;
  stepCounts: RunStepCounts;
  /** At most two. Null where none follows. */
  commandsAfterFailedCommand: readonly RunTimeCommand[] | null;

  recoveryMap: RecoveryMap;
  /** What the screens of the route "error" are about. */
  failure: unknown;
  routeUpdateActions: RouteUpdateActions;
  currentRecoveryOptionUtils: {
    /** What the user chose last. It also holds on the way through other routes. */
    selectedRecoveryOption: RecoveryOption | null;
    setSelectedRecoveryOption: (option: RecoveryOption | null) => void;
  };
  /** Where the user is in the removal of tips. */
  subMapUtils: { subMap: DropTipPosition | null; updateSubMap: (subMap: DropTipPosition | null) => void };
  /** False for a user who has only come to cancel the run. */
  hasLaunchedRecovery: boolean;

  doorStatusUtils: {
    /** Also when it has been closed, until the recovery is resumed. */
    isDoorOpen: boolean;
    /** The current step must give way to the request to close it. */
    isProhibitedDoorOpen: boolean;
  };
  recoveryActionMutationUtils: {
    /** Goes on after the door has been closed. Resolves with whether that worked; a failure is on show already. */
    resumeRecovery: () => Promise<boolean>;
    isResumeRecoveryLoading: boolean;
  };

  recoveryCommands: RecoveryCommands;
  failedPipetteUtils: FailedPipetteUtils;
  failedLabwareUtils: FailedLabwareUtils;
  deckMapUtils: DeckMapUtils;
  tipStatusUtils: TipStatusUtils;
  getRecoveryOptionCopy: GetRecoveryOptionCopy;
  analytics: RecoveryAnalytics;
}
