import { withTimeout } from '@/core/async/timeout';
import type { EntityEventPreview } from '@/domain/entities/entityEventPreview';
import { usePagedRead } from '@/hooks/reads/usePagedRead';
import { ENTITY_EVENTS_DEFAULT_LIMIT } from '@/services/entities/entityEvents';

type ReadEvents = (page: { limit: number; offset: number }) => Promise<EntityEventPreview[]>;

export function useEntityEvents(scope: string | null, readEvents: ReadEvents, timeoutMs: number) {
  const { rows, error, ...read } = usePagedRead<EntityEventPreview, number, 'rejected'>(
    scope,
    async (after) => {
      const offset = after ?? 0;
      const page = { limit: ENTITY_EVENTS_DEFAULT_LIMIT + 1, offset };
      try {
        const events = await withTimeout(readEvents(page), timeoutMs);
        const next = events.length === page.limit ? offset + ENTITY_EVENTS_DEFAULT_LIMIT : null;
        return { ok: true, data: { rows: events.slice(0, ENTITY_EVENTS_DEFAULT_LIMIT), next } };
      } catch {
        return { ok: false, error: 'rejected' };
      }
    },
    ({ id }) => id,
  );
  return { ...read, events: rows ?? [], hasFailed: error !== undefined };
}
