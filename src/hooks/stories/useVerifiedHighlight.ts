import { raceTimeout } from '@/core/async/timeout';
import { SECOND_MS } from '@/core/time/durations';
import type { StoryItem } from '@/domain/stories/storyItem';
import { useBlockedUserIds } from '@/hooks/profile/useBlockedUserIds';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { getPublicSceneForShare } from '@/services/stories/publicScene';

const VERIFICATION_TIMEOUT_MS = 10 * SECOND_MS;

/**
 * Returns the candidate's current version if it is still a public highlight and its author isn't blocked. Otherwise,
 * returns null.
 */
export function useVerifiedHighlight(candidate: StoryItem | null): StoryItem | null {
  const { isBlockedUser } = useBlockedUserIds();
  const { clipId = '', userId } = candidate ?? {};
  // `isBlockedUser` returns true for everyone until the list of blocked members has loaded.
  const mayVerify = userId !== undefined && !isBlockedUser(userId);

  const { value: scene } = useScopedValue(clipId && mayVerify ? clipId : null, () =>
    raceTimeout(
      getPublicSceneForShare(clipId, { requireHighlight: true }),
      VERIFICATION_TIMEOUT_MS,
      () => null,
    ),
  );
  return scene && scene.story.userId === userId && scene.story.clipId === clipId ? scene.story : null;
}
