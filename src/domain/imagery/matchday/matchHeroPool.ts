/*
 * Picks a fallback picture for a match in a repeatable way: the same seed and the same list give
 * the same picture. The match's values are joined into a seed, whose hash chooses an id from the
 * list, and `suitsMatch` tells whether that picture fits the teams.
 * `resolveMatchHeroFallbackAssetById` then looks the id up in a pool built from the image
 * catalogs. The list decides what can be picked and the pool what can be shown, so an id needs to
 * be in both.
 */
import { pickByStringHash } from '@/core/text/hash';
import { trimToEmpty } from '@/core/text/trim';

import { cityImages } from '../catalog/cityCatalog';
import { eventFallbackImages, pulseFallbackImages, venueFallbackImages } from '../catalog/fallbackMedia';
import { matchdayImages } from '../catalog/matchdayCatalog';
import { currentSourceOf } from '../catalog/remoteOverrides';
import { miscFallbackImages } from '../catalog/sceneImages';
import type { ImageSource } from '../imageSource';

/**
 * The team keys are compared exactly with the codes in `TEAMS_SHOWN`, so they must have the same
 * form, such as `GB-ENG`.
 */
export interface HeroSeed {
  matchId: string;
  homeTeamKey?: string | null;
  awayTeamKey?: string | null;
  hostCityKey?: string | null;
}

/** Keep the order, because a match's picture is chosen by its position in this list. */
export const MATCH_HERO_FALLBACK_ASSET_IDS =
  `city-argentina city-colombia city-england city-fan-zone city-fans
  city-france city-germany city-nyc-nightlife city-spain matchday-team-pt matchday-team-cd city-nyc-night
  fallback-event-sports-watch-party fallback-event-food fallback-event-generic-12 event-live-concert-crowd
  fallback-event-nightlife event-sports-bar-game-day fallback-global-event-hero venue-fallback-big-screen
  venue-fallback-fan-zone-plaza venue-fallback-nebula-lounge venue-fallback-restaurant-lounge
  venue-fallback-rooftop-night venue-fallback-sports-pub venue-fallback-speakeasy-bar
  fallback-pulse-sports-watch-party fallback-pulse-music fallback-pulse-nightlife pulse-nightclub-dj-crowd
  misc-photo-01 misc-photo-02 misc-photo-03 matchday-match-wc2026-021`.split(/\s+/);

/** These pictures show the fans of certain teams, or a certain match. */
const TEAMS_SHOWN = new Map([
  ['city-argentina', ['AR']],
  ['city-colombia', ['CO']],
  ['city-england', ['GB-ENG']],
  ['city-france', ['FR']],
  ['city-germany', ['DE']],
  ['city-spain', ['ES']],
  ['matchday-team-pt', ['PT']],
  ['matchday-team-cd', ['CD']],
  ['matchday-match-wc2026-021', ['PT', 'CD']],
]);

/** Don't use these pictures for a soccer match. */
const soccerUnsafeFallbackIds = new Set(
  `event-live-concert-crowd fallback-event-nightlife fallback-event-food city-nyc-nightlife
  venue-fallback-rooftop-night venue-fallback-nebula-lounge venue-fallback-speakeasy-bar
  pulse-fallback-live-rooftop pulse-fallback-live-club fallback-pulse-music pulse-nightclub-dj-crowd`.split(
    /\s+/,
  ),
);

function isUnsafeSoccerFallbackKey(key: string | null | undefined): boolean {
  return soccerUnsafeFallbackIds.has(trimToEmpty(key));
}

/**
 * Keeps the catalog's sources as they are. `currentSourceOf` is asked at each lookup instead of
 * once at load.
 */
const MATCH_HERO_FALLBACK_POOL = [
  cityImages,
  eventFallbackImages,
  venueFallbackImages,
  pulseFallbackImages,
  miscFallbackImages,
]
  .flatMap((group) => Object.values(group))
  .concat(matchdayImages)
  .map(({ id, src }) => ({ id, source: src }));

/**
 * A missing value leaves an empty place, so `m1` with only the home team `PT` gives `m1:PT::`. A
 * change to the parts or their order gives matches other pictures.
 */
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

/**
 * A picture without listed teams suits every match unless it is marked as unsafe for soccer. All
 * listed teams must play, on either side: `city-colombia` needs only `CO`, but
 * `matchday-match-wc2026-021` needs `PT` and `CD`, so it doesn't suit `PT` against `UZ`.
 */
export function suitsMatch(assetId: string, { homeTeamKey, awayTeamKey }: HeroSeed): boolean {
  const teams = TEAMS_SHOWN.get(assetId) ?? [];
  return (
    !isUnsafeSoccerFallbackKey(assetId) && teams.every((team) => team === homeTeamKey || team === awayTeamKey)
  );
}

/**
 * Picks from the full list first, and from the suitable ids only if that pick doesn't suit.
 * Filtering first would shift the positions and change the picture of matches whose first pick is
 * fine.
 */
export function pickMatchHeroAssetIdFor(match: HeroSeed): string {
  const seed = buildMatchHeroFallbackSeed(match);
  const picked = pickMatchHeroFallbackAssetId(seed);
  if (suitsMatch(picked, match)) return picked;
  return (
    pickByStringHash(
      MATCH_HERO_FALLBACK_ASSET_IDS.filter((id) => suitsMatch(id, match)),
      seed,
    ) ?? picked
  );
}

/**
 * An unknown id gives undefined, so that the caller can try its next source.
 */
export function resolveMatchHeroFallbackAssetById(id: string | null | undefined): ImageSource | undefined {
  const asset = MATCH_HERO_FALLBACK_POOL.find((entry) => entry.id === trimToEmpty(id));
  return asset && currentSourceOf({ id: asset.id, src: asset.source });
}
