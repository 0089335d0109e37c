/*
 * Assigns an address to a neighbourhood by searching its text for the patterns in the market
 * tables. Text that matches nothing goes to the catch-all area, so callers always get an id.
 */
import { foldText } from '@/core/text/fold';
import { groupBy } from '@/core/values/lists';
import { normalizeCityKey, titleCaseCityKey } from '@/domain/geography/cityKeyText';
import { resolveLocalArea } from '@/domain/geography/markets/localAreas';
import { getMapAreaDisplayName, resolveMarketArea } from '@/domain/geography/markets/marketAreas';
import { MARKET_AREAS } from '@/domain/geography/markets/marketTables';
import { resolveCatalogParentCityKey } from '@/domain/geography/supportedCities';

const CATCH_ALL_AREA = 'other-metro';

/**
 * Groups areas under the parent city where there is one, so that a lookup by metro also finds the
 * areas of its member cities.
 */
const areasByMetro = groupBy(MARKET_AREAS, ({ cityKey }) => resolveCatalogParentCityKey(cityKey) ?? cityKey);

/**
 * The catch-all id may also follow a prefix and a hyphen.
 */
export const isCatchAllArea = (id: string) => id === CATCH_ALL_AREA || id.endsWith(`-${CATCH_ALL_AREA}`);

export const keywordAreaDisplayName = (id: string) => getMapAreaDisplayName(id) ?? titleCaseCityKey(id);

/** Checks the city's own neighbourhoods first, because its streets may be named after places in other cities. */
export function resolveKeywordArea(
  cityKey: string | null | undefined,
  { address, cityName }: { address?: string | null; cityName?: string | null },
): string {
  const { metroKey, localAreaKey } = resolveLocalArea({ cityKey, cityName });
  const text = `${address ?? ''} ${cityName ?? ''}`;
  const folded = foldText(text);
  // The order of the keys decides between several matches: metro first, then local area, then the
  // given city. `search` returns a position, and 0 is a match too.
  const neighborhood = [metroKey, localAreaKey, cityKey]
    .flatMap((key) => areasByMetro.get(normalizeCityKey(key)) ?? [])
    .find(({ pattern }) => folded.search(pattern) >= 0);
  return neighborhood?.areaKey ?? resolveMarketArea(text)?.areaKey ?? CATCH_ALL_AREA;
}
