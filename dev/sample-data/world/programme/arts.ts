/*
 * Describes gallery events, evening stage shows and daytime family shows as plain data. Each
 * format holds what its titles have in common, and its `texts` hold the wording of each title.
 * `programmeSpan` reads `hours` from a format: both numbers for an event with an index of 5 or
 * more, but just the length for indexes 3 and 4, and neither for 0 to 2. None of the formats here
 * has `artists` or `localAct`, so a text with `{artist}` would have no name to put there.
 */
import type { EventFormat } from './eventFormat';

/**
 * The doors open at 18:00 local time and close at 21:00. An event planned for today keeps that
 * span while it runs, so at 20:00 it still counts as today's; from 21:00 on, `programmeSpan` moves
 * it to 18:00 tomorrow. The strings of one title refer to each other and have to change together:
 * the nine galleries of the Art Walk return in a reply and in the post, and the painter who
 * started at 70 in the talk and the photo. `plan` is optional, and so are its `body` and `size`,
 * so code that reads them has to cope with their absence.
 */
export const EXHIBITIONS: EventFormat = {
  category: 'arts',
  venue: 'gallery',
  theme: 'gallery',
  hours: [18, 3],
  price: 0,
  vibes: ['creative', 'low_key'],
  organizers: ['Paper Lantern Arts', 'Open Window Projects'],
  texts: [
    {
      title: '{district} Art Walk',
      about:
        'Nine small galleries open their doors, and {venue} has the map. Walk it in any order; the artists are there to talk.',
      talk: [
        [
          'Is it okay to bring a stroller?',
          'Eight of nine have no stairs. Skip the one above the bakery, or leave the stroller with the baker',
          'I love this neighborhood',
        ],
      ],
      post: 'Nine galleries, one map and comfortable shoes. Who walks the {district} Art Walk with me?',
      photo: 'On the last walk I stood here until they asked if I was okay.',
      plan: {
        type: 'group_meetup',
        title: 'Walk it together, slowly',
        body: 'We look at every picture and skip every speech.',
        where: 'The map table inside',
        size: 8,
      },
    },
    {
      title: 'New Painters of {district}',
      about:
        'Five painters show in public for the first time. The youngest is 19, the oldest started at 70, and all of them will be there.',
      talk: [
        [
          'My grandmother is the one who started at 70 🥹',
          'WHAT. Which wall?',
          'The back one. She’ll tell you about every tree',
        ],
      ],
      post: 'My first time buying a painting might be at {venue}. My second thought is where to hang it.',
      photo: 'The back wall, while they were still hanging. Ask her about the trees.',
      plan: {
        type: 'food_before',
        title: 'Coffee, then paintings',
        where: 'The café with the blue awning',
        size: 5,
      },
    },
    {
      title: '{district} Print Fair',
      about:
        'Forty tables of posters, zines and woodcuts, most of them for less than a lunch. There is a press where you can pull your own.',
      talk: [['Do the tables take cards?', 'Most do. The zine kids only take cash or snacks']],
      post: 'Bringing an empty tube and no self-control to the {district} Print Fair.',
      photo: 'Last year I came for one poster.',
      plan: {
        type: 'meet_entrance',
        title: 'Zine swap before we go in',
        body: 'Bring one, take one.',
        where: 'The steps out front',
      },
    },
    {
      title: 'Open Studios in {district}',
      about:
        'Look over the shoulders of painters, potters and one person who builds clocks. Doors that stand open may be entered.',
      talk: [['¿El de los relojes sigue ahí?', 'Sigue, y sigue llegando tarde', 'JAJA perfecto']],
      post: 'I go to Open Studios for the art and stay for the smell of clay.',
      photo: 'The clock builder’s wall. No two agree.',
    },
    {
      title: 'Light and Color: {district} Group Show',
      about: 'Eleven artists and one rule: no black paint. Half of the works glow, and two of them hum.',
      talk: [
        ['Which ones hum?', 'Finding out is the show', 'I stood next to a fridge for five minutes didn’t I'],
      ],
      post: 'There’s a sculpture at {venue} that hums in B flat. I need to hear it again.',
      photo: 'This one hums. You’ll have to trust me.',
    },
  ],
};

