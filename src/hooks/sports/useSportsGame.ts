import { useEffect, useEffectEvent } from 'react';

import { currentTime } from '@/core/time/clock';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { shouldRefreshSportsGame } from '@/domain/sports/games/sportsGame';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchLinkedWatchPartiesForSportsGame, fetchSportsGameDetail } from '@/services/sports/sportsGames';

export function useSportsGameDetail(gameId: string) {
  const read = useScopedRead(`sports-game:${gameId}`, () => fetchSportsGameDetail(gameId), {
    isPublic: true,
  });
  const game = read.data ?? null;

  const refresh = useEffectEvent(() => {
    if (game && !read.isLoading && shouldRefreshSportsGame(game, currentTime())) void read.reload();
  });
  useEffect(() => subscribeToMinuteTicks(refresh), []);
  return { ...read, game };
}

export function useSportsGameWatchParties(gameId: string) {
  return useScopedRead(`sports-game-parties:${gameId}`, () => fetchLinkedWatchPartiesForSportsGame(gameId), {
    isPublic: true,
  });
}
