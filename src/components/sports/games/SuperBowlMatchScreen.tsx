import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CLOCK_TIME, formatAppDateTime } from '@/core/format/dateText';
import { joinLine } from '@/domain/events/labels/displayText';
import { resolveMajorEventMatch } from '@/domain/sports/games/matchRoute';
import { resolveMajorSportsHubArtwork } from '@/domain/sports/majorEvents/artwork';
import { NFL_2026_ID } from '@/domain/sports/majorEvents/leagueSeasons';
import { findEventsForMajorEventMatch } from '@/domain/sports/majorEvents/majorEventFeed';
import { SUPER_BOWL_LX_MAJOR_EVENT } from '@/domain/sports/majorEvents/tournaments';
import { useClock } from '@/hooks/shell/useClock';
import { useSuperBowlFeed } from '@/hooks/sports/useSuperBowlFeed';

import { FixtureEvents, FixtureScreen } from './FixtureScreen';
import { MatchNotFound } from './MatchNotFound';

export const KICKOFF = {
  weekday: 'long',
  month: 'long',
  day: 'numeric',
  ...CLOCK_TIME,
  timeZoneName: 'short',
} as const;

export function SuperBowlMatchScreen({ matchId }: { matchId: string }) {
  const { t, language } = useAppTranslation();
  const nowMs = useClock();
  const { events, isLoading, hasFailed, refresh } = useSuperBowlFeed();
  const match = resolveMajorEventMatch(SUPER_BOWL_LX_MAJOR_EVENT, matchId);
  if (!match) return <MatchNotFound />;

  const isPlayed = nowMs >= Date.parse(SUPER_BOWL_LX_MAJOR_EVENT.lifecycle.eventEndsAt);
  const ofMatch = findEventsForMajorEventMatch(SUPER_BOWL_LX_MAJOR_EVENT, match, events);
  const [home, away] = SUPER_BOWL_LX_MAJOR_EVENT.teams?.allTeams() ?? [];
  return (
    <FixtureScreen
      eyebrow={t('majorSports.sports.football')}
      title={SUPER_BOWL_LX_MAJOR_EVENT.displayName}
      picture={resolveMajorSportsHubArtwork(NFL_2026_ID)}
      homeTeam={translateKnownCopy(home?.label, t) ?? t('matchHub.undecided')}
      awayTeam={translateKnownCopy(away?.label, t) ?? t('matchHub.undecided')}
      facts={[
        formatAppDateTime(match.kickoffIso, KICKOFF, language),
        joinLine(match.venueName, 'Inglewood'),
        isPlayed ? t('matchHub.played') : null,
      ]}
      testID="super-bowl-match-screen"
    >
      {!isPlayed && (
        <FixtureEvents
          title={t('matchHub.watchParties')}
          events={events.filter((event) => ofMatch.includes(event))}
          isLoading={isLoading}
          hasFailed={hasFailed}
          onRetry={() => void refresh()}
        />
      )}
    </FixtureScreen>
  );
}
