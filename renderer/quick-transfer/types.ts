import type { Dispatch } from 'react';
import type { SmallButtonProps } from '#components/touchscreen/SmallButton.tsx';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { PositionReference } from '#definitions/labware/well-origins.ts';
import type { PipetteV2Specs } from '#definitions/pipettes/types.ts';
import type { PipetteMount } from '#definitions/protocol/types.ts';
import type { ChangeTipPolicy, DEST_WELL, SOURCE_WELL } from '../step-generation/compound/step-args.ts';
import type { TransferPath } from '../step-generation/liquid-classes/reference-volumes.ts';

/*
 * What a user chooses for a quick transfer, first in the wizard and then among the settings of its summary. Volumes are
 * in µL, flow rates in µL/s, distances in millimetres, speeds in mm/s and times in seconds.
 */

/** As many source as destination wells, more, or fewer. */
export type TransferType = 'transfer' | 'consolidate' | 'distribute';

export type ChangeTip = Exclude<ChangeTipPolicy, 'never'>;

/** A trash bin, a waste chute, or the tip rack's URI for tips that go back. */
export type DropTipLocation = CutoutConfig | string;

export type BlowoutLocation = typeof SOURCE_WELL | typeof DEST_WELL | CutoutConfig;

interface WizardChoices {
  pipette: PipetteV2Specs;
  /** "left" for a pipette that takes both mounts. */
  mount: PipetteMount;
  tipRack: LabwareDefinition;
  source: LabwareDefinition;
  /**
   * In the order in which they were selected. For pipettes with several channels each stands for all wells that the
   * pipette reaches at once.
   */
  sourceWells: string[];
  /** "source" for the source labware itself. */
  destination: LabwareDefinition | 'source';
  destinationWells: string[];
  transferType: TransferType;
  /** For each pair of wells. */
  volume: number;
  path: TransferPath;
  changeTip: ChangeTip;
  dropTipLocation: DropTipLocation;
  /** "none", or the name of a liquid class. */
  liquidClassName: string;
}

/** Starts empty and fills up screen by screen. */
export type QuickTransferWizardState = Partial<WizardChoices>;

/** Only where tips go may still be open. */
export type CompleteWizardState = Omit<WizardChoices, 'dropTipLocation'> &
  Pick<QuickTransferWizardState, 'dropTipLocation'>;

export interface MixSettings {
  mixVolume: number;
  repetitions: number;
}

export interface DelaySettings {
  delayDuration: number;
}

/** How the tip goes into a well or leaves it. */
export interface MovementSettings {
  speed: number;
  /** Measured from the reference. */
  position: number;
  positionReference?: PositionReference;
  delayDuration: number;
}

export interface BlowOutSettings {
  /** Absent for no blowout. */
  location?: BlowoutLocation;
  flowRate: number;
}

export interface PushOutSettings {
  volume: number;
}

export interface DisposalVolumeSettings {
  volume: number;
  blowOutLocation?: BlowoutLocation;
  flowRate: number;
}

/** The wizard's choices and the settings of both sides. What is absent is off. */
export interface QuickTransferSummaryState extends WizardChoices {
  aspirateFlowRate: number;
  dispenseFlowRate: number;
  /** Heights above the well's bottom. */
  tipPositionAspirate: number;
  tipPositionDispense: number;
  preWetTip: boolean;
  mixOnAspirate?: MixSettings;
  mixOnDispense?: MixSettings;
  delayAspirate?: DelaySettings;
  delayDispense?: DelaySettings;
  submergeAspirate?: MovementSettings;
  submergeDispense?: MovementSettings;
  retractAspirate?: MovementSettings;
  retractDispense?: MovementSettings;
  /** Heights from the well's top, 0 or less. */
  touchTipAspirate?: number;
  touchTipAspirateSpeed?: number;
  touchTipDispense?: number;
  touchTipDispenseSpeed?: number;
  airGapAspirate?: number;
  airGapDispense?: number;
  /** Before one tip load for several wells; 0 for none. */
  conditionAspirate?: number;
  /** Not for the path "multiDispense", which blows out by its disposal settings. */
  blowOutDispense?: BlowOutSettings;
  pushOutDispense?: PushOutSettings;
  disposalVolumeDispenseSettings?: DisposalVolumeSettings;
  /** Whether the values of the liquid class have been merged in. */
  liquidClassValuesInitialized: boolean;
}

