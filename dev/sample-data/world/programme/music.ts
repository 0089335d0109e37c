/*
 * Describes concerts, jazz nights and festivals, whose texts can name a performer. `{artist}`
 * stands for one of `artists` in cities with sample members and for a local act elsewhere, so a
 * sentence has to read well with both kinds of name. Concerts and festivals refer to the same
 * `BANDS` array, so a change to that list reaches both. Unlike a type import, the two lists are
 * needed at run time, and the constants read them while the module loads. A runtime import from
 * `cast` back to here would therefore form a cycle in which one side can be read before it is
 * initialised.
 */
import { BANDS, JAZZ_MUSICIANS } from '../cast';
import type { EventFormat } from './eventFormat';

/**
 * A concert runs from 20:00 to 23:00 local time when its start follows `hours`. As one of the
 * first three events it lasts seven hours instead: with a backend start at 18:10 UTC, index 1 runs
 * from 17:30 to 00:30. The texts therefore name no clock time. Each title begins with `{artist}`,
 * so it needs a performer in any city. In a district called Harbor, the local act is made of
 * “Harbor” and “Brass”, and the last title would read like “Harbor Brass Unplugged”. Each title
 * also has an `arrival` caption and a `plan`, though some plans leave out `body` or `size`.
 */
export const CONCERTS: EventFormat = {
  category: 'music',
  venue: 'hall',
  theme: 'concert',
  hours: [20, 3],
  price: 32,
  vibes: ['live_music', 'high_energy'],
  organizers: ['Low Tide Presents', 'Northern Static'],
  artists: BANDS,
  localAct: 'Brass',
  texts: [
    {
      title: '{artist} Live',
      about:
        'The whole new record, and then whatever the room shouts for. A friend of the band opens. Coats can be left by the stairs.',
      talk: [
        [
          'Does anybody know who’s opening?',
          'They only posted a blurry photo of a cello. So… a cellist?',
          'ok now I have to be early',
        ],
        ['On your own? Stand by the sound desk. Best sound in the house, and we’re friendly'],
      ],
      post: 'One spare ticket for {artist} at {venue}. Face value, but you have to sing along.',
      photo: 'The last time {artist} came through. I lost my voice and one glove.',
      arrival: 'Spot by the rail: secured',
      plan: {
        type: 'meet_entrance',
        title: 'Meeting outside, strangers welcome',
        body: 'There are two of us so far. We know all the words.',
        where: 'The bench left of the doors',
        size: 5,
      },
    },
    {
      title: '{artist}: The Afterglow Tour',
      about:
        'The songs everybody knows, with strings and a choir from {district}. There are seats upstairs, and room to dance below.',
      talk: [
        [
          'Upstairs or downstairs??',
          'Downstairs if you dance, upstairs if your knees have opinions',
          'upstairs it is 😂',
        ],
        ['My cousin sings in that choir. She has been humming for three weeks'],
      ],
      post: 'Saw the Afterglow Tour in another city and bought a ticket for {venue} on the way out.',
      photo: 'Those lights, last time. My phone did its best.',
      arrival: 'The choir is warming up in the hallway and I have chills',
      plan: {
        type: 'food_before',
        title: 'Arepas before the Afterglow',
        body: 'Twenty minutes on foot from the hall, so we eat and walk.',
        where: 'The yellow stand opposite the bank',
        size: 6,
      },
    },
    {
      title: '{artist} Album Release Show',
      about:
        'Ten new songs in the order of the record, played once and in public for the first time. The vinyl is sold at the door.',
      talk: [
        [
          'How many records are they bringing? I don’t want to carry one through the whole show',
          'You can pay first and pick it up after',
          'perfect, thank you',
        ],
        ['Track 4. That’s all I have to say.'],
      ],
      post: 'I have heard exactly one of these ten songs and I’m already insufferable about it.',
      photo: 'From their last release show. I’m somewhere in the third row.',
      arrival: 'They’re selling the vinyl already!!',
      plan: {
        type: 'meet_entrance',
        title: 'Record shop crowd, meet outside',
        where: 'Under the marquee',
      },
    },
    {
      title: '{artist} and Friends',
      about:
        'Nobody knows who the friends are until they walk on. Last time there were nine of them, and one brought a tuba.',
      talk: [
        [
          '¿Alguien sabe quiénes son los invitados?',
          'Nadie, ese es el chiste',
          'Con que vuelva la tuba soy feliz',
        ],
      ],
      post: 'Taking bets on who {artist} brings along. The tuba has to come back.',
      photo: 'Last time: nine people on a stage for four.',
      arrival: 'Conté seis músicos y solo hay cuatro micrófonos',
      plan: {
        type: 'pre_game',
        title: 'Guess the guests over a michelada',
        body: 'Whoever names a friend of the band correctly drinks for free.',
        where: 'The bar across the street',
        size: 8,
      },
    },
    {
      title: '{artist} Unplugged',
      about:
        'Two guitars, an upright piano and hardly a microphone. Phones stay in pockets, and the stories between the songs are half the fun.',
      talk: [
        [
          'Is it seated?',
          'Benches and cushions. Take a cushion.',
          'You sound like someone who once didn’t take a cushion',
        ],
      ],
      post: 'Anyone else going to hear {artist} without the amps? I have a feeling I’ll cry at the old ones.',
      photo: 'The last one, a second before the phones went into pockets.',
      arrival: 'Cushion acquired',
      plan: {
        type: 'rideshare',
        title: 'Two seats in my car, heading east after',
        where: 'The parking lot behind the hall',
        size: 3,
      },
    },
  ],
};

