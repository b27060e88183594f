/** The texts of one namespace in one language, by key. Keys are flat: a dot in a key is part of it. */
export type TranslationTable = Readonly<Record<string, string>>;

/** A table in another language. Where it lacks a key, the English text shows. */
export type TranslationOf<English extends TranslationTable> = { readonly [Key in keyof English]?: string };
