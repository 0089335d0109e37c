/*
 * Turns the sample programme and the special events into stored event rows, credits and guests.
 * loadEvents builds all rows, stores them and then adds the credits that refer to them. loadGuests
 * works out who attends and checks some guests in, reading the stored events for their end times,
 * so it has to run after loadEvents. Random choices come from dice seeded with event ids, which
 * ties them to the event and not to the order of loading.
 */
import { createDice } from '@dev/artwork/canvas';
import type { ArtworkTheme } from '@dev/artwork/drawArtwork';

import type { TablesInsert } from '@/core/backend/database.generated';
import { MINUTE_MS } from '@/core/time/durations';

import { SAMPLE_HANDLES } from './runner/sampleAccounts';
import type { SampleContext, SampleStep } from './runner/sampleContext';
import { sampleMemberId } from './runner/sampleIds';
import { type EventRow, storeEvents } from './runner/storeEvents';
import { SAMPLE_MEMBERS } from './world/cast';
import { isLiveAtStart, localSpan, programmeSpan } from './world/eventTimes';
import { bandUrl, coverUrl } from './world/pictures';
import {
  cycle,
  entityId,
  findPlace,
  organizerId,
  placeColumns,
  SAMPLE_EVENTS,
  type SampleEvent,
  toKey,
} from './world/sampleWorld';
import { SPECIAL_EVENTS, type SpecialEvent, specialEventId } from './world/specialEvents';

/**
 * Entries are handed out in turn by event index. Doorlist appears twice, so it supplies two of
 * every five ticketed events.
 */
const TICKET_SOURCES = [
  { source: 'eventbrite', source_name: 'Eventbrite' },
  { source: 'venue', source_name: 'Doorlist' },
  { source: 'ticketmaster', source_name: 'Ticketmaster Discovery API' },
  { source: 'venue', source_name: 'Doorlist' },
  { source: 'seatgeek', source_name: 'SeatGeek' },
];
const FREE_SOURCES = [
  { source: 'city_calendar', source_name: 'Around Town Weekly' },
  { source: 'venue', source_name: 'Doorlist' },
];

const pictureUrl = (context: SampleContext, theme: ArtworkTheme, variant: number) =>
  theme === 'concert' ? bandUrl(context, variant) : coverUrl(context, theme, variant);

/**
 * All rolls for an event come from one dice, so their order matters: a new roll in the middle
 * changes the values after it. Each event has its own dice, which is why the rows can be built at
 * the same time without affecting each other. A ticket adds 0 to 3 steps of $5 to the base price,
 * so a price of 20 with a roll of 2 becomes $30.
 */
async function programmeRow(context: SampleContext, event: SampleEvent): Promise<EventRow> {
  const { id, index, title, about, theme, format, place, organizer } = event;
  const dice = createDice(id);
  const isTicketed = format.price > 0;
  const isVerified = dice.chance(0.25);
  return {
    id,
    title,
    description: about,
    ...placeColumns(place),
    ...programmeSpan(context.now, event),
    ...cycle(isTicketed ? TICKET_SOURCES : FREE_SOURCES, index),
    event_category: format.category,
    vibe_tags: format.vibes,
    feature_tags: isTicketed ? [] : ['free'],
    organizer_id: organizerId(organizer),
    organizer_name: organizer,
    ticket_required: isTicketed,
    ticket_price_text: isTicketed ? `$${format.price + dice.count(0, 3) * 5}` : 'Free',
    ticket_url: isTicketed ? `https://tickets.example.com/${toKey(title)}-${id.slice(0, 8)}` : null,
    image_url: await pictureUrl(context, theme, dice.count(0, 99)),
    verification_status: isVerified ? 'venue_verified' : 'unverified',
    trust_badge: isVerified ? 'venue_verified' : null,
    trust_score: Number(dice.between(0.55, 0.95).toFixed(2)),
    local_pick: dice.chance(0.1),
  };
}

/**
 * The event's own row is spread after the place, times and picture and can replace any of them.
 * The id comes last, so nothing in the row can override it and other steps can find the event
 * through specialEventId. Without a cityKey, the venue is looked up in New York.
 */
async function specialRow(context: SampleContext, name: string, event: SpecialEvent): Promise<EventRow> {
  const place = findPlace(event.cityKey ?? 'nyc-new-jersey', event.venue);
  return {
    ...placeColumns(place),
    ...localSpan(context.now, place.city.timeZone, event.daysAhead, event.hours),
    image_url: await coverUrl(context, event.theme, event.row.title.length),
    ...event.row,
    id: specialEventId(name),
  };
}

