import { isSameValue, mergeEdits, mergeTexts } from './edits';

const salsa = { id: 'salsa', label: 'Salsa' };
const jazz = { id: 'jazz', label: 'Jazz' };
const chess = { id: 'chess', label: 'Chess' };
const shown = { bio: 'Old', city: 'Miami', tastes: [salsa, jazz] };

test.each([
  ['another field', { city: 'Boston' }, { bio: '' }, { bio: '', city: 'Boston' }],
  ['the same field', { bio: 'Theirs' }, { bio: 'Mine' }, { bio: 'Mine' }],
  ['a field that was left alone', { bio: 'Theirs' }, { bio: 'Old' }, { bio: 'Theirs' }],
  ['a list', { tastes: [jazz, chess] }, { tastes: [salsa] }, { tastes: [chess] }],
  [
    'a list to whose start the member adds an entry',
    { tastes: [jazz] },
    { tastes: [chess, salsa, jazz] },
    { tastes: [chess, jazz] },
  ],
  [
    'an entry',
    { tastes: [salsa] },
    { tastes: [{ ...salsa, label: 'Son' }, jazz, chess] },
    { tastes: [{ ...salsa, label: 'Son' }, chess] },
  ],
])(
  "applies a member's edits to a version in which another device has changed %s",
  (_name, theirs, mine, expected) => {
    const edited = { ...shown, ...mine };
    const merged = mergeEdits({ ...shown, ...theirs }, shown, edited);

    expect(merged).toEqual({ ...shown, ...theirs, ...expected });
    expect(mergeEdits(merged, shown, edited)).toEqual(merged);
  },
);

test('removing a text keeps what has been written in its place elsewhere', () => {
  const shown = { ana: 'Hi', ben: 'Hello' };
  expect(mergeTexts({ ana: 'Hi', ben: 'Hello you' }, shown, {})).toEqual({ ben: 'Hello you' });
});

test('plain values are compared by their content, and maps and dates by identity', () => {
  expect(isSameValue({ a: [1, { b: null }] }, { a: [1, { b: null }], c: undefined })).toBe(true);
  expect(isSameValue({ a: [1, 2] }, { a: [2, 1] })).toBe(false);
  expect(isSameValue(new Map([['a', 1]]), new Map([['a', 2]]))).toBe(false);
  expect(isSameValue(new Date(1), new Date(2))).toBe(false);
});
