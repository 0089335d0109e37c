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

  // Home needs this before it can render.
  void useProfessionalHomePreferenceStore.getState().hydrateForOwner(userId);
  await hydratePersistedProfilePreview();
  if (useProfileStore.getState().profile?.id === userId) await prefetchHomeFeed(userId);
}

/**
 * Listens for auth events before the router is mounted, so that none is missed. Call the returned function as soon as
 * `AuthProvider` listens too.
 */
export function startBeforeRouter(): () => void {
  const handOver = startAuthRuntime();
  prefetchFirstScreen().catch((error: unknown) => reportBootstrapFailure(error, 'prefetchFirstScreen'));
  return handOver;
}
