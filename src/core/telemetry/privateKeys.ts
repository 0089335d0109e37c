/** Secrets, contact details and whereabouts, which neither analytics nor an error report may carry. In lower case. */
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
