import { Hono, type MiddlewareHandler } from 'hono';

import { directions } from './directions';
import { geocoder } from './geocoder';
import { library } from './library';
import { outlines } from './outlines';
import { placeSearch } from './placeSearch';
import { styles } from './styles';

const requireToken: MiddlewareHandler = async (context, next) =>
  context.req.query('access_token') ? next() : context.json({ message: 'Not Authorized - No Token' }, 401);

/**
 * Answers like the map provider, but without an account or a network. Searches and directions need an access token, but
 * any token is accepted.
 */
export const mapProvider = new Hono()
  .use('/search/*', requireToken)
  .use('/directions/*', requireToken)
  .route('/search/geocode/v6', geocoder)
  .route('/search/searchbox/v1', placeSearch)
  .route('/directions/v5/mapbox', directions)
  .route('/library', library)
  .route('/styles', styles)
  .route('/outlines', outlines);
