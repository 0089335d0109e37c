import { createInFlight } from '@/core/async/inFlight';
import type { BackendResult } from '@/core/backend/result';
import { subscribeToForegroundReturn } from '@/core/realtime/foreground';
import { captureAccount } from '@/core/session/account';
import { trimToEmpty } from '@/core/text/trim';
import { resolveDiscoveryQueryCityKeys } from '@/domain/geography/backendCityKeys';
import { isSceneStatusExpired, type VisibleSceneStatus } from '@/domain/scene-status/sceneStatus';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchVisibleSceneStatuses } from '@/services/scene-status/sceneStatuses';

import { useExpiry } from './useExpiry';

const NONE: VisibleSceneStatus[] = [];
const AGAIN = [subscribeToForegroundReturn];
/** Several parts of the app ask for one city at once, such as on a return to it. */
const reads = createInFlight<BackendResult<VisibleSceneStatus[]>>();

/** What the member's friends are up to in a city. */
export function useVisibleSceneStatuses(cityKey: string | null | undefined, { enabled = true } = {}) {
  const memberId = useConfirmedMemberId();
  // Statuses are stored for the whole metropolis.
  const city = resolveDiscoveryQueryCityKeys({ cityKey }).backendCityKey ?? trimToEmpty(cityKey);
  const { data, error, isLoading, reload, change } = useScopedRead(
    enabled && memberId && city ? `scene-statuses:${city}` : null,
    () => reads.run(`${captureAccount().generation}:${city}`, () => fetchVisibleSceneStatuses(city)),
    { again: AGAIN },
  );
  const items = data ?? NONE;
  useExpiry(
    items.map(({ expiresAt }) => expiresAt),
    () => change((statuses) => statuses.filter(({ expiresAt }) => !isSceneStatusExpired(expiresAt))),
  );

  return { items, isLoading, error, refresh: reload };
}
