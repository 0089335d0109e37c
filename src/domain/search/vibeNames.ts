import { hasTranslation, t as translate } from '@i18n/i18n';

import { localizeVibeLabel } from '@/domain/onboarding/vibeCatalog';

/** The groups of translations that contain the names of vibes. */
const VIBE_LABELS = ['eventCategories', 'eventDetail.vibes', 'sceneCatalog.categories'];

/** Returns the vibe's name in the member's language. Without a translation, uses the words of the tag. */
export function nameVibe(tag: string, label = tag.replaceAll('_', ' '), t = translate): string {
  const key = VIBE_LABELS.map((group) => `${group}.${tag}`).find(hasTranslation);
  return key ? t(key) : localizeVibeLabel({ id: tag.replaceAll('_', '-'), label }, t);
}
