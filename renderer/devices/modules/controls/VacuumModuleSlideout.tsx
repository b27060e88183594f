/*
 * Sets a vacuum module either to a gauge pressure or to a pump power. The user first picks a mode,
 * which reveals the matching control; one `Form` object holds the mode, both values and whether a
 * bad pressure has been confirmed. The confirm button stays enabled, so mistakes are found in
 * `submit`, which sends the command and closes, or turns on the error and stays open.
 */
import { type ReactElement, type SubmitEvent, useId, useState } from 'react';
import { SubmitPrimaryButton } from '#components/buttons/SubmitPrimaryButton.tsx';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import { InformationTooltip } from '#components/forms/InformationTooltip.tsx';
import { InputField } from '#components/forms/InputField.tsx';
import { Slider } from '#components/forms/Slider.tsx';
import { Slideout } from '#components/overlays/Slideout.tsx';
import { Divider } from '#components/primitives/Divider.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { getSyntaxError, validateNumericInput } from '#core/helpers/numeric-input.ts';
import { VACUUM_MAX_GAUGE_PRESSURE, VACUUM_MIN_GAUGE_PRESSURE } from '#definitions/constants.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useVacuumModuleCommands } from '../module-live-commands.ts';
import type { ModuleSlideoutProps } from './NumberSlideout.tsx';

/**
 * Shared by the validation, the caption and the range error, so the range the user reads is the
 * one that is enforced.
 */
const LIMITS = { min: VACUUM_MIN_GAUGE_PRESSURE, max: VACUUM_MAX_GAUGE_PRESSURE };
/**
 * Gauge pressure is measured against the surrounding air, so a vacuum has a negative value and the
 * minus sign must be accepted.
 */
const PRESSURE_RULES = { allowNegative: true, allowDecimal: true, ...LIMITS };
/**
 * Gives the order of the radio buttons, the type of `Form.mode` and the stems of the translation
 * keys, such as `pressure_radio_button_label`. A new mode needs its texts, a control and a branch
 * in `submit`.
 */
const MODES = ['pressure', 'power'] as const;
/**
 * Serves as the first state and as the state after closing. No mode is preselected, so the user
 * has to choose one.
 */
const EMPTY_FORM = { mode: null, pressure: '', power: 1, isTried: false } as const;

interface Form {
  mode: (typeof MODES)[number] | null;
  pressure: string;
  power: number;
  /** The user has confirmed a text that is no pressure, or one that the pump can't reach. */
  isTried: boolean;
}

export function VacuumModuleSlideout({
  module,
  isExpanded,
  onCloseClick,
}: ModuleSlideoutProps): ReactElement {
  const { t } = useTranslation('device_details');
  const { setVacuumPressure, setVacuumPower } = useVacuumModuleCommands(module);
  const formId = useId();
  const [form, setForm] = useState<Form>(EMPTY_FORM);
  const { mode, power } = form;
  // Checked on each render, whatever the mode; the parsed number is in `data` only on success.
  const pressure = validateNumericInput(form.pressure, PRESSURE_RULES);
  // Builds on the form of this render, so a second call in the same handler would discard the
  // changes of the first. Pass all changes in one call.
  const change = (changes: Partial<Form>) => setForm({ ...form, ...changes });

  function close(): void {
    setForm(EMPTY_FORM);
    onCloseClick();
  }

  // Without a mode nothing is sent and the slideout stays open. A bad pressure text doesn't hinder
  // the power mode, which is tested first. The early return after a failed pressure keeps `close`
  // from wiping the text that the user has to correct.
  function submit(event: SubmitEvent): void {
    event.preventDefault();
    if (mode === null) return;
    if (mode === 'power') setVacuumPower(power);
    else if (pressure.result === 'success') setVacuumPressure(pressure.data);
    else {
      change({ isTried: true });
      return;
    }
    close();
  }

  // Silent until a bad pressure has been confirmed once. From then on `isTried` stays set until
  // closing, so the error follows each keystroke and vanishes as soon as the text is valid. If the
  // syntax check finds nothing to say, the range error stands in, so a rejected text is never left
  // without a message.
  function getPressureError(): string | null {
    if (!form.isTried || pressure.result === 'success') return null;
    const rangeError = t('vacuum_range_error', LIMITS);
    return getSyntaxError(form.pressure, PRESSURE_RULES, t, rangeError) ?? rangeError;
  }

  // Changing the mode keeps the other mode's value, so going from pressure to power and back shows
  // the same text again.
  return (
    <Slideout
      title={t('set_vacuum', { displayName: getModuleDisplayName(module.moduleModel) })}
      isExpanded={isExpanded}
      onCloseClick={close}
      footer={<SubmitPrimaryButton form={formId} value={t('confirm')} />}
    >
      <form id={formId} onSubmit={submit}>
        <LayoutBox flexDirection="column" gap="0.5rem">
          <LayoutBox alignItems="center" gap="0.5rem">
            <StyledText as="h3" desktopStyle="bodyDefaultSemiBold">
              {t('select_mode_type')}
            </StyledText>
            <InformationTooltip text={t('select_mode_type_tooltip')} />
          </LayoutBox>
          {MODES.map(option => (
            <RadioButton
              key={option}
              id={`${formId}_${option}`}
              buttonLabel={t(`${option}_radio_button_label`)}
              buttonSubLabel={{ label: t(`${option}_sub_text`), align: 'vertical' }}
              buttonValue={option}
              isSelected={mode === option}
              onChange={() => change({ mode: option })}
              largeDesktopBorderRadius
            />
          ))}
          {mode !== null && <Divider marginY="0.5rem" />}
          {mode === 'pressure' && (
            <InputField
              inputMode="decimal"
              autoComplete="off"
              title={t('gauge_pressure')}
              units={t('mbar')}
              value={form.pressure}
              onChange={event => change({ pressure: event.target.value })}
              caption={t('valid_range', LIMITS)}
              error={getPressureError()}
            />
          )}
          {mode === 'power' && (
            <Slider
              label={t('pump_power')}
              min={0}
              value={power}
              adjustValue={value => change({ power: value })}
            />
          )}
        </LayoutBox>
      </form>
    </Slideout>
  );
}
