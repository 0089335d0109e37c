import { nameMediaType, readListPosition, readMediaViewerItems } from './mediaViewerItems';

test('an address opens the viewer, whatever its parameters', () => {
  expect([undefined, '-4', 'abc', '2'].map(readListPosition)).toEqual([0, 0, 0, 2]);
  expect([undefined, 'not json', '{"id":"a"}', '[null]'].flatMap(readMediaViewerItems)).toEqual([]);
  expect(readMediaViewerItems('[{"id":"a","url":5}]')).toEqual([{ id: 'a', url: '', type: 'photo' }]);
  expect(nameMediaType('pulse_clip')).toBe('Pulse Clip');
});
