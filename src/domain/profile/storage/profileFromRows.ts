/*
 * Builds a complete profile from the rows that were loaded, with an optional base profile filling
 * the gaps. mergeBackendProfileRows treats a missing row as an empty one, lets the read functions
 * turn columns into profile fields, and passes the result through ensureProfileUserShape last.
 * Undefined means that a column wasn't loaded, so the base value stays. What null means differs by
 * field: for some it clears the value, for others it falls back to the base as well.
 */
import type { Tables } from '@/core/backend/database.generated';
import { sanitizeRemoteAvatarUrl } from '@/domain/media/mediaUri';
import {
  mapPresetOnboardingInterest,
  PRESET_ONBOARDING_INTERESTS,
} from '@/domain/onboarding/interestCatalog';
import {
  buildSportsInterestCluster,
  resolveSportsInterestId,
} from '@/domain/sports/preferences/sportInterests';
import { parseProfileWorldCupTeams } from '@/domain/sports/preferences/teamEntries';
import { mapFanPassportRowToTravelMode } from '@/domain/travel/travelModeBackend';

import { resolveProfileLanguageLabel } from '../display/profileLanguages';
import type {
  BadgeAward,
  FanPulse,
  Profile,
  ProfileInterestCluster,
  ProfileLocation,
  ProfileTribe,
} from '../profile';
import { ensureProfileUserShape } from '../profileShape';
import type { ProfileInput } from '../profileShape';
import { splitProfileVibes } from '../taste/scenePassport';
import {
  dedupeCulturePreferences,
  findCatalogTribe,
  resolveFollowedTribeLabel,
} from '../taste/taxonomyLabels';
import { buildProfileTribe } from '../taste/tribeCatalog';
import { buildUpForRandomSetting } from '../upForRandom';
import { readPrivacy } from './privacySettings';

type ProfilesRow = { [Column in keyof Tables<'profiles'>]?: Tables<'profiles'>[Column] | null };
type FanPassportRow = Partial<Tables<'fan_passports'>>;

export type BackendProfileRows = {
  userId: string;
  profiles: ProfilesRow | null;
  fanPassport: FanPassportRow | null;
  fanPulse: FanPulse | null;
  badgeAwards?: BadgeAward[] | null;
  base?: Profile | null;
};

/** A column that was loaded wins, even if it is empty. If it wasn't loaded, the known value stays. */
function readColumn<T>(column: T | null | undefined, known: T | undefined): T | undefined {
  // With a known bio "Hi", undefined gives "Hi" but null gives undefined, so a text that was
  // cleared in the database doesn't come back from the base profile.
  return column === undefined ? known : (column ?? undefined);
}

/**
 * Tries the presets first, then the sports, then a custom interest. The "int-" prefix is ignored
 * for presets, so "int-music" and "music" find the same one. A custom interest takes the stored
 * label, or its id if there is none, and its id is set after the spread so that the stored one is
 * kept.
 */
function readInterest(id: string, label: string | undefined): ProfileInterestCluster {
  const preset = PRESET_ONBOARDING_INTERESTS.find((interest) => interest.id === id.replace(/^int-/, ''));
  if (preset) return mapPresetOnboardingInterest(preset);
  const sportId = resolveSportsInterestId(id);
  if (sportId) return buildSportsInterestCluster(sportId);
  return { ...mapPresetOnboardingInterest({ id, label: label ?? id, category: 'other' }), id };
}

/** Keeps the stored id, so that a saved tribe is loaded unchanged. */
function readTribe(id: string): ProfileTribe {
  return buildProfileTribe(
    id,
    resolveFollowedTribeLabel(id).name,
    findCatalogTribe(id)?.category ?? 'community',
  );
}

