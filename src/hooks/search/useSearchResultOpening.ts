import { useRouter } from 'expo-router';
import { useEffect, useRef } from 'react';

import { trackSearchResultOpened } from '@/core/analytics/events';
import { trackInteraction } from '@/core/usage/interactionTrackingService';
import type { HomeView } from '@/domain/home/homeViews';
import { buildMapSearchFlyTarget } from '@/domain/map/camera/flyTargets';
import { isNamedPlaceRequestQuery } from '@/domain/places/requests/namedPlaceQuery';
import { PLACE_REQUEST_TYPES } from '@/domain/places/requests/placeRequest';
import type { SearchCategory } from '@/domain/search/searchCategories';
import { type GlobalSearchResult, TEAM_VIBE } from '@/domain/search/searchResult';
import { nameVibe } from '@/domain/search/vibeNames';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import type { DiscoveryAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useHomeFilter } from '@/hooks/home/homeFilterContext';
import { useInSight } from '@/hooks/shell/useInSight';
import { showPlaceRequestResultAlert } from '@/services/places/placeRequestAlert';
import { submitUnifiedPlaceRequest } from '@/services/places/placeRequests';
import { openEntityProfile } from '@/services/shell/navigation/openProfile';
import { pushEventDetailOnce, pushHrefOnce } from '@/services/shell/navigation/pushOnce';

const RECENT_ICONS: Record<GlobalSearchResult['type'], string> = {
  artist: '🎤',
  event: '🎫',
  venue: '📍',
  organizer: '🎪',
  scene: '👥',
  curated_list: '📋',
  candidate_place: '⏳',
  mapbox_place: '🗺️',
  request_place: '➕',
  city: '🌆',
  vibe: '✨',
};

function describeRecent(result: GlobalSearchResult): string {
  if (result.type === 'request_place') return result.query;
  if (result.type === 'vibe') return nameVibe(result.tag, result.label);
  return 'title' in result ? result.title : result.name;
}

interface SearchResultOpeningOptions {
  anchor: DiscoveryAnchor;
  isOpen: boolean;
  addRecentSearch: (text: string, icon: string) => void;
  closeOverlay: () => void;
  closeSearch: () => void;
  onViewChange: (view: HomeView) => void;
}

/** Pages open on top of the search, which is visible again after going back. */
export function useSearchResultOpening(options: SearchResultOpeningOptions) {
  const { anchor, isOpen, addRecentSearch, closeOverlay, closeSearch, onViewChange } = options;
  const router = useRouter();
  const userId = useSessionOwnerId();
  const filter = useHomeFilter();
  const { running, attempt } = useSingleAttempt<'request'>();
  const isInSight = useInSight();
  const openQuery = useRef<string | null>(null);
  useEffect(() => void (openQuery.current = isOpen ? filter.searchQuery : null));
  const cityKey = anchor.backendCityKey ?? anchor.cityKey;

  function recordOpening(entityType: string, entityId: string, resultType?: string) {
    trackInteraction({
      userId,
      type: 'search_result_open',
      entityType,
      entityId,
      cityKey,
      source: 'search',
      metadata: resultType ? { resultType } : undefined,
    });
  }

  function openPage(
    entityType: 'venue' | 'organizer' | 'scene',
    key: string,
    name: string,
    city: string | null,
  ) {
    recordOpening('search', key, entityType);
    trackSearchResultOpened(entityType);
    openEntityProfile(router, { entityType, key, name, cityKey: city });
  }

  function narrowHome(category: SearchCategory, query: string) {
    filter.setSearchIntentQuery(null);
    filter.setSearchCategory(category);
    filter.setSearchQuery(query);
    closeOverlay();
  }

  function showOnMap(result: GlobalSearchResult) {
    const target = buildMapSearchFlyTarget(result);
    if (!target) return;
    filter.clearSearch();
    filter.setMapSearchFlyTarget(target);
    onViewChange('map');
    closeOverlay();
    trackSearchResultOpened(result.type);
  }

  function requestPlace(name: string) {
    return attempt('request', async () => {
      const asked = openQuery.current;
      const request = await submitUnifiedPlaceRequest({
        requestType: PLACE_REQUEST_TYPES.mapboxPlaceRequest,
        name,
        cityKey,
        cityName: anchor.cityName,
        submittedVia: 'search_request_cta',
      });
      showPlaceRequestResultAlert(request);
      // Do nothing if the member has typed a new search or closed the search in the meantime.
      if (!request.ok || !isInSight() || openQuery.current !== asked) return;
      filter.clearSearch();
      closeOverlay();
    });
  }

  function openResult(result: GlobalSearchResult) {
    if (result.type === 'request_place' && !isNamedPlaceRequestQuery(result.query)) return;
    addRecentSearch(describeRecent(result), RECENT_ICONS[result.type]);

    switch (result.type) {
      case 'artist':
        // If the artist has no upcoming events here, the filtered feed would be empty, so open the artist's page.
        if (result.relatedEventIds.length > 0) narrowHome('artists', result.name);
        else openEntityProfile(router, { entityType: 'artist', key: result.id, name: result.name });
        break;
      case 'vibe':
        // The search text already matches this team's events, so just keep it as the filter.
        if (result.tag.startsWith(TEAM_VIBE)) closeSearch();
        else narrowHome('vibes', nameVibe(result.tag, result.label));
        break;
      case 'event':
        recordOpening('event', result.eventId);
        pushEventDetailOnce(router, { id: result.eventId });
        trackSearchResultOpened('event');
        break;
      case 'venue':
        openPage('venue', result.venueId, result.name, result.city);
        break;
      case 'organizer':
        openPage('organizer', result.organizerId, result.name, result.city);
        break;
      case 'scene':
        openPage('scene', result.sceneId, result.name, result.city);
        break;
      case 'curated_list':
        pushHrefOnce(router, { pathname: '/curated-list/[id]', params: { id: result.listId } });
        trackSearchResultOpened('curated_list');
        break;
      case 'candidate_place':
      case 'mapbox_place':
        showOnMap(result);
        break;
      case 'city':
        filter.clearSearch();
        filter.setGlobeCityFocusTarget({ cityKey: result.cityKey, name: result.name, openLocalMap: true });
        onViewChange('map');
        closeOverlay();
        trackSearchResultOpened('city');
        break;
      case 'request_place':
        void requestPlace(result.query);
    }
  }

  return { openResult, showOnMap, isRequestingPlace: running !== null };
}
