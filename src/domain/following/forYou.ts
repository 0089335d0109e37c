/*
 * Produces the short texts that explain why an event is suggested. One function picks a suggestion
 * from the feed items, and the other finds a reason from a follow, a saved interest or the
 * viewer's scene profile. Both return nothing when there is no good ground, so callers must handle
 * that case.
 */
import type { Translate } from '@i18n/translationKey';

import { isKeyOf } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { localizeSceneLabel } from '@/domain/profile/taste/sceneCatalogs';
import { nameTaste } from '@/domain/profile/taste/sceneIdentity';
import { collectSceneInterestMatches } from '@/domain/ranking/taste/sceneMatching';
import { eventToSceneDiscoveryTarget } from '@/domain/ranking/taste/sceneTarget';
import type { UserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';

import type { FollowingItem } from './followingItem';

export type FollowingSuggestion = { suggestion: string; reason: string; eventId: string };

/** The best-ranked event that matches a follow. */
export function buildFollowingAiSuggestion(
  items: readonly FollowingItem[],
  t: Translate,
): FollowingSuggestion | null {
  // Takes the first usable item, so the items must arrive already ranked.
  for (const { eventId, eventTitle, venueName, contextLine } of items) {
    const title = eventTitle.trim();
    const venue = venueName.trim();
    // The context line becomes the reason, so an item without one can't be suggested, nor can one
    // without a title or an id.
    if (!contextLine || !title || !eventId.trim()) continue;
    return {
      eventId,
      reason: contextLine,
      suggestion: venue ? t('following.eventAtVenue', { title, venue }) : title,
    };
  }
  return null;
}

/**
 * Doubles as the list of accepted match reasons: a reason that is not a key here gives no text.
 */
const REASON_KEYS = {
  city_context: 'following.recommendation.nearCity',
  category_match: 'following.recommendation.interest',
  venue_vibe_match: 'following.recommendation.vibe',
  tribe_match: 'following.contextFromFollow',
} as const;

interface RecommendationGrounds {
  followedEntityName?: string;
  savedNightlife?: boolean;
  event?: DiscoveryEvent;
  sceneProfile?: UserDiscoveryWeights['sceneInterest'];
}

export function buildRecommendationReason(
  { followedEntityName, savedNightlife, event, sceneProfile }: RecommendationGrounds,
  t: Translate,
): string | undefined {
  // The grounds are tried from the most specific to the least. A name of only spaces counts as
  // missing, so the next ground gets its turn.
  const name = followedEntityName?.trim();
  if (name) return t('following.contextFromFollow', { name });
  if (savedNightlife) return t('following.recommendation.savedNightlife');
  if (!event || !sceneProfile) return undefined;

  // Only the first match is considered. If it has no label or its reason is not in the table,
  // later matches are not tried.
  const [match] = collectSceneInterestMatches(eventToSceneDiscoveryTarget(event), sceneProfile);
  if (!match?.label || !isKeyOf(REASON_KEYS, match.reason)) return undefined;
  // Labels of tribe matches are localized as scenes; those of the other reasons go through
  // nameTaste.
  const nameIt = match.reason === 'tribe_match' ? localizeSceneLabel : nameTaste;
  return t(REASON_KEYS[match.reason], { name: nameIt(match.label, t) });
}
