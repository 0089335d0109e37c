import { invalidateOnFollowChange } from '@/core/cache/invalidation';
import { captureAccount } from '@/core/session/account';
import { findFollowRecords, type FollowTarget, resolveCanonicalId } from '@/domain/social/followTarget';
import { resolveWorldCupTeam } from '@/domain/worldCup/tournament/teams';
import { resolveOrCreatePublicEntityId } from '@/services/entities/entityIds';
import { bumpFollowMutationEpoch } from '@/services/social/followEpoch';

import { useEntityFollowsStore } from './useEntityFollowsStore';
import { useFollowStore } from './useFollowStore';

/**
 * Whether the team has no known row in `teams` to which a public entity could be linked. Don't create an entity for
 * such a team, because it would be named after the team's key.
 */
function isTeamWithoutRecord({ subjectType, subjectKey, canonicalId }: FollowTarget): boolean {
  return subjectType === 'team' && !canonicalId && !resolveWorldCupTeam(subjectKey);
}

async function resolveEntityId(target: FollowTarget): Promise<string | null> {
  const { subjectType, subjectKey, displayName, publicEntityId } = target;
  if (publicEntityId) return publicEntityId;
  if (subjectType === 'user' || isTeamWithoutRecord(target)) return null;
  return resolveOrCreatePublicEntityId({
    entityType: subjectType,
    name: subjectType === 'team' ? subjectKey : displayName,
    canonicalId: resolveCanonicalId(target),
  });
}

/** Reloads the member's follow list, because it includes entity follows. */
function refreshFollowList(): void {
  bumpFollowMutationEpoch();
  invalidateOnFollowChange();
  void useFollowStore.getState().refreshFollows({ force: true });
}

export async function followEntitySubject(
  target: FollowTarget,
): Promise<{ ok: boolean; entityId: string | null }> {
  const account = captureAccount();
  const entityId = await resolveEntityId(target);
  if (!account.isCurrent()) return { ok: false, entityId };

  if (entityId) {
    const ok = await useEntityFollowsStore.getState().follow(entityId);
    if (ok) refreshFollowList();
    return { ok, entityId };
  }
  const { subjectType, subjectKey, displayName, avatarUrl } = target;
  const isFollowedByKey = subjectType === 'organizer' || isTeamWithoutRecord(target);
  const input = { subjectType, subjectKey, displayName, avatarUrl };
  return { ok: isFollowedByKey && (await useFollowStore.getState().follow(input)), entityId };
}

/** Removes the follow in both forms: the entity follow, and the rows with the subject's key. */
export async function unfollowEntitySubject(target: FollowTarget): Promise<boolean> {
  const account = captureAccount();
  const { follows, unfollow } = useFollowStore.getState();
  const findRecords = () => findFollowRecords(target, follows, useEntityFollowsStore.getState().follows);
  // The follow may have been made on another device after the entity follows were loaded.
  if (!findRecords().entityFollow) await useEntityFollowsStore.getState().refresh();
  if (!account.isCurrent()) return false;

  const { items, entityFollow } = findRecords();
  if (entityFollow && !(await useEntityFollowsStore.getState().unfollow(entityFollow.entityId))) return false;

  const removals = await Promise.all(items.map(unfollow));
  if (items.length === 0) refreshFollowList();
  return removals.every(Boolean);
}
