import type { bundle } from './en.generated';

type Paths<Node> = {
  [Name in keyof Node & string]: Node[Name] extends string ? Name : `${Name}.${Paths<Node[Name]>}`;
}[keyof Node & string];

type StoredKey = Paths<typeof bundle>;
type PluralStem<Key> = Key extends `${infer Stem}_other` ? Stem : never;

/**
 * Every dotted key of the English bundle. For a plural pair, the key without its ending also works, together with
 * `count`.
 */
export type TranslationKey = StoredKey | PluralStem<StoredKey>;

/** Values for a text's `{{placeholders}}`; `count` also picks the plural form. */
export type TranslationValues = Readonly<Record<string, string | number | null | undefined>>;

export type Translate = (key: TranslationKey, values?: TranslationValues) => string;
