/*
 * Turns a partial, loosely typed profile record into a full Profile. ensureProfileUserShape
 * settles the id and the timestamps first, then hands the passport, the pulse, the privacy
 * settings and the World Cup teams to a helper each, and gives missing lists and counts their
 * defaults. The passport helper needs the settled id, because a profile without a usable name gets
 * an alias made from it. Defaults are mostly applied with ??, so a stored 0, false or empty string
 * survives.
 */
import { trimToEmpty, trimToUndefined } from '@/core/text/trim';
import { nowIso } from '@/core/time/instants';
import { readOneOf } from '@/core/values/read';
import { DEFAULT_WORLD_CUP_WATCH_PREFERENCES } from '@/domain/sports/preferences/watchPreferences';

import { hasMeaningfulProfileDisplayName, PLACEHOLDER_USERNAME } from './displayNames';
import { generateFunDisplayAlias, LOCAL_PROFILE_ID } from './funAlias';
import { parseProfilePrivacyMode } from './privacyMode';
import type { FanPassport, FanPulse, Profile, ProfileLocation, ProfilePrivacy } from './profile';
import { reconcileProfileLocationFields } from './profileLocation';
import { DEFAULT_PROFILE_SCENE_PASSPORT } from './taste/scenePassport';

/**
 * Makes the fields optional and nullable one level deep. Objects inside a field keep their own
 * required fields, which is why the nested parts have separate input types.
 */
type Loose<T> = { [Key in keyof T]?: T[Key] | null };
/**
 * Removes the old fields before adding the new ones. A plain intersection would combine both
 * types, so a field widened to string would shrink back to its original union.
 */
type Override<T, Fields> = Omit<Loose<T>, keyof Fields> & Loose<Fields>;

type PassportInput = Omit<Partial<FanPassport>, 'location'> & { location?: Partial<ProfileLocation> };
type FanPulseInput = {
  total?: number;
  breakdown?: Partial<FanPulse['breakdown']>;
  level?: Partial<FanPulse['level']>;
};
/**
 * The three audience and visibility fields are plain strings here, so that a stored value can be
 * passed in unchecked. shapePrivacy narrows them.
 */
type PrivacyInput = Override<
  ProfilePrivacy,
  {
    profileVisibility: string;
    socialGraphAudience: string;
    directMessageAudience: string;
    fanEnergy: Loose<ProfilePrivacy['fanEnergy']>;
  }
>;

/** A profile from a device copy, a backend row or the onboarding answers. Any field may be missing. */
export type ProfileInput = Override<
  Profile,
  {
    fanPassport: PassportInput;
    fanPulse: FanPulseInput;
    privacy: PrivacyInput;
    worldCupTeams: Partial<Profile['worldCupTeams']>;
  }
>;

/**
 * The fields are listed one by one and not spread, so a key that isn't named here doesn't reach
 * the result. A new passport field has to be added here too.
 */
function shapePassport(passport: PassportInput, id: string): FanPassport {
  return {
    displayName: hasMeaningfulProfileDisplayName(passport.displayName)
      ? trimToEmpty(passport.displayName)
      : generateFunDisplayAlias(id),
    username: trimToUndefined(passport.username) ?? PLACEHOLDER_USERNAME,
    avatarUrl: passport.avatarUrl,
    coverUrl: passport.coverUrl,
    bio: passport.bio,
    pronouns: passport.pronouns,
    websiteUrl: passport.websiteUrl,
    instagramHandle: passport.instagramHandle,
    location: reconcileProfileLocationFields(passport.location),
  };
}

/**
 * The default parameter covers undefined but not null, so a caller with a nullable value has to
 * pass {} instead. The level isn't worked out from the total: { total: 40 } gives five counts of 0
 * and still Rookie, tier 1, with 0 of 100 XP.
 */
export function shapeFanPulse({ total, breakdown, level }: FanPulseInput = {}): FanPulse {
  return {
    total: total ?? 0,
    breakdown: {
      eventsJoined: breakdown?.eventsJoined ?? 0,
      eventsCreated: breakdown?.eventsCreated ?? 0,
      checkIns: breakdown?.checkIns ?? 0,
      shares: breakdown?.shares ?? 0,
      communityHelp: breakdown?.communityHelp ?? 0,
    },
    level: {
      name: level?.name ?? 'Rookie',
      tier: level?.tier ?? 1,
      currentXP: level?.currentXP ?? 0,
      requiredXP: level?.requiredXP ?? 100,
    },
  };
}

/**
 * Missing settings don't all fall to the same side. Fan energy and contact discovery start off,
 * while discoverability, city and links start on. A message audience other than 'everyone' becomes
 * 'followers', so an unknown string there gives the narrower choice.
 */
