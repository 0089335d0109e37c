/*
 * Empties an outbox table in the database and hands each entry to the hub or to change delivery. A
 * notification only says that there is something to fetch; the entries come from the table.
 * Draining goes through one queue.
 */
import { createQueue } from '@/core/async/queue';

import type { Services } from '../gateway/services';
import { deliverChange, type Change } from './changeDelivery';
import type { ChannelHub } from './channelHub';

type Entry =
  | ({ kind: 'change' } & Change)
  | { kind: 'broadcast'; topic: string; private: boolean; event: string; payload: unknown };

/** Delivers the entries of `realtime.outbox`, in order. */
export async function watchOutbox(services: Services, hub: ChannelHub): Promise<() => Promise<void>> {
  const enqueue = createQueue();

  async function drain(): Promise<void> {
    // `delete ... returning` promises no order, hence the sort outside it.
    const rows = await services.sql<{ entry: Entry }>(
      'with taken as (delete from realtime.outbox returning *) select entry from taken order by id',
    );
    for (const { entry } of rows) {
      if (entry.kind === 'change') await deliverChange(services, hub.everyone(), entry);
      else hub.broadcast({ topic: entry.topic, isPrivate: entry.private }, entry);
    }
  }

  const listener = await services.pool.connect();
  // An `error` event without a listener would be thrown and could end the process.
  listener.on('error', (error) => console.error(`Realtime lost the database: ${error.message}`));
  listener.on('notification', () => void enqueue(drain).catch(console.error));
  // Listening starts before the first drain, so an entry committed in between still triggers a
  // notification.
  await listener.query('listen realtime_outbox');
  await enqueue(drain);

  return async () => {
    listener.removeAllListeners('notification');
    // `true` destroys the connection, because one that still listens must not go back to the pool.
    listener.release(true);
    await enqueue(async () => {});
  };
}
