import type { GlobeLocationPin } from '@/domain/globe/markers/globeMarkers';
import type { PresentedGlobeMarker } from '@/domain/globe/markers/markerUiState';
import type { GlobeClusterUpdate, GlobePageMessage } from '@/domain/globe/page/globePageProtocol';

import { postToApp } from '../common/bridge';
import { isSeenWhole, followCovers } from '../common/covers';
import { element } from '../common/elements';
import { createMarkerLayer } from '../common/markerLayer';
import { overlaps } from '../common/overlaps';
import type { ProviderMap } from '../common/providerMap';

const post = postToApp<GlobePageMessage>;

const TIER_Z_INDEXES = 1000;
/** From this zoom level on, there is enough space to show the names of the dots too. */
const CLOSE_ZOOM = 2.2;

type Glow = Pick<GlobeLocationPin, 'color' | 'heat' | 'glowStrength' | 'ringOpacity' | 'pulseDurationMs'>;

function drawBeacon(glow: Glow, ...parts: (HTMLElement | false)[]): HTMLElement {
  const beacon = element('beacon', ...parts);
  beacon.style.setProperty('--color', glow.color);
  beacon.style.setProperty('--heat', String(glow.heat));
  beacon.style.setProperty('--glow', String(glow.glowStrength));
  beacon.style.setProperty('--ring', String(glow.ringOpacity));
  beacon.style.setProperty('--period', `${glow.pulseDurationMs}ms`);
  return beacon;
}

function drawCountry({ showLabel, showBadge, shortCityName, countLabel }: PresentedGlobeMarker): HTMLElement {
  return showLabel
    ? element(
        'country',
        element('country-name', shortCityName),
        showBadge && element('country-count', countLabel),
      )
    : element('country-dot', element('name quiet', shortCityName));
}

function drawCity(city: PresentedGlobeMarker): HTMLElement {
  const beacon = drawBeacon(
    city,
    city.showSoftGlow && element('beacon-glow'),
    city.ringCount > 0 && element(city.animateRing ? 'beacon-ring pulsing' : 'beacon-ring'),
    element('beacon-core', city.showBadge && city.countLabel),
    element(city.showLabel ? 'name' : 'name quiet', city.shortCityName),
  );
  beacon.style.setProperty('--size', `${city.diameterPx}px`);
  Object.assign(beacon.dataset, {
    presentation: city.markerPresentation,
    state: city.pinState,
    size: city.sizeTier,
  });
  return beacon;
}

function drawCluster(cluster: PresentedGlobeMarker): HTMLElement {
  const drawn = cluster.isCountry ? drawCountry(cluster) : drawCity(cluster);
  drawn.dataset.selected = String(cluster.isSelected);
  drawn.style.opacity = String(cluster.markerOpacity);
  return drawn;
}

function drawLocation(pin: GlobeLocationPin): HTMLElement {
  const ring = pin.ringCount > 0 && element('beacon-ring pulsing');
  const beacon = drawBeacon(pin, ring, element('beacon-core'), element('name quiet', pin.label));
  beacon.dataset.presentation = 'dot';
  return beacon;
}

/**
 * Decides which markers are on top. A country's label is below its cities that have activity, because it is large
 * enough to be tapped around them. A country's dot is small, so it is above the dots of cities.
 */
function stackTier({ isSelected, showLabel, isCountry, pinState }: PresentedGlobeMarker): number {
  if (isSelected) return 6;
  if (isCountry) return showLabel ? 2 : 4;
  if (showLabel) return 5;
  return pinState === 'ambassador' ? 1 : 3;
}

/**
 * Hides markers and names that overlap the page's edge or one of the app's controls. Also hides each `quiet` name that
 * overlaps a country's label, a compact marker or the name of a marker in front of it.
 */
function declutter(): void {
  const cores = [...document.querySelectorAll('.beacon-core, .country, .country-dot')];
  const isCut = cores.map((core) => !isSeenWhole(core.getBoundingClientRect()));
  cores.forEach((core, index) => core.closest('.marker')?.classList.toggle('cut', isCut[index]));

  const zIndexOf = (name: HTMLElement) => Number(name.closest('button')?.style.zIndex);
  const names = [...document.querySelectorAll<HTMLElement>('.name')]
    .sort((a, b) => zIndexOf(b) - zIndexOf(a))
    .map((name) => ({ name, box: name.getBoundingClientRect() }));

  const badges = document.querySelectorAll('.country, [data-presentation="compact"]');
  const taken = [...badges].map((badge) => badge.getBoundingClientRect());
  for (const { name, box } of names) {
    const isCrowded =
      !isSeenWhole(box) || (name.classList.contains('quiet') && taken.some((other) => overlaps(box, other)));
    name.classList.toggle('crowded', isCrowded);
    if (!isCrowded) taken.push(box);
  }
}

export function createGlobeMarkers(map: ProviderMap): (update: GlobeClusterUpdate) => void {
  const showClusters = createMarkerLayer<PresentedGlobeMarker>(map, {
    draw: drawCluster,
    label: ({ accessibilityLabel }) => accessibilityLabel,
    zIndex: (cluster) => stackTier(cluster) * TIER_Z_INDEXES - cluster.pulseRank,
    onTap: ({ id }) => post({ type: 'CLUSTER_TAPPED', clusterId: id }),
  });
  const showLocations = createMarkerLayer<GlobeLocationPin>(map, {
    draw: drawLocation,
    label: ({ label }) => label,
    onTap: ({ id }) => post({ type: 'PIN_TAPPED', pinId: id }),
  });

  map.on('zoom', () => document.body.classList.toggle('close', map.getZoom() >= CLOSE_ZOOM));
  followCovers(map, declutter);

  return ({ clusters, locations }) => {
    showClusters(clusters);
    showLocations(locations);
    requestAnimationFrame(declutter);
  };
}