function readLocation(row: ProfilesRow, passport: FanPassportRow): Partial<ProfileLocation> | undefined {
  // The passport's city goes before the one in the profiles row. Null moves on to the next column,
  // so only the last one decides whether the result is undefined, which makes readIdentity keep
  // the whole known location.
  const city = passport.home_city_name ?? passport.home_city ?? row.home_city;
  if (city === undefined) return undefined;

  // Both coordinates are needed, in the order latitude, longitude. The check is against null and
  // not for truthiness, because 0 is a valid coordinate.
  const { home_lat: latitude, home_lng: longitude } = passport;
  return {
    city: city ?? undefined,
    state: passport.home_state ?? undefined,
    country: passport.home_country ?? undefined,
    locationKey: passport.home_city_key ?? undefined,
    locationLabel: passport.home_city_label ?? undefined,
    coordinates: latitude != null && longitude != null ? [latitude, longitude] : undefined,
  };
}

function readIdentity(
  row: ProfilesRow,
  passport: FanPassportRow,
  base?: Profile | null,
): ProfileInput['fanPassport'] {
  const known = base?.fanPassport;
  // A null name or an empty username falls back to the known one, while the fields read with
  // readColumn can be cleared by null. Usernames are stored without the "@", which is added here.
  return {
    displayName: row.display_name ?? known?.displayName,
    username: row.username ? `@${row.username}` : known?.username,
    avatarUrl: sanitizeRemoteAvatarUrl(readColumn(row.avatar_url, known?.avatarUrl)),
    coverUrl: sanitizeRemoteAvatarUrl(readColumn(row.cover_url, known?.coverUrl)),
    bio: readColumn(row.bio, known?.bio),
    pronouns: readColumn(row.pronouns, known?.pronouns),
    websiteUrl: readColumn(row.website_url, known?.websiteUrl),
    instagramHandle: readColumn(row.instagram_handle, known?.instagramHandle),
    location: readLocation(row, passport) ?? known?.location,
  };
}

function readTastes(passport: FanPassportRow, base?: Profile | null): ProfileInput {
  // An empty tag list still counts as loaded and replaces the known vibes and scene passport. Null
  // and undefined leave both as they are in the base.
  const vibes = passport.vibe_tags && splitProfileVibes(passport.vibe_tags);
  const languages = passport.languages?.map((code) => ({
    code,
    label: resolveProfileLanguageLabel(code),
    isPrimary: code === passport.primary_language || undefined,
  }));
  // Interest ids and labels are two parallel lists, matched by position, so they must be stored in
  // the same order. For up_for_random only undefined keeps the base value; null goes to
  // buildUpForRandomSetting.
  return {
    interestClusters:
      passport.interest_cluster_ids?.map((id, index) =>
        readInterest(id, passport.interest_clusters?.[index]),
      ) ?? base?.interestClusters,
    tribes: passport.followed_tribes?.map(readTribe) ?? base?.tribes,
    languages: languages ?? base?.languages,
    cultures: passport.culture_tags
      ? dedupeCulturePreferences(passport.culture_tags.map((id) => ({ id })))
      : base?.cultures,
    vibes: vibes?.displayVibes ?? base?.vibes,
    scenePassport: vibes?.scenePassport ?? base?.scenePassport,
    upForRandom:
      passport.up_for_random === undefined
        ? base?.upForRandom
        : buildUpForRandomSetting(passport.up_for_random),
    worldCupTeams: passport.world_cup_teams
      ? parseProfileWorldCupTeams(passport.world_cup_teams, passport.world_cup_mode_enabled)
      : base?.worldCupTeams,
  };
}

export function mergeBackendProfileRows(rows: BackendProfileRows): Profile {
  const { base } = rows;
  const row = rows.profiles ?? {};
  const passport = rows.fanPassport ?? {};
  // The base is spread first, so each field named after it wins. That is why these fields need
  // their own fallback: an undefined value would otherwise erase what the base had.
  return ensureProfileUserShape({
    ...base,
    ...readTastes(passport, base),
    id: rows.userId,
    isVerified: row.is_verified ?? base?.isVerified,
    fanPassport: readIdentity(row, passport, base),
    privacy: readPrivacy(row, passport, base?.privacy),
    travelMode: mapFanPassportRowToTravelMode(passport) ?? base?.travelMode,
    fanPulse: rows.fanPulse ?? base?.fanPulse,
    badgeAwards: rows.badgeAwards ?? base?.badgeAwards,
    createdAt: row.created_at ?? base?.createdAt,
    updatedAt: row.updated_at ?? base?.updatedAt,
  });
}
