import type { Translate } from '@i18n/translationKey';

import { joinLine } from '@/domain/events/labels/displayText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';

import type { GlobalSearchResult } from '../searchResult';
import { nameVibe } from '../vibeNames';
import { searchDisplayText, searchNameWithContext } from './resultText';

const MAX_LABELLED_GENRES = 2;

function describeCity(city: Extract<GlobalSearchResult, { type: 'city' }>, t: Translate): string {
  const name = localizeStoredCityName(city.name, city.cityKey, t);
  return city.eventCountKnown === false
    ? searchDisplayText(name)
    : t('home.searchOverlay.cityEventCount', { name, count: city.eventCount });
}

export function describeSearchResult(result: GlobalSearchResult, t: Translate): string {
  switch (result.type) {
    case 'artist':
      return searchNameWithContext(result.name, result.genres.slice(0, MAX_LABELLED_GENRES).join(', '));
    case 'organizer':
    case 'scene':
    case 'candidate_place':
      return searchNameWithContext(result.name, localizeStoredCityName(result.city ?? '', null, t));
    case 'venue':
      return searchDisplayText(result.name);
    case 'event':
    case 'curated_list':
      return searchDisplayText(result.title);
    case 'mapbox_place':
      return searchNameWithContext(result.name, result.address);
    case 'city':
      return describeCity(result, t);
    case 'vibe':
      // Don't show a number of events, because only some events are loaded.
      return nameVibe(result.tag, result.label, t);
    default:
      return '';
  }
}

function describeVenuePlace(
  { address, city }: { address?: string | null; city: string },
  t: Translate,
): string {
  const street = searchDisplayText(address);
  const town = searchDisplayText(city);
  const namesTown = street.toLowerCase().includes(town.toLowerCase());
  return (
    joinLine(street, namesTown ? '' : localizeStoredCityName(town, null, t)) ||
    t('home.searchOverlay.meta.oravineVenue')
  );
}

export function describeSearchResultMeta(result: GlobalSearchResult, t: Translate): string {
  switch (result.type) {
    case 'curated_list':
      return t('home.searchOverlay.meta.curatedList', { count: result.itemCount });
    case 'event':
      return searchDisplayText(result.subtitle);
    case 'venue':
      return describeVenuePlace(result, t);
    case 'candidate_place':
      return t('home.searchOverlay.meta.pendingReview');
    case 'mapbox_place':
      return t('home.searchOverlay.meta.mapboxPlace');
    // Don't show how many events an artist or a vibe has, because only some events are loaded.
    case 'artist':
    case 'organizer':
    case 'scene':
    case 'city':
    case 'vibe':
      return t(`home.searchOverlay.meta.${result.type}`);
    default:
      return '';
  }
}
