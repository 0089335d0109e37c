import { venueFallbackSources } from '../catalog/fallbackMedia';
import { getVenueFallbackImage } from './surfaceImageSources';

const SELLERS = 'https://s1.ticketm.net/a.jpg';

test('a venue without an id, a name or a city gets the first fallback picture', () => {
  expect(getVenueFallbackImage({ cityKey: '' })).toBe(venueFallbackSources[0]);
});

test("a ticket seller's picture may be used for a venue", () => {
  expect(getVenueFallbackImage({ venueThumbnail: SELLERS })).toEqual({ uri: SELLERS });
});