/**
 * The start at 21:00 plus three hours reaches midnight. `span` adds the length to the start as
 * milliseconds, so the end moves to the next date without any calendar arithmetic here. On a day
 * without a clock change, tonight's session therefore ends after any moment of today, and
 * `programmeSpan` has no need to move it to tomorrow. A longer night would work in the same way.
 * The jam session names no `{artist}` in any of its strings, so its wording is the same whoever
 * plays, while the other titles contain the name. “Late Jazz” and the bedtime caption suit the
 * late start.
 */
export const JAZZ_NIGHTS: EventFormat = {
  category: 'music',
  venue: 'lounge',
  theme: 'jazz',
  hours: [21, 3],
  price: 18,
  vibes: ['live_music', 'jazz', 'low_key'],
  organizers: ['Velvet Hour', 'Night Shift Collective'],
  artists: JAZZ_MUSICIANS,
  localAct: 'Players',
  texts: [
    {
      title: 'Late Jazz with {artist}',
      about:
        'Two sets in a small, warm room. The second opens up to anyone who brought an instrument, and tends to be the better one.',
      talk: [
        [
          'Can I sit in with a trumpet if I’m… fine? Not great. Fine.',
          'That describes half the second set. Bring it',
          'you’ll regret this',
        ],
      ],
      post: 'Second set at {venue} is where it happens. Nap first.',
      photo: 'From the last one: second set, well past my bedtime.',
      plan: {
        type: 'going_alone_link',
        title: 'Table for people who came alone',
        body: 'We talk between the songs and never during them.',
        where: 'The round table by the coat rack',
        size: 6,
      },
    },
    {
      title: '{artist} Trio',
      about:
        'Standards taken apart and put back together by three people who have played with each other since school.',
      talk: [
        ['Do they take requests?', 'They take them. They don’t always play them', 'fair'],
        ['The drummer plays a whole tune with his hands. Get a seat on the left'],
      ],
      post: 'Took my dad to hear the {artist} Trio last year. He has asked about it every week since. We’re going back.',
      photo: 'My seat last year, on the left. You can see the drummer’s hands.',
      plan: {
        type: 'food_before',
        title: 'Croquetas first',
        where: 'The window counter on the corner',
        size: 4,
      },
    },
    {
      title: 'Bossa Nova by Candlelight: {artist}',
      about:
        'Soft songs, softer lights and a caipirinha that isn’t soft at all. Couples and quiet talkers feel at home.',
      talk: [
        [
          'First date material or too much?',
          'I got engaged after one of these so. careful',
          'noted, bringing a friend instead',
        ],
      ],
      post: 'Learning three words of Portuguese before {artist} plays {venue}, so I can at least hum the right vowels.',
      photo: 'From the last one. It really is only candles.',
      plan: {
        type: 'afterparty',
        title: 'Churros after the last song',
        where: 'By the exit, look for the red scarf',
      },
    },
    {
      title: '{district} Jam Session',
      about:
        'Four regulars start, and then the list by the bar decides. Singers, horns and first-timers are welcome; there is a piano and a drum kit.',
      talk: [
        ['¿Hay piano o llevo teclado?', 'Hay piano, y está afinado. Casi.', 'Casi afinado es mi estilo'],
      ],
      post: 'Put my name on the list for the {district} jam. There’s no way back now, is there?',
      photo: 'At the last jam we were eleven strangers with one song in F.',
      plan: {
        type: 'group_meetup',
        title: 'Run through two tunes beforehand',
        body: 'I have charts for “Blue Bossa” and one easy blues.',
        where: 'The back room, ask at the bar',
        size: 5,
      },
    },
  ],
};

