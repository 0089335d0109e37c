import { hasTranslation, t } from '@i18n/i18n';
import type { TranslationKey } from '@i18n/translationKey';

import { capitalize, capitalizeWords } from '@/core/text/words';
import { uniqueBy } from '@/core/values/lists';
import { readStringList } from '@/core/values/read';
import { isAppStoreReviewSafeContent, renderMatchdayUserCopy } from '@/domain/sports/reviewSafe/gates';
import { containsRestrictedTournamentUserCopy } from '@/domain/sports/reviewSafe/wording';

import { toSceneStyleTaxonomyId } from '../categories/taxonomy';
import type { WatchEventRow } from '../watchEventRow';

const INTERNAL_TAG_KEYS = new Set([
  'candidate',
  'launch_quality',
  'imported',
  'ticketmaster_raw',
  'eventbrite_raw',
  'serpapi_candidate',
  'test_seed',
  'mock',
  'ticketmaster',
  'eventbrite',
  'private',
]);
const INTERNAL_KEY_PREFIX = /^((source|system|admin|dream|parser|confidence|candidate)_|manual_review)/;
const JUNK_KEYS = new Set(['undefined', 'null', 'nan', 'n/a', 'na', 'unknown', 'tbd', 'none']);
const TEAM_PREFIX = 'team_';
const OUTER_UNDERSCORES = /^_|_$/g;

const TAG_LABELS = new Map([
  ['world_cup', 'Matchday'],
  ['worldcup', 'Matchday'],
  ['fan_zone', 'Public Viewing Spot'],
  ['fan_zones', 'Public Viewing Spots'],
  ['fifa', 'Soccer'],
  ['usa', 'USA'],
  ['uk', 'UK'],
  ['nyc', 'NYC'],
]);

const TRANSLATED_LABELS = new Map<string, TranslationKey>([
  ['Community', 'displayTags.community'],
  ['Sports', 'displayTags.sports'],
  ['Music', 'displayTags.music'],
  ['Nightlife', 'displayTags.nightlife'],
]);

function toTagKey(tag: string): string {
  return toSceneStyleTaxonomyId(tag).replace(OUTER_UNDERSCORES, '');
}

/** Some of the app's rules read these tags, but members never see them. */
export function isInternalTag(tag: string): boolean {
  const key = toTagKey(tag);
  return !key || INTERNAL_TAG_KEYS.has(key) || INTERNAL_KEY_PREFIX.test(key);
}

export function formatDisplayTag(tag: string): string {
  const key = toTagKey(tag);
  if (isInternalTag(key) || JUNK_KEYS.has(key)) return '';
  if (key === 'fifa' && isAppStoreReviewSafeContent()) return '';

  const name = key.startsWith(TEAM_PREFIX) ? key.slice(TEAM_PREFIX.length) : key;
  const label = TAG_LABELS.get(name) ?? capitalizeWords(name, '_');
  return containsRestrictedTournamentUserCopy(label) ? renderMatchdayUserCopy(label) : label;
}

export function formatDisplayTags(tags: readonly string[]): string[] {
  return uniqueBy(tags.map(formatDisplayTag).filter(Boolean), (label) => label.toLowerCase());
}

export function localizeKnownDisplayTag(label: string): string {
  const vibe = `create.vibes.tags.${label.toLowerCase().replaceAll(' ', '_')}`;
  const key = TRANSLATED_LABELS.get(label) ?? vibe;
  const name = hasTranslation(key) ? t(key) : label;
  return name.toLowerCase() === label.toLowerCase() ? label : capitalize(name);
}

export function formatDisplayTagsForUi(tags: readonly string[]): string[] {
  return formatDisplayTags(tags).map(localizeKnownDisplayTag);
}

function impliedTags(category: unknown, isWorldCup: unknown): string[] {
  return readStringList([category, isWorldCup === true && 'world_cup']);
}

export function collectEventTagsFromBackendRow(row: WatchEventRow): string[] {
  const listed = [row.vibe_tags, row.feature_tags, row.audience_tags].flatMap(readStringList);
  return [...listed, ...impliedTags(row.event_category, row.is_world_cup_event)];
}
