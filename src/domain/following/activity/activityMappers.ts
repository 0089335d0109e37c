/*
 * Turns four kinds of source into following activity: raw pulse rows, grounded RSVP lines,
 * published post rows and discovery events. The mappers for the first three take their action and
 * kind from `DEEDS` and fall back to `UNKNOWN_ACTOR` when no name is found. Input that can't make
 * a sensible line is dropped rather than shown half empty. The lists built from rows come back
 * newest first, while lines about events are ordered by how many people are going.
 */
import {
  collapseWhitespace,
  firstNonBlank,
  trimToEmpty,
  trimToLowerCase,
  trimToUndefined,
} from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';
import { sortByDescending, uniqueBy } from '@/core/values/lists';
import { isKeyOf, readOneOf, type UnknownRecord } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { mapPublishedProfilePost } from '@/domain/profile/content/profilePosts';
import type { ActorProfile } from '@/domain/pulse/activity/activityNames';
import { listActorNames, readActivityRow } from '@/domain/pulse/activity/activityRow';
import {
  isCancelledRsvpPulseAction,
  isPassiveViewPulseActivity,
  type PulseRsvpActivityItem,
} from '@/domain/pulse/activity/activityTypes';
import type { RsvpActivityJoinContext } from '@/domain/pulse/activity/grounding';
import type { FollowInput } from '@/domain/social/followList';
import { findMatchingFollow } from '@/domain/social/followMatching';
import { getWorldCupTeamByCode } from '@/domain/worldCup/tournament/teams';

import {
  type FollowingActivityItem,
  formatActivityAge,
  sortNewestFirst,
  UNKNOWN_ACTOR,
} from './activityItem';
import { AUTHORED_ACTIVITY_TYPES } from './activityScope';

type Item = FollowingActivityItem;

/**
 * The keys also serve as the list of accepted activity types: a pulse row of another type is
 * dropped. A share has no `activityKind`.
 */
const DEEDS = {
  rsvp: { action: 'going', activityKind: 'rsvp' },
  check_in: { action: 'checked_in', activityKind: 'check_in' },
  story: { action: 'posted', activityKind: 'post' },
  clip: { action: 'posted', activityKind: 'post' },
  post: { action: 'posted', activityKind: 'post' },
  share: { action: 'shared' },
} as const;

const UNTITLED_TARGETS: Record<string, string | undefined> = {
  story: 'Scene',
  clip: 'Highlight',
  post: 'Highlight',
};

/**
 * Looked up by the row's `pipeline_type`. Other values give `undefined`, so ordinary activity has
 * no milestone.
 */
const MILESTONES: Record<string, Item['socialUpdateKind']> = {
  badge_earned: 'badge',
  streak_milestone: 'streak',
  fan_passport_update: 'fan_passport',
};

const POST_EXCERPT_LENGTH = 110;
const MAX_CROWD_LINES = 8;

/**
 * Returns null for a row that shouldn't be listed, and the caller leaves it out. Names and titles
 * from `context` are preferred to the copies stored in the row, which serve as fallbacks.
 */
function mapFollowingFeedPulseRow(row: UnknownRecord, context: RsvpActivityJoinContext): Item | null {
  const {
    id,
    actorUserId,
    activityType = '',
    eventId,
    eventTitle,
    createdAt,
    metadata,
  } = readActivityRow(row);
  // `isKeyOf` also narrows `activityType`, which the lookup in `DEEDS` further down relies on.
  if (!id || !actorUserId || !isKeyOf(DEEDS, activityType) || isPassiveViewPulseActivity(row)) return null;

  const isRsvp = activityType === 'rsvp';
  const isClosed = context.closedEventIds?.has(eventId ?? '');
  // Only RSVPs are dropped for a closed event. A check-in or a post from there has already
  // happened and stays.
  if (isRsvp && (isClosed || isCancelledRsvpPulseAction(metadata))) return null;

  const joinedTitle = context.eventTitlesById.get(eventId ?? '');
  // The order sets the priority: the joined title wins over the row's own. Only stories, clips and
  // posts have a generic last resort.
  const targetName = firstNonBlank(
    joinedTitle,
    eventTitle,
    metadata.venue_name,
    row.summary,
    UNTITLED_TARGETS[activityType],
  );
  // For example, an RSVP with no title, venue name or summary ends here, since there is nothing to
  // say the member is going to.
  if (!targetName) return null;

  const profile = context.profilesByUserId.get(actorUserId);
  const placeId = trimToUndefined(row.place_id);
  // The explicit clip id is tried before the general source id. The result becomes `clipId` for
  // stories and clips alone, so a share's source isn't mistaken for something to play.
  const sourceId =
    firstNonBlank(metadata.clip_id, metadata.clipId, metadata.source_id, metadata.sourceId) ?? undefined;
  // The order of the spreads matters: `DEEDS` first sets "going", then a "maybe" answer replaces
  // it with "interested". When the condition is false, the spread adds nothing.
  return {
    ...DEEDS[activityType],
    ...(isRsvp && trimToLowerCase(metadata.status) === 'maybe' && { action: 'interested' }),
    id,
    actorUserId,
    actorName: firstNonBlank(profile?.displayName, ...listActorNames(metadata)) ?? UNKNOWN_ACTOR,
    actorAvatar: profile?.avatarUrl,
    eventId,
    placeId,
    clipId: activityType === 'story' || activityType === 'clip' ? sourceId : undefined,
    targetName,
    targetType: eventId ? 'event' : placeId ? 'venue' : 'post',
    sourceActivityType: readOneOf(activityType, AUTHORED_ACTIVITY_TYPES) ?? undefined,
    socialUpdateKind: MILESTONES[trimToLowerCase(metadata.pipeline_type)],
    createdAt,
    timeAgo: formatActivityAge(createdAt),
  };
}

