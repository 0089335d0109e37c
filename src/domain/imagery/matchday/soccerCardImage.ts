/*
 * Recognizes soccer match events and chooses their card picture. `isSoccerMatchCardEvent` is the
 * test, which `resolveSoccerMatchCardImage` doesn't repeat, so callers must ask it first where
 * other events can occur. The choice runs from the matchday card over the match's hero and the
 * ticket seller's picture to a seeded fallback. Venue pictures aren't part of that chain;
 * `resolveVenueImageSelection` offers them separately.
 */
import { trimToLowerCase } from '@/core/text/trim';
import { isPresent, unique } from '@/core/values/lists';
import { readRecord } from '@/core/values/read';
import { resolveWorldCupScheduleMatch } from '@/domain/worldCup/tournament/matches';
import { getEventMatchId } from '@/domain/worldCup/tournament/matchIds';
import { detectTeamsInEvent } from '@/domain/worldCup/tournament/teamDetection';

import type { EventImageSelectInput, EventImageSelection } from '../eventImageSelection';
import type { ImageSource } from '../imageSource';
import { resolveWorldCupDefaultHeroImage } from '../sources/cityImages';
import { normalizeTicketmasterImageUrl, ticketmasterImageFields } from '../ticketmasterImages';
import { resolveMatchdayCardImageForTeams } from './matchdayCards';
import { getMatchHeroImage, resolveMatchHeroImageSource } from './matchHero';
import {
  buildMatchHeroFallbackSeed,
  pickMatchHeroFallbackAssetId,
  resolveMatchHeroFallbackAssetById,
  suitsMatch,
} from './matchHeroPool';
import { findMatchBetween } from './matchTeams';

const OTHER_LEAGUES = new Set(['nfl', 'nba', 'mlb', 'nhl', 'ncaaf', 'wnba']);
const OTHER_LEAGUE_SOURCE = /espn (nfl|nba|mlb)/i;
/**
 * The word boundaries keep letters inside a longer word from counting: `WNBA` in a title doesn't
 * match `nba`. That league is recognized only by the payload's `league`.
 */
const OTHER_LEAGUE_WORD = /\b(nfl|nba|mlb|nhl)\b/i;

/**
 * The explicit code comes first, then the detected ones, without duplicates: `PT` plus a title
 * with `PT` and `CD` gives two codes. The order matters, because `resolveSoccerMatchCardImage`
 * uses the first two as home and away. `countryCode` counts only if `teamCode` is null or
 * undefined.
 */
export function resolveTeamCodes({
  teamCode,
  countryCode,
  title,
  tags = [],
}: EventImageSelectInput): string[] {
  const named = detectTeamsInEvent({ title: title ?? '', tags });
  return unique([(teamCode ?? countryCode) || null, ...named].filter(isPresent));
}

export function hasSoccerMatchImageContext(event: EventImageSelectInput): boolean {
  return getEventMatchId(event) !== null || resolveTeamCodes(event).length >= 2;
}

/**
 * A sign of another league decides first, even against `isWorldCup`.
 */
export function isSoccerMatchCardEvent(event: EventImageSelectInput): boolean {
  const { sourcePayload, sourceName, title, tags = [], isWorldCup } = event;
  const isOtherLeague =
    OTHER_LEAGUES.has(trimToLowerCase(sourcePayload?.league)) ||
    OTHER_LEAGUE_SOURCE.test(sourceName ?? '') ||
    OTHER_LEAGUE_WORD.test([title, ...tags].join(' '));
  if (isOtherLeague) return false;
  return (
    isWorldCup === true || sourcePayload?.is_world_cup_event === true || hasSoccerMatchImageContext(event)
  );
}

export function resolveVenueImageSelection(event: EventImageSelectInput): EventImageSelection | null {
  const venueUrl = normalizeTicketmasterImageUrl(event.venueImageUrl);
  const url = venueUrl ?? normalizeTicketmasterImageUrl(event.placeImageUrl);
  return url ? { url, source: venueUrl ? 'venue' : 'place', isFallback: false } : null;
}

function builtIn(bundledImage: ImageSource, source: 'team' | 'fallback'): EventImageSelection {
  return { url: null, bundledImage, source, isFallback: true };
}

export function resolveSoccerMatchCardImage(event: EventImageSelectInput): EventImageSelection {
  const teamCodes = resolveTeamCodes(event);
  const matchId = getEventMatchId(event);
  const card = resolveMatchdayCardImageForTeams(teamCodes, matchId);
  if (card) return builtIn(card.bundledImage, 'team');

  // If there is a match id, only the schedule is asked. The teams are used only without one.
  const match = matchId ? resolveWorldCupScheduleMatch(matchId) : findMatchBetween(teamCodes);
  const hero = match && getMatchHeroImage(match);
  // The hero is used at two points: its remote address goes before the ticket seller's picture,
  // its built-in picture after it.
  if (hero?.uri) return { url: hero.uri, source: 'team', isFallback: false };

  const { imageUrl, imageIsFallback } = ticketmasterImageFields(
    readRecord(event.sourcePayload?.ticketmasterEvent).images,
  );
  if (imageUrl) return { url: imageUrl, source: 'ticketmaster', isFallback: imageIsFallback };
  if (hero) return builtIn(resolveMatchHeroImageSource(hero), 'team');

  const [homeTeamKey, awayTeamKey] = teamCodes;
  // Events without a match id share `watch-party`, so those with the same first two teams get the
  // same picture. For `PT` alone the seed is `watch-party:PT::`.
  const seed = { matchId: matchId ?? 'watch-party', homeTeamKey, awayTeamKey };
  const assetId = pickMatchHeroFallbackAssetId(buildMatchHeroFallbackSeed(seed));
  // A pick that doesn't suit the teams is replaced by the default hero, not by a second pick as in
  // `pickMatchHeroAssetIdFor`.
  const picked = suitsMatch(assetId, seed) && resolveMatchHeroFallbackAssetById(assetId);
  return builtIn(picked || resolveWorldCupDefaultHeroImage(), 'fallback');
}
