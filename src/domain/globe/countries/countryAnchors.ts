/*
 * Keeps a fixed position for each listed team's country and turns missing ones into markers
 * without activity. Team codes are normalised, looked up among the countries outside the live
 * markets, and compared by name with the markers already shown. The live markets serve only to
 * recognise a country by its name; they get no marker here.
 */
import { foldWords } from '@/core/text/fold';
import { trimToEmpty } from '@/core/text/trim';
import { isPresent, unique } from '@/core/values/lists';
import type { LatLngTuple } from '@/domain/events/discoveryEvent';
import { COUNTRY_CLUSTER_PREFIX, type CountryCluster } from '@/domain/map/clusters/mapClusters';

import { normalizeCountryName } from './countryNames';

type AnchorRegion = 'north_america_live' | 'south_america' | 'europe' | 'asia' | 'africa' | 'oceania';

/** The position of a national team's country on the globe. */
export interface GlobeCountryAnchor {
  /**
   * Must have the form that normalizeMatchdayGlobeTeamCode returns, in capitals and with aliases
   * resolved, because the lookup compares the codes exactly.
   */
  teamCode: string;
  countryName: string;
  coordinates: LatLngTuple;
  region: AnchorRegion;
}

/**
 * Positions are in degrees, latitude first, with south and west negative. The name matters beyond
 * display: it is compared with the names of existing markers, so a changed name could lead to a
 * second marker for the same country.
 */
const ROWS: readonly [teamCode: string, name: string, lat: number, lng: number, region: AnchorRegion][] = [
  ['US', 'United States', 39.8283, -98.5795, 'north_america_live'],
  ['MX', 'Mexico', 23.6345, -102.5528, 'north_america_live'],
  ['CA', 'Canada', 56.1304, -106.3468, 'north_america_live'],
  ['BR', 'Brazil', -14.235, -51.9253, 'south_america'],
  ['AR', 'Argentina', -38.4161, -63.6167, 'south_america'],
  ['CO', 'Colombia', 4.5709, -74.2973, 'south_america'],
  ['ES', 'Spain', 40.4168, -3.7038, 'europe'],
  ['GB-ENG', 'England', 52.3555, -1.1743, 'europe'],
  ['FR', 'France', 46.2276, 2.2137, 'europe'],
  ['DE', 'Germany', 51.1657, 10.4515, 'europe'],
  ['PT', 'Portugal', 39.3999, -8.2245, 'europe'],
  ['NL', 'Netherlands', 52.1326, 5.2913, 'europe'],
  ['IT', 'Italy', 41.8719, 12.5674, 'europe'],
  ['JP', 'Japan', 36.2048, 138.2529, 'asia'],
  ['KR', 'South Korea', 35.9078, 127.7669, 'asia'],
  ['MA', 'Morocco', 31.7917, -7.0926, 'africa'],
  ['GH', 'Ghana', 7.9465, -1.0232, 'africa'],
  ['SN', 'Senegal', 14.4974, -14.4524, 'africa'],
  ['NG', 'Nigeria', 9.082, 8.6753, 'africa'],
  ['ZA', 'South Africa', -30.5595, 22.9375, 'africa'],
  ['EG', 'Egypt', 26.8206, 30.8025, 'africa'],
  ['UY', 'Uruguay', -32.5228, -55.7658, 'south_america'],
  ['CL', 'Chile', -35.6751, -71.543, 'south_america'],
  ['EC', 'Ecuador', -1.8312, -78.1834, 'south_america'],
  ['AU', 'Australia', -25.2744, 133.7751, 'oceania'],
  ['NZ', 'New Zealand', -40.9006, 174.886, 'oceania'],
  ['BE', 'Belgium', 50.5039, 4.4699, 'europe'],
  ['CH', 'Switzerland', 46.8182, 8.2275, 'europe'],
  ['HR', 'Croatia', 45.1, 15.2, 'europe'],
  ['TR', 'Turkey', 38.9637, 35.2433, 'europe'],
  ['SA', 'Saudi Arabia', 23.8859, 45.0792, 'asia'],
  ['QA', 'Qatar', 25.3548, 51.1839, 'asia'],
];

