/*
 * Checks the link parser with a table of links and the destination expected for each, where null
 * means that the link is refused. Every row goes through the one public parser, so the order of
 * its steps is tested too.
 */
import { parseNotificationDeepLink } from './deepLinks';

/**
 * One row swaps the 4 that starts the third group for a 7, to get an id that the parser refuses.
 */
const ID = '0b1c261f-b3a6-4a06-a853-b269f0eb4409';

test.each([
  [` oravine://home `, { kind: 'home' }],
  ['oravine://home/', null],
  ['oravine://pulse/live', { kind: 'pulse_live' }],
  [`oravine://pulse/live/${ID}`, { kind: 'pulse_live', liveSessionId: ID }],
  ['oravine://pulse/live/now', null],
  [`ORAVINE://EVENT/${ID}/COMMENTS`, { kind: 'event_comments', eventId: ID }],
  [`oravine://event/${ID}/guests`, { kind: 'event_guests', eventId: ID }],
  [`oravine://event/${ID}/attendees`, null],
  [`/event/${ID}`, null],
  [`oravine://event/${ID.replace('-4a06', '-7a06')}`, null],
  [`oravine://entity/VENUE/${ID}`, { kind: 'entity_profile', entityType: 'venue', entityId: ID }],
  [`oravine://entity/user/${ID}`, null],
  [`https://www.oravine.app/curated-list/${ID}/`, { kind: 'curated_list', listId: ID }],
  [`https://oravine.app.evil.example/curated-list/${ID}`, null],
  ['oravine://world-cup?from=push', { kind: 'world_cup' }],
  ['/world-cup/matches/wc-21?x=1', { kind: 'world_cup_match', matchId: 'wc-21' }],
  ['/world-cup/teams', null],
  ['oravine://search?q=salsa%20night+', { kind: 'event_search', query: 'salsa night+' }],
  ['oravine://search?q=%E0%A4', null],
  ['oravine://holiday/halloween', { kind: 'holiday_events', holidayId: 'us_halloween' }],
  ['oravine://holiday/easter', null],
  ['oravine://onboarding/interests', { kind: 'onboarding', stepSlug: 'interests' }],
  ['oravine://match/wc%3A2026-021', { kind: 'match', matchId: 'wc:2026-021' }],
  ['/match/%2E%2E', null],
  ['oravine://constructor', null],
  [42, null],
])('the link %j leads to %j', (link, expected) => {
  expect(parseNotificationDeepLink(link)).toEqual(expected);
});
