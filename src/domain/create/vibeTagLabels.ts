import { hasTranslation, t } from '@i18n/i18n';

/** An event keeps its tags in English. A host's own are shown as they were typed. */
export function getVibeTagLabel(tag: string): string {
  const key = `create.vibes.tags.${tag.replaceAll(' ', '_')}`;
  return hasTranslation(key) ? t(key) : tag;
}
