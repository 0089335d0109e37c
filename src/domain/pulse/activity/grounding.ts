/*
 * Turns raw pulse rows into lines, keeping only what the joined profiles, titles and RSVPs bear
 * out. RSVP rows are checked for flaws, reduced to the newest per actor and event, and then built;
 * following rows skip the flaw check and the reduction. Both paths end in `buildLine` and are
 * sorted newest first. Nothing is fetched here, so the context must be filled beforehand.
 */
import { trimToNull } from '@/core/text/trim';
import { parseInstant } from '@/core/time/instants';
import type { UnknownRecord } from '@/core/values/read';
import { resolvePublicActivityEventTitle } from '@/domain/events/categories/eventClassification';
import type { RsvpIntent } from '@/domain/events/social/rsvp';

import { hasNearbyAnchor, matchesPulseNearbyCity, type NearbyAnchor } from '../nearbyCity';
import { formatActivityLine } from './activityLine';
import { type ActorProfile, isBrokenEventTitle, resolveRsvpActorLabel } from './activityNames';
import { readActivityRow } from './activityRow';
import {
  isFollowingPulseActivityType,
  isPassiveViewPulseActivity,
  isRsvpPulseActivityType,
  normalizeRsvpActivityStatus,
  type PulseRsvpActivityItem,
  resolvePulseActivityActionType,
  rsvpActivityPairKey,
} from './activityTypes';

export type RsvpActivityJoinContext = {
  profilesByUserId: ReadonlyMap<string, ActorProfile>;
  eventTitlesById: ReadonlyMap<string, string>;
  /** Keyed by `rsvpActivityPairKey`. */
  activeRsvpsByKey: ReadonlyMap<string, { id: string; status: RsvpIntent }>;
  /** Events that nobody can attend any more. */
  closedEventIds?: ReadonlySet<string>;
};

type Line = PulseRsvpActivityItem;
type ActivityRow = ReturnType<typeof readActivityRow>;
type Flaw = `filtered${'MissingEvent' | 'MissingUser' | 'BrokenTitle' | 'NoActiveRsvp' | 'StaleStatus'}`;

/**
 * A time that can't be parsed counts as 0 and sorts last.
 */
const createdMs = (item: { createdAt: string }) => parseInstant(item.createdAt) ?? 0;

export function byNewestActivity(a: Line, b: Line): number {
  return createdMs(b) - createdMs(a);
}

function resolveTitle({ eventId = '', eventTitle, metadata }: ActivityRow, context: RsvpActivityJoinContext) {
  // The joined title goes before the copy stored in the row.
  const title = context.eventTitlesById.get(eventId) ?? eventTitle;
  if (!title) return null;

  const publicTitle = resolvePublicActivityEventTitle({
    id: eventId,
    title,
    discovery_entity_kind: trimToNull(metadata.discovery_entity_kind),
    parent_festival_event_id: trimToNull(metadata.parent_festival_event_id),
  });
  return isBrokenEventTitle(publicTitle ?? title) ? null : (publicTitle ?? title);
}

function findStandingRsvp({ actorUserId = '', eventId = '' }: ActivityRow, context: RsvpActivityJoinContext) {
  return context.activeRsvpsByKey.get(rsvpActivityPairKey(actorUserId, eventId));
}

/**
 * Returns the first flaw only, so a row is counted once. The ids are checked before the lookups
 * that use them.
 */
function findFlaw(row: ActivityRow, context: RsvpActivityJoinContext): Flaw | null {
  if (!row.eventId) return 'filteredMissingEvent';
  if (!row.actorUserId) return 'filteredMissingUser';
  if (!resolveTitle(row, context)) return 'filteredBrokenTitle';

  const action = resolvePulseActivityActionType(row);
  // Only rows that claim a standing RSVP go on to the RSVP checks. A cancellation has none to
  // match, and check-ins are judged in `groundRsvpRow`.
  if (row.activityType !== 'rsvp' || action === 'cancelled' || action === 'plan_joined') return null;

  const standing = findStandingRsvp(row, context);
  if (!standing || context.closedEventIds?.has(row.eventId)) return 'filteredNoActiveRsvp';
  // A row saying `interested` agrees with a standing `maybe`, while one saying `going` is stale. A
  // row without a status passes.
  const claimed = normalizeRsvpActivityStatus(row.metadata.status);
  return claimed && claimed !== standing.status ? 'filteredStaleStatus' : null;
}

function buildLine(
  row: ActivityRow,
  context: RsvpActivityJoinContext,
  facts: Pick<Line, 'actionType' | 'eventSource' | 'activityType' | 'rsvpStatus' | 'rsvpRowId'>,
): Line | null {
  const { id, eventId, actorUserId, metadata, city, neighborhood, createdAt } = row;
  // `findFlaw` does not check `id`, and following rows never pass through it, so the ids are
  // checked here.
  if (!id || !eventId || !actorUserId) return null;

  const profile = context.profilesByUserId.get(actorUserId);
  const eventTitle = resolveTitle(row, context);
  const creatorName = resolveRsvpActorLabel({ metadata, profile });
  // A line needs both a presentable title and a name.
  if (!eventTitle || !creatorName) return null;

  return {
    ...facts,
    id,
    activityText: formatActivityLine({ actionType: facts.actionType, creatorName, eventTitle }),
    eventId,
    eventTitle,
    actorUserId,
    creatorName,
    creatorAvatarUrl: profile?.avatarUrl,
    city,
    neighborhood,
    isOutsideCity: false,
    createdAt,
  };
}

