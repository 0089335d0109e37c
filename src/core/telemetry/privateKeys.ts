/**
 * Keys of secrets, contact details and locations, in lower case. Neither analytics nor error reports may contain them.
 */
export const PRIVATE_KEYS = [
  'token',
  'access_token',
  'refresh_token',
  'password',
  'secret',
  'apikey',
  'api_key',
  'authorization',
  'email',
  'phone',
  'lat',
  'lng',
  'latitude',
  'longitude',
];
