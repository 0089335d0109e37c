import { chooseFromMany, keepFewOfEach } from './authorShares';

test('one author can’t fill a list, and fills a preview only if there is nothing else', () => {
  const items = ['a1', 'a2', 'a3', 'a4', 'b1', 'a5', 'c1'];
  const authorOf = (item: string) => item[0];
  expect(keepFewOfEach(items, authorOf, 3)).toEqual(['a1', 'a2', 'a3', 'b1', 'c1']);
  expect(chooseFromMany(items, authorOf, 4)).toEqual(['a1', 'a2', 'b1', 'c1']);
  expect(chooseFromMany(items.slice(0, 5), authorOf, 4)).toEqual(['a1', 'a2', 'a3', 'b1']);
});
