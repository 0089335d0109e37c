/*
 * Builds the sample curators and their curated lists, then fills the lists with events and venues
 * picked from SAMPLE_EVENTS by rule. LISTS drives nearly everything: its entries become list rows,
 * and their filters choose the items. Ids are derived from curator keys and list titles, so later
 * rows can point to earlier ones without a query. Curators are stored before their roles and
 * lists, and lists before the items, tags and link submissions that refer to them.
 */
import type { ArtworkTheme } from '@dev/artwork/drawArtwork';

import { unique } from '@/core/values/lists';

import type { SampleStep } from './runner/sampleContext';
import { sampleId, sampleMemberId } from './runner/sampleIds';
import { ANY_HOUR_COUNT } from './world/eventTimes';
import { coverUrl } from './world/pictures';
import { SAMPLE_EVENTS, type SampleEvent } from './world/sampleWorld';

const CURATOR_ID = sampleId('curator:city-notes');
const EDITORS_ID = sampleId('curator:oravine-editors');
const UNCLAIMED_ID = sampleId('curator:unclaimed');

/**
 * One entry supplies both the stored columns of a list and the rule for choosing its events. The
 * title also determines the list's id, so titles must be unique, and a new title makes a new list.
 */
type SampleList = {
  title: string;
  theme: ArtworkTheme;
  /** The list's city, or the borough in which its events take place. */
  cityKey: string;
  description: string;
  /**
   * When absent, the list belongs to City Notes and its publisher type is "community".
   */
  isByEditors?: boolean;
  /**
   * An empty array keeps the list out of the discovery metadata altogether, which also leaves its
   * vibes unused.
   */
  genres: string[];
  vibes: string[];
  /** Days since the list was published. Null for a draft. */
  age: number | null;
  /**
   * Such a list is still stored with its cover and publishing date, but it gets no events or
   * venues.
   */
  isOver?: boolean;
  /**
   * An extra condition on top of the city match. Without it, every event that matches the city
   * qualifies, as in "Manhattan on foot".
   */
  holds?: (event: SampleEvent) => boolean;
  /** A note about the first event. */
  note?: string;
};

/**
 * The first number is the starting hour and the second the length in hours. A start at 18 with 5
 * hours ends at 23 and passes, while 20 with 4 hours reaches 24 and fails.
 */
const isInTheEvening = ({ format: { hours } }: SampleEvent) => hours[0] >= 18 && hours[0] + hours[1] <= 23;

