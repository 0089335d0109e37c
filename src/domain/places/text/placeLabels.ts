import { t } from '@i18n/i18n';

import { trimToNull } from '@/core/text/trim';
import { unique } from '@/core/values/lists';
import { isOneOf } from '@/core/values/read';

import type { WatchPlaceLabel } from '../watchPlace';

export const FAN_BAR_COUNTRIES = [
  'england',
  'argentina',
  'brazil',
  'spain',
  'canada',
  'france',
  'germany',
  'portugal',
  'netherlands',
  'australia',
] as const;

export function resolveWatchPlaceLabelChip({
  label_type,
  label_value,
  label_display,
}: WatchPlaceLabel): string {
  if (label_type === 'country_fan_bar' && isOneOf(label_value, FAN_BAR_COUNTRIES)) {
    return t('places.chips.countryBar', { country: t(`places.fanBarCountry.${label_value}`) });
  }
  const key = `${label_type}:${label_value}`;
  if (key === 'general_soccer_bar:general') return t('places.chips.generalSoccerBar');
  if (key === 'world_cup_watch_party_venue:argentina') return t('places.chips.soccerWatchParty');
  return trimToNull(label_display) ?? key;
}

export function buildWatchPlaceLabelChips(
  labels: readonly WatchPlaceLabel[] = [],
  showsAllMatches = false,
): string[] {
  const chips = labels.map(resolveWatchPlaceLabelChip);
  return unique(showsAllMatches ? [...chips, t('places.chips.showsAllMatches')] : chips);
}
