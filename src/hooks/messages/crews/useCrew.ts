import type { MaybeText } from '@/core/text/maybeText';
import { isWrittenPlanTitle } from '@/domain/event-room/roomPlan';
import { isCrewName } from '@/domain/messages/crewName';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useCreatePublishAttemptId } from '@/hooks/forms/useCreatePublishAttemptId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import { fetchCrew, inviteCrewMember, manageCrewMember, setGroupMuted } from '@/services/messages/crews';
import { leaveGroup, offerMeetupCrew, removeMeetupChatMember } from '@/services/messages/meetupChats';
import { useConversationStore } from '@/stores/messages/useConversationStore';
import { useThreadStore } from '@/stores/messages/useThreadStore';

import { useCrewChange } from './useCrewChange';

/** Returns null if a crew can't have the meetup's name, for example because the plan has no title. */
const toCrewName = (name: MaybeText) => (name && isWrittenPlanTitle(name) && isCrewName(name) ? name : null);

export function useCrew(conversationId: string) {
  const viewerId = useConfirmedMemberId();
  const read = useScopedRead(viewerId && conversationId, () => fetchCrew(conversationId), useWhileOpen());
  const { running, change } = useCrewChange(async () => {
    await read.reload();
    void useConversationStore.getState().refreshInbox();
  });
  const attemptId = useCreatePublishAttemptId();
  const crew = read.data;
  const planId = crew?.planId;

  function forget() {
    useConversationStore.getState().removeConversation(conversationId);
    useThreadStore.getState().forgetThread(conversationId);
  }

  return {
    viewerId,
    crew,
    isAdmin: crew?.members.some(({ userId, isAdmin }) => isAdmin && userId === viewerId) ?? false,
    status: read.status,
    error: read.error,
    reload: read.reload,
    running,

    setMuted: (isMuted: boolean) => change('mute', () => setGroupMuted(conversationId, isMuted)),
    invite: (userId: string, onInvited: () => void) =>
      change(userId, () => inviteCrewMember(conversationId, userId), onInvited),
    setAdmin: (userId: string, isAdmin: boolean) =>
      change(userId, () => manageCrewMember(conversationId, userId, isAdmin ? 'promote' : 'demote')),
    remove: (userId: string) =>
      change(userId, () =>
        planId ? removeMeetupChatMember(planId, userId) : manageCrewMember(conversationId, userId, 'remove'),
      ),
    leave: (onLeft: () => void) =>
      change(
        'leave',
        () => leaveGroup(conversationId, { planId, userId: viewerId ?? '' }),
        () => {
          forget();
          onLeft();
        },
      ),
    keepAsCrew: (onCreated: (crewId: string) => void) =>
      change(
        'keepAsCrew',
        () => offerMeetupCrew(planId ?? '', toCrewName(crew?.name), attemptId.peekOrCreate()),
        (crewId) => {
          attemptId.clear();
          onCreated(crewId);
        },
      ),
  };
}
