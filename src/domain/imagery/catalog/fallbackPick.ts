/*
 * Picks a fallback picture for an entity so that the same input gives the same picture again. The
 * input is normalized, the registry is narrowed by city and scene, and the entries left are
 * scored. Those that tie for the best score form the pool, and a hash of the entity's id chooses
 * where in it to start. Picks for a section also pass along the keys already used, so order of the
 * inputs matters there.
 */
import { stringHash31 } from '@/core/text/hash';
import {
  isArchivedWorldCupCampaignRegistryId,
  isWorldCupEntryPointsEnabled,
} from '@/domain/worldCup/tournament/campaign';

import type { EventSport } from '../eventSport';
import { type FallbackPickContext, type FallbackPickInput, normalizeContext } from './fallbackPickContext';
import { mayShowInCity } from './localFamilies';
import {
  DEFAULT_FALLBACK_META,
  FALLBACK_IMAGE_REGISTRY_META,
  type FallbackRegistryMeta as Entry,
} from './registry';

export interface FallbackPick {
  key: string;
  entry: Entry;
}

const NON_SPORTS_SCENES = ['nightlife', 'music', 'daylife', 'rooftop', 'food'];
const SPORTS_SCENES = ['sports', 'fan_zone'];
/**
 * `crowd` is left out on purpose: it appears on so many pictures that it can't tell them apart.
 */
const PRIMARY_SCENES = [...NON_SPORTS_SCENES, ...SPORTS_SCENES];
const SPORTS_EVENT_TYPES = ['sports', 'watch_party', 'fan_zone'];

const sharesAny = (a: string[], b: string[]) => a.some((word) => b.includes(word));
/**
 * Matches in both directions, so `sports_bar` overlaps `sports` as well as `bar`. An empty text
 * would match any word, hence the checks for emptiness before the city, category and venue type
 * are scored.
 */
const overlaps = (words: string[], text: string) =>
  words.some((word) => word.includes(text) || text.includes(word));

/**
 * Undefined means that the picture isn't tied to a sport; it then gets neither bonus nor penalty.
 */
function entrySport({ registryId }: Entry): EventSport | undefined {
  if (registryId.startsWith('matchday-')) return 'soccer';
  if (registryId === 'event-sports-bar-game-day') return 'football';
  return registryId === 'pittsburgh-city-pnc-park-crowd' ? 'baseball' : undefined;
}

/**
 * For the category "Music" without a city, tags or teams, a music picture gets 6 for the category
 * and 3 each for the scenes `music` and `crowd`, 12 in total. A nightlife picture gets 6 for its
 * two scenes and loses.
 */
function scoreEntry(entry: Entry, context: FallbackPickContext): number {
  const sport = entrySport(entry);
  let score = 0;
  for (const code of context.teamCodes) {
    if (entry.teams.includes(code)) score += 12;
    if (entry.countries.includes(code)) score += 8;
  }
  // The penalty outweighs other matches: a team card that earns 12 + 8 for its code still ends at
  // -80 for a basketball event.
  if (context.sport && sport) score += sport === context.sport ? 10 : -100;
  if (context.cityKey && overlaps(entry.cities, context.cityKey)) score += 7;
  if (context.category && overlaps(entry.eventTypes, context.category)) score += 6;
  if (context.venueType && overlaps(entry.venueTypes, context.venueType)) score += 5;
  score += 3 * context.scenes.filter((scene) => entry.scenes.includes(scene)).length;
  for (const tag of context.tags) {
    if (overlaps(entry.scenes, tag)) score += 2;
    if (overlaps(entry.eventTypes, tag)) score += 2;
  }
  return score;
}

/**
 * Narrows a list without ever emptying it, so a preference that nothing meets is ignored.
 */
function prefer(entries: Entry[], isPreferred: (entry: Entry) => boolean): Entry[] {
  const preferred = entries.filter(isPreferred);
  return preferred.length > 0 ? preferred : entries;
}