function shapePrivacy(privacy: PrivacyInput): ProfilePrivacy {
  return {
    profileVisibility: parseProfilePrivacyMode(privacy.profileVisibility),
    socialGraphAudience: readOneOf(privacy.socialGraphAudience, ['followers', 'only_me']) ?? 'everyone',
    directMessageAudience: privacy.directMessageAudience === 'everyone' ? 'everyone' : 'followers',
    fanEnergy: {
      enabled: privacy.fanEnergy?.enabled ?? false,
      shareAnonymizedVenueEnergy: privacy.fanEnergy?.shareAnonymizedVenueEnergy ?? false,
    },
    blockedUsersCount: privacy.blockedUsersCount ?? 0,
    isDiscoverable: privacy.isDiscoverable ?? true,
    isContactDiscoverable: privacy.isContactDiscoverable ?? false,
    showCity: privacy.showCity ?? true,
    showLinks: privacy.showLinks ?? true,
  };
}

function shapeWorldCupTeams(teams: Partial<Profile['worldCupTeams']>): Profile['worldCupTeams'] {
  // The spread comes first, so that optional fields such as the primary team pass through and the
  // defaults below still replace null or undefined. The default preferences are one shared object,
  // so copy them before changing them.
  return {
    ...teams,
    modeEnabled: teams.modeEnabled ?? false,
    followedTeams: teams.followedTeams ?? [],
    clubTeams: teams.clubTeams ?? [],
    preferences: teams.preferences ?? DEFAULT_WORLD_CUP_WATCH_PREFERENCES,
  };
}

/** Fills in missing fields and replaces invalid choices with allowed values, so that other code needn't check them. */
export function ensureProfileUserShape(record: ProfileInput, fallbackId?: string | null): Profile;
/**
 * The overload above promises a Profile for a record that is present, which lets
 * buildEmptyProfileSkeleton spread the result without a null check. This one is for callers whose
 * record may be missing.
 */
export function ensureProfileUserShape(
  record: ProfileInput | null | undefined,
  fallbackId?: string | null,
): Profile | null;
export function ensureProfileUserShape(
  record: ProfileInput | null | undefined,
  fallbackId?: string | null,
): Profile | null {
  // A missing record stays null and doesn't become a default profile, so callers can tell "no
  // profile" from "empty profile".
  if (!record) return null;

  // Uses || so that an empty id also moves on to the next choice.
  const id = record.id || fallbackId || LOCAL_PROFILE_ID;
  // The clock is read only if both timestamps are missing. A missing createdAt takes this value
  // below, so a record with neither gets the same instant twice.
  const updatedAt = record.updatedAt || record.createdAt || nowIso();
  // The spread must stay first: fields that aren't listed pass through as they came, and the
  // listed ones override it. The two checks against true turn a null or a truthy non-boolean into
  // false.
  return {
    ...record,
    id,
    isVerified: record.isVerified === true,
    fanPassport: shapePassport(record.fanPassport ?? {}, id),
    fanPulse: shapeFanPulse(record.fanPulse ?? {}),
    recentTravelDestinations: record.recentTravelDestinations ?? undefined,
    badgeAwards: record.badgeAwards ?? [],
    interestClusters: record.interestClusters ?? [],
    tribes: record.tribes ?? [],
    languages: record.languages ?? [],
    cultures: record.cultures ?? [],
    scenePassport: record.scenePassport ?? DEFAULT_PROFILE_SCENE_PASSPORT,
    worldCupTeams: shapeWorldCupTeams(record.worldCupTeams ?? {}),
    vibes: record.vibes ?? [],
    travelMode: record.travelMode ?? { isActive: false },
    upForRandom: record.upForRandom ?? { enabled: false, description: '' },
    privacy: shapePrivacy(record.privacy ?? {}),
    savedEvents: record.savedEvents ?? [],
    ownedEvents: record.ownedEvents ?? [],
    goingEvents: record.goingEvents ?? [],
    maybeEvents: record.maybeEvents ?? [],
    repostedEvents: record.repostedEvents ?? [],
    historyEvents: record.historyEvents ?? [],
    media: record.media ?? [],
    posts: record.posts ?? [],
    sceneHistoryByCategory: record.sceneHistoryByCategory ?? [],
    eventHistoryCount: record.eventHistoryCount ?? 0,
    followingCount: record.followingCount ?? 0,
    followersCount: record.followersCount ?? 0,
    followersCountStale: record.followersCountStale === true,
    createdAt: record.createdAt ?? updatedAt,
    updatedAt,
  };
}

export function buildEmptyProfileSkeleton(id: string): Profile {
  // The passport is replaced after shaping, because shaping would fill a blank name with an alias
  // and a blank username with the placeholder. The visibility is given outright, so it doesn't
  // depend on how a missing one is parsed.
  return {
    ...ensureProfileUserShape({ id, privacy: { profileVisibility: 'public' } }),
    fanPassport: { displayName: '', username: '', location: { city: '', country: '' } },
  };
}
