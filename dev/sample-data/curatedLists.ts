import type { SampleStep } from './runner/sampleContext';
import { sampleId, sampleMemberId } from './runner/sampleIds';
import { coverUrl } from './world/pictures';
import { SAMPLE_EVENTS, SAMPLE_PLACES } from './world/sampleWorld';

const CURATOR_ID = sampleId('curator:city-notes');
const EDITORS_ID = sampleId('curator:oravine-editors');
const UNCLAIMED_ID = sampleId('curator:unclaimed');

type SampleList = {
  title: string;
  cityKey: string;
  description: string;
  isByEditors?: boolean;
  genres: string[];
  vibes: string[];
  /** Days since it was published. Null for a draft. */
  age: number | null;
  /** Everything on it is over. */
  isOver?: boolean;
};

const LISTS: readonly SampleList[] = [
  {
    title: 'Late-night jazz',
    cityKey: 'nyc-new-jersey',
    description: 'Small rooms where the second set is the better one, from Harlem down to the Village.',
    genres: ['music', 'nightlife'],
    vibes: ['live-music', 'low-key'],
    age: 2,
  },
  {
    title: 'First date, no small talk',
    cityKey: 'nyc-new-jersey',
    description: 'Things to do with your hands while you find out whether you like each other.',
    isByEditors: true,
    genres: ['community', 'food'],
    vibes: ['date-night'],
    age: 4,
  },
  {
    title: 'Free and outside',
    cityKey: 'nyc-new-jersey',
    description: 'Parks, piers and rooftops that ask for nothing but a jacket and a little curiosity.',
    isByEditors: true,
    genres: ['community', 'family'],
    vibes: ['hidden-gems', 'family-friendly'],
    age: 6,
  },
  {
    title: 'Loud rooms',
    cityKey: 'nyc-new-jersey',
    description: 'Sound systems worth the subway ride, for people who came to dance and not to talk.',
    genres: ['music', 'nightlife'],
    vibes: ['high-energy'],
    age: 9,
  },
  {
    title: 'Sunday table',
    cityKey: 'nyc-new-jersey',
    description: 'Long lunches, markets and supper clubs for the day when nobody should hurry.',
    genres: ['food'],
    vibes: ['low-key'],
    age: 12,
  },
  {
    title: 'Match day without a ticket',
    cityKey: 'nyc-new-jersey',
    description: 'Bars and squares where you will know the score from the noise alone.',
    isByEditors: true,
    genres: ['sports'],
    vibes: ['high-energy'],
    age: 15,
  },
  {
    title: 'Manhattan on foot',
    cityKey: 'manhattan',
    description: 'One evening without a train: three rooms that lie within twenty minutes of each other.',
    genres: ['community'],
    vibes: ['hidden-gems'],
    age: 7,
  },
  {
    title: 'Brooklyn after work',
    cityKey: 'brooklyn',
    description: 'Two stops from the bridge, and home before midnight: what is on between six and eleven.',
    genres: ['community'],
    vibes: ['low-key'],
    age: 3,
  },
  {
    title: 'Guadalajara de noche',
    cityKey: 'guadalajara',
    description: 'Terrazas, mariachi sin postal y los foros donde toca la gente de aquí cada semana.',
    genres: ['music'],
    vibes: ['live-music'],
    age: 5,
  },
  {
    title: 'London, one evening',
    cityKey: 'london',
    description: 'If you only have one night between a train and a plane, start here and walk slowly.',
    isByEditors: true,
    genres: ['community'],
    vibes: ['hidden-gems'],
    age: 8,
  },
  {
    title: 'Spring plans',
    cityKey: 'nyc-new-jersey',
    description: 'Ideas that still need a second look.',
    genres: [],
    vibes: [],
    age: null,
  },
  {
    title: 'Last month in short',
    cityKey: 'nyc-new-jersey',
    description: 'What we loved in November, kept for the record.',
    genres: [],
    vibes: [],
    age: 40,
    isOver: true,
  },
];

const LINKS = [
  ['pending', null],
  ['needs_review', null],
  ['matched_existing', null],
  ['approved_and_ingested', null],
  ['rejected', 'This page sells tickets for another city.'],
] as const;

/** Guides of both publishers in several cities. Maya curates some of them, and an organization waits to be claimed. */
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
  await context.upsert(
    'entity_roles',
    [CURATOR_ID, EDITORS_ID].map((id) => ({ public_entity_id: id, role: 'curator', is_primary: true })),
    { key: ['public_entity_id', 'role'] },
  );

  const listId = ({ title }: SampleList) => sampleId(`list:${title}`);
  const publishedAt = ({ age }: SampleList) =>
    age === null ? null : new Date(context.now.getTime() - age * 86_400_000).toISOString();
  const covers = await Promise.all(LISTS.map((_, index) => coverUrl(context, 'rooftop', index)));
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
    // A person may have published the draft, or taken a list back.
    { refresh: [], once: true },
  );

  const cityOf = (cityKey: string) =>
    ['brooklyn', 'manhattan'].includes(cityKey) ? 'nyc-new-jersey' : cityKey;
  const held = LISTS.filter(({ isOver }) => !isOver).map((list, index) => {
    const events = SAMPLE_EVENTS.filter(({ place }) => place.city.cityKey === cityOf(list.cityKey));
    const places = SAMPLE_PLACES.filter(({ city }) => city.cityKey === cityOf(list.cityKey));
    const firstEvent = (index * 5 + 10) % (events.length - 6);
    const firstPlace = index % (places.length - 2);
    return {
      list,
      events: events.slice(firstEvent, firstEvent + 6),
      places: places.slice(firstPlace, firstPlace + 2),
    };
  });
  await context.upsert(
    'curated_list_items',
    held.flatMap(({ list, events }) =>
      events.map((event, position) => ({
        list_id: listId(list),
        event_id: event.id,
        position,
        curator_note: position === 0 ? 'Come early: the good seats go first.' : null,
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
  const [reviewed] = LISTS;
  if (!reviewed) return;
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
