import { createClientMutationId } from '@/core/backend/mutationId';
import { beginMemberRead, beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { isUuid } from '@/core/text/uuid';
import { readOneOf } from '@/core/values/read';
import { isCrewName } from '@/domain/messages/crewName';

import { manageCrewMember } from './crews';
import { sendCrewRequest, sendGroupRequest, groupService, nameOnCard, readGroupCards } from './groupRequests';

export type MeetupJoinStatus = 'pending' | 'approved' | 'declined';
export type MeetupJoinRequest = { id: string; requesterId: string; name: string | null };

/** Returns the chat's id to its members. If there is no chat yet, only the plan's author can create it. */
export const openMeetupChat = groupService((planId: string) =>
  sendCrewRequest(beginWrite, isUuid(planId), ({ client }) =>
    withTransientRetry(() => client.rpc('open_meetup_chat', { p_plan_id: planId })),
  ),
);

export const requestMeetupJoin = groupService((planId: string) =>
  sendCrewRequest(beginWrite, isUuid(planId), ({ client }) =>
    client.rpc('request_meetup_join', { p_plan_id: planId }),
  ),
);

export const decideMeetupJoin = groupService((planId: string, requesterId: string, approve: boolean) =>
  sendCrewRequest(beginWrite, isUuid(planId) && isUuid(requesterId), ({ client }) =>
    client.rpc('decide_meetup_join', {
      p_plan_id: planId,
      p_requester_id: requesterId,
      p_approve: approve,
    }),
  ),
);

export const leaveMeetupChat = groupService((planId: string) =>
  sendGroupRequest(beginWrite, isUuid(planId), ({ client }) =>
    client.rpc('leave_meetup_chat', { p_plan_id: planId }),
  ),
);

/**
 * Leaves a crew or a meetup's chat. The plan may have been deleted after the device read its id. Then the chat can only
 * be found by its own id.
 */
export async function leaveGroup(
  conversationId: string,
  { planId, userId }: { planId?: string | null; userId: string },
): Promise<BackendResult<boolean>> {
  const left = planId ? await leaveMeetupChat(planId) : null;
  return left && (!left.ok || left.data) ? left : manageCrewMember(conversationId, userId, 'remove');
}

export const removeMeetupChatMember = groupService((planId: string, userId: string) =>
  sendGroupRequest(beginWrite, isUuid(planId) && isUuid(userId), ({ client }) =>
    client.rpc('remove_meetup_chat_member', { p_plan_id: planId, p_user_id: userId }),
  ),
);

/** Creates a crew and invites the people in the meetup's chat. A repeated call with the same `crewId` has no effect. */
export const offerMeetupCrew = groupService(
  (planId: string, groupName: string | null, crewId: string = createClientMutationId()) =>
    sendCrewRequest(
      beginWrite,
      isUuid(planId) && (groupName === null || isCrewName(groupName)),
      ({ client }) =>
        withTransientRetry(() =>
          client.rpc('offer_meetup_crew', {
            p_plan_id: planId,
            p_group_name: groupName?.trim(),
            p_crew_id: crewId,
          }),
        ),
    ),
);

export const listMeetupJoinRequests = groupService(
  async (planId: string): Promise<BackendResult<MeetupJoinRequest[]>> => {
    const result = await sendCrewRequest(beginMemberRead, isUuid(planId), ({ client }) =>
      client
        .from('dm_meetup_join_requests')
        .select('id, requester_id')
        .match({ plan_id: planId, status: 'pending' })
        .order('created_at', { ascending: false })
        .limit(100),
    );
    if (!result.ok) return result;
    const cards = await readGroupCards(result.data.map((row) => row.requester_id));
    return createBackendSuccess(
      result.data.map(({ id, requester_id: requesterId }) => ({
        id,
        requesterId,
        name: nameOnCard(cards.get(requesterId)),
      })),
    );
  },
);

/** Null if there is no chat, or the viewer isn't in it. */
export const findMeetupChat = groupService(async (planId: string): Promise<BackendResult<string | null>> => {
  const result = await sendCrewRequest(beginMemberRead, isUuid(planId), ({ client }) =>
    client.from('dm_conversations').select('id').eq('meetup_plan_id', planId).maybeSingle(),
  );
  return result.ok ? createBackendSuccess(result.data?.id ?? null) : result;
});

export const getMyMeetupJoinStatus = groupService(
  async (planId: string): Promise<BackendResult<MeetupJoinStatus | null>> => {
    const result = await sendCrewRequest(beginMemberRead, isUuid(planId), ({ client, userId }) =>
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
