/*
 * Turns text keys into strings or React nodes for one i18next instance, one language and one list
 * of namespaces. The plain path ends at instance.t. The rich path first masks "<" in the string
 * values, then translates, then cuts the result at its tags and unmasks each piece of plain text.
 * That order matters: once the values are filled in, nothing else tells a tag of the table from a
 * "<" that came with a value.
 */
import type { i18n } from 'i18next';
import { cloneElement, createElement, Fragment, type ReactNode } from 'react';
import { sharedI18n } from './i18n.ts';
import type { Namespace, TextElements, TextValues, Translate } from './keys.ts';

/**
 * The language is bound here and sent as lng with each lookup, so the instance's own current
 * language plays no part. Another language needs another call. i18next searches the namespaces in
 * the order given.
 */
export function createTranslate<N extends Namespace>(
  instance: i18n,
  language: string,
  namespaces: readonly N[],
): Translate<N> {
  // A count of 1, or no count, looks up the bare key. A count of 0 or 2 sets the context, so
  // i18next tries the key with "_plural" first. The count travels inside replace, where it only
  // fills placeholders and doesn't start i18next's own plural rules. With nest off, a "$t(...)" in
  // a text stays text instead of pulling in another key.
  const translate = (key: string, values: TextValues = {}): string =>
    instance.t(key, {
      lng: language,
      ns: namespaces,
      replace: values,
      nest: false,
      // The tables hold "module" and "module_plural", in every language.
      context: typeof values.count === 'number' && values.count !== 1 ? 'plural' : undefined,
    });

  // The elements are looked up by tag name: a text with <robotLink> takes its wrapper from
  // elements.robotLink. The plain function would leave such tags in the string as they are.
  const rich = (key: string, elements: TextElements, values: TextValues = {}): ReactNode =>
    renderTags(translate(key, hideTags(values)), elements);

  // Puts rich on the function itself, so one value serves both as t(key) and t.rich(key,
  // elements). Inside, a key is just a string; the cast gives callers the type bound to N.
  return Object.assign(translate, { rich }) as Translate<N>;
}

/** English texts for code outside of components, and for tests. */
export const translate = createTranslate(sharedI18n, 'en', ['shared']);

/**
 * A private-use character that stands in for "<" between hideTags and showTags. Texts and values
 * must not use it themselves, since showTags turns each one into "<".
 */
const HIDDEN_TAG_START = '\uE000';

/** Only the tags of the stored text become elements: a protocol named "<b>" must show as such. */
function hideTags(values: TextValues): TextValues {
  // "<b>" becomes the mark followed by "b>", which the tag pattern can't match; a lone ">" opens
  // nothing. Numbers pass unchanged, which keeps count a number for the plural choice in
  // translate.
  return Object.fromEntries(
    Object.entries(values).map(([name, value]) => [
      name,
      typeof value === 'string' ? value.replaceAll('<', HIDDEN_TAG_START) : value,
    ]),
  );
}

/**
 * Returns text and elements in reading order and calls itself for the content of each tag, so tags
 * may be nested. The text must still be masked when it arrives.
 */
function renderTags(text: string, elements: TextElements): ReactNode[] {
  const nodes: ReactNode[] = [];
  let position = 0;
  // The backreference demands a closing tag of the same name, and the s flag lets the content span
  // lines. The lazy match ends at the first such closing tag, so a tag can't hold another of its
  // own name. An opening tag without its partner stays visible as text.
  for (const { 0: match, 1: tag = '', 2: content = '', index } of text.matchAll(/<(\w+)>(.*?)<\/\1>/gs)) {
    nodes.push(showTags(text.slice(position, index)));
    // The translated content replaces whatever children the given element had. A tag without an
    // element becomes a Fragment, so its words still show, only without a wrapper. The match index
    // differs for each sibling and so serves as the key.
    nodes.push(
      cloneElement(
        elements[tag] ?? createElement(Fragment),
        { key: index },
        ...renderTags(content, elements),
      ),
    );
    // For "a<b>c</b>d" the match starts at 1 and is 8 long, so position becomes 9 and the rest is
    // "d".
    position = index + match.length;
  }
  // The text after the last tag, or the whole text if it has no tags. It is pushed even when
  // empty, so the result has at least one node.
  nodes.push(showTags(text.slice(position)));
  return nodes;
}

/**
 * Runs only on pieces already cut free of tags, so a restored "<" is never parsed again.
 */
function showTags(text: string): string {
  return text.replaceAll(HIDDEN_TAG_START, '<');
}
