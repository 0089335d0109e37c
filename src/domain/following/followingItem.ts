/*
 * Converts discovery events into the items of the Following feed and prepares them for display.
 * toFollowingItem picks the source to show and copies the event's details, dedupeFollowingItems
 * joins items that open the same event, and sortFollowedItems orders them. The picture is resolved
 * separately from the finished item. All functions return new values and keep no state.
 */
import { trimToUndefined } from '@/core/text/trim';
import { hasWebScheme } from '@/core/text/url';
import { parseInstant } from '@/core/time/instants';
import { dedupeAndMergeByKey, sortByDescending } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { getNavigableEventId } from '@/domain/events/eventRoutes';
import { isPlaceholderVenueName } from '@/domain/events/labels/venueNames';
import { isAllDayEvent } from '@/domain/events/time/allDayEvent';
import { resolveTrustedDisplayCounts } from '@/domain/events/trust/trustedCounts';
import { resolveEventDisplayImageUrl } from '@/domain/imagery/sources/eventImageSources';
import type { FollowSubjectType } from '@/domain/social/followItem';
import type { FollowInput } from '@/domain/social/followList';
import {
  buildFollowingContextLine,
  findMatchingFollow,
  listMatchingFollowTypes,
  resolveFollowingSourceType,
} from '@/domain/social/followMatching';

/**
 * An event in the Following feed. It is shown under the name of a followed artist, organizer, team or venue. If none of
 * these matches, it is shown under the name of its own venue.
 */
export type FollowingItem = Pick<
  DiscoveryEvent,
  'startTime' | 'endTime' | 'isFestivalHub' | 'discoveryEntityKind'
> & {
  /**
   * Carries a prefix, so use eventId and not this to open the event.
   */
  id: string;
  /** The id for opening and saving the event. */
  eventId: string;
  sourceName: string;
  /**
   * Empty when there is no picture for the source.
   */
  sourceAvatar: string;
  sourceType: ReturnType<typeof resolveFollowingSourceType>;
  /** The types of all follows that match the event, not only of the one that is shown. */
  followedTypes: FollowSubjectType[];
  /**
   * Set only for venue sources at first; a merge can also take it over from another copy.
   */
  verified: boolean;
  eventTitle: string;
  /**
   * Left out when the event has only a fallback picture, so that a real one from another copy can
   * fill the gap.
   */
  eventImage?: string;
  eventCategory: string;
  eventCityKey?: string;
  eventTags: string[];
  eventSourcePayload: DiscoveryEvent['sourcePayload'];
  isAllDay: boolean;
  /**
   * Empty when the event's venue name is a placeholder.
   */
  venueName: string;
  city: string;
  goingCount: number;
  /**
   * Taken from the event's status, not worked out from its start and end times.
   */
  isLive: boolean;
  /**
   * False when no follow matches, and also when the matching subject was only picked and not
   * followed.
   */
  isFollowedSource: boolean;
  contextLine?: string;
};

