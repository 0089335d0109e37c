import { buildEventGoogleCalendarUrl, resolveEventDirectionsTarget } from './practicalActions';

const EVENT = {
  title: 'Salsa & Son',
  startsAt: '2026-06-12t15:00-04:00',
  endsAt: '2026-06-12T22:00:00.5Z',
  timeZone: 'America/New_York',
  allowExactLocation: true,
  venueName: 'La Luz',
  city: 'Miami',
  coordinates: { lat: 25.7, lng: -80.2 },
};

test('the calendar link contains the event’s times in UTC, its time zone and its place', () => {
  expect(buildEventGoogleCalendarUrl(EVENT)).toContain(
    '/calendar/render?action=TEMPLATE&text=Salsa%20%26%20Son&dates=20260612T190000Z/20260612T220000Z&ctz=America%2FNew_York&location=La%20Luz%20%C2%B7%20Miami&details=',
  );
});

test.each([
  { startsAt: '2026-06-12T15:00' },
  { endsAt: '2026-06-12T19:00Z' },
  { isAllDay: true },
  { title: ' ' },
])('an event with %j has no calendar link', (change) =>
  expect(buildEventGoogleCalendarUrl({ ...EVENT, ...change })).toBeNull(),
);

test('a title that was cut inside an emoji can still be encoded', () => {
  const title = 'a'.repeat(179);
  expect(buildEventGoogleCalendarUrl({ ...EVENT, title: `${title}🎉` })).toContain(`text=${title}&`);
});

test('the calendar link and the directions leave out a hidden place, and 0,0 is not a valid position', () => {
  const hidden = { ...EVENT, allowExactLocation: false };
  expect(buildEventGoogleCalendarUrl(hidden)).not.toContain('location=');
  expect(resolveEventDirectionsTarget(hidden)).toBeNull();
  expect(resolveEventDirectionsTarget({ ...EVENT, coordinates: { lat: 0, lng: 0 } })).toBeNull();
});
