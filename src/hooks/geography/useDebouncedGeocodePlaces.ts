import { useEffect, useState } from 'react';

import type { GeocodedPlace } from '@/domain/geography/geocoding/geocodedPlace';
import { forwardGeocodePlaces, GEOCODE_RESULT_LIMIT } from '@/services/geography/geocoding';

export const GEOCODE_DEBOUNCE_MS = 350;
export const GEOCODE_MIN_QUERY_LENGTH = 2;
export const GEOCODE_REQUEST_TIMEOUT_MS = 9000;

const NO_PLACES: readonly GeocodedPlace[] = [];

type Options = {
  debounceMs?: number;
  minLength?: number;
  limit?: number;
  language?: string;
  includeNeighborhoods?: boolean;
};

export function useDebouncedGeocodePlaces(
  text: string,
  {
    debounceMs = GEOCODE_DEBOUNCE_MS,
    minLength = GEOCODE_MIN_QUERY_LENGTH,
    limit = GEOCODE_RESULT_LIMIT,
    language,
    includeNeighborhoods = false,
  }: Options = {},
): { results: readonly GeocodedPlace[]; isGeocoding: boolean; hasFailed: boolean } {
  const query = text.trim();
  const isActive = query.length >= minLength;
  const searchKey = JSON.stringify([query, language, limit, includeNeighborhoods]);
  const [answer, setAnswer] = useState<{ searchKey: string; places: readonly GeocodedPlace[] | null }>();

  useEffect(() => {
    if (!isActive) return undefined;

    const request = new AbortController();
    let isReplaced = false;
    let deadline: ReturnType<typeof setTimeout> | undefined;

    async function search() {
      deadline = setTimeout(() => request.abort(), GEOCODE_REQUEST_TIMEOUT_MS);
      const lookup = { query, limit, language, includeNeighborhoods, signal: request.signal };
      const places = await forwardGeocodePlaces(lookup).catch(() => null);
      clearTimeout(deadline);
      if (!isReplaced) setAnswer({ searchKey, places });
    }

    const pause = setTimeout(() => void search(), debounceMs);
    return () => {
      isReplaced = true;
      clearTimeout(pause);
      clearTimeout(deadline);
      request.abort();
    };
  }, [searchKey, isActive, query, limit, language, includeNeighborhoods, debounceMs]);

  const places = isActive && answer?.searchKey === searchKey ? answer.places : undefined;
  return {
    results: places ?? NO_PLACES,
    isGeocoding: isActive && places === undefined,
    hasFailed: places === null,
  };
}
