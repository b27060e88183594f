/*
 * Guards the real translation tables: translations must fit the values and elements that callers
 * pass for the English text, and the wording for OEM mode must be free of brand names.
 */
import { expect, it } from 'vitest';
import { EN_NAMESPACES } from './en/all.ts';
import { chooseBrand, createI18n } from './i18n.ts';
import type { TranslationTable } from './tables.ts';
import { createTranslate } from './translate.ts';
import { ZH_NAMESPACES } from './zh/all.ts';

/**
 * Repeats and order don't count, as languages arrange sentences differently. A text without
 * matches gives null, which Set turns into an empty list. "<b>{{name}}</b> removed" gives the
 * opening tag and the placeholder; closing tags don't match.
 */
const placeholdersAndTags = (text: string) => [...new Set(text.match(/\{\{\w+\}\}|<\w+>/g))].sort();

/**
 * Returns the keys whose placeholders or tags differ. Keys that the other table lacks are not
 * reported, since English stands in for them, and keys unknown to English are skipped.
 */
function findMismatches(english: TranslationTable, other: Partial<TranslationTable>): string[] {
  return Object.keys(other).filter(
    key =>
      english[key] !== undefined &&
      `${placeholdersAndTags(english[key])}` !== `${placeholdersAndTags(other[key] ?? '')}`,
  );
}

it('takes the same values and tags in every language, with and without brand names', () => {
  expect(findMismatches(EN_NAMESPACES.branded, EN_NAMESPACES.anonymous)).toEqual([]);
  for (const [namespace, english] of Object.entries(EN_NAMESPACES)) {
    // The namespace is part of the compared object so that a failure tells which table is wrong.
    expect({
      [namespace]: findMismatches(english, ZH_NAMESPACES[namespace as keyof typeof ZH_NAMESPACES]),
    }).toEqual({ [namespace]: [] });
  }
});

it('names neither the company nor its products on robots in OEM mode', () => {
  // The lookup asks for "branded" as callers do; chooseBrand has put the anonymous table under
  // that name.
  const t = createTranslate(createI18n(chooseBrand(true)), 'en', ['branded']);
  expect(t('zevo_camera')).toBe('Camera');
  const texts = [EN_NAMESPACES, ZH_NAMESPACES].flatMap(({ anonymous }) => Object.values(anonymous));
  expect(texts.filter(text => /Quillmark|Zevo|VA-2/.test(text))).toEqual([]);
});
