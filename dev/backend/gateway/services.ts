import type { ContentfulStatusCode } from 'hono/utils/http-status';
import type { Pool } from 'pg';

import type { Inbox } from '../inbox/inbox';
import type { Sql } from '../postgres/connections';
import type { SchemaError } from '../rest/schemaErrors';
import type { Keys } from './keys';

/** What every service behind the gateway shares. */
export type Services = {
  url: string;
  keys: Keys;
  inbox: Inbox;
  /** A superuser's connections: take on the caller's identity before acting for them. */
  pool: Pool;
  sql: Sql;
  /** What is refused for now and with which status, as by a hosted project that is busy, paused or over its quota. */
  outages: { renewals?: ContentfulStatusCode; resizing?: ContentfulStatusCode };
  reportSchemaError: (error: SchemaError) => void;
};