function listFittingEntries({ cityKey, isSports, scenes, teamCodes }: FallbackPickContext): Entry[] {
  const primaryScenes = scenes.filter((scene) => PRIMARY_SCENES.includes(scene));
  // The city rule is a strict filter, unlike the preferences below, so a local picture can't slip
  // back in for another city.
  let entries = FALLBACK_IMAGE_REGISTRY_META.filter(({ registryId }) => mayShowInCity(registryId, cityKey));

  if (isSports) entries = prefer(entries, (entry) => !sharesAny(entry.scenes, NON_SPORTS_SCENES));
  if (primaryScenes.length > 0) {
    entries = prefer(
      entries,
      (entry) => !sharesAny(entry.scenes, PRIMARY_SCENES) || sharesAny(entry.scenes, primaryScenes),
    );
  }
  // Prefer pictures that aren't about sports. Skip this for a fan zone, because its own pictures count as sports.
  if (!isSports && teamCodes.length === 0 && !scenes.includes('fan_zone')) {
    entries = prefer(
      entries,
      (entry) => !sharesAny(entry.scenes, SPORTS_SCENES) && !sharesAny(entry.eventTypes, SPORTS_EVENT_TYPES),
    );
  }
  return entries;
}

function isLastResort({ eventTypes, scenes }: Entry, { isSports }: FallbackPickContext): boolean {
  if (!isSports) return sharesAny(scenes, ['crowd', 'sports']);
  return eventTypes.includes('watch_party') || sharesAny(scenes, SPORTS_SCENES);
}

function buildCandidatePool(context: FallbackPickContext): Entry[] {
  const allowsCampaign = context.isWorldCup || isWorldCupEntryPointsEnabled();
  const isCurrent = ({ registryId }: Entry) =>
    allowsCampaign || !isArchivedWorldCupCampaignRegistryId(registryId);

  const entries = listFittingEntries(context);
  const scores = entries.map((entry) => scoreEntry(entry, context));
  // The best score is taken before archived campaign pictures are dropped. If only those hold it,
  // the pool comes from the last resort, not from the second-best score. A best score of 0 also
  // leads there, since nothing matched.
  const best = Math.max(...scores);
  const top = entries.filter((entry, index) => best > 0 && scores[index] === best && isCurrent(entry));
  const pool =
    top.length > 0 ? top : entries.filter((entry) => isLastResort(entry, context) && isCurrent(entry));

  const { sport } = context;
  // Sorting by key makes positions independent of the registry's order. The list is a fresh one
  // from `filter`, so sorting in place leaves the registry alone.
  return prefer(pool, (entry) => !sport || (entrySport(entry) ?? sport) === sport).sort((a, b) =>
    a.key < b.key ? -1 : 1,
  );
}

export function selectDeterministicFallbackImage(
  input: FallbackPickInput,
  { reservedKeys = new Set() }: { reservedKeys?: ReadonlySet<string> } = {},
): FallbackPick {
  const pool = buildCandidatePool(normalizeContext(input));
  // With a hash of 17 and a pool of 5, the start is 2 and the turn runs 2, 3, 4, 0, 1. An empty
  // pool gives NaN here and an empty turn, which ends at the default entry.
  const start = Math.abs(stringHash31(input.entityId)) % pool.length;
  const inTurn = [...pool.slice(start), ...pool.slice(0, start)];
  const entry =
    inTurn.find(({ key }) => !reservedKeys.has(key)) ??
    inTurn[reservedKeys.size % pool.length] ??
    DEFAULT_FALLBACK_META;
  return { key: entry.key, entry };
}

/** Picks the pictures one after another, so that neighbouring cards don't repeat a picture. */
export function assignDeterministicFallbackImagesForSection(
  inputs: readonly FallbackPickInput[],
): Map<string, FallbackPick> {
  const reservedKeys = new Set<string>();
  const picks = new Map<string, FallbackPick>();
  for (const input of inputs) {
    const pick = selectDeterministicFallbackImage(input, { reservedKeys });
    reservedKeys.add(pick.key);
    // If an entity occurs twice, the map keeps its later pick, though both keys stay reserved.
    picks.set(input.entityId, pick);
  }
  return picks;
}
