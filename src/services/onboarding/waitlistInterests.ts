import { getSupabaseSafe } from '@/core/backend/client';

/** Null after an error, because the interests only prefill the answers. */
export async function fetchWaitlistInterestsMetadata(): Promise<{
  ownerId: string;
  interests: unknown;
} | null> {
  // Don't use `getUser`. After a sign-out it is refused, and its late response would make the client delete the next
  // member's session.
  const answer = await getSupabaseSafe()
    ?.auth.getSession()
    .catch(() => null);
  const user = answer?.data.session?.user;
  return user ? { ownerId: user.id, interests: user.user_metadata.interests } : null;
}
