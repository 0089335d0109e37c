import { randomUUID } from 'node:crypto';
import { setTimeout as sleep } from 'node:timers/promises';

import type { BackendKit } from './backendKit';

/** Adds a test's own tables and procedures, and waits until the REST interface knows them. */
export async function extendSchema(backend: BackendKit, statements: string): Promise<void> {
  const marker = `marker_${randomUUID().replaceAll('-', '')}`;
  await backend.sql(`${statements};
    create function public.${marker}() returns void language sql as '';
    call realtime.watch_published_tables();
    notify pgrst, 'reload schema'`);

  const { url, secretKey } = backend.address;
  const call = () =>
    fetch(`${url}/rest/v1/rpc/${marker}`, { method: 'POST', headers: { apikey: secretKey } });
  while (!(await call()).ok) await sleep(20);
  await backend.takeSchemaErrors();
}
