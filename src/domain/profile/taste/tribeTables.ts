/**
 * Holds the fixed data behind the tribe catalog: the groups with their tribes, the exceptions to
 * the groups' discovery buckets, and the supporter tribes with their team codes. The list of group
 * ids is the source of the group type and also the order in which groups are listed.
 * `tribeCatalog.ts` flattens the groups and the supporter tribes into one catalog, so an id must
 * be unique across both tables; a lookup returns the first match.
 */
export const TRIBE_GROUP_IDS = ['nightlife', 'music', 'food_drink', 'sports', 'culture', 'social'] as const;
/**
 * Derived from the list, so a new group id makes the compiler ask for its entry in `TRIBE_GROUPS`.
 */
export type TribeGroupId = (typeof TRIBE_GROUP_IDS)[number];

// prettier-ignore
export type TribeDiscoveryBucket =
  | 'bars_pubs' | 'sports_bar' | 'food' | 'venue' | 'fan_zone' | 'nightlife' | 'music' | 'community' | 'team' | 'other';

type TribeGroupDefinition = {
  title: string;
  /**
   * Copied into `category` of each profile tribe in the group, and later turned back into a group
   * by `GROUP_BY_CATEGORY`. A value without an entry there would move the group's tribes to
   * `social`, which is what the social group's own `other` relies on.
   */
  profileCategory: string;
  /**
   * Applies to each tribe of the group that has no entry in `TRIBE_BUCKET_OVERRIDES`.
   */
  buckets: readonly TribeDiscoveryBucket[];
  /** The names of the tribes, by id. */
  tribes: Record<string, string>;
};

/**
 * Tribes are listed in the order written here, because the catalog reads them with
 * `Object.entries` and filtering keeps that order. Write a new id as `tribe-` followed by
 * lower-case words joined with dashes, since `findCatalogTribe` brings stored ids into that form
 * before it looks them up. With another form, the tribe could not be found through that function.
 */
export const TRIBE_GROUPS: Record<TribeGroupId, TribeGroupDefinition> = {
  nightlife: {
    title: 'Nightlife',
    profileCategory: 'nightlife',
    buckets: ['nightlife', 'bars_pubs'],
    tribes: {
      'tribe-rooftop-regulars': 'Rooftop Regulars',
      'tribe-night-owls': 'Night Owls',
      'tribe-cocktail-crew': 'Cocktail Crew',
      'tribe-dive-bar-locals': 'Dive Bar Locals',
      'tribe-warehouse-ravers': 'Warehouse Ravers',
      'tribe-karaoke-squad': 'Karaoke Squad',
      'tribe-day-party-people': 'Day Party People',
      'tribe-queer-nights': 'Queer Nights',
    },
  },
  music: {
    title: 'Music',
    profileCategory: 'music',
    buckets: ['music', 'venue'],
    tribes: {
      'tribe-house-heads': 'House Heads',
      'tribe-reggaeton-lovers': 'Reggaeton Lovers',
      'tribe-hip-hop-heads': 'Hip-Hop Heads',
      'tribe-indie-kids': 'Indie Kids',
      'tribe-jazz-cats': 'Jazz Cats',
      'tribe-afrobeats-fam': 'Afrobeats Fam',
      'tribe-salsa-lovers': 'Salsa Lovers',
      'tribe-festival-goers': 'Festival Goers',
    },
  },
  food_drink: {
    title: 'Food & Drink',
    profileCategory: 'food_drink',
    buckets: ['food'],
    tribes: {
      'tribe-brunch-club': 'Brunch Club',
      'tribe-taco-hunters': 'Taco Hunters',
      'tribe-coffee-people': 'Coffee People',
      'tribe-craft-beer-crew': 'Craft Beer Crew',
      'tribe-wine-lovers': 'Wine Lovers',
      'tribe-street-food-scouts': 'Street Food Scouts',
      'tribe-plant-based': 'Plant-Based Eaters',
      'tribe-supper-club': 'Supper Club',
    },
  },
  sports: {
    title: 'Sports',
    profileCategory: 'sports',
    buckets: ['sports_bar', 'fan_zone', 'team'],
    tribes: {
      'tribe-fan-watch-party': 'Watch Party Crew',
      'tribe-fan-football-pub': 'Football Pub Regulars',
      'tribe-hoops-fans': 'Hoops Fans',
      'tribe-tailgaters': 'Tailgaters',
      'tribe-ballpark-regulars': 'Ballpark Regulars',
      'tribe-hockey-faithful': 'Hockey Faithful',
      'tribe-fight-night': 'Fight Night Crew',
      'tribe-race-day': 'Race Day Fans',
    },
  },
  culture: {
    title: 'Culture',
    profileCategory: 'arts_culture',
    buckets: ['venue', 'community'],
    tribes: {
      'tribe-gallery-hoppers': 'Gallery Hoppers',
      'tribe-film-buffs': 'Film Buffs',
      'tribe-comedy-crowd': 'Comedy Crowd',
      'tribe-theater-lovers': 'Theater Lovers',
      'tribe-book-club': 'Book Club',
      'tribe-street-art': 'Street Art Spotters',
      'tribe-vintage-hunters': 'Vintage Hunters',
      'tribe-photo-walkers': 'Photo Walkers',
    },
  },
  social: {
    title: 'Social',
    profileCategory: 'other',
    buckets: ['community'],
    tribes: {
      'tribe-new-in-town': 'New in Town',
      'tribe-run-club': 'Run Club',
      'tribe-yoga-circle': 'Yoga Circle',
      'tribe-trivia-team': 'Trivia Team',
      'tribe-game-night': 'Game Night',
      'tribe-language-exchange': 'Language Exchange',
      'tribe-founders-makers': 'Founders & Makers',
      'tribe-volunteers': 'Volunteers',
    },
  },
};

