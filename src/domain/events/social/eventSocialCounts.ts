/*
 * Reads an event's social counts from its row; the column list names the columns that the mapper
 * needs.
 */
import { readNumber } from '@/core/values/read';

import type { WatchEventRow } from '../watchEventRow';

export type EventSocialCounts = {
  goingCount: number;
  /** The number of people that guests bring along. */
  companionCount: number;
  interestedCount: number;
  likeCount: number;
  commentCount: number;
  repostCount: number;
  /**
   * Stays null if the row has no readable number, while the other counts become 0.
   */
  viewCount: number | null;
};

export const EVENT_SOCIAL_COUNT_COLUMNS =
  'going_count, taken_places, maybe_count, like_count, comment_count, repost_count, view_count';

/**
 * Taken places include the guests themselves: 12 places with 9 going leave 3 companions. A missing
 * or lower number of places gives 0.
 */
export function mapEventSocialCounts(row: WatchEventRow): EventSocialCounts {
  const goingCount = readNumber(row.going_count) ?? 0;
  return {
    goingCount,
    companionCount: Math.max(0, (readNumber(row.taken_places) ?? 0) - goingCount),
    interestedCount: readNumber(row.maybe_count) ?? 0,
    likeCount: readNumber(row.like_count) ?? 0,
    commentCount: readNumber(row.comment_count) ?? 0,
    repostCount: readNumber(row.repost_count) ?? 0,
    viewCount: readNumber(row.view_count),
  };
}
