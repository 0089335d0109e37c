/**
 * The names of properties that contain secrets, contact details or locations, in lower case. Neither analytics nor
 * error reports may contain such properties.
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
