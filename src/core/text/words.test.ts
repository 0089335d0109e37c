import { foldWords } from './fold';
import { containsWholePhrase } from './words';

test.each([
  ['Watch PARTY', 'art', false],
  ['Party, then art!', 'art', true],
  ['São-Paulo nights', 'sao paulo', true],
  ['Anything', '', false],
])('in %j the phrase %j is found: %s', (text, phrase, expected) => {
  expect(containsWholePhrase(foldWords(text), phrase)).toBe(expected);
});
