import { EVENT_ARTWORK_PLACEHOLDER } from '../catalog/brandAssets';
import { cityImages } from '../catalog/cityCatalog';
import { eventFallbackSources, fallbackMedia, venueFallbackSources } from '../catalog/fallbackMedia';
import { miscFallbackSources } from '../catalog/sceneImages';
import {
  getVenueFallbackImage,
  resolveNotificationThumbnailImageSource,
  resolveProfileAvatarImageSource,
  resolveProfileMediaImageSource,
  resolveProfileTribeCardImageSource,
  resolvePulseEventCardImageSource,
  resolveTravelModeCityImageSource,
} from './surfaceImageSources';

const PHOTO = 'https://photos.example/own.jpg';
const SELLERS = 'https://s1.ticketm.net/a.jpg';

test('a picture that failed gives way to the artwork of its surface', () => {
  const resolveAll = (forceFallback: boolean) => [
    resolvePulseEventCardImageSource({ imageUrl: PHOTO }, { forceFallback }),
    resolveProfileAvatarImageSource({ socialAvatar: PHOTO }, { forceFallback }),
    resolveTravelModeCityImageSource(
      { cityHeroImage: PHOTO, regionalFallbackKey: 'queens_ny' },
      { forceFallback },
    ),
  ];
  expect(resolveAll(false)).toEqual([{ uri: PHOTO }, { uri: PHOTO }, { uri: PHOTO }]);
  expect(resolveAll(true)).toEqual([
    EVENT_ARTWORK_PLACEHOLDER,
    fallbackMedia.globalProfileAvatar.src,
    cityImages.nycQueensSubwayUnisphere.src,
  ]);
});

test('seeded picks keep their places in the pools', () => {
  expect(getVenueFallbackImage({ cityKey: '' })).toBe(venueFallbackSources[0]);
  expect(resolveProfileMediaImageSource({})).toBe(miscFallbackSources[0]);
  expect(resolveProfileTribeCardImageSource({})).toBe(eventFallbackSources[6]);
});

test("a ticket seller's picture may stand for a venue, but not for an event of unknown origin", () => {
  expect(getVenueFallbackImage({ venueThumbnail: SELLERS })).toEqual({ uri: SELLERS });
  expect(resolveNotificationThumbnailImageSource({ thumbnailUrl: SELLERS })).toBe(EVENT_ARTWORK_PLACEHOLDER);
});
