/*
 * Builds the World Cup header chips and the text of the matchday hero from a member's primary and
 * followed teams. Both put the primary team first and cope with its absence.
 */
import { t } from '@i18n/i18n';

import { uniqueBy } from '@/core/values/lists';

const MAX_HEADER_CHIPS = 4;

export function toTeamChipLabel(label: string): string {
  // A blank label stays empty, without the trophy, so that the chip filter can drop it.
  return label.trim() && `🏆 ${label.trim()}`;
}

export function buildWorldCupHeaderChips(teams: {
  primaryTeam?: string | null;
  followedTeams?: readonly string[] | null;
}): string[] {
  const chips = [
    { key: 'matchdayMode.primaryChip', team: toTeamChipLabel(teams.primaryTeam ?? '') } as const,
    ...(teams.followedTeams ?? []).map(
      (label) => ({ key: 'matchdayMode.followingChip', team: toTeamChipLabel(label) }) as const,
    ),
  ].filter(({ team }) => team);
  // Duplicates go before the limit is applied, so they don't use up chips. The first one stays, so
  // a primary team that is also followed keeps its primary chip.
  return uniqueBy(chips, ({ team }) => team.toLowerCase())
    .slice(0, MAX_HEADER_CHIPS)
    .map(({ key, team }) => t(key, { team }));
}

interface MatchdayHeroInput {
  primaryTeam?: string | null;
  followedTeams: readonly string[];
  /** Where the member is. */
  metroLabel: string;
  /** What is on there. */
  liveLabel: string;
  nextPrimaryMatchLabel?: string | null;
}

/** The heading over the tournament on home, which a member's own team makes theirs. */
export function getMatchdayHomeHeroCopy({ metroLabel, liveLabel, ...teams }: MatchdayHeroInput) {
  const heroTitle = t('matchday.yourMatchday');
  const primary = teams.primaryTeam?.trim();
  // Without a primary team, followed teams aren't mentioned at all.
  if (!primary)
    return { heroTitle, heroSubtitle: t('matchday.heroSubtitleDefault', { liveLabel }), heroMeta: null };

  const match = teams.nextPrimaryMatchLabel ? ` · ${teams.nextPrimaryMatchLabel}` : '';
  return {
    heroTitle,
    heroSubtitle: t('matchday.heroSubtitleWithTeams', {
      teamsLabel: [primary, ...teams.followedTeams].join(', '),
      match,
    }),
    heroMeta: t('matchday.showingTeamFirstNearCity', {
      team: primary,
      city: metroLabel.trim() || t('common.nearYou'),
    }),
  };
}
