import type { ContentfulStatusCode } from 'hono/utils/http-status';
import type { Pool } from 'pg';

import type { Inbox } from '../inbox/inbox';
import type { Sql } from '../postgres/connections';
import type { SchemaError } from '../rest/schemaErrors';
import type { Keys } from './keys';

export type Services = {
  url: string;
  keys: Keys;
  inbox: Inbox;
  /** Connections of a superuser. Before acting for a caller, switch to the caller's identity. */
  pool: Pool;
  sql: Sql;
  /**
   * The requests that are refused for now, with their status. This simulates a hosted project that is busy, paused or
   * over its quota.
   */
  outages: { renewals?: ContentfulStatusCode; resizing?: ContentfulStatusCode };
  reportSchemaError: (error: SchemaError) => void;
};
