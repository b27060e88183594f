/*
 * Asks for the volume of a transfer as one step of the wizard. The typed text is kept locally and
 * checked on every render against the range the earlier choices allow. Only a valid number reaches
 * the wizard's state, when the user continues.
 */
import { type ReactElement, useState } from 'react';
import { validateNumericInput, writeNumber } from '#core/helpers/numeric-input.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getVolumeRange } from '../model/volume-ranges.ts';
import { NumberEntry } from '../settings/NumberEntry.tsx';
import type { TransferType, WizardScreenProps } from '../types.ts';
import { WizardScreen } from '../wizard/WizardScreen.tsx';

/**
 * The satisfies clause makes a new transfer type without texts a type error.
 */
const TEXTS = {
  transfer: { title: 'set_transfer_volume', label: 'volume_per_well_µL' },
  consolidate: { title: 'set_aspirate_volume', label: 'aspirate_volume_µL' },
  distribute: { title: 'set_dispense_volume', label: 'dispense_volume_µL' },
} as const satisfies Record<TransferType, object>;

export function VolumeEntry({
  state,
  dispatch,
  onBack,
  onNext,
  exitButtonProps,
}: WizardScreenProps): ReactElement {
  const { t } = useTranslation('quick_transfer');
  // Kept as text rather than as a number, so that unfinished input can stand in the field.
  const [text, setText] = useState(writeNumber(state.volume));
  const { transferType = 'transfer' } = state;
  const range = getVolumeRange(state);
  const rules = { allowNegative: false, allowDecimal: true, ...range };
  // NumberEntry gets the same rules, so the message at the field and the lock on the button agree.
  const input = validateNumericInput(text, rules);

  return (
    <WizardScreen
      title={t(TEXTS[transferType].title)}
      onBack={onBack}
      onContinue={() => {
        if (input.result !== 'success') return;
        // Stored before moving on, because later steps build on the volume.
        dispatch({ type: 'SET_VOLUME', volume: input.data });
        onNext();
      }}
      isContinueDisabled={input.result !== 'success'}
      secondaryButtonProps={exitButtonProps}
    >
      <NumberEntry
        label={t(TEXTS[transferType].label)}
        rules={rules}
        text={text}
        onChange={setText}
        noRoomText={t(
          transferType === 'consolidate' ? 'consolidate_volume_error' : 'distribute_volume_error',
        )}
      />
    </WizardScreen>
  );
}
