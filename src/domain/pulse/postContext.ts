/*
 * Works out the short texts that go with a post and picks the posts for a nearby feed. The context
 * label and the context check share one link description, in which an event wins over a place and
 * a place over a live session. The feed filter drops old posts first, then matches the rest
 * against the anchor.
 */
import type { Translate } from '@i18n/translationKey';

import { firstNonBlank, trimToNull } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';

import { hasNearbyAnchor, matchesPulseNearbyCity, type NearbyAnchor } from './nearbyCity';
import { NEARBY_POST_MAX_AGE_MS, PULSE_UNNAMED_CREATOR, type PulsePost } from './pulsePost';

/**
 * Needs a hyphen between letters or digits: "new-york" counts as a key, "Paris" and "New York"
 * don't.
 */
export function looksLikeCityKey(text: string): boolean {
  return /^[a-z0-9]+(-[a-z0-9]+)+$/i.test(text.trim());
}

function describeLink(post: PulsePost): string | null {
  if (trimToNull(post.eventId)) return 'Linked event';
  if (firstNonBlank(post.placeId, post.venueId)) return 'Linked place';
  return trimToNull(post.liveSessionId) && 'Live session';
}

export function hasPulsePostContext(post: PulsePost): boolean {
  return describeLink(post) !== null;
}

export function resolvePulsePostContextLabel(post: PulsePost): string | null {
  return firstNonBlank(post.hostName, describeLink(post), looksLikeCityKey(post.city) ? null : post.city);
}

export function displayPulseCreatorName(name: string | null | undefined, translate: Translate): string {
  return name && name !== PULSE_UNNAMED_CREATOR ? name : translate('pulse.unnamedCreator');
}

export function filterPulsePostsForNearbyCity(
  posts: readonly PulsePost[],
  anchor: NearbyAnchor,
  nowMs = currentTime(),
): PulsePost[] {
  // A post whose date can't be read gets an infinite age and drops out. One dated in the future
  // has a negative age and stays.
  const recent = posts.filter(
    (post) => nowMs - (parseInstant(post.createdAt) ?? -Infinity) <= NEARBY_POST_MAX_AGE_MS,
  );
  if (!hasNearbyAnchor(anchor)) return recent;
  return recent.filter(
    (post) => firstNonBlank(post.city, post.cityKey) && matchesPulseNearbyCity(post, anchor),
  );
}
