import { formatEventTime } from '@/core/format/dateText';
import { sortByDescending } from '@/core/values/lists';
import { joinLine, normalizeWhitespace } from '@/domain/events/labels/displayText';
import { isPositiveEventCount } from '@/domain/events/trust/trustedCounts';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';
import { displayableMediaUri } from '@/domain/media/mediaUri';

import type { EventSearchResult, GlobalSearchResult } from '../searchResult';

const BROKEN_APOSTROPHE = /([\p{L}\p{N}])\?\?\?s(?![\p{L}\p{N}])/gu;
const TRAILING_SEPARATOR = /\s[·•|\-–—]\s*$/;
const PLACEHOLDERS = new Set(['null', 'undefined', 'unknown', 'n/a', 'none']);
const PULSE_TIER_RANKS = { hot: 4, trending: 3, active: 2, quiet: 1 };

export function searchDisplayText(value: unknown): string {
  if (typeof value !== 'string') return '';
  const text = normalizeWhitespace(value)
    .replace(BROKEN_APOSTROPHE, '$1’s')
    .replace(TRAILING_SEPARATOR, '')
    .trim();
  return /[\p{L}\p{N}]/u.test(text) && !PLACEHOLDERS.has(text.toLowerCase()) ? text : '';
}

function rawName(result: GlobalSearchResult): string {
  if ('title' in result) return result.title;
  return 'label' in result ? result.label : result.name;
}

export function isDisplayableSearchResult(result: GlobalSearchResult): boolean {
  return searchDisplayText(rawName(result)) !== '';
}

export function searchNameWithContext(name: unknown, context: unknown): string {
  const shownName = searchDisplayText(name);
  const shownContext = searchDisplayText(context);
  if (!shownName || shownContext.toLocaleLowerCase() === shownName.toLocaleLowerCase()) return shownName;
  return joinLine(shownName, shownContext);
}

export function formatSearchEventDate({
  startTime,
  isAllDay,
  cityKey,
}: Pick<EventSearchResult, 'startTime' | 'isAllDay' | 'cityKey'>): string {
  if (!startTime) return '';
  return formatEventTime(startTime, {
    allDay: isAllDay,
    timeZone: cityKey ? resolveDiscoveryCityTimezone(cityKey) : undefined,
  });
}

export function searchResultImageUri(result: GlobalSearchResult): string | undefined {
  if ('coverImageUrl' in result) return displayableMediaUri(result.coverImageUrl);
  return 'imageUrl' in result ? displayableMediaUri(result.imageUrl) : undefined;
}

export function buildSearchResultAccessibilityLabel({
  title,
  date,
  meta,
  evidence = [],
  reasons = [],
}: {
  title: string;
  date?: string;
  meta?: string;
  evidence?: readonly string[];
  reasons?: readonly string[];
}): string {
  return [title, date, meta, ...evidence, ...reasons]
    .map((text) => (text ?? '').replace(/^[\s●•·,]+|[\s●•·,]+$/g, ''))
    .filter(Boolean)
    .join(', ');
}

const NOTHING_LIVE: ReadonlySet<string> = new Set();

function activityScores(liveEventIds: ReadonlySet<string>): ((event: EventSearchResult) => number)[] {
  return [
    ({ eventId }) => (liveEventIds.has(eventId) ? 1 : 0),
    ({ evidence }) => (evidence?.pulseTier ? (PULSE_TIER_RANKS[evidence.pulseTier] ?? 0) : 0),
    ({ evidence }) => (isPositiveEventCount(evidence?.goingCount) ? evidence.goingCount : 0),
  ];
}

export function sortSearchEventsByActivity(
  events: readonly EventSearchResult[],
  liveEventIds = NOTHING_LIVE,
): EventSearchResult[] {
  return sortByDescending(events, ...activityScores(liveEventIds));
}

export function canSortSearchEventsByActivity(
  events: readonly EventSearchResult[],
  liveEventIds = NOTHING_LIVE,
): boolean {
  const scores = activityScores(liveEventIds);
  return events.length > 1 && events.some((event) => scores.some((scoreOf) => scoreOf(event) > 0));
}
