import type { ViewableRobot } from '#core/robots/viewable-robot.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import { findFirstUntypeableCharacter } from '../keyboards/layouts.ts';

const MAX_LENGTH = 17;

/** Why the screen's own robot can't have that name; null where it can. The others are all robots in sight. */
export function getRobotNameError(
  name: string,
  localRobot: ViewableRobot | null,
  robots: readonly ViewableRobot[],
  t: Translate<'device_settings' | 'shared'>,
): string | null {
  const char = findFirstUntypeableCharacter(name);
  if (char !== null) return t('shared:character_not_supported', { char });
  if (name.length < 1 || name.length > MAX_LENGTH) return t('name_rule_error_name_length');
  const isTaken = robots.some(robot => robot.name === name && robot.ip !== localRobot?.ip);
  return isTaken ? t('name_rule_error_exist') : null;
}