const LISTS: readonly SampleList[] = [
  {
    title: 'Late-night jazz',
    theme: 'jazz',
    cityKey: 'nyc-new-jersey',
    description: 'Small rooms where the second set is the better one. Eat first, and sit close.',
    genres: ['music', 'nightlife'],
    vibes: ['live-music', 'low-key'],
    age: 2,
    holds: ({ format }) => format.vibes.includes('jazz'),
    note: 'The table by the piano wobbles, and it is still the best one.',
  },
  {
    title: 'First date, no small talk',
    theme: 'bar',
    cityKey: 'nyc-new-jersey',
    description: 'Things to do with your hands while you find out whether you like each other.',
    isByEditors: true,
    genres: ['community', 'food'],
    vibes: ['date-night'],
    age: 4,
    // This matches words anywhere in the title and respects upper and lower case, so renaming an
    // event can drop it from the list.
    holds: ({ title }) => /Workshop|Print Fair|Board Game|Pizza|Salsa|Art Walk/.test(title),
    note: 'Whoever spills first picks the next place.',
  },
  {
    title: 'Free and outside',
    theme: 'park',
    cityKey: 'nyc-new-jersey',
    description: 'Parks that ask for nothing but comfortable shoes and a little curiosity.',
    isByEditors: true,
    genres: ['community', 'family'],
    vibes: ['hidden-gems', 'family-friendly'],
    age: 6,
    holds: ({ format }) => format.price === 0 && format.venue === 'park',
    note: 'Bring a bag. You will not leave with empty hands.',
  },
  {
    title: 'Loud rooms',
    theme: 'club',
    cityKey: 'nyc-new-jersey',
    description: 'Sound systems worth the subway ride, for people who came to dance and not to talk.',
    genres: ['music', 'nightlife'],
    vibes: ['high-energy'],
    age: 9,
    holds: ({ format }) => format.venue === 'club',
    note: 'Stand a third of the way back: that is where the low end lands.',
  },
  {
    title: 'The slow table',
    theme: 'food',
    cityKey: 'nyc-new-jersey',
    description: 'Long tables and pots that cooked for two days, for when nobody should hurry.',
    genres: ['food'],
    vibes: ['low-key'],
    age: 12,
    holds: ({ format }) => format.venue === 'restaurant',
    note: 'Leave room for the fourth course. We did not.',
  },
  {
    title: 'Match day without a ticket',
    theme: 'fanZone',
    cityKey: 'nyc-new-jersey',
    description: 'Bars and parks where you will know the score from the noise alone.',
    isByEditors: true,
    genres: ['sports'],
    vibes: ['high-energy'],
    age: 15,
    holds: ({ format }) => ['watch_party', 'fan_zone'].includes(format.category),
    note: 'Take the corner table. Every screen can be seen from it.',
  },
  {
    title: 'Manhattan on foot',
    theme: 'city',
    cityKey: 'manhattan',
    description: 'From Harlem down to the Lower East Side, and never farther than a walk from a subway.',
    genres: ['community'],
    vibes: ['hidden-gems'],
    age: 7,
    note: 'Get off one stop early and walk the rest.',
  },
  {
    title: 'Brooklyn after work',
    theme: 'rooftop',
    cityKey: 'brooklyn',
    description: 'Starts at six or later and ends by eleven, so that tomorrow stays possible.',
    genres: ['community'],
    vibes: ['low-key'],
    age: 3,
    holds: isInTheEvening,
    note: 'You can come straight from the office, laptop and all.',
  },
  {
    title: 'Guadalajara de noche',
    theme: 'concert',
    cityKey: 'guadalajara',
    description: 'Terrazas, foros chicos y pistas de baile, elegidos por gente que vive a la vuelta.',
    genres: ['music'],
    vibes: ['live-music'],
    age: 5,
    holds: ({ format }) => ['music', 'nightlife'].includes(format.category),
    note: 'Pide la mesa del fondo: se oye mejor y se ve todo.',
  },
  {
    title: 'London, one evening',
    theme: 'city',
    cityKey: 'london',
    description: 'If you only have one night between a train and a plane, start here and walk slowly.',
    isByEditors: true,
    genres: ['community'],
    vibes: ['hidden-gems'],
    age: 8,
    holds: isInTheEvening,
    note: 'There is a place to leave a suitcase behind the bar.',
  },
  {
    title: 'Next season’s plans',
    theme: 'market',
    cityKey: 'nyc-new-jersey',
    description: 'Ideas that still need a second look.',
    genres: [],
    vibes: [],
    age: null,
  },
  {
    title: 'Last month in short',
    theme: 'festival',
    cityKey: 'nyc-new-jersey',
    description: 'What we loved and would do again, kept for the record.',
    genres: [],
    vibes: [],
    age: 40,
    isOver: true,
  },
];

/**
 * Pairs of a status and the feedback shown for it. The status also forms the row's id and its URL,
 * so each may occur only once.
 */
const LINKS = [
  ['pending', null],
  ['needs_review', null],
  ['matched_existing', null],
  ['approved_and_ingested', null],
  ['rejected', 'This page sells tickets for another city.'],
] as const;

