/*
 * Picks the screen for a match from the id in the route. resolveMatchRoute sorts the id into a
 * kind, and each kind has its own screen, with MatchNotFound for the rest. A fixture of a major
 * event has no screen here: its id is resolved to a game id, and the route is replaced with that
 * one, which then passes through the same switch.
 */
import { useRouter } from 'expo-router';
import { useEffect } from 'react';

import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { createBackendSuccess } from '@/core/backend/result';
import {
  getMajorEventFixtureLeagueKey,
  type MatchRoute,
  resolveMatchRoute,
} from '@/domain/sports/games/matchRoute';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useReleaseRouteTransition } from '@/hooks/shell/useReleaseRouteTransition';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { matchRouteKey } from '@/services/shell/navigation/pushOnce';
import { resolveSportsGameIdForFixture } from '@/services/sports/sportsGames';

import { MatchNotFound } from './MatchNotFound';
import { MatchScreen } from './MatchScreen';
import { MatchUnavailable } from './MatchUnavailable';
import { SportsGameMatchScreen } from './SportsGameMatchScreen';
import { SuperBowlMatchScreen } from './SuperBowlMatchScreen';
import { WorldCupMatchHubScreen } from './WorldCupMatchHubScreen';

export function MatchHubScreen() {
  const id = useRouteParam('id')?.trim();
  // Uses the key that matchRouteKey builds for this id. As a hook it must run before the switch,
  // whichever screen is chosen.
  useReleaseRouteTransition(id && matchRouteKey(id));
  const route = resolveMatchRoute(id);
  // The keys on the game and fixture screens remount them when the id changes, so a new match
  // doesn't start with the state of the previous one.
  switch (route.kind) {
    case 'sports_game':
      return <SportsGameMatchScreen key={route.gameId} gameId={route.gameId} />;
    case 'super_bowl':
      return <SuperBowlMatchScreen matchId={route.matchId} />;
    case 'world_cup':
      return <WorldCupMatchHubScreen matchId={route.matchId} />;
    case 'major_event_fixture':
      return <MajorEventFixtureRedirect key={route.match.id} route={route} />;
    default:
      return <MatchNotFound />;
  }
}

/** Redirects from a built-in match of a league season to the same game in the live schedule, which has the score. */
function MajorEventFixtureRedirect({ route }: { route: MatchRoute & { kind: 'major_event_fixture' } }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const leagueKey = getMajorEventFixtureLeagueKey(route.config);
  const { id, kickoffIso, homeTeam: homeAbbreviation, awayTeam: awayAbbreviation } = route.match;
  // The lookup needs all four values. If one is missing, no game can be found and the page ends in
  // the not-found message.
  const canResolve = leagueKey && kickoffIso && homeAbbreviation && awayAbbreviation;

  // The key is null when the lookup isn't possible. The loader repeats the check, which also lets
  // TypeScript treat the four values as present.
  const {
    data: gameId,
    status,
    reload,
  } = useScopedRead(
    canResolve ? `fixture:${id}` : null,
    async () =>
      canResolve
        ? resolveSportsGameIdForFixture({ leagueKey, kickoffIso, homeAbbreviation, awayAbbreviation })
        : createBackendSuccess(null),
    { isPublic: true },
  );
  // Navigation is a side effect, so it waits for the effect instead of running during render.
  // replace keeps this step out of the history; with push, going back would land here and redirect
  // again.
  useEffect(() => {
    if (gameId) router.replace({ pathname: '/match/[id]', params: { id: gameId } });
  }, [gameId, router]);

  // A failed read offers a retry, while a finished read without a game is final and says so. Once
  // a game is found, the skeleton below stays until the route is replaced.
  if (status === 'failed') return <MatchUnavailable onRetry={() => void reload()} />;
  if (!canResolve || (status === 'ready' && !gameId))
    return <MatchNotFound message={t('sportsGame.fixtureNotInSchedule')} />;
  return (
    <MatchScreen>
      <LoadingState variant="skeleton-feed" bleeds testID="match-fixture-resolving" />
    </MatchScreen>
  );
}
