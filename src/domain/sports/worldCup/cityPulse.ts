/*
 * Looks up World Cup city keys. Fan cities are valid, but get no display name.
 */
import { parseWord } from '@/domain/events/rowValues';

import { worldCupHostCities2026 } from './hostCities';

/** Hosts no match, but has its own tournament pages. */
const FAN_CITY_KEYS = ['san-diego'];

/**
 * The key goes through parseWord first, and an unmatched one gives null.
 */
export function resolveWorldCupCityDisplayName(key: string | null | undefined): string | null {
  return worldCupHostCities2026.find(({ cityKey }) => cityKey === parseWord(key))?.displayName ?? null;
}

export function isValidWorldCupCityKey(key: string | null | undefined): boolean {
  return resolveWorldCupCityDisplayName(key) !== null || FAN_CITY_KEYS.includes(parseWord(key));
}
