import { COLORS } from '../styles/tokens.ts';

/** Up to this target, in degrees Celsius, a module's light shows that it cools. */
export const THERMOCYCLER_LED_COOL_MAX = 23;

/** The colour of a module's light; it is off while the module has no target temperature. */
export function getTemperatureLight(targetTemperature: number | null | undefined): string {
  if (targetTemperature == null) return COLORS.transparent;
  return targetTemperature <= THERMOCYCLER_LED_COOL_MAX ? COLORS.blue35 : COLORS.red30;
}
