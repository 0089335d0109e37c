/*
 * Writes the texts at the top of the matchday page, with a general subtitle or one that names the
 * user's teams.
 */
import { t } from '@i18n/i18n';

interface MatchdayHeroInput {
  primaryTeam?: string | null;
  followedTeams: readonly string[];
  metroLabel: string;
  liveLabel: string;
  nextPrimaryMatchLabel?: string | null;
}

export function getMatchdayHomeHeroCopy({ metroLabel, liveLabel, ...teams }: MatchdayHeroInput) {
  const heroTitle = t('matchday.yourMatchday');
  const primary = teams.primaryTeam?.trim();
  // Followed teams alone don't change the subtitle; without a primary team, or with a blank one,
  // the general text is used.
  if (!primary)
    return { heroTitle, heroSubtitle: t('matchday.heroSubtitleDefault', { liveLabel }), heroMeta: null };

  // The separator belongs to the match part, so none is left over when no next match is known.
  const match = teams.nextPrimaryMatchLabel ? ` · ${teams.nextPrimaryMatchLabel}` : '';
  return {
    heroTitle,
    heroSubtitle: t('matchday.heroSubtitleWithTeams', {
      teamsLabel: [primary, ...teams.followedTeams].join(', '),
      match,
    }),
    heroMeta: t('matchday.showingTeamFirstNearCity', {
      team: primary,
      city: metroLabel.trim() || t('worldCup.alerts.yourArea'),
    }),
  };
}
