import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatAppDateTime } from '@/core/format/dateText';
import { HOUR_MS } from '@/core/time/durations';
import { joinLine } from '@/domain/events/labels/displayText';
import { getMatchHeroImageSource } from '@/domain/imagery/matchday/matchHero';
import { resolveWorldCupScheduleMatch, type WorldCupMatch } from '@/domain/sports/worldCup/matches';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { useClock } from '@/hooks/shell/useClock';
import { fetchWorldCupMatchEvents } from '@/services/sports/sportsEvents';

import { FixtureEvents, FixtureScreen } from './FixtureScreen';
import { MatchNotFound } from './MatchNotFound';
import { KICKOFF } from './SuperBowlMatchScreen';

const MATCH_LENGTH_MS = 2 * HOUR_MS;

export function WorldCupMatchHubScreen({ matchId }: { matchId: string }) {
  const match = resolveWorldCupScheduleMatch(matchId);
  return match ? <WorldCupMatchHub match={match} /> : <MatchNotFound />;
}

function WorldCupMatchHub({ match }: { match: WorldCupMatch }) {
  const { t, language } = useAppTranslation();
  const nowMs = useClock();
  const anchor = useDiscoveryCityAnchor();
  const kickoff = Date.parse(match.kickoffIso);
  const isPlayed = nowMs > kickoff + MATCH_LENGTH_MS;
  const isOn = nowMs >= kickoff && !isPlayed;
  const nameOf = (team: string) => (team === 'TBD' ? t('matchHub.undecided') : team);

  return (
    <FixtureScreen
      eyebrow={match.stage}
      title={match.matchupLabel}
      picture={getMatchHeroImageSource(match)}
      homeTeam={nameOf(match.homeTeam)}
      awayTeam={nameOf(match.awayTeam)}
      facts={[
        formatAppDateTime(match.kickoffIso, KICKOFF, language),
        match.venueCity,
        isPlayed && t('matchHub.played'),
        isOn && t('sportsGame.status.live'),
      ].map((fact) => fact || null)}
      testID="world-cup-match-screen"
    >
      {!isPlayed && anchor.hydrated && (
        <>
          <CityMatchEvents
            match={match}
            cityKey={anchor.backendCityKey ?? anchor.cityKey}
            cityName={anchor.cityLabel}
          />
          {match.hostCityKey !== anchor.backendCityKey && (
            <CityMatchEvents match={match} cityKey={match.hostCityKey} cityName={match.venueCity} />
          )}
        </>
      )}
    </FixtureScreen>
  );
}

interface CityMatchEventsProps {
  match: WorldCupMatch;
  cityKey: string;
  cityName: string;
}

function CityMatchEvents({ match, cityKey, cityName }: CityMatchEventsProps) {
  const { t } = useAppTranslation();
  const {
    value = [],
    isLoading,
    hasFailed,
    reload,
  } = useScopedValue(`match-events:${match.id}:${cityKey}`, () => fetchWorldCupMatchEvents(match, cityKey), {
    isPublic: true,
  });
  return (
    <FixtureEvents
      title={joinLine(t('matchHub.watchParties'), cityName)}
      events={value}
      isLoading={isLoading}
      hasFailed={hasFailed}
      onRetry={() => void reload()}
    />
  );
}
