/*
 * Describes hand-written events for cases that need exact values, such as a full guest list, a
 * past show or a game with its own watch party. An entry keeps its venue kind, day, hours and
 * guests beside a row of watch_events columns. The rows hold no time or place, so these have to
 * come from the other fields. The satisfies check tests the entries against SpecialEvent but keeps
 * their exact keys, so a misspelt name fails type checking. footballParty refers to footballGame
 * by that row's source and espnId, joined with a colon, so the two must change together.
 */
import type { ArtworkTheme } from '@dev/artwork/drawArtwork';

import type { TablesInsert } from '@/core/backend/database.generated';

import { sampleId, sampleMemberId } from '../runner/sampleIds';
import type { VenueKindKey } from './venueKinds';

export interface SpecialEvent {
  venue: VenueKindKey;
  theme: ArtworkTheme;
  /**
   * Zero is the day the festival starts, and a negative number lies in the past, as for the show
   * six days ago.
   */
  daysAhead: number;
  /**
   * The length is in hours and may run past midnight or over several days. The festival's [14, 57]
   * ends at 14 + 57 = 71, which is 23:00 on the third day.
   */
  hours: readonly [start: number, length: number];
  cityKey?: string;
  /**
   * Member handles, in the same form as hostedBy takes them. The full event has four guests for a
   * listed_capacity of 4, so change both together or it is no longer full.
   */
  guests?: string[];
  /**
   * Column values for the insert. Rows without hostedBy name no creator, even where the event has
   * guests.
   */
  row: TablesInsert<'watch_events'>;
}

/**
 * Sets the creator and the source together, so that a row cannot get one without the other. It is
 * spread first in the rows, which lets a later column override it.
 */
const hostedBy = (handle: string) => ({ created_by: sampleMemberId(handle), source: 'user_created' });

/**
 * The three slots differ only in their start, so they share title, venue and day. At 1.5 hours
 * each, the shows at 18, 20 and 22 end at 19:30, 21:30 and 23:30, half an hour before the next
 * one. A longer show would need wider gaps.
 */
const comedySlot = (hour: number): SpecialEvent => ({
  venue: 'theatre',
  theme: 'theatre',
  daysAhead: 2,
  hours: [hour, 1.5],
  row: {
    title: 'The Late Laugh Hour',
    event_category: 'arts',
    description: 'The same sharp line-up, three times a night. Pick the slot that suits you.',
    ticket_required: true,
    ticket_price_text: '$20',
  },
});

