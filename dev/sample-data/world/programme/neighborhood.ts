/*
 * Describes free events among neighbors: markets and workouts in a park by day, and get-togethers
 * in a gallery in the evening. The constants are passive data, and the only import is a type, so
 * loading them runs no other module. The compiler checks `venue`, `theme` and `organizers` against
 * types declared elsewhere, but `category`, `vibes` and the `type` of a plan are plain strings,
 * where a typing error goes unnoticed. Neither `artists` nor `localAct` is set, so the wording
 * relies on `{district}` and `{venue}` alone.
 */
import type { EventFormat } from './eventFormat';

/**
 * A market is open from 10:00 to 16:00 local time. If the backend starts at 15:00, a market
 * planned for today is kept and has been open for five hours; at 16:00 its end is no longer later
 * than now, so it moves to tomorrow. The advice to go before noon for bread needs the morning
 * start, so this format does not suit events that can start at any hour. The vintage fair has the
 * theme `records`, and the other titles leave `theme` out. Each title has a `plan`, but none has
 * an `arrival`.
 */
export const MARKETS: EventFormat = {
  category: 'community',
  venue: 'park',
  theme: 'market',
  hours: [10, 6],
  price: 0,
  vibes: ['outdoors', 'family_friendly', 'market'],
  organizers: ['Good Neighbor Society'],
  texts: [
    {
      title: '{district} Makers Market',
      about:
        'Dozens of neighbors sell what they make: soap, chairs, hot sauce, a very good birdhouse. Dogs on a leash are welcome.',
      talk: [
        [
          'Is the hot sauce lady coming?',
          'She is, with a new one. She made me sign something',
          'excuse me??',
        ],
        ['Go before noon if you want bread'],
      ],
      post: 'I’ve got a stall at the {district} Makers Market! Come and say hi, or at least pet the dog under the table.',
      photo: 'Last market we sold out of birdhouses before lunch. The birds are thrilled.',
      plan: {
        type: 'group_meetup',
        title: 'Dogs of the market, a small parade',
        where: 'The fountain',
      },
    },
    {
      title: '{district} Farmers Market',
      about:
        'Whatever the farms around the city have this week, plus coffee, bread and a corner for kids. Bring a bag.',
      talk: [
        [
          'Any idea if the mushroom stand takes cards?',
          'It does, the honey one doesn’t',
          'thank you, mushroom friend',
        ],
      ],
      post: 'Went to the {district} Farmers Market for onions once and came home with a fig tree. Going again.',
      photo: 'From the last market. I do not need this many radishes.',
      plan: {
        type: 'food_before',
        title: 'Breakfast on the grass, everyone brings one thing',
        where: 'The big tree by the gate',
        size: 10,
      },
    },
    {
      title: 'Vintage and Vinyl Fair in {district}',
      theme: 'records',
      about:
        'Old records, older coats and a listening corner where you can try both. Sellers expect you to haggle a little.',
      talk: [['How much haggling is too much?', 'If they start telling you about their rent']],
      post: 'Looking for a second denim jacket with somebody else’s name in it. {venue}, don’t let me down.',
      photo: 'From the last fair. It says “Deborah” inside, so I’m Deborah now.',
      plan: {
        type: 'rideshare',
        title: 'I have a van, for large finds',
        body: 'Chairs yes, pianos no.',
        where: 'The loading zone',
        size: 3,
      },
    },
    {
      title: '{district} Block Party',
      about:
        'One long table, a borrowed speaker and a bouncy castle that adults aren’t allowed on. Bring a dish or a chair.',
      talk: [['¿Qué falta por llevar?', 'Hielo. Siempre falta hielo', 'Llevo hielo entonces 🧊']],
      post: 'I’m making my mother’s rice for the {district} Block Party. She’ll be there to check.',
      photo: 'Last year she said the rice was “fine”. I’m framing this.',
      plan: {
        type: 'other',
        title: 'Setting up tables, many hands wanted',
        where: 'The truck with the tables',
      },
    },
  ],
};

/**
 * The start of 8.5 becomes 510 minutes, so a workout runs from 08:30 to 10:00 local time. Because
 * it is over so early, a backend that starts at 10:00 or later finds today's workouts finished and
 * lists them for 08:30 tomorrow. The length is also in the wording: the yoga beginner speaks of 90
 * minutes, which is the 1.5 hours given here, and the title says “Morning”. Change these together
 * with `hours`. Each title brings its own `theme`, so `park` matters for a new title that leaves
 * it out.
 */
