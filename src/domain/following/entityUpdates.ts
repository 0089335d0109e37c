/*
 * Turns published updates into lines of the Following activity list, and decides whether an update
 * being written may be published. The first path drops unusable updates, sorts and limits the
 * rest, then looks up names and builds the lines. The second path is separate: it checks the text
 * before the attached event and returns a hint for the first thing that is lacking.
 */
import { t } from '@i18n/i18n';

import type { MaybeText } from '@/core/text/maybeText';
import { trimToEmpty, trimToNull, trimToUndefined } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { currentTime } from '@/core/time/clock';
import { readOneOf } from '@/core/values/read';
import { PUBLIC_ENTITY_TYPES } from '@/domain/entities/publicEntity';

import { type FollowingActivityItem, formatActivityAge, sortNewestFirst } from './activity/activityItem';

// Updates that a member publishes as an organizer, a venue or another public entity.

type ById = ReadonlyMap<string, string>;

export type PromoterUpdate = {
  id: string;
  entityId: string;
  body: string;
  publishedAt: string | null;
  eventIds: readonly string[];
};

const MAX_UPDATES = 20;
const LONGEST_WHOLE_TEXT = 140;
const EXCERPT_LENGTH = 137;

/**
 * Counts code points, not UTF-16 units, so an emoji made of a surrogate pair is not cut in half. A
 * text of 140 is quoted whole; one of 141 becomes 137 plus the ellipsis, 138 in all.
 */
function quote(body: string): string {
  const characters = Array.from(body.trim());
  return characters.length > LONGEST_WHOLE_TEXT
    ? `"${characters.slice(0, EXCERPT_LENGTH).join('')}…"`
    : `"${body.trim()}"`;
}

export function mapPromoterUpdatesToFollowingActivity({
  updates,
  entityNames,
  entityTypes,
  nowMs = currentTime(),
}: {
  updates: readonly PromoterUpdate[];
  entityNames: ById;
  entityTypes?: ById;
  nowMs?: number;
}): FollowingActivityItem[] {
  // An update without a publication time, id or text is dropped here. The time is renamed to
  // createdAt, the field the finished line also carries.
  const published = updates.flatMap(({ publishedAt, ...update }) =>
    publishedAt && update.id.trim() && update.body.trim() ? { ...update, createdAt: publishedAt } : [],
  );

  // The limit applies before names are looked up, so an update whose entity has no name takes up
  // one of the 20 places and the result can be shorter.
  return sortNewestFirst(published)
    .slice(0, MAX_UPDATES)
    .flatMap(({ id, entityId, body, createdAt, eventIds }): FollowingActivityItem | [] => {
      const actorName = trimToNull(entityNames.get(entityId));
      if (!actorName) return [];

      // Takes the first id that is not blank, trimmed. Without one, the line points to the post
      // itself.
      const eventId = eventIds.map(trimToUndefined).find(Boolean);
      return {
        id: `promoter-update:${id}`,
        eventId,
        actorName,
        actorEntityId: entityId,
        actorEntityType: readOneOf(entityTypes?.get(entityId), PUBLIC_ENTITY_TYPES) ?? undefined,
        action: 'posted_update',
        activityKind: 'organizer',
        targetName: quote(body),
        targetType: eventId ? 'event' : 'post',
        createdAt,
        timeAgo: formatActivityAge(createdAt, nowMs),
      };
    });
}

export function resolveEntityUpdateReadiness({
  body,
  currentEntityId,
  linkedEventEntityId,
  ...update
}: { body: string } & Partial<Record<'eventId' | 'currentEntityId' | 'linkedEventEntityId', MaybeText>>): {
  canPublish: boolean;
  hint?: string;
  eventId?: string;
} {
  if (!body.trim()) return { canPublish: false, hint: t('create.generalPost.addUpdateText') };

  // The trimmed id is what gets checked and returned, so the caller should use this value and not
  // its own input. An id such as "draft-1" fails because it is not a UUID.
  const eventId = trimToEmpty(update.eventId);
  const isOwnEvent = !currentEntityId || currentEntityId === linkedEventEntityId;
  return isUuid(eventId) && isOwnEvent
    ? { canPublish: true, eventId }
    : { canPublish: false, hint: t('create.generalPost.attachOrganizerEvent') };
}
