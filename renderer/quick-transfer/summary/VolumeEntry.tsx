import { type ReactElement, useRef, useState } from 'react';
import { TouchInputField } from '#components/touchscreen/TouchInputField.tsx';
import { type NumericInputResult, validateNumericInput } from '#core/helpers/numeric-input.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { NumericalKeyboard } from '../../touchscreen/keyboards/NumericalKeyboard.tsx';
import { getVolumeRange } from '../model/volume-ranges.ts';
import type { TransferType, WizardScreenProps } from '../types.ts';
import { WizardScreen } from '../wizard/WizardScreen.tsx';
import styles from './VolumeEntry.module.css';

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
  const fieldRef = useRef<HTMLInputElement>(null);
  const [text, setText] = useState(`${state.volume ?? ''}`);
  const { transferType = 'transfer' } = state;
  const range = getVolumeRange(state);
  const isRoomless = range.min > range.max;
  const input = validateNumericInput(text, { allowNegative: false, allowDecimal: true, ...range });

  function getError({ result }: NumericInputResult): string | null {
    if (result === 'syntaxError') return t('enter_a_valid_number');
    if (isRoomless) {
      return t(transferType === 'consolidate' ? 'consolidate_volume_error' : 'distribute_volume_error');
    }
    return result === 'rangeError' ? t('value_out_of_range', { ...range }) : null;
  }

  return (
    <WizardScreen
      title={t(TEXTS[transferType].title)}
      onBack={onBack}
      onContinue={() => {
        if (input.result !== 'success') return;
        dispatch({ type: 'SET_VOLUME', volume: input.data });
        onNext();
      }}
      isContinueDisabled={isRoomless || input.result !== 'success'}
      secondaryButtonProps={exitButtonProps}
      className={styles.entry}
    >
      <TouchInputField
        ref={fieldRef}
        autoFocus
        autoComplete="off"
        label={t(TEXTS[transferType].label)}
        value={text}
        error={getError(input)}
        onChange={event => setText(event.target.value)}
      />
      <NumericalKeyboard inputElementRef={fieldRef} isDecimal />
    </WizardScreen>
  );
}
