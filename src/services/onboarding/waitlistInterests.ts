import { getSupabaseSafe } from '@/core/backend/client';

/** The interests that the member listed when joining the waitlist. They are only a head start, so a failure is null. */
export async function fetchWaitlistInterestsMetadata(): Promise<{
  ownerId: string;
  interests: unknown;
} | null> {
  const answer = await getSupabaseSafe()
    ?.auth.getUser()
    .catch(() => null);
  const user = answer?.data.user;
  return user ? { ownerId: user.id, interests: user.user_metadata.interests } : null;
}
