import { BRAND_MEMBER_FALLBACK } from '@i18n/copy/brand';

import { getSupabaseSafe, isSupabaseConfigured, type BackendClient } from '@/core/backend/client';
import { isMissingSchemaError, isPermissionError } from '@/core/backend/databaseErrors';
import { createFailures } from '@/core/backend/failures';
import { createBackendSuccess, type BackendResult } from '@/core/backend/result';
import { isCurrentSessionOwner } from '@/core/session/account';
import { isUuid } from '@/core/text/uuid';
import type { EventAttendee } from '@/domain/events/social/eventAttendee';
import type { RsvpIntent } from '@/domain/events/social/rsvp';
import { readProfileCards } from '@/services/profile/profileCards';

type Attendance = Pick<EventAttendee, 'userId' | 'status' | 'companionCount' | 'expiresAt'>;

const LISTED_PEOPLE_LIMIT = 100;
const SHOWN_VISIBILITIES = ['public', 'event_only'];

const fail = createFailures({ feature: 'events', action: 'fetchAttendees' });

async function withProfileCards(client: BackendClient, people: Attendance[]): Promise<EventAttendee[]> {
  if (people.length === 0) return [];
  const { data } = await readProfileCards(
    client,
    people.map((person) => person.userId),
  );
  const cards = new Map(data.map((card) => [card.id, card]));

  return people.map((person) => {
    const card = cards.get(person.userId);
    return {
      ...person,
      displayName: card?.display_name?.trim() || card?.username || BRAND_MEMBER_FALLBACK,
      username: card?.username ?? null,
      avatarUrl: card?.avatar_url ?? null,
      isVerified: card?.is_verified === true,
    };
  });
}

async function listPeople(
  eventId: string,
  thrownMessage: string,
  read: (client: BackendClient) => Promise<BackendResult<Attendance[]>>,
): Promise<BackendResult<EventAttendee[]>> {
  if (!isSupabaseConfigured() || !isUuid(eventId)) return createBackendSuccess([], 'fallback');
  const client = getSupabaseSafe();
  if (!client) return fail.withCode('ENV_MISSING', 'supabase_client_missing');

  try {
    const people = await read(client);
    return people.ok ? createBackendSuccess(await withProfileCards(client, people.data)) : people;
  } catch (cause) {
    return fail.withCode('NETWORK_ERROR', thrownMessage, { sourceStatus: 'fallback', cause });
  }
}

export function fetchEventAttendees(
  eventId: string,
  status: RsvpIntent = 'going',
): Promise<BackendResult<EventAttendee[]>> {
  return listPeople(eventId, 'event_attendees_failed', async (client) => {
    const { data, error } = await client
      .from('event_rsvps')
      .select('user_id, plus_one_count')
      .match({ event_id: eventId, status })
      .in('approval_status', ['approved', 'auto_approved'])
      .in('visibility', SHOWN_VISIBILITIES)
      .order('created_at', { ascending: false })
      .limit(LISTED_PEOPLE_LIMIT);
    if (error)
      return fail.withCode('SUPABASE_ERROR', error.message, { sourceStatus: 'fallback', cause: error });
    return createBackendSuccess(
      data.map((row) => ({ userId: row.user_id, status, companionCount: row.plus_one_count })),
    );
  });
}

export function fetchActiveEventCheckins(eventId: string): Promise<BackendResult<EventAttendee[]>> {
  return listPeople(eventId, 'event_checkins_failed', async (client) => {
    const { data, error } = await client.rpc('get_people_here_now', { p_event_id: eventId });
    if (!error) {
      return createBackendSuccess(
        data.map((row): Attendance => ({ userId: row.user_id, status: 'here', expiresAt: row.expires_at })),
      );
    }

    const options = {
      cause: error,
      recoverable: true,
      userMessage: 'outcomes.hereNowUnverified',
    } as const;
    if (isMissingSchemaError(error)) return fail.withCode('SCHEMA_UNAVAILABLE', error.message, options);
    const code = isPermissionError(error) ? 'RLS_DENIED' : 'SUPABASE_ERROR';
    return fail.withCode(code, error.message, { ...options, sourceStatus: 'fallback' });
  });
}

export async function fetchPromoterReferralCount(eventId: string, promoterUserId: string): Promise<number> {
  const client = getSupabaseSafe();
  if (!client || !isUuid(eventId) || !isCurrentSessionOwner(promoterUserId)) return 0;

  return client.rpc('get_my_referral_count', { p_event_id: eventId }).then(
    ({ data }) => data ?? 0,
    () => 0,
  );
}
