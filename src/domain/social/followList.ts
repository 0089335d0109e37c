import { trimToNull } from '@/core/text/trim';
import { uniqueBy } from '@/core/values/lists';
import { readOneOf } from '@/core/values/read';

import {
  FOLLOW_SUBJECT_TYPES,
  type FollowItem,
  type FollowSubject,
  type FollowSubjectType,
} from './followItem';

export type FollowIdentity = Pick<FollowSubject, 'subjectType' | 'subjectKey'>;
export type FollowInput = FollowSubject & { avatarUrl?: string | null };

type FollowRow = {
  id: string;
  subject_type: string;
  subject_key: string;
  display_name: string | null;
  avatar_url: string | null;
  created_at: string;
};

/** Older rows use "profile" and "place". */
export function followSubjectTypeAliases(type: FollowSubjectType): string[] {
  if (type === 'user') return [type, 'profile'];
  return type === 'venue' ? [type, 'place'] : [type];
}

export function normalizeFollowSubjectType(stored: unknown): FollowSubjectType | null {
  if (stored === 'profile') return 'user';
  return stored === 'place' ? 'venue' : readOneOf(stored, FOLLOW_SUBJECT_TYPES);
}

export function mapFollowRow(row: FollowRow): FollowItem | null {
  const subjectType = normalizeFollowSubjectType(row.subject_type);
  if (!subjectType || !row.subject_key) return null;
  return {
    id: row.id,
    subjectType,
    subjectKey: row.subject_key,
    displayName: trimToNull(row.display_name) ?? row.subject_key,
    avatarUrl: row.avatar_url,
    createdAt: row.created_at,
  };
}

export function followDedupeKey({ subjectType, subjectKey }: FollowIdentity): string {
  return `${subjectType}:${subjectKey}`;
}

export function dedupeFollows(follows: readonly FollowItem[]): FollowItem[] {
  return uniqueBy(follows, followDedupeKey);
}

export function findFollow(follows: readonly FollowItem[], subject: FollowIdentity): FollowItem | undefined {
  return follows.find((item) => followDedupeKey(item) === followDedupeKey(subject));
}

export function replaceFollow(
  follows: readonly FollowItem[],
  subject: FollowIdentity,
  item?: FollowItem,
): FollowItem[] {
  const others = follows.filter((follow) => followDedupeKey(follow) !== followDedupeKey(subject));
  return item ? [item, ...others] : others;
}

/** Null if the backend's list is empty but the local one isn't, because this is probably a failed query. */
export function mergeRemoteFollowSnapshot(
  local: readonly FollowItem[],
  snapshot: readonly FollowItem[],
): FollowItem[] | null {
  return snapshot.length === 0 && local.length > 0 ? null : dedupeFollows(snapshot);
}

export function collectFollowedUserIds(follows: readonly FollowIdentity[]): Set<string> {
  return new Set(
    follows.flatMap(({ subjectType, subjectKey }) => (subjectType === 'user' ? subjectKey : [])),
  );
}
