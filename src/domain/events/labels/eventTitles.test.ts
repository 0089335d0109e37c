import { formatEventDisplayTitle, formatGenericEventTitleWithContext } from './eventTitles';
import { formatEventLocationLine } from './venueNames';

const PLACE = { venueName: 'Copper Room', city: 'Austin' };

test.each([
  ['Jazz &amp;   Blues&nbsp;Night &#x1F3B7;', 'Jazz & Blues Night 🎷'],
  ['Odd &#0; &#xD800; &constructor;', 'Odd &#0; &#xD800; &constructor;'],
  ['TBD vs. TBD: Final', 'Final'],
  ['Jazz Night - copper room', 'Jazz Night'],
  ['Jazz Night at Copper Room', 'Jazz Night at Copper Room'],
  ['Show - Copper Room · Austin', 'Show - Copper Room'],
  [
    "THE BEST DJS OF NYC: A MOTHER'S DAY R&B FIESTA EN MÉXICO",
    "The Best DJs of NYC: A Mother's Day R&B Fiesta En México",
  ],
  ['ABBA', 'ABBA'],
  ['حفلة رأس السنة (VIP)', 'حفلة رأس السنة (VIP)'],
  ['2ª FERIA DEL LIBRO', '2ª Feria Del Libro'],
  ['BTS 팬 모임', 'BTS 팬 모임'],
  ['LUNAR NEW YEAR GALA 春节晚会', 'Lunar New Year Gala 春节晚会'],
])('the title %p is shown as %p', (raw, shown) => {
  expect(formatEventDisplayTitle(raw, PLACE)).toBe(shown);
});

test.each([
  ['Watch Party', { venueName: 'Venue', city: 'Austin' }, 'Matchday watch party in Austin'],
  ['community watch party', { ...PLACE, teamLabel: 'Mexico' }, 'Mexico watch party at Copper Room'],
  ['Watch Party at Bar X', PLACE, 'Watch Party at Bar X'],
])('the general title %p with %j becomes %p', (title, context, expanded) => {
  expect(formatGenericEventTitleWithContext(title, context)).toBe(expanded);
});

test.each([
  [{ venueName: 'Quay 9 - Rooftop – Brooklyn', city: 'New York' }, 'Quay 9 Rooftop · Brooklyn'],
  [{ venueName: 'Rink at Rockefeller Center', city: 'New York' }, 'Rink at Rockefeller Center · Manhattan'],
  [{ venueName: 'TBD', city: 'Chicago' }, 'Chicago'],
  [{ venueName: 'Brooklyn Lanes', neighborhood: 'Brooklyn', city: 'NYC / New Jersey' }, 'Brooklyn Lanes'],
  [{}, ''],
])('the location line of %j is %p', (place, line) => {
  expect(formatEventLocationLine(place)).toBe(line);
});
