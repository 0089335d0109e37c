/*
 * Assigns colours to map categories, pulse roles and the parts of the profile's pulse breakdown.
 */
import { Colors } from './colors';

/**
 * `community` is typed as a key that exists, so it can serve as a fallback, while a lookup of an
 * unlisted category gives undefined.
 */
export const MAP_CATEGORY_PIN_COLORS: Readonly<Record<string, string>> & { community: string } = {
  sports: '#3B82F6',
  music: '#A855F7',
  food: '#F97316',
  art: '#EC4899',
  nightlife: '#C8FF00',
  watch_party: '#22C55E',
  fan_zone: '#EF4444',
  community: '#06B6D4',
};

export const PULSE_COLOR_ROLE_TOKENS = {
  stale: '#7C8B84',
  warning: '#EF4444',
  watch_party: '#22C55E',
  nightlife: '#A855F7',
  curator: '#F5B83D',
  warming: '#F97316',
  verified: '#10B981',
};

export const PROFILE_PULSE_BREAKDOWN_COLORS = {
  eventsJoined: Colors.createPurple,
  eventsCreated: '#EC4899',
  checkIns: Colors.neonBlue,
  shares: '#10B981',
  communityHelp: '#F59E0B',
};
