/*
 * Finds the hero picture of a match by asking one source after another, from the match's own
 * picture to a general one. `getMatchHeroImage` lets `findHeroPicture` work out the match id, the
 * team codes and the manifest entries, and takes the first candidate that isn't undefined. If
 * there is none, it uses the default hero. The result holds either a remote address or a local
 * asset, and `resolveMatchHeroImageSource` turns it into one image source.
 */
import { firstNonBlank, trimToLowerCase, trimToNull } from '@/core/text/trim';
import type { WorldCupMatch } from '@/domain/worldCup/tournament/matches';
import { resolveTeamCodeForLabel } from '@/domain/worldCup/tournament/teams';

import { MATCHDAY_MATCH_CARD_BY_ID } from '../catalog/matchdayCatalog';
import { currentSourceOf } from '../catalog/remoteOverrides';
import { sportsImages } from '../catalog/sceneImages';
import { type ImageSource, readImageAddress } from '../imageSource';
import {
  findCityImageInPool,
  resolveCityImageByRegionalKey,
  resolveCityImageByTeamCode,
  resolveWorldCupDefaultHeroImage,
} from '../sources/cityImages';
import {
  getMatchHeroManifestEntry,
  getMatchHeroManifestEntryByTeamPair,
  MATCH_HERO_BY_MATCH_ID,
  type MatchHeroManifestEntry,
} from './matchHeroManifest';
import { type HeroSeed, pickMatchHeroAssetIdFor, resolveMatchHeroFallbackAssetById } from './matchHeroPool';

/** A match of the built-in table, or a backend row. */
type HeroMatch = Pick<WorldCupMatch, 'homeTeam' | 'awayTeam' | 'matchupLabel' | 'venueCity'> & {
  id?: string | null;
  match_id?: string | null;
  hero_image_url?: string | null;
  hostCityKey?: string | null;
};

/** Has either `uri` or `localAsset`, never both. */
interface HeroPicture {
  uri?: string;
  localAsset?: ImageSource;
  source: 'match' | 'manifest' | 'team_pair' | 'host_city' | 'default';
}

export interface MatchHero extends HeroPicture {
  altText: string;
}

const DEFAULT_ALT_TEXT = 'Matchday watch party crowd scene';

/**
 * A blank address gives undefined, not a picture without an address, so that the `??` chain in
 * `findHeroPicture` goes on to the next source.
 */
function remote(source: HeroPicture['source'], address: string | null | undefined): HeroPicture | undefined {
  const uri = trimToNull(address);
  return uri ? { uri, source } : undefined;
}

function asset(source: HeroPicture['source'], localAsset: ImageSource | undefined): HeroPicture | undefined {
  return localAsset === undefined ? undefined : { localAsset, source };
}

/**
 * A pending entry gives undefined even if it has an `image_url`. For a generated one, the address
 * of its matchday card goes before `image_url`.
 */
function generatedHeroOf(entry: MatchHeroManifestEntry | undefined): HeroPicture | undefined {
  if (entry?.status !== 'generated') return undefined;
  return remote('manifest', readImageAddress(MATCH_HERO_BY_MATCH_ID.get(entry.match_id)) ?? entry.image_url);
}

/**
 * With both teams known, the pool is searched with a text such as `PT_vs_CD_wc2026-021`. Otherwise
 * the code of the one known team is tried, then the match id alone.
 */
function findTeamsCityImage({ matchId, homeTeamKey, awayTeamKey }: HeroSeed): ImageSource | undefined {
  if (homeTeamKey && awayTeamKey) return findCityImageInPool(`${homeTeamKey}_vs_${awayTeamKey}_${matchId}`);
  return resolveCityImageByTeamCode(homeTeamKey ?? awayTeamKey) ?? findCityImageInPool(matchId);
}

/**
 * Ignores case and outer spaces in the id, while `getMatchHeroManifestEntry` compares it exactly.
 */
export function resolveExistingMatchdayHeroAsset(matchId: string): ImageSource | undefined {
  return MATCHDAY_MATCH_CARD_BY_ID.get(trimToLowerCase(matchId));
}

function findHeroPicture(match: HeroMatch): HeroPicture | undefined {
  // Without an id, the matchup label takes its place in the seed, so that such matches don't all
  // share one seed.
  const id = firstNonBlank(match.id, match.match_id) ?? '';
  const seed = {
    matchId: id || match.matchupLabel,
    homeTeamKey: resolveTeamCodeForLabel(match.homeTeam),
    awayTeamKey: resolveTeamCodeForLabel(match.awayTeam),
    hostCityKey: match.hostCityKey,
  };
  // The match's own entry is kept apart from the one found by team pair, because the match's own
  // matchday card must go before the hero of another match between the same teams.
  const ownEntry = getMatchHeroManifestEntry(id);
  const entry = ownEntry ?? getMatchHeroManifestEntryByTeamPair(seed.homeTeamKey, seed.awayTeamKey);
  // There is always an asset id here, so the two city lookups below matter only if that id yields
  // no picture. For `wc2026-001`, which is pending, the id is `city-fan-zone`.
  const assetId = entry?.fallback_asset_id ?? pickMatchHeroAssetIdFor(seed);

  return (
    remote('match', match.hero_image_url) ??
    generatedHeroOf(ownEntry) ??
    asset('manifest', resolveExistingMatchdayHeroAsset(id)) ??
    generatedHeroOf(entry) ??
    asset('manifest', resolveMatchHeroFallbackAssetById(assetId)) ??
    asset('team_pair', findTeamsCityImage(seed)) ??
    asset('host_city', resolveCityImageByRegionalKey(match.hostCityKey))
  );
}

export function getMatchHeroImage(match: HeroMatch): MatchHero {
  const picture = findHeroPicture(match);
  return picture
    ? { ...picture, altText: `${match.matchupLabel} watch party in ${match.venueCity}` }
    : { localAsset: resolveWorldCupDefaultHeroImage(), source: 'default', altText: DEFAULT_ALT_TEXT };
}

/**
 * The last default covers a hero with neither field, which the type allows.
 */
export function resolveMatchHeroImageSource({ uri, localAsset }: MatchHero): ImageSource {
  return uri ? { uri } : (localAsset ?? resolveWorldCupDefaultHeroImage());
}

export function getMatchHeroImageSource(match: HeroMatch): ImageSource {
  return resolveMatchHeroImageSource(getMatchHeroImage(match));
}

/** A match without a picture of its own gets a soccer picture, because its fallback hero may show something else. */
export function getMatchPageImageSource(match: WorldCupMatch): ImageSource {
  // An entry of either status counts, so the pending `wc2026-001` keeps its hero. Entries of the
  // same team pair don't count.
  const hasOwn = getMatchHeroManifestEntry(match.id) ?? resolveExistingMatchdayHeroAsset(match.id);
  return hasOwn ? getMatchHeroImageSource(match) : currentSourceOf(sportsImages.soccer);
}
