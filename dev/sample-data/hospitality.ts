/*
 * Creates two hospitality groups and gives each the same three listings at its own venue. Every
 * pairing of group and listing becomes one event row, with times worked out in the time zone of
 * the group's city. Group ids are derived from the names in both steps, so names must be unique,
 * and the groups are stored before the events that refer to them.
 */
import type { SampleStep } from './runner/sampleContext';
import { sampleId } from './runner/sampleIds';
import { localSpan } from './world/eventTimes';
import { coverUrl } from './world/pictures';
import { registeredCity } from './world/sampleWorld';

/**
 * The keys inside venue are column names, because the whole object is spread into each event row.
 */
const GROUPS = [
  {
    name: 'Lantern Row Hospitality',
    cityKey: 'nyc-new-jersey',
    venue: {
      venue_name: 'Lantern Row',
      city: 'New York',
      state: 'NY',
      address: '88 Orchard Street',
      lat: 40.7178,
      lng: -73.9902,
    },
  },
  {
    name: 'Palma Alta Group',
    cityKey: 'miami',
    venue: {
      venue_name: 'Casa Palma Alta',
      city: 'Miami',
      state: 'FL',
      address: '240 NW 25th Street',
      lat: 25.8003,
      lng: -80.1994,
    },
  },
];

/**
 * The hours hold a start and a length, so [21, 5] runs from 21:00 to 02:00 the next day. The
 * constant assertion keeps themes as exact literals but makes the arrays read-only, which is why
 * categories are copied into a new array for each row.
 */
const LISTINGS = [
  {
    theme: 'food',
    daysAhead: 1,
    hours: [19, 3],
    row: {
      title: 'Chef’s Table: Seven Courses',
      summary: 'Twelve seats at the kitchen counter and a menu written that morning.',
      categories: ['dining'],
      price_text: '$120 a person',
      reservation_url: 'https://reservations.example.com/chefs-table',
    },
  },
  {
    theme: 'rooftop',
    daysAhead: 2,
    hours: [21, 5],
    row: {
      title: 'Skyline Lounge: Vinyl After Dark',
      summary: 'Disco and house on wax, twenty floors up.',
      categories: ['nightlife'],
      age_restriction: '21+',
      ticket_url: 'https://tickets.example.com/vinyl-after-dark',
    },
  },
  {
    theme: 'market',
    daysAhead: 4,
    hours: [11, 4],
    row: {
      title: 'Garden Brunch with Live Bossa',
      summary: 'A slow morning in the courtyard with a guitar trio.',
      categories: ['dining'],
    },
  },
] as const;

export const loadHospitality: SampleStep = async (context) => {
  await context.upsert(
    'hospitality_groups',
    GROUPS.map(({ name }) => ({ id: sampleId(`hospitality-group:${name}`), name })),
  );

  // The inner map returns promises, since each row waits for its cover. Flattening gives 2 × 3 = 6
  // of them, and they are awaited together before the upsert.
  const listings = GROUPS.flatMap(({ name, cityKey, venue }, variant) => {
    const { timeZone } = registeredCity(cityKey);
    // The id contains the group's name as well as the title, because both groups use the same
    // titles and would otherwise share ids. The cover variant is the group's position, so the two
    // groups ask for different variants of a theme.
    return LISTINGS.map(async ({ theme, daysAhead, hours, row }) => ({
      ...row,
      ...venue,
      ...localSpan(context.now, timeZone, daysAhead, hours),
      id: sampleId(`hospitality:${name}:${row.title}`),
      source_group_id: sampleId(`hospitality-group:${name}`),
      is_published: true,
      city_key: cityKey,
      categories: [...row.categories],
      display_image_url: await coverUrl(context, theme, variant),
      image_source: 'licensed',
      official_source_url: 'https://venues.example.com/events',
      source_attribution: `Listed by ${name}`,
    }));
  });
  await context.upsert('hospitality_events', await Promise.all(listings));
};
