import { useRouter } from 'expo-router';
import { useCallback, useEffect, useReducer } from 'react';

import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { type EventDetail, resolveEventDetailLifecycle } from '@/domain/event-detail/eventDetail';
import { eventChatHref } from '@/domain/event-room/chatHref';
import { canSubmitGoingMaybeRsvp } from '@/domain/events/time/rsvpWindow';
import { recordEventView } from '@/services/entities/audienceSignals';
import { recordPulseEventSignal } from '@/services/pulse/eventSignals';

import { useEventAttendees } from './useEventAttendees';
import { useEventCheckIn } from './useEventCheckIn';
import { useEventMoreMenu } from './useEventMoreMenu';
import { useEventPageCounts } from './useEventPageCounts';
import { type EventRsvpOptions, useEventRsvp } from './useEventRsvp';
import { useEventSharing } from './useEventSharing';

export interface EventPageOptions extends Pick<EventRsvpOptions, 'referredByUserId' | 'onAnswered'> {
  reloadEvent: () => void;
}

export function useEventPage(event: EventDetail, { reloadEvent, ...answering }: EventPageOptions) {
  const router = useRouter();
  const { eventId, title, rsvpClosesAt } = event;
  const { refresh: refreshCounts, ...counts } = useEventPageCounts(event);
  const { attendees, reload: reloadAttendees } = useEventAttendees(eventId);
  const sharing = useEventSharing(event);

  const refresh = useCallback(() => {
    reloadEvent();
    void refreshCounts();
    void reloadAttendees();
  }, [reloadEvent, refreshCounts, reloadAttendees]);

  // Re-render each minute, because the event may start or its RSVP deadline may pass while the page is open.
  const [, tick] = useReducer((ticks: number) => ticks + 1, 0);
  useEffect(() => subscribeToMinuteTicks(tick), []);

  useEffect(() => {
    recordEventView(eventId);
    void recordPulseEventSignal({ eventId, signal: 'view' });
  }, [eventId]);

  const lifecycle = resolveEventDetailLifecycle(event);
  // A guest whom the host refused can read the event's page, but only a public event still lets them into its room.
  const isTurnedAway = event.requestStatus === 'denied' && event.audience !== 'public';
  const takesPart = event.backendEventId !== undefined && !event.isAwaitingReview && !isTurnedAway;
  const open = (screen: 'attendees' | 'comments') => () =>
    router.navigate({ pathname: `/event/[id]/${screen}`, params: { id: eventId, title } });

  return {
    ...counts,
    lifecycle,
    attendees,
    sharing,
    refresh,
    takesPart,
    canRsvp: takesPart && canSubmitGoingMaybeRsvp({ lifecycle, rsvpClosesAt }),
    rsvp: useEventRsvp(event, { ...answering, reload: refresh }),
    checkIn: useEventCheckIn(event, refresh),
    onOpenMoreMenu: useEventMoreMenu(event, sharing),
    onViewAttendees: open('attendees'),
    onAskAboutCover: takesPart
      ? () =>
          router.push({
            pathname: '/event/[id]/comments',
            params: { id: eventId, tab: 'chat', prompt: 'cover' },
          })
      : undefined,
    onOpenRoom: takesPart ? open('comments') : undefined,
    onViewComments: takesPart ? () => router.navigate(eventChatHref(eventId, title)) : undefined,
  };
}

export type EventPageState = ReturnType<typeof useEventPage>;
