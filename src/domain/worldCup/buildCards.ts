import { t } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';

import { trimToEmpty, trimToLowerCase } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { currentDate } from '@/core/time/clock';
import { isOfficialFanZoneEvent, readEventCategory } from '@/domain/events/categories/fanEventPredicates';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { getNavigableEventId } from '@/domain/events/eventRoutes';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { resolvePlaceRegionBackendCityKey } from '@/domain/geography/scope/regionMatching';
import { eventToImageSelectInput } from '@/domain/imagery/eventImageSelection';
import { selectEventImageUrl } from '@/domain/imagery/selectEventImage';
import { isLaunchQualityWatchPlace, isWorldCupActiveWatchPlace } from '@/domain/places/placeRelevance';
import { resolveWatchSpotCardSubtitle } from '@/domain/places/text/placeText';
import type { WatchPlace } from '@/domain/places/watchPlace';
import { canonicalPulseScoreOf } from '@/domain/pulse/canonicalPulse';
import { pulseScoreToLabel } from '@/domain/pulse/pulseLabels';
import { renderMatchdayUserCopy } from '@/domain/sports/reviewSafe/gates';

import { isValidWorldCupCityKey, resolveWorldCupCityDisplayName } from './tournament/cityPulse';
import { localizeTeamName } from './tournament/localizedTeamNames';
import { isValidWorldCupFeedEvent } from './tournament/relevance';
import { detectTeamsInEvent, resolveWorldCupEventCardTitle } from './tournament/teamDetection';
import { getWorldCupTeamByCode, resolveWorldCupTeam } from './tournament/teams';
import type { WorldCupFanZone } from './tournament/venues';
import type { WorldCupCard } from './worldCupCard';

const GENERIC_TITLE =
  /^((fifa )?world cup( 2026)?)?[\s:–—-]*((soccer |official )?(watch party|viewing party|match viewing|fan zone|fan event|fan meetup|matchday|event)s?)?$/i;
const FAN_ZONE_CATEGORIES = ['fan_zone', 'official_fan_zone'];

export function resolveWorldCupDisplayTitle(event: DiscoveryEvent): string {
  const ownTitle = trimToEmpty(event.title);
  if (!GENERIC_TITLE.test(ownTitle)) return renderMatchdayUserCopy(resolveWorldCupEventCardTitle(event));

  const category = readEventCategory(event);
  const team = localizeTeamName(getWorldCupTeamByCode(detectTeamsInEvent(event)[0] ?? '')?.label ?? '');
  const venue = trimToEmpty(event.venue.name);
  if (FAN_ZONE_CATEGORIES.includes(category)) return officialSpotTitle(venue);
  if (team && venue) {
    const kind = category === 'watch_party' ? 'watchPartyAt' : 'fansAt';
    return t(`worldCup.cardTitle.${kind}`, { team, venue });
  }
  if (team) return t('worldCup.cardTitle.teamScene', { team });
  if (venue) return t('worldCup.cardTitle.nightAt', { venue });
  return ownTitle || t('worldCup.cardTitle.scene');
}

function officialSpotTitle(venue: string): string {
  return venue ? t('worldCup.cardTitle.publicViewingAt', { venue }) : t('worldCup.cardTitle.publicViewing');
}

export function eventToWorldCupEventCard(event: DiscoveryEvent, now = currentDate()): WorldCupCard | null {
  const eventId = getNavigableEventId(event);
  if (!eventId || !isValidWorldCupFeedEvent(event, now)) return null;
  const pulseScore = canonicalPulseScoreOf(event.pulseScore);
  return {
    id: `wc_event_${eventId}`,
    type: 'event',
    title: resolveWorldCupDisplayTitle(event),
    subtitle: event.venue.name,
    cityKey: event.cityKey ?? null,
    cityName: event.venue.location.city,
    imageUrl: selectEventImageUrl(eventToImageSelectInput(event)),
    route: { type: 'event', eventId },
    event,
    isOfficialFanZone: isOfficialFanZoneEvent(event),
    ...(pulseScore !== null && { pulseScore, pulseLabel: pulseScoreToLabel(pulseScore) }),
  };
}

/** If the place has no page, its card opens the page of its city. */
export function watchPlaceToWorldCupPlaceCard(
  place: WatchPlace,
  events: readonly DiscoveryEvent[] = [],
  { relaxed = false } = {},
): WorldCupCard | null {
  const qualifies =
    isWorldCupActiveWatchPlace(place, events) || (relaxed && isLaunchQualityWatchPlace(place));
  if (!qualifies) return null;
  return {
    id: `wc_place_${place.id}`,
    type: 'watch_place',
    title: place.name,
    subtitle:
      resolveWatchSpotCardSubtitle({ ...place, description: place.spotDescription }) ??
      place.cityName ??
      t('cityPulse.watchSpot'),
    cityKey: place.cityKey ?? null,
    cityName: place.cityName ?? undefined,
    imageUrl: trimToEmpty(place.imageUrl),
    route: isUuid(place.id)
      ? { type: 'watch_place', placeId: place.id }
      : { type: 'city_pulse', cityKey: resolvePlaceRegionBackendCityKey(place) ?? '' },
  };
}

export function teamSceneToWorldCupCard(
  teamCode: string,
  cityKey: string,
  activeSceneCount: number,
): WorldCupCard | null {
  const team = resolveWorldCupTeam(teamCode);
  if (!team || !isValidWorldCupCityKey(cityKey)) return null;
  const key = trimToLowerCase(cityKey);
  const storedName = resolveWorldCupCityDisplayName(key);
  const cityName = storedName ? localizeStoredCityName(storedName, key) : undefined;
  const scenes = t('worldCup.activeScenes', { count: activeSceneCount });
  return {
    id: `wc_team_${team.code}_${key}`,
    type: 'team_scene',
    title: t('worldCup.teamFans', { flag: team.flagEmoji, team: localizeTeamName(team.label) }),
    subtitle: cityName ? `${scenes} · ${cityName}` : scenes,
    cityKey: key,
    cityName,
    teamCode: team.code,
    imageUrl: '',
    route: { type: 'team_scene', teamId: team.code, cityKey: key },
  };
}

/** A fan zone gets a card even if no event takes place there. */
export function officialFanZoneToWorldCupCard(zone: WorldCupFanZone): WorldCupCard {
  return {
    id: `wc_snapshot_zone_${zone.id}`,
    type: 'event',
    title: renderMatchdayUserCopy(officialSpotTitle(zone.venueName)),
    subtitle: renderMatchdayUserCopy(`${zone.area} · ${zone.officialEventDates}`),
    cityKey: zone.cityKey,
    cityName: zone.cityName,
    imageUrl: '',
    route: { type: 'city_pulse', cityKey: zone.cityKey },
    isOfficialFanZone: true,
    energyLabel: t('worldCup.energy.matchday'),
    reasonText: renderMatchdayUserCopy(translateKnownCopy(zone.sourceName, t)),
    rankingReason: 'global_trending',
  };
}
