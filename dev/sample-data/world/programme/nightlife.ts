/*
 * Supplies three kinds of nightlife event as plain data, each with fixed settings and a list of
 * texts to rotate through. The work happens in sampleWorld.ts: inventEvents picks one text, one
 * organizer and one place of the format's venue kind, and fillIn replaces {artist}, {district} and
 * {venue} in the strings of a copy. In a city without sample members, {artist} becomes the
 * district's name followed by localAct. Sentences therefore have to read well with a performer and
 * with a name such as "East Village Radio".
 */
import { SELECTORS, TERRACE_SELECTORS } from '../cast';
import type { EventFormat } from './eventFormat';

/**
 * Texts are taken in list order, starting at the city's position in SAMPLE_CITIES. The first city
 * opens with Deep House and the second with Reggaeton, so inserting or moving an entry changes the
 * titles that later events get. Organizers turn by the same counter, but over a list of two: in
 * the first city, round 0 pairs Deep House with Night Shift Collective, and round 5 brings it back
 * with Casa Ritmo. The title with its placeholders also becomes the event's series, so two entries
 * with the same title would count as one series.
 */
export const CLUB_NIGHTS: EventFormat = {
  category: 'nightlife',
  venue: 'club',
  theme: 'club',
  hours: [22, 6],
  price: 25,
  vibes: ['dj', 'dancing', 'high_energy'],
  organizers: ['Night Shift Collective', 'Casa Ritmo'],
  artists: SELECTORS,
  localAct: 'Sound System',
  texts: [
    {
      title: 'Deep House with {artist}',
      about:
        'A proper sound system, a dark room and {artist} playing one long set from start to end. Bring ID and comfortable shoes.',
      talk: [
        [
          'is it the kind of dark where I lose my friends',
          'Yes. Agree on a corner',
          'we always agree on a corner and never find it',
        ],
        ['Earplugs are free at the bar, just ask 👂'],
      ],
      post: 'Somebody come to {artist} with me. I promise to leave when you want to leave (I won’t want to leave).',
      photo: 'The only photo from last time where you can see something.',
      arrival: 'Found our corner. For now',
      plan: {
        type: 'pre_game',
        title: 'Noodles, then the dance floor',
        body: 'Nobody should dance on an empty stomach.',
        where: 'The noodle place with the green door',
        size: 6,
      },
    },
    {
      title: 'Reggaeton Nonstop with {artist}',
      about:
        'Old-school perreo, new dembow and no slow songs. {artist} takes requests if you write them in Spanish.',
      talk: [
        [
          '¿Ponen clásicos o solo lo nuevo?',
          'Clásicos al principio. Llega temprano o te pierdes “Gasolina”',
          'Ya estoy estirando',
        ],
        ['My knees and I have talked about it. We’re in'],
      ],
      post: 'Busco gente para {artist} en {venue}. Requisito único: saberse la letra.',
      photo: 'La vez pasada, cuando todavía teníamos energía.',
      arrival: 'Sonó la primera y ya perdí a mi prima',
      plan: {
        type: 'rideshare',
        title: 'Sharing a car home to the beach side',
        where: 'Pickup point by the side door',
        size: 4,
      },
    },
    {
      title: 'Disco Revival: {artist}',
      about:
        'Strings, handclaps and a mirror ball the size of a small car. {artist} plays the long versions. Sequins are encouraged, never required.',
      talk: [['Thrift store sequins: yes or embarrassing?', 'Yes AND embarrassing. That’s disco', 'sold']],
      post: 'Found a gold jumpsuit for nine dollars. {artist}, here I come.',
      photo: 'This is how big the mirror ball is. Look at it.',
      arrival: 'So many sequins in this line',
      plan: {
        type: 'group_meetup',
        title: 'Glitter station',
        body: 'I bring the glitter, you bring a face.',
        where: 'The long mirror by the cloakroom',
      },
    },
    {
      title: 'Afrobeats in {district}',
      about:
        '{artist} moves from Lagos to Accra to Johannesburg and back. There is a dance lesson in the first half hour, and nobody stands still after it.',
      talk: [
        [
          'Is the lesson for real beginners?',
          'I learned there and I have no rhythm. None',
          'Entonces voy tranquilo 😅',
        ],
      ],
      post: 'The dance lesson at {venue} comes first, so please be on time and save me from standing next to a professional.',
      photo: 'Last time, after the lesson and before the floor got slippery.',
      arrival: 'The lesson is starting, pray for my hips',
      plan: {
        type: 'food_before',
        title: 'Jollof before the lesson',
        where: 'The Ghanaian kitchen two doors down',
        size: 8,
      },
    },
    {
      title: '{artist} Back to Back with Friends',
      about:
        'Four selectors, two turntables and one rule: nobody plays more than three records in a row. {artist} keeps the peace.',
      talk: [
        [
          'Last time someone played a sea shanty and it went OFF',
          'that was my brother. we don’t talk about it',
        ],
      ],
      post: 'Three records each and no arguing. {artist} is braver than I am.',
      photo: 'Last time, right after the sea shanty.',
      arrival: 'Four selectors, one very small booth',
      plan: {
        type: 'afterparty',
        title: 'Pancakes after',
        body: 'There is one diner that never closes. We always end up there.',
        where: 'Outside, by the bike racks',
      },
    },
  ],
};

/**
 * Four texts and two organizers turn by the same counter, so the pairs stay fixed: Golden Hour and
 * Salsa belong to Casa Ritmo, the other two to Velvet Hour. A fifth text or a third organizer
 * would break up these pairs. The district may follow "in" without an article, because fillIn adds
 * one where the name needs it: "The best view in {district}" becomes "The best view in the East
 * Village", while "{district} Sunset Sessions" stays as it is. A plan can do without body or size,
 * and an entry without arrival.
 */
