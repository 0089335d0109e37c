import { useEffect, useState } from 'react';

import { SECOND_MS } from '@/core/time/durations';
import type { StoryItem } from '@/domain/stories/storyItem';
import { useBlockedUserIds } from '@/hooks/profile/useBlockedUserIds';
import { getPublicSceneForShare } from '@/services/stories/publicScene';

const VERIFICATION_TIMEOUT_MS = 10 * SECOND_MS;

/** The candidate as the backend knows it now, if it is still a public highlight of the same, unblocked author. */
export function useVerifiedHighlight(candidate: StoryItem | null): StoryItem | null {
  const { isBlockedUser } = useBlockedUserIds();
  const [verified, setVerified] = useState<StoryItem>();
  const { clipId, userId } = candidate ?? {};
  // Everyone counts as blocked until the list is verified.
  const mayVerify = userId !== undefined && !isBlockedUser(userId);

  useEffect(() => {
    if (!clipId || !mayVerify) return undefined;
    let isWanted = true;
    const abandon = () => {
      isWanted = false;
    };
    const timer = setTimeout(abandon, VERIFICATION_TIMEOUT_MS);
    void getPublicSceneForShare(clipId, { requireHighlight: true }).then(
      (scene) => isWanted && setVerified(scene?.story),
    );
    return () => {
      clearTimeout(timer);
      abandon();
    };
  }, [clipId, mayVerify]);

  return mayVerify && verified?.userId === userId && verified.clipId === clipId ? verified : null;
}
