import { trimToLowerCase } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { PulseLabel } from '@/domain/pulse/pulseLabels';
import type { DiscoveryRankingReason } from '@/domain/ranking/taste/fanReasons';
import type { RouteHref } from '@/domain/shell/routeHref';

import { isValidWorldCupCityKey } from './tournament/cityPulse';
import { resolveWorldCupScheduleMatch } from './tournament/matches';
import { resolveWorldCupTeam } from './tournament/teams';

export type WorldCupCardRoute =
  | { type: 'event'; eventId: string }
  | { type: 'watch_place'; placeId: string }
  | { type: 'match'; matchId: string }
  | { type: 'team_scene'; teamId: string; cityKey: string }
  | { type: 'city_pulse'; cityKey: string };

export interface WorldCupCard {
  id: string;
  /** The subject of the card. A tap may open something else: a fan zone without an event opens its city. */
  type: WorldCupCardRoute['type'];
  title: string;
  subtitle: string;
  cityKey: string | null;
  cityName?: string;
  /** Empty if the card has only a built-in picture. */
  imageUrl: string;
  fallbackImageKey?: string;
  route: WorldCupCardRoute;
  event?: DiscoveryEvent;
  pulseScore?: number;
  pulseLabel?: PulseLabel;
  teamCode?: string;
  isOfficialFanZone?: boolean;
  /** Whether a team's card has an event or a place behind it, and not only the team. */
  isBacked?: boolean;
  energyLabel?: string;
  reasonText?: string;
  rankingReason?: DiscoveryRankingReason;
  /** Starts at 1. */
  rank?: number;
}

export function resolveWorldCupCardNavigation({ route }: Pick<WorldCupCard, 'route'>): RouteHref | null {
  switch (route.type) {
    case 'event':
      return isUuid(route.eventId) ? { pathname: '/event/[id]', params: { id: route.eventId } } : null;
    case 'watch_place':
      return isUuid(route.placeId) ? { pathname: '/place/[id]', params: { id: route.placeId } } : null;
    case 'match': {
      const match = resolveWorldCupScheduleMatch(route.matchId);
      return match && { pathname: '/match/[id]', params: { id: match.id } };
    }
    case 'team_scene': {
      const team = resolveWorldCupTeam(route.teamId);
      if (!team || !isValidWorldCupCityKey(route.cityKey)) return null;
      const params = { code: team.code, cityKey: trimToLowerCase(route.cityKey) };
      return { pathname: '/team/[code]', params };
    }
    case 'city_pulse':
      return isValidWorldCupCityKey(route.cityKey)
        ? { pathname: '/city/[cityKey]', params: { cityKey: trimToLowerCase(route.cityKey) } }
        : null;
  }
}

export function filterRenderableWorldCupCards(cards: readonly WorldCupCard[]): WorldCupCard[] {
  return cards.filter((card) => resolveWorldCupCardNavigation(card) !== null);
}

export function worldCupCardToEvent(card: WorldCupCard): DiscoveryEvent | null {
  return (card.type === 'event' && card.event) || null;
}
