import { currentSessionOwnerId } from '@/core/session/account';
import { getLaunchUrl, getPageOrigin } from '@/platform/links/incomingLinks';
import { startAuthRuntime } from '@/stores/auth/authRuntime';
import { hydrateAuthSession } from '@/stores/auth/session';
import { prefetchHomeFeed } from '@/stores/discovery/prefetchHomeFeed';
import { useNotificationStore } from '@/stores/notifications/useNotificationStore';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfessionalHomePreferenceStore } from '@/stores/professional/useProfessionalHomePreferenceStore';
import { hydratePersistedProfilePreview } from '@/stores/profile/installProfile';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { reportBootstrapFailure } from './hydrateStores';

/** For a member who opens the app on their notifications, or on home if this device knows them. */
async function prefetchFirstScreen(): Promise<void> {
  const [link] = await Promise.all([
    getLaunchUrl(),
    hydrateAuthSession(),
    useOnboardingStore.getState().hydrate(),
  ]);
  const userId = currentSessionOwnerId();
  if (userId && link?.endsWith('/notifications')) return useNotificationStore.getState().refreshInbox();
  const opensOnHome = link === null || link === `${getPageOrigin()}/`;
  if (!userId || !opensOnHome || !useOnboardingStore.getState().onboarded) return;

  // Home is drawn once this is known too.
  void useProfessionalHomePreferenceStore.getState().hydrateForOwner(userId);
  await hydratePersistedProfilePreview();
  if (useProfileStore.getState().profile?.id === userId) await prefetchHomeFeed(userId);
}

/**
 * Restores the session and asks for the first screen's data while the router is still mounting. No auth event may
 * be missed meanwhile, so it listens until the answered function says that `AuthProvider` does.
 */
export function startAhead(): () => void {
  const handOver = startAuthRuntime();
  prefetchFirstScreen().catch((error: unknown) => reportBootstrapFailure(error, 'prefetchFirstScreen'));
  return handOver;
}
