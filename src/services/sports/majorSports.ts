import { getSupabaseSafe } from '@/core/backend/client';
import { beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { currentTime } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';
import { type Instant, toIso } from '@/core/time/instants';
import { isPresent } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { resolveDiscoveryLocationScope } from '@/domain/geography/scope/discoveryLocationScope';
import { withMajorSportsArtwork } from '@/domain/sports/majorEvents/artwork';
import type { MajorEvent } from '@/domain/sports/majorEvents/majorEvent';
import {
  type MajorSportsScheduleRow,
  toMajorSportsScheduleRow,
} from '@/domain/sports/majorEvents/majorSportsSchedule';
import {
  filterMajorSportsAroundEvents,
  filterPublicSportsVenuesForAround,
  type SportsVenueForAround,
} from '@/domain/sports/majorEvents/surroundings';
import { fetchPublicMetroSportsEventsForDiscovery } from '@/services/discovery/events/metroSports';

import { eventsOrReject } from './sportsEvents';

const PAST_DAYS = 21;
const FUTURE_DAYS = 90;
const MAX_GAMES = 700;
const MAX_CITY_EVENTS = 500;
const MAX_AROUND_EVENTS = 24;
const MAX_PLACE_ROWS = 48;

export async function fetchMajorSportsSchedule(
  leagueKeys: readonly string[],
  timeZone: string,
  now: Instant = currentTime(),
): Promise<BackendResult<MajorSportsScheduleRow[]>> {
  if (leagueKeys.length === 0 || !getSupabaseSafe()) return createBackendSuccess([], 'disabled');
  const operation = beginRead({ feature: 'matchday', action: 'read_major_sports_schedule' });
  if (!operation.ok) return operation;

  const { client, fail } = operation.data;
  const { data, error } = await client
    .from('sports_games')
    .select(
      'id, league_key, starts_at, start_time_tbd, status, home_score, away_score, week, round, broadcast_networks, home_team:sports_teams!home_team_id(name), away_team:sports_teams!away_team_id(name), venue:sports_venues(name, city_name)',
    )
    .in('league_key', leagueKeys)
    .gte('starts_at', toIso(Number(now) - PAST_DAYS * DAY_MS))
    .lt('starts_at', toIso(Number(now) + FUTURE_DAYS * DAY_MS))
    .order('starts_at')
    .limit(MAX_GAMES);
  if (error)
    return fail.fromDatabase(error, {
      sourceStatus: 'fallback',
      recoverable: true,
      unreachable: 'major_sports_schedule_read_failed',
    });
  return createBackendSuccess(data.map((row) => toMajorSportsScheduleRow(row, timeZone)).filter(isPresent));
}

export async function fetchMajorSportsAroundEvents(
  config: MajorEvent,
  cityKey: string,
): Promise<DiscoveryEvent[]> {
  const result = await fetchPublicMetroSportsEventsForDiscovery({ cityKey, limit: MAX_CITY_EVENTS });
  const events = eventsOrReject(result, 'major_sports_around_discovery_unavailable');
  return filterMajorSportsAroundEvents(config, events)
    .slice(0, MAX_AROUND_EVENTS)
    .map(withMajorSportsArtwork);
}

export async function fetchPublicSportsVenuesForAround(cityKey: string): Promise<SportsVenueForAround[]> {
  const client = getSupabaseSafe();
  if (!client) throw new Error('sports_venues_unavailable');
  const { queryCityKeys } = resolveDiscoveryLocationScope({ cityKey });
  if (queryCityKeys.length === 0) return [];

  const { data, error } = await client
    .from('public_place_cards')
    .select(
      'id, name, city_name, address_display, venue_type, is_active, submission_status, merged_into_place_id, verification, verification_level, lat, lng',
    )
    .in('city_key', queryCityKeys)
    .match({ venue_type: 'sports_bar', is_active: true, submission_status: 'active' })
    .is('merged_into_place_id', null)
    .order('name')
    .limit(MAX_PLACE_ROWS);
  if (error) throw new Error('sports_venues_unavailable', { cause: error });
  return filterPublicSportsVenuesForAround(data);
}
