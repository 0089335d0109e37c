import { nameMediaType, readListPosition, readMediaViewerItems } from './mediaViewerItems';

test('the media viewer ignores missing or invalid parameters of its link, and shows a media type as words', () => {
  expect([undefined, '-4', 'abc', '2'].map(readListPosition)).toEqual([0, 0, 0, 2]);
  expect([undefined, 'not json', '{"id":"a"}', '[null]'].flatMap(readMediaViewerItems)).toEqual([]);
  expect(readMediaViewerItems('[{"id":"a","url":5}]')).toEqual([{ id: 'a', url: '', type: 'photo' }]);
  expect(nameMediaType('pulse_clip')).toBe('Pulse Clip');
});
