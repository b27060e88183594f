/*
 * Holds what the screens for one offset have in common: the props that say what is measured, and a
 * hook that turns a location into display texts.
 */
import { useAppSelector } from '#core/store/hooks.ts';
import type { OffsetLocationDetails } from '#core/store/position-check/state.ts';
import type { LoadedPipette } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getLocationSlotText } from '../../lists.ts';
import { selectIsSelectedLabwareTiprack } from '../../selectors.ts';
import { useLPCWizard } from '../wizard-context.ts';

/** Where and with what an offset is measured. */
export interface MeasuredPlace {
  labwareUri: string;
  location: OffsetLocationDetails;
  pipette: LoadedPipette;
}

/**
 * Only the slot depends on the argument. The item and the flag follow from the labware selected in
 * the store, so the location passed in should belong to that selection.
 */
export function usePlaceTexts(location: OffsetLocationDetails): {
  /** Such as "A2". */
  slot: string;
  /** "tip rack" or "labware". */
  item: string;
  isTiprack: boolean;
} {
  const { t } = useTranslation('labware_position_check');
  // The slot text is put together from the wording of protocol commands, which lives in another
  // namespace.
  const { t: tCommand } = useTranslation('protocol_command_text');
  const { runId, analysis } = useLPCWizard();
  const isTiprack = useAppSelector(state => selectIsSelectedLabwareTiprack(state, runId));
  return {
    slot: getLocationSlotText(location, analysis, tCommand),
    item: t(isTiprack ? 'tip_rack' : 'labware'),
    isTiprack,
  };
}
