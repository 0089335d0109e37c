/*
 * Runs each parser of row values on a table of inputs. What a parser can't read gives undefined,
 * or an empty list for the list parser, and never an exception: '[1]' is valid JSON but no object,
 * so it gives undefined.
 */
import { parseJsonObject, parseOptionalBoolean, parseOptionalNumber, parseStringArray } from './rowValues';

test.each<[(value: unknown) => unknown, unknown, unknown]>([
  [parseOptionalNumber, ' 40.7 ', 40.7],
  [parseOptionalNumber, '', undefined],
  [parseOptionalNumber, 'abc', undefined],
  [parseOptionalNumber, Infinity, undefined],
  [parseOptionalBoolean, ' YES ', true],
  [parseOptionalBoolean, 0, false],
  [parseOptionalBoolean, 2, undefined],
  [parseStringArray, 'a; b,', ['a', 'b']],
  [parseStringArray, '["a", " b ", 3]', ['a', 'b']],
  [parseStringArray, 7, []],
  [parseJsonObject, '{"a":1}', { a: 1 }],
  [parseJsonObject, '[1]', undefined],
  [parseJsonObject, '{broken', undefined],
])('the parser %p reads %p as %p', (parse, value, expected) => {
  expect(parse(value)).toEqual(expected);
});
