/*
 * Chooses the picture of a card about a match or a team. `resolveMatchdayCardImageForTeams` is the
 * shared lookup, which tries the match's card and then a single team's card. For an event, the
 * teams come from its title and tags. `resolveMatchdayCardImage` uses a given address if there is
 * one; otherwise it reduces the card to a registry key, either from that lookup or from the
 * general fallback picker, and loads the picture by that key.
 */
import { firstNonBlank, trimToEmpty, trimToNull } from '@/core/text/trim';
import { isKeyOf } from '@/core/values/read';
import { getEventMatchId } from '@/domain/worldCup/tournament/matchIds';
import { detectTeamsInEvent } from '@/domain/worldCup/tournament/teamDetection';

import { fallbackMedia } from '../catalog/fallbackMedia';
import { selectDeterministicFallbackImage } from '../catalog/fallbackPick';
import type { FallbackPickInput } from '../catalog/fallbackPickContext';
import {
  MATCHDAY_MATCH_CARD_BY_ID,
  MATCHDAY_MATCH_REGISTRY_IDS,
  MATCHDAY_TEAM_CARD_BY_CODE,
  MATCHDAY_TEAM_REGISTRY_IDS,
} from '../catalog/matchdayCatalog';
import { resolveFallbackImageSourceByKey } from '../catalog/registry';
import { currentSourceOf } from '../catalog/remoteOverrides';
import type { ImageSource } from '../imageSource';
import { findMatchBetween, type TeamLabels, teamCodesOfLabels } from './matchTeams';

interface MatchdayCardChoice {
  bundledImage: ImageSource;
  source: 'match' | 'team';
  registryId: string;
}

interface MatchdayFallbackCard {
  bundledImage: ImageSource;
  usesFallback: true;
  fallbackImageKey: string;
}

export type MatchdayCardImage = MatchdayFallbackCard | { remoteUrl: string; usesFallback: false };

interface MatchdayCardInput extends TeamLabels {
  imageUrl?: string | null;
  venueImageUrl?: string | null;
  matchId?: string | null;
  cardKind?: string;
  entityId?: string;
}

/**
 * These descriptions steer the general fallback picker, so they have no effect if a match or team
 * card is found.
 */
const CARD_KINDS = {
  fan_zone: { category: 'fan_zone', tags: ['fan_zone', 'crowd'], venueType: 'fan_zone' },
  watch_party: { category: 'watch_party', tags: ['sports', 'crowd', 'venue'], venueType: 'sports_bar' },
  team_bar: { category: 'watch_party', tags: ['watch_party', 'sports'], venueType: 'sports_bar' },
};
const OTHER_CARD_KIND = {
  category: 'sports',
  tags: ['watch_party', 'sports', 'fan_event', 'pulse'],
  venueType: 'sports_bar',
};

/**
 * Needs both the registry id and the picture. If either is missing, the result is undefined and
 * the caller's next choice is tried.
 */
function toChoice(
  source: MatchdayCardChoice['source'],
  registryId: string | undefined,
  src: ImageSource | undefined,
): MatchdayCardChoice | undefined {
  return registryId && src
    ? { bundledImage: currentSourceOf({ id: registryId, src }), source, registryId }
    : undefined;
}

export function resolveMatchdayCardImageForTeams(
  teamCodes: readonly string[],
  matchId?: string | null,
): MatchdayCardChoice | undefined {
  // A given id wins over the teams. If it has no card, the match between the teams isn't looked up
  // instead.
  const id = (trimToNull(matchId) ?? findMatchBetween(teamCodes)?.id ?? '').toLowerCase();
  // The team card is only for a single team. Two teams without a match card give no choice,
  // instead of a picture that shows just one side. `['pt']` is looked up as `PT`.
  const code = teamCodes.length === 1 ? trimToEmpty(teamCodes[0]).toUpperCase() : '';
  return (
    toChoice('match', MATCHDAY_MATCH_REGISTRY_IDS.get(id), MATCHDAY_MATCH_CARD_BY_ID.get(id)) ??
    toChoice('team', MATCHDAY_TEAM_REGISTRY_IDS.get(code), MATCHDAY_TEAM_CARD_BY_CODE.get(code))
  );
}

/**
 * Ignores the team that the host chose, because some screens don't load it, and all screens must show the same cover.
 */
export function resolveMatchdayCardImageForEvent({
  title,
  tags,
  ...event
}: Parameters<typeof detectTeamsInEvent>[0]): MatchdayCardChoice | undefined {
  // The match id is read from the event without its title and tags, which serve only to detect the
  // teams.
  return resolveMatchdayCardImageForTeams(detectTeamsInEvent({ title, tags }), getEventMatchId(event));
}

export function resolveMatchdayCardRegistryId(
  teamCodes: readonly string[],
  matchId?: string | null,
): string | undefined {
  return resolveMatchdayCardImageForTeams(teamCodes, matchId)?.registryId;
}

/**
 * The registry id goes before the picker's key. If no picture can be loaded for the key, the
 * global event hero is shown, but `fallbackImageKey` still holds the key that was chosen.
 */
function chooseFallbackCard(
  teamCodes: string[],
  matchId: string | null | undefined,
  description: FallbackPickInput,
): MatchdayFallbackCard {
  const key =
    resolveMatchdayCardRegistryId(teamCodes, matchId) ??
    selectDeterministicFallbackImage({ ...description, teamCodes, isWorldCup: true }).key;
  const bundledImage = resolveFallbackImageSourceByKey(key) ?? fallbackMedia.globalEventHero.src;
  return { bundledImage, usesFallback: true, fallbackImageKey: key };
}

/**
 * The card's own address goes before the venue's, and blank ones are skipped. The teams matter
 * only if both are missing.
 */
export function resolveMatchdayCardImage(card: MatchdayCardInput): MatchdayCardImage {
  const remoteUrl = firstNonBlank(card.imageUrl, card.venueImageUrl);
  if (remoteUrl) return { remoteUrl, usesFallback: false };

  const teamCodes = teamCodesOfLabels(card);
  // A missing or unknown kind is treated as a general sports card.
  const kind = isKeyOf(CARD_KINDS, card.cardKind) ? CARD_KINDS[card.cardKind] : OTHER_CARD_KIND;
  // The match id counts only if at least one label belongs to a known team.
  const matchId = teamCodes.length > 0 ? card.matchId : null;
  return chooseFallbackCard(teamCodes, matchId, { entityId: card.entityId ?? '', ...kind });
}
