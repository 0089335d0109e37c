import { BRAND_MEMBER_FALLBACK } from '@i18n/copy/brand';

import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { collapseWhitespace, trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { uniqueBy } from '@/core/values/lists';
import { clamp } from '@/core/values/numbers';
import type { InvitePerson } from '@/domain/event-detail/inviteCandidates';
import type { PendingEventInvite } from '@/domain/notifications/pendingInvites';
import { fetchProfileAvatarSummariesByIds } from '@/services/profile/avatarSummaries';

export type EventInviteeSummary = Omit<InvitePerson, 'userId'> & { inviteeId: string; status: string };

const NEWEST_FIRST = { ascending: false };
const MIN_SEARCH_LENGTH = 2;

const begin = (action: string) => beginMemberRead({ feature: 'eventInvites', action });

export async function fetchPendingEventInvitesForUser(): Promise<BackendResult<PendingEventInvite[]>> {
  const read = await begin('fetchPending');
  if (!read.ok) return read;

  const { client, fail } = read.data;
  const { data, error } = await client
    .rpc('get_pending_event_invites')
    .select('id, event_id, inviter_id, created_at, watch_events(title)');
  if (error) return fail.fromDatabase(error, { sourceStatus: 'fallback' });

  const inviters = await fetchProfileAvatarSummariesByIds(data.map((row) => row.inviter_id));
  return createBackendSuccess(
    data.map((row) => {
      const inviter = inviters.get(row.inviter_id);
      return {
        id: row.id,
        eventId: row.event_id,
        inviterId: row.inviter_id,
        eventTitle: row.watch_events?.title ?? '',
        inviterName: inviter?.displayName ?? inviter?.username,
        inviterAvatar: inviter?.avatarUrl,
        createdAt: row.created_at,
      };
    }),
  );
}

async function fetchInvitees(query: {
  eventId?: string;
  rows: number;
  people: number;
}): Promise<BackendResult<EventInviteeSummary[]>> {
  const read = await begin('fetchInvitees');
  if (!read.ok) return read;

  const { client, userId, fail } = read.data;
  const sent = client.from('event_invites').select('invitee_id, status').eq('inviter_id', userId);
  const wanted = query.eventId
    ? sent.eq('event_id', query.eventId).in('status', ['pending', 'accepted'])
    : sent;
  const { data, error } = await wanted.order('created_at', NEWEST_FIRST).limit(query.rows);
  if (error) return fail.fromDatabase(error, { sourceStatus: 'fallback' });

  const invites = uniqueBy(data, (row) => row.invitee_id).slice(0, query.people);
  const profiles = await fetchProfileAvatarSummariesByIds(invites.map((row) => row.invitee_id));
  return createBackendSuccess(
    invites.map(({ invitee_id, status }) => {
      const { displayName, username = null, avatarUrl = null } = profiles.get(invitee_id) ?? {};
      return {
        inviteeId: invitee_id,
        status,
        displayName: displayName ?? username ?? BRAND_MEMBER_FALLBACK,
        username,
        avatarUrl,
      };
    }),
  );
}

export async function fetchEventInviteesForInviter(
  eventId: string,
): Promise<BackendResult<EventInviteeSummary[]>> {
  return isUuid(eventId)
    ? fetchInvitees({ eventId, rows: 100, people: 100 })
    : createBackendSuccess([], 'fallback');
}

export function fetchPreviouslyInvitedProfilesForInviter(people = 30) {
  return fetchInvitees({ rows: clamp(people * 3, 1, 150), people });
}

export async function searchProfilesForEventInvite(
  query: string,
  limit = 20,
): Promise<BackendResult<InvitePerson[]>> {
  if (query.trim().length < MIN_SEARCH_LENGTH) return createBackendSuccess([], 'fallback');
  const read = await begin('searchProfiles');
  if (!read.ok) return read;

  const { client, fail } = read.data;
  const { data, error } = await client.rpc('search_profiles_for_event_invite', {
    p_query: collapseWhitespace(query),
    p_limit: limit,
  });
  if (error)
    return fail.fromDatabase(error, { sourceStatus: 'fallback', unreachable: 'profile_search_failed' });
  return createBackendSuccess(
    data.map((row) => ({
      userId: row.id,
      displayName: trimToNull(row.display_name) ?? BRAND_MEMBER_FALLBACK,
      username: trimToNull(row.username),
      avatarUrl: trimToNull(row.avatar_url),
      isVerified: row.is_verified,
    })),
  );
}
