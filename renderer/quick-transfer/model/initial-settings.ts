/*
 * Builds the full settings of a transfer from the finished wizard state. The path is first judged
 * by the bare volumes, because the liquid class values, which may ask for more room, are worked
 * out for a given path. The resulting settings are then tried as step arguments, and if the tip
 * cannot serve several wells with them, they are built afresh for the path 'single'.
 */
import type { CutoutConfig } from '#definitions/deck/types.ts';
import { getTiprackVolume } from '#definitions/labware/properties.ts';
import { getWellsInTip } from '../../step-generation/compound/distribute.ts';
import type { TransferPath } from '../../step-generation/liquid-classes/reference-volumes.ts';
import type { CompleteWizardState, QuickTransferSummaryState } from '../types.ts';
import { getDefaultBlowOut } from './blow-out.ts';
import { getDisposals } from './disposals.ts';
import { DEFAULT_TIP_POSITION, getLiquidClassSettingValues } from './liquid-class-values.ts';
import { getQuickTransferStepArgs } from './protocol-step.ts';
import { getSupportedTip } from './tip-specs.ts';

interface InitialSettingsQuery {
  state: CompleteWizardState;
  deckConfig: readonly CutoutConfig[];
}

/** What the summary starts with: the wizard's choices, and what suits their liquid class. */
export function initQuickTransferSettings({
  state,
  deckConfig,
}: InitialSettingsQuery): QuickTransferSummaryState {
  const makeSettings = (path: TransferPath): QuickTransferSummaryState => ({
    ...getLiquidClassSettingValues(getInitialSummaryState(state, path, deckConfig), 'all', deckConfig),
    liquidClassValuesInitialized: true,
  });
  const settings = makeSettings(getFittingPath(state));
  // Built again rather than patched, since flow rates, air gaps and disposal volumes were worked
  // out for the other path.
  return canDistribute(settings) ? settings : makeSettings('single');
}

/** The tip may have no room for what the liquid class wants beside the liquid. */
function canDistribute(settings: QuickTransferSummaryState): boolean {
  const { stepArgs, invariantContext, initialRobotState } = getQuickTransferStepArgs(settings);
  // Only a distribute step can fail here; any other kind passes without its volumes being looked
  // at.
  return (
    stepArgs.commandCreatorFnName !== 'distribute' ||
    typeof getWellsInTip(stepArgs, invariantContext, initialRobotState) === 'number'
  );
}

function getInitialSummaryState(
  state: CompleteWizardState,
  path: TransferPath,
  deckConfig: readonly CutoutConfig[],
): QuickTransferSummaryState {
  // getDisposals falls back to a default bin, so there is a first entry even for an empty deck.
  const choices = { ...state, path, dropTipLocation: state.dropTipLocation ?? getDisposals(deckConfig)[0]! };
  const tip = getSupportedTip(state.pipette, state.tipRack);
  return {
    ...choices,
    aspirateFlowRate: tip?.defaultAspirateFlowRate.default ?? 0,
    dispenseFlowRate: tip?.defaultDispenseFlowRate.default ?? 0,
    blowOutDispense: getDefaultBlowOut(choices, deckConfig),
    tipPositionAspirate: DEFAULT_TIP_POSITION,
    tipPositionDispense: DEFAULT_TIP_POSITION,
    preWetTip: false,
    liquidClassValuesInitialized: false,
  };
}

/** One by one where the tip is too small to serve several wells at once. */
function getFittingPath({ pipette, tipRack, transferType, path, volume }: CompleteWizardState): TransferPath {
  const capacity = Math.min(pipette.liquids.default.maxVolume, getTiprackVolume(tipRack));
  // One filling must hold three wells' worth to distribute, two to consolidate. With 20 µL of
  // capacity, 7 µL is too much to distribute (21 µL) but not to consolidate (14 µL).
  const isTooSmall =
    (transferType === 'distribute' && path === 'multiDispense' && capacity < 3 * volume) ||
    (transferType === 'consolidate' && path === 'multiAspirate' && capacity < 2 * volume);
  return isTooSmall ? 'single' : path;
}
