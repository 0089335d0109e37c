import { pickByStringHash } from '@/core/text/hash';
import { firstNonBlank, trimToEmpty, trimToNull } from '@/core/text/trim';
import type { WorldCupMatch } from '@/domain/sports/worldCup/matches';
import { resolveTeamCodeForLabel } from '@/domain/sports/worldCup/teams';
import { cityImages } from '../catalog/cityCatalog';
import { eventFallbackImages, pulseFallbackImages, venueFallbackImages } from '../catalog/fallbackMedia';
import { MATCHDAY_MATCH_CARD_BY_ID, matchdayImages } from '../catalog/matchdayCatalog';
import { currentSourceOf } from '../catalog/remoteOverrides';
import { miscFallbackImages } from '../catalog/sceneImages';
import type { ImageSource } from '../imageSource';
import { resolveWorldCupDefaultHeroImage } from '../sources/cityImages';

/** A match of the built-in table, or a backend row. */
type HeroMatch = Pick<WorldCupMatch, 'homeTeam' | 'awayTeam' | 'matchupLabel' | 'venueCity'> & {
  id?: string | null;
  match_id?: string | null;
  hero_image_url?: string | null;
  hostCityKey?: string | null;
};

export type MatchHero = { altText: string } & (
  | { source: 'match'; uri: string; localAsset?: undefined }
  | { source: 'manifest'; uri?: undefined; localAsset: ImageSource }
);

interface HeroSeed {
  matchId: string;
  homeTeamKey?: string | null;
  awayTeamKey?: string | null;
  hostCityKey?: string | null;
}

/** The order decides which picture a match gets. */
export const MATCH_HERO_FALLBACK_ASSET_IDS =
  `city-argentina city-colombia city-england city-fan-zone city-fans
  city-france city-germany city-nyc-nightlife city-spain matchday-team-pt matchday-team-cd city-nyc-night
  fallback-event-sports-watch-party fallback-event-food fallback-event-generic-12 event-live-concert-crowd
  fallback-event-nightlife event-sports-bar-game-day fallback-global-event-hero venue-fallback-big-screen
  venue-fallback-fan-zone-plaza venue-fallback-nebula-lounge venue-fallback-restaurant-lounge
  venue-fallback-rooftop-night venue-fallback-sports-pub venue-fallback-speakeasy-bar
  fallback-pulse-sports-watch-party fallback-pulse-music fallback-pulse-nightlife pulse-nightclub-dj-crowd
  misc-photo-01 misc-photo-02 misc-photo-03 matchday-match-wc2026-021`.split(/\s+/);

/** Nightlife, concerts and food must not stand for a soccer match. */
const soccerUnsafeFallbackIds = new Set(
  `event-live-concert-crowd fallback-event-nightlife fallback-event-food city-nyc-nightlife
  venue-fallback-rooftop-night venue-fallback-nebula-lounge venue-fallback-speakeasy-bar
  pulse-fallback-live-rooftop pulse-fallback-live-club fallback-pulse-music pulse-nightclub-dj-crowd`.split(
    /\s+/,
  ),
);

const MATCH_HERO_FALLBACK_POOL = new Map(
  [cityImages, eventFallbackImages, venueFallbackImages, pulseFallbackImages, miscFallbackImages]
    .flatMap((group) => Object.values(group))
    .concat(matchdayImages)
    .map((entry) => [entry.id, entry]),
);

export function isUnsafeSoccerFallbackKey(key: string | null | undefined): boolean {
  return soccerUnsafeFallbackIds.has(trimToEmpty(key));
}

export function buildMatchHeroFallbackSeed({
  matchId,
  homeTeamKey,
  awayTeamKey,
  hostCityKey,
}: HeroSeed): string {
  return [matchId, homeTeamKey, awayTeamKey, hostCityKey].join(':');
}

export function pickMatchHeroFallbackAssetId(seed: string): string {
  return pickByStringHash(MATCH_HERO_FALLBACK_ASSET_IDS, seed) ?? cityImages.fans.id;
}

export function resolveMatchHeroFallbackAssetById(id: string | null | undefined): ImageSource | undefined {
  const entry = MATCH_HERO_FALLBACK_POOL.get(trimToEmpty(id));
  return entry && currentSourceOf(entry);
}

/** The picture stored with the match, else its matchday card, else a seeded pick from the catalog. */
export function getMatchHeroImage(match: HeroMatch): MatchHero {
  const altText = `${match.matchupLabel} watch party in ${match.venueCity}`;
  const uri = trimToNull(match.hero_image_url);
  if (uri) return { uri, source: 'match', altText };

  const id = firstNonBlank(match.id, match.match_id);
  const seed = buildMatchHeroFallbackSeed({
    matchId: id ?? match.matchupLabel,
    homeTeamKey: resolveTeamCodeForLabel(match.homeTeam),
    awayTeamKey: resolveTeamCodeForLabel(match.awayTeam),
    hostCityKey: match.hostCityKey,
  });
  const assetId =
    MATCHDAY_MATCH_CARD_BY_ID.get(id?.toLowerCase() ?? '')?.id ?? pickMatchHeroFallbackAssetId(seed);
  const localAsset = resolveMatchHeroFallbackAssetById(assetId) ?? resolveWorldCupDefaultHeroImage();
  return { localAsset, source: 'manifest', altText };
}

export function getMatchHeroImageSource(match: HeroMatch): ImageSource {
  const hero = getMatchHeroImage(match);
  return hero.source === 'match' ? { uri: hero.uri } : hero.localAsset;
}