/** Special cases, such as a private event and a cancelled one. They take place in New York, unless `cityKey` is set. */
export const SPECIAL_EVENTS = {
  private: {
    venue: 'restaurant',
    theme: 'food',
    daysAhead: 3,
    hours: [19, 4],
    guests: ['jonah', 'priya', 'theo'],
    row: {
      ...hostedBy('maya'),
      title: 'Maya’s Birthday Dinner',
      event_category: 'food_drink',
      visibility: 'private',
      description: 'No gifts, just bring your appetite.',
    },
  },
  unlisted: {
    venue: 'rooftop',
    theme: 'rooftop',
    daysAhead: 5,
    hours: [20, 4],
    guests: ['imani', 'lucas'],
    row: {
      ...hostedBy('maya'),
      title: 'Secret Rooftop Listening Party',
      event_category: 'music',
      visibility: 'event_only',
      description: 'One album, start to finish, on a very good pair of speakers.',
    },
  },
  approval: {
    venue: 'restaurant',
    theme: 'food',
    daysAhead: 4,
    hours: [19, 3],
    guests: ['hana', 'marcus', 'noor'],
    row: {
      ...hostedBy('maya'),
      title: 'Dumpling Folding Club',
      event_category: 'food_drink',
      guest_approval_required: true,
      plus_ones_allowed: true,
      listed_capacity: 12,
      description: 'We fold, we steam, we eat. Tell us who you are bringing.',
    },
  },
  full: {
    venue: 'lounge',
    theme: 'jazz',
    daysAhead: 2,
    hours: [20, 2],
    guests: ['elena', 'andre', 'sasha', 'kofi'],
    row: {
      ...hostedBy('jonah'),
      title: 'Four Seats by the Piano',
      event_category: 'music',
      listed_capacity: 4,
      description: 'The smallest concert in town.',
    },
  },
  cancelled: {
    venue: 'park',
    theme: 'park',
    daysAhead: 6,
    hours: [19, 3],
    guests: ['maya', 'wren'],
    row: {
      ...hostedBy('priya'),
      title: 'Movies on the Lawn',
      event_category: 'community',
      status: 'cancelled',
      description: 'The projector gave up, so we call this one off. We will be back with a new one.',
    },
  },
  past: {
    venue: 'hall',
    theme: 'concert',
    daysAhead: -6,
    hours: [20, 3],
    guests: ['maya', 'jonah', 'yuna'],
    row: {
      title: 'Odessa Gray: Homecoming Show',
      event_category: 'music',
      description: 'The last night of the tour, back where it began.',
    },
  },
  festival: {
    venue: 'park',
    theme: 'festival',
    daysAhead: 0,
    hours: [14, 57],
    cityKey: 'miami',
    guests: ['diego', 'camila', 'mateo', 'maya', 'chloe', 'nico'],
    row: {
      title: 'Marea Alta Festival',
      event_category: 'festival',
      is_festival_hub: true,
      discovery_entity_kind: 'festival',
      ticket_required: true,
      ticket_price_text: '$149',
      ticket_url: 'https://tickets.example.com/marea-alta',
      description: 'Three days and three stages of Latin, electronic and everything between.',
    },
  },
  showcase: {
    venue: 'rooftop',
    theme: 'club',
    daysAhead: 2,
    hours: [21, 5],
    guests: ['jonah', 'priya', 'imani', 'lucas', 'hana', 'theo', 'noor'],
    row: {
      ...hostedBy('maya'),
      title: 'Mirrorball Social',
      event_category: 'nightlife',
      vibe_tags: ['disco', 'rooftop'],
      ticket_url: 'https://tickets.example.com/mirrorball-social',
      description:
        'Our monthly disco climbs to the roof. Three selectors play only vinyl, from slow-burning soul at the start to Italo and house after midnight. There is a free dance lesson in the first hour, a quiet corner for catching up, and a heated tent in case the weather turns. Come as you are, leave covered in glitter.',
      source_payload: {
        presentation: { themeId: 'disco', effectId: 'none', themeVersion: 1, explicitTheme: true },
        titleStyleId: 'fancy',
        eventCost: '$15 at the door',
        dressCode: 'Anything that sparkles',
        playlist: 'https://music.example.com/mirrorball',
        coHostPeople: [{ userId: sampleMemberId('jonah'), displayName: 'Jonah' }],
        admission_rules_confirmed: true,
        minimum_age: 21,
      },
    },
  },
  footballGame: {
    venue: 'arena',
    theme: 'football',
    daysAhead: 3,
    hours: [13, 3.5],
    row: {
      title: 'Dallas at New York',
      event_category: 'sports',
      source_name: 'ESPN NFL',
      source_payload: { league: 'NFL', source: 'espn_nfl', espnId: '401' },
    },
  },
  footballParty: {
    venue: 'lounge',
    theme: 'footballParty',
    daysAhead: 3,
    hours: [12, 5],
    guests: ['marcus', 'andre'],
    row: {
      title: 'Big Screen Football Brunch',
      event_category: 'watch_party',
      description: 'Dallas at New York on every screen, with the sound on.',
      source_payload: { linked_game_source_event_id: 'espn_nfl:401' },
    },
  },
  earlySlot: comedySlot(18),
  middleSlot: comedySlot(20),
  lateSlot: comedySlot(22),
} satisfies Record<string, SpecialEvent>;

/**
 * Takes a key of SPECIAL_EVENTS. Invented events use "event:", the city key and an index, so a
 * name without a colon cannot produce the same input as one of them.
 */
export const specialEventId = (name: string) => sampleId(`event:${name}`);
