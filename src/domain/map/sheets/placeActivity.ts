import { t } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';

import { trimToEmpty } from '@/core/text/trim';
import { groupBy, unique } from '@/core/values/lists';
import { isOneOf } from '@/core/values/read';
import { localizeMemberName } from '@/domain/profile/displayNames';
import { formatActivityLine } from '@/domain/pulse/activity/activityLine';
import { isPlaceholderSceneCaption } from '@/domain/stories/sceneMedia';

const COUNTED_TYPES = ['check_in', 'rsvp', 'live_session', 'clip', 'photo', 'share'] as const;
const MAX_LINES = 4;
const MAX_SUMMARY_LENGTH = 120;

/** Sentences that the server writes, always in English. */
const DEED_SENTENCES = [
  ['rsvp', 'going', /^(.+?) is going to (.+)$/],
  ['rsvp', 'interested', /^(.+?) is interested in (.+)$/],
  ['check_in', 'check_in', /^(.+?) checked in at (.+)$/],
  ['plan_join', 'plan_joined', /^(.+?) joined a plan for (.+)$/],
  ['repost', 'reposted', /^(.+?) reposted (.+)$/],
  ['comment', 'commented', /^(.+?) commented on (.+)$/],
] as const;

const FIXED_SENTENCE_TYPES = ['share', 'live_started', 'live_clip_added', 'live_ended'] as const;

export type PlaceActivityRow = {
  activity_type: string;
  summary: string | null;
  live?: { status: string } | null;
  clip?: { media_type: string | null } | null;
};
export type PlaceFriend = { userId: string; displayName: string };
export type PlaceSocialSummary = {
  friendsGoing: PlaceFriend[];
  friendsFollowingPlace: PlaceFriend[];
  totalGoingCount: number;
  recentPublicActivity: string[];
};

const isCancellation = ({ activity_type: type, summary }: PlaceActivityRow) =>
  type === 'rsvp' && / cancelled RSVP for /.test(summary ?? '');

function countedTypeOf({ activity_type: type, live, clip }: PlaceActivityRow): string {
  if (type === 'live_started' && live?.status === 'live') return 'live_session';
  return isOneOf(type, ['clip', 'story']) && isOneOf(clip?.media_type, ['photo', 'image']) ? 'photo' : type;
}

export function formatPlacePulseActivityLine(type: string, count: number): string | null {
  return isOneOf(type, COUNTED_TYPES) ? t(`map.place.activity.${type}`, { count }) : null;
}

function translateSummary(type: string, summary: string): string {
  for (const [deedType, actionType, sentence] of DEED_SENTENCES) {
    const [, name, eventTitle] = (deedType === type && sentence.exec(summary)) || [];
    if (name && eventTitle)
      return formatActivityLine({ actionType, creatorName: localizeMemberName(name, t), eventTitle }, t);
  }
  return isOneOf(type, FIXED_SENTENCE_TYPES) || isPlaceholderSceneCaption(summary)
    ? translateKnownCopy(summary, t)
    : summary;
}

export function listActivitySummaries(rows: readonly PlaceActivityRow[]): string[] {
  return rows
    .filter((row) => !isCancellation(row))
    .map(({ activity_type: type, summary }) => ({ type, text: trimToEmpty(summary) }))
    .filter(({ text }) => text && text.length <= MAX_SUMMARY_LENGTH && !/\bviewed\b/i.test(text))
    .map(({ type, text }) => translateSummary(type, text));
}

/** Expects only public rows, with the newest row first. */
export function buildPlacePulseLines(rows: readonly PlaceActivityRow[]): string[] {
  const counted = rows.filter((row) => isOneOf(countedTypeOf(row), COUNTED_TYPES) && !isCancellation(row));
  const counts = Array.from(groupBy(counted, countedTypeOf)).flatMap(
    ([type, ofType]) => formatPlacePulseActivityLine(type, ofType.length) ?? [],
  );
  return unique([...counts, ...listActivitySummaries(counted).slice(0, 2)]).slice(0, MAX_LINES);
}
