/*
 * Runs RSVPs and check-ins through the app's own functions against a test backend, and looks at
 * the results as another member would. Ana acts and a follower observes; both are created once and
 * shared by all tests, while each test inserts its own event. Ana is signed in before each test,
 * and the check-in tests also place the device at the venue first.
 */
import type { Member } from '@dev/backend/testing/backendKit';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { deviceLocation, placeDeviceAt } from '@dev/testing/deviceLocation';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';
import { initI18n } from '@i18n/i18n';

import { fetchPulseRsvpActivity } from '@/services/pulse/activityReads';
import { fetchPulseEventCards } from '@/services/pulse/cards/cardReads';

import { submitPulseCheckIn } from './pulseCheckIn';
import { cancelPulseRsvp, submitPulseRsvp } from './pulseRsvp';

const app = setUpApp();
const { backend } = app;
let ana: Member;
let follower: Member;

beforeAll(async () => {
  await initI18n('en');
  [ana, follower] = await Promise.all([backend.createMember(), backend.createMember()]);
  // The expected activity lines begin with "Ana", so the name must be set whether or not the
  // profile row already exists.
  await backend.sql(
    `insert into profiles (id, display_name) values ($1, 'Ana') on conflict (id) do update set display_name = 'Ana'`,
    [ana.id],
  );
});
beforeEach(() => app.signIn(ana));

/**
 * Switches the app to the follower for the read and back to Ana, so that a test can carry on
 * acting as her. Ana's activity from earlier tests remains, hence the filter by event.
 */
async function followerSees(eventId: string): Promise<string[]> {
  await app.signIn(follower);
  const { items } = await fetchPulseRsvpActivity({ cityKey: 'miami', followedActorIds: [ana.id] });
  await app.signIn(ana);
  return items.filter((line) => line.eventId === eventId).map((line) => line.activityText);
}

describe('RSVP', () => {
  it('shows followers one activity line, which changes with the RSVP', async () => {
    const eventId = await insertEvent(backend);
    await submitPulseRsvp({ eventId, intent: 'going' });
    expect(await followerSees(eventId)).toEqual(['Ana is going to Rooftop Salsa']);
    await submitPulseRsvp({ eventId, intent: 'maybe' });
    expect(await followerSees(eventId)).toEqual(['Ana is interested in Rooftop Salsa']);
    await cancelPulseRsvp({ eventId });
    expect(await followerSees(eventId)).toEqual(['Ana cancelled RSVP for Rooftop Salsa']);
  });

  // Each statement takes the event's id as `$1` and the visibility as `$2`. The guest list is a
  // boolean column, so there 'private' becomes true and 'public' becomes false.
  it.each([
    ['a private event', `update watch_events set visibility = $2 where id = $1`],
    ['a hidden guest list', `update watch_events set hide_guest_list = ($2 = 'private') where id = $1`],
    ['a private RSVP', `update event_rsvps set visibility = $2 where event_id = $1`],
    [
      'a private profile',
      `update profiles p set privacy_visibility = $2 from event_rsvps r where r.event_id = $1 and r.user_id = p.id`,
    ],
  ])('hides the activity line from others for %s', async (_, change) => {
    const eventId = await insertEvent(backend);
    // Queries the table with the follower's own client, so the backend itself must withhold the
    // row, not a filter in the app.
    const readable = async () =>
      (await follower.client.from('pulse_activity').select().eq('event_id', eventId)).data;
    await submitPulseRsvp({ eventId, intent: 'going' });

    await backend.sql(change, [eventId, 'private']);
    expect(await readable()).toEqual([]);
    // Making it public again must bring back the same single line, which shows that it was hidden
    // and not deleted.
    await backend.sql(change, [eventId, 'public']);
    expect(await readable()).toHaveLength(1);
  });

  it("an RSVP is counted on Pulse's card, even if the city's events were cached just before", async () => {
    const eventId = await insertEvent(backend, { city_key: 'toronto', lat: 43.65, lng: -79.38 });
    // Takes the first card of the city, so this test uses a city of its own, where events from the
    // other tests don't get in the way.
    const going = async () => (await fetchPulseEventCards({ cityKey: 'toronto' })).items[0]?.goingCount;
    // This read comes before the RSVP on purpose, as it gives the app a count of 0 to cache.
    expect(await going()).toBe(0);

    await submitPulseRsvp({ eventId, intent: 'going' });
    expect(await going()).toBe(1);
  });

  it('refuses an event that the backend does not know', async () => {
    const result = await submitPulseRsvp({ eventId: 'disc_unknown', intent: 'going' });
    expect(result).toMatchObject({ error: { message: 'no_backend_event_for_rsvp' } });
  });
});

describe('check-in', () => {
  const VENUE = { latitude: 30.27, longitude: -97.74 };
  // A function, so that the start time is worked out when a test runs. The event began an hour ago
  // at the device's position, which meets the conditions for a check-in.
  const happening = () => ({ starts_at: hoursFromNow(-1), lat: VENUE.latitude, lng: VENUE.longitude });
  beforeEach(() => placeDeviceAt(VENUE));

  it('a check-in at the venue is accepted even if a response gets lost, and followers see it', async () => {
    const eventId = await insertEvent(backend, happening());
    // The reply to the first check-in call is lost, yet the member must still get an accepted
    // result.
    device.loseReplies('check_in_at_event', 1);
    expect(await submitPulseCheckIn({ eventId })).toMatchObject({ data: { accepted: true } });
    expect(await followerSees(eventId)).toEqual(['Ana checked in at Rooftop Salsa']);
  });

  // Each case breaks one condition of an event that would otherwise accept the check-in. For
  // example, latitude 30.4 instead of 30.27 puts the venue about 14 km north of the device.
  it.each([
    [{ lat: 30.4 }, 'You need to be at this venue'],
    [{ lat: null, lng: null }, 'does not have a mapped venue'],
    [{ visibility: 'private' }, 'Its access may have changed'],
    [{ starts_at: hoursFromNow(5) }, 'an hour before the event'],
  ])('explains the refusal at an event with %j', async (overrides, text) => {
    const eventId = await insertEvent(backend, { ...happening(), ...overrides });
    expect(await submitPulseCheckIn({ eventId })).toMatchObject({
      error: { userMessage: expect.stringContaining(text) },
    });
  });

  it('asks for a better position if the device knows its position only roughly', async () => {
    // The position is exactly the venue's, so the refusal can come only from the accuracy, a
    // radius in metres.
    deviceLocation.requestFix = async () => ({
      coords: { ...VENUE, accuracy: 100.5 },
      timestamp: Date.now(),
    });
    const eventId = await insertEvent(backend, happening());
    expect(await submitPulseCheckIn({ eventId })).toMatchObject({
      error: { message: 'checkin_location_required' },
    });
  });
});
