import { nameMediaType, readListPosition, readMediaViewerItems } from './mediaViewerItems';

test('a link opens the media viewer even if its parameters are missing or invalid', () => {
  expect([undefined, '-4', 'abc', '2'].map(readListPosition)).toEqual([0, 0, 0, 2]);
  expect([undefined, 'not json', '{"id":"a"}', '[null]'].flatMap(readMediaViewerItems)).toEqual([]);
  expect(readMediaViewerItems('[{"id":"a","url":5}]')).toEqual([{ id: 'a', url: '', type: 'photo' }]);
  expect(nameMediaType('pulse_clip')).toBe('Pulse Clip');
});
