import type { ReactElement, ReactNode } from 'react';
import type { EN_NAMESPACES } from './en/all.ts';

type Tables = typeof EN_NAMESPACES;

export type Namespace = keyof Tables;

/** A key of one of the namespaces, or a key of any other with its namespace in front: "shared:continue". */
export type TextKey<N extends Namespace = 'shared'> = KeyOf<N> | KeyWithNamespace;

type KeyOf<N extends Namespace> = N extends Namespace ? keyof Tables[N] & string : never;

type KeyWithNamespace = { [N in Namespace]: `${N}:${KeyOf<N>}` }[Namespace];

type TextOf<N extends Namespace, Key> = Key extends `${infer Other extends Namespace}:${infer OtherKey}`
  ? Tables[Other][OtherKey & keyof Tables[Other]]
  : N extends Namespace
    ? Tables[N][Key & keyof Tables[N]]
    : never;

type PlaceholderIn<Text> = Text extends `${string}{{${infer Name}}}${infer Rest}`
  ? Name | PlaceholderIn<Rest>
  : never;

type TagIn<Text> = Text extends `${string}</${infer Tag}>${infer Rest}` ? Tag | TagIn<Rest> : never;

type IsUnion<Type, Members = Type> = Type extends Members ? ([Members] extends [Type] ? false : true) : never;

/** What callers put into a text. Values that the text doesn't use are ignored. */
export type TextValues = Readonly<Record<string, string | number | null | undefined>>;

/** Elements by tag name. Each takes in the part of the text that its tag surrounds. */
export type TextElements = Readonly<Record<string, ReactElement>>;

/** The values must cover the text's placeholders, unless only the running program knows the key. */
type ValuesFor<Text> =
  IsUnion<Text> extends true
    ? [values?: TextValues]
    : [PlaceholderIn<Text>] extends [never]
      ? [values?: TextValues]
      : [values: TextValues & Record<PlaceholderIn<Text>, string | number>];

type ElementsFor<Text> =
  IsUnion<Text> extends true ? TextElements : TextElements & Record<TagIn<Text>, ReactElement>;

type ValuesForPlain<Text> =
  IsUnion<Text> extends true
    ? [values?: TextValues]
    : [TagIn<Text>] extends [never]
      ? ValuesFor<Text>
      : [thisTextHasTagsSoCallRich: never];

/** Looks up a text in the namespaces that it was made for, in their order. */
export interface Translate<in N extends Namespace = 'shared'> {
  <Key extends TextKey<N>>(key: Key, ...values: ValuesForPlain<TextOf<N, Key>>): string;
  /** For a text with tags, such as "Drag and drop or <a>browse</a> your files". */
  rich<Key extends TextKey<N>>(
    key: Key,
    elements: ElementsFor<TextOf<N, Key>>,
    ...values: ValuesFor<TextOf<N, Key>>
  ): ReactNode;
}
