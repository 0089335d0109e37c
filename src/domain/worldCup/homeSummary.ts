import { t } from '@i18n/i18n';

import { trimToNull } from '@/core/text/trim';
import { getCalendarDayKey } from '@/core/time/calendarDays';
import { unique } from '@/core/values/lists';
import {
  isActiveOfficialFanZoneSnapshot,
  isFanEventCategory,
  isOfficialFanZoneEvent,
  isWatchPartyEvent,
  officialFanZoneVenueKey,
} from '@/domain/events/categories/fanEventPredicates';
import {
  filterNearMetroEvents,
  filterNearMetroPlaces,
  isOfficialFanZonePlaceRow,
  isWatchPartyPlace,
} from '@/domain/events/categories/placePredicates';
import {
  isLaterToday,
  isLiveSupporterScene,
  isTonightEvent,
} from '@/domain/events/categories/timePredicates';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { joinLine } from '@/domain/events/labels/displayText';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { isEventAtPlace } from '@/domain/places/placeRelevance';
import type { WatchPlace } from '@/domain/places/watchPlace';

import { isBackedHubRow, type WorldCupHubCacheRow } from './hubCacheRow';
import type { WorldCupMatchSummary } from './matchSummaries';
import { splitTeamPreferenceCodes, type WorldCupTeamPreferenceInput } from './teamPreferences';
import { resolveWorldCupCityDisplayName } from './tournament/cityPulse';
import { localizeTeamName } from './tournament/localizedTeamNames';
import { detectTeamsInEvent } from './tournament/teamDetection';
import { getWorldCupTeamByCode } from './tournament/teams';
import { getWorldCupOfficialFanZonesByCity, type WorldCupFanZone } from './tournament/venues';

interface WorldCupHomeCounts {
  liveNowCount: number;
  watchPartyCount: number;
  watchPartiesTonight: number;
  officialFanZoneCount: number;
  /** The number of teams whose supporters have an event or a place. */
  supporterSceneCount: number;
}

interface WorldCupHomeSummaryInput {
  events: readonly DiscoveryEvent[];
  places: readonly WatchPlace[];
  hubCacheRows: readonly WorldCupHubCacheRow[];
  preferences: WorldCupTeamPreferenceInput;
  /** Today's matches, or those of the next day with any matches. */
  matches: readonly WorldCupMatchSummary[];
  cityKey: string | null;
  cityName: string | null;
  now: Date;
}

/** The current events and fan zones around the member. */
export interface WorldCupHomeSummary {
  officialFanZoneEvents: DiscoveryEvent[];
  officialFanZonePlaces: WatchPlace[];
  /** The host city's fan zones that aren't already in its events and places. */
  officialFanZones: WorldCupFanZone[];
  liveSupporterEvents: DiscoveryEvent[];
  fanEvents: DiscoveryEvent[];
  counts: WorldCupHomeCounts;
  /** Sentences with news about the member's teams. */
  personalizedLiveBullets: string[];
}

const MAX_BULLETS = 4;

function listOtherFanZones(
  cityKey: string | null,
  events: readonly DiscoveryEvent[],
  places: readonly WatchPlace[],
  now: Date,
): WorldCupFanZone[] {
  const today = getCalendarDayKey(now, resolveDiscoveryCityTimezone(cityKey));
  const names = [
    ...events.flatMap(({ title, venue }) => [title, venue.name]),
    ...places.map(({ name }) => name),
  ];
  const known = new Set(names.map(officialFanZoneVenueKey));
  return getWorldCupOfficialFanZonesByCity(cityKey ?? '').filter((zone) => {
    const key = officialFanZoneVenueKey(zone.venueName);
    if (known.has(key) || zone.lastDay < today || !isActiveOfficialFanZoneSnapshot(zone)) return false;
    known.add(key);
    return true;
  });
}

export function getWorldCupHomeSummary(input: WorldCupHomeSummaryInput): WorldCupHomeSummary {
  const { cityKey, cityName, now } = input;
  const events = filterNearMetroEvents(input.events, cityKey, cityName);
  const places = filterNearMetroPlaces(input.places, cityKey);

  const watchPartyEvents = events.filter((event) => isWatchPartyEvent(event));
  const watchPartyPlaces = places.filter((place) => isWatchPartyPlace(place, events));
  const partiesTonight = watchPartyEvents.filter((event) => isTonightEvent(event, now));
  const officialFanZoneEvents = events.filter((event) => isOfficialFanZoneEvent(event));
  const officialFanZonePlaces = places.filter((place) => isOfficialFanZonePlaceRow(place, events));
  const officialFanZones = listOtherFanZones(cityKey, officialFanZoneEvents, officialFanZonePlaces, now);
  const liveSupporterEvents = events.filter((event) => isLiveSupporterScene(event, now));

  const counts = {
    liveNowCount: liveSupporterEvents.length,
    watchPartyCount: watchPartyEvents.length + watchPartyPlaces.length,
    watchPartiesTonight:
      partiesTonight.length +
      watchPartyPlaces.filter(({ id }) => partiesTonight.some((event) => isEventAtPlace(event, id))).length,
    officialFanZoneCount:
      officialFanZoneEvents.length + officialFanZonePlaces.length + officialFanZones.length,
    supporterSceneCount: unique(events.flatMap(detectTeamsInEvent)).length,
  };
  return {
    officialFanZoneEvents,
    officialFanZonePlaces,
    officialFanZones,
    liveSupporterEvents,
    fanEvents: events.filter(isFanEventCategory),
    counts,
    personalizedLiveBullets: buildPersonalizedLiveBullets({ ...input, events, counts }),
  };
}

