import type { TablesInsert } from '@/core/backend/database.generated';
import { trimToNull } from '@/core/text/trim';
import { profileWorldCupTeamsHasSelections } from '@/domain/sports/preferences/profileWorldCupTeams';
import { encodeProfileWorldCupTeams } from '@/domain/sports/preferences/teamEntries';
import type { ProfileWorldCupTeams, WorldCupFieldsInput } from '@/domain/sports/preferences/teamPreference';

import { hasMeaningfulProfileUsername, isChosenDisplayName } from '../displayNames';
import { normalizeInstagramHandle, normalizeProfilePronouns, normalizeWebsiteUrl } from '../passportFields';
import type { ProfileVisibility } from '../privacyMode';
import type { DirectMessageAudience, Profile, ProfileLocation, SocialGraphAudience } from '../profile';
import { hasHomeCity } from '../profileLocation';
import { mergeVibeTagsForSave } from '../taste/scenePassport';
import { normalizeUsernameInput } from '../usernames';

// The builders list their columns one by one, so none that the server owns can be sent.
// A column left undefined is not sent either, and keeps what is stored.
export type ProfilesRowWrite = TablesInsert<'profiles'>;
export type FanPassportRowWrite = TablesInsert<'fan_passports'>;

export type PrivacyInput = {
  profileVisibility?: ProfileVisibility;
  socialGraphAudience?: SocialGraphAudience;
  directMessageAudience?: DirectMessageAudience;
  fanEnergyEnabled?: boolean;
  fanEnergyAnonymous?: boolean;
  isDiscoverable?: boolean;
  showCity?: boolean;
  showLinks?: boolean;
};

export function hasWorldCupChoices(teams: ProfileWorldCupTeams): boolean {
  return teams.modeEnabled || Boolean(teams.hostCityKey) || profileWorldCupTeamsHasSelections(teams);
}

/** An empty text clears its column. An unset one does so only with `clearsUnset`. */
export function buildProfilesRow({ id, fanPassport }: Profile, clearsUnset: boolean): ProfilesRowWrite {
  const column = (text: string | undefined, normalize: (text: string | undefined) => string | null) =>
    text === undefined && !clearsUnset ? undefined : normalize(text);
  const homeCity = hasHomeCity(fanPassport.location) ? fanPassport.location.city.trim() : undefined;
  const username = normalizeUsernameInput(fanPassport.username);

  return {
    id,
    display_name: isChosenDisplayName(fanPassport.displayName, id) ? fanPassport.displayName.trim() : null,
    username: hasMeaningfulProfileUsername(username) ? username : null,
    bio: column(fanPassport.bio, trimToNull),
    pronouns: column(fanPassport.pronouns, normalizeProfilePronouns),
    website_url: column(fanPassport.websiteUrl, normalizeWebsiteUrl),
    instagram_handle: column(fanPassport.instagramHandle, normalizeInstagramHandle),
    home_city: homeCity,
    selected_city: homeCity,
  };
}

/** All of the location or none of it, so that a new city never keeps the old one's key. */
function buildLocationColumns(location: ProfileLocation) {
  if (!hasHomeCity(location)) return {};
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

/** Lays onboarding's answers over the member's teams; it knows nothing of clubs, alerts or sports, which stay. */
export function applyWorldCupAnswers(
  teams: ProfileWorldCupTeams,
  answers: WorldCupFieldsInput,
): ProfileWorldCupTeams {
  return {
    ...teams,
    modeEnabled: answers.worldCupModeEnabled ?? teams.modeEnabled,
    primaryTeam: answers.primaryTeam ?? undefined,
    followedTeams: [...(answers.followedTeams ?? [])],
    hostCityKey: answers.worldCupHostCityKey ?? undefined,
    preferences: { ...teams.preferences, ...answers.worldCupPreferences },
  };
}

export function buildWorldCupColumns(teams: ProfileWorldCupTeams) {
  return { world_cup_teams: encodeProfileWorldCupTeams(teams), world_cup_mode_enabled: teams.modeEnabled };
}

export function buildFanPassportRow(
  profile: Profile,
  teams: ProfileWorldCupTeams | null,
): FanPassportRowWrite {
  return {
    user_id: profile.id,
    ...buildLocationColumns(profile.fanPassport.location),
    interest_cluster_ids: profile.interestClusters.map(({ id }) => id),
    interest_clusters: profile.interestClusters.map(({ label }) => label),
    followed_tribes: profile.tribes.map(({ id }) => id),
    languages: profile.languages.map(({ code }) => code),
    primary_language: profile.languages.find(({ isPrimary }) => isPrimary)?.code ?? null,
    culture_tags: profile.cultures.map(({ id }) => id),
    vibe_tags: mergeVibeTagsForSave(profile.vibes, profile.scenePassport),
    // A profile that never held the setting has no description for it.
    up_for_random: profile.upForRandom.enabled || (profile.upForRandom.description ? false : undefined),
    ...(teams && buildWorldCupColumns(teams)),
  };
}

export function mapPrivacyInputToProfilesPatch(input: PrivacyInput) {
  return {
    privacy_visibility: input.profileVisibility,
    social_graph_audience: input.socialGraphAudience,
    direct_message_audience: input.directMessageAudience,
    is_discoverable: input.isDiscoverable,
    show_city: input.showCity,
    show_links: input.showLinks,
  };
}

export function mapPrivacyInputToFanPassportPatch(input: PrivacyInput) {
  return { fan_energy_enabled: input.fanEnergyEnabled, fan_energy_anonymous: input.fanEnergyAnonymous };
}
