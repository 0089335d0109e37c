import type { TranslationKey } from '@i18n/translationKey';

import { createFailures } from '@/core/backend/failures';
import { beginWrite } from '@/core/backend/operation';
import { type BackendErrorResult, type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { invalidateLiveSceneCaches } from '@/core/cache/invalidation';
import { captureError } from '@/core/telemetry/captureError';
import { trimToEmpty, trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { SECOND_MS } from '@/core/time/durations';
import { nowIso } from '@/core/time/instants';
import { isGoLiveAvailable, mapLiveSessionRow, type PulseLiveSession } from '@/domain/live/liveSession';
import { LIVE_SESSION_AUTO_END_CANDIDATE_MS } from '@/domain/live/staleSessions';
import { isChatPolicyBlockedError } from '@/domain/messages/chatPolicy';
import { invalidatePromotableContent } from '@/services/create/promotableContent';
import { beginPublicationAttempt, type PublicationAttempt } from '@/services/pulse/content/publications';

import { createPulseActivityForLiveSession } from './liveActivity';
import { readOwnSession } from './liveSessionOwner';

type Links = {
  eventId?: string | null;
  placeId?: string | null;
  matchId?: string | null;
  teamId?: string | null;
  countryCode?: string | null;
};

export type LiveVisibility = 'public' | 'followers' | 'private';

export type StartLiveSessionInput = Links & {
  title: string;
  caption?: string;
  cityKey: string;
  visibility?: LiveVisibility;
};

/**
 * An undefined or blank field keeps its stored value, but a blank caption removes the stored caption. Null removes a
 * link, for example to an event.
 */
export type LiveSessionDetailsUpdate = Links & {
  sessionId: string;
  title?: string;
  caption?: string;
  cityKey?: string;
  visibility?: LiveVisibility;
};

const CAPTION_MAX_LENGTH = 500;
const FINAL = { sourceStatus: 'fallback', recoverable: false } as const;
const labelOf = (action: string) => ({ feature: 'pulse_live', action });
const fail = createFailures(labelOf('write_session'), 'write');

const toCaption = (text: string) => trimToNull(text.trim().slice(0, CAPTION_MAX_LENGTH));

function findMalformedLink({ eventId, placeId, matchId }: Links) {
  const links = Object.entries({ event_id: eventId, place_id: placeId, match_id: matchId });
  const [malformed] = links.find(([, id]) => trimToNull(id) && !isUuid(id?.trim())) ?? [];
  return malformed && fail.invalid(`${malformed}_not_backend_uuid`, FINAL);
}

function toFailure(
  error: unknown,
  options: { unreachable: string; userMessage?: TranslationKey },
): BackendErrorResult {
  return isChatPolicyBlockedError(error)
    ? fail.invalid('blocked_by_policy', { ...FINAL, cause: error, userMessage: 'outcomes.wordsRefused' })
    : fail.fromDatabase(error, { sourceStatus: 'fallback', ...options });
}

/**
 * Lists the member as live, but doesn't start the broadcast. If the attempt is withdrawn before the request arrives,
 * nothing is listed.
 */
export async function startPulseLiveSession(
  input: StartLiveSessionInput,
  { publicationId, attempt }: PublicationAttempt = beginPublicationAttempt(),
): Promise<BackendResult<{ session: PulseLiveSession }>> {
  if (!isGoLiveAvailable())
    return fail.withCode('FEATURE_UNAVAILABLE', 'go_live_unavailable', {
      recoverable: false,
      userMessage: 'outcomes.liveAvailableNot',
    });
  const title = input.title.trim();
  if (title.length < 3)
    return fail.invalid('live_session_title_required', {
      ...FINAL,
      userMessage: 'outcomes.liveAddTitle',
    });
  const cityKey = input.cityKey.trim();
  if (!cityKey)
    return fail.invalid('live_session_city_key_required', {
      ...FINAL,
      userMessage: 'outcomes.liveSelectCity',
    });
  const malformed = findMalformedLink(input);
  if (malformed) return malformed;
  const write = await beginWrite(labelOf('start_session'));
  if (!write.ok) return write;

  const { client, account } = write.data;
  const cleanup = await client.rpc('end_my_stale_pulse_live_sessions', {
    p_idle_seconds: LIVE_SESSION_AUTO_END_CANDIDATE_MS / SECOND_MS,
  });
  if (cleanup.error)
    captureError(cleanup.error, {
      feature: 'pulse_live',
      source: 'pulseLiveService.end_my_stale_pulse_live_sessions',
    });

  if (!account.isCurrent()) return fail.accountChanged();
  const session = {
    title,
    caption: toCaption(input.caption ?? ''),
    city_key: cityKey,
    event_id: trimToNull(input.eventId),
    place_id: trimToNull(input.placeId),
    match_id: trimToNull(input.matchId),
    team_id: trimToNull(input.teamId),
    country_code: trimToNull(input.countryCode),
    visibility: input.visibility ?? 'public',
  };
  const { data, error } = await withTransientRetry(() =>
    client.rpc('start_pulse_live_session', {
      p_publication_id: publicationId,
      p_attempt: attempt,
      p_session: session,
    }),
  );
  if (error)
    return toFailure(error, {
      unreachable: 'live_session_start_failed',
      userMessage: 'create.cameraComposer.liveStartConnectionError',
    });

  invalidatePromotableContent();
  return createBackendSuccess({ session: mapLiveSessionRow(data) });
}

export async function announceLiveSession(session: PulseLiveSession): Promise<void> {
  void createPulseActivityForLiveSession({ session, activityType: 'live_started' });
  if (session.visibility === 'private') return;
  const write = await beginWrite({ ...labelOf('notify_started'), expectedUserId: session.createdBy });
  if (write.ok) await write.data.client.rpc('notify_go_live_started', { p_session_id: session.id });
}

/**
 * If `sourceStatus` is "backend" and `session` is null, the session is no longer live. With any other `sourceStatus`,
 * this is unknown.
 */
export async function touchPulseLiveSessionHeartbeat(
  id: string,
): Promise<BackendResult<{ session: PulseLiveSession | null }>> {
  const write = isGoLiveAvailable() && isUuid(id) ? await beginWrite(labelOf('heartbeat')) : null;
  if (!write?.ok) return createBackendSuccess({ session: null }, 'disabled');

  const { client, userId } = write.data;
  const { data, error } = await client
    .from('pulse_live_sessions')
    .update({ last_heartbeat_at: nowIso() })
    .match({ id, created_by: userId, status: 'live' })
    .select('*')
    .maybeSingle();
  return error
    ? createBackendSuccess({ session: null }, 'fallback')
    : createBackendSuccess({ session: data && mapLiveSessionRow(data) });
}

const changeOf = (value: string | null | undefined) =>
  value === null ? null : (trimToNull(value) ?? undefined);

export async function updatePulseLiveSessionDetails(
  update: LiveSessionDetailsUpdate,
): Promise<BackendResult<{ session: PulseLiveSession }>> {
  const {
    sessionId: id,
    title,
    caption,
    cityKey,
    eventId,
    placeId,
    matchId,
    teamId,
    countryCode,
    visibility,
  } = update;
  if (!isGoLiveAvailable() || !isUuid(id)) return fail.invalid('live_session_id_invalid', FINAL);
  const malformed = findMalformedLink(update);
  if (malformed) return malformed;
  const write = await beginWrite(labelOf('update_session'));
  if (!write.ok) return write;

  const { client, userId } = write.data;
  const { data, error } = await client
    .from('pulse_live_sessions')
    .update({
      title: trimToEmpty(title) || undefined,
      caption: caption === undefined ? undefined : toCaption(caption),
      city_key: trimToEmpty(cityKey) || undefined,
      event_id: changeOf(eventId),
      place_id: changeOf(placeId),
      match_id: changeOf(matchId),
      team_id: changeOf(teamId),
      country_code: changeOf(countryCode),
      visibility,
      updated_at: nowIso(),
    })
    .match({ id, created_by: userId })
    .select('*')
    .maybeSingle();
  if (error) return toFailure(error, { unreachable: 'live_session_update_failed' });
  return data
    ? createBackendSuccess({ session: mapLiveSessionRow(data) })
    : readOwnSession(id, userId, 'outcomes.liveEditOwnOnly');
}

/** Also removes the session's clips. */
export async function removePulseLiveSession(id: string): Promise<BackendResult<{ sessionId: string }>> {
  if (!isGoLiveAvailable())
    return fail.withCode('FEATURE_UNAVAILABLE', 'go_live_unavailable', { recoverable: false });
  if (!isUuid(id)) return fail.invalid('live_session_id_invalid', FINAL);
  const write = await beginWrite(labelOf('delete_session'));
  if (!write.ok) return write;

  const { client, userId } = write.data;
  const own = await readOwnSession(id, userId, 'outcomes.liveDeleteOwnOnly');
  if (!own.ok) return own;
  const { error } = await client.rpc('remove_pulse_live_session', { p_session_id: id });
  if (error)
    return fail.fromDatabase(error, {
      unreachable: 'live_session_delete_failed',
      sourceStatus: 'fallback',
    });
  invalidatePromotableContent();
  return createBackendSuccess({ sessionId: id });
}

export async function deleteLiveScene(id: string): Promise<BackendResult<{ sessionId: string }>> {
  const removal = await removePulseLiveSession(id);
  if (removal.ok) invalidateLiveSceneCaches();
  return removal;
}
