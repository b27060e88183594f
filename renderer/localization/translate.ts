import { cloneElement, createElement, Fragment, type ReactNode } from 'react';
import { type I18nResources, SHARED_RESOURCES } from './i18n.ts';
import type { Namespace, TextElements, TextValues, Translate } from './keys.ts';

const FALLBACK_LANGUAGE = 'en';

export function createTranslate<N extends Namespace>(
  resources: I18nResources,
  language: string,
  namespaces: readonly N[],
): Translate<N> {
  const [baseLanguage = ''] = language.split('-', 1);
  const tablesByPreference = [language, baseLanguage, FALLBACK_LANGUAGE]
    .map(code => resources[code])
    .filter(tables => tables !== undefined);

  function translate(path: string, values: TextValues = {}): string {
    const separator = path.indexOf(':');
    const key = path.slice(separator + 1);
    const searched = separator < 0 ? namespaces : [path.slice(0, separator)];
    // The tables hold "module" and "module_plural", in every language.
    const isPlural = typeof values.count === 'number' && values.count !== 1;
    const forms = isPlural ? [`${key}_plural`, key] : [key];
    for (const namespace of searched) {
      for (const tables of tablesByPreference) {
        for (const form of forms) {
          const text = tables[namespace]?.[form];
          if (typeof text === 'string') return insertValues(text, values);
        }
      }
    }
    console.warn(`Missing ${FALLBACK_LANGUAGE} Translation: key={${key}} ns={${searched.at(-1)}}`);
    return key;
  }

  const rich = (key: string, elements: TextElements, values: TextValues = {}): ReactNode =>
    renderTags(translate(key, hideTags(values)), elements);

  return Object.assign(translate, { rich }) as Translate<N>;
}

/** English texts for code outside of components, and for tests. */
export const translate = createTranslate(SHARED_RESOURCES, 'en', ['shared']);

function insertValues(text: string, values: TextValues): string {
  return text.replace(/\{\{(\w+)\}\}/g, (_, name: string) => String(values[name] ?? ''));
}

const HIDDEN_TAG_START = '\uE000';

/** Only the tags of the stored text become elements: a protocol named "<b>" must show as such. */
function hideTags(values: TextValues): TextValues {
  return Object.fromEntries(
    Object.entries(values).map(([name, value]) => [
      name,
      typeof value === 'string' ? value.replaceAll('<', HIDDEN_TAG_START) : value,
    ]),
  );
}

function renderTags(text: string, elements: TextElements): ReactNode[] {
  const nodes: ReactNode[] = [];
  let position = 0;
  for (const { 0: match, 1: tag = '', 2: content = '', index } of text.matchAll(/<(\w+)>(.*?)<\/\1>/gs)) {
    nodes.push(showTags(text.slice(position, index)));
    nodes.push(
      cloneElement(
        elements[tag] ?? createElement(Fragment),
        { key: index },
        ...renderTags(content, elements),
      ),
    );
    position = index + match.length;
  }
  nodes.push(showTags(text.slice(position)));
  return nodes;
}

function showTags(text: string): string {
  return text.replaceAll(HIDDEN_TAG_START, '<');
}
