import { MINUTE_MS, SECOND_MS } from '../time/durations';

// A key's parts are joined by colons. The first part is its family, so that a prefix can invalidate a whole family.

export const CACHE_TTL = {
  createOptions: 2 * MINUTE_MS,
  events: 2 * MINUTE_MS,
  followingActivity: 45 * SECOND_MS,
  followingSuggestions: 3 * MINUTE_MS,
  map: 5 * MINUTE_MS,
  notifications: 30 * SECOND_MS,
  preferenceProfile: 5 * MINUTE_MS,
  profile: 2 * MINUTE_MS,
  profileStale: 30 * MINUTE_MS,
  pulse: 45 * SECOND_MS,
  userBootstrap: 2 * MINUTE_MS,
  worldCup: 3 * MINUTE_MS,
} as const;

export type PulseCacheSection = 'live' | 'highlights' | 'rsvp' | 'posts' | 'feed';

export function buildPulseSectionCacheKey(
  section: PulseCacheSection,
  cityKey: string,
  extra?: string,
): string {
  return `pulse:${section}:${cityKey}${extra ? `:${extra}` : ''}`;
}

export function buildWorldCupHubCacheKey(cityKey?: string | null): string {
  return `worldCup:hub:${cityKey || 'global'}`;
}

export function buildUserBootstrapCacheKey(userId: string, part: 'profile'): string {
  return `userBootstrap:${userId}:${part}`;
}

/** Rounds the edges to about ten metres, so that nearly identical areas share a key. */
export function hashDiscoveryBbox(box: { north: number; south: number; east: number; west: number }): string {
  return [box.north, box.south, box.east, box.west].map((degrees) => degrees.toFixed(4)).join(',');
}
