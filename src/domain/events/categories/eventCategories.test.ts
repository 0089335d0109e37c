import {
  getSearchableEventCategory,
  normalizeBackendEventCategory,
  normalizeCreateEventCategory,
} from './eventCategories';
import { getRecordedEventSubtype } from './eventSubtypes';
import { isOfficialFanZoneEvent } from './fanEventPredicates';

test.each([
  ['Food & Drink', 'community', 'food'],
  ['food-drink', 'food', 'food'],
  ['Arts', 'art', 'community'],
  ['Fitness', 'sports', 'sports'],
  ['General', 'community', 'general_event'],
  ['Watch-Party', 'watch_party', 'watch_party'],
  ['world_cup_venue_promo', 'watch_party', 'watch_party'],
  ['fan zone', 'fan_zone', 'fan_meetup'],
  [' ', 'community', 'fan_meetup'],
  ['constructor', 'community', 'community'],
])('%p is %s in the feed and %s when creating', (word, mobile, create) => {
  expect(normalizeBackendEventCategory(word)).toBe(mobile);
  expect(normalizeCreateEventCategory(word, 'fan_meetup')).toBe(create);
});

test.each([
  ['family', 'community', 'family'],
  ['Soccer', 'sports', 'soccer sports'],
  [7, 'music', 'music'],
])('recorded %p shown as %p is searched as %p', (recorded, category, text) => {
  expect(getSearchableEventCategory({ category, sourcePayload: { event_category: recorded } })).toBe(text);
});

test.each([
  ['soccer', 'Soccer Match', 'soccer_match'],
  ['nightlife', 'concert', undefined],
  ['music', 'constructor', undefined],
])('category %p with subtype %p records %p', (event_category, event_subcategory, key) => {
  expect(getRecordedEventSubtype({ sourcePayload: { event_category, event_subcategory } })?.key).toBe(key);
});

test('an event is an official fan zone only if its title begins with these words', () => {
  const titles = ['Official Fan Zone: Pier 76', 'Unofficial fan zone', 'Official fan zones'];
  expect(titles.map((title) => isOfficialFanZoneEvent({ title }))).toEqual([true, false, false]);
});
