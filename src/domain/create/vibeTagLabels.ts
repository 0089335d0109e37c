import { hasTranslation, t } from '@i18n/i18n';

/** The app's own tags are stored in English. A host's own tags are shown as typed. */
export function getVibeTagLabel(tag: string): string {
  const key = `create.vibes.tags.${tag.replaceAll(' ', '_')}`;
  return hasTranslation(key) ? t(key) : tag;
}
