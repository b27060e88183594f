/** The user's languages as tags, most preferred first, from the settings that programs of a terminal go by. */
export function preferredLanguages(environment: NodeJS.ProcessEnv): string[] {
  const { LANGUAGE = '', LC_ALL, LC_MESSAGES, LANG } = environment;
  const names = [...LANGUAGE.split(':'), LC_ALL || LC_MESSAGES || LANG || ''];
  const tags = names
    .map(name => name.replace(/[.@].*$/, '').replaceAll('_', '-'))
    .filter(tag => tag !== '' && tag !== 'C' && tag !== 'POSIX');
  if (tags.length > 0) return [...new Set(tags)];
  // Of all that know the computer's own language only plural rules are made at once. A starting page waits for this.
  return [new Intl.PluralRules().resolvedOptions().locale];
}
