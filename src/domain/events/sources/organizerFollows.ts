/*
 * Decides whether an event or activity belongs to a followed organizer. Events are compared by id,
 * then by slug and by overlapping names. Once an activity's organizer id is consulted, it alone
 * decides; without one, the linked event and the actor's name can count.
 */
import { collapseWhitespace } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { eitherContains } from '@/core/text/words';

import { isIngestionSourceDisplayName } from './ingestionSources';
import { resolveEventOrganizerLabel, slugOrganizerKey, type OrganizedEvent } from './organizers';

interface FollowSubject {
  subjectType: string;
  subjectKey: string;
  displayName: string;
}

interface OrganizerActivity {
  activityKind?: string | null;
  action?: string | null;
  organizerId?: string | null;
  eventId?: string | null;
  actorName?: string | null;
}

const SIGNIFICANT_WORD = /[a-z0-9]{3,}/g;

/**
 * Labels overlap if one contains the other or if they share enough words of at least three letters
 * or digits. Two shared words are enough, or one if either label has just one such word.
 */
function labelsOverlap(first: string, second: string): boolean {
  const a = collapseWhitespace(first).toLowerCase();
  const b = collapseWhitespace(second).toLowerCase();
  if (!a || !b) return false;
  if (eitherContains(a, b)) return true;

  const words: string[] = a.match(SIGNIFICANT_WORD) ?? [];
  const otherWords = new Set(b.match(SIGNIFICANT_WORD));
  // If either label has no such word, this is 0, and the check below keeps that from counting as a
  // match.
  const needed = Math.min(2, words.length, otherWords.size);
  return needed > 0 && words.filter((word) => otherWords.has(word)).length >= needed;
}

/**
 * Labels without any usable characters would have equal, empty slugs, so an empty slug never
 * matches.
 */
function haveSameSlug(a: string, b: string): boolean {
  const slug = slugOrganizerKey(a);
  return slug !== '' && slug === slugOrganizerKey(b);
}

export function eventMatchesOrganizerFollow(event: OrganizedEvent, follow: FollowSubject): boolean {
  if (follow.subjectType !== 'organizer' || isIngestionSourceDisplayName(follow.displayName)) return false;
  const key = follow.subjectKey.trim();
  if (key && key === event.organizerId?.trim()) return true;

  const label = resolveEventOrganizerLabel(event);
  if (!label) return false;
  // Don't compare names with an id, since a short name may be part of the id by chance.
  const slug = isUuid(key) ? '' : key;
  // If the key is an id, slug is empty: the first check then uses the follow's display name, and
  // the last one fails because labelsOverlap rejects blank text.
  return (
    haveSameSlug(slug || follow.displayName, label) ||
    labelsOverlap(label, follow.displayName) ||
    labelsOverlap(slug.replaceAll('-', ' '), label)
  );
}

export function activityMatchesOrganizerFollows(
  activity: OrganizerActivity,
  follows: readonly FollowSubject[],
  eventsById?: ReadonlyMap<string, OrganizedEvent>,
): boolean {
  const isByOrganizer = activity.activityKind === 'organizer';
  if (isByOrganizer && activity.action === 'posted_update') return true;

  const { organizerId } = activity;
  // Returns even without a match, so that an actor who shares a followed name can't outweigh a
  // different organizer id.
  if (organizerId) {
    return follows.some(
      ({ subjectKey }) => subjectKey === organizerId || haveSameSlug(subjectKey, organizerId),
    );
  }

  const event = activity.eventId ? eventsById?.get(activity.eventId) : undefined;
  const actorName = activity.actorName?.toLowerCase() ?? '';
  return follows.some(
    (follow) =>
      isByOrganizer ||
      (event !== undefined && eventMatchesOrganizerFollow(event, follow)) ||
      actorName.includes(follow.displayName.toLowerCase()),
  );
}
