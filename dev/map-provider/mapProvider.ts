import { Hono, type MiddlewareHandler } from 'hono';

import { directions } from './directions';
import { geocoder } from './geocoder';
import { library } from './library';
import { placeSearch } from './placeSearch';
import { styles } from './styles';
import { tiles } from './tiles';

const requireToken: MiddlewareHandler = async (context, next) =>
  context.req.query('access_token') ? next() : context.json({ message: 'Not Authorized - No Token' }, 401);

const FONT_WITHOUT_LETTERS = new Uint8Array([0x0a, 0]);

/**
 * Answers like the map provider, but without an account or a network. Everything except the library needs an access
 * token, but any token is accepted.
 */
export const mapProvider = new Hono()
  .route('/library', library)
  .use(requireToken)
  .route('/search/geocode/v6', geocoder)
  .route('/search/searchbox/v1', placeSearch)
  .route('/directions/v5/mapbox', directions)
  .route('/styles/v1/mapbox', styles)
  .route('/v4', tiles)
  // Mapbox GL asks here whether the token is valid.
  .get('/map-sessions/v1', (context) => context.body(null, 200))
  .get('/fonts/v1/*', (context) => context.body(FONT_WITHOUT_LETTERS, 200));
