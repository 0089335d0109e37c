/*
 * Checks that a switched-off sport affects just its own events, and that each setting is judged
 * separately.
 */
import { isSportSwitchedOff } from './sportChoices';

test('a sport that is switched off hides its own events, and no others', () => {
  const off = { basketball: { showEvents: false, alertsEnabled: true, favoriteIds: [] } };
  const hides = (title: string) => isSportSwitchedOff({ title }, off, 'showEvents');
  expect(['Lakers watch party', 'Live jazz', 'World Cup final'].map(hides)).toEqual([true, false, false]);
  // Basketball alerts are still on here.
  expect(isSportSwitchedOff({ title: 'Lakers watch party' }, off, 'alertsEnabled')).toBe(false);
});