export const MATCHDAY_GLOBE_COUNTRY_ANCHORS: readonly GlobeCountryAnchor[] = ROWS.map(
  ([teamCode, countryName, lat, lng, region]) => ({ teamCode, countryName, coordinates: [lat, lng], region }),
);

const isLiveMarket = ({ region }: GlobeCountryAnchor) => region === 'north_america_live';
/**
 * Both lists are computed once, when the module loads. They split the table completely, so a new
 * row lands in one of them by its region alone.
 */
const LIVE_MARKETS = MATCHDAY_GLOBE_COUNTRY_ANCHORS.filter(isLiveMarket);
const EXPANSION_MARKETS = MATCHDAY_GLOBE_COUNTRY_ANCHORS.filter((anchor) => !isLiveMarket(anchor));

/**
 * The keys must be in capitals, because the lookup comes after toUpperCase. Some are country
 * names, so a name can be passed in place of a code.
 */
const TEAM_CODE_ALIASES = new Map([
  ['EN', 'GB-ENG'],
  ['ENG', 'GB-ENG'],
  ['ENGLAND', 'GB-ENG'],
  ['ESP', 'ES'],
  ['SPAIN', 'ES'],
  ['USA', 'US'],
  ['KOR', 'KR'],
  ['KOREA', 'KR'],
  ['SOUTH KOREA', 'KR'],
]);

export function normalizeMatchdayGlobeTeamCode(value: unknown): string | null {
  const code = trimToEmpty(value).toUpperCase();
  // The code ' eng ' becomes 'GB-ENG', and a blank one becomes null. An unknown code such as 'zz'
  // passes through as 'ZZ' and is dropped only when no anchor has it.
  return TEAM_CODE_ALIASES.get(code) ?? (code || null);
}

/** Unlike `countriesMatch`, doesn't take England for the United Kingdom. So England's team gets its own marker. */
function isNamed(anchor: GlobeCountryAnchor, name = ''): boolean {
  // A cluster may have no country, and the default lets it be compared as blank text.
  return normalizeCountryName(anchor.countryName) === normalizeCountryName(name);
}

export function isNorthAmericaLiveCountryName(name: string): boolean {
  return LIVE_MARKETS.some((anchor) => isNamed(anchor, name));
}

function toAnchorCluster({ teamCode, countryName, coordinates }: GlobeCountryAnchor): CountryCluster {
  // With both counts at 0, hasGlobeCountryFootprint keeps this marker only because of
  // isSupportedMatchdayCountry. The 'md_' in the id, as in 'country_md_gb-eng', keeps it apart
  // from the ids of markers built from cities.
  return {
    id: `${COUNTRY_CLUSTER_PREFIX}md_${foldWords(teamCode, '-')}`,
    name: countryName,
    country: countryName,
    coordinates,
    eventCount: 0,
    spotCount: 0,
    dominantCategory: 'watch_party',
    pulseLevel: 'low',
    pulseScore: 8,
    isAnchorCountry: true,
    isSupportedMatchdayCountry: true,
  };
}

/** Adds a marker without activity for each team's country that the globe doesn't show yet, except for live markets. */
export function injectMatchdayGlobeCountryAnchors(
  clusters: CountryCluster[],
  teamCodes: readonly unknown[],
): CountryCluster[] {
  // Duplicates are removed after normalising, because 'ENG' and 'eng' differ before it and would
  // add two markers with the same id. Live markets and unknown codes find no anchor and drop out.
  // Existing markers are checked by name and by country, since either can hold the country's name.
  const missing = unique(teamCodes.map(normalizeMatchdayGlobeTeamCode))
    .map((code) => EXPANSION_MARKETS.find(({ teamCode }) => teamCode === code))
    .filter(isPresent)
    .filter(
      (anchor) => !clusters.some(({ name, country }) => isNamed(anchor, name) || isNamed(anchor, country)),
    );
  // If nothing is missing, the caller gets the same array back, so a comparison by reference sees
  // no change. Otherwise a new array has the added markers at the end, in the order of the team
  // codes.
  return missing.length > 0 ? [...clusters, ...missing.map(toAnchorCluster)] : clusters;
}
