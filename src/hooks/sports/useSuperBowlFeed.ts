import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchSuperBowlEvents } from '@/services/sports/sportsEvents';

export function useSuperBowlFeed() {
  const { value, isLoading, hasLoaded, hasFailed, reload } = useScopedValue(
    'super-bowl-events',
    fetchSuperBowlEvents,
    { isPublic: true },
  );
  return { events: value ?? [], isLoading, hasLoadedInitialData: hasLoaded, hasFailed, refresh: reload };
}
