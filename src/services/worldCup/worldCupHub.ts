import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { quoteFilterValue } from '@/core/backend/filters';
import { getOrFetch } from '@/core/cache/appDataCache';
import { buildWorldCupHubCacheKey, CACHE_TTL } from '@/core/cache/cacheKeys';
import { trimToEmpty } from '@/core/text/trim';
import { readOneOf } from '@/core/values/read';
import {
  DISCOVERY_WORLD_CUP_HUB_EVENTS_FETCH_LIMIT,
  DISCOVERY_WORLD_CUP_HUB_PLACES_FETCH_LIMIT,
} from '@/domain/discovery/discoveryLimits';
import type { CityReference } from '@/domain/geography/cityTypes';
import { resolveDiscoveryLocationScope } from '@/domain/geography/scope/discoveryLocationScope';
import { filterLaunchQualityWatchPlaces } from '@/domain/places/placeRelevance';
import { eventSocialSignalsByEventId } from '@/domain/ranking/signals/socialSignals';
import { HUB_SECTIONS, type WorldCupHubCacheRow } from '@/domain/worldCup/hubCacheRow';
import type { WorldCupHub } from '@/domain/worldCup/modeFeed';
import { isValidWorldCupFeedEvent } from '@/domain/worldCup/tournament/relevance';
import { type WatchPartyCandidate, withSeedCandidates } from '@/domain/worldCup/watchPartyCandidates';
import { fetchPublicWatchEventsForDiscovery } from '@/services/discovery/events/cityFeed';
import { fetchActiveWatchPlaces } from '@/services/discovery/places/nearbyPlaces';
import { fetchEventSocialSignalsForCity } from '@/services/ranking/socialSignals';
import { eventsOrReject } from '@/services/sports/sportsEvents';

import { fetchWorldCupMatches } from './worldCupMatches';

type City = Pick<Required<CityReference>, 'cityKey' | 'cityName'>;

const MAX_HUB_ROWS = 200;
const MAX_CANDIDATES = 40;

/** Rows without a city are for all cities. */
async function fetchWorldCupHubCacheRows(
  client: BackendClient,
  cityKey: string,
): Promise<WorldCupHubCacheRow[]> {
  const active = client
    .from('world_cup_hub_cache')
    .select(
      'id, city_key, section, match_id, team_code, place_id, event_id, title, subtitle, score, reason, energy_label, rank, admin_boost',
    )
    .order('score', { ascending: false, nullsFirst: false })
    .limit(MAX_HUB_ROWS);
  const query = cityKey ? active.or(`city_key.eq.${quoteFilterValue(cityKey)},city_key.is.null`) : active;
  const { data } = await query.throwOnError();
  return data.flatMap((row) => {
    const section = readOneOf(row.section, HUB_SECTIONS);
    if (!section) return [];
    return {
      id: row.id,
      section,
      cityKey: row.city_key,
      matchId: row.match_id,
      teamCode: row.team_code,
      placeId: row.place_id,
      eventId: row.event_id,
      title: row.title,
      subtitle: row.subtitle,
      score: row.score,
      reason: row.reason,
      energyLabel: row.energy_label,
      rank: row.rank,
      adminBoost: row.admin_boost,
    };
  });
}

export async function fetchWatchPartyCandidates(city: City): Promise<WatchPartyCandidate[]> {
  const client = getSupabaseSafe();
  if (!client) throw new Error('watch_party_candidates_unavailable');
  const { queryCityKeys } = resolveDiscoveryLocationScope(city);
  const all = client.from('watch_party_candidates').select().order('name').limit(MAX_CANDIDATES);
  const { data } = await (queryCityKeys.length > 0 ? all.in('city_key', queryCityKeys) : all).throwOnError();
  const candidates = data.map((row) => ({
    id: trimToEmpty(row.id),
    venueName: trimToEmpty(row.name),
    address: trimToEmpty(row.address_display),
    cityName: trimToEmpty(row.city_name),
    cityKey: trimToEmpty(row.city_key),
    lat: row.lat,
    lng: row.lng,
    venueType: row.venue_type,
    caption: row.public_caption,
  }));
  return withSeedCandidates(candidates, city.cityKey);
}

async function readWorldCupHub(city: City): Promise<WorldCupHub> {
  const client = getSupabaseSafe();
  if (!client) throw new Error('world_cup_hub_unavailable');
  const [matches, found, places, hubCacheRows, candidates, signals] = await Promise.all([
    fetchWorldCupMatches(),
    fetchPublicWatchEventsForDiscovery({
      surface: 'world_cup_mode',
      cityKey: city.cityKey,
      city: city.cityName,
      limit: DISCOVERY_WORLD_CUP_HUB_EVENTS_FETCH_LIMIT,
    }),
    fetchActiveWatchPlaces({
      cityKey: city.cityKey,
      city: city.cityName,
      limit: DISCOVERY_WORLD_CUP_HUB_PLACES_FETCH_LIMIT,
    }),
    fetchWorldCupHubCacheRows(client, trimToEmpty(city.cityKey)),
    fetchWatchPartyCandidates(city),
    fetchEventSocialSignalsForCity(city),
  ]);
  return {
    matches,
    events: eventsOrReject(found, 'world_cup_events_unavailable').filter((event) =>
      isValidWorldCupFeedEvent(event),
    ),
    places: filterLaunchQualityWatchPlaces(places),
    hubCacheRows,
    candidates,
    // If the signals can't be read, leave them out, because they only affect the order.
    socialSignals: eventSocialSignalsByEventId(signals.ok ? signals.data : []),
  };
}

export async function fetchWorldCupHub({
  isReload = false,
  ...city
}: City & { isReload?: boolean }): Promise<WorldCupHub> {
  const { data, stale } = await getOrFetch(
    buildWorldCupHubCacheKey(city.cityKey),
    () => readWorldCupHub(city),
    {
      ttlMs: CACHE_TTL.worldCup,
      forceRefresh: isReload,
    },
  );
  if (isReload && stale) throw new Error('world_cup_hub_unavailable');
  return data;
}
