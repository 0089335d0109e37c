import { createClientMutationId } from '@/core/backend/mutationId';
import { beginMemberRead, beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { isCrewName } from '@/domain/messages/crewName';

import {
  sendCrewRequest,
  sendGroupRequest,
  groupFailures,
  groupService,
  nameOnCard,
  readGroupCards,
} from './groupRequests';

export type CrewInvite = {
  id: string;
  conversationId: string;
  invitedBy: string;
  crewName: string | null;
  inviterName: string | null;
};

export type CrewMember = { userId: string; name: string | null; avatarUrl: string | null; isAdmin: boolean };

export type CrewDetails = {
  /** False for a meetup chat. */
  isCrew: boolean;
  name: string | null;
  /** The id of the plan that a meetup chat belongs to. Null for a crew, or if the plan no longer exists. */
  planId: string | null;
  isMuted: boolean;
  /** In the order in which they joined. */
  members: CrewMember[];
};

/**
 * A repeated call with the same `crewId` returns the existing crew. It also updates the name if nobody else was invited
 * yet.
 */
export const createCrew = groupService((name: string, crewId: string = createClientMutationId()) =>
  sendCrewRequest(beginWrite, isCrewName(name), ({ client }) =>
    withTransientRetry(() => client.rpc('create_crew', { p_name: name.trim(), p_crew_id: crewId })),
  ),
);

export const inviteCrewMember = groupService((conversationId: string, userId: string) =>
  sendCrewRequest(beginWrite, isUuid(conversationId) && isUuid(userId), ({ client }) =>
    client.rpc('invite_crew_member', { p_conversation_id: conversationId, p_user_id: userId }),
  ),
);

/** Returns the conversation of the joined crew, or null after declining. */
export const respondCrewInvite = groupService((inviteId: string, accept: boolean) =>
  sendCrewRequest<string | null>(beginWrite, isUuid(inviteId), ({ client }) =>
    client.rpc('respond_crew_invite', { p_invite_id: inviteId, p_accept: accept }),
  ),
);

/** Admins can promote, demote and remove other members. Members can remove themselves to leave. */
export const manageCrewMember = groupService(
  (conversationId: string, userId: string, action: 'promote' | 'demote' | 'remove') =>
    sendGroupRequest(beginWrite, isUuid(conversationId) && isUuid(userId), ({ client }) =>
      client.rpc('manage_crew_member', {
        p_conversation_id: conversationId,
        p_user_id: userId,
        p_action: action,
      }),
    ),
);

export const setGroupMuted = groupService((conversationId: string, muted: boolean) =>
  sendGroupRequest(beginWrite, isUuid(conversationId), ({ client }) =>
    client.rpc('set_group_muted', { p_conversation_id: conversationId, p_muted: muted }),
  ),
);

export const listPendingCrewInvites = groupService(async (): Promise<BackendResult<CrewInvite[]>> => {
  const result = await sendCrewRequest(beginMemberRead, true, ({ client }) =>
    client.rpc('list_my_crew_invites'),
  );
  if (!result.ok) return result;
  return createBackendSuccess(
    result.data.map((row) => ({
      id: row.id,
      conversationId: row.conversation_id,
      invitedBy: row.invited_by,
      crewName: trimToNull(row.group_name),
      inviterName: trimToNull(row.inviter_name),
    })),
  );
});

export const fetchCrew = groupService(async (conversationId: string): Promise<BackendResult<CrewDetails>> => {
  const [group, muted] = await Promise.all([
    sendGroupRequest(beginMemberRead, isUuid(conversationId), ({ client }) =>
      client
        .from('dm_conversations')
        .select('kind, group_name, meetup_plan_id, members:dm_conversation_participants(user_id, role)')
        .eq('id', conversationId)
        .neq('kind', 'direct')
        .order('joined_at', { referencedTable: 'members' })
        .maybeSingle(),
    ),
    sendGroupRequest(beginMemberRead, isUuid(conversationId), ({ client }) =>
      client.rpc('is_group_muted', { p_conversation_id: conversationId }),
    ),
  ]);
  if (!group.ok) return group;
  if (!muted.ok) return muted;
  if (!group.data) return groupFailures.notFound('crew_not_found', { recoverable: false });

  const { kind, group_name: name, meetup_plan_id: planId, members } = group.data;
  const cards = await readGroupCards(members.map((member) => member.user_id));
  return createBackendSuccess({
    isCrew: kind === 'crew',
    name,
    planId,
    isMuted: muted.data,
    members: members.map(({ user_id: userId, role }) => {
      const card = cards.get(userId);
      return {
        userId,
        name: nameOnCard(card),
        avatarUrl: card?.avatar_url ?? null,
        isAdmin: role === 'admin',
      };
    }),
  });
});
