import { t } from '@i18n/i18n';

import { containsPattern } from '@/core/backend/filters';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { formatShortDateTime } from '@/core/format/dateText';
import { trimToEmpty } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';
import { nowIso, toIso } from '@/core/time/instants';
import { uniqueBy } from '@/core/values/lists';
import {
  DISCOVERY_COMPACT_PICKER_LIMIT as PAGE_SIZE,
  DISCOVERY_SPOTS_RANK_FETCH_LIMIT,
} from '@/domain/discovery/discoveryLimits';
import { joinLine } from '@/domain/events/labels/displayText';
import { resolveEventTimeZone } from '@/domain/events/time/eventTimeZone';
import { resolveDiscoveryQueryCityKeys } from '@/domain/geography/backendCityKeys';
import type { CityReference } from '@/domain/geography/cityTypes';
import { WORLD_CUP_MATCH_SOURCE } from '@/domain/worldCup/tournament/matchIds';

import { logCreateOptionsPipeline } from './promotableContent';

export type WatchPlaceQueryParams = CityReference & {
  /** Ignored without a known city. */
  searchTerm?: string;
  offset?: number;
  /** The city to use if the requested city has no places. */
  fallbackCityKey?: string;
  fallbackCityName?: string;
};

export type WatchPlaceOption = {
  id: string;
  name: string;
  label: string;
  cityName: string | null;
  cityKey: string | null;
  addressDisplay: string | null;
  lat: number | null;
  lng: number | null;
};

export type EventOption = { id: string; label: string };
export type MatchOption = { id: string; label: string; kickoffAt: string | null };

const PLACE_COLUMNS = 'id, name, city_name, city_key, address_display, lat, lng';
const MAX_MATCHES = 104;

const beginPicker = (action: string) => beginRead({ feature: 'create', action });

type Client = Extract<ReturnType<typeof beginPicker>, { ok: true }>['data']['client'];

function searchPlaces(client: Client, cityKey: string, name: string, offset: number) {
  return client
    .from('watch_places')
    .select(PLACE_COLUMNS)
    .match({ submission_status: 'active', city_key: cityKey })
    .is('merged_into_place_id', null)
    .ilike('name', containsPattern(name))
    .order('name')
    .range(offset, offset + PAGE_SIZE - 1);
}

function listBestPlaces(client: Client, city: CityReference, offset = 0) {
  const { backendCityKey } = resolveDiscoveryQueryCityKeys(city);
  const cityName = trimToEmpty(city.cityName);
  const ranked = client
    .from('launch_ranked_watch_places')
    .select(PLACE_COLUMNS)
    .lte('city_rank', DISCOVERY_SPOTS_RANK_FETCH_LIMIT);
  const inCity = backendCityKey
    ? ranked.eq('city_key', backendCityKey)
    : cityName
      ? ranked.ilike('city_name', containsPattern(cityName))
      : ranked;
  return inCity
    .order('city_rank')
    .order('id')
    .range(offset, offset + PAGE_SIZE - 1);
}

async function readPlaces(client: Client, params: WatchPlaceQueryParams) {
  const { backendCityKey } = resolveDiscoveryQueryCityKeys(params);
  const searchTerm = trimToEmpty(params.searchTerm);
  const { offset = 0 } = params;
  if (searchTerm && backendCityKey) return searchPlaces(client, backendCityKey, searchTerm, offset);

  const places = await listBestPlaces(client, params, offset);
  const fallback = { cityKey: params.fallbackCityKey, cityName: params.fallbackCityName };
  const fallbackKey = resolveDiscoveryQueryCityKeys(fallback).backendCityKey;
  const isElsewhere = fallbackKey !== null && fallbackKey !== backendCityKey;
  return places.data?.length === 0 && offset === 0 && isElsewhere ? listBestPlaces(client, fallback) : places;
}

