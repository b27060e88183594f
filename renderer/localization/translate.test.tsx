/*
 * Checks lookups from end to end on small tables: createI18n loads them, createTranslate searches
 * device_settings before shared, and the results are compared as strings or rendered elements. The
 * tables differ between languages on purpose, so that each fallback has a case.
 */
import { render } from '@testing-library/react';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { createI18n } from './i18n.ts';
import { createTranslate } from './translate.ts';

/**
 * Chinese lacks only_english and module_plural, and its device_settings is empty, which forces the
 * fallbacks. The dot in "added.by" shows that keys are not split into paths.
 */
const tables = {
  en: {
    shared: {
      cancel: 'cancel',
      only_english: 'English',
      module: '{{count}} module',
      module_plural: '{{count}} modules',
    },
    device_settings: {
      cancel: 'Cancel',
      'added.by': 'Added by {{name}}',
      removed: '<b>{{name}}</b> removed',
    },
  },
  zh: { shared: { cancel: '取消', module: '{{count}} 个模块' }, device_settings: {} },
};

// biome-ignore lint/suspicious/noExplicitAny: the small tables have other keys than the application's
const lookup = (language: string): any =>
  createTranslate(createI18n(tables), language, ['device_settings', 'shared'] as never[]);

// Puts console.warn back, so that a silenced warning can't hide one in a later test.
afterEach(() => vi.restoreAllMocks());

describe('looking up a text', () => {
  // The order of the search matters for "cancel" in Chinese: the English text of device_settings
  // wins over the Chinese one of shared. A count of 0 takes module_plural, while Chinese with a
  // count of 2 falls back to its own module text, not to the English plural. The last value holds
  // patterns that interpolation, nesting or String.replace would expand if it were processed
  // again.
  it.each([
    ['takes the first namespace that has the key', 'en-US', 'cancel', {}, 'Cancel'],
    ['prefers its English text to a later namespace', 'zh-CN', 'cancel', {}, 'Cancel'],
    ['takes a namespace in front of the key', 'zh-CN', 'shared:cancel', {}, '取消'],
    ['falls back to English', 'zh-CN', 'only_english', {}, 'English'],
    ['takes the plain text for one', 'en-US', 'module', { count: 1 }, '1 module'],
    ['takes the plural for none', 'en-US', 'module', { count: 0 }, '0 modules'],
    ['does without a plural', 'zh-CN', 'module', { count: 2 }, '2 个模块'],
    [
      'inserts values untouched',
      'en-US',
      'added.by',
      { name: '<b>&amp; {{x}} $t(cancel) $&' },
      'Added by <b>&amp; {{x}} $t(cancel) $&',
    ],
  ])('%s', (_, language, key, values, text) => {
    expect(lookup(language)(key, values)).toBe(text);
  });

  it('reports a key that no table has', () => {
    const warn = vi.spyOn(console, 'warn').mockReturnValue();
    // With no text in either language, the key comes back without its namespace.
    expect(lookup('zh-CN')('shared:nothing')).toBe('nothing');
    // Comparing the whole list of calls also proves that the warning comes once, and for English,
    // the last language tried.
    expect(warn.mock.calls).toEqual([['Missing en Translation: key={nothing} ns={shared}']]);
  });

  it('makes elements of the tags in the text, never of those in a value', () => {
    const { container } = render(
      lookup('en').rich('removed', { b: <strong className="name" /> }, { name: '<b>x</b>' }),
    );
    // The b in the text became the strong element, class included, while the one in the value is
    // escaped and so stayed text.
    expect(container.innerHTML).toBe('<strong class="name">&lt;b&gt;x&lt;/b&gt;</strong> removed');
  });
});