export function toFollowingItem(event: DiscoveryEvent, follows: readonly FollowInput[] = []): FollowingItem {
  const { venue } = event;
  const follow = findMatchingFollow(event, follows);
  const sourceType = resolveFollowingSourceType(follow);
  const isVenue = sourceType === 'venue';
  // A follow can match without being of the type that is shown. Its name and avatar are then not
  // used as the source's own, though its name can still fill in below.
  const source = follow?.subjectType === sourceType ? follow : undefined;
  const venueName = isPlaceholderVenueName(venue.name) ? '' : venue.name;

  // The name falls back from the followed source to the venue, then to any matching follow, then
  // to the city. So a match of another type at "Lantern" is shown as "Lantern", and under its own
  // name only if the venue has none. A venue picture equal to the event picture is not used as
  // avatar, which avoids showing the same image twice.
  return {
    id: `discovery_${event.id}`,
    eventId: getNavigableEventId(event) ?? event.id,
    sourceName:
      trimToUndefined(source?.displayName) || venueName || follow?.displayName || venue.location.city,
    sourceAvatar: (isVenue ? venue.image !== event.image && venue.image : source?.avatarUrl) || '',
    sourceType,
    followedTypes: listMatchingFollowTypes(event, follows),
    verified: isVenue && (venue.verified || event.verifiedVenue === true),
    eventTitle: event.title,
    eventImage: event.imageIsFallback ? undefined : event.image,
    eventCategory: event.category,
    eventCityKey: event.cityKey,
    eventTags: event.tags,
    eventSourcePayload: event.sourcePayload,
    isAllDay: isAllDayEvent(event),
    venueName,
    city: venue.location.city,
    startTime: event.startTime,
    endTime: event.endTime,
    isFestivalHub: event.isFestivalHub,
    discoveryEntityKind: event.discoveryEntityKind,
    goingCount: resolveTrustedDisplayCounts(event).going,
    isLive: event.status === 'live_now',
    isFollowedSource: follow !== undefined && !follow.isOnlyPicked,
    contextLine: buildFollowingContextLine(follow),
  };
}

export function mapDiscoveryEventsToFollowingItems(
  events: readonly DiscoveryEvent[],
  follows: readonly FollowInput[] = [],
): FollowingItem[] {
  // Neither merges copies nor sorts; those are separate steps for the caller.
  return events.map((event) => toFollowingItem(event, follows));
}

function chooseItem(held: FollowingItem, next: FollowingItem): FollowingItem {
  const [heldStart, nextStart] = [parseInstant(held.startTime), parseInstant(next.startTime)];
  // The earlier start wins, whatever the verification: 20:00 beats a verified 21:00. Only equal or
  // unreadable starts go on to the next rule.
  if (heldStart !== null && nextStart !== null && heldStart !== nextStart)
    return nextStart < heldStart ? next : held;
  // On a tie the held item stays, so the order of the input decides between equals.
  return next.verified && !held.verified ? next : held;
}

export function dedupeFollowingItems(items: readonly FollowingItem[]): FollowingItem[] {
  // The chosen copy keeps its names and times, and the other only fills gaps. The avatar needs ||
  // because its empty value is a string, while the picture and context line are undefined when
  // absent. Going counts of 12 and 15 give 15, not 27, since both describe the same event.
  return dedupeAndMergeByKey(
    items,
    (item) => item.eventId || item.id,
    chooseItem,
    (chosen, other) => ({
      ...chosen,
      sourceAvatar: chosen.sourceAvatar || other.sourceAvatar,
      eventImage: chosen.eventImage ?? other.eventImage,
      contextLine: chosen.contextLine ?? other.contextLine,
      verified: chosen.verified || other.verified,
      isLive: chosen.isLive || other.isLive,
      goingCount: Math.max(chosen.goingCount, other.goingCount),
    }),
  );
}

export function sortFollowedItems(items: readonly FollowingItem[]): FollowingItem[] {
  // Live items come first, then the earliest start. The start is negated because the sort is
  // descending, and an unreadable start becomes minus infinity, which puts it last in its group.
  return sortByDescending(
    items,
    (item) => Number(item.isLive),
    (item) => -(parseInstant(item.startTime) ?? Infinity),
  );
}

export function resolveFollowingItemImageUrl(item: FollowingItem): string | null {
  // The avatar is offered as a venue picture only when the source is a venue; otherwise an
  // artist's portrait could appear as the event picture.
  const url = resolveEventDisplayImageUrl({
    imageUrl: item.eventImage,
    title: item.eventTitle,
    category: item.eventCategory,
    tags: item.eventTags,
    sourcePayload: item.eventSourcePayload,
    venueImageUrl: item.sourceType === 'venue' ? item.sourceAvatar : undefined,
  })?.trim();
  // A result without a web scheme counts as no picture.
  return url && hasWebScheme(url) ? url : null;
}
