import { trimToNull } from '@/core/text/trim';
import { isPresent, unique } from '@/core/values/lists';
import { isKeyOf, isOneOf, isRecord, readArray, readStringList } from '@/core/values/read';
import type { UnknownRecord } from '@/core/values/read';
import { mapWatchEventRowToProfileSummary } from '@/domain/events/mapping/profileEventSummary';
import { resolveEventLifecycle } from '@/domain/events/time/eventLifecycle';
import type { WatchEventRow } from '@/domain/events/watchEventRow';

import type { ProfileEventsBundle, ProfileEventSummary } from '../profile';
import { mapPulseClipRowToProfileMediaItem } from './profileMedia';
import { mapPublishedProfilePost, orderPublishedProfilePosts } from './profilePosts';
import { aggregateSceneCategoryCounts } from './sceneHistory';

/** The lists of event ids in the response of `get_my_profile_content`. */
const EVENT_LISTS = ['owned', 'saved', 'going', 'maybe', 'reposted', 'attended', 'checkedIn'] as const;

const STATUS_BADGES = {
  approved: 'published',
  pending: 'pendingReview',
  pending_review: 'pendingReview',
  needs_review: 'needsReview',
  rejected: 'rejected',
  draft: 'draft',
} as const;

/** These statuses take priority over the review status. */
const CALLED_OFF = ['cancelled', 'postponed'] as const;

function describeOwnStatus(row: WatchEventRow, isLive: boolean): string {
  if (isOneOf(row.status, CALLED_OFF)) return `create.statusBadge.${row.status}`;
  // A draft isn't reviewed yet, so ignore its review status.
  const status = row.status === 'draft' ? 'draft' : trimToNull(row.review_status);
  if (!status) return 'create.statusBadge.created';
  if (isLive && status === 'approved') return 'create.statusBadge.live';
  return isKeyOf(STATUS_BADGES, status)
    ? `create.statusBadge.${STATUS_BADGES[status]}`
    : status.replaceAll('_', ' ');
}

function mapOwnedEventRow(row: WatchEventRow): ProfileEventSummary | null {
  const summary = mapWatchEventRowToProfileSummary(row, { viewerIsOwner: true });
  if (!summary) return null;

  const { date: startTime, endsAt: endTime, isFestivalHub, status } = summary;
  const isLive = resolveEventLifecycle({ startTime, endTime, isFestivalHub, status }) === 'live';
  return { ...summary, isLive, statusLabel: describeOwnStatus(row, isLive), attendeeCount: 0 };
}

export function listBundleEventIds(content: UnknownRecord): string[] {
  return unique(EVENT_LISTS.flatMap((list) => readStringList(content[list])));
}

export function buildProfileEventsBundle(
  userId: string,
  content: UnknownRecord,
  events: ReadonlyMap<string, WatchEventRow>,
): ProfileEventsBundle {
  const rowsOf = (...lists: (typeof EVENT_LISTS)[number][]) =>
    unique(lists.flatMap((list) => readStringList(content[list])))
      .map((id) => events.get(id))
      .filter(isPresent);
  const summarize = (rows: WatchEventRow[], viewerIsAttendee = false) =>
    rows.flatMap((row) => mapWatchEventRowToProfileSummary(row, { viewerIsAttendee }) ?? []);

  const history = rowsOf('attended', 'checkedIn');
  const posts = readArray(content.posts)
    .filter(isRecord)
    .flatMap((row) => mapPublishedProfilePost(row, userId) ?? []);

  return {
    ownedEvents: rowsOf('owned').flatMap((row) => mapOwnedEventRow(row) ?? []),
    savedEvents: summarize(rowsOf('saved')),
    goingEvents: summarize(rowsOf('going'), true),
    maybeEvents: summarize(rowsOf('maybe')),
    repostedEvents: summarize(rowsOf('reposted')),
    historyEvents: summarize(history, true),
    eventHistoryCount: history.length,
    sceneHistoryByCategory: aggregateSceneCategoryCounts(
      history.map((row) => ({ category: trimToNull(row.event_category) })),
    ),
    media: readArray(content.clips)
      .filter(isRecord)
      .flatMap((row) => mapPulseClipRowToProfileMediaItem(row) ?? []),
    posts: orderPublishedProfilePosts(posts),
  };
}
