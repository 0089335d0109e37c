import { useRouter } from 'expo-router';

import { LoadingState } from '@design/states/LoadingState';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatAppDateTime } from '@/core/format/dateText';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { joinLine } from '@/domain/events/labels/displayText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { getMatchPageImageSource } from '@/domain/imagery/matchday/matchHero';
import { localizeMatchup } from '@/domain/worldCup/tournament/localizedTeamNames';
import {
  resolveWorldCupMatchStatus,
  resolveWorldCupScheduleMatch,
  type WorldCupMatch,
} from '@/domain/worldCup/tournament/matches';
import { listWhereToWatchMatch } from '@/domain/worldCup/whereToWatch';
import { resolveWorldCupCardNavigation } from '@/domain/worldCup/worldCupCard';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useListedEvents } from '@/hooks/events/useListedEvents';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { useClock } from '@/hooks/shell/useClock';
import { useWorldCupMatches } from '@/hooks/worldCup/useWorldCupMatches';
import { pushHrefOnce } from '@/services/shell/navigation/pushOnce';
import { fetchWorldCupMatchEvents } from '@/services/sports/sportsEvents';
import { fetchWorldCupHub } from '@/services/worldCup/worldCupHub';

import { useStageLabel } from '../useStageLabel';
import { FixtureEvents, FixtureScreen, NoWatchParties } from './FixtureScreen';
import { MatchNotFound } from './MatchNotFound';
import { KICKOFF } from './SuperBowlMatchScreen';

const MAX_PLACES = 4;

export function WorldCupMatchHubScreen({ matchId }: { matchId: string }) {
  const match = resolveWorldCupScheduleMatch(matchId);
  return match ? <WorldCupMatchHub planned={match} /> : <MatchNotFound />;
}

function WorldCupMatchHub({ planned }: { planned: WorldCupMatch }) {
  const { t, language } = useAppTranslation();
  const nowMs = useClock();
  const anchor = useDiscoveryCityAnchor();
  const current = useWorldCupMatches()?.find(({ id }) => id === planned.id);
  const match = current ?? planned;
  // Show a status only after the current schedule has loaded. A match that was moved might otherwise look finished.
  const status = current && resolveWorldCupMatchStatus(current, nowMs);
  const isDrawn = match.status === 'scheduled';
  const stage = useStageLabel()(match.stage) ?? '';
  const venueCity = localizeStoredCityName(match.venueCity, match.hostCityKey, t);
  const nameOf = (team: string) => (team === 'TBD' ? t('matchHub.undecided') : team);

  return (
    <FixtureScreen
      eyebrow={isDrawn ? stage : ''}
      title={isDrawn ? localizeMatchup(match, t) : stage}
      picture={getMatchPageImageSource(match)}
      homeTeam={nameOf(match.homeTeam)}
      awayTeam={nameOf(match.awayTeam)}
      facts={[
        status && formatAppDateTime(match.kickoffIso, KICKOFF, language),
        venueCity,
        status === 'final' && t('matchHub.played'),
        status === 'live' && t('sportsGame.status.live'),
      ].map((fact) => fact || null)}
      testID="world-cup-match-screen"
    >
      {status && status !== 'final' && anchor.hydrated && (
        <>
          <CityMatchEvents
            match={match}
            cityKey={anchor.backendCityKey ?? anchor.cityKey}
            cityName={anchor.cityLabel}
          />
          {match.hostCityKey !== anchor.backendCityKey && (
            <CityMatchEvents match={match} cityKey={match.hostCityKey} cityName={venueCity} />
          )}
        </>
      )}
    </FixtureScreen>
  );
}

interface MatchCityProps {
  match: WorldCupMatch;
  cityKey: string;
  cityName: string;
}

const NO_EVENTS: DiscoveryEvent[] = [];

function CityMatchEvents({ match, cityKey, cityName }: MatchCityProps) {
  const { t } = useAppTranslation();
  const {
    value = NO_EVENTS,
    isLoading,
    hasFailed,
    reload,
  } = useScopedValue(`match-events:${match.id}:${cityKey}`, () => fetchWorldCupMatchEvents(match, cityKey), {
    isPublic: true,
  });
  return (
    <FixtureEvents
      title={joinLine(t('matchHub.watchParties'), cityName)}
      events={useListedEvents(value)}
      isLoading={isLoading}
      hasFailed={hasFailed}
      onRetry={() => void reload()}
      whenEmpty={<MatchPlaces match={match} cityKey={cityKey} cityName={cityName} />}
    />
  );
}

function MatchPlaces({ match, cityKey, cityName }: MatchCityProps) {
  const router = useRouter();
  const { value: hub, isLoading } = useScopedValue(
    `world-cup-hub:${cityKey}:${cityName}`,
    () => fetchWorldCupHub({ cityKey, cityName }),
    { isPublic: true },
  );
  if (isLoading && !hub) return <LoadingState variant="spinner" />;
  const list = hub && listWhereToWatchMatch(match, { ...hub, cityKey });
  const places = list?.items.filter(({ card }) => !card.event) ?? [];
  if (!list?.fallbackBanner || places.length === 0) return <NoWatchParties />;
  const { title, body } = list.fallbackBanner;
  return (
    <ListGroup title={title} footnote={body} testID="match-places">
      {places.slice(0, MAX_PLACES).map(({ id, title: name, subtitle, card }) => {
        const href = resolveWorldCupCardNavigation(card);
        return (
          <ListRow
            key={id}
            icon="tv-outline"
            title={name}
            subtitle={subtitle}
            onPress={href ? () => pushHrefOnce(router, href) : undefined}
          />
        );
      })}
    </ListGroup>
  );
}
