/*
 * Turns a profile into the rows for the profiles and fan_passports tables, and compares them with
 * existing rows before a save. The two build functions normalize the values and choose between
 * null, which clears a column, and undefined, which leaves it alone. The two merge functions then
 * take the new and the existing row, both in the shape that the builders return, and reduce them
 * with pickChanged.
 */
import type { TablesInsert } from '@/core/backend/database.generated';
import { trimToNull } from '@/core/text/trim';
import { pickChanged } from '@/core/values/edits';
import { profileWorldCupTeamsHasSelections } from '@/domain/sports/preferences/profileWorldCupTeams';
import { encodeProfileWorldCupTeams } from '@/domain/sports/preferences/teamEntries';
import type { ProfileWorldCupTeams } from '@/domain/sports/preferences/teamPreference';

import {
  hasMeaningfulProfileUsername,
  isChosenDisplayName,
  pickPersistedDisplayName,
  pickPersistedUsername,
} from '../displayNames';
import { normalizeInstagramHandle, normalizeProfilePronouns, normalizeWebsiteUrl } from '../passportFields';
import type { Profile, ProfileLocation } from '../profile';
import { hasHomeCity } from '../profileLocation';
import { mergeVibeTagsForSave } from '../taste/scenePassport';
import { normalizeUsernameInput } from '../usernames';

/**
 * One of these is enough: the mode is on, a host city is set, or teams are selected.
 */
export function hasWorldCupChoices(teams: ProfileWorldCupTeams): boolean {
  return teams.modeEnabled || Boolean(teams.hostCityKey) || profileWorldCupTeamsHasSelections(teams);
}

// The builders list each column, so that they never send a column that only the server may write. An undefined column
// isn't sent either, so its stored value stays.

export function buildProfilesRow({ id, fanPassport }: Profile) {
  // Without a home city this is undefined and not null, so the stored city isn't cleared. The same
  // value goes into home_city and selected_city.
  const homeCity = hasHomeCity(fanPassport.location) ? fanPassport.location.city.trim() : undefined;
  // Normalized before the check below, so that the text that is judged is also the text that is
  // stored.
  const username = normalizeUsernameInput(fanPassport.username);

  return {
    display_name: isChosenDisplayName(fanPassport.displayName, id) ? fanPassport.displayName.trim() : null,
    username: hasMeaningfulProfileUsername(username) ? username : null,
    bio: trimToNull(fanPassport.bio),
    pronouns: normalizeProfilePronouns(fanPassport.pronouns),
    website_url: normalizeWebsiteUrl(fanPassport.websiteUrl),
    instagram_handle: normalizeInstagramHandle(fanPassport.instagramHandle),
    home_city: homeCity,
    selected_city: homeCity,
  } satisfies Partial<TablesInsert<'profiles'>>;
}

/** Writes all location columns or none, so that a new city never keeps the old city's key. */
function buildLocationColumns(location: ProfileLocation) {
  if (!hasHomeCity(location)) return {};
  // A missing detail is written as null and not left out, so that it overwrites what belonged to
  // the previous city. The fallback for coordinates uses ??, which keeps a latitude or longitude
  // of 0.
  return {
    home_city: location.city.trim(),
    home_city_name: location.city.trim(),
    home_city_key: trimToNull(location.locationKey),
    home_city_label: trimToNull(location.locationLabel),
    home_state: trimToNull(location.state),
    home_country: trimToNull(location.country),
    home_lat: location.coordinates?.[0] ?? null,
    home_lng: location.coordinates?.[1] ?? null,
  };
}

/**
 * Ids and labels of interests come from the same list in the same order, because they are paired
 * by position when read. The primary language is the first one marked as such, or null if none is.
 */
export function buildFanPassportRow(profile: Profile) {
  return {
    ...buildLocationColumns(profile.fanPassport.location),
    interest_cluster_ids: profile.interestClusters.map(({ id }) => id),
    interest_clusters: profile.interestClusters.map(({ label }) => label),
    followed_tribes: profile.tribes.map(({ id }) => id),
    languages: profile.languages.map(({ code }) => code),
    primary_language: profile.languages.find(({ isPrimary }) => isPrimary)?.code ?? null,
    culture_tags: profile.cultures.map(({ id }) => id),
    vibe_tags: mergeVibeTagsForSave(profile.vibes, profile.scenePassport),
    up_for_random: profile.upForRandom.enabled,
    world_cup_teams: encodeProfileWorldCupTeams(profile.worldCupTeams),
    world_cup_mode_enabled: profile.worldCupTeams.modeEnabled,
  } satisfies Partial<TablesInsert<'fan_passports'>>;
}

type RowMerge<Row> = { next: Row; existing: Row };

/** The name and the username are never cleared. */
export function mergeProfilesRowForSave({ next, existing }: RowMerge<ReturnType<typeof buildProfilesRow>>) {
  // The two names come after the spread, so they replace whatever pickChanged returned for them
  // and are part of the result even when they haven't changed.
  return {
    ...pickChanged(existing, next),
    display_name: pickPersistedDisplayName({
      candidate: next.display_name,
      existing: existing.display_name,
    }),
    username: pickPersistedUsername({ candidate: next.username, existing: existing.username }),
  };
}

export function mergeFanPassportRowForSave({
  next,
  existing,
}: RowMerge<ReturnType<typeof buildFanPassportRow>>) {
  return pickChanged(existing, next);
}