export function mapFollowingFeedPulseRows(
  rows: readonly UnknownRecord[],
  context: RsvpActivityJoinContext,
): Item[] {
  // `flatMap` removes the empty arrays that stand in for rejected rows.
  return sortNewestFirst(rows.flatMap((row) => mapFollowingFeedPulseRow(row, context) ?? []));
}

/**
 * The place isn't taken from the line, so the caller passes it if it is known. Without it, the
 * item can't match a followed venue by its `placeId`.
 */
export function mapGroundedRsvpActivityToFollowingActivity(
  line: PulseRsvpActivityItem,
  placeId?: string,
): Item | null {
  if (line.actionType === 'cancelled') return null;
  // Spreading `DEEDS.rsvp` into a new object leaves the shared constant unchanged.
  const answer =
    line.rsvpStatus === 'maybe' ? ({ ...DEEDS.rsvp, action: 'interested' } as const) : DEEDS.rsvp;
  // A check-in ignores the RSVP answer, so someone who said "maybe" and then arrived is shown as
  // checked in.
  return {
    ...(line.activityType === 'check_in' ? DEEDS.check_in : answer),
    id: line.id,
    actorUserId: line.actorUserId,
    actorName: line.creatorName ?? UNKNOWN_ACTOR,
    actorAvatar: line.creatorAvatarUrl,
    eventId: line.eventId,
    placeId,
    targetName: line.eventTitle ?? line.activityText,
    targetType: 'event',
    createdAt: line.createdAt,
    timeAgo: formatActivityAge(line.createdAt),
  };
}

function excerptOf(text: string): string {
  // `Array.from` splits by code point, not by UTF-16 unit, so the cut can't leave half of an
  // emoji's surrogate pair. A text of 111 characters becomes 110 and an ellipsis.
  const characters = Array.from(collapseWhitespace(text));
  if (characters.length === 0) return 'a photo or video update';
  return (
    characters.slice(0, POST_EXCERPT_LENGTH).join('') + (characters.length > POST_EXCERPT_LENGTH ? '…' : '')
  );
}

/**
 * `cards` holds the creators' profiles by user id. A creator without a card still gets a line,
 * under the unknown name.
 */
export function mapFollowedPublishedPostRows(
  rows: readonly UnknownRecord[],
  cards: ReadonlyMap<string, ActorProfile>,
  nowMs = currentTime(),
): Item[] {
  const items = rows.flatMap((row): Item | [] => {
    const creatorId = trimToEmpty(row.creator_id);
    const post = mapPublishedProfilePost(row, creatorId, nowMs);
    // An empty array makes `flatMap` skip a row that doesn't map to a post.
    if (!post) return [];

    const card = cards.get(creatorId);
    // The prefix keeps this id apart from the ids of pulse rows, while `postId` keeps the plain id
    // for opening the post.
    return {
      ...DEEDS.post,
      id: `published-post:${post.id}`,
      postId: post.id,
      actorUserId: creatorId,
      actorName: card?.displayName ?? card?.username ?? UNKNOWN_ACTOR,
      actorAvatar: card?.avatarUrl,
      sourceActivityType: 'post',
      targetName: excerptOf(post.activityText),
      targetType: 'post',
      createdAt: post.createdAt,
      timeAgo: formatActivityAge(post.createdAt, nowMs),
    };
  });
  // The same post can be in the rows more than once, so repeats are removed by id.
  return sortNewestFirst(uniqueBy(items, ({ id }) => id));
}

/** Builds lines about followed events. The list shows them only if it has no other activity. */
export function buildFollowingActivityFromDiscoveryEvents(
  events: readonly DiscoveryEvent[],
  follows: readonly FollowInput[],
): Item[] {
  const attended = events.filter(({ goingCount, hereNowCount = 0 }) => goingCount > 0 || hereNowCount > 0);
  // The order uses `goingCount` alone. Events where people are only present have a count of 0, so
  // they come last and are the first to be cut at eight lines.
  return sortByDescending(attended, (event) => event.goingCount)
    .slice(0, MAX_CROWD_LINES)
    .map((event) => {
      // A follow that matches the event lends its name and avatar to the line. Otherwise the
      // venue's name is used.
      const follow = findMatchingFollow(event, follows);
      // `actorUserId` is left out on purpose: `describeAction` takes its absence to mean a crowd.
      // There is no `createdAt` either, so screens fall back to `timeAgo`.
      return {
        id: `act_${event.id}`,
        eventId: event.id,
        actorName: firstNonBlank(follow?.displayName, event.venue.name) ?? UNKNOWN_ACTOR,
        actorAvatar: follow?.avatarUrl ?? undefined,
        action: event.goingCount > 0 ? 'going' : 'checked_in',
        targetName: event.title,
        targetType: 'event',
        emoji:
          follow?.subjectType === 'team' ? getWorldCupTeamByCode(follow.subjectKey)?.flagEmoji : undefined,
        // Nobody knows when people decided to go. After the event has started, use its start time.
        timeAgo:
          (parseInstant(event.startTime) ?? Infinity) <= currentTime()
            ? formatActivityAge(event.startTime)
            : '',
      };
    });
}
