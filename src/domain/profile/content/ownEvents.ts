import { currentDate } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';
import { filterUpcomingEventSummaries } from '@/domain/event-detail/plans/profilePlans';
import { isMainFeedEvent } from '@/domain/events/time/eventTimeStatus';

import type { Profile, ProfileEventSummary, ProfileMediaItem } from '../profile';
import { isProfileMediaVideo } from './profileMedia';

export const OWN_EVENT_FILTERS = ['created', 'upcoming', 'attended', 'past'] as const;
export type OwnEventFilter = (typeof OWN_EVENT_FILTERS)[number];
export const OWN_MEDIA_FILTERS = ['all', 'highlights', 'photos', 'videos'] as const;
export type OwnMediaFilter = (typeof OWN_MEDIA_FILTERS)[number];

type OwnEvents = Pick<Profile, 'goingEvents' | 'maybeEvents' | 'ownedEvents' | 'historyEvents'>;

const startOf = ({ date }: ProfileEventSummary) => parseInstant(date) ?? 0;

export function groupOwnEvents(
  { goingEvents, maybeEvents, ownedEvents, historyEvents }: OwnEvents,
  now = currentDate(),
): Record<OwnEventFilter, ProfileEventSummary[]> {
  // Don't pass the status to `isMainFeedEvent`, so that hosts still see the events that they cancelled.
  const created = ownedEvents.filter(({ date, endsAt, isFestivalHub }) =>
    isMainFeedEvent({ startTime: date, endTime: endsAt, isFestivalHub }, now),
  );
  return {
    created,
    upcoming: filterUpcomingEventSummaries([...goingEvents, ...maybeEvents], now),
    attended: historyEvents,
    past: ownedEvents
      .filter((event) => !created.includes(event) && startOf(event) > 0 && startOf(event) < now.getTime())
      .sort((one, other) => startOf(other) - startOf(one)),
  };
}

export const isProfileHighlight = ({ type, isHighlight }: ProfileMediaItem) =>
  isHighlight ?? (type === 'pulse_clip' || type === 'flyer');

export function filterProfileSceneMedia(
  media: readonly ProfileMediaItem[],
  filter: OwnMediaFilter,
): ProfileMediaItem[] {
  return media.filter((item) => {
    const { type, mediaType } = item;
    if (filter === 'highlights') return isProfileHighlight(item);
    if (filter === 'photos') return mediaType ? mediaType === 'image' : type === 'photo';
    return filter === 'all' || isProfileMediaVideo(item);
  });
}
