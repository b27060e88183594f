import { createLogger } from '#core/helpers/logger.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import type { CommandCreatorError } from '../../step-generation/core/errors.ts';

const log = createLogger('quick transfer');

/** For the errors that settings can lead to. */
const TEXTS = {
  SUBMERGE_BELOW_ASPIRATE: 'submerge_below_aspirate',
  RETRACT_BELOW_ASPIRATE: 'retract_below_aspirate',
  SUBMERGE_BELOW_DISPENSE: 'submerge_below_dispense',
  RETRACT_BELOW_DISPENSE: 'retract_below_dispense',
  PIPETTE_VOLUME_EXCEEDED: 'tip_too_small',
  MULTI_ASPIRATE_VOLUME_TOO_HIGH: 'tip_too_small',
  MULTI_DISPENSE_VOLUME_TOO_HIGH: 'tip_too_small',
  INSUFFICIENT_TIPS: 'not_enough_tips',
} as const;

/** Why there can't be a protocol with these settings, and what the user can change. */
export function getStepErrorText(
  { type, message }: CommandCreatorError,
  t: Translate<'quick_transfer'>,
): string {
  if (type in TEXTS) return t(TEXTS[type as keyof typeof TEXTS]);
  log.error(`A quick transfer can't be made: ${type} ${message}`);
  return t('transfer_not_possible');
}
