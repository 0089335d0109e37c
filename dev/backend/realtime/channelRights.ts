/*
 * Answers what a caller may read and write on a channel by trying it in a transaction that is
 * rolled back. Public channels skip the trial and are open. For a private one, test messages are
 * inserted first, then the caller's identity is assumed, and each extension is read and written
 * under it.
 */
import { DatabaseError, type Pool } from 'pg';

import type { Claims } from '../gateway/callers';
import { assumeIdentity, inTransaction, type Sql } from '../postgres/connections';

export type ChannelName = { topic: string; isPrivate: boolean };

type Extension = 'broadcast' | 'presence';
export type ChannelRights = Record<Extension, { read: boolean; write: boolean }>;

const OPEN = { read: true, write: true };
const INSERT_MESSAGE = 'insert into realtime.messages (topic, extension, private) values ($1, $2, true)';

async function tryExtension(sql: Sql, topic: string, extension: Extension) {
  const visible = await sql('select from realtime.messages where topic = $1 and extension = $2', [
    topic,
    extension,
  ]);
  // A refused insert aborts the transaction. Going back to the savepoint makes it usable for the
  // next extension, and also removes the row of a successful insert.
  await sql('savepoint attempt');
  const write = await sql(INSERT_MESSAGE, [topic, extension]).then(
    () => true,
    (error: unknown) => {
      // 42501 is Postgres's code for insufficient privilege, which a violated row policy raises
      // too. Another error is a real failure, not an answer.
      if (error instanceof DatabaseError && error.code === '42501') return false;
      throw error;
    },
  );
  await sql('rollback to attempt');
  return { read: visible.length > 0, write };
}

/** Finds the caller's rights on a private channel by writing and reading test messages under the channel's policies. */
export async function findChannelRights(
  pool: Pool,
  caller: Claims,
  channel: ChannelName,
): Promise<ChannelRights> {
  if (!channel.isPrivate) return { broadcast: OPEN, presence: OPEN };
  const { topic } = channel;

  async function trial(sql: Sql) {
    // These rows are written before the identity changes, so that a read policy has something to
    // show or hide.
    await sql(INSERT_MESSAGE, [topic, 'broadcast']);
    await sql(INSERT_MESSAGE, [topic, 'presence']);
    await sql(`select set_config('realtime.topic', $1, true)`, [topic]);
    await assumeIdentity(sql, caller);
    return {
      broadcast: await tryExtension(sql, topic, 'broadcast'),
      presence: await tryExtension(sql, topic, 'presence'),
    };
  }
  return inTransaction(pool, trial, 'rollback');
}
