import { randomUUID } from 'node:crypto';
import { setTimeout as sleep } from 'node:timers/promises';

import type { BackendKit } from './backendKit';

/** Makes the REST API and the change feeds use the current database schema. Call this after adding tables. */
export async function reloadSchema(backend: BackendKit): Promise<void> {
  const marker = `marker_${randomUUID().replaceAll('-', '')}`;
  await backend.sql(`create function public.${marker}() returns void language sql as '';
    call realtime.watch_published_tables();
    notify pgrst, 'reload schema'`);

  const { url, secretKey } = backend.address;
  const call = () =>
    fetch(`${url}/rest/v1/rpc/${marker}`, { method: 'POST', headers: { apikey: secretKey } });
  // Any other status, even that of a refusal, shows that the REST API has found the new function.
  while ([404, 503].includes((await call()).status)) await sleep(20);
  await backend.takeSchemaErrors();
}

export async function extendSchema(backend: BackendKit, statements: string): Promise<void> {
  await backend.sql(statements);
  await reloadSchema(backend);
}
