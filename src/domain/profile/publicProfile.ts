/*
 * Turns the untyped payload of a public profile into a PublicUserProfile and decides whether the
 * viewer gets it. The resolver checks the found flag and the user id, has the payload mapped, and
 * then applies the privacy check to the mapped profile. It returns either the profile or one of
 * two strings that tell why there is none. The mapper itself refuses nothing: missing fields
 * become null, an empty list, zero or another default.
 */
import { BRAND_MEMBER_FALLBACK } from '@i18n/copy/brand';

import { trimToEmpty, trimToNull } from '@/core/text/trim';
import {
  readArray,
  readBoolean,
  readNumber,
  readNumeric,
  readRecord,
  readStringList,
} from '@/core/values/read';
import type { UnknownRecord } from '@/core/values/read';
import { sanitizeRemoteAvatarUrl } from '@/domain/media/mediaUri';

import { sanitizePublicProfileClips } from './content/publicProfileClips';
import type { PublicProfileClip } from './content/publicProfileClips';
import { sanitizePublicProfileEvents } from './content/publicProfileEvents';
import type { PublicProfileEvent } from './content/publicProfileEvents';
import { canViewProfilePassport, parseProfilePrivacyMode } from './privacyMode';
import type { ProfileVisibility } from './privacyMode';
import type { FanPulseBreakdown, SceneCategoryCount } from './profile';

/**
 * The switches travel beside the data and don't remove it. The mapper keeps the city or the tribes
 * even if their switch is off, so code that shows them must check the switch first.
 */
type PublicProfileSwitches = {
  showCity: boolean;
  showLinks: boolean;
  showInterests: boolean;
  showTribes: boolean;
  showRsvps: boolean;
  showCreatedEvents: boolean;
  allowMessages: boolean;
  canViewSocialGraph: boolean;
};

export type PublicUserProfile = {
  userId: string;
  displayName: string;
  username: string | null;
  avatarUrl: string | null;
  coverUrl: string | null;
  bio: string | null;
  pronouns: string | null;
  websiteUrl: string | null;
  instagramHandle: string | null;
  profileVisibility: ProfileVisibility;
  /**
   * The mapper leaves this unset. It is added only when the resolver is called with private
   * access.
   */
  viewerHasPrivateAccess?: boolean;
  city: string | null;
  cityKey: string | null;
  interestLabels: string[];
  tribes: string[];
  languages: string[];
  teams: string[];
  /**
   * The counts stand directly beside the total, while a Profile keeps them under breakdown.
   */
  fanPulse: FanPulseBreakdown & { total: number };
  upcomingEvents: PublicProfileEvent[];
  createdEvents: PublicProfileEvent[];
  pulseClips: PublicProfileClip[];
  sharedConnections: { userId: string; displayName: string }[];
  eventsAttended: number;
  sceneHistoryByCategory: SceneCategoryCount[];
  /** Both counts are undefined if the viewer may not see them, or if the profile comes from the public views. */
  followingCount?: number;
  followersCount?: number;
  isVerified: boolean;
  visibility: PublicProfileSwitches;
};

/**
 * An unreadable count becomes 0. The follower and following counts don't use this helper, because
 * undefined has its own meaning there.
 */
const readCount = (value: unknown) => readNumeric(value) ?? 0;
/**
 * Blank text becomes null before it reaches the sanitizer, and an address that the sanitizer gives
 * no value for ends up as null too.
 */
const readPicture = (value: unknown) => sanitizeRemoteAvatarUrl(trimToNull(value)) ?? null;

/**
 * The user id is a separate argument because the resolver has already trimmed it and made sure
 * that it isn't empty. Another caller has to do the same.
 */