export type SettingsSide = 'aspirate' | 'dispense';

/** What actions of both the wizard and the settings carry beside their type. */
interface SharedActions {
  SET_PIPETTE_PATH: { path: TransferPath };
  SET_CHANGE_TIP: { changeTip: ChangeTip };
  SET_DROP_TIP_LOCATION: { location: DropTipLocation };
}

interface WizardActions extends SharedActions {
  SELECT_PIPETTE: { pipette: PipetteV2Specs; mount: PipetteMount };
  SELECT_TIP_RACK: { tipRack: LabwareDefinition };
  SET_SOURCE_LABWARE: { labware: LabwareDefinition };
  SET_SOURCE_WELLS: { wells: string[] };
  SET_DEST_LABWARE: { labware: LabwareDefinition | 'source' };
  SET_DEST_WELLS: { wells: string[] };
  SET_VOLUME: { volume: number };
  SET_LIQUID_CLASS: { liquidClassName: string };
}

/** A setting without its value is turned off. */
interface SummaryActions extends SharedActions {
  SET_ASPIRATE_FLOW_RATE: { rate: number };
  SET_DISPENSE_FLOW_RATE: { rate: number };
  SET_ASPIRATE_TIP_POSITION: { position: number };
  SET_DISPENSE_TIP_POSITION: { position: number };
  SET_PRE_WET_TIP: { preWetTip: boolean };
  SET_MIX_ON_ASPIRATE: { mixSettings?: MixSettings };
  SET_MIX_ON_DISPENSE: { mixSettings?: MixSettings };
  SET_DELAY_ASPIRATE: { delaySettings?: DelaySettings };
  SET_DELAY_DISPENSE: { delaySettings?: DelaySettings };
  SET_SUBMERGE_ASPIRATE: { submergeSettings?: MovementSettings };
  SET_SUBMERGE_DISPENSE: { submergeSettings?: MovementSettings };
  SET_RETRACT_ASPIRATE: { retractSettings?: MovementSettings };
  SET_RETRACT_DISPENSE: { retractSettings?: MovementSettings };
  SET_TOUCH_TIP_ASPIRATE: { position?: number; touchTipAspirateSpeed?: number };
  SET_TOUCH_TIP_DISPENSE: { position?: number; touchTipDispenseSpeed?: number };
  SET_AIR_GAP_ASPIRATE: { volume?: number };
  SET_AIR_GAP_DISPENSE: { volume?: number };
  SET_CONDITION_ASPIRATE: { conditionAspirate?: number };
  SET_BLOW_OUT: { blowOutSettings?: BlowOutSettings };
  SET_PUSH_OUT: { pushOutSettings?: PushOutSettings };
  SET_DISPOSAL_VOLUME_DISPENSE: { disposalVolumeDispenseSettings?: DisposalVolumeSettings };
  /** Fields that are there but undefined turn their settings off; missing ones change nothing. */
  SET_LIQUID_CLASS_VALUES: { liquidClassValues: Partial<QuickTransferSummaryState> };
}

type ActionsOf<Payloads> = { [Type in keyof Payloads]: { type: Type } & Payloads[Type] }[keyof Payloads];

export type QuickTransferWizardAction = ActionsOf<WizardActions>;
export type QuickTransferSummaryAction = ActionsOf<SummaryActions>;

/** What every screen after the first gets. */
export interface WizardScreenProps {
  state: QuickTransferWizardState;
  dispatch: Dispatch<QuickTransferWizardAction>;
  onBack: () => void;
  onNext: () => void;
  exitButtonProps: SmallButtonProps;
}

/** The last screen also tells how long the user took. */
export interface SummaryAndSettingsProps extends WizardScreenProps {
  analyticsStartTime: Date;
}

/** What every editor of a setting gets. */
export interface SettingEditorProps {
  /** The side whose list opened it. */
  kind: SettingsSide;
  state: QuickTransferSummaryState;
  dispatch: Dispatch<QuickTransferSummaryAction>;
  /** Closes the editor. */
  onBack: () => void;
}
