/*
 * Supplies four formats for watching or playing sport, which inventEvents in sampleWorld.ts
 * combines with a place, an organizer and one of the texts. None of them has artists or localAct,
 * so nobody is booked and the event's artist stays undefined. The {artist} placeholder would still
 * be filled, with the district's name followed by the word "undefined". Texts here must therefore
 * keep to {district} and {venue}.
 */
import type { EventFormat } from './eventFormat';

/**
 * The only organizer is used for each event, whatever the round. The texts still rotate from the
 * city's position: for the second city, round 0 gives the derby (0 + 1 = 1) and round 3 gives the
 * soccer party (3 + 1 = 4, which wraps to 0). A title that begins with {district} gets no article,
 * but "Derby Watch Party in {district}" becomes "Derby Watch Party in the Lower East Side". The
 * last text shows that an entry may have no plan.
 */
export const WATCH_PARTIES: EventFormat = {
  category: 'watch_party',
  venue: 'sportsBar',
  theme: 'sportsBar',
  hours: [19, 3.5],
  price: 0,
  vibes: ['watch_party', 'sports_fan', 'social'],
  organizers: ['Twelfth Player'],
  texts: [
    {
      title: '{district} Soccer Watch Party',
      about:
        'Every screen on the match and the sound all the way up. Tables go fast, so arrive before kickoff.',
      talk: [
        ['Which end do the loud people sit?', 'All of it is the loud end', 'as it should be'],
        ['Kitchen does half-price wings until the first goal. Pray for a slow start 🙏'],
      ],
      post: 'Holding a table for six at {venue}. Currently we are two and a lot of scarves.',
      photo: 'Ninety-third minute, last time out. I hugged a man called Gary.',
      plan: {
        type: 'pre_game',
        title: 'Songs and scarves before kickoff',
        body: 'We teach you the three songs that matter.',
        where: 'The long table under the flags',
        size: 12,
      },
    },
    {
      title: 'Derby Watch Party in {district}',
      about: 'One room, two sides and a line of tape on the floor. Whoever loses buys the nachos.',
      talk: [
        [
          'What if I don’t support either?',
          'Then you stand on the tape',
          'the tape is where the nachos are, right',
          'now you get it',
        ],
      ],
      post: 'Our side of the tape at {venue} has the better view and the worse singers. Join us.',
      photo: 'At the last derby the tape held. Barely.',
      plan: {
        type: 'meet_entrance',
        title: 'Our side meets outside first',
        where: 'By the chalkboard',
        size: 15,
      },
    },
    {
      title: '{district} Cup Final Watch Party',
      about:
        'Extra time, penalties and a drum in the corner if it comes to that. The kitchen stays open as long as the match does.',
      talk: [
        [
          'If it goes to penalties I’m going outside',
          'You said that last time and watched through the window',
          'it’s called a strategy',
        ],
      ],
      post: 'I don’t even have a team in this final, and I’ve slept badly for two days.',
      photo: 'Me at the last final, behind my fingers.',
      plan: {
        type: 'food_before',
        title: 'Burgers before extra time',
        where: 'The booth at the back',
        size: 6,
      },
    },
    {
      title: 'Big Screen Watch Party in {district}',
      about: 'A screen as wide as the wall, and cheap tacos whenever somebody scores.',
      talk: [
        ['¿Llego solo o hay bola?', 'Hay bola. Busca la mesa que grita', 'Todas gritan', 'La que grita más'],
      ],
      post: 'Mesa para ocho en {venue}, y ya somos once. Nos apretamos.',
      photo: 'Del partido anterior. No se ve, pero fue gol.',
    },
  ],
};

/**
 * Three texts and two organizers take six rounds to go through all their pairs. In the first city
 * the Classic belongs to Early Bird Athletics in round 0 and to Twelfth Player in round 3, and the
 * first pair returns in round 6. Each return of a title also moves it on by one arena, which shows
 * only in a city that has more than one.
 */