export const loadCuratedLists: SampleStep = async (context) => {
  const owner = sampleMemberId('maya');
  await context.upsert('public_entities', [
    {
      id: CURATOR_ID,
      entity_type: 'organization',
      name: 'City Notes',
      city_name: 'New York City',
      claimed_by_user_id: owner,
      source_name: 'self_serve_curator_organization',
    },
    { id: EDITORS_ID, entity_type: 'organization', name: 'Oravine Editors', is_verified: true },
    {
      id: UNCLAIMED_ID,
      entity_type: 'organization',
      name: 'Harlem Listening Society',
      city_name: 'New York City',
    },
  ]);
  // Only two of the three curators get the role. The Harlem Listening Society has neither an owner
  // nor a role, and no list belongs to it.
  await context.upsert(
    'entity_roles',
    [CURATOR_ID, EDITORS_ID].map((id) => ({ public_entity_id: id, role: 'curator', is_primary: true })),
    { key: ['public_entity_id', 'role'] },
  );

  const listId = ({ title }: SampleList) => sampleId(`list:${title}`);
  // Turns days into milliseconds: an age of 2 gives a date 172,800,000 ms before now. The check
  // compares with null, so an age of 0 would mean published now and not a draft.
  const publishedAt = ({ age }: SampleList) =>
    age === null ? null : new Date(context.now.getTime() - age * 86_400_000).toISOString();
  // The covers keep the order of LISTS, because Promise.all returns results by position. The rows
  // below rely on that when they look up a cover by index.
  const covers = await Promise.all(LISTS.map(({ theme }, index) => coverUrl(context, theme, index)));
  await context.upsert(
    'curated_lists',
    LISTS.map((list, index) => ({
      id: listId(list),
      curator_entity_id: list.isByEditors ? EDITORS_ID : CURATOR_ID,
      title: list.title,
      description: list.description,
      city_key: list.cityKey,
      cover_image_url: covers[index] ?? null,
      published_at: publishedAt(list),
    })),
    // Don't change existing lists, because a person may have published the draft or withdrawn a list.
    { refresh: [], once: true },
  );

  // Chooses the contents once, so that the event items and the venue items of a list come from the
  // same selection. A draft is filled too, since only isOver excludes a list.
  const held = LISTS.filter(({ isOver }) => !isOver).map((list) => {
    // An event matches by its city key or by the fourth field of its district, which is how
    // "manhattan" and "brooklyn" find events inside a larger city. Events with an index below
    // ANY_HOUR_COUNT are skipped. The first six matches are kept in the order of SAMPLE_EVENTS, so
    // reordering the events changes the lists.
    const events = SAMPLE_EVENTS.filter(
      (event) =>
        event.index >= ANY_HOUR_COUNT &&
        [event.place.city.cityKey, event.place.district[3]].includes(list.cityKey) &&
        (list.holds?.(event) ?? true),
    ).slice(0, 6);
    // Venues come from the chosen events, not from all places in the city. Six events at three
    // places still give only the first two places.
    return { list, events, places: unique(events.map(({ place }) => place)).slice(0, 2) };
  });
  // Positions start at 0 and the note goes to that first event alone. A list without matches adds
  // no rows, so its note is not stored.
  await context.upsert(
    'curated_list_items',
    held.flatMap(({ list, events }) =>
      events.map((event, position) => ({
        list_id: listId(list),
        event_id: event.id,
        position,
        curator_note: position === 0 ? (list.note ?? null) : null,
      })),
    ),
    { key: ['list_id', 'event_id'], once: true },
  );
  await context.upsert(
    'curated_list_venue_items',
    held.flatMap(({ list, places }) =>
      places.map((place, position) => ({ list_id: listId(list), watch_place_id: place.id, position })),
    ),
    { key: ['list_id', 'watch_place_id'], once: true },
  );

  // The country falls back to "US" for any key not in the small table, which covers the boroughs
  // as well as New York. A list in another country needs its own entry there.
  await context.upsert(
    'curated_list_discovery_metadata',
    LISTS.filter(({ genres }) => genres.length > 0).map((list) => ({
      list_id: listId(list),
      publisher_type: list.isByEditors ? 'oravine' : 'community',
      editorial_status: 'approved',
      genre_tags: list.genres,
      vibe_tags: list.vibes,
      country_code: { guadalajara: 'MX', london: 'GB' }[list.cityKey] ?? 'US',
    })),
    { key: ['list_id'], once: true },
  );
  // All link submissions hang on the first list, so a new entry at the top of LISTS would move
  // them to that one.
  const [reviewed] = LISTS;
  if (!reviewed) return;
  // Only "matched_existing" resolves to an event. It has index 2, so it takes SAMPLE_EVENTS[42],
  // or null if there are not that many events.
  await context.upsert(
    'curator_event_link_submissions',
    LINKS.map(([status, feedback], index) => ({
      id: sampleId(`link:${status}`),
      list_id: listId(reviewed),
      source_url: `https://events.example.com/${status}`,
      normalized_url: `https://events.example.com/${status}`,
      status,
      public_feedback: feedback,
      resolved_event_id: status === 'matched_existing' ? (SAMPLE_EVENTS[index + 40]?.id ?? null) : null,
    })),
    { once: true },
  );
};
