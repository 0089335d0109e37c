import { isAuthRouteSegment, type RouteSegments } from '@/domain/auth/routing/routeSegments';
import { resolveOnboardingRedirect } from '@/domain/shell/onboardingRedirect';
import type { PlainHref } from '@/domain/shell/routeHref';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { hasPendingPasswordRecovery } from '@/services/auth/recovery/recoveryFlags';
import { hasUnclaimedGuestDraft } from '@/services/onboarding/guestDraft';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { useLocaleStore } from '@/stores/settings/useLocaleStore';

import { useAccountDestination } from './useAccountDestination';
import { useIncomingLinks } from './useIncomingLinks';

export type OnboardingRedirect = {
  /** True once the stored state is restored and the app knows whether a link opened it. Draw no screens before that. */
  isReady: boolean;
  href: PlainHref | null;
  isSignedIn: boolean;
  mayEnterApp: boolean;
  isOpenedByLink: boolean;
};

export function useOnboardingRedirect(segments: RouteSegments, retries: number): OnboardingRedirect {
  const account = useAccountDestination(segments, retries);
  const links = useIncomingLinks(segments, account !== null);
  const isSignedIn = useSessionOwnerId() !== null;
  const isLanguageChosen = useLocaleStore((state) => state.hasCompletedLanguagePrompt);
  const onboarded = useOnboardingStore((state) => state.onboarded);
  // While a profile is being saved, don't redirect. The screen that saves it opens the next screen.
  const isHeld = useProfileStore((state) => state.isSaving);

  const isRecovering = isAuthRouteSegment(segments) && hasPendingPasswordRecovery();
  const isReady = account !== null && links.isChecked;
  const href =
    isReady && !isHeld
      ? resolveOnboardingRedirect({
          segments,
          account,
          isSignedIn,
          isLanguageChosen,
          onboarded,
          isNewcomer: hasUnclaimedGuestDraft(),
          isFollowingAuthLink: links.isFollowingAuthLink || isRecovering,
          hasEmailResumeLink: links.hasEmailResumeLink,
        })
      : null;
  return {
    isReady,
    href,
    isSignedIn,
    mayEnterApp: account?.destination === 'tabs',
    isOpenedByLink: links.isOpenedByLink,
  };
}
