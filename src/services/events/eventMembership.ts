import { createInFlight } from '@/core/async/inFlight';
import { getSupabaseSafe, type BackendClient } from '@/core/backend/client';
import { readWholeList } from '@/core/backend/wholeList';
import { getAuthAccountGeneration } from '@/core/session/sessionStore';
import { isUuid } from '@/core/text/uuid';
import { nowIso } from '@/core/time/instants';
import { readRecord, readString } from '@/core/values/read';
import { mapWatchEventRowToEvent } from '@/domain/events/mapping/minimalEvent';
import {
  buildUserEventMembership,
  EMPTY_USER_EVENT_MEMBERSHIP,
  type UserEventMembership,
} from '@/domain/events/social/eventMembership';
import { resolveDiscoveryLocationScope } from '@/domain/geography/scope/discoveryLocationScope';
import type { FollowSubject } from '@/domain/social/followItem';
import { eventMatchesFollow } from '@/domain/social/followMatching';

import { applyCityKeys } from '../discovery/events/eventCardQueries';
import { isCurrentMembershipSession } from './memberScope';

export type MembershipQuery = { userId: string; follows: readonly FollowSubject[]; cityName?: string | null };
type MembershipReadOperation = 'saved' | 'rsvp' | 'hosted' | 'followed';

const HOSTED_LIMIT = 80;
const FOLLOWED_CANDIDATE_LIMIT = 60;

const reads = createInFlight<UserEventMembership>();

class MembershipReadError extends Error {
  readonly membershipReadOperation: MembershipReadOperation;
  readonly code?: string;
  readonly details?: string;
  readonly hint?: string;

  constructor(operation: MembershipReadOperation, cause: unknown) {
    const { message, code, details, hint } = readRecord(cause);
    super(readString(message) ?? readString(cause) ?? 'membership_read_failed');
    this.membershipReadOperation = operation;
    this.code = readString(code) ?? undefined;
    this.details = readString(details) ?? undefined;
    this.hint = readString(hint) ?? undefined;
  }
}

export function membershipReadOperationFromError(error: unknown): MembershipReadOperation | null {
  return error instanceof MembershipReadError ? error.membershipReadOperation : null;
}

async function fetchFollowedEventIds(
  client: BackendClient,
  { follows, cityName }: MembershipQuery,
): Promise<string[]> {
  if (follows.length === 0) return [];

  const city = cityName?.trim();
  const cityKeys = city ? resolveDiscoveryLocationScope({ cityName: city }).queryCityKeys : [];
  const columns = 'id, title, starts_at, venue_name, watch_place_id, city_name';
  const upcoming = client
    .from('watch_events')
    .select(columns)
    .eq('is_listed', true)
    .gte('starts_at', nowIso())
    .order('starts_at')
    .limit(FOLLOWED_CANDIDATE_LIMIT);
  const { data, error } = await (city && cityKeys.length === 0
    ? client.rpc('get_next_events_in_city', { p_city_name: city }).select(columns)
    : applyCityKeys(upcoming, cityKeys));
  if (error) throw new MembershipReadError('followed', error);
  return data
    .flatMap((row) => mapWatchEventRowToEvent(row) ?? [])
    .filter((event) => follows.some((follow) => eventMatchesFollow(event, follow)))
    .map((event) => event.id);
}

async function readMembership(client: BackendClient, query: MembershipQuery): Promise<UserEventMembership> {
  const [saved, rsvp, hosted, followedEventIds] = await Promise.all([
    readWholeList((from, to) =>
      client
        .from('event_saves')
        .select('event_id')
        .eq('user_id', query.userId)
        .order('event_id')
        .range(from, to),
    ),
    readWholeList((from, to) =>
      client
        .from('event_rsvps')
        .select('event_id')
        .eq('user_id', query.userId)
        .in('status', ['going', 'maybe'])
        .order('event_id')
        .range(from, to),
    ),
    client
      .from('watch_events')
      .select('id')
      .eq('created_by', query.userId)
      .order('starts_at', { ascending: false })
      .limit(HOSTED_LIMIT),
    fetchFollowedEventIds(client, query),
  ]);
  if (saved.error) throw new MembershipReadError('saved', saved.error);
  if (rsvp.error) throw new MembershipReadError('rsvp', rsvp.error);
  if (hosted.error) throw new MembershipReadError('hosted', hosted.error);

  return buildUserEventMembership({
    savedEventIds: saved.data.map((row) => row.event_id),
    rsvpEventIds: rsvp.data.map((row) => row.event_id),
    hostedEventIds: hosted.data.map((row) => row.id),
    followedEventIds,
  });
}

export function buildMembershipKey(
  { userId, cityName, follows }: MembershipQuery,
  generation: number,
): string {
  const subjects = follows.map((follow) =>
    JSON.stringify([follow.subjectType, follow.subjectKey, follow.displayName]),
  );
  return JSON.stringify([userId, generation, cityName ?? null, subjects.sort()]);
}

export async function fetchUserEventMembership(query: MembershipQuery): Promise<UserEventMembership> {
  const client = getSupabaseSafe();
  if (!client || !isUuid(query.userId)) return EMPTY_USER_EVENT_MEMBERSHIP;

  const generation = getAuthAccountGeneration();
  const requireScope = () => {
    if (!isCurrentMembershipSession(query.userId, generation))
      throw new Error('membership_session_scope_changed');
  };

  requireScope();
  const membership = await reads.run(buildMembershipKey(query, generation), () =>
    readMembership(client, query),
  );
  requireScope();
  return membership;
}
