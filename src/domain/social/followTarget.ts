import { foldWords } from '@/core/text/fold';
import { isUuid } from '@/core/text/uuid';
import { isOneOf, readRecord, readString } from '@/core/values/read';
import { slugOrganizerKey } from '@/domain/events/sources/organizers';

import type { EntityFollow } from './entityFollow';
import { FOLLOW_SUBJECT_TYPES, type FollowItem, type FollowSubjectType } from './followItem';
import type { FollowInput } from './followList';

export type FollowTarget = FollowInput & {
  /** The subject's id in its own table. The public entity can be looked up by this id. */
  canonicalId?: string | null;
  publicEntityId?: string | null;
};

export function parseFollowTarget(value: unknown): FollowTarget | null {
  const target = readRecord(value);
  const { subjectType, subjectKey, displayName } = target;
  if (!isOneOf(subjectType, FOLLOW_SUBJECT_TYPES) || typeof subjectKey !== 'string') return null;
  return {
    subjectType,
    subjectKey,
    displayName: readString(displayName) ?? subjectKey,
    avatarUrl: readString(target.avatarUrl),
    canonicalId: readString(target.canonicalId),
    publicEntityId: readString(target.publicEntityId),
  };
}

export function isEntityBackedFollowSubjectType(type: FollowSubjectType): boolean {
  return type !== 'user';
}

export function resolveCanonicalId({ subjectType, subjectKey, canonicalId }: FollowTarget): string | null {
  return canonicalId ?? (subjectType === 'venue' ? subjectKey : null);
}

/**
 * A suggested team uses its own key, while its page uses the id of its public entity. Only the name is the same in
 * both.
 */
function isSameTeam(item: FollowItem, { subjectType, subjectKey, displayName }: FollowTarget): boolean {
  return (
    subjectType === 'team' &&
    item.subjectType === 'team' &&
    isUuid(item.subjectKey) !== isUuid(subjectKey) &&
    foldWords(displayName) !== '' &&
    foldWords(item.displayName) === foldWords(displayName)
  );
}

/**
 * Finds the records of the member's follow. There can be one for the subject's public entity, and an older one for the
 * subject's own key. Most records of `entityFollows` are also in `follows`, with the same id.
 */
export function findFollowRecords(
  target: FollowTarget,
  follows: readonly FollowItem[],
  entityFollows: readonly EntityFollow[],
): { items: FollowItem[]; entityFollow: EntityFollow | undefined } {
  const { subjectType, subjectKey, displayName, publicEntityId } = target;
  const keys = subjectType === 'organizer' ? [subjectKey, slugOrganizerKey(displayName)] : [subjectKey];
  const direct = entityFollows.find(({ entityId }) => entityId === publicEntityId);
  const items = follows.filter(
    (item) =>
      item.id === direct?.id ||
      (item.subjectType === subjectType && keys.includes(item.subjectKey)) ||
      isSameTeam(item, target),
  );
  return {
    items,
    entityFollow: direct ?? entityFollows.find(({ id }) => items.some((item) => item.id === id)),
  };
}
