/*
 * Checks the rules of an event room by calling its functions with small literal inputs: tabs,
 * plans, typing, hosts, check-ins, media and guest answers. Some tests chain two functions, for
 * example to follow a missing plan title from storage to display. Where a translation is needed,
 * the translate function returns its key, so the expectations don't depend on wording.
 */
import { featureFlags } from '@config/featureFlags';

import type { EventAttendee } from '@/domain/events/social/eventAttendee';

import { eventChatHref } from './chatHref';
import { validateGuestResponse } from './guestHub';
import { formatEventRoomTyping, readPresenceSnapshot, selectTypists } from './presence';
import {
  filterActiveEventCheckins,
  mapEventHostRole,
  nextEventCheckinExpiryMs,
  resolveEventRoomHosts,
} from './roomPeople';
import { localizePlanTitle, toPlanColumns } from './roomPlan';
import { resolveEventRoomEntryTab, resolveEventRoomTabs } from './roomTabs';
import { filterEventRoomMediaForViewer } from './viewerFilters';

test('a room opens a requested tab only if it has that tab', () => {
  expect(resolveEventRoomTabs({ isFestivalHub: true, audioRoomsEnabled: true }).join()).toBe(
    'schedule,guest_hub,chat,people,plans,live,media',
  );
  expect(resolveEventRoomEntryTab('plans', { isFestivalHub: true })).toBe('plans');
  // Audio rooms aren't enabled in these facts, so the room has no `live` tab and opens its
  // default.
  expect(resolveEventRoomEntryTab('live', { isFestivalHub: true })).toBe('schedule');
  expect(resolveEventRoomEntryTab(eventChatHref('a').params.tab, { isFestivalHub: true })).toBe('chat');
  // The flag stays off until Jest restores its mocks, so a check that needs the guest hub belongs
  // above this line.
  jest.replaceProperty(featureFlags, 'enableGuestHub', false);
  expect(resolveEventRoomEntryTab('guest_hub', { isFestivalHub: false })).toBe('chat');
});

// The sizes 49.6 and 1.6 lie on either side of the lower limit of 2. They show that the range is
// tested before rounding, since both would be allowed afterwards.
test.each([
  [
    { title: ' ', meetingAt: 'soon', festivalSessionId: 'x' },
    { title: 'Rideshare', meeting_at: null, festival_session_id: null },
  ],
  [
    { title: 'a'.repeat(130), maxGroupSize: 49.6 },
    { title: 'a'.repeat(120), max_group_size: 50 },
  ],
  [{ maxGroupSize: 1.6 }, { max_group_size: null, visibility: 'event' }],
])('a plan leaves out or corrects invalid details: %#', (details, columns) => {
  // `toMatchObject` compares only the columns named in the table, so each case can leave out the
  // rest.
  expect(toPlanColumns('rideshare', details)).toMatchObject(columns);
});

test('a plan without a title is shown with the name of its type, or as untitled', () => {
  // Empty details force the default title, which is then recognised again by its text.
  const names = (['group_meetup', 'other'] as const).map((kind) =>
    localizePlanTitle(toPlanColumns(kind, {}).title, (key) => key),
  );
  expect(names).toEqual(['events.eventRoomPlanMeetup', 'eventRoom.plans.untitled']);
  expect(localizePlanTitle('Tacos first', (key) => key)).toBe('Tacos first');
});

test('the typing line leaves out the viewer, and names only people in the room', () => {
  const { activeCount, members } = readPresenceSnapshot({
    'me:1': [{ displayName: 'Me', typing: true }],
    'x:1': [{ typing: true }],
    'ana:1': [{}, { displayName: ' Priya ', typing: true }],
    'ana:2': [{ displayName: 'Ana', typing: true }],
  });
  const typingLine = (...names: [string, string][]) =>
    formatEventRoomTyping(selectTypists(members, new Map(names), (id) => id === 'me'));

  // The count matches the four keys. There are three different ids before the colons, and five
  // entries in the arrays.
  expect(activeCount).toBe(4);
  // One entry of `ana` claims the name " Priya ", yet the line uses the name from the map. `x` is
  // typing as well, but isn't in the map and doesn't turn the line into one about several people.
  expect(typingLine(['ana', 'Ana'], ['me', 'Me'])).toEqual({
    key: 'eventRoomTypingOne',
    params: { name: 'Ana' },
  });
  // With an empty map no name can be used, so the line speaks of someone and has no parameters.
  expect(typingLine()).toEqual({ key: 'eventRoomTypingSomeone', params: {} });
  expect(formatEventRoomTyping(['Ana', null])).toEqual({ key: 'eventRoomTypingSeveral', params: {} });
});

test('a host is listed once, with their highest role', () => {
  // Zoe's two entries share an id and merge into the higher role. "ZOE" has no id, but matches her
  // name in lower case and is dropped.
  const hosts = resolveEventRoomHosts([
    { userId: 'b', displayName: 'Bo', role: mapEventHostRole(null) },
    { userId: 'z', displayName: 'Zoe', role: 'promoter' },
    { userId: 'z', displayName: 'Zoe', role: mapEventHostRole(' Owner ') },
    { displayName: 'ZOE', role: 'organizer' },
    { displayName: 'Night Owls', role: 'organizer' },
  ]);
  // Night Owls comes last because hosts without an account follow all members.
  expect(hosts.map(({ displayName, role }) => `${displayName}:${role}`)).toEqual([
    'Zoe:creator',
    'Bo:host',
    'Night Owls:organizer',
  ]);
});

test('people are listed as present only until their check-in expires', () => {
  const hereUntil = (ms: number): EventAttendee => ({
    userId: 'a',
    displayName: 'Ana',
    username: null,
    avatarUrl: null,
    isVerified: false,
    status: 'here',
    expiresAt: new Date(ms).toISOString(),
  });
  // The times are out of order, so taking the first item wouldn't give the earliest expiry.
  const people = [3000, 1000, 2000].map(hereUntil);
  // The check-in that ends exactly at 1000 is already over, which leaves 2000 and 3000.
  expect(filterActiveEventCheckins(people, 1000)).toHaveLength(2);
  expect([1000, 3000].map((now) => nextEventCheckinExpiryMs(people, now))).toEqual([2000, null]);
});

test('media without an author is hidden if the viewer has blocked anyone', () => {
  const items = [{}, { authorUserId: 'a' }, { authorUserId: 'b' }];
  expect(filterEventRoomMediaForViewer(items, new Set())).toEqual(items);
  // A string given to `Set` is split into characters, so this set holds the single id "a".
  expect(filterEventRoomMediaForViewer(items, new Set('a'))).toEqual([{ authorUserId: 'b' }]);
});

// Plus-ones need permission even with a valid answer, and must be a whole number. `not_going`
// can't bring anyone although plus-ones are allowed, and `waitlist` fails with none at all, so
// there the answer itself is refused.
test.each([
  ['not_going', 1, true, false],
  ['maybe', 2, false, false],
  ['going', 2.5, true, false],
  ['waitlist', 0, true, false],
  ['going', 0, false, true],
])('the answer %s with %d plus-ones (allowed: %s) is valid: %s', (status, plusOnes, allowed, isValid) => {
  expect(validateGuestResponse(status, plusOnes, allowed)).toBe(isValid);
});
