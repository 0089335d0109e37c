/*
 * Checks the source helpers together: sorting events by source, naming their organizer, matching
 * them with follows and rejecting labels that aren't names.
 */
import { isResolvableEntityDisplayName } from './entityNames';
import { resolveEventProvider, resolveEventSourceFamily } from './eventProviders';
import { activityMatchesOrganizerFollows, eventMatchesOrganizerFollow } from './organizerFollows';
import { resolveEventOrganizerLabel, slugOrganizerKey } from './organizers';

/**
 * Makes the key with the slug function that the matcher uses, so that key and name agree.
 */
const followOf = (displayName: string) => ({
  subjectType: 'organizer',
  subjectKey: slugOrganizerKey(displayName),
  displayName,
});

// The netflix.com address covers two word boundaries: 'r/' within 'calendar/' must not count as
// Reddit, nor 'x.com' within 'netflix.com' as a social network.
test.each([
  [{ sourceName: 'SeatGeek' }, 'seatgeek', 'ticketmaster'],
  [{ sourceName: 'Hoboken Parks Department' }, 'city_calendar', 'parks_official'],
  [{ sourcePayload: { source_url: 'https://www.nyc.gov/events' } }, 'nyc_gov', 'gov_official'],
  [{ sourceName: 'r/nyc' }, 'reddit_single_post', 'social'],
  [{ sourceUrl: 'https://netflix.com/calendar/june' }, 'unknown', 'unknown'],
  [{ tags: ['community'] }, 'unknown', 'community'],
  [{ category: 'Watch_Party', watchPlaceId: 'place' }, 'watch_party', 'partner'],
])('an event with %j comes from the provider %s of the family %s', (event, provider, family) => {
  expect([resolveEventProvider(event), resolveEventSourceFamily(event)]).toEqual([provider, family]);
});

// The organizer's name is rejected and the genre tag has no matching prefix, so the promoter tag
// is used. Only its prefix is removed, which keeps the colon in 'A:B'.
test('an ingestion source is never an organizer', () => {
  expect(
    resolveEventOrganizerLabel({ organizerName: 'Ticketmaster', tags: ['genre:jazz', 'Promoter: A:B'] }),
  ).toBe('A:B');
  expect(resolveEventOrganizerLabel({ sourceName: 'Eventbrite API' })).toBeNull();
});

// The second pair shares "rooftop" and "party", which is enough. The third shares only "jazz"
// where two words are needed, and in the fourth "DJ" is too short to count.
test.each([
  ['Harbor Steel', 'Harbor Steel Presents', true],
  ['Rooftop Party Crew', 'Skyline Rooftop Party', true],
  ['Jazz Club', 'Jazz Foundation', false],
  ['DJ Club', 'DJ Night', false],
])('a follow of %p matches an event by %p: %p', (followed, organizerName, matches) => {
  expect(eventMatchesOrganizerFollow({ organizerName }, followOf(followed))).toBe(matches);
});

// The id contains the letters "cf", so comparing it as if it were a name would wrongly match the
// organizer 'CF'.
test('a followed promoter matches events by name, and not by letters in the promoter’s id', () => {
  const follow = { ...followOf('Low End'), subjectKey: '6706cf0f-68fb-4d59-bc01-37ad8399c5ff' };
  const matches = ['Low End', 'CF'].map((organizerName) =>
    eventMatchesOrganizerFollow({ organizerName }, follow),
  );
  expect(matches).toEqual([true, false]);
});

test("if an activity has an organizer id, the actor's name is ignored", () => {
  const follows = [followOf('North Pier Live')];
  expect(activityMatchesOrganizerFollows({ organizerId: 'North-Pier-Live' }, follows)).toBe(true);
  expect(
    activityMatchesOrganizerFollows({ organizerId: 'other', actorName: 'North Pier Live' }, follows),
  ).toBe(false);
});

// 'The Summer Tour' passes because its 15 characters are below the length from which "tour" marks
// a title.
test("sellers' placeholders and event titles are not names of people or organizers", () => {
  const names = ['Jazz at Lumen', 'The Summer Tour'];
  const others = [
    'NFL Regular Season',
    'Promoted by Venue',
    'SeatGeek',
    'Friday: Open Bar',
    'Northern Lights World Tour',
    ' ',
  ];
  expect([...names, ...others].filter(isResolvableEntityDisplayName)).toEqual(names);
});
