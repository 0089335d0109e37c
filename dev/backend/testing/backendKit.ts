import { randomUUID } from 'node:crypto';

import type { Session } from '@supabase/supabase-js';
import type { Pool } from 'pg';

import { createBackendClient, type BackendClient, type ClientAuthOptions } from '../backendClient';
import type { BackendAddress } from '../backendOptions';
import type { InboxMessage } from '../inbox/inbox';
import { openPool, sqlAsMember, sqlOn, type Sql } from '../postgres/connections';
import type { SchemaError } from '../rest/schemaErrors';

export type Member = { id: string; email: string; password: string; session: Session; client: BackendClient };

export type MemberOptions = {
  id?: string;
  email?: string;
  password?: string;
  userMetadata?: Record<string, unknown>;
  appMetadata?: Record<string, unknown>;
};

export type BackendKit = ReturnType<typeof createBackendKit>;

/** The address is read only when needed, so that `beforeAll` can start the backend. */
export function createBackendKit(getAddress: () => BackendAddress) {
  const clients: BackendClient[] = [];
  let pool: Pool | undefined;
  const getPool = () => (pool ??= openPool(getAddress().databaseUrl));

  function openClient(key: string, auth?: ClientAuthOptions): BackendClient {
    const client = createBackendClient(getAddress().url, key, auth);
    clients.push(client);
    return client;
  }

  async function control<T>(method: string, path: string): Promise<T> {
    const { url, secretKey } = getAddress();
    const response = await fetch(`${url}/dev/${path}`, { method, headers: { apikey: secretKey } });
    if (!response.ok) throw new Error(`${method} ${path}: ${await response.text()}`);
    return response.json();
  }

  /** Runs SQL as the role that runs migrations, which bypasses row-level security. */
  const sql: Sql = (text, values) => sqlOn(getPool())(text, values);
  const guest = (auth?: ClientAuthOptions) => openClient(getAddress().publishableKey, auth);
  const service = () => openClient(getAddress().secretKey);
  const inbox = (to: string) => control<InboxMessage[]>('GET', `messages?to=${encodeURIComponent(to)}`);
  const takeSchemaErrors = () => control<SchemaError[]>('DELETE', 'schema-errors');
  const takeWarnings = () => control<string[]>('DELETE', 'warnings');

  async function signIn({ email, password }: Pick<Member, 'email' | 'password'>): Promise<Member> {
    const client = guest();
    const { data, error } = await client.auth.signInWithPassword({ email, password });
    if (error) throw error;
    return { id: data.user.id, email, password, session: data.session, client };
  }

  return {
    get address() {
      return getAddress();
    },
    sql,
    guest,
    service,
    signIn,
    /** Newest first. */
    inbox,
    /** Returns and clears the schema errors. A test fails if any are left, so call this in a test that expects one. */
    takeSchemaErrors,
    /** Returns and clears the database's warnings, such as for a trigger that failed without undoing the change. */
    takeWarnings,

    sqlAs: (member: { id: string } | null) => sqlAsMember(getPool(), member?.id ?? null),

    async createMember(options: MemberOptions = {}): Promise<Member> {
      const { id = randomUUID(), email = `member-${id}@example.com`, password = randomUUID() } = options;
      const { error } = await service().auth.admin.createUser({
        id,
        email,
        password,
        email_confirm: true,
        user_metadata: options.userMetadata,
        app_metadata: options.appMetadata,
      });
      if (error) throw error;
      return signIn({ email, password });
    },

    async lastMessage(to: string): Promise<InboxMessage> {
      const [message] = await inbox(to);
      if (!message) throw new Error(`Nothing was sent to ${to}.`);
      return message;
    },

    /**
     * Confirms an email's token with a GET request, as a default email of Supabase does. Returns the address to which
     * the backend redirects the browser. The links in the app's own emails open the app instead.
     */
    async followLink({ link }: Pick<InboxMessage, 'link'>): Promise<string> {
      if (!link) throw new Error('The message holds no link.');
      const { origin, pathname, searchParams } = new URL(link);
      const {
        token_hash: token = '',
        type = '',
        redirect_to = origin + pathname,
      } = Object.fromEntries(searchParams);
      const verification = new URL('/auth/v1/verify', getAddress().url);
      verification.search = new URLSearchParams({ token, type, redirect_to }).toString();
      const response = await fetch(verification, { redirect: 'manual' });
      return response.headers.get('location') ?? '';
    },

    /** Runs a scheduled job now, and waits for the server functions that it calls. */
    async runJob(name: string): Promise<void> {
      await control('POST', `jobs/${encodeURIComponent(name)}`);
    },

    async assertNoFaults(): Promise<void> {
      const [errors, warnings] = await Promise.all([takeSchemaErrors(), takeWarnings()]);
      const lines = [
        ...errors.map(
          ({ request, code, message }) => `A request does not fit the schema: ${request}: ${code} ${message}`,
        ),
        ...warnings.map((warning) => `The database warns: ${warning}`),
      ];
      if (lines.length > 0) throw new Error(lines.join('\n'));
    },

    /** Refuses session renewals or image resizing with the given HTTP status. An empty record ends the outage. */
    async refuse(outages: { renewals?: number; resizing?: number }): Promise<void> {
      const query = Object.entries(outages).map(([name, status]) => `${name}=${status}`);
      await control('PUT', `outages?${query.join('&')}`);
    },

    async close(): Promise<void> {
      await Promise.all(clients.splice(0).map((client) => client.removeAllChannels()));
      await pool?.end();
      pool = undefined;
    },
  };
}