export const WORKOUTS: EventFormat = {
  category: 'fitness',
  venue: 'park',
  theme: 'park',
  hours: [8.5, 1.5],
  price: 0,
  vibes: ['outdoors', 'wellness', 'social'],
  organizers: ['Early Bird Athletics'],
  texts: [
    {
      title: '{district} Run Club',
      theme: 'runClub',
      about:
        'Three groups from slow to silly, and nobody is left behind. We finish with coffee around the corner.',
      talk: [['How slow is slow?', 'We once stopped to look at a heron', 'this is my running club']],
      post: 'The slow group of the {district} Run Club has no slowest runner yet. I volunteer.',
      photo: 'Last run, mile two. Everyone is still talking, so it’s the slow group.',
    },
    {
      title: 'Morning Yoga in {district}',
      theme: 'yoga',
      about:
        'Gentle stretches for people who just got up, on the grass or under the roof if it’s wet. Mats can be borrowed.',
      talk: [
        ['Are there mats or bring my own?', 'About ten to borrow. The purple one is cursed'],
        ['Beginner here, see you in child’s pose for 90 minutes'],
      ],
      post: 'I’ve been horizontal all week. Might as well call it yoga. See you at {venue}.',
      photo: 'The purple mat got me last time.',
    },
    {
      title: '{district} Social Bike Ride',
      theme: 'bikeRide',
      about: 'Ten easy miles with two stops, one of them for pastries. Somebody always brings a pump.',
      talk: [
        [
          'Can I come on a bike share?',
          'Half of us do. Dock it at the pastry stop so you don’t pay extra',
          'genius',
        ],
      ],
      post: 'Oiled the chain, pumped the tires, planned the pastry. See you at the {district} ride.',
      photo: 'Pastry stop of the last ride. The ride was fine, too.',
    },
  ],
};

/**
 * These evenings last from 18:00 to 20:30 local time. Their day depends on the index alone: index
 * 69 gives 1 + 69 % 7, which is 7 days ahead, while index 70 gives 1 + 70 % 29, which is 13. The
 * language exchange and the newcomers' evening share the theme `mixer`, game night has
 * `boardGames`, and the founders' title leaves `theme` out. Some replies are in Spanish or
 * Portuguese and belong to the conversation, so an edit has to keep a comment and its replies in
 * step. The folding canoe, too, links a reply with its photo.
 */
export const GET_TOGETHERS: EventFormat = {
  category: 'community',
  venue: 'gallery',
  theme: 'gallery',
  hours: [18, 2.5],
  price: 0,
  vibes: ['networking', 'social'],
  organizers: ['Good Neighbor Society', 'Open Window Projects'],
  texts: [
    {
      title: '{district} Language Exchange',
      theme: 'mixer',
      about:
        'Take the sticker of the language you speak and sit by one that you’re learning. Every fifteen minutes the tables change.',
      talk: [['Is there a table for Portuguese?', 'Sim! And it has the best snacks', 'muito obrigada 🧡']],
      post: 'My Spanish is good enough to order and not good enough to complain. Fixing that at the Language Exchange.',
      photo: 'Last time: four languages at one table, and everybody talking about soup.',
    },
    {
      title: 'Founders and Makers of {district}',
      about:
        'Five people show what they are building, in five minutes each, broken parts included. No pitches, no panels.',
      talk: [
        [
          'Is this for tech people only?',
          'Last time’s favorite was a man with a folding canoe',
          'oh I’m coming',
        ],
      ],
      post: 'I’m showing something half-finished at {venue}. Be kind, or at least be specific.',
      photo: 'Last time’s folding canoe, folded. Sort of.',
    },
    {
      title: 'New in Town: {district} Mixer',
      theme: 'mixer',
      about: 'Most people come on their own. Grab a name tag and a host will introduce you around.',
      talk: [
        [
          'Moved here nine days ago. Do I know anybody? No. Am I going? Yes.',
          'Name tag says the same as mine did a year ago. Find me, I’ll introduce you to the snack people',
        ],
      ],
      post: 'A year ago I went to this mixer and knew no one. Now I’m the one with the name tags. Come to {venue}!',
      photo: 'Everyone here was new a year ago.',
    },
    {
      title: '{district} Board Game Night',
      theme: 'boardGames',
      about:
        'Sixty games, short explanations and a shelf for people who brought their own. Sore losers get a cookie.',
      talk: [['¿Hay Catan?', 'Hay tres, y una regla: no hablar de él después']],
      post: 'I’ve read the rules twice and still don’t know why there’s a sheep. Help me at {venue}.',
      photo: 'Last time I lost and got the cookie. Who’s the real winner?',
    },
  ],
};