export const ROOFTOP_SESSIONS: EventFormat = {
  category: 'nightlife',
  venue: 'rooftop',
  theme: 'rooftop',
  hours: [17, 5],
  price: 15,
  vibes: ['rooftop', 'social', 'dj'],
  organizers: ['Casa Ritmo', 'Velvet Hour'],
  artists: TERRACE_SELECTORS,
  localAct: 'Radio',
  texts: [
    {
      title: 'Golden Hour with {artist}',
      about:
        'The best view in {district}, with music by {artist} as the lights come on. It moves under cover if the weather turns.',
      talk: [
        [
          'How windy does it get up there?',
          'Hold on to your hat. There’s a box of blankets, and it empties fast',
          'bringing my own like a grandmother',
        ],
      ],
      post: 'I’m skipping a birthday call for Golden Hour at {venue}. If my sister reads this: bad reception.',
      photo: 'This view, though. No filter, just {district}.',
      plan: {
        type: 'meet_entrance',
        title: 'Meet at the elevator, it’s confusing',
        body: 'There are two elevators, and only one goes to the roof.',
        where: 'The lobby, right-hand elevator',
      },
    },
    {
      title: '{district} Sunset Sessions',
      about:
        'Slow records first, faster ones once the city lights up. {artist} plays, and the kitchen sends up small plates.',
      talk: [
        ['Do you need to book a table?', 'Only for six or more. Otherwise grab a cushion by the wall'],
        ['the tostones up there are a reason to live'],
      ],
      post: 'Sunset Sessions, a cushion by the wall and my phone on silent. That’s the plan.',
      photo: 'Me at the last one: third song, second plate of tostones.',
      plan: {
        type: 'going_alone_link',
        title: 'Solo sunset people, one big cushion',
        where: 'The wall that faces the water',
        size: 7,
      },
    },
    {
      title: 'Salsa Under the Stars in {district}',
      about:
        'A lesson for beginners, then social dancing with {artist} at the decks. Come without a partner; people change after every song.',
      talk: [
        [
          'I have two left feet. Will I be the only one?',
          'There were at least six of us last time, so twelve left feet',
          'finally, my people',
        ],
      ],
      post: 'I’ve been practicing the basic step in the kitchen. The dog is unimpressed. See you on the roof.',
      photo: 'Last time, somebody’s aunt out-danced all of us.',
      plan: {
        type: 'group_meetup',
        title: 'Warm up before the lesson',
        body: 'Ten minutes of basic steps, so that we look less lost.',
        where: 'The far corner of the terrace',
        size: 10,
      },
    },
    {
      title: 'Skyline Social with {artist}',
      about:
        'A rooftop, a long bar and {artist} keeping it easy enough to talk. Most people stay longer than they meant to.',
      talk: [
        [
          '¿Se puede ir sin conocer a nadie?',
          'Así llegué yo, y salí con cuatro números y una planta',
          '¿Una planta?',
          'Larga historia',
        ],
      ],
      post: 'Skyline Social con {artist}. Yo pongo la plática, ustedes la vista.',
      photo: 'The night I went home with a plant.',
      plan: {
        type: 'pre_game',
        title: 'Esquites on the way up',
        where: 'The cart on the corner',
      },
    },
  ],
};

/**
 * The place is looked up by venue and the artwork by theme, so these parties take place on the
 * same roofs as ROOFTOP_SESSIONS but look like a beach. That is why the texts speak of sand
 * carried up to a terrace; with another venue kind those lines would no longer fit. Both formats
 * also draw on TERRACE_SELECTORS and share one set of bookings. A selector who already has a
 * rooftop session on some day is passed over for a beach party that day, as long as somebody else
 * in the list is free.
 */
export const BEACH_PARTIES: EventFormat = {
  category: 'nightlife',
  venue: 'rooftop',
  theme: 'beach',
  hours: [13, 6],
  price: 20,
  vibes: ['day_party', 'outdoors', 'dj'],
  organizers: ['Low Tide Presents', 'Casa Ritmo'],
  artists: TERRACE_SELECTORS,
  localAct: 'Radio',
  texts: [
    {
      title: 'Tropical Day Party with {artist}',
      about:
        'Sand was carried up to the terrace, and the view does the rest. {artist} plays until dinner. Towels are at the door.',
      talk: [['They brought SAND up there?', 'Four tons. I still find it in my bag']],
      post: 'A beach on a roof. I have questions, and I have a ticket.',
      photo: 'From the last one. The sand came home with me.',
    },
    {
      title: 'Poolside with {artist}',
      about:
        'Deck chairs, cold coconuts and {artist} in a very large hat. The pool is shallow, and the songs aren’t.',
      talk: [['Swimsuit or normal clothes?', 'Half and half. The other half regretted it', 'swimsuit it is']],
      post: 'Packing sunscreen for {artist}. I was a lobster last time.',
      photo: 'Last time, five minutes before the big hat blew away.',
    },
    {
      title: '{district} Beach Club Social',
      about:
        'Volleyball with house rules, frozen drinks and {artist} playing in the shade. People who don’t know anyone get a team.',
      talk: [['What are the house rules?', 'Nobody knows, they change when you’re winning']],
      post: 'Looking for two more for volleyball at the {district} Beach Club Social. Talent is not required, as you’ll see.',
      photo: 'Last time we lost 21 to 4, and were very proud of the 4.',
    },
  ],
};
