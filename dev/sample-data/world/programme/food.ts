/*
 * Supplies the dinners and tastings of the sample world as two constant objects. What the titles
 * of a format share, such as the kind of venue, the price and the hours, is stated once, and
 * `texts` adds the wording. The hours are local to the event's city: `programmeSpan` combines them
 * with the city's time zone, so they must not be converted here. `{district}` and `{venue}` stand
 * in ordinary quoted strings, not template literals, so they are still unfilled when the module
 * has loaded, and a misspelt placeholder gives no compile error.
 */
import type { EventFormat } from './eventFormat';

/**
 * Dinner starts at 18.5, which is 1110 minutes after midnight or 18:30, and ends three hours later
 * at 21:30. An event with a low index gets another start: if the backend starts at 14:20 UTC,
 * indexes 0, 1 and 2 began at 14:00, 13:30 and 13:00 and last seven hours. For those, a text that
 * names an hour would be wrong. Each title has an `arrival` caption for the first minutes. The
 * taco, ramen and pizza titles carry a `theme` of their own, while the other two leave it out and
 * have just the format's `food`.
 */
export const DINNERS: EventFormat = {
  category: 'food_drink',
  venue: 'restaurant',
  theme: 'food',
  hours: [18.5, 3],
  price: 48,
  vibes: ['foodie', 'social'],
  organizers: ['Sobremesa Club', 'Second Helping'],
  texts: [
    {
      title: '{district} Long Table',
      about:
        'Five courses at one table for thirty, cooked in front of you. Come alone or with friends; vegetarians are well looked after.',
      talk: [
        [
          'Is it awkward to go alone?',
          'By the second course you’ll know everyone’s allergies',
          'haha ok booked',
        ],
        ['Please tell me the burnt-honey thing is back on the menu'],
      ],
      post: 'Thirty strangers, one table, five courses. I sat next to a beekeeper last time. Who will it be now?',
      photo: 'The burnt-honey thing from last time. I think about it weekly.',
      arrival: 'Place cards! Who am I sitting next to',
      plan: {
        type: 'group_meetup',
        title: 'Seats together for the quiet ones',
        body: 'We take the end of the table, where one can hear each other.',
        where: 'The end by the kitchen door',
        size: 4,
      },
    },
    {
      title: 'Tacos and Mezcal in {district}',
      about:
        'Four kinds of tacos from one trompo and one comal, and a flight of mezcal from three villages. There is a pour without alcohol, too.',
      theme: 'tacos',
      talk: [
        [
          'Do they have anything without pork?',
          'Mushroom and hibiscus. My carnivore husband ordered it twice',
          'ok wow',
        ],
        ['Sip the mezcal. SIP it. I say this with love'],
      ],
      post: 'Going to {venue} for the tacos, staying for the person who explains mezcal like a bedtime story.',
      photo: 'The hibiscus one. I’m coming back for this.',
      arrival: 'You can smell it from the corner',
      plan: {
        type: 'rideshare',
        title: 'Nobody drives after mezcal',
        body: 'Splitting a car home, two stops at most.',
        where: 'The bench outside',
        size: 4,
      },
    },
    {
      title: '{district} Ramen Pop-Up',
      about: 'One broth, cooked for two days, and three ways to have it. When the pot is empty, it’s over.',
      theme: 'ramen',
      talk: [
        [
          'When does the pot usually run out?',
          'Sooner than you think. I cried in front of an empty pot once',
          'setting an alarm',
        ],
      ],
      post: 'Two days of broth, ten minutes of silence while I eat it. {venue}, I’m ready.',
      photo: 'The last pot, eight minutes before it was gone.',
      arrival: 'The pot. THE POT.',
      plan: {
        type: 'meet_entrance',
        title: 'Hold the line together',
        body: 'First one there texts the others. We take turns for coffee.',
        where: 'The front of the line, hopefully',
        size: 5,
      },
    },
    {
      title: 'Wood-Fired Pizza in {district}',
      about:
        'A mobile oven, a sourdough older than the chef and as many slices as you can manage. You may shape your own.',
      theme: 'pizza',
      talk: [['¿De verdad puedes hacer la tuya?', 'Sí. La mía salió en forma de África y sabía increíble']],
      post: 'I’m told one may throw the dough in the air. {venue} has been warned.',
      photo: 'From last time. Mine is the one that looks like a continent.',
      arrival: 'Me dieron un delantal, esto va en serio',
      plan: {
        type: 'group_meetup',
        title: 'Half and half: swap slices',
        where: 'The table next to the oven',
        size: 8,
      },
    },
    {
      title: '{district} Chef’s Table',
      about:
        'Twelve seats, no menu, and the chef explains each plate before you can ruin it with salt. Say at the door what you can’t eat.',
      talk: [
        [
          'I’m vegan, is it worth it?',
          'Write to them first, they did seven vegan courses for me and didn’t sigh once',
          'that’s the review I needed',
        ],
      ],
      post: 'No menu and no choice. As someone who needs forty minutes to order, this is a holiday.',
      photo: 'Last time I was not allowed to add salt. They were right.',
      arrival: 'No menu, as promised',
    },
  ],
};

/**
 * A tasting lasts from 19:00 to 21:30 local time. Indexes 3 and 4 keep the length of 2.5 hours but
 * not the start: they begin two and three hours after the current full hour. From index 70 on, the
 * days spread over 29 instead of 7, so index 80 gives 1 + 80 % 29, which is 23 days ahead. Counts
 * recur within a title, such as the three classics that become three drinks in the post and the
 * four guest drinks that are all tasted before the vote. Titles here have no `plan` and no
 * `arrival`, both of which are optional.
 */
export const TASTINGS: EventFormat = {
  category: 'food_drink',
  venue: 'lounge',
  theme: 'bar',
  hours: [19, 2.5],
  price: 35,
  vibes: ['cocktails', 'date_night', 'social'],
  organizers: ['Second Helping', 'Velvet Hour'],
  texts: [
    {
      title: '{district} Cocktail Workshop',
      about:
        'Shake three classics with the people behind the bar at {venue}, and take the recipes home. Each comes in a zero-proof version.',
      talk: [['Do we get to flip the shaker?', 'You get to TRY', 'I’ll wear washable clothes']],
      post: 'By the end of the Cocktail Workshop I’ll be able to make three drinks. My friends may apply for invitations.',
      photo: 'My first sour, at the last workshop. It was, as the name says.',
    },
    {
      title: 'Natural Wine Night in {district}',
      about:
        'Six bottles from small growers, poured by somebody who won’t say “notes of saddle”. Bread and cheese are on the table.',
      talk: [
        [
          'I know nothing about wine. Zero.',
          'Good, then you’ll like the cloudy one',
          'I did like a cloudy one once!!',
        ],
      ],
      post: 'Cloudy, fizzy, slightly funky: the wine at {venue}, and me.',
      photo: 'Last time the cloudy one won. It always wins.',
    },
    {
      title: '{district} Guest Bartender Takeover',
      about:
        'Someone from a bar far away takes over the counter with four drinks of theirs. The regulars at {venue} vote for one to stay on the menu.',
      talk: [['Which one won last time?', 'The one with corn in it. I voted against it and I was wrong']],
      post: 'Doing my civic duty at {venue}: tasting all four before I vote.',
      photo: 'The corn drink from last time. I apologize for doubting it.',
    },
  ],
};
