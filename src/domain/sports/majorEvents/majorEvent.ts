/*
 * Defines the shape of a big sports event, from its lifecycle dates to its fixtures, teams, cities
 * and page texts. Relevance takes two steps: `eventToInput` reduces a discovery event to an input,
 * and `hasSignal` decides on that input. Teams, cities, players and the experience are optional,
 * so a caller must check for them first. The two lookup helpers turn plain arrays into finder
 * functions that return null for an unknown key.
 */
import type { TranslationKey } from '@i18n/translationKey';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { buildAppLink } from '@/domain/shell/routeHref';

import type { SportsRelevanceInput } from '../relevanceInput';
import type { SeasonalExperienceConfig } from '../seasonalExperience';

export type MajorEventSport =
  | 'soccer'
  | 'football'
  | 'american_football'
  | 'basketball'
  | 'baseball'
  | 'hockey'
  | 'tennis'
  | 'golf'
  | 'multi_sport';

export interface MajorEventFixture {
  id: string;
  /**
   * The schedule compares this as text with a day key such as "2027-01-11", so month and day need
   * their leading zeros.
   */
  date: string;
  status: string;
  /** A city key, or a placeholder such as "tbd-host-city". */
  hostCityKey: string;
  kind?: 'session' | 'team_match';
  /** A team's code or label, or "TBD". */
  homeTeam?: string;
  awayTeam?: string;
  homeScore?: number;
  awayScore?: number;
  stage?: string;
  round?: string;
  roundNumber?: number;
  week?: string;
  weekKey?: TranslationKey;
  /**
   * The schedule sorts by this when it is set, and otherwise by noon UTC on `date`.
   */
  kickoffIso?: string;
  startsAt?: string;
  startTimeEt?: string;
  timeZone?: string;
  title?: string;
  titleKey?: TranslationKey;
  /** The English text of `titleKey`. */
  label?: string;
  subtitle?: string;
  subtitleKey?: TranslationKey;
  leagueKey?: string;
  venueName?: string;
  stadium?: string;
  cityName?: string;
  tv?: string;
  broadcastNetworks?: readonly string[];
  liveDetail?: string;
  imageUrl?: string;
  venueImageUrl?: string;
}

export interface MajorEventTeam {
  code: string;
  label: string;
  flagEmoji?: string | null;
}

interface MajorEventCity {
  cityKey: string;
  displayName: string;
}

export interface MajorEventPlayer {
  id: string;
  name: string;
  listingKind: 'entry_list' | 'wildcard';
  tour?: 'atp' | 'wta' | 'mixed';
  pairPartner?: string;
}

export interface MajorEventRelevanceInput extends SportsRelevanceInput {
  isMajorEventContent?: true | null;
}

export interface MajorEventExperience {
  shape: 'overview' | 'tennis' | 'golf' | 'team';
  competition: string;
  dateLabelKey: TranslationKey;
  overviewCopyKey?: TranslationKey;
  statusLabelKey: TranslationKey;
  timeZone: string;
  venueName: string;
  market: MajorEventCity;
  officialLinks: readonly { labelKey: TranslationKey; url: string }[];
  featuredSessionIds?: readonly string[];
  /** Words that link local events and venues to this event. */
  localKeywords: readonly string[];
}

export interface MajorEvent {
  id: string;
  sport: MajorEventSport;
  displayName: string;
  displayNameKey?: TranslationKey;
  lifecycle: SeasonalExperienceConfig;
  capabilities: {
    hasGroupStage: boolean;
    hasCityHub: boolean;
    hasTeamHub: boolean;
    hasMultipleMatches: boolean;
  };
  relevance: {
    eventToInput: (event: DiscoveryEvent) => MajorEventRelevanceInput;
    hasSignal: (input: MajorEventRelevanceInput) => boolean;
  };
  matches: {
    /**
     * Keep this without the `g` flag: such a pattern remembers its position between `test` calls
     * and can reject a valid id.
     */
    idPattern: RegExp;
    allMatches: () => readonly MajorEventFixture[];
    getMatchById: (id: string) => MajorEventFixture | null;
  };
  teams?: {
    allTeams: () => readonly MajorEventTeam[];
    getTeamByCode: (code: string) => MajorEventTeam | null;
  };
  cities?: { allCities: () => readonly MajorEventCity[] };
  players?: { allPlayers: () => readonly MajorEventPlayer[] };
  /** Without this, the event has neither a generic hub page nor a card in `MajorSportsMoments`. */
  experience?: MajorEventExperience;
  deepLinkBase: string;
}

export function majorSportsDeepLink(id: string): string {
  return buildAppLink('/major-sports/[eventId]', { eventId: id });
}

/**
 * Trims the requested id but not the stored ones, and case matters. The result is the array's own
 * object, not a copy, and the first of two equal ids wins.
 */
export function fixtureLookup<Fixture extends MajorEventFixture>(fixtures: readonly Fixture[]) {
  return (id: string) => fixtures.find((fixture) => fixture.id === id.trim()) ?? null;
}

/**
 * Stored codes must be upper case without outer spaces, because just the request is normalised: "
 * usa " finds "USA", but a team stored as "Usa" can't be found.
 */
export function teamLookup(teams: readonly MajorEventTeam[]) {
  return (code: string) => teams.find((team) => team.code === code.trim().toUpperCase()) ?? null;
}
