/*
 * Decides which suggested members a viewer gets, in which order and with which reason. For a known
 * viewer, the stored English reason is matched against patterns and is kept, rewritten or
 * rejected; exclusions and a score threshold follow, and members of the active market come first.
 * Without viewer data, a simpler filter looks only at the follow flag, the reason and the score.
 * Both ways return a new array.
 */
import { firstNonBlank, trimToNull } from '@/core/text/trim';
import { canonicalCountryKey, formatCountryDisplayName } from '@/domain/globe/countries/countryNames';
import { getWorldCupTeamByCode } from '@/domain/worldCup/tournament/teams';

import { isInternalSuggestedUserAccount, viewerCanSeeInternalSuggestedAccounts } from './internalAccounts';
import { formatSuggestedFollowReason, sanitizeSuggestedFollowReason, SUGGESTION_REASONS } from './reasonText';
import type { SuggestedUser, SuggestedUserViewerContext as Viewer } from './suggestion';
import { isSuggestedUserInActiveMarket, normalizeSuggestedTeamCode } from './viewerContext';

const SUGGESTED_USER_SHARED_TEAM_SCORE_THRESHOLD = 40;
const SUGGESTED_USER_SHARED_ACTIVITY_SCORE_THRESHOLD = 15;

const GENERIC_SUGGESTED_REASONS = new Set([
  'fan near you',
  'fan you may know',
  'recently joined oravine',
  'suggested for you',
]);

/**
 * The `^` binds only to the first alternative, so `2 mutual follows` matches too.
 */
const SHARED_ACTIVITY_REASON = /^going to the same event|\bmutual follow|follows the same venue|both rsvp/i;
const TEAM_REASON = /^also follows /i;
const RELEVANT_REASON = /going to the same event|also follows |mutual|popular host near you/i;
const LOCAL_REASON = /\bnear you\b|^new fan in /i;
const RECENTLY_JOINED_REASON = /^recently joined/i;
const CONTACTS_REASON = /\bcontacts?\b/i;

const isGeneric = (reason: string) => GENERIC_SUGGESTED_REASONS.has(reason.toLowerCase());

function teamLabelMatchesViewer(label: string, viewerTeamCodes: ReadonlySet<string>): boolean {
  if (viewerTeamCodes.has(normalizeSuggestedTeamCode(label))) return true;
  // The label may be a country name instead of a code, so it is also compared with the label and
  // code of each of the viewer's teams.
  return [...viewerTeamCodes].some((code) => {
    const team = getWorldCupTeamByCode(code);
    return team && [team.label, team.code].map(canonicalCountryKey).includes(canonicalCountryKey(label));
  });
}

function rewriteTeamReason(reason: string, { viewerTeamCodes }: Viewer): string | null {
  const team = reason.replace(TEAM_REASON, '').trim();
  // This text names no team to compare, so it only requires that the viewer has teams.
  if (team.toLowerCase() === 'your teams')
    return viewerTeamCodes.size > 0 ? SUGGESTION_REASONS.yourTeams : null;
  if (!teamLabelMatchesViewer(team, viewerTeamCodes)) return null;
  // A code becomes its team's label, so `Also follows BR` turns into `Also follows Brazil`.
  return `Also follows ${getWorldCupTeamByCode(team)?.label ?? formatCountryDisplayName(team)}`;
}

function describePlace(user: SuggestedUser, viewer: Viewer): string {
  const place = firstNonBlank(user.city, viewer.viewerCityName);
  if (!place) return SUGGESTION_REASONS.activeHere;
  return viewer.travelModeDiscoveryActive ? `In ${place}` : `Active in ${place}`;
}

/**
 * Returns null to drop the member. The order matters: contact reasons need the viewer's opt-in
 * first, shared activity and teams count anywhere, and the remaining reasons count only for local
 * members.
 */
function validateSuggestedFollowReason(user: SuggestedUser, viewer: Viewer, isLocal: boolean): string | null {
  const reason = user.reason.trim();
  const clean = sanitizeSuggestedFollowReason(reason) || null;
  if (CONTACTS_REASON.test(reason) && !viewer.contactsOptedIn) return null;
  if (SHARED_ACTIVITY_REASON.test(reason)) return clean;
  if (TEAM_REASON.test(reason)) return rewriteTeamReason(reason, viewer);
  if (!isLocal) return null;

  if (LOCAL_REASON.test(reason)) {
    // `Fan near you` is generic, so a member in Miami gets `Active in Miami`. While travel mode is
    // active, specific local texts are replaced too.
    return clean && !isGeneric(clean) && !viewer.travelModeDiscoveryActive
      ? clean
      : describePlace(user, viewer);
  }
  if (RECENTLY_JOINED_REASON.test(reason)) return describePlace(user, viewer);
  // Only generic texts go past this line. `Fan you may know` then becomes `Popular in Miami`, or
  // null if the viewer's city is unknown.
  if (!clean || !isGeneric(clean)) return clean;
  const city = trimToNull(viewer.viewerCityName);
  return city && `Popular in ${city}`;
}

function isExcluded(user: SuggestedUser, viewer: Viewer): boolean {
  return (
    user.isFollowing ||
    user.userId === viewer.viewerUserId ||
    viewer.followedUserIds.has(user.userId) ||
    viewer.blockedUserIds.has(user.userId) ||
    (isInternalSuggestedUserAccount(user) && !viewerCanSeeInternalSuggestedAccounts(viewer.viewerPersona))
  );
}

/**
 * Shared activity needs 15 points elsewhere but just more than 0 locally. Other reasons need 40
 * points, even for local members.
 */
function scoresEnough({ reason, score }: SuggestedUser, isLocal: boolean): boolean {
  if (!SHARED_ACTIVITY_REASON.test(reason)) return score >= SUGGESTED_USER_SHARED_TEAM_SCORE_THRESHOLD;
  return isLocal ? score > 0 : score >= SUGGESTED_USER_SHARED_ACTIVITY_SCORE_THRESHOLD;
}

function compareByScore(one: SuggestedUser, other: SuggestedUser): number {
  return other.score - one.score || one.displayName.localeCompare(other.displayName);
}

function isSuggestedUserMarketRelevant({ reason, score }: SuggestedUser): boolean {
  const threshold = RELEVANT_REASON.test(reason)
    ? SUGGESTED_USER_SHARED_ACTIVITY_SCORE_THRESHOLD
    : SUGGESTED_USER_SHARED_TEAM_SCORE_THRESHOLD;
  return score >= threshold;
}

/** Used if nothing is known about the viewer. */
export function filterSuggestedUsersByMarketRelevance(users: readonly SuggestedUser[]): SuggestedUser[] {
  return users
    .filter((user) => !user.isFollowing && isSuggestedUserMarketRelevant(user))
    .sort(compareByScore);
}

export function applySuggestedUserEligibility(
  users: readonly SuggestedUser[],
  viewer: Viewer,
): SuggestedUser[] {
  return users
    .flatMap((user) => {
      const isLocal = isSuggestedUserInActiveMarket(user, viewer);
      const reason = validateSuggestedFollowReason(user, viewer, isLocal);
      if (!reason || isExcluded(user, viewer) || !scoresEnough(user, isLocal)) return [];
      // `isLocal` travels with the user only for the sort below and is removed afterwards.
      return { isLocal, user: { ...user, reason: formatSuggestedFollowReason(reason) } };
    })
    .sort((one, other) => Number(other.isLocal) - Number(one.isLocal) || compareByScore(one.user, other.user))
    .map(({ user }) => user);
}
