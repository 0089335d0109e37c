/*
 * Ranks the globe's markers against each other and adds the outcome to each as display values.
 * Cities rank before countries, and the pulsing cities and named countries are picked from that
 * ranking. The result keeps the order of the input and carries the rank as a number. The picks are
 * found again by object identity, so the marker objects must not be copied between the ranking and
 * the last step.
 */
import { currentDate } from '@/core/time/clock';
import { sortByDescending, uniqueBy } from '@/core/values/lists';
import { resolveClusterCityKey } from '@/domain/map/clusters/mapClusters';

import { countActivity } from '../clusters/clusterActivity';
import { clusterCountryKey } from '../clusters/countryClusters';
import { canonicalCountryKey } from '../countries/countryNames';
import { globeEveningRankBoost } from '../localEvening';
import { type GlobeClusterMarker, globeClusterDiameterPx } from './globeMarkers';
import { globeMarkerPriorityScore, readinessEarnsGlobeLabel, readinessFromPinState } from './readiness';

export type PresentedGlobeMarker = GlobeClusterMarker & {
  showBadge: boolean;
  isSelected: boolean;
  /** 1 for the marker with the highest priority. */
  pulseRank: number;
  markerOpacity: number;
};

type UiOptions = { selectedClusterId?: string | null; now?: Date; enableEveningBoost?: boolean };

export const GLOBE_UI_TOP_ANIMATED = 6;
export const GLOBE_UI_TOP_COUNTRY_LABELED = 2;

const DIMMED_OPACITY = 0.42;
/**
 * Added to the heat during a city's local evening, up to a total of 1: 0.5 becomes 0.68, and 0.9
 * becomes 1.
 */
const EVENING_HEAT_BONUS = 0.18;

const isNamedCity = ({ isCountry, pinState }: GlobeClusterMarker) =>
  !isCountry && readinessEarnsGlobeLabel(readinessFromPinState(pinState));

function canPulse(marker: GlobeClusterMarker): boolean {
  // A ring count or duration of 0 leaves nothing to animate, so such a marker must not use up one
  // of the six places.
  const hasRing = marker.animateRing && marker.ringCount > 0 && marker.pulseDurationMs > 0;
  const hasEnergy = marker.pulseScore > 0 || marker.verifiedHappeningNowCount > 0;
  return !marker.isCountry && hasRing && hasEnergy && marker.pinState !== 'ambassador';
}

function pickAnimated(ranked: readonly GlobeClusterMarker[]): GlobeClusterMarker[] {
  // Verified activity decides before the score: a city with a count of 1 and score 5 goes before
  // one with no count and score 90.
  return sortByDescending(
    ranked.filter(canPulse),
    ({ verifiedHappeningNowCount }) => verifiedHappeningNowCount,
    ({ pulseScore }) => pulseScore,
  ).slice(0, GLOBE_UI_TOP_ANIMATED);
}

function pickNamedCountries(ranked: readonly GlobeClusterMarker[]): GlobeClusterMarker[] {
  // A country whose city already has a name gets none itself. The keys are canonical, so a city in
  // 'US' also rules out 'United States'.
  const named = new Set(ranked.filter(isNamedCity).map(({ country = '' }) => canonicalCountryKey(country)));
  const countries = ranked.filter((marker) => marker.isCountry && !named.has(clusterCountryKey(marker)));
  // Countries with activity come first, and ambassador countries without any only fill the places
  // left. Other countries get no name unless selected.
  const candidates = [
    ...countries.filter((country) => country.pinState !== 'ambassador' && countActivity(country) > 0),
    ...countries.filter((country) => country.pinState === 'ambassador' && countActivity(country) === 0),
  ];
  // Duplicates go before the cut, or two clusters of one country could take both places.
  return uniqueBy(candidates, clusterCountryKey).slice(0, GLOBE_UI_TOP_COUNTRY_LABELED);
}

/** Decides which markers get a name, which ones pulse and which ones are dimmed. */
export function applyGlobeMarkerUiState(
  markers: readonly GlobeClusterMarker[],
  { selectedClusterId, now = currentDate(), enableEveningBoost = true }: UiOptions = {},
): PresentedGlobeMarker[] {
  // The city key is derived from the id alone. The boosts are kept because both the ranking and
  // the heat need them.
  const boosts = new Map(
    markers.map(({ id }) => [
      id,
      enableEveningBoost ? globeEveningRankBoost(resolveClusterCityKey({ id }), now) : 0,
    ]),
  );
  const boostOf = ({ id }: GlobeClusterMarker) => boosts.get(id) ?? 0;
  // The first value puts cities ahead of countries whatever their scores. The boost of 18 is less
  // than the 100 points of a single event, so it matters only between cities with close scores.
  const ranked = sortByDescending(
    markers,
    ({ isCountry }) => Number(!isCountry),
    (marker) => globeMarkerPriorityScore(marker) + boostOf(marker),
  );
  const animated = pickAnimated(ranked);
  const namedCountries = pickNamedCountries(ranked);
  // A selected id that is not among the markers dims nothing.
  const hasSelection = markers.some(({ id }) => id === selectedClusterId);

  return markers.map((marker) => {
    const isSelected = marker.id === selectedClusterId;
    const isNamed = isSelected || isNamedCity(marker) || namedCountries.includes(marker);
    // A marker without a name becomes a dot, which also loses its badge.
    const markerPresentation = isNamed ? marker.markerPresentation : 'dot';
    const showLabel = markerPresentation !== 'dot';
    return {
      ...marker,
      isSelected,
      markerPresentation,
      diameterPx: globeClusterDiameterPx(marker.diameterPx, markerPresentation),
      showLabel,
      showBadge: showLabel && (marker.badgeCount > 0 || marker.pinState === 'ambassador'),
      animateRing: animated.includes(marker),
      pulseRank: ranked.indexOf(marker) + 1,
      markerOpacity: hasSelection && !isSelected ? DIMMED_OPACITY : 1,
      heat: Math.min(1, marker.heat + (boostOf(marker) > 0 ? EVENING_HEAT_BONUS : 0)),
    };
  });
}

/**
 * The rendered and labelled counts include country markers too.
 */
export function summarizeGlobeMarkerUi(markers: readonly PresentedGlobeMarker[]) {
  return {
    renderedCities: markers.length,
    animatedCities: markers.filter(({ animateRing }) => animateRing).length,
    labeledCities: markers.filter(({ showLabel }) => showLabel).length,
    selectedCity: markers.find(({ isSelected }) => isSelected)?.shortCityName ?? null,
  };
}

export function logGlobeUi(markers: readonly PresentedGlobeMarker[]): void {
  const { renderedCities, labeledCities, animatedCities, selectedCity } = summarizeGlobeMarkerUi(markers);
  console.warn(
    `[globeRender] markersRendered=${renderedCities} labelsRendered=${labeledCities} animatedCities=${animatedCities} selectedCity=${selectedCity ?? 'none'}`,
  );
}
