import type { TablesInsert } from '@/core/backend/database.generated';
import type { ArtworkTheme } from '@dev/artwork/drawArtwork';
import { sampleId, sampleMemberId } from '../runner/sampleIds';
import type { VenueKindKey } from './venueKinds';

export interface SpecialEvent {
  venue: VenueKindKey;
  theme: ArtworkTheme;
  daysAhead: number;
  hours: readonly [start: number, length: number];
  cityKey?: string;
  guests?: string[];
  row: TablesInsert<'watch_events'>;
}

const hostedBy = (handle: string) => ({ created_by: sampleMemberId(handle), source: 'user_created' });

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

/** One event for each state that the ordinary programme lacks. They are in New York unless they say otherwise. */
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
      description: 'Called off for the weather. We will be back.',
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
    daysAhead: 9,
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
  earlySlot: comedySlot(18),
  middleSlot: comedySlot(20),
  lateSlot: comedySlot(22),
} satisfies Record<string, SpecialEvent>;

export const specialEventId = (name: string) => sampleId(`event:${name}`);
