import { isUuid } from '@/core/text/uuid';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import type { ScopedReadOptions } from '@/hooks/reads/useScopedRead';
import { useScopedValue } from '@/hooks/reads/useScopedValue';

export function useEventDetailScopedResource<T>(
  eventId: string | null | undefined,
  load: (eventId: string) => Promise<T>,
  fallback: T,
  extraScope?: string | null,
  options?: ScopedReadOptions<T>,
) {
  const viewerId = useSessionOwnerId();
  const scope = isUuid(eventId) ? JSON.stringify([eventId, viewerId, extraScope ?? null]) : null;
  const { value, ...read } = useScopedValue(scope, () => load(eventId ?? ''), options);
  return { ...read, value: value === undefined ? fallback : value };
}
