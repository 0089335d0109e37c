import { getCurrentLanguage, t } from '@i18n/i18n';

import type { LatLng } from '@/core/geo/distance';
import { firstNonBlank, trimToEmpty, trimToNull } from '@/core/text/trim';
import { getCollator } from '@/core/time/formatters';
import { groupBy, isPresent, unique } from '@/core/values/lists';
import { joinLine } from '@/domain/events/labels/displayText';
import { formatSameAddressVenueRole, VENUE_ROLES } from '@/domain/places/sameAddressGroups';

import { type MapPin, MAX_PIN_CHIPS, type SameAddressMember } from './mapPin';
import { buildStableSameAddressPinId } from './pinIds';

const ROOFTOP_SUFFIX = /\s+roof ?top$/i;

function rankRole({ venueRole }: MapPin): number {
  const index = VENUE_ROLES.findIndex((role) => role === venueRole);
  if (index >= 0) return index;
  return VENUE_ROLES.length + (venueRole ? 0 : 1);
}

const rankInCity = ({ launchRank }: MapPin) => launchRank ?? Number.MAX_SAFE_INTEGER;
const byName = (a: MapPin, b: MapPin) => getCollator(getCurrentLanguage()).compare(a.venueName, b.venueName);
const inMemberOrder = (a: MapPin, b: MapPin) => rankRole(a) - rankRole(b) || byName(a, b);
const inLeadOrder = (a: MapPin, b: MapPin) =>
  rankRole(a) - rankRole(b) || rankInCity(a) - rankInCity(b) || byName(a, b);

const findLead = (pins: readonly MapPin[]) =>
  pins.reduce((best, pin) => (inLeadOrder(pin, best) < 0 ? pin : best));
const findRole = (pins: readonly MapPin[], role: (typeof VENUE_ROLES)[number]) =>
  pins.find(({ venueRole }) => venueRole === role);
const distinctChips = (chips: readonly string[]) => unique(chips.map(trimToNull).filter(isPresent));

function toMember(pin: MapPin): SameAddressMember {
  return {
    placeId: pin.placeId,
    venueName: pin.venueName,
    venueRole: pin.venueRole ?? null,
    venueType: pin.venueType ?? null,
    addressDisplay: pin.addressDisplay ?? null,
    watchPlaceLabelChips: pin.watchPlaceLabelChips ?? [],
    roleLabel: formatSameAddressVenueRole(pin.venueRole),
  };
}

export function resolveSameAddressGroupDisplayTitle(pins: readonly MapPin[]): string {
  const rooftopHouse = findRole(pins, 'rooftop')?.venueName.replace(ROOFTOP_SUFFIX, '');
  return firstNonBlank(findRole(pins, 'parent_venue')?.venueName, rooftopHouse) ?? findLead(pins).venueName;
}

export function resolveGroupedPinCoordinates(pins: readonly MapPin[]): LatLng {
  const { lat, lng } = findRole(pins, 'parent_venue') ?? pins[0] ?? findLead(pins);
  return { lat, lng };
}

function buildGroupPin(groupKey: string, pins: readonly MapPin[]): MapPin {
  const lead = findLead(pins);
  const members = [...pins].sort(inMemberOrder).map(toMember);
  const total = pins.length;
  const group = { sameAddressMembers: members, isSameAddressGroupPin: total > 1, groupVenueCount: total };
  if (total === 1) return { ...lead, ...group, groupDisplayTitle: lead.venueName };

  const title = resolveSameAddressGroupDisplayTitle(pins);
  const address = firstNonBlank(...members.map((member) => member.addressDisplay));
  const chips = [...pins.flatMap((pin) => pin.chipTags), t('places.pin.venuesHere', { total })];
  return {
    ...lead,
    ...group,
    id: buildStableSameAddressPinId(groupKey),
    sameAddressGroup: groupKey,
    venueName: title,
    groupDisplayTitle: title,
    ...resolveGroupedPinCoordinates(pins),
    addressDisplay: address,
    matchLabel: joinLine(t('places.pin.venues', { total }), address ?? lead.cityName),
    watchPlaceLabelChips: distinctChips(pins.flatMap((pin) => pin.watchPlaceLabelChips ?? [])),
    chipTags: distinctChips(chips).slice(0, MAX_PIN_CHIPS),
  };
}

export function collapseSameAddressWatchSpotPins(pins: readonly MapPin[]): MapPin[] {
  const groups = groupBy(pins, (pin) => trimToEmpty(pin.sameAddressGroup));
  const ungrouped = groups.get('') ?? [];
  groups.delete('');
  return [...ungrouped, ...Array.from(groups, ([groupKey, members]) => buildGroupPin(groupKey, members))];
}
