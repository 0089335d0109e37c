/*
 * Decides whose activity belongs in the following list, before and after loading. The two builders
 * turn follows into filter texts and batches of creator ids, split so that no request carries too
 * many. `filterFollowingPulseActivityRows` then applies a scope to the rows themselves, with the
 * city or public visibility as a fallback for a viewer who follows nobody and no venue.
 */
import { firstNonBlank, trimToEmpty } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { chunk, unique } from '@/core/values/lists';
import { isOneOf, readRecord, type UnknownRecord } from '@/core/values/read';
import type { FollowSubject } from '@/domain/social/followItem';

import { listFollowedKeys } from '../interestSubjects';

export const AUTHORED_ACTIVITY_TYPES = ['clip', 'story', 'post', 'share'] as const;
export const FOLLOWING_FEED_PULSE_ACTIVITY_TYPES = ['rsvp', 'check_in', ...AUTHORED_ACTIVITY_TYPES] as const;

/** With more ids, the request's URL would become too long. */
const IDS_PER_REQUEST = 30;

export interface ActivityAudience {
  follows: readonly FollowSubject[];
  viewerUserId?: string | null;
}

/** Only accept valid ids, because they are inserted into the text of a filter. */
const listMemberIds = ({ follows, viewerUserId }: ActivityAudience) =>
  unique<string>([...listFollowedKeys(follows, 'user'), viewerUserId].filter(isUuid));

/** The contents of `or` filters. */
export function buildFollowingActivityScopeFilters(audience: ActivityAudience): string[] {
  const venueIds = unique(listFollowedKeys(audience.follows, 'venue').filter(isUuid));
  // The viewer's own id doesn't count here: without a followed member or venue there is no scope,
  // and the result is empty.
  if (venueIds.length === 0 && !listFollowedKeys(audience.follows, 'user').some(isUuid)) return [];

  const terms = [
    ...listMemberIds(audience).map((id) => `actor_user_id.eq.${id}`),
    ...venueIds.map((id) => `place_id.eq.${id}`),
  ];
  // Terms are joined by commas, as an `or` filter expects. With 45 terms the result is two texts,
  // of 30 and 15 terms, and a row may match both.
  return chunk(terms, IDS_PER_REQUEST).map((run) => run.join(','));
}

/**
 * Unlike the scope filters, this gives a batch for a viewer who follows nobody, holding just the
 * viewer's own id.
 */
export function buildFollowedPostCreatorBatches(audience: ActivityAudience): string[][] {
  return chunk(listMemberIds(audience), IDS_PER_REQUEST);
}

export function isActivityInCity(row: UnknownRecord, cityName: string): boolean {
  const { city, location_city } = readRecord(row.metadata);
  // Part of a name is enough, in any letter case: "new york" matches a row from "New York City".
  return (firstNonBlank(city, location_city) ?? '').toLowerCase().includes(cityName.trim().toLowerCase());
}

export function filterFollowingPulseActivityRows<Row extends UnknownRecord>(
  rows: readonly Row[],
  { follows, viewerUserId, cityName }: ActivityAudience & { cityName?: string },
): Row[] {
  const userIds = new Set(listFollowedKeys(follows, 'user'));
  const venueIds = new Set(listFollowedKeys(follows, 'venue'));

  return rows.filter((row) => {
    // This comes first so that what viewers publish themselves stays in the list whatever they
    // follow. Their RSVPs and check-ins have to pass the rules below.
    if (row.actor_user_id === viewerUserId && isOneOf(row.activity_type, AUTHORED_ACTIVITY_TYPES))
      return true;
    // As soon as there is one followed member or venue, follows alone decide, and the city is not
    // considered.
    if (userIds.size + venueIds.size > 0)
      return userIds.has(trimToEmpty(row.actor_user_id)) || venueIds.has(trimToEmpty(row.place_id));
    return cityName ? isActivityInCity(row, cityName) : row.visibility === 'public';
  });
}
