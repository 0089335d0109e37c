import { Hono } from 'hono';

import { DAY_MS, HOUR_MS } from '@/core/time/durations';

const NIGHTS = ['Warehouse Session', 'Rooftop Matinee', 'Closing Party'];

/** Simulates the ticketing partner. It accepts every token that doesn't contain "wrong". */
export const ticketingPartner = new Hono().get('/organizers/:id/events', (c) => {
  const token = c.req.header('Authorization') ?? '';
  if (!token.startsWith('Bearer ') || token.includes('wrong')) return c.json({ error: 'forbidden' }, 403);

  const organizer = c.req.param('id');
  const today = Math.floor(Date.now() / DAY_MS) * DAY_MS;
  return c.json({
    data: NIGHTS.map((name, index) => {
      const start = today + (index + 2) * 7 * DAY_MS + 22 * HOUR_MS;
      return {
        id: `${organizer}-${index + 1}`,
        name: `${name} ${organizer}`,
        description: '<p>Doors at ten.</p>',
        startTime: new Date(start).toISOString(),
        endTime: new Date(start + 6 * HOUR_MS).toISOString(),
        publishedAt: new Date(today).toISOString(),
        timezone: 'America/New_York',
        url: `https://tickets.example/events/${organizer}-${index + 1}`,
        geolocation: { venue: 'Pier Nine', city: 'New York', lat: 40.7033, lng: -73.9903 },
      };
    }),
  });
});