/**
 * The nine hours from 14:00 to 23:00 local time carry the texts: a neighbor's band plays at 3, and
 * the lantern parade waits for the dark. A change to `hours` has to keep both inside the span. For
 * the same reason the format does not suit events that start at any hour: with a backend start at
 * 20:10 UTC, index 4 would run from 23:00 to 08:00. The titles name the district, and `{artist}`
 * appears just in `about`, so a city's local act changes one string per title. A live event would
 * last seven hours, not nine.
 */
export const FESTIVALS: EventFormat = {
  category: 'festival',
  venue: 'park',
  theme: 'festival',
  hours: [14, 9],
  price: 45,
  vibes: ['festival', 'live_music', 'outdoors'],
  organizers: ['Northern Static', 'Casa Ritmo'],
  artists: BANDS,
  localAct: 'Brass',
  texts: [
    {
      title: '{district} Lights Festival',
      about:
        'Two stages, forty glowing sculptures and a lantern parade through {venue} once it’s dark. {artist} closes the main stage.',
      talk: [
        [
          'Do we make our own lantern or buy one there?',
          'There’s a tent where you make one, it took my kid ten minutes and me forty',
        ],
      ],
      post: 'I’ve been gluing a paper heron for a week. See you at the lantern parade in {district}.',
      photo: 'Last year my lantern lasted one lap. It was a beautiful lap.',
    },
    {
      title: 'Sounds of {district} Festival',
      about:
        'Every act lives within a mile of {venue}, except {artist}, who used to. Refill your bottle for free by the gate.',
      talk: [
        [
          'Can you leave and come back in?',
          'Yes, keep the wristband on',
          'great, my dog needs a lunch break',
        ],
        [
          'My neighbor’s band plays at 3. They are either brilliant or very loud, I only know them through a wall',
        ],
      ],
      post: 'Half of my street plays at the Sounds of {district}. I’m contributing snacks.',
      photo: 'Last year, right before everybody’s shoes came off.',
    },
    {
      title: '{district} Street Food Festival',
      about:
        'Thirty kitchens on wheels and small plates, so that you can try ten. {artist} plays on the main stage after dark.',
      talk: [
        [
          'Strategy??',
          'One plate, two people, no repeats. Dessert at the halfway mark',
          'this is the most serious answer I’ve ever had here',
        ],
      ],
      post: 'Assembling a team of four for the {district} Street Food Festival. You must be willing to share dumplings.',
      photo: 'Last year. Plate six of eleven.',
    },
  ],
};
