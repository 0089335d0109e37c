/*
 * Holds the settings and favourites of each sport and converts them to and from a flat list of
 * strings. Encoding writes one settings entry for each stored sport, then one for each favourite.
 * Parsing offers every entry to both readers, which skip what does not fit their pattern and add
 * the rest to one shared record.
 */
import { unique } from '@/core/values/lists';

import { isSportsInterestId, SPORTS_INTEREST_IDS, type SportsInterestId } from './sportInterests';

export interface ProfileSportPreference {
  showEvents: boolean;
  alertsEnabled: boolean;
  favoriteIds: string[];
}

export type SportPreferences = Partial<Record<SportsInterestId, ProfileSportPreference>>;

export const DEFAULT_PROFILE_SPORT_PREFERENCE: Readonly<ProfileSportPreference> = {
  showEvents: true,
  alertsEnabled: true,
  favoriteIds: [],
};

const SETTINGS_PREFIX = 'sport-pref:';
const FAVORITE_PREFIX = 'sport-favorite:';
/**
 * Matches a whole entry such as 'sport-pref:tennis:events:1:alerts:0'; a flag other than 0 or 1
 * makes it fail.
 */
const SETTINGS_ENTRY = new RegExp(`^${SETTINGS_PREFIX}([^:]+):events:([01]):alerts:([01])$`);
const FAVORITE_ENTRY = new RegExp(`^${FAVORITE_PREFIX}([^:]+):(.*)$`);

/**
 * Only missing values take the default, so a stored false stays false. Missing favourites start
 * from a new array, not from the one in the shared default.
 */
export function profileSportPreference(
  preferences: SportPreferences | null | undefined,
  sportId: SportsInterestId,
): ProfileSportPreference {
  const stored = preferences?.[sportId];
  return {
    showEvents: stored?.showEvents ?? DEFAULT_PROFILE_SPORT_PREFERENCE.showEvents,
    alertsEnabled: stored?.alertsEnabled ?? DEFAULT_PROFILE_SPORT_PREFERENCE.alertsEnabled,
    favoriteIds: unique(stored?.favoriteIds ?? []),
  };
}

/** Removes the favourites in sports that the member has removed, because no screen would show them. */
export function dropFavoritesOfOtherSports(
  preferences: SportPreferences | undefined,
  sportIds: readonly SportsInterestId[],
): SportPreferences {
  // The record and the changed preferences are copied, so the caller's object stays as it was. A
  // removed sport keeps its two switches.
  const kept = { ...preferences };
  for (const sportId of SPORTS_INTEREST_IDS) {
    const preference = kept[sportId];
    if (preference && !sportIds.includes(sportId)) kept[sportId] = { ...preference, favoriteIds: [] };
  }
  return kept;
}

/**
 * Skips sports that have nothing stored, so defaults are not written out for them. A tennis
 * favourite 'a b' becomes 'sport-favorite:tennis:a%20b'.
 */
export function encodeSportPreferenceEntries(preferences: SportPreferences | null | undefined): string[] {
  return SPORTS_INTEREST_IDS.filter((sportId) => preferences?.[sportId]).flatMap((sportId) => {
    const { showEvents, alertsEnabled, favoriteIds } = profileSportPreference(preferences, sportId);
    const favorites = favoriteIds.map((id) => id.trim()).filter(Boolean);
    return [
      `${SETTINGS_PREFIX}${sportId}:events:${Number(showEvents)}:alerts:${Number(alertsEnabled)}`,
      ...favorites.map((id) => `${FAVORITE_PREFIX}${sportId}:${encodeURIComponent(id)}`),
    ];
  });
}

export function parseSportPreferenceEntries(entries: readonly string[] | null | undefined): SportPreferences {
  const preferences: SportPreferences = {};
  // Each reader starts from what the record already holds and replaces only its own fields, so a
  // favourite may come before the settings of its sport. Of two settings entries for one sport,
  // the last wins.
  for (const entry of entries ?? []) {
    readSettings(entry, preferences);
    readFavorite(entry, preferences);
  }
  return preferences;
}

function readSettings(entry: string, into: SportPreferences): void {
  // If the pattern does not match, `sportId` is undefined and the check below ends the call.
  const [, sportId, events, alerts] = SETTINGS_ENTRY.exec(entry) ?? [];
  if (!isSportsInterestId(sportId)) return;
  into[sportId] = {
    ...profileSportPreference(into, sportId),
    showEvents: events === '1',
    alertsEnabled: alerts === '1',
  };
}

function readFavorite(entry: string, into: SportPreferences): void {
  const [, sportId, encoded = ''] = FAVORITE_ENTRY.exec(entry) ?? [];
  const favoriteId = decodeFavoriteId(encoded);
  if (!isSportsInterestId(sportId) || !favoriteId) return;
  const current = profileSportPreference(into, sportId);
  into[sportId] = { ...current, favoriteIds: unique([...current.favoriteIds, favoriteId]) };
}

/**
 * decodeURIComponent throws on a broken escape such as a lone '%'. Returning null skips that
 * favourite, and the other entries are still read.
 */
function decodeFavoriteId(encoded: string): string | null {
  try {
    return decodeURIComponent(encoded).trim();
  } catch {
    return null;
  }
}
