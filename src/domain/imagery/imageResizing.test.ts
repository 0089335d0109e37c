import { applyResizedImageSource, originalSupabaseStorageUrl, resizedImageUrl } from './imageResizing';

const OBJECT = 'https://app.supabase.co/storage/v1/object/public/event-images/a.jpg';
const RENDER = 'https://app.supabase.co/storage/v1/render/image/public/event-images/a.jpg';
const UPLOAD = 'https://res.cloudinary.com/demo/image/upload';
const LIMIT = 'w_800,c_limit,f_auto,q_auto';
const MAP = 'https://api.mapbox.com/styles/v1/dark/static/-74,40,12';

it.each([
  [OBJECT, `${RENDER}?width=800&resize=contain`],
  [`${RENDER}?width=1200&resize=cover`, `${RENDER}?width=800&resize=cover`],
  [`${OBJECT}?token=t`, `${OBJECT}?token=t`],
  [`${UPLOAD}/v17/sample.jpg`, `${UPLOAD}/${LIMIT}/v17/sample.jpg`],
  [`${UPLOAD}/my_photo.jpg`, `${UPLOAD}/${LIMIT}/my_photo.jpg`],
  [`${UPLOAD}/c_fill,h_200,w_300/sample.jpg`, `${UPLOAD}/${LIMIT},c_fill,h_200/sample.jpg`],
  ['https://a.imgix.net/b.jpg?fit=crop', 'https://a.imgix.net/b.jpg?fit=crop&w=800&auto=format'],
  [`${MAP}/600x400@2x?logo=false`, `${MAP}/800x533@2x?logo=false`],
  [`${MAP}/0x720`, `${MAP}/800x720`],
  [' https://Other.example/storage/v1/object/a b.jpg ', 'https://Other.example/storage/v1/object/a b.jpg'],
  ['file:///photo.jpg', 'file:///photo.jpg'],
  ['https://', 'https://'],
  ['  ', null],
])('a card requests %s as %s', (address, resized) => {
  expect(resizedImageUrl(address, 'card')).toBe(resized);
});

it('finds the original address of a resized picture, keeping its token', () => {
  const resized = `${RENDER}?token=t&width=800&quality=70`;
  expect(originalSupabaseStorageUrl(resized)).toBe(`${OBJECT}?token=t`);
  expect(resizedImageUrl(resized, 'card', { supabaseTransformsEnabled: false })).toBe(`${OBJECT}?token=t`);
  expect(originalSupabaseStorageUrl(OBJECT)).toBeNull();
});

it('keeps a source’s headers, and returns the same object if nothing changes', () => {
  const headers = { authorization: 'Bearer x' };
  const foreign = { uri: 'https://other.example/a.jpg', headers };
  expect(applyResizedImageSource(foreign)).toBe(foreign);
  expect(applyResizedImageSource({ uri: OBJECT, headers }, 'avatar')).toEqual({
    uri: `${RENDER}?width=256&resize=contain`,
    headers,
  });
});
