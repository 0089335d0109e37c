import { isFiniteNumber, isRecord } from '../values/read';

export type CacheEntry = { value: unknown; cachedAt: number; ttlMs: number };

export function isCacheEntry(value: unknown): value is CacheEntry {
  return isRecord(value) && isFiniteNumber(value.cachedAt) && isFiniteNumber(value.ttlMs);
}

export function isWithinAge(entry: CacheEntry, maxAgeMs: number): boolean {
  return Date.now() - entry.cachedAt <= maxAgeMs;
}

export function isFresh(entry: CacheEntry): boolean {
  return isWithinAge(entry, entry.ttlMs);
}
