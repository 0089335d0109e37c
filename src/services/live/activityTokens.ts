import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { getBuildInfo } from '@/core/build/buildInfo';
import { trimToNull, trimToUndefined } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';

type ApnsEnvironment = 'production' | 'sandbox';
type Registered = BackendResult<{ tokenId: string }>;
type Deactivated = BackendResult<{ deactivated: true }>;

const begin = (action: string) => beginWrite({ feature: 'live_activity', action, kind: 'notification' });

/** Names the lock-screen card of a match, so that the backend can keep it current. */
export const registerLiveActivityPushToken = neverThrowing(
  { feature: 'live_activity', message: 'live_activity_token_upsert_failed' },
  async (
    pushToken: string,
    matchId: string,
    activityId: string,
    apnsEnvironment: ApnsEnvironment = 'production',
  ): Promise<Registered> => {
    const write = await begin('upsert_live_activity_push_token');
    if (!write.ok) return write;

    const { client, fail } = write.data;
    const [token, match, activity] = [pushToken, matchId, activityId].map(trimToNull);
    if (!token || !match || !activity) return fail.invalid('live_activity_token_payload_invalid');
    const { data, error } = await client.rpc('upsert_live_activity_push_token', {
      p_match_id: match,
      p_activity_id: activity,
      p_push_token: token,
      p_apns_environment: apnsEnvironment,
      p_app_version: getBuildInfo().version,
    });
    return error ? fail.fromDatabase(error) : createBackendSuccess({ tokenId: data });
  },
);

/** Without an activity, all cards of the match. */
export const deactivateLiveActivityPushToken = neverThrowing(
  { feature: 'live_activity', message: 'live_activity_token_deactivate_failed' },
  async (matchId: string, activityId?: string): Promise<Deactivated> => {
    const write = await begin('deactivate_live_activity_push_token');
    if (!write.ok) return write;
    const { error } = await write.data.client.rpc('deactivate_live_activity_push_token', {
      p_match_id: matchId.trim(),
      p_activity_id: trimToUndefined(activityId),
    });
    return error ? write.data.fail.fromDatabase(error) : createBackendSuccess({ deactivated: true });
  },
);

/** Names the lock-screen card of the member's own broadcast. */
export const registerCreatorLiveActivityPushToken = neverThrowing(
  { feature: 'live_activity', message: 'creator_live_activity_token_upsert_failed' },
  async (
    liveSessionId: string,
    activityId: string,
    pushToken: string,
    apnsEnvironment: ApnsEnvironment = 'production',
  ): Promise<Registered> => {
    const write = await begin('upsert_creator_live_activity_push_token');
    if (!write.ok) return write;

    const { client, fail } = write.data;
    const [token, activity] = [pushToken, activityId].map(trimToNull);
    if (!isUuid(liveSessionId) || !token || !activity)
      return fail.invalid('creator_live_activity_token_payload_invalid');
    const { data, error } = await client.rpc('upsert_creator_live_activity_push_token', {
      p_live_session_id: liveSessionId,
      p_activity_id: activity,
      p_push_token: token,
      p_apns_environment: apnsEnvironment,
      p_app_version: getBuildInfo().version,
    });
    return error ? fail.fromDatabase(error) : createBackendSuccess({ tokenId: data });
  },
);

export const deactivateCreatorLiveActivityPushToken = neverThrowing(
  { feature: 'live_activity', message: 'creator_live_activity_token_deactivate_failed' },
  async (liveSessionId: string): Promise<Deactivated> => {
    const write = await begin('deactivate_creator_live_activity_push_token');
    if (!write.ok) return write;
    const { error } = await write.data.client.rpc('deactivate_creator_live_activity_push_token', {
      p_live_session_id: liveSessionId.trim(),
    });
    return error ? write.data.fail.fromDatabase(error) : createBackendSuccess({ deactivated: true });
  },
);