function groundRsvpRow(row: ActivityRow, context: RsvpActivityJoinContext): Line | null {
  if (!isRsvpPulseActivityType(row.activityType) || findFlaw(row, context)) return null;

  const standing = findStandingRsvp(row, context);
  // The standing RSVP outranks the status stored in the row, which may be older.
  const status = standing?.status ?? normalizeRsvpActivityStatus(row.metadata.status);
  // The settled status is passed in so that a plain `rsvp` row without an action becomes
  // `interested` when the status is `maybe`.
  const actionType = resolvePulseActivityActionType({ ...row, status });
  // A check-in counts only with an RSVP or a status in its own metadata.
  if (actionType === 'check_in' && !status) return null;

  // A cancelled line carries no status, which keeps it out of the `going` and `interested`
  // filters. Plan joins are labelled `rsvp`.
  return buildLine(row, context, {
    actionType,
    eventSource: 'watch_events',
    activityType: actionType === 'check_in' ? 'check_in' : 'rsvp',
    rsvpStatus: actionType === 'cancelled' ? undefined : status,
    rsvpRowId: standing?.id,
  });
}

export function groundRsvpActivitiesFromPulseRows(
  rows: readonly UnknownRecord[],
  context: RsvpActivityJoinContext,
) {
  const flaws: Record<Flaw, number> = {
    filteredMissingEvent: 0,
    filteredMissingUser: 0,
    filteredBrokenTitle: 0,
    filteredNoActiveRsvp: 0,
    filteredStaleStatus: 0,
  };
  // Holds one row per actor and event, so an RSVP and a later check-in by the same person end as
  // one line, the check-in.
  const newestByPair = new Map<string, ActivityRow>();

  for (const raw of rows) {
    if (!isRsvpPulseActivityType(raw.activity_type) || isPassiveViewPulseActivity(raw)) continue;
    const row = readActivityRow(raw);
    const flaw = findFlaw(row, context);
    const pair = rsvpActivityPairKey(row.actorUserId ?? '', row.eventId ?? '');
    const kept = newestByPair.get(pair);
    // A flawed row is counted but never stored, so it can't push out an older good one. On equal
    // times the later row in the input wins.
    if (flaw) flaws[flaw] += 1;
    else if (!kept || createdMs(row) >= createdMs(kept)) newestByPair.set(pair, row);
  }

  const activities = [...newestByPair.values()]
    .flatMap((row) => groundRsvpRow(row, context) ?? [])
    .sort(byNewestActivity);
  // `deduped` covers each row that is not kept: ten rows with two passive views, one flawed row
  // and one repeat leave six pairs and give 4. `rendered` can be lower than the number of pairs,
  // because building a line can still fail.
  const stats = {
    ...flaws,
    rawActivities: rows.length,
    joinedProfiles: context.profilesByUserId.size,
    joinedEvents: context.eventTitlesById.size,
    joinedRsvps: context.activeRsvpsByKey.size,
    deduped: rows.length - newestByPair.size,
    rendered: activities.length,
  };
  return { activities, stats };
}

export function mapFollowingPulseActivity(raw: UnknownRecord, context: RsvpActivityJoinContext): Line | null {
  const row = readActivityRow(raw);
  if (!isFollowingPulseActivityType(row.activityType) || isPassiveViewPulseActivity(raw)) return null;
  return buildLine(row, context, {
    actionType: resolvePulseActivityActionType(row),
    eventSource: 'pulse_activity',
    activityType: row.activityType,
  });
}

export function groundFollowingPulseActivities(
  rows: readonly UnknownRecord[],
  context: RsvpActivityJoinContext,
): Line[] {
  // Nothing is merged here, so two comments by one person on an event give two lines.
  return rows.flatMap((row) => mapFollowingPulseActivity(row, context) ?? []).sort(byNewestActivity);
}

export function partitionRsvpActivitiesByTravelCity(
  lines: readonly Line[],
  city: string | NearbyAnchor,
): { local: Line[]; outside: Line[] } {
  const anchor = typeof city === 'string' ? { cityName: city } : city;
  // Without a usable anchor, all lines count as local.
  const isLocal = (line: Line) =>
    !hasNearbyAnchor(anchor) || matchesPulseNearbyCity({ city: line.city }, anchor);
  // Outside lines are copied before they are marked, which leaves the caller's objects unchanged.
  // Both lists keep the input order.
  return {
    local: lines.filter(isLocal),
    outside: lines.filter((line) => !isLocal(line)).map((line) => ({ ...line, isOutsideCity: true })),
  };
}
