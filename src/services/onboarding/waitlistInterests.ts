import { getSupabaseSafe } from '@/core/backend/client';

/** The interests that the member listed when joining the waitlist. They are only a head start, so a failure is null. */
export async function fetchWaitlistInterestsMetadata(): Promise<{
  ownerId: string;
  interests: unknown;
} | null> {
  // Not `getUser`: refused after a sign-out, its late answer makes the client drop the next sign-in's session.
  const answer = await getSupabaseSafe()
    ?.auth.getSession()
    .catch(() => null);
  const user = answer?.data.session?.user;
  return user ? { ownerId: user.id, interests: user.user_metadata.interests } : null;
}
