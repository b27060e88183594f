/*
 * Describes what the jog controls offer: axes, planes, step sizes, and for each plane four
 * controls that tie a key to an axis and a sign. Buttons and key handlers are both made from this
 * table, so a change here reaches both.
 */
import type { IconName } from '#components/icons/Icon.tsx';

export type JogAxis = 'x' | 'y' | 'z';
export type JogDirection = 1 | -1;

/** Asks for one step of so many millimetres. */
export type Jog = (axis: JogAxis, direction: JogDirection, step: number) => void;

export const HORIZONTAL_PLANE = 'horizontal';
export const VERTICAL_PLANE = 'vertical';
export type JogPlane = typeof HORIZONTAL_PLANE | typeof VERTICAL_PLANE;

/** In millimetres, smallest first. */
export const DEFAULT_STEP_SIZES: readonly number[] = [0.1, 1, 10];

/**
 * Names only the default sizes; a lookup of another number gives undefined, in spite of the type.
 */
export const STEP_SIZE_NAMES: Record<number, 'tiny' | 'small' | 'large'> = {
  0.1: 'tiny',
  1: 'small',
  10: 'large',
};

export interface JogControl {
  /** Of the keyboard; also its place in the cross of buttons. */
  keyName: 'ArrowLeft' | 'ArrowRight' | 'ArrowUp' | 'ArrowDown';
  /**
   * Whether shift must be held. It keeps the planes apart, as both use the up and down arrows.
   */
  shiftKey: boolean;
  /** Its name, as the texts have it. */
  bearing: 'left' | 'right' | 'up' | 'down' | 'back' | 'forward';
  iconName: IconName;
  axis: JogAxis;
  sign: JogDirection;
  disabled: boolean;
}

const left = {
  keyName: 'ArrowLeft',
  iconName: 'qm-arrow-left',
  bearing: 'left',
  axis: 'x',
  sign: -1,
} as const;
const right = {
  keyName: 'ArrowRight',
  iconName: 'qm-arrow-right',
  bearing: 'right',
  axis: 'x',
  sign: 1,
} as const;
/**
 * Up and down carry no axis or bearing, since these depend on the plane: the up arrow is z upwards
 * in one and y backwards in the other, with sign 1 in both.
 */
const up = { keyName: 'ArrowUp', iconName: 'qm-arrow-up', sign: 1 } as const;
const down = { keyName: 'ArrowDown', iconName: 'qm-arrow-down', sign: -1 } as const;

/**
 * The vertical plane keeps left and right as disabled entries, so that the cross has four buttons
 * in either plane.
 */
export const JOG_CONTROLS_BY_PLANE: Record<JogPlane, readonly JogControl[]> = {
  vertical: [
    { ...left, shiftKey: false, disabled: true },
    { ...right, shiftKey: false, disabled: true },
    { ...up, shiftKey: true, bearing: 'up', axis: 'z', disabled: false },
    { ...down, shiftKey: true, bearing: 'down', axis: 'z', disabled: false },
  ],
  horizontal: [
    { ...left, shiftKey: false, disabled: false },
    { ...right, shiftKey: false, disabled: false },
    { ...up, shiftKey: false, bearing: 'back', axis: 'y', disabled: false },
    { ...down, shiftKey: false, bearing: 'forward', axis: 'y', disabled: false },
  ],
};