export function mapPublicProfilePayload(userId: string, payload: UnknownRecord): PublicUserProfile {
  const fanPulse = readRecord(payload.fanPulse);
  // Rows of shared connections and scene categories are kept even if a field is missing, so code
  // that uses them must expect an empty user id or category. Among the switches, a missing
  // showRsvps means false, while the other show switches and allowMessages default to true.
  // canViewSocialGraph compares the raw visibility with 'public', so a missing value gives false
  // whatever the parser makes of it.
  return {
    userId,
    displayName: trimToNull(payload.displayName) ?? BRAND_MEMBER_FALLBACK,
    username: trimToNull(payload.username),
    avatarUrl: readPicture(payload.avatarUrl),
    coverUrl: readPicture(payload.coverUrl),
    bio: trimToNull(payload.bio),
    pronouns: trimToNull(payload.pronouns),
    websiteUrl: trimToNull(payload.websiteUrl),
    instagramHandle: trimToNull(payload.instagramHandle),
    profileVisibility: parseProfilePrivacyMode(payload.profileVisibility),
    city: trimToNull(payload.city),
    cityKey: trimToNull(payload.cityKey),
    interestLabels: readStringList(payload.interestLabels),
    tribes: readStringList(payload.tribes),
    languages: readStringList(payload.languages),
    teams: readStringList(payload.teams),
    fanPulse: {
      total: readCount(fanPulse.total),
      eventsJoined: readCount(fanPulse.eventsJoined),
      eventsCreated: readCount(fanPulse.eventsCreated),
      checkIns: readCount(fanPulse.checkIns),
      shares: readCount(fanPulse.shares),
      communityHelp: readCount(fanPulse.communityHelp),
    },
    upcomingEvents: sanitizePublicProfileEvents(payload.upcomingEvents),
    createdEvents: sanitizePublicProfileEvents(payload.createdEvents),
    pulseClips: sanitizePublicProfileClips(payload.pulseClips),
    sharedConnections: readArray(payload.sharedConnections)
      .map(readRecord)
      .map((row) => ({
        userId: trimToEmpty(row.userId),
        displayName: trimToNull(row.displayName) ?? BRAND_MEMBER_FALLBACK,
      })),
    eventsAttended: readCount(payload.eventsAttended),
    sceneHistoryByCategory: readArray(payload.sceneHistoryByCategory)
      .map(readRecord)
      .map((row) => ({ category: trimToEmpty(row.category), count: readCount(row.count) })),
    followingCount: readNumber(payload.followingCount) ?? undefined,
    followersCount: readNumber(payload.followersCount) ?? undefined,
    isVerified: payload.isVerified === true,
    visibility: {
      showCity: readBoolean(payload.showCity) ?? true,
      showLinks: readBoolean(payload.showLinks) ?? true,
      showInterests: readBoolean(payload.showInterests) ?? true,
      showTribes: readBoolean(payload.showTribes) ?? true,
      showRsvps: readBoolean(payload.showRsvps) ?? false,
      showCreatedEvents: readBoolean(payload.showCreatedEvents) ?? true,
      allowMessages: readBoolean(payload.allowMessages) ?? true,
      canViewSocialGraph: payload.profileVisibility === 'public',
    },
  };
}

/**
 * The caller must have established private access before passing true, because that argument skips
 * the privacy check below.
 */
export function resolvePublicProfileRpcForViewer(
  payload: UnknownRecord,
  viewerUserId: string | null | undefined,
  viewerHasPrivateAccess = false,
): PublicUserProfile | 'not_visible' | 'not_found' {
  const userId = trimToNull(payload.userId);
  // The flag must be exactly true, and a blank user id counts as no profile. { found: true,
  // userId: ' ' } gives 'not_found', unless the reason is 'not_visible'.
  if (payload.found !== true || !userId)
    return payload.reason === 'not_visible' ? 'not_visible' : 'not_found';

  const profile = mapPublicProfilePayload(userId, payload);
  // Returns a copy that carries the access flag, so later code can see why a private profile is
  // available.
  if (viewerHasPrivateAccess) return { ...profile, viewerHasPrivateAccess };
  // The check reads the mapped profile, so it judges the parsed visibility and not the raw payload
  // value. A refusal looks the same as one reported by the payload.
  return canViewProfilePassport({ viewerUserId }, profile) ? profile : 'not_visible';
}
