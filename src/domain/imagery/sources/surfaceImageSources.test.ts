import { venueFallbackSources } from '../catalog/fallbackMedia';
import { getVenueFallbackImage } from './surfaceImageSources';

const SELLERS = 'https://s1.ticketm.net/a.jpg';

test('a venue without a seed gets the first picture of the pool', () => {
  expect(getVenueFallbackImage({ cityKey: '' })).toBe(venueFallbackSources[0]);
});

test("a ticket seller's picture may be used for a venue", () => {
  expect(getVenueFallbackImage({ venueThumbnail: SELLERS })).toEqual({ uri: SELLERS });
});
