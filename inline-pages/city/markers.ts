import type {
  CityMapClusterItem,
  CityMapPageMessage,
  CityMapPagePayload,
  CityMapPinItem,
} from '@/domain/map/page/cityPageProtocol';

import { postToApp } from '../common/bridge';
import { element } from '../common/elements';
import { createEnergyBubble } from '../common/energyBubble';
import { createMarkerLayer } from '../common/markerLayer';
import { addMarker, type ProviderMap, type ProviderMarker } from '../common/providerMap';
import './pins.css';

type Pin = CityMapPinItem & { isSelected: boolean };

const GROUP_ZOOM_STEP = 1.5;

function drawPin(pin: Pin): HTMLElement {
  // Animate only pins that are live now. If all pins pulsed, none would be noticed, and the battery would drain.
  const ringCount = pin.isLive && pin.pulseDurationMs > 0 ? pin.ringCount : 0;
  const rings = Array.from({ length: ringCount }, (_, index) => {
    const ring = element('pin-ring');
    ring.style.animationDelay = `${(-index * pin.pulseDurationMs) / ringCount}ms`;
    return ring;
  });

  const root = element(
    'pin',
    ...rings,
    element('pin-core', pin.expandOnTap && String(pin.sceneCount)),
    pin.showBadge && !pin.expandOnTap && element('pin-badge', pin.badge),
    pin.showLabel && element('pin-label', pin.label),
  );
  Object.assign(root.dataset, {
    kind: pin.expandOnTap ? 'group' : pin.pinKind,
    selected: String(pin.isSelected),
  });
  const properties = {
    '--accent': pin.color,
    '--scale': pin.coreScale,
    '--glow': pin.glowStrength,
    '--ring-opacity': pin.ringOpacity,
    '--pulse': `${pin.pulseDurationMs}ms`,
  };
  for (const [name, value] of Object.entries(properties)) root.style.setProperty(name, String(value));
  return root;
}

function drawCluster(cluster: CityMapClusterItem): HTMLElement {
  const ring = cluster.animateRing ? 'pulsing' : 'still';
  return createEnergyBubble({
    presentation: cluster.markerPresentation,
    size: cluster.sizeTier,
    pulseLevel: cluster.pulseLevel,
    name: cluster.showLabel ? cluster.shortCityName : null,
    count: cluster.badgeCount === null ? null : String(cluster.badgeCount),
    unit: cluster.countUnitLabel,
    icon: cluster.energyIcon,
    ring: cluster.ringCount > 0 ? ring : 'none',
    isSelected: cluster.isSelected,
  });
}

/** Screen readers skip the spot, because the sheet below the map names the place. */
function drawSpot(): HTMLElement {
  const spot = element('spot');
  spot.setAttribute('aria-hidden', 'true');
  return spot;
}

export function createCityMarkers(map: ProviderMap): (payload: CityMapPagePayload) => void {
  const showPins = createMarkerLayer<Pin>(map, {
    draw: drawPin,
    label: ({ name }) => name,
    zIndex: ({ isSelected, heat }) => (isSelected ? 200 : Math.round(heat * 100)),
    onTap({ id, expandOnTap, lng, lat }) {
      if (expandOnTap) map.easeTo({ center: [lng, lat], zoom: map.getZoom() + GROUP_ZOOM_STEP });
      else postToApp<CityMapPageMessage>({ type: 'PIN_TAPPED', pinId: id });
    },
  });
  const showClusters = createMarkerLayer<CityMapClusterItem>(map, {
    draw: drawCluster,
    label: ({ name, countLabel }) => (countLabel ? `${name}, ${countLabel}` : name),
    zIndex: ({ badgeCount }) => badgeCount ?? 0,
    onTap: ({ id }) => postToApp<CityMapPageMessage>({ type: 'CLUSTER_TAPPED', clusterId: id }),
  });
  let spot: ProviderMarker | null = null;

  return ({ pins, clusters, selectedPinId, searchedSpot, route }) => {
    showPins(pins.map((pin) => ({ ...pin, isSelected: pin.id === selectedPinId })));
    showClusters(clusters);

    const marked = searchedSpot ?? route[0];
    spot?.remove();
    spot = marked ? addMarker(map, drawSpot(), marked) : null;
  };
}
