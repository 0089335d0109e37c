import { chooseFromMany } from './authorShares';

test('an author can’t push others out of a list, and fills only the places that nobody else needs', () => {
  const items = ['a1', 'a2', 'a3', 'a4', 'b1', 'a5', 'c1'];
  const choose = (count: number, few?: number) =>
    chooseFromMany(items, (item) => item[0], count, few).join(' ');
  expect(choose(4)).toBe('a1 a2 b1 c1');
  expect(choose(5, 3)).toBe('a1 a2 a3 b1 c1');
  expect(choose(6, 3)).toBe('a1 a2 a3 a4 b1 c1');
});
