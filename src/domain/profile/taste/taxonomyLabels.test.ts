/*
 * Checks that spelling variants of one tribe, in its id or in its name, end as one entry. Four
 * inputs must leave two catalog ids, in order of first appearance.
 */
import { dedupeTribes } from './taxonomyLabels';
import { buildProfileTribe } from './tribeCatalog';

test('a tribe stays once, under its catalog id, however its id or name is spelt', () => {
  const tribes = [
    ['fan_watch_party', 'Watch parties'],
    ['tribe-fan-watch-party', 'Another name'],
    ['night-owls', 'Night Owls'],
    ['owls', 'night  owls'],
  ] as const;
  const kept = dedupeTribes(tribes.map(([id, name]) => buildProfileTribe(id, name, 'other')));
  expect(kept.map(({ id }) => id)).toEqual(['tribe-fan-watch-party', 'tribe-night-owls']);
});