export const fetchWatchPlaceOptions = neverThrowing(
  { feature: 'create', message: 'watch_places_read_failed' },
  async (params: WatchPlaceQueryParams): Promise<BackendResult<WatchPlaceOption[]>> => {
    const read = beginPicker('fetchWatchPlaces');
    if (!read.ok) return read;
    const { data, error } = await readPlaces(read.data.client, params);
    const options = (data ?? []).flatMap(({ id, name, city_name: cityName, ...place }) =>
      id && name
        ? {
            id,
            name,
            label: joinLine(name, cityName),
            cityName,
            cityKey: place.city_key,
            addressDisplay: place.address_display,
            lat: place.lat,
            lng: place.lng,
          }
        : [],
    );
    logCreateOptionsPipeline({
      feature: 'create_venue_picker',
      cityKey: params.cityKey,
      queryLimit: PAGE_SIZE,
      rawRows: data?.length ?? 0,
      renderedOptions: options.length,
      error,
      source: 'watch_places',
      searchTerm: params.searchTerm,
    });
    return error
      ? read.data.fail.fromDatabase(error, { sourceStatus: 'fallback' })
      : createBackendSuccess(options);
  },
);

export const fetchMatchOptions = neverThrowing(
  { feature: 'create', message: 'matches_read_failed' },
  async (city: CityReference): Promise<BackendResult<MatchOption[]>> => {
    const read = beginPicker('fetchMatches');
    if (!read.ok) return read;

    const { client, fail } = read.data;
    const { backendCityKey } = resolveDiscoveryQueryCityKeys(city);
    const cityName = trimToEmpty(city.cityName);
    const coming = client
      .from('matches')
      .select('id, team1_name, team2_name, kickoff_at, round_name, city_key')
      .eq('source_name', WORLD_CUP_MATCH_SOURCE)
      .not('match_number', 'is', null)
      .gte('kickoff_at', nowIso());
    const inCity = backendCityKey
      ? coming.eq('city_key', backendCityKey)
      : cityName
        ? coming.ilike('city_name', containsPattern(cityName))
        : coming;
    const { data, error } = await inCity.order('match_number').limit(MAX_MATCHES);
    if (error) return fail.fromDatabase(error, { sourceStatus: 'fallback' });

    return createBackendSuccess(
      data.map(({ id, team1_name, team2_name, kickoff_at: kickoffAt, round_name, city_key: cityKey }) => {
        const teams = [team1_name, team2_name].filter(Boolean).join(' vs ') || t('create.picker.match');
        // Show the kickoff in the time zone of the match's city, because the event's times are shown in it too.
        const timeZone = resolveEventTimeZone({ cityKey });
        const kickoff = formatShortDateTime(kickoffAt, undefined, { timeZone });
        return { id, kickoffAt, label: joinLine(teams, round_name, kickoff) };
      }),
    );
  },
);

export const fetchEventOptions = neverThrowing(
  { feature: 'create', message: 'events_read_failed' },
  async ({
    cityKey,
    linkedId,
  }: {
    cityKey: string;
    linkedId?: string | null;
  }): Promise<BackendResult<EventOption[]>> => {
    const read = beginPicker('fetchEvents');
    if (!read.ok) return read;

    const { client, fail } = read.data;
    const select = () => client.from('watch_events').select('id, title, starts_at, timezone, city_key');
    const [coming, linked] = await Promise.all([
      select()
        .eq('city_key', cityKey)
        .eq('takes_place', true)
        // Hosts can read their own events before the first review, but nothing can be linked to those yet.
        .or('is_released.eq.true,awaits_change_review.eq.true')
        .gte('starts_at', toIso(currentTime() - DAY_MS))
        .order('starts_at')
        .limit(PAGE_SIZE),
      linkedId ? select().eq('id', linkedId) : null,
    ]);
    const error = coming.error ?? linked?.error;
    if (error) return fail.fromDatabase(error, { sourceStatus: 'fallback' });
    return createBackendSuccess(
      uniqueBy([...(linked?.data ?? []), ...(coming.data ?? [])], ({ id }) => id).map(
        ({ id, title, starts_at, timezone, city_key }) => {
          const timeZone = resolveEventTimeZone({ timeZone: timezone, cityKey: city_key });
          return { id, label: joinLine(title, formatShortDateTime(starts_at, undefined, { timeZone })) };
        },
      ),
    );
  },
);
