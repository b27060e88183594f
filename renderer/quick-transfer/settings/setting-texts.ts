/*
 * Turns stored transfer settings into the short translated texts shown for them. A caller binds a
 * translator once through getSettingTexts and gets back one function per kind of value. The
 * functions for settings that can be off answer with the disabled text when they are given
 * nothing; flow rate and tip position always need a number.
 */
import type { Translate } from '#renderer/localization/keys.ts';
import type { DelaySettings, MixSettings, MovementSettings } from '../types.ts';

/** Rows show every rate alike; its field has all digits. */
export const formatFlowRate = (rate: number) => rate.toFixed(1);

/** How the lists of both sides tell what is set. */
export function getSettingTexts(t: Translate<'quick_transfer'>) {
  const off = t('option_disabled');
  const describeMovement = (
    key: 'submerge_value' | 'retract_value',
    movement: MovementSettings | undefined,
  ) => {
    if (!movement) return off;
    const reference = t(movement.positionReference === 'well-top' ? 'top' : 'bottom');
    // The translated word has to come after the spread, or the raw stored reference would
    // overwrite it in the text.
    return t(key, { ...movement, positionReference: reference });
  };
  return {
    off,
    flowRate: (rate: number) => t('flow_rate_value', { flow_rate: formatFlowRate(rate) }),
    tipPosition: (position: number) => t('tip_position_value', { position }),
    submerge: (movement?: MovementSettings) => describeMovement('submerge_value', movement),
    retract: (movement?: MovementSettings) => describeMovement('retract_value', movement),
    mix: (mix?: MixSettings) =>
      mix ? t('mix_value', { volume: mix.mixVolume, reps: mix.repetitions }) : off,
    delay: (delay?: DelaySettings) => (delay ? t('delay_value', { delay: delay.delayDuration }) : off),
    // Only a missing position means off: 0 or a negative position is still shown. A speed left out
    // is told as 0.
    touchTip: (position?: number, speed = 0) =>
      position === undefined ? off : t('touch_tip_value', { speed, position }),
    airGap: (volume?: number) => (volume === undefined ? off : t('air_gap_value', { volume })),
  };
}
