import type { PostgrestSingleResponse } from '@supabase/supabase-js';

import { getSupabaseSafe } from '@/core/backend/client';
import { createFailures } from '@/core/backend/failures';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead, beginWrite, type MemberOperation } from '@/core/backend/operation';
import { findRefusal } from '@/core/backend/refusals';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { firstNonBlank, trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { readOneOf } from '@/core/values/read';
import { isCrewName } from '@/domain/messages/crewName';
import type { ProfileCard } from '@/domain/messages/dmMessage';
import { isCrewMessagingEnabled } from '@/services/event-room/chatState';

import { fetchProfilesByIds } from './messageReads';

export type CrewInvite = {
  id: string;
  conversationId: string;
  invitedBy: string;
  crewName: string;
  inviterName: string;
};

export type MeetupJoinStatus = 'pending' | 'approved' | 'declined';
/** Without a name when the requester has no public card. */
export type MeetupJoinRequest = { id: string; requesterId: string; name: string | null };

export type CrewMember = { userId: string; name: string | null; avatarUrl: string | null; isAdmin: boolean };

export type CrewDetails = {
  name: string | null;
  /** The plan whose meetup this is. A crew has none. */
  planId: string | null;
  isMuted: boolean;
  /** Those who joined first come first. */
  members: CrewMember[];
};

const label = { feature: 'crews', action: 'crews' };
const fail = createFailures(label);
const REFUSALS = {
  blocked_by_policy: 'outcomes.wordsRefused',
  group_full: 'outcomes.crewFull',
  invite_refused: 'outcomes.crewInviteRefused',
} as const;
const REFUSED = /not_allowed|blocked|admin_required|not_a_group_member|invite_not_pending/i;

type Query<Answer> = (operation: MemberOperation) => PromiseLike<PostgrestSingleResponse<Answer>>;

/** The input is judged first, and then whether this build has crews at all. */
async function ask<Answer>(
  begin: typeof beginWrite,
  isValid: boolean,
  query: Query<Answer>,
): Promise<BackendResult<Answer>> {
  if (isValid && !isCrewMessagingEnabled()) {
    return fail.withCode('SCHEMA_UNAVAILABLE', 'crew_feature_disabled');
  }
  return askOfGroup(begin, isValid, query);
}

/** Any build shows the chats of a member's groups, so they can leave, mute and tend those in any build too. */
async function askOfGroup<Answer>(
  begin: typeof beginWrite,
  isValid: boolean,
  query: Query<Answer>,
): Promise<BackendResult<Answer>> {
  if (!isValid) return fail.invalid('invalid_crew_input', { recoverable: false });
  const operation = await begin({ ...label, kind: 'dm' });
  if (!operation.ok) return operation;

  const { data, error } = await query(operation.data);
  if (!operation.data.account.isCurrent()) return operation.data.fail.accountChanged();
  if (!error) return createBackendSuccess(data);
  const refusal = findRefusal(REFUSALS, error);
  if (refusal) return fail.invalid(refusal[0], { recoverable: false, userMessage: refusal[1] });
  if (error.code === '42501' || REFUSED.test(error.message)) {
    return fail.withCode('RLS_DENIED', error.message, {
      recoverable: false,
      userMessage: 'outcomes.crewNotPermitted',
      cause: error,
    });
  }
  return operation.data.fail.fromDatabase(
    error,
    begin === beginWrite ? { userMessage: 'outcomes.crewUpdateFailed' } : {},
  );
}

const guarded = <Args extends unknown[], Data>(service: (...args: Args) => Promise<BackendResult<Data>>) =>
  neverThrowing({ feature: 'crews', message: 'crew_rpc_failed', code: 'NETWORK_ERROR' }, service);

async function readCards(userIds: string[]): Promise<ReadonlyMap<string, ProfileCard>> {
  const client = getSupabaseSafe();
  return client ? fetchProfilesByIds(client, userIds) : new Map<string, ProfileCard>();
}

const nameOf = (card: ProfileCard | undefined) => firstNonBlank(card?.display_name, card?.username);

/** Answers the new crew's conversation. Creating again under one `crewId` answers the crew that is there already. */
export const createCrew = guarded((name: string, crewId?: string) =>
  ask(beginWrite, isCrewName(name), ({ client }) =>
    client.rpc('create_crew', { p_name: name.trim(), p_crew_id: crewId }),
  ),
);

export const inviteCrewMember = guarded((conversationId: string, userId: string) =>
  ask(beginWrite, isUuid(conversationId) && isUuid(userId), ({ client }) =>
    client.rpc('invite_crew_member', { p_conversation_id: conversationId, p_user_id: userId }),
  ),
);

/** Answers the crew that was joined, or null after a refusal. */
export const respondCrewInvite = guarded((inviteId: string, accept: boolean) =>
  ask<string | null>(beginWrite, isUuid(inviteId), ({ client }) =>
    client.rpc('respond_crew_invite', { p_invite_id: inviteId, p_accept: accept }),
  ),
);

/** Admins do this to others. To leave, a member removes themselves. */
export const manageCrewMember = guarded(
  (conversationId: string, userId: string, action: 'promote' | 'demote' | 'remove') =>
    askOfGroup(beginWrite, isUuid(conversationId) && isUuid(userId), ({ client }) =>
      client.rpc('manage_crew_member', {
        p_conversation_id: conversationId,
        p_user_id: userId,
        p_action: action,
      }),
    ),
);

export const setGroupMuted = guarded((conversationId: string, muted: boolean) =>
  askOfGroup(beginWrite, isUuid(conversationId), ({ client }) =>
    client.rpc('set_group_muted', { p_conversation_id: conversationId, p_muted: muted }),
  ),
);

export const listPendingCrewInvites = guarded(async (): Promise<BackendResult<CrewInvite[]>> => {
  const result = await ask(beginMemberRead, true, ({ client }) => client.rpc('list_my_crew_invites'));
  if (!result.ok) return result;
  return createBackendSuccess(
    result.data.map((row) => ({
      id: row.id,
      conversationId: row.conversation_id,
      invitedBy: row.invited_by,
      crewName: trimToNull(row.group_name) ?? 'Crew',
      inviterName: trimToNull(row.inviter_name) ?? 'A member',
    })),
  );
});

/** A crew or a meetup's chat, to one of its members. */
export const fetchCrew = guarded(async (conversationId: string): Promise<BackendResult<CrewDetails>> => {
  const [group, muted] = await Promise.all([
    askOfGroup(beginMemberRead, isUuid(conversationId), ({ client }) =>
      client
        .from('dm_conversations')
        .select('group_name, meetup_plan_id, members:dm_conversation_participants(user_id, role)')
        .eq('id', conversationId)
        .neq('kind', 'direct')
        .order('joined_at', { referencedTable: 'members' })
        .maybeSingle(),
    ),
    askOfGroup(beginMemberRead, isUuid(conversationId), ({ client }) =>
      client.rpc('is_group_muted', { p_conversation_id: conversationId }),
    ),
  ]);
  if (!group.ok) return group;
  if (!muted.ok) return muted;
  if (!group.data) return fail.notFound('crew_not_found', { recoverable: false });

  const { group_name: name, meetup_plan_id: planId, members } = group.data;
  const cards = await readCards(members.map((member) => member.user_id));
  return createBackendSuccess({
    name,
    planId,
    isMuted: muted.data,
    members: members.map(({ user_id: userId, role }) => {
      const card = cards.get(userId);
      return { userId, name: nameOf(card), avatarUrl: card?.avatar_url ?? null, isAdmin: role === 'admin' };
    }),
  });
});

/** The chat's conversation. Only the plan's author creates it. */
export const openMeetupChat = guarded((planId: string) =>
  ask(beginWrite, isUuid(planId), ({ client }) => client.rpc('open_meetup_chat', { p_plan_id: planId })),
);

export const requestMeetupJoin = guarded((planId: string) =>
  ask(beginWrite, isUuid(planId), ({ client }) => client.rpc('request_meetup_join', { p_plan_id: planId })),
);

export const decideMeetupJoin = guarded((planId: string, requesterId: string, approve: boolean) =>
  ask(beginWrite, isUuid(planId) && isUuid(requesterId), ({ client }) =>
    client.rpc('decide_meetup_join', {
      p_plan_id: planId,
      p_requester_id: requesterId,
      p_approve: approve,
    }),
  ),
);

export const leaveMeetupChat = guarded((planId: string) =>
  askOfGroup(beginWrite, isUuid(planId), ({ client }) =>
    client.rpc('leave_meetup_chat', { p_plan_id: planId }),
  ),
);

export const removeMeetupChatMember = guarded((planId: string, userId: string) =>
  askOfGroup(beginWrite, isUuid(planId) && isUuid(userId), ({ client }) =>
    client.rpc('remove_meetup_chat_member', { p_plan_id: planId, p_user_id: userId }),
  ),
);

/** Makes a crew of the meetup, and invites everyone in its chat, once for each `crewId`. */
export const offerMeetupCrew = guarded((planId: string, groupName: string, crewId?: string) =>
  ask(beginWrite, isUuid(planId) && isCrewName(groupName), ({ client }) =>
    client.rpc('offer_meetup_crew', {
      p_plan_id: planId,
      p_group_name: groupName.trim(),
      p_crew_id: crewId,
    }),
  ),
);

/** Those who wait for the plan's author, newest first. */
export const listMeetupJoinRequests = guarded(
  async (planId: string): Promise<BackendResult<MeetupJoinRequest[]>> => {
    const result = await ask(beginMemberRead, isUuid(planId), ({ client }) =>
      client
        .from('dm_meetup_join_requests')
        .select('id, requester_id')
        .match({ plan_id: planId, status: 'pending' })
        .order('created_at', { ascending: false })
        .limit(100),
    );
    if (!result.ok) return result;
    const cards = await readCards(result.data.map((row) => row.requester_id));
    return createBackendSuccess(
      result.data.map(({ id, requester_id: requesterId }) => ({
        id,
        requesterId,
        name: nameOf(cards.get(requesterId)),
      })),
    );
  },
);

/** Null unless the viewer is in the chat. */
export const findMeetupChat = guarded(async (planId: string): Promise<BackendResult<string | null>> => {
  const result = await ask(beginMemberRead, isUuid(planId), ({ client }) =>
    client.from('dm_conversations').select('id').eq('meetup_plan_id', planId).maybeSingle(),
  );
  return result.ok ? createBackendSuccess(result.data?.id ?? null) : result;
});

export const getMyMeetupJoinStatus = guarded(
  async (planId: string): Promise<BackendResult<MeetupJoinStatus | null>> => {
    const result = await ask(beginMemberRead, isUuid(planId), ({ client, userId }) =>
      client
        .from('dm_meetup_join_requests')
        .select('status')
        .match({ plan_id: planId, requester_id: userId })
        .maybeSingle(),
    );
    if (!result.ok) return result;
    return createBackendSuccess(readOneOf(result.data?.status, ['pending', 'approved', 'declined']));
  },
);
