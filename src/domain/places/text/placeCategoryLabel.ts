import { hasTranslation, t } from '@i18n/i18n';

import { foldWords } from '@/core/text/fold';
import type { MaybeText } from '@/core/text/maybeText';

/** Uses the first rule that matches the place's primary or secondary category. */
const CATEGORY_LABEL_RULES = [
  { label: 'publicViewing', primary: ['fan_zone'], secondary: 'fan_zone' },
  { label: 'watchSpot', primary: [], secondary: 'watch_party' },
  { label: 'sportsBar', primary: ['sports_bar', 'soccer_bar'], secondary: null },
  { label: 'barPub', primary: ['bar', 'pub', 'bar_pub'], secondary: null },
  { label: 'restaurant', primary: ['restaurant', 'restaurant_cafe'], secondary: null },
  { label: 'nightlife', primary: ['nightlife'], secondary: 'nightlife' },
  { label: 'musicVenue', primary: ['music_venue'], secondary: 'music' },
  { label: 'cafe', primary: ['cafe'], secondary: null },
] as const;

export function formatVenueTypeLabel(venueType: MaybeText): string | null {
  const type = foldWords(venueType, '_');
  if (!type) return null;
  const key = `entityProfile.venueType.${type}`;
  return hasTranslation(key) ? t(key) : type.replaceAll('_', ' ');
}

export function resolveMapPlaceCategoryDisplayLabel(
  primary: MaybeText,
  secondary?: MaybeText,
): string | null {
  const primaryKey = foldWords(primary, '_');
  const secondaryKey = foldWords(secondary, '_');
  const rule = CATEGORY_LABEL_RULES.find(
    (candidate) =>
      candidate.secondary === secondaryKey || candidate.primary.some((key) => key === primaryKey),
  );
  return rule ? t(`mapCard.category.${rule.label}`) : formatVenueTypeLabel(primaryKey);
}
