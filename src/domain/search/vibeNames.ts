import { hasTranslation, t as translate } from '@i18n/i18n';

import { localizeVibeLabel } from '@/domain/onboarding/vibeCatalog';

/** Where the names of vibes are. */
const VIBE_LABELS = ['eventCategories', 'eventDetail.vibes', 'sceneCatalog.categories'];

/** In the reader's language. A vibe that has no name of its own keeps the words of its tag. */
export function nameVibe(tag: string, label = tag.replaceAll('_', ' '), t = translate): string {
  const key = VIBE_LABELS.map((group) => `${group}.${tag}`).find(hasTranslation);
  return key ? t(key) : localizeVibeLabel({ id: tag.replaceAll('_', '-'), label }, t);
}
