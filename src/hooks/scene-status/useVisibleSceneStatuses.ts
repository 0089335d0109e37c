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
import { onProfileBlockChanged, onProfileMuteChanged } from '@/services/social/profileEvents';

import { useExpiry } from './useExpiry';

const NONE: VisibleSceneStatus[] = [];
const RELOAD_ON = [subscribeToForegroundReturn, onProfileBlockChanged, onProfileMuteChanged];
/** Several parts of the app load the same city at once, for example when the app returns. They share one request. */
const reads = createInFlight<BackendResult<VisibleSceneStatus[]>>();

export function useVisibleSceneStatuses(cityKey: string | null | undefined, { enabled = true } = {}) {
  const memberId = useConfirmedMemberId();
  // Home stores a status under the backend's key of the city, so use the same key to find it.
  const city = resolveDiscoveryQueryCityKeys({ cityKey }).backendCityKey ?? trimToEmpty(cityKey);
  const { data, error, isLoading, reload, change } = useScopedRead(
    enabled && memberId && city ? `scene-statuses:${city}` : null,
    () => reads.run(`${captureAccount().generation}:${city}`, () => fetchVisibleSceneStatuses(city)),
    { reloadOn: RELOAD_ON },
  );
  const items = data ?? NONE;
  useExpiry(
    items.map(({ expiresAt }) => expiresAt),
    () => change((statuses) => statuses.filter(({ expiresAt }) => !isSceneStatusExpired(expiresAt))),
  );

  return { items, isLoading, error, refresh: reload };
}
