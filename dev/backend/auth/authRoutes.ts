import { Hono } from 'hono';

import { requireApiKey } from '../gateway/callers';
import { asRefusal, Refusal } from '../gateway/refusal';
import { createAdminRoutes } from './adminRoutes';
import type { AuthContext } from './authContext';
import { createCodeRoutes, createLinkRoutes } from './codeRoutes';
import { providerDisabled } from './identityTokens';
import { createMemberRoutes } from './memberRoutes';
import { allowedRedirect, withError } from './redirects';
import { createTokenRoutes } from './tokenRoutes';

export function createAuthRoutes(auth: AuthContext) {
  return new Hono()
    .route('/', createLinkRoutes(auth))
    .get('/authorize', (c) => {
      // Return to the app immediately with an error. Apple and Google show their sign-in pages only for apps that are
      // registered with them.
      const { code, message } = providerDisabled();
      return c.redirect(
        withError(allowedRedirect(auth, c.req.query('redirect_to')), code, message).href,
        303,
      );
    })
    .use(async (c, next) => {
      requireApiKey(auth.keys, c.req.header('apikey'));
      await next();
    })
    .get('/health', (c) => c.json({ name: 'auth' }))
    .route('/', createTokenRoutes(auth))
    .route('/', createCodeRoutes(auth))
    .route('/', createMemberRoutes(auth))
    .route('/admin', createAdminRoutes(auth))
    .all('/*', (c) => {
      throw new Refusal(404, 'not_found', `The local backend does not offer ${c.req.method} ${c.req.path}`);
    })
    .onError((error, c) => {
      const { status, code, message } = asRefusal(error);
      return c.json({ code: status, error_code: code, msg: message }, status);
    });
}
