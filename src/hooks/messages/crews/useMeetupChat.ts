import { useIsFocused } from 'expo-router';
import { useEffect } from 'react';

import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { isOneOf } from '@/core/values/read';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import {
  decideMeetupJoin,
  findMeetupChat,
  getMyMeetupJoinStatus,
  listMeetupJoinRequests,
  type MeetupJoinRequest,
  type MeetupJoinStatus,
  openMeetupChat,
  requestMeetupJoin,
} from '@/services/messages/meetupChats';

import { useCrewChange } from './useCrewChange';

type MeetupChat = {
  chatId: string | null;
  joinStatus: MeetupJoinStatus | null;
  requests: MeetupJoinRequest[];
};

async function readMeetupChat(planId: string, isAuthor: boolean): Promise<BackendResult<MeetupChat>> {
  const [chat, joined, requested] = await Promise.all([
    findMeetupChat(planId),
    isAuthor ? null : getMyMeetupJoinStatus(planId),
    isAuthor ? listMeetupJoinRequests(planId) : null,
  ]);
  if (!chat.ok) return chat;
  if (joined?.ok === false) return joined;
  if (requested?.ok === false) return requested;
  return createBackendSuccess({
    chatId: chat.data,
    joinStatus: joined?.data ?? null,
    requests: requested?.data ?? [],
  });
}

type Viewer = { viewerId: string | null; isAuthor: boolean };

export function useMeetupChat(planId: string, { viewerId, isAuthor }: Viewer) {
  const read = useScopedRead(viewerId && planId, () => readMeetupChat(planId, isAuthor), {
    isInView: useIsFocused(),
  });
  const { data, reload } = read;

  // A room can have many plans. So reload only the plans where somebody is waiting: the author for requests, or a
  // member for a decision or for the chat.
  const hasAsked = data?.chatId === null && isOneOf(data.joinStatus, ['pending', 'approved']);
  const isAwaited = isAuthor || hasAsked;
  useEffect(() => (isAwaited ? subscribeToMinuteTicks(() => void reload()) : undefined), [isAwaited, reload]);

  const { running, change } = useCrewChange(reload);

  return {
    chatId: data?.chatId ?? null,
    joinStatus: data?.joinStatus ?? null,
    requests: data?.requests ?? [],
    error: read.error?.userMessage ?? null,
    reload,
    isBusy: running !== null || read.status === 'loading',
    createChat: (onOpened: (chatId: string) => void) =>
      change('meetup', () => openMeetupChat(planId), onOpened),
    askToJoin: () => change('meetup', () => requestMeetupJoin(planId)),
    decide: (requesterId: string, approve: boolean) =>
      change('meetup', () => decideMeetupJoin(planId, requesterId, approve)),
  };
}
