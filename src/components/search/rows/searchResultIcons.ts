/*
 * Gives each type of search result the icon that SearchResultRow passes to its thumbnail as the
 * fallback. The Record type makes a new result type without an icon a compile error.
 */
import type { IconName } from '@design/media/Icon';

import type { GlobalSearchResult } from '@/domain/search/searchResult';

export const SEARCH_RESULT_ICONS: Record<GlobalSearchResult['type'], IconName> = {
  artist: 'musical-notes-outline',
  organizer: 'people-outline',
  scene: 'people-circle-outline',
  curated_list: 'list-outline',
  venue: 'location-outline',
  candidate_place: 'time-outline',
  mapbox_place: 'map-outline',
  city: 'business-outline',
  vibe: 'sparkles-outline',
  event: 'ticket-outline',
  request_place: 'add-circle-outline',
};
