import type { PostgrestError } from '@supabase/supabase-js';

import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { isPermissionError } from '@/core/backend/databaseErrors';
import { resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { isUuid } from '@/core/text/uuid';
import { currentTime } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';
import { chunk, unique } from '@/core/values/lists';
import { cityKeysForCuratedListDiscovery } from '@/domain/curated/curatedCityKeys';
import { rankOrderByEventIds } from '@/domain/discovery/dedupeEvents';
import {
  type DiscoveryFetchResult,
  type EventsTimeMode,
  notConfigured,
  withoutEvents,
} from '@/domain/discovery/fetchResult';
import { resolveWatchEventCityKey, type WatchEventRow } from '@/domain/events/watchEventRow';
import { resolveDiscoveryLocationScope } from '@/domain/geography/scope/discoveryLocationScope';

import { EVENT_CARD_SELECT } from './eventCardQueries';
import { runEventRowStages } from './rowStages';

type Hydration = { rows: WatchEventRow[]; error: PostgrestError | null };

const MAX_EVENT_IDS = 250;
// The ids are part of the request's URL, whose length is limited.
export const IDS_PER_REQUEST = 125;

async function readByIds(
  client: BackendClient,
  source: 'public_event_cards' | 'watch_events',
  ids: readonly string[],
): Promise<Hydration> {
  const select = () =>
    source === 'watch_events'
      ? client.from(source).select<string, WatchEventRow>(EVENT_CARD_SELECT)
      : client.from(source).select<string, WatchEventRow>(EVENT_CARD_SELECT);
  const answers = await Promise.all(chunk(ids, IDS_PER_REQUEST).map((batch) => select().in('id', batch)));
  const error = answers.find((answer) => answer.error)?.error ?? null;
  // If one batch failed, return nothing, because an incomplete list would look complete.
  return { rows: error ? [] : answers.flatMap(({ data }) => data ?? []), error };
}

export async function hydrateWatchEventRowsByIds(
  client: BackendClient,
  ids: readonly string[],
): Promise<Hydration> {
  const backendIds = ids.filter(isUuid);
  const cards = await readByIds(client, 'public_event_cards', backendIds);
  const found = new Set(cards.rows.map(({ id }) => id));
  const missingIds = backendIds.filter((id) => !found.has(id));
  if (missingIds.length === 0 || !resolveAuthSessionUserIdFromStore()) return cards;

  const table = await readByIds(client, 'watch_events', missingIds);
  const rows = [...cards.rows, ...table.rows];
  if (rows.length > 0) return { rows, error: null };
  return {
    rows,
    error: isPermissionError(table.error) ? (cards.error ?? table.error) : (table.error ?? cards.error),
  };
}

export async function fetchPublicWatchEventsByIdsForDiscovery(query: {
  eventIds: readonly string[];
  city?: string | null;
  cityKey?: string | null;
  timeMode?: EventsTimeMode;
}): Promise<DiscoveryFetchResult> {
  const client = getSupabaseSafe();
  if (!client) return notConfigured();

  const { city, cityKey, timeMode = 'all' } = query;
  const ids = unique(query.eventIds.map((id) => id.trim()).filter(Boolean)).slice(0, MAX_EVENT_IDS);
  if (ids.length === 0) return withoutEvents('empty');

  const { rows, error } = await hydrateWatchEventRowsByIds(client, ids);
  if (error) return withoutEvents('unavailable', error.message || 'curated_event_hydration_failed');

  const cityKeys = new Set([
    ...resolveDiscoveryLocationScope({ cityKey, cityName: city }).queryCityKeys,
    ...cityKeysForCuratedListDiscovery(cityKey),
  ]);
  const isOver = (row: WatchEventRow) => (parseInstant(row.effective_ends_at) ?? -Infinity) < currentTime();
  const localRows = rows.filter(
    (row) =>
      row.is_listed &&
      isOver(row) === (timeMode === 'past') &&
      (cityKeys.size === 0 || cityKeys.has(resolveWatchEventCityKey(row) ?? '')),
  );
  const staged = await runEventRowStages(localRows, { limit: ids.length, timeMode });
  const events = rankOrderByEventIds(staged.events, ids);
  const sync = staged.sync && {
    ...staged.sync,
    rawDbRows: rows.length,
    mappedWithCoordinates: events.length,
  };

  return events.length > 0
    ? { events, sourceStatus: 'fallback', debugReason: 'curated_event_recovery', sync }
    : { events, sourceStatus: 'empty', debugReason: 'curated_event_recovery_empty', sync };
}
