import type { ArtworkTheme } from '@dev/artwork/drawArtwork';

import type { VenueKindKey } from './venueKinds';

export interface EventFormat {
  category: string;
  venue: VenueKindKey;
  theme: ArtworkTheme;
  /** The local hour at which it starts, and how many hours it lasts. */
  hours: readonly [start: number, length: number];
  /** Zero when it is free. */
  price: number;
  vibes: string[];
  /** `{artist}` and `{district}` are filled in. */
  titles: readonly string[];
  about: string;
}

export const EVENT_FORMATS: readonly [EventFormat, ...EventFormat[]] = [
  {
    category: 'music',
    venue: 'hall',
    theme: 'concert',
    hours: [20, 3],
    price: 32,
    vibes: ['live_music', 'high_energy'],
    titles: [
      '{artist} Live',
      '{artist}: The Afterglow Tour',
      '{artist} Album Release Show',
      '{artist} and Friends',
      'An Evening with {artist}',
    ],
    about:
      '{artist} brings the full band for a long set of new songs and old favorites. Doors open an hour early, and a local opener starts things off.',
  },
  {
    category: 'nightlife',
    venue: 'club',
    theme: 'club',
    hours: [22, 6],
    price: 25,
    vibes: ['dj', 'dancing', 'high_energy'],
    titles: [
      'Deep House with {artist}',
      'Reggaeton Till Sunrise with {artist}',
      'Disco Revival: {artist}',
      'Afrobeats Night in {district}',
      '{artist} All Night Long',
    ],
    about:
      'A proper sound system, a dark room and {artist} behind the decks until close. Bring ID and comfortable shoes.',
  },
  {
    category: 'food_drink',
    venue: 'restaurant',
    theme: 'food',
    hours: [18.5, 3],
    price: 48,
    vibes: ['foodie', 'social'],
    titles: [
      '{district} Supper Club',
      'Tacos and Mezcal in {district}',
      '{district} Ramen Pop-Up',
      'Wood-Fired Pizza Night in {district}',
      '{district} Chef’s Table',
    ],
    about:
      'Five courses at one long table, cooked in front of you. Come alone or with friends; vegetarians are well looked after.',
  },
  {
    category: 'watch_party',
    venue: 'sportsBar',
    theme: 'sportsBar',
    hours: [19, 3.5],
    price: 0,
    vibes: ['watch_party', 'sports_fan', 'social'],
    titles: [
      '{district} Soccer Watch Party',
      'Derby Watch Party in {district}',
      '{district} Cup Final Watch Party',
      'Big Screen Watch Party in {district}',
    ],
    about:
      'Every screen on the game and the sound all the way up. Tables go fast, so arrive before the start.',
  },
  {
    category: 'arts',
    venue: 'gallery',
    theme: 'gallery',
    hours: [18, 3],
    price: 0,
    vibes: ['creative', 'low_key'],
    titles: [
      '{district} Art Walk',
      'Opening Night: New Painters of {district}',
      '{district} Print Fair',
      'Open Studios in {district}',
      'Light and Color: {district} Group Show',
    ],
    about:
      'New work by artists who live within a few blocks. The artists will be there, and so will something cold to drink.',
  },
  {
    category: 'nightlife',
    venue: 'rooftop',
    theme: 'rooftop',
    hours: [17, 5],
    price: 15,
    vibes: ['rooftop', 'social', 'dj'],
    titles: [
      'Golden Hour with {artist}',
      '{district} Sunset Sessions',
      'Salsa Under the Stars in {district}',
      'Skyline Social with {artist}',
    ],
    about:
      'The best view in {district}, with music by {artist} as the lights come on. It moves under cover if the weather turns.',
  },
  {
    category: 'community',
    venue: 'park',
    theme: 'market',
    hours: [10, 6],
    price: 0,
    vibes: ['outdoors', 'family_friendly', 'market'],
    titles: [
      '{district} Makers Market',
      '{district} Farmers Market',
      'Vintage and Vinyl Fair in {district}',
      '{district} Block Party',
    ],
    about:
      'Dozens of neighborhood stalls, coffee, street food and a corner for kids. Dogs on a leash are welcome.',
  },
  {
    category: 'music',
    venue: 'lounge',
    theme: 'jazz',
    hours: [21, 3],
    price: 18,
    vibes: ['live_music', 'jazz', 'low_key'],
    titles: [
      'Late Jazz with {artist}',
      '{artist} Trio',
      'Bossa Nova by Candlelight: {artist}',
      '{district} Jam Session',
    ],
    about:
      'Two sets from {artist} in a small, warm room. The second opens up to anyone who brought an instrument.',
  },
  {
    category: 'fitness',
    venue: 'park',
    theme: 'park',
    hours: [8.5, 1.5],
    price: 0,
    vibes: ['outdoors', 'wellness', 'social'],
    titles: ['{district} Run Club', 'Morning Yoga in {district}', '{district} Social Bike Ride'],
    about: 'All levels, and nobody is left behind. We finish with coffee around the corner.',
  },
  {
    category: 'arts',
    venue: 'theatre',
    theme: 'theatre',
    hours: [19.5, 2],
    price: 22,
    vibes: ['comedy', 'date_night'],
    titles: [
      '{district} Stand-Up Showcase',
      'Improv After Dark in {district}',
      'True Stories of {district}',
      '{district} Poetry Slam',
    ],
    about:
      'Six performers, ten minutes each, and a host who keeps it moving. Sit in the front row at your own risk.',
  },
  {
    category: 'sports',
    venue: 'arena',
    theme: 'basketball',
    hours: [15, 3],
    price: 12,
    vibes: ['basketball', 'sports_fan'],
    titles: [
      '{district} Basketball Classic',
      'City League Basketball: {district} Finals',
      '{district} Three-on-Three Basketball',
    ],
    about:
      'The city’s best amateur teams play for a year of bragging rights, with a dunk contest at half-time.',
  },
  {
    category: 'food_drink',
    venue: 'lounge',
    theme: 'bar',
    hours: [19, 2.5],
    price: 35,
    vibes: ['cocktails', 'date_night', 'social'],
    titles: [
      '{district} Cocktail Workshop',
      'Natural Wine Night in {district}',
      '{district} Guest Bartender Takeover',
    ],
    about:
      'Taste four pours with the people who made them, and leave with the recipes. Zero-proof versions of everything.',
  },
  {
    category: 'festival',
    venue: 'park',
    theme: 'festival',
    hours: [14, 9],
    price: 45,
    vibes: ['festival', 'live_music', 'outdoors'],
    titles: [
      '{district} Lights Festival',
      'Sounds of {district} Festival',
      '{district} Street Food Festival',
    ],
    about: 'Two stages, a row of food trucks and fireworks to finish. {artist} closes the main stage.',
  },
  {
    category: 'soccer',
    venue: 'park',
    theme: 'soccer',
    hours: [11, 2],
    price: 0,
    vibes: ['soccer', 'outdoors'],
    titles: ['{district} Pickup Soccer', '{district} Five-a-Side Soccer Cup'],
    about: 'Mixed teams, picked on the day. Bring a light shirt and a dark one.',
  },
  {
    category: 'fan_zone',
    venue: 'park',
    theme: 'fanZone',
    hours: [13, 7],
    price: 0,
    vibes: ['fan_zone', 'sports_fan', 'family_friendly'],
    titles: ['{district} Fan Zone', 'Derby Day on the Big Screen in {district}'],
    about: 'A giant screen, drums and flags from every corner of the city. Bring a blanket.',
  },
  {
    category: 'community',
    venue: 'gallery',
    theme: 'city',
    hours: [18, 2.5],
    price: 0,
    vibes: ['networking', 'social'],
    titles: [
      '{district} Language Exchange',
      'Founders and Makers of {district}',
      'New in Town: {district} Mixer',
      '{district} Board Game Night',
    ],
    about: 'Most people come on their own. Grab a name tag and a host will introduce you around.',
  },
  {
    category: 'family',
    venue: 'theatre',
    theme: 'park',
    hours: [11, 1.5],
    price: 8,
    vibes: ['family_friendly', 'creative'],
    titles: ['{district} Puppet Matinee', 'Little Explorers of {district}'],
    about: 'Made for ages three to nine, with a craft table afterwards. There is room to park strollers.',
  },
];

export const BEACH_FORMAT: EventFormat = {
  category: 'nightlife',
  venue: 'rooftop',
  theme: 'beach',
  hours: [13, 6],
  price: 20,
  vibes: ['day_party', 'outdoors', 'dj'],
  titles: ['Tropical Day Party with {artist}', 'Poolside with {artist}', '{district} Beach Club Social'],
  about: 'Cold drinks, warm sand and {artist} playing until the sun goes down.',
};