/**
 * The start of 19.5 means 19:30, because `localSpan` multiplies the hour by 60 and passes on 1170
 * minutes; with a length of 2 the show ends at 21:30. Price, vibes and organizers sit on the
 * format, so a change for the comedy titles also reaches the poetry slam. “Improv After Dark”
 * hints at the time of day, which fits as long as the start follows `hours`; an event with an
 * index below 5 can start at any hour. Row four in the showcase's talk comes back in its photo, so
 * edit the two together.
 */
export const STAGES: EventFormat = {
  category: 'arts',
  venue: 'theatre',
  theme: 'theatre',
  hours: [19.5, 2],
  price: 22,
  vibes: ['comedy', 'date_night'],
  organizers: ['Open Window Projects', 'Velvet Hour'],
  texts: [
    {
      title: '{district} Stand-Up Showcase',
      about:
        'Six comics, ten minutes each, and a host who keeps it moving. Sit in the front row at your own risk.',
      talk: [
        [
          'How risky is the front row really?',
          'They found out I sell insurance. Six comics. SIX.',
          'I’ll take row four',
        ],
      ],
      post: 'My coworker does ten minutes at the {district} Stand-Up Showcase. I think I’m one of the ten minutes.',
      photo: 'Last time, from row four. Safe, and slightly jealous of row one.',
    },
    {
      title: 'Improv After Dark in {district}',
      about:
        'No script, no props, and every title comes from the audience. No two shows have been alike, and some were good.',
      talk: [
        [
          '“Some were good” is the most honest event text I’ve ever read',
          'I was at one of the others. Still recommend',
        ],
      ],
      post: 'I have a suggestion ready for the improv people, and it is “submarine divorce”.',
      photo: 'Last time somebody shouted “haunted dentist”. This is the haunted dentist.',
    },
    {
      title: 'True Stories of {district}',
      about:
        'Eight neighbors tell something that really happened, without notes and in seven minutes. Tissues are under the seats.',
      talk: [
        [
          'Can you sign up to tell one there?',
          'One seat is kept free for someone from the audience',
          'thinking about it. terrified. thinking about it.',
        ],
      ],
      post: 'If you only hear one stranger talk about a stolen piano this year, let it be at {venue}.',
      photo: 'The piano story, last time. We all needed the tissues.',
    },
    {
      title: '{district} Poetry Slam',
      about:
        'Twelve poets, three minutes each, and a jury drawn from the first rows. Snap if you like it, stomp if you love it.',
      talk: [['¿Se vale en español?', 'Se vale en lo que sueñes', 'ok eso ya fue un poema']],
      post: 'Three minutes, one poem and a lot of water. Wish me luck at the {district} Poetry Slam.',
      photo: 'At the last slam I listened so hard that I forgot to snap.',
    },
  ],
};

/**
 * These shows run from 11:00 to 12:30 local time, so a backend that starts in the afternoon finds
 * today's show over, and `programmeSpan` moves it to tomorrow. That can happen just for indexes 5
 * to 9, since later ones are at least a day ahead: index 12 gives 1 + 12 % 7, which is 6 days.
 * “Matinee” relies on the daytime start. A `talk` entry with a single string, such as the one
 * about the fox's meet and greets, is a comment that gets no reply.
 */
export const FAMILY_SHOWS: EventFormat = {
  category: 'family',
  venue: 'theatre',
  theme: 'theatre',
  hours: [11, 1.5],
  price: 8,
  vibes: ['family_friendly', 'creative'],
  organizers: ['Paper Lantern Arts', 'Open Window Projects'],
  texts: [
    {
      title: '{district} Puppet Matinee',
      theme: 'puppetShow',
      about:
        'A fox, a lighthouse and a storm made of bedsheets. Made for ages three to nine, with a craft table afterwards.',
      talk: [
        ['Is the storm scary for a three-year-old?', 'Mine hid, then asked for it again'],
        ['The fox does meet and greets. I’m 34 and I queued'],
      ],
      post: 'My daughter has told the whole bus about the fox at {venue}. We can’t not go.',
      photo: 'The bedsheet storm of last time, from behind a very small hat.',
    },
    {
      title: 'Little Explorers of {district}',
      about:
        'Kids find the way backstage with a map and a flashlight, and end up on the stage themselves. There is room to park strollers.',
      talk: [
        ['Do parents go along or wait?', 'You wait with coffee. It’s the best part'],
        ['bring a flashlight if you have one, they run short'],
      ],
      post: 'Little Explorers at {venue}: he gets a flashlight, I get a hot coffee. Everybody wins.',
      photo: 'Last time he found the stage. He did not want to leave the stage.',
    },
  ],
};
