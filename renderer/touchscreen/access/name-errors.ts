/*
 * Turns the problems of a typed username or legal name into translated messages, the first one
 * found winning, so that the text pages can show them under their field.
 */
import { USERNAME_MAX_LENGTH, validateUsername } from '#core/access/password-rules.ts';
import type { Translate } from '#renderer/localization/keys.ts';

/** What is wrong with the name of an account; null when it can be taken. */
export function getUsernameError(
  username: string,
  takenUsernames: readonly string[],
  t: Translate<'device_settings'>,
): string | null {
  if (username === '') return t('odd_add_username_required');
  const problem = validateUsername(username, USERNAME_MAX_LENGTH);
  if (problem === 'tooLong') return t('odd_add_username_caption');
  if (problem === 'invalidCharacters') return t('desktop_username_invalid_characters');
  // Reached only by names of valid form. The comparison is exact, so upper and lower case count as
  // different.
  return takenUsernames.includes(username) ? t('odd_add_username_taken_caption') : null;
}

export function getLegalNameError(name: string, t: Translate<'device_settings'>): string | null {
  return name === '' ? t('odd_legal_name_required') : null;
}
