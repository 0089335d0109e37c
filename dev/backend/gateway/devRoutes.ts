import { setImmediate as untilRead } from 'node:timers/promises';

import { Hono } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import { z } from 'zod';

import { renderInboxPage } from '../inbox/inboxPage';
import type { JobRunner } from '../jobs/jobRunner';
import type { SchemaError } from '../rest/schemaErrors';
import { createReviewRoutes } from '../review/reviewRoutes';
import { requireServiceRole } from './callers';
import { parseInput, Refusal } from './refusal';
import type { Services } from './services';

const LOOPBACK_NAMES = ['127.0.0.1', 'localhost'];

const statusShape = z.coerce.number().int().min(400).max(599).pipe(z.custom<ContentfulStatusCode>());
const outageShape = z.object({ renewals: statusShape.optional(), resizing: statusShape.optional() });

/** These are kept until a test reads them. */
type UnheardFaults = { schemaErrors: SchemaError[]; warnings: string[] };

export function createDevRoutes(services: Services, faults: UnheardFaults, jobs: JobRunner) {
  return new Hono()
    .use(async (c, next) => {
      // These pages show sign-in codes and can approve content. Any other host name may be a website whose DNS points
      // to this machine.
      if (!LOOPBACK_NAMES.includes(new URL(c.req.url).hostname)) {
        throw new Refusal(403, 'forbidden', 'These pages open only on this machine');
      }
      await next();
    })
    .get('/inbox', (c) =>
      c.html(renderInboxPage(services.inbox.list()), 200, { 'Cache-Control': 'no-store' }),
    )
    .route('/review', createReviewRoutes(services))
    .use(async (c, next) => {
      await requireServiceRole(services, c);
      await next();
    })
    .get('/messages', (c) => c.json(services.inbox.list(c.req.query('to'))))
    .post('/jobs/:name', async (c) => {
      await jobs.runNow(c.req.param('name'));
      return c.json({});
    })
    .put('/outages', (c) => {
      const { renewals, resizing } = parseInput(outageShape, c.req.query());
      return c.json(Object.assign(services.outages, { renewals, resizing }));
    })
    .delete('/schema-errors', (c) => c.json(faults.schemaErrors.splice(0)))
    .delete('/warnings', async (c) => {
      // Before this request, Postgres may have printed warnings that this process hasn't read yet. So wait for them.
      await untilRead();
      return c.json(faults.warnings.splice(0));
    });
}
