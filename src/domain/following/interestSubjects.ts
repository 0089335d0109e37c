/*
 * Joins the teams a member picked with the subjects the member follows into one list without
 * duplicates, and derives keys from such lists. Picked teams are marked when no follow record
 * backs them, which lets the feed match them without calling them followed.
 */
import { uniqueBy } from '@/core/values/lists';
import type { FollowItem, FollowSubject, FollowSubjectType } from '@/domain/social/followItem';
import { followDedupeKey } from '@/domain/social/followList';
import { findFollowRecords } from '@/domain/social/followTarget';
import type { NamedTeam } from '@/domain/sports/catalogs/proTeams';

interface Interests {
  userFollows: readonly FollowItem[];
  primaryTeam?: NamedTeam;
  followedTeams?: readonly NamedTeam[];
  clubTeams?: readonly NamedTeam[];
}

/**
 * Skips a missing team and a team without a code. The prefix turns "barcelona" into
 * "club:barcelona".
 */
function asSubjects(teams: readonly (NamedTeam | undefined)[], prefix = ''): FollowSubject[] {
  return teams.flatMap((team) =>
    team?.code ? { subjectType: 'team', subjectKey: prefix + team.code, displayName: team.label } : [],
  );
}

export function buildFollowInterestSubjects({
  userFollows,
  primaryTeam,
  followedTeams = [],
  clubTeams = [],
}: Interests): FollowSubject[] {
  // The prefix keeps a club apart from a national team that has the same code.
  const teams = [...asSubjects([primaryTeam, ...followedTeams]), ...asSubjects(clubTeams, 'club:')];
  const picked = teams.map((team) => ({
    ...team,
    isOnlyPicked: findFollowRecords(team, userFollows, []).items.length === 0,
  }));
  return uniqueBy([...picked, ...userFollows], followDedupeKey);
}

export function buildFollowingDiscoveryCacheScope(
  viewerId: string | null,
  subjects: readonly FollowSubject[],
): string {
  // Sorting makes the scope independent of the order of the follows, so a reordered list gives the
  // same string. The viewer is part of it, which keeps the entries of different members apart.
  return JSON.stringify([viewerId ?? 'guest', subjects.map(followDedupeKey).sort()]);
}

export function listFollowedKeys(follows: readonly FollowSubject[], type: FollowSubjectType): string[] {
  return follows.filter(({ subjectType }) => subjectType === type).map(({ subjectKey }) => subjectKey.trim());
}
