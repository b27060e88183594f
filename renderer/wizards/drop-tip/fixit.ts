import type { DropTipRoute, DropTipStep } from './useDropTipState.ts';

export interface DropTipPosition {
  route: DropTipRoute;
  step: DropTipStep;
}
