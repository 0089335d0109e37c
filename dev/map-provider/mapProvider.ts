import { Hono } from 'hono';

import { geocoder } from './geocoder';

/** Answers as the map provider would, with no account and no network. Any access token is accepted, but one is required. */
export const mapProvider = new Hono()
  .use('/search/*', async (context, next) =>
    context.req.query('access_token') ? next() : context.json({ message: 'Not Authorized - No Token' }, 401),
  )
  .route('/search/geocode/v6', geocoder);
