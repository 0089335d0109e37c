/*
 * Turns what a member follows into one flat list of short updates, and turns each update into
 * text. The build step maps live clips, friends' activities, event cards and posts to a common
 * shape and joins them in that fixed order, with no sorting across kinds. Event cards are split in
 * two, so that one event is listed as heating or as new, but not as both. The describe step runs
 * later on a single update and picks its sentence by kind.
 */
import type { Translate, TranslationKey } from '@i18n/translationKey';

import { formatAppDateTime } from '@/core/format/dateText';
import { firstNonBlank } from '@/core/text/trim';
import { DAY_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';

import type { PulseActionType } from '../activity/activityTypes';
import type { PulseCard } from '../cards/pulseCard';
import type { PulseLiveClip } from '../clips/pulseLiveClip';
import type { PulsePost } from '../pulsePost';
import { shouldFeaturePulseEnergy } from '../pulseScore';
import { startsBetween, withoutEventsOf } from '../selection/cardLists';
import { formatFollowingAggregateActorLabel, type PulseFollowingAggregate } from '../selection/socialProof';

/**
 * Limits some kinds of update, so that one busy venue or host can't fill the block. Friends' activity and live clips
 * have no limit.
 */
const UPDATES_PER_KIND = 3;
/**
 * The age counts from the card's createdAt. An event added exactly three days ago still passes.
 */
const NEW_EVENT_MAX_AGE_MS = 3 * DAY_MS;

export type PulseFollowingUpdate = {
  id: string;
  actor: string;
  /**
   * Set for friends' activity only. Other updates are described with a count of 1.
   */
  actorCount?: number;
  /**
   * Taken from the keys of the sentence table below, so a new key there is also a new kind here.
   * An 'activity' has no sentence of its own: activityAction chooses it.
   */
  kind: keyof typeof KIND_SENTENCES | 'activity';
  activityAction?: PulseActionType;
  detail?: string;
  startsAt?: string;
  timeZone?: string;
  score?: number;
  showWatch?: boolean;
  clipId?: string;
  postId?: string;
  eventId?: string;
};

const KIND_SENTENCES = {
  live: 'pulse.followingFeed.live',
  heating: 'pulse.followingFeed.heating',
  new_event: 'pulse.followingFeed.postedEvent',
  update: 'pulse.followingFeed.postedUpdate',
} as const satisfies Record<string, TranslationKey>;

/**
 * The Record over PulseActionType makes the compiler demand a sentence for each action, so a new
 * action type doesn't build until it has one.
 */
const ACTIVITY_SENTENCES = {
  going: 'pulse.followingFeed.going',
  interested: 'pulse.followingFeed.interested',
  check_in: 'pulse.followingFeed.checkedIn',
  shared: 'pulse.followingFeed.shared',
  commented: 'pulse.followingFeed.commented',
  reposted: 'pulse.followingFeed.reposted',
  saved: 'pulse.followingFeed.saved',
  cancelled: 'pulse.followingFeed.cancelled',
  plan_joined: 'pulse.followingFeed.planJoined',
} as const satisfies Record<PulseActionType, TranslationKey>;

/**
 * The kind in front of the id keeps a clip, a post and an event with the same raw id apart within
 * one list.
 */
function fromClip(clip: PulseLiveClip): PulseFollowingUpdate {
  const { id, title, eventId } = clip;
  const actor = formatFollowingAggregateActorLabel(clip);
  return { id: `live:${id}`, actor, kind: 'live', detail: title, showWatch: true, clipId: id, eventId };
}

/**
 * The count includes the named friend: with otherActorCount 1 it is 2, which gives the sentence
 * its plural verb.
 */
function fromActivity(activity: PulseFollowingAggregate): PulseFollowingUpdate {
  const { id, actionType: activityAction, eventTitle: detail, eventId } = activity;
  const actor = formatFollowingAggregateActorLabel(activity);
  const actorCount = 1 + activity.otherActorCount;
  return { id: `activity:${id}`, actor, actorCount, kind: 'activity', activityAction, detail, eventId };
}

/**
 * A new event is credited to its organizer, then its host, then its venue. A heating event skips
 * the people and starts at the venue. If all of these are blank, the title is used as the actor as
 * well as the detail.
 */
function fromCard(card: PulseCard, kind: 'heating' | 'new_event'): PulseFollowingUpdate {
  const { eventId, title, startsAt, timeZone, pulseScore, venueName } = card;
  const host = kind === 'new_event' ? firstNonBlank(card.organizerName, card.hostName) : null;
  const actor = firstNonBlank(host, venueName) ?? title;
  return {
    id: `${kind}:${eventId}`,
    actor,
    kind,
    detail: title,
    startsAt,
    timeZone,
    score: pulseScore.value,
    eventId,
  };
}

/**
 * The first text that isn't blank wins. A post without any leaves the detail undefined, which is
 * later shown as an empty string.
 */
function fromPost(post: PulsePost): PulseFollowingUpdate {
  const detail = firstNonBlank(post.bodyText, post.activityText, post.title) ?? undefined;
  return { id: `update:${post.id}`, actor: post.creatorName, kind: 'update', detail, postId: post.id };
}

export function buildPulseFollowingUpdates(followed: {
  clips: readonly PulseLiveClip[];
  activities: readonly PulseFollowingAggregate[];
  posts: readonly PulsePost[];
  eventCards: readonly PulseCard[];
  nowMs: number;
}): PulseFollowingUpdate[] {
  // Leave out an event with a friend's activity, because the member might not follow its venue or host.
  const friendsEvents = new Set(followed.activities.map(({ eventId }) => eventId));
  const cards = followed.eventCards.filter(({ eventId }) => !friendsEvents.has(eventId));
  // Takes the first three matches in the order given, so the caller's sorting decides which events
  // appear.
  const heating = cards
    .filter(({ isTrending, pulseScore }) => isTrending && shouldFeaturePulseEnergy(pulseScore))
    .slice(0, UPDATES_PER_KIND);
  // Only the heating events that made the cut are removed, so a fourth one can still be listed as
  // new. The event must not have started yet. Without a readable createdAt the age is Infinity,
  // which fails the limit.
  const added = withoutEventsOf(cards, heating).filter(
    (card) =>
      startsBetween(card, followed.nowMs, Infinity) &&
      followed.nowMs - (parseInstant(card.createdAt) ?? -Infinity) <= NEW_EVENT_MAX_AGE_MS,
  );

  return [
    ...followed.clips.filter(({ isLive }) => isLive).map(fromClip),
    ...followed.activities.map(fromActivity),
    ...heating.map((card) => fromCard(card, 'heating')),
    ...added.slice(0, UPDATES_PER_KIND).map((card) => fromCard(card, 'new_event')),
    ...followed.posts.slice(0, UPDATES_PER_KIND).map(fromPost),
  ];
}

function describeDetail({ kind, detail, startsAt, timeZone }: PulseFollowingUpdate, language: string) {
  if (!detail) return '';
  if (kind === 'update') return `“${detail}”`;

  // For other kinds this is false, and the detail stays as it is. A new event gets the weekday in
  // the event's own time zone, as in "Salsa night — Friday".
  const weekday =
    kind === 'new_event' && formatAppDateTime(startsAt, { weekday: 'long', timeZone }, language);
  return weekday ? `${detail} — ${weekday}` : detail;
}

export function describePulseFollowingUpdate(update: PulseFollowingUpdate, t: Translate, language: string) {
  // The defaults cover fields that only some kinds set. A new event carries a score too, but the
  // score line is kept for heating events above zero.
  const { kind, activityAction = 'going', actor: name, actorCount: count = 1, score = 0 } = update;
  return {
    sentence:
      kind === 'activity'
        ? t(ACTIVITY_SENTENCES[activityAction], { name, count })
        : t(KIND_SENTENCES[kind], { name }),
    detail: describeDetail(update, language),
    scoreLine: kind === 'heating' && score > 0 ? t('pulse.liveAround.pulse', { count: score }) : '',
  };
}