/**
 * An entry replaces the group's buckets and does not add to them, so buckets that should stay are
 * repeated. `tribe-craft-beer-crew` repeats `food` and gains `bars_pubs`, while
 * `tribe-dive-bar-locals` leaves out the group's `nightlife`. Entries are read only for ids found
 * in the catalog.
 */
export const TRIBE_BUCKET_OVERRIDES: Record<string, readonly TribeDiscoveryBucket[]> = {
  'tribe-dive-bar-locals': ['bars_pubs'],
  'tribe-warehouse-ravers': ['nightlife', 'music'],
  'tribe-reggaeton-lovers': ['music', 'nightlife'],
  'tribe-craft-beer-crew': ['food', 'bars_pubs'],
  'tribe-fan-football-pub': ['sports_bar', 'bars_pubs', 'team'],
  'tribe-trivia-team': ['community', 'bars_pubs'],
};

/** Supporters' tribes, suggested by team code. Tribes of New York City have "-nyc" in their id. */
type SupporterTribe = { id: string; name: string; national?: string; club?: string };

/**
 * Codes are compared exactly, including case, so `MX` matches and `mx` does not. When several
 * tribes share a code, they are suggested in table order: `tribe-mexico-supporters` comes before
 * `tribe-mexico-nyc`. The New York rule is applied only to tribes found by `national`. All of
 * these enter the catalog with the category `sports`, which gives them the buckets of the sports
 * group.
 */
export const SUPPORTER_TRIBES: readonly SupporterTribe[] = [
  { id: 'tribe-usa-supporters', name: 'USA Supporters', national: 'US' },
  { id: 'tribe-mexico-supporters', name: 'Mexico Supporters', national: 'MX' },
  { id: 'tribe-mexico-nyc', name: 'Mexico Fans NYC', national: 'MX' },
  { id: 'tribe-canada-supporters', name: 'Canada Supporters', national: 'CA' },
  { id: 'tribe-brazil-supporters', name: 'Brazil Supporters', national: 'BR' },
  { id: 'tribe-brazil-nyc', name: 'Brazil Fans NYC', national: 'BR' },
  { id: 'tribe-argentina-supporters', name: 'Argentina Supporters', national: 'AR' },
  { id: 'tribe-argentina-nyc', name: 'Argentina Fans NYC', national: 'AR' },
  { id: 'tribe-colombia-supporters', name: 'Colombia Supporters', national: 'CO' },
  { id: 'tribe-colombia-nyc', name: 'Colombia Fans NYC', national: 'CO' },
  { id: 'tribe-spain-supporters', name: 'Spain Supporters', national: 'ES' },
  { id: 'tribe-england-supporters', name: 'England Supporters', national: 'GB-ENG' },
  { id: 'tribe-france-supporters', name: 'France Supporters', national: 'FR' },
  { id: 'tribe-portugal-supporters', name: 'Portugal Supporters', national: 'PT' },
  { id: 'tribe-germany-supporters', name: 'Germany Supporters', national: 'DE' },
  { id: 'tribe-barcelona-supporters', name: 'Barcelona Supporters', club: 'barcelona' },
  { id: 'tribe-real-madrid-supporters', name: 'Real Madrid Supporters', club: 'real-madrid' },
  { id: 'tribe-arsenal-supporters', name: 'Arsenal Supporters', club: 'arsenal' },
  { id: 'tribe-liverpool-supporters', name: 'Liverpool Supporters', club: 'liverpool' },
  { id: 'tribe-inter-miami-supporters', name: 'Inter Miami Supporters', club: 'inter-miami' },
  { id: 'tribe-club-america-supporters', name: 'Club América Supporters', club: 'club-america' },
];
