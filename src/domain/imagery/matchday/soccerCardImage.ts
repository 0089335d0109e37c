import { trimToLowerCase } from '@/core/text/trim';
import { isPresent, unique } from '@/core/values/lists';
import { readRecord } from '@/core/values/read';
import { getEventMatchId, resolveWorldCupScheduleMatch } from '@/domain/sports/worldCup/matches';
import { detectTeamsInEvent } from '@/domain/sports/worldCup/teamDetection';

import type { EventImageSelectInput, EventImageSelection } from '../eventImageSelection';
import type { ImageSource } from '../imageSource';
import { resolveWorldCupDefaultHeroImage } from '../sources/cityImages';
import { normalizeTicketmasterImageUrl, pickBestTicketmasterImage } from '../ticketmasterImages';
import { resolveMatchdayCardImageForTeams } from './matchdayCards';
import {
  buildMatchHeroFallbackSeed,
  getMatchHeroImageSource,
  isUnsafeSoccerFallbackKey,
  pickMatchHeroFallbackAssetId,
  resolveMatchHeroFallbackAssetById,
} from './matchHero';
import { findMatchBetween } from './matchTeams';

const OTHER_LEAGUES = new Set(['nfl', 'nba', 'mlb', 'nhl', 'ncaaf', 'wnba']);
const OTHER_LEAGUE_SOURCE = /espn (nfl|nba|mlb)/i;
const OTHER_LEAGUE_WORD = /\b(nfl|nba|mlb|nhl)\b/i;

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

/** A matchday card, else the seller's picture, else the match's hero, else a pick that suits soccer. */
export function resolveSoccerMatchCardImage(event: EventImageSelectInput): EventImageSelection {
  const teamCodes = resolveTeamCodes(event);
  const matchId = getEventMatchId(event);
  const card = resolveMatchdayCardImageForTeams(teamCodes, matchId);
  if (card) return builtIn(card.bundledImage, 'team');

  const sellers = pickBestTicketmasterImage(readRecord(event.sourcePayload?.ticketmasterEvent).images);
  if (sellers) return { url: sellers.url, source: 'ticketmaster', isFallback: sellers.fallback === true };

  const match = matchId ? resolveWorldCupScheduleMatch(matchId) : findMatchBetween(teamCodes);
  if (match) return builtIn(getMatchHeroImageSource(match), 'team');

  const [homeTeamKey, awayTeamKey] = teamCodes;
  const seed = buildMatchHeroFallbackSeed({ matchId: matchId ?? 'watch-party', homeTeamKey, awayTeamKey });
  const assetId = pickMatchHeroFallbackAssetId(seed);
  const picked = isUnsafeSoccerFallbackKey(assetId) ? undefined : resolveMatchHeroFallbackAssetById(assetId);
  return builtIn(picked ?? resolveWorldCupDefaultHeroImage(), 'fallback');
}
