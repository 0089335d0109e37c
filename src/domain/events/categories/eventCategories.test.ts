/*
 * Checks how loosely written categories and subtypes are turned into the keys used by the feed,
 * the create form and search, and how titles mark official fan zones.
 */
import {
  getSearchableEventCategory,
  normalizeBackendEventCategory,
  normalizeCreateEventCategory,
} from './eventCategories';
import { getRecordedEventSubtype } from './eventSubtypes';
import { isOfficialFanZoneEvent } from './fanEventPredicates';

// The feed and the form can disagree. `Food & Drink` becomes `food_&_drink`, which only the form's
// aliases know. A blank word gives the form's fallback, but an unknown one such as `constructor`
// gives `community`.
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
])('the category %p becomes %s in the feed and %s in the create form', (word, mobile, create) => {
  expect(normalizeBackendEventCategory(word)).toBe(mobile);
  expect(normalizeCreateEventCategory(word, 'fan_meetup')).toBe(create);
});

// The number 7 counts as no stored category, so only the shown category remains.
test.each([
  ['family', 'community', 'family'],
  ['Soccer', 'sports', 'soccer sports'],
  [7, 'music', 'music'],
])('an event with the stored category %p, shown as %p, is found by %p', (recorded, category, text) => {
  expect(getSearchableEventCategory({ category, sourcePayload: { event_category: recorded } })).toBe(text);
});

// A concert isn't a nightlife subtype, so that pair gives no subtype at all.
test.each([
  ['soccer', 'Soccer Match', 'soccer_match'],
  ['nightlife', 'concert', undefined],
  ['music', 'constructor', undefined],
])('the category %p with the subtype %p has the subtype key %p', (event_category, event_subcategory, key) => {
  expect(getRecordedEventSubtype({ sourcePayload: { event_category, event_subcategory } })?.key).toBe(key);
});

// These events have nothing but a title. Other fields, such as the category or the trust badge,
// can also make an event an official fan zone.
test('an event is an official fan zone only if its title begins with the words "official fan zone"', () => {
  const titles = ['Official Fan Zone: Pier 76', 'Unofficial fan zone', 'Official fan zones'];
  expect(titles.map((title) => isOfficialFanZoneEvent({ title }))).toEqual([true, false, false]);
});
