import { featureFlags } from '@config/featureFlags';

import { sanitizeRestrictedTournamentUserCopy } from './wording';

/** A review-safe build shows no tournament or league branding, "official" claims or YouTube surfaces. */
export function isAppStoreReviewSafeContent(): boolean {
  return featureFlags.appStoreReviewSafeContent;
}

export function isRestrictedTournamentBrandingAllowed(): boolean {
  return !isAppStoreReviewSafeContent();
}

export function areYoutubeContentSurfacesEnabled(): boolean {
  if (isAppStoreReviewSafeContent()) return false;
  return (
    featureFlags.enableYoutubeHighlights ||
    featureFlags.enableYoutubeTrendingClips ||
    featureFlags.enableYoutubeLive
  );
}

export function renderMatchdayUserCopy(text: string): string {
  return isAppStoreReviewSafeContent() && text.trim() ? sanitizeRestrictedTournamentUserCopy(text) : text;
}
