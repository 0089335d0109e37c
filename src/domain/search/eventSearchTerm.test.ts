import { listOtherWordings, resolveBackendEventSearchTerm } from './eventSearchTerm';
import { parseSceneSearchQuery } from './scene/parseSceneQuery';

test.each([
  ['jazz brunch', 'jazz brunch'],
  ['salsa tonight', 'salsa'],
  ['Brazil watch party', 'brazil'],
  ['Mexico vs Brazil', 'mexico brazil'],
  ['watch party', 'watch party'],
  ['comedia esta noche', 'comedy'],
  ['rooftop bars', 'rooftop bars'],
])('for "%s" the backend looks for events with "%s"', (query, term) => {
  const parsed = parseSceneSearchQuery(query);
  expect(resolveBackendEventSearchTerm({ parsed, query, localHitCount: 0 })).toBe(term);
});

test('subjects are searched in every language, without repeating words', () => {
  expect(listOtherWordings(parseSceneSearchQuery('comedy tonight'), 'comedy')).toEqual(['comedia', 'humour']);
  expect(listOtherWordings(parseSceneSearchQuery('jazz brunch'), 'jazz brunch')).toEqual([]);
});
