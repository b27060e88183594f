import type { LiquidClassPosition } from './types.ts';

/** How a liquid differs from others, whatever the pipette. Nobody has measured these values: all are open. */
export interface LiquidClassRecipe {
  liquidClassName: string;
  displayName: string;
  description: string;
  /** Versions so far; their settings are the same. */
  versions: number;
  /** Share of the pipette's own default flow rates. */
  flowRateShare: number;
  /** In mm/s, into the liquid and out of it. 96-channel pipettes can't go faster than 35. */
  speed: number;
  preWet: boolean;
  /** In seconds, with the tip still in the liquid. */
  delayAfterAspirate: number;
  delayAfterDispense: number;
  blowOutIntoDestination: boolean;
}

export const LIQUID_CLASS_RECIPES: LiquidClassRecipe[] = [
  {
    liquidClassName: 'ethanol_80',
    displayName: 'Volatile',
    description: '80% ethanol',
    versions: 3,
    flowRateShare: 0.5,
    speed: 35,
    preWet: true,
    delayAfterAspirate: 0.2,
    delayAfterDispense: 0.2,
    blowOutIntoDestination: false,
  },
  {
    liquidClassName: 'glycerol_50',
    displayName: 'Viscous',
    description: '50% glycerol',
    versions: 3,
    flowRateShare: 0.25,
    speed: 5,
    preWet: false,
    delayAfterAspirate: 1,
    delayAfterDispense: 0.5,
    blowOutIntoDestination: true,
  },
  {
    liquidClassName: 'water',
    displayName: 'Aqueous',
    description: 'Deionized water',
    versions: 3,
    flowRateShare: 1,
    speed: 35,
    preWet: false,
    delayAfterAspirate: 0.2,
    delayAfterDispense: 0,
    blowOutIntoDestination: false,
  },
];

export const TIP_POSITION: LiquidClassPosition = {
  positionReference: 'well-bottom',
  offset: { x: 0, y: 0, z: 1 },
};

/** Where the tip starts its way down and ends its way up: high enough to take an air gap there. */
export const POSITION_ABOVE_WELL: LiquidClassPosition = {
  positionReference: 'well-top',
  offset: { x: 0, y: 0, z: 2 },
};
