import { hasTranslation } from '@i18n/i18n';
import type { Translate } from '@i18n/translationKey';

import { slugify } from '@/core/text/slug';

import { allVibeTags } from '../create/vibeTags';

export const SCENE_STATUS_VIBES = allVibeTags.slice(0, 16);

export function describeVibe(tag: string, t: Translate): string {
  const key = `sceneStatus.vibes.${slugify(tag, '_')}`;
  return hasTranslation(key) ? t(key) : tag;
}
