import { useEffect, useState } from 'react';

import {
  findFollowRecords,
  type FollowTarget,
  isEntityBackedFollowSubjectType,
  resolveCanonicalId,
} from '@/domain/social/followTarget';
import { lookupPublicEntityId } from '@/services/entities/entityIds';
import { followEntitySubject, unfollowEntitySubject } from '@/stores/social/entitySubjectFollows';
import { useProfileShadow } from '@/stores/social/profileShadow';

import { useEntityFollows } from './useEntityFollows';
import { useUserFollows } from './useUserFollows';

function usePublicEntityId(target: FollowTarget) {
  const { subjectType, displayName, publicEntityId } = target;
  const canonicalId = resolveCanonicalId(target);
  const [foundId, setFoundId] = useState<string | null>(null);

  useEffect(() => {
    if (publicEntityId || subjectType === 'user') return undefined;
    let isWanted = true;
    void lookupPublicEntityId({ entityType: subjectType, name: displayName, canonicalId }).then(
      (id) => isWanted && id && setFoundId(id),
    );
    return () => {
      isWanted = false;
    };
  }, [canonicalId, displayName, publicEntityId, subjectType]);

  return [publicEntityId ?? foundId, setFoundId] as const;
}

/** Give the component a different `key` for each subject, because this hook keeps the id that it has looked up. */
export function useFollowToggle(subject: FollowTarget) {
  const userFollows = useUserFollows();
  const entityFollows = useEntityFollows();
  const shadow = useProfileShadow(subject.subjectKey);
  const [publicEntityId, rememberEntityId] = usePublicEntityId(subject);

  const target = { ...subject, publicEntityId };
  const { ensureHydrated } = userFollows;
  const isPerson = subject.subjectType === 'user';
  useEffect(() => {
    if (isPerson) void ensureHydrated();
  }, [isPerson, ensureHydrated]);

  const { items, entityFollow } = findFollowRecords(target, userFollows.follows, entityFollows.follows);
  const isRecorded = items.length > 0 || entityFollow !== undefined;

  if (!isEntityBackedFollowSubjectType(subject.subjectType) && !publicEntityId) {
    const { subjectType, subjectKey, displayName, avatarUrl } = subject;
    const person = { subjectType, subjectKey, displayName, avatarUrl };
    return {
      canFollow: userFollows.enabled,
      isFollowing: shadow.isFollowing ?? isRecorded,
      isKnown:
        !userFollows.enabled || shadow.isFollowing !== undefined || isRecorded || !userFollows.isLoading,
      setFollowing(follow: boolean): Promise<boolean> {
        if (follow !== isRecorded) return userFollows.toggleFollow(person);
        // The list may be older than what the button showed, and a toggle would then do the opposite. So follow or
        // unfollow explicitly.
        return follow ? userFollows.follow(person) : userFollows.unfollow(person);
      },
    };
  }

  return {
    canFollow: entityFollows.enabled,
    isFollowing: isRecorded,
    isKnown: isRecorded || entityFollows.hydrated,
    async setFollowing(follow: boolean): Promise<boolean> {
      if (!follow) return unfollowEntitySubject(target);
      const { ok, entityId } = await followEntitySubject(target);
      rememberEntityId(entityId);
      return ok;
    },
  };
}
