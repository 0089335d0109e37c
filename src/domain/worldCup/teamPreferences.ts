/*
 * Gathers a user's teams from profile, follows and onboarding answers, and turns them into clean
 * codes for ranking. getUserTeamPreferences merges the sources, toWorldCupTeamPreferenceInput
 * reduces the result to codes, and splitTeamPreferenceCodes brings those into one form. Codes in a
 * WorldCupTeamPreferenceInput may still be blank, repeated or spelled differently, so code that
 * compares them should go through the split first.
 */
import type { MaybeText } from '@/core/text/maybeText';
import { uniqueBy, unique } from '@/core/values/lists';
import type { FanPassportInterestProfile } from '@/domain/ranking/taste/fanInterestProfile';
import { toClubCode } from '@/domain/ranking/taste/teamRanking';
import type { FollowItem } from '@/domain/social/followItem';
import {
  type ProfileTeamPreferences,
  resolveProfileTeamPreferences,
} from '@/domain/sports/preferences/resolveTeamPreferences';
import {
  listPrimaryFirst,
  type ProfileWorldCupTeams,
  type TeamPreference,
  type WorldCupFieldsInput,
} from '@/domain/sports/preferences/teamPreference';

import { canonicalNationalTeamCode } from './tournament/teamCodes';
import { getWorldCupTeamByCode, worldCupTeamMetadata2026 } from './tournament/teams';

export interface WorldCupTeamPreferenceInput {
  primaryTeamCode?: MaybeText;
  followedTeamCodes?: readonly string[];
  primaryClubTeamCode?: MaybeText;
  followedClubTeamCodes?: readonly string[];
  interestProfile?: FanPassportInterestProfile | null;
}

export type MatchdayTeamPreferences = Pick<
  ProfileTeamPreferences,
  | 'primaryTeam'
  | 'followedTeams'
  | 'nationalTeams'
  | 'clubTeams'
  | 'primaryClubTeamCode'
  | 'followedClubTeamCodes'
>;

interface TeamSources {
  profile?: { worldCupTeams?: ProfileWorldCupTeams } | null;
  follows?: readonly Pick<FollowItem, 'subjectType' | 'subjectKey'>[];
  onboarding?: WorldCupFieldsInput | null;
}

export function getUserTeamPreferences({
  profile,
  follows = [],
  onboarding,
}: TeamSources): MatchdayTeamPreferences {
  const stored = resolveProfileTeamPreferences({ profile });
  // Follows of other subjects, and teams that the lookup doesn't know, are dropped here.
  const followed = follows.flatMap(({ subjectType, subjectKey }): TeamPreference[] => {
    const team = subjectType === 'team' ? getWorldCupTeamByCode(subjectKey) : undefined;
    return team ? [{ ...team }] : [];
  });
  const known = uniqueBy([...stored.followedTeams, ...followed], ({ code }) => code);

  // A team that the member already follows stays a followed team, and doesn't become the primary one.
  const answered = onboarding?.primaryTeam;
  const isNew = !known.some(({ code }) => code === answered?.code);
  // The stored primary team wins over the onboarding answer. With no stored one, an answer of B
  // becomes primary, unless B is among the known teams.
  const primaryTeam = stored.primaryTeam ?? (answered?.code && isNew ? answered : undefined);
  // The primary team is taken out so that it isn't listed twice. Known teams A and B, answers B
  // and C and primary A leave B and C.
  const followedTeams = uniqueBy([...known, ...(onboarding?.followedTeams ?? [])], ({ code }) => code).filter(
    ({ code }) => code && code !== primaryTeam?.code,
  );

  const nationalTeams = listPrimaryFirst(primaryTeam, followedTeams);
  // Clubs come from the profile alone; follows and onboarding add none.
  const { clubTeams, primaryClubTeamCode, followedClubTeamCodes } = stored;
  return {
    primaryTeam,
    followedTeams,
    nationalTeams,
    clubTeams,
    primaryClubTeamCode,
    followedClubTeamCodes,
  };
}

export function toWorldCupTeamPreferenceInput(
  teams: MatchdayTeamPreferences,
  interestProfile?: FanPassportInterestProfile | null,
): WorldCupTeamPreferenceInput {
  return {
    primaryTeamCode: teams.primaryTeam?.code,
    followedTeamCodes: teams.followedTeams.map(({ code }) => code),
    primaryClubTeamCode: teams.primaryClubTeamCode,
    followedClubTeamCodes: teams.followedClubTeamCodes,
    interestProfile,
  };
}

/**
 * Converts before removing repeats, so two spellings of one code end up as one entry. Codes that
 * convert to nothing are dropped.
 */
const listCodes = (codes: readonly MaybeText[], toCode: (code: MaybeText) => string) =>
  unique(codes.map(toCode)).filter(Boolean);

export function splitTeamPreferenceCodes(preferences: WorldCupTeamPreferenceInput) {
  const {
    primaryTeamCode,
    followedTeamCodes = [],
    primaryClubTeamCode,
    followedClubTeamCodes = [],
  } = preferences;
  // The || also turns an empty result into null, so later code has one value to test for "no
  // team".
  const primary = canonicalNationalTeamCode(primaryTeamCode) || null;
  const primaryClub = toClubCode(primaryClubTeamCode) || null;
  // Both sides are in canonical form by now, so the primary team is found even if the two were
  // spelled differently.
  const followed = listCodes(followedTeamCodes, canonicalNationalTeamCode).filter((code) => code !== primary);
  const followedClubs = listCodes(followedClubTeamCodes, toClubCode).filter((code) => code !== primaryClub);
  // hasUserPrefs is also true for a user with only clubs, so primary can be null and followed
  // empty while it holds.
  return {
    primary,
    followed,
    primaryClub,
    followedClubs,
    hasUserPrefs: Boolean(primary || primaryClub) || followed.length + followedClubs.length > 0,
  };
}

/**
 * Returns the other teams in the group, without the team itself: three codes for a group of four.
 * The code has to be canonical, as splitTeamPreferenceCodes returns it, because it is compared
 * exactly.
 */
export function resolvePrimaryTeamGroupCodes(code: string | null): string[] {
  const group = code && getWorldCupTeamByCode(code)?.group;
  return worldCupTeamMetadata2026
    .filter((team) => team.group === group && team.code !== code)
    .map((team) => team.code);
}
