import { isStatementTimeout } from '@/core/backend/databaseErrors';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { MINUTE_MS } from '@/core/time/durations';
import type { PromotableContentType, PromotableItem } from '@/domain/create/promotableItem';

// A cache of the content that a member could promote. Code that changes such content must clear it.

export const PROMOTABLE_CONTENT_STALE_MS = MINUTE_MS;

type MaybeUserId = string | null | undefined;

const entries = new Map<string, { items: readonly PromotableItem[]; fetchedAt: number }>();
subscribeToAccountChange(() => entries.clear());

const prefixOf = (userId: MaybeUserId) => `promotable:${userId || 'anon'}:`;

export function buildPromotableContentCacheKey(userId: MaybeUserId, type: PromotableContentType): string {
  return prefixOf(userId) + type;
}

export function readPromotableContentCache(
  userId: MaybeUserId,
  type: PromotableContentType | undefined,
): readonly PromotableItem[] {
  return (type && entries.get(buildPromotableContentCacheKey(userId, type))?.items) ?? [];
}

export function isPromotableContentCacheFresh(userId: MaybeUserId, type: PromotableContentType): boolean {
  const entry = entries.get(buildPromotableContentCacheKey(userId, type));
  return entry !== undefined && Date.now() - entry.fetchedAt < PROMOTABLE_CONTENT_STALE_MS;
}

export function writePromotableContentCache(
  userId: MaybeUserId,
  type: PromotableContentType,
  items: readonly PromotableItem[],
): void {
  entries.set(buildPromotableContentCacheKey(userId, type), { items, fetchedAt: Date.now() });
}

export function invalidatePromotableContent(userId?: string): void {
  for (const key of entries.keys()) {
    if (!userId || key.startsWith(prefixOf(userId))) entries.delete(key);
  }
}

export function logCreateOptionsPipeline(load: {
  feature: string;
  cityKey?: string | null;
  queryLimit: number;
  rawRows: number;
  renderedOptions: number;
  error?: unknown;
  source: string;
  searchTerm?: string | null;
}): void {
  const { cityKey = null, searchTerm = null, error, ...counts } = load;
  const timedOut = isStatementTimeout(error);
  logFeatureEvent({
    feature: 'create',
    event: '[createOptionsPipeline]',
    level: timedOut ? 'error' : 'warn',
    data: { ...counts, cityKey, searchTerm, timedOut },
  });
}
