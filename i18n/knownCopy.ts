import { hasTranslation } from './i18n';
import common from './locales/en/common.json';
import known from './locales/en/known.json';
import type { Translate } from './translationKey';

const KEY_BY_ENGLISH_TEXT = new Map(
  Object.entries({ common, known }).flatMap(([area, texts]) =>
    Object.entries(texts).map(([name, text]): [unknown, string] => [text, `${area}.${name}`]),
  ),
);

/**
 * Translates a fixed English text from a rule or a service. Only the English texts of keys directly under "common" or
 * "known" can be translated. Any other text is returned unchanged.
 */
export function translateKnownCopy(text: string, translate: Translate): string;
export function translateKnownCopy(text: string | null | undefined, translate: Translate): string | undefined;
export function translateKnownCopy(
  text: string | null | undefined,
  translate: Translate,
): string | undefined {
  const key = KEY_BY_ENGLISH_TEXT.get(text);
  return key && hasTranslation(key) ? translate(key) : (text ?? undefined);
}
