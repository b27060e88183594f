import type { NumericInputRules } from '#core/helpers/numeric-input.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import type { QuickTransferSummaryAction, QuickTransferSummaryState, SettingsSide } from '../types.ts';

/** What an editor asks for, and what becomes of the answers. */
export interface EditorContent {
  title: string;
  /** Comes first for settings that can be off. */
  toggle?: {
    description: string;
    isOn: boolean;
    offAction: QuickTransferSummaryAction;
  };
  steps: readonly EditorStep[];
  /** Gets the answers in the order of the steps. */
  getAction: (...answers: number[]) => QuickTransferSummaryAction;
  analyticsName: string;
  isOffTracked?: boolean;
  /** Whether the way back leads out of every step. */
  isLeftAtOnce?: boolean;
}

export type EditorStep = NumberStep | ChoiceStep;

export interface NumberStep extends NumericInputRules {
  label: string;
  value: number | undefined;
  description?: string;
  hint?: string;
  /** For when no number is in the range. */
  noRoomText?: string;
}

/** Its answer is the position among the options. */
export interface ChoiceStep {
  question: string;
  options: readonly string[];
  /** -1 for a stored choice that isn't offered. It stays until another one is made. */
  value: number | undefined;
}

export interface EditorContext {
  kind: SettingsSide;
  state: QuickTransferSummaryState;
  deckConfig: readonly CutoutConfig[];
  t: Translate<'quick_transfer'>;
}

export type DescribeEditor = (context: EditorContext) => EditorContent;

export const WHOLE_NUMBER = { allowNegative: false, allowDecimal: false };
export const DECIMAL_NUMBER = { allowNegative: false, allowDecimal: true };