/** Empty for a member without a team. */
function buildPersonalizedLiveBullets(
  input: WorldCupHomeSummaryInput & { counts: WorldCupHomeCounts },
): string[] {
  const { events, counts, preferences, matches, hubCacheRows, now } = input;
  const { primary, followed } = splitTeamPreferenceCodes(preferences);
  const own = [...(primary ? [primary] : []), ...followed];
  if (own.length === 0) return [];

  const cityName = trimToNull(input.cityName) ?? resolveWorldCupCityDisplayName(input.cityKey);
  const metro = cityName ? localizeStoredCityName(cityName, input.cityKey) : t('worldCup.alerts.yourArea');
  const primaryLabel = getWorldCupTeamByCode(primary ?? '')?.label;
  const isAboutTeam = (event: DiscoveryEvent, codes: readonly string[]) =>
    detectTeamsInEvent(event).some((code) => codes.includes(code));
  const isPartyTonight = (event: DiscoveryEvent) => isWatchPartyEvent(event) && isTonightEvent(event, now);

  const personal: string[] = [];
  const isToday = (event: DiscoveryEvent) => isLiveSupporterScene(event, now) || isLaterToday(event, now);
  const gatherings = events.filter((event) => primary && isAboutTeam(event, [primary]) && isToday(event));
  const [gathering] = gatherings;
  if (gathering && primaryLabel) {
    const text = t('worldCup.alerts.gatherings', {
      count: gatherings.length,
      team: localizeTeamName(primaryLabel),
      metro,
    });
    personal.push(joinLine(text, trimToNull(gathering.venue.name)));
  }
  const followedParties = events.filter((event) => isPartyTonight(event) && isAboutTeam(event, followed));
  if (followedParties.length > 0)
    personal.push(t('worldCup.alerts.followedTonight', { count: followedParties.length, metro }));

  const ownLabels = own.flatMap((code) => getWorldCupTeamByCode(code)?.label.toLowerCase() ?? []);
  for (const row of hubCacheRows) {
    if (row.section !== 'hero_alert' || !row.title) continue;
    const title = row.title.toLowerCase();
    const concernsMember = row.teamCode
      ? own.includes(row.teamCode)
      : row.eventId !== null || (isBackedHubRow(row) && ownLabels.some((label) => title.includes(label)));
    if (concernsMember) personal.push(row.title);
  }

  const general: string[] = [];
  const today = getCalendarDayKey(now);
  const open = matches.filter(
    ({ matchStatus, kickoffIso }) =>
      matchStatus === 'live' ||
      (matchStatus === 'upcoming' && getCalendarDayKey(Date.parse(kickoffIso)) === today),
  );
  const match = open.find((each) => [each.homeTeam, each.awayTeam].includes(primaryLabel ?? '')) ?? open[0];
  if (followedParties.length === 0 && match && counts.watchPartiesTonight > 0) {
    const when = match.matchStatus === 'live' ? 'playsNow' : 'playsTonight';
    const team = match.awayTeam === primaryLabel ? match.awayTeam : match.homeTeam;
    general.push(
      t(`worldCup.alerts.${when}`, { count: counts.watchPartiesTonight, team: localizeTeamName(team) }),
    );
  }
  const zone = events.find(
    (event) =>
      event.venue.name !== '' && isOfficialFanZoneEvent(event) && isToday(event) && isAboutTeam(event, own),
  );
  if (zone) general.push(t('worldCup.alerts.fanZoneOpen', { venue: zone.venue.name, metro }));
  if (counts.officialFanZoneCount > 0)
    general.push(t('worldCup.alerts.publicViewing', { count: counts.officialFanZoneCount, metro }));
  if (personal.length + general.length === 0 && counts.watchPartyCount > 0)
    general.push(t('worldCup.alerts.watchParties', { count: counts.watchPartyCount, metro }));

  return unique([...personal, ...general]).slice(0, MAX_BULLETS);
}
