import type { Point } from '#definitions/geometry/point.ts';
import type { PositionReference } from '#definitions/labware/well-origins.ts';

/** Points of [volume in µL, value] in ascending volume, read with `linearInterpolate`. */
export type ByVolume = [volume: number, value: number][];

export interface LiquidClassPosition {
  positionReference: PositionReference;
  /** In millimetres. */
  offset: Point;
}

/** A setting that keeps its values while it is off. */
export interface Switchable<Params> {
  enable: boolean;
  params: Params;
}

/** In seconds. */
export type LiquidClassDelay = Switchable<{ duration: number }>;

export type LiquidClassMix = Switchable<{ repetitions: number; volume: number }>;

/** In millimetres from the well's top and mm/s. */
export type LiquidClassTouchTip = Switchable<{ zOffset: number; speed: number }>;

export type LiquidClassBlowout = Switchable<{
  location: 'source' | 'destination' | 'trash';
  flowRate: number;
}>;

/** The way into the liquid. Speeds are in mm/s. */
export interface LiquidClassSubmerge {
  speed: number;
  startPosition: LiquidClassPosition;
  delay: LiquidClassDelay;
}

/** The way out of the liquid and what is done there. */
export interface LiquidClassRetract {
  speed: number;
  endPosition: LiquidClassPosition;
  delay: LiquidClassDelay;
  touchTip: LiquidClassTouchTip;
  airGapByVolume: ByVolume;
}

export interface LiquidClassDispenseRetract extends LiquidClassRetract {
  blowout: LiquidClassBlowout;
}

export interface LiquidClassAspirate {
  aspiratePosition: LiquidClassPosition;
  flowRateByVolume: ByVolume;
  /** µL by which the plunger moves further than the volume asks for. */
  correctionByVolume: ByVolume;
  preWet: boolean;
  submerge: LiquidClassSubmerge;
  mix: LiquidClassMix;
  delay: LiquidClassDelay;
  retract: LiquidClassRetract;
}

interface LiquidClassDispense {
  dispensePosition: LiquidClassPosition;
  flowRateByVolume: ByVolume;
  correctionByVolume: ByVolume;
  submerge: LiquidClassSubmerge;
  delay: LiquidClassDelay;
  retract: LiquidClassDispenseRetract;
}

export interface LiquidClassSingleDispense extends LiquidClassDispense {
  pushOutByVolume: ByVolume;
  mix: LiquidClassMix;
}

/** One tip load for several wells, with extra volumes by what the load dispenses in all. */
export interface LiquidClassMultiDispense extends LiquidClassDispense {
  /** Given back to the source at once. */
  conditioningByVolume: ByVolume;
  /** Left in the tip until the blowout. */
  disposalByVolume: ByVolume;
}

export interface LiquidClassTipSettings {
  /** URI of the tip rack. */
  tiprack: string;
  aspirate: LiquidClassAspirate;
  singleDispense: LiquidClassSingleDispense;
  multiDispense?: LiquidClassMultiDispense;
}

export interface LiquidClassPipetteSettings {
  /** As `zevoPipetteNameFromSpecs` gives it, such as "zevo_8channel_1000". */
  pipetteModel: string;
  byTipType: LiquidClassTipSettings[];
}

/** How the newer robot's pipettes handle one kind of liquid. */
export interface LiquidClass {
  liquidClassName: string;
  displayName: string;
  description: string;
  schemaVersion: 1;
  version: number;
  namespace: string;
  byPipette: LiquidClassPipetteSettings[];
}
