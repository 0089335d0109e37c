import { buildMapboxStaticImageUrl } from './staticMapImage';

it('asks for the longitude first, and escapes the token', () => {
  const url = new URL(buildMapboxStaticImageUrl(40.71, -74, 'pk.a&b', { zoom: 12 }));
  expect(url.pathname).toMatch(/\/static\/-74,40\.71,12,0\/600x300$/);
  expect(url.searchParams.get('access_token')).toBe('pk.a&b');
});