/**
 * Gives every event an organizer credit, and an artist credit only when it has an artist.
 */
function credits({ id, artist, organizer }: SampleEvent): TablesInsert<'event_entities'>[] {
  return [
    { event_id: id, public_entity_id: entityId(organizer), role: 'organizer' },
    ...(artist
      ? [{ event_id: id, public_entity_id: entityId(artist), role: 'artist', billing_order: 1 }]
      : []),
  ];
}

function answers(event: SampleEvent, now: Date) {
  const dice = createDice(`guests:${event.id}`);
  // Rolled once per event, so some events are busier than others. The first 30 have a chance of
  // 0.11 to 0.715 per local member, the rest 0.032 to 0.208. Members from other cities get a
  // fourteenth of that.
  const appeal = (event.index < 30 ? 0.55 : 0.16) * dice.between(0.2, 1.3);
  return SAMPLE_MEMBERS.filter(({ cityKey, handle }) => {
    const isHome = cityKey === event.place.city.cityKey;
    // Developers can sign in with these accounts, so give each only as many plans as a real member could have.
    const isAccount = SAMPLE_HANDLES.some((account) => account === handle);
    // An account gets a quarter of the usual chance, and none outside its own city. At the highest
    // appeal of 0.715 that is about 0.18.
    if (isAccount) return isHome && dice.chance(appeal / 4);
    return dice.chance(isHome ? appeal : appeal / 14);
  }).map(({ handle, cityKey }, position) => ({
    event_id: event.id,
    user_id: sampleMemberId(handle),
    status: dice.chance(0.8) ? 'going' : 'maybe',
    // Profiles show only public plans. Make a plan public only in the member's own city, so that nobody appears to be
    // in two cities at the same time.
    visibility: cityKey === event.place.city.cityKey && position % 2 === 0 ? 'public' : 'event_only',
    created_at: new Date(now.getTime() - dice.count(5, 3000) * MINUTE_MS).toISOString(),
  }));
}

/**
 * Stores the random answers and the fixed guests of the special events, then checks guests in. The
 * check-in query selects from the stored answers, so both upserts must finish first. Its hash
 * depends only on the event and the member, so a repeated run picks the same people. The remainder
 * lies between -2 and 2, and dropping 0 leaves out about a third.
 */
export const loadGuests: SampleStep = async (context) => {
  const specialGuests = Object.entries<SpecialEvent>(SPECIAL_EVENTS).flatMap(([name, { guests = [] }]) =>
    guests.map((handle) => ({
      event_id: specialEventId(name),
      user_id: sampleMemberId(handle),
      status: 'going',
    })),
  );
  const rsvps = SAMPLE_EVENTS.flatMap((event) => answers(event, context.now));
  // The annotation keeps the exact column names. Without it, TypeScript would widen the array to
  // string[].
  const key: ['event_id', 'user_id'] = ['event_id', 'user_id'];
  await context.upsert('event_rsvps', rsvps, { key, once: true });
  await context.upsert('event_rsvps', specialGuests, { key, once: true });

  // Check in two thirds of the guests of events that are taking place now.
  await context.sql(
    `insert into public.event_checkins (event_id, user_id, checked_in_at, expires_at)
     select event.id, rsvp.user_id, $1, event.ends_at
     from public.event_rsvps rsvp join public.watch_events event on event.id = rsvp.event_id
     where event.id = any($2) and rsvp.user_id = any($3) and rsvp.status = 'going'
       and abs(hashtext(concat(event.id, rsvp.user_id)) % 3) > 0
     on conflict (event_id, user_id) do update
     set checked_in_at = excluded.checked_in_at, expires_at = excluded.expires_at`,
    [
      context.now,
      SAMPLE_EVENTS.filter(isLiveAtStart).map(({ id }) => id),
      SAMPLE_MEMBERS.map(({ handle }) => sampleMemberId(handle)),
    ],
  );
};

export const loadEvents: SampleStep = async (context) => {
  const programme = await Promise.all(SAMPLE_EVENTS.map((event) => programmeRow(context, event)));
  const specials = await Promise.all(
    Object.entries(SPECIAL_EVENTS).map(([name, event]) => specialRow(context, name, event)),
  );
  // The events must exist before their credits are stored, because each credit row carries an
  // event id.
  await storeEvents(context, [...programme, ...specials]);

  await context.upsert('event_entities', SAMPLE_EVENTS.flatMap(credits), {
    key: ['event_id', 'public_entity_id', 'role'],
  });
};