export const BASKETBALL_GAMES: EventFormat = {
  category: 'sports',
  venue: 'arena',
  theme: 'basketball',
  hours: [15, 3],
  price: 12,
  vibes: ['basketball', 'sports_fan'],
  organizers: ['Early Bird Athletics', 'Twelfth Player'],
  texts: [
    {
      title: '{district} Basketball Classic',
      about:
        'The city’s best amateur teams play for a year of bragging rights, with a dunk contest at half-time.',
      talk: [['Can anybody enter the dunk contest??', 'Anybody who can dunk', 'oh. I’ll clap then']],
      post: 'My dentist plays center at the {district} Basketball Classic. I’m bringing a sign.',
      photo: 'Half-time last year. He cleared two chairs and a cousin.',
    },
    {
      title: 'City League Basketball: {district} Finals',
      about:
        'Eight teams started the season and two are left. The school band plays, and the popcorn is a fundraiser for new hoops.',
      talk: [
        ['Who’s favorite?', 'The postal workers. They never get tired'],
        ['Buy the popcorn, the hoops behind the library are a disgrace'],
      ],
      post: 'The postal workers made the finals again. {venue} will be loud.',
      photo: 'Last year’s trophy was a painted bucket, and they cried over it.',
    },
    {
      title: '{district} Three-on-Three Basketball',
      about:
        'Short games, quick changes and a court for kids at the side. Spectators get a whistle and are asked not to use it.',
      talk: [['Why would they give us whistles', 'nobody has ever been able to explain it']],
      post: 'We’re two for the three-on-three at {venue}. Height is welcome, shoes are mandatory.',
      photo: 'Our last try: out in the first round, first at the snack table.',
    },
  ],
};

/**
 * With two texts and two organizers the pairs never change: pickup games belong to Twelfth Player
 * and the cup to Early Bird Athletics. Swapping the order of just one of the lists would swap the
 * hosts. The venue kind is the same as in FAN_ZONES, so both formats draw on the same parks, and
 * in a city with a single park they share it.
 */
export const SOCCER_GAMES: EventFormat = {
  category: 'soccer',
  venue: 'park',
  theme: 'soccer',
  hours: [11, 2],
  price: 0,
  vibes: ['soccer', 'outdoors'],
  organizers: ['Twelfth Player', 'Early Bird Athletics'],
  texts: [
    {
      title: '{district} Pickup Soccer',
      about: 'Mixed teams, picked on the day. Bring a light shirt and a dark one.',
      talk: [
        [
          'I haven’t played since school. Too rusty?',
          'We have a goalkeeper who reads during the game. You’ll be fine',
        ],
        ['Someone please bring a ball that holds air this time'],
      ],
      post: 'Need a keeper for pickup in {district}. You may bring a book.',
      photo: 'Last game: light shirts 6, dark shirts lost count.',
    },
    {
      title: '{district} Five-a-Side Soccer Cup',
      about:
        'Twelve teams, ten-minute games and a cup that fits in a pocket. Single players are put together into a team.',
      talk: [
        ['Our team name is “Expected Toulouse”. Can anyone beat it?', '“Pique Blinders”', 'ok that hurts'],
      ],
      post: 'Training for the Five-a-Side Cup has begun. So far we’ve bought matching socks.',
      photo: 'The cup. My thumb is there for scale.',
    },
  ],
};

/**
 * An article written by hand is not doubled: fillIn adds "the" after "in", "of" or "from" only
 * when a capitalized name ending in Side, Village, District or Ward follows directly. "Every
 * corner of the city" therefore stays as it is, and so does "for the {district} Fan Zone", where
 * the article belongs to the event and not to the district.
 */
export const FAN_ZONES: EventFormat = {
  category: 'fan_zone',
  venue: 'park',
  theme: 'fanZone',
  hours: [13, 7],
  price: 0,
  vibes: ['fan_zone', 'sports_fan', 'family_friendly'],
  organizers: ['Twelfth Player', 'Good Neighbor Society'],
  texts: [
    {
      title: '{district} Fan Zone',
      about: 'A giant screen, drums and flags from every corner of the city. Bring a blanket.',
      talk: [
        [
          'Is there shade for a baby?',
          'The trees on the left, and a family corner with a changing table',
          'you just made a mom very happy',
        ],
      ],
      post: 'Blanket, thermos, drum. Packing for the {district} Fan Zone is an art.',
      photo: 'Last time I found my neighbors by their flag. And by their drum.',
    },
    {
      title: 'Derby Day on the Big Screen in {district}',
      about:
        'The derby on a screen as tall as a house, face paint for all colors, and a pitch at the side for everyone who can’t sit still.',
      talk: [['Does the face paint come off?', 'Eventually. I had a meeting the next day', '😂😂']],
      post: 'Half of my family wears the wrong colors. We’ll share one blanket at {venue} anyway.',
      photo: 'My brother-in-law, in the wrong colors.',
    },
  ],
};
