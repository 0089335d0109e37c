import { t } from '@i18n/i18n';

import { resolveMapPinSocialBadge } from '../lenses/pinSignals';
import { freezeMapPinCoordinate } from '../mapCoordinates';
import { clusterVenuePinsForDisplay } from '../pins/displayGroups';
import { isLiveSceneMapPin, type MapPin, resolveMapPinKind } from '../pins/mapPin';
import {
  isVisibleMapPinOverlayText,
  resolveMapPinCountBadge,
  shouldShowIndividualVenuePinLabel,
} from '../pins/pinLabels';
import { computeMapPinPulseLevel } from '../pins/pinPulse';
import type { CityMapPinItem } from './cityPageProtocol';

type PinItemOptions = {
  zoom: number;
  selectedPinId: string | null;
  showPinLabels: boolean;
  colorOf: (pin: MapPin) => string;
};

const ifVisible = (text: string | null | undefined) =>
  text && isVisibleMapPinOverlayText(text) ? text : null;

function nameOf(pin: MapPin, sceneCount: number): string {
  if (sceneCount > 1) return t('map.sceneCount', { count: sceneCount });
  if (!pin.isSameAddressGroupPin) return pin.venueName;
  return t('map.venueCount', { count: pin.groupVenueCount ?? pin.sameAddressMembers?.length ?? 2 });
}

function toPinItem(
  pin: MapPin,
  { zoom, selectedPinId, showPinLabels, colorOf }: PinItemOptions,
): CityMapPinItem {
  const { id, displayClusterCount: sceneCount = 0, venueEventCount, groupVenueCount } = pin;
  const name = nameOf(pin, sceneCount);
  const label = ifVisible(name) ?? '';
  const badge = ifVisible(
    resolveMapPinCountBadge({ clusterSceneCount: sceneCount, venueEventCount, groupVenueCount }) ??
      resolveMapPinSocialBadge(pin),
  );
  const labelRule = { enabled: showPinLabels, selected: id === selectedPinId, density: sceneCount };

  return {
    id,
    ...freezeMapPinCoordinate(pin),
    ...(pin.displayClusterPulseVisual ?? computeMapPinPulseLevel(pin)),
    name,
    label,
    showLabel: label !== '' && shouldShowIndividualVenuePinLabel(zoom, labelRule),
    color: colorOf(pin),
    badge,
    showBadge: badge !== null,
    sceneCount,
    expandOnTap: sceneCount > 1,
    pinKind: resolveMapPinKind(pin),
    isLive: pin.displayClusterHasLiveEvent ?? isLiveSceneMapPin(pin),
    hasFriends: (pin.friendsGoingCount ?? 0) > 0,
  };
}

/** The selected pin is never grouped, so that it stays visible. */
export function toCityMapPinItems(pins: readonly MapPin[], options: PinItemOptions): CityMapPinItem[] {
  const selected = pins.filter(({ id }) => id === options.selectedPinId);
  const others = pins.filter(({ id }) => id !== options.selectedPinId);
  return [...clusterVenuePinsForDisplay(others, options.zoom), ...selected].map((pin) =>
    toPinItem(pin, options),
  );
}
