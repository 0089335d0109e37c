import { hasTranslation, t as translate } from '@i18n/i18n';

import { localizeVibeLabel } from '@/domain/onboarding/vibeCatalog';

const VIBE_LABELS = ['eventCategories', 'eventDetail.vibes', 'sceneCatalog.categories'];

export function nameVibe(tag: string, label = tag.replaceAll('_', ' '), t = translate): string {
  const key = VIBE_LABELS.map((group) => `${group}.${tag}`).find(hasTranslation);
  return key ? t(key) : localizeVibeLabel({ id: tag.replaceAll('_', '-'), label }, t);
}
