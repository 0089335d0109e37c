import type { ArtworkTheme } from '@dev/artwork/drawArtwork';

interface VenueKind {
  venueType: string;
  category: string;
  theme: ArtworkTheme;
  /** Added to a name such as "Juniper". */
  suffixes: readonly [string, ...string[]];
  features: string[];
  ages: 'all_ages' | '18_plus' | '21_plus';
  space: 'indoor' | 'outdoor' | 'indoor_outdoor';
  genres: string[];
}

export const VENUE_KINDS = {
  hall: {
    venueType: 'music_venue',
    category: 'venue',
    theme: 'concert',
    suffixes: ['Hall', 'Ballroom', 'Music Hall'],
    features: ['live_music', 'wheelchair_accessible'],
    ages: 'all_ages',
    space: 'indoor',
    genres: ['indie', 'rock'],
  },
  club: {
    venueType: 'nightclub',
    category: 'nightclub',
    theme: 'club',
    suffixes: ['Club', 'Basement', 'Warehouse'],
    features: ['dj', 'late_night'],
    ages: '21_plus',
    space: 'indoor',
    genres: ['house', 'disco'],
  },
  sportsBar: {
    venueType: 'sports_bar',
    category: 'sports_bar',
    theme: 'sportsBar',
    suffixes: ['Sports Bar', 'Taproom', 'Tavern'],
    features: ['big_screens', 'sound_on', 'food'],
    ages: '21_plus',
    space: 'indoor',
    genres: [],
  },
  restaurant: {
    venueType: 'restaurant',
    category: 'restaurant',
    theme: 'food',
    suffixes: ['Kitchen', 'Cantina', 'Table'],
    features: ['food', 'outdoor_seating'],
    ages: 'all_ages',
    space: 'indoor_outdoor',
    genres: [],
  },
  rooftop: {
    venueType: 'bar',
    category: 'rooftop',
    theme: 'rooftop',
    suffixes: ['Rooftop', 'Terrace'],
    features: ['rooftop', 'outdoor_seating'],
    ages: '21_plus',
    space: 'indoor_outdoor',
    genres: ['salsa', 'latin'],
  },
  gallery: {
    venueType: 'event_space',
    category: 'gallery',
    theme: 'gallery',
    suffixes: ['Gallery', 'Studios'],
    features: ['wheelchair_accessible'],
    ages: 'all_ages',
    space: 'indoor',
    genres: [],
  },
  park: {
    venueType: 'park',
    category: 'park',
    theme: 'park',
    suffixes: ['Commons', 'Gardens', 'Green'],
    features: ['outdoor', 'family_friendly'],
    ages: 'all_ages',
    space: 'outdoor',
    genres: [],
  },
  lounge: {
    venueType: 'bar',
    category: 'bar',
    theme: 'bar',
    suffixes: ['Lounge', 'Social', 'Parlor'],
    features: ['cocktails', 'live_music'],
    ages: '21_plus',
    space: 'indoor',
    genres: ['jazz', 'soul'],
  },
  theatre: {
    venueType: 'theater',
    category: 'venue',
    theme: 'theatre',
    suffixes: ['Playhouse', 'Theater'],
    features: ['seated', 'wheelchair_accessible'],
    ages: 'all_ages',
    space: 'indoor',
    genres: [],
  },
  arena: {
    venueType: 'sports_venue',
    category: 'arena',
    theme: 'basketball',
    suffixes: ['Fieldhouse', 'Athletic Center'],
    features: ['family_friendly'],
    ages: 'all_ages',
    space: 'indoor',
    genres: [],
  },
} satisfies Record<string, VenueKind>;

export type VenueKindKey = keyof typeof VENUE_KINDS;

export const VENUE_NAMES = (
  'Juniper, Halcyon, Marigold, Foxglove, Meridian, Lantern, Copperline, Bluebird, Solstice, Ember, Palmetto, Larkspur, Driftwood, Aurora, ' +
  'Saffron, Wildflower, Kingfisher, Nightjar, Magnolia, Cobalt, Tamarind, Evergreen, Starling, Monarch, Alder, Jacaranda, Calliope, Ironwood, ' +
  'Primrose, Cinder, Sparrow, Hibiscus, Quarry, Zephyr, Clementine, Obsidian, Willow, Paloma, Sundial, Topaz, Mariposa'
).split(', ');
