import type { EventSearchResult } from '../searchResult';
import { toggleSearchComparisonSelection } from './comparison';
import {
  buildSearchResultAccessibilityLabel,
  canSortSearchEventsByActivity,
  formatSearchEventDate,
  isDisplayableSearchResult,
  searchDisplayText,
  searchNameWithContext,
  searchResultImageUri,
  sortSearchEventsByActivity,
} from './resultText';

const buildEvent = (eventId: string, extra: Partial<EventSearchResult> = {}): EventSearchResult => ({
  type: 'event',
  eventId,
  title: eventId,
  subtitle: '',
  imageUrl: '',
  startTime: null,
  ...extra,
});

test('texts and dates from many sources are prepared for display', () => {
  const cleaned = {
    'Joe???s Bar': 'Joe’s Bar',
    'Salt &amp; Smoke  ': 'Salt & Smoke',
    'Nebula -': 'Nebula',
    'Nebula-': 'Nebula-',
    'Nebula · -': 'Nebula ·',
    'N/A': '',
    '—': '',
  };
  for (const [raw, shown] of Object.entries(cleaned))
    expect([raw, searchDisplayText(raw)]).toEqual([raw, shown]);
  expect(searchNameWithContext('Paris', 'PARIS')).toBe('Paris');
  expect(searchNameWithContext('Luna', 'Miami')).toBe('Luna · Miami');
  expect(searchNameWithContext('', 'Miami')).toBe('');
  expect(isDisplayableSearchResult(buildEvent('a', { title: 'Unknown' }))).toBe(false);
  expect(searchResultImageUri(buildEvent('a', { imageUrl: 'ASSET:pending' }))).toBeUndefined();
  expect(buildSearchResultAccessibilityLabel({ title: '● Luna ●', meta: 'Miami,' })).toBe('Luna, Miami');
  const event = { startTime: '2026-06-12T02:00:00Z', cityKey: 'miami' };
  expect(formatSearchEventDate(event)).toBe('Thu, Jun 11 · 10:00 PM');
  expect(formatSearchEventDate({ ...event, isAllDay: true })).toBe('Thu, Jun 11 · All day');
});

test('sorting by activity puts live events first, and needs at least two events and some activity', () => {
  const events = [
    buildEvent('plain'),
    buildEvent('hot', { evidence: { pulseTier: 'hot' } }),
    buildEvent('live', { evidence: { pulseTier: 'quiet' } }),
    buildEvent('other'),
  ];
  const live = new Set(['live']);
  expect(sortSearchEventsByActivity(events, live).map(({ eventId }) => eventId)).toEqual([
    'live',
    'hot',
    'plain',
    'other',
  ]);
  expect(canSortSearchEventsByActivity([buildEvent('a'), buildEvent('b')])).toBe(false);
  expect(canSortSearchEventsByActivity([buildEvent('live')], live)).toBe(false);
});

test('a third event can’t be picked for a comparison, and missing events are removed from it', () => {
  const events = ['a', 'b', 'c'].map((id) => buildEvent(id));
  expect(toggleSearchComparisonSelection(['a', 'b'], 'c', events)).toEqual(['a', 'b']);
  expect(toggleSearchComparisonSelection(['a', 'b'], 'a', events)).toEqual(['b']);
  expect(toggleSearchComparisonSelection(['gone', 'a', 'a'], 'missing', events)).toEqual(['a']);
});
