import { t } from '@i18n/i18n';

import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead, type MemberOperation } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess, mapBackendResult } from '@/core/backend/result';
import { trimToLowerCase, trimToNull } from '@/core/text/trim';
import { nowIso, toIso } from '@/core/time/instants';
import { unique } from '@/core/values/lists';
import { readRecord, readString } from '@/core/values/read';
import { truncatePromotionLabel } from '@/domain/create/promotableEvents';
import type { PromotableContentType, PromotableItem } from '@/domain/create/promotableItem';
import { joinLine } from '@/domain/events/labels/displayText';
import {
  localizeStoredCityName,
  resolveLocalizedCityDisplayName,
} from '@/domain/geography/localizedCityNames';
import { resolveLiveSessionDisplayTitle } from '@/domain/live/liveMetadata';
import { fetchMyLiveSessions } from '@/services/live/liveSessionReads';

import {
  isPromotableContentCacheFresh,
  readPromotableContentCache,
  writePromotableContentCache,
} from './promotableContent';

type ItemList = BackendResult<PromotableItem[]>;

const MAX_ITEMS = 25;

const placeLine = (cityKey: string | null) =>
  (cityKey && resolveLocalizedCityDisplayName(cityKey)) || t('create.promotion.yourScene');

async function fetchPromotableEvents({ client, userId, fail }: MemberOperation): Promise<ItemList> {
  const { data, error } = await client
    .from('watch_events')
    .select('id, title, city_name, venue_name, city_key, starts_at, match_id, event_category')
    .eq('created_by', userId)
    .eq('is_listed', true)
    .gte('effective_ends_at', nowIso())
    .eq('is_full', false)
    .neq('status', 'sold_out')
    .order('starts_at')
    .limit(MAX_ITEMS);
  if (error) return fail.fromDatabase(error, { sourceStatus: 'fallback' });
  return createBackendSuccess(
    data.map((event) => ({
      id: event.id,
      contentType: 'event',
      title: truncatePromotionLabel(event.title || t('create.organizerStudio.untitled')),
      subtitle: joinLine(
        event.city_name && localizeStoredCityName(event.city_name, event.city_key),
        event.venue_name,
      ),
      cityKey: event.city_key,
      createdAt: event.starts_at ?? toIso(0),
      isWorldCupRelated:
        event.event_category === 'watch_party' ||
        trimToNull(event.match_id) !== null ||
        (event.event_category?.includes('world_cup') ?? false),
    })),
  );
}

type EventContent = { id: string; event_id: string | null };

async function keepThoseOfPublicEvents<Row extends EventContent>(
  { client, fail }: MemberOperation,
  rows: Row[],
): Promise<BackendResult<Row[]>> {
  const eventIds = unique(rows.flatMap(({ event_id }) => event_id ?? []));
  if (eventIds.length === 0) return createBackendSuccess(rows);
  const { data, error } = await client
    .from('watch_events')
    .select('id')
    .in('id', eventIds)
    .eq('is_listed', true);
  if (error) return fail.fromDatabase(error, { sourceStatus: 'fallback' });
  const publicIds = new Set(data.map(({ id }) => id));
  return createBackendSuccess(rows.filter(({ event_id }) => !event_id || publicIds.has(event_id)));
}

async function fetchPromotableLiveSessions(read: MemberOperation): Promise<ItemList> {
  const mine = await fetchMyLiveSessions(MAX_ITEMS);
  if (!mine.ok) return mine;
  const shown = mine.data.sessions.filter(
    ({ visibility, status }) => visibility === 'public' && (status === 'live' || status === 'ended'),
  );
  const verified = await keepThoseOfPublicEvents(
    read,
    shown.map((session) => ({ ...session, event_id: session.eventId ?? null })),
  );
  return mapBackendResult(verified, (sessions) =>
    sessions.map((session) => ({
      id: session.id,
      contentType: 'live_session',
      title: truncatePromotionLabel(
        resolveLiveSessionDisplayTitle(session) ?? t('create.promotion.untitledLive'),
      ),
      subtitle: joinLine(
        placeLine(session.cityKey),
        t(`create.promotion.liveStatus.${session.status === 'live' ? 'live' : 'ended'}`),
      ),
      cityKey: trimToNull(session.cityKey),
      createdAt: session.createdAt,
      isWorldCupRelated: trimToNull(session.matchId) !== null,
    })),
  );
}

const SHOWN_TO_EVERYONE = { status: 'active', visibility: 'public', moderation_status: 'active' };

async function fetchPromotableSocial(
  read: MemberOperation,
  contentType: 'clip' | 'post_update',
): Promise<ItemList> {
  const { client, userId, fail } = read;
  const columns = 'id, city_key, created_at, match_id, metadata, event_id' as const;
  const query =
    contentType === 'clip'
      ? client.from('pulse_clips').select(`${columns}, text:caption`)
      : client.from('pulse_posts').select(`${columns}, text:content_text`);
  const { data, error } = await query
    .match({ creator_id: userId, ...SHOWN_TO_EVERYONE })
    .order('created_at', { ascending: false })
    .limit(MAX_ITEMS);
  if (error) return fail.fromDatabase(error, { sourceStatus: 'fallback' });

  const untitled = t(
    contentType === 'clip' ? 'create.promotion.untitledClip' : 'create.promotion.contentTypePostUpdate',
  );
  return mapBackendResult(await keepThoseOfPublicEvents(read, data), (rows) =>
    rows.map((row) => ({
      id: row.id,
      contentType,
      title: truncatePromotionLabel(row.text || untitled),
      subtitle: placeLine(row.city_key),
      cityKey: row.city_key,
      createdAt: row.created_at,
      isWorldCupRelated:
        row.match_id !== null ||
        trimToLowerCase(readString(readRecord(row.metadata).category)).includes('world_cup'),
    })),
  );
}

export const fetchPromotableContentByType = neverThrowing(
  { feature: 'create', message: 'promotable_content_read_failed' },
  async (
    type: PromotableContentType,
    { isReload = false } = {},
  ): Promise<BackendResult<readonly PromotableItem[]>> => {
    const read = await beginMemberRead({ feature: 'create', action: `fetchPromotable:${type}` });
    if (!read.ok) return read;
    const { userId, account, fail } = read.data;
    if (!isReload && isPromotableContentCacheFresh(userId, type))
      return createBackendSuccess(readPromotableContentCache(userId, type));

    const items =
      type === 'event'
        ? await fetchPromotableEvents(read.data)
        : type === 'live_session'
          ? await fetchPromotableLiveSessions(read.data)
          : await fetchPromotableSocial(read.data, type);
    if (!account.isCurrent()) return fail.accountChanged();
    if (items.ok) writePromotableContentCache(userId, type, items.data);
    return items;
  },
);
