import { setImmediate as untilRead } from 'node:timers/promises';

import { Hono } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import { z } from 'zod';

import { renderInboxPage } from '../inbox/inboxPage';
import type { JobRunner } from '../jobs/jobRunner';
import type { SchemaError } from '../rest/schemaErrors';
import { createReviewRoutes } from '../review/reviewRoutes';
import { signLink } from '../storage/signedLinks';
import { requireServiceRole } from './callers';
import { parseInput } from './refusal';
import type { Services } from './services';
import { requireLoopbackName } from './staffPages';

const FILE_LINK_SECONDS = 600;

const statusShape = z.coerce.number().int().min(400).max(599).pipe(z.custom<ContentfulStatusCode>());
const outageShape = z.object({ renewals: statusShape.optional(), resizing: statusShape.optional() });

/** These are kept until a test reads them. */
type UnheardFaults = { schemaErrors: SchemaError[]; warnings: string[] };

export function createDevRoutes(services: Services, faults: UnheardFaults, jobs: JobRunner) {
  const { pool, keys } = services;
  const linkFiles = (bucket: string, names: string[]) =>
    Promise.all(
      names.map(async (name) => `/storage/v1${await signLink(keys, { bucket, name }, FILE_LINK_SECONDS)}`),
    );
  return new Hono()
    .use(requireLoopbackName)
    .get('/inbox', (c) =>
      c.html(renderInboxPage(services.inbox.list()), 200, { 'Cache-Control': 'no-store' }),
    )
    .route('/review', createReviewRoutes({ pool, linkFiles }))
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
