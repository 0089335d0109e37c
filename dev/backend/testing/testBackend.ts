import type { BackendOptions, RunningBackend } from '../backendOptions';
import { createBackendKit, type BackendKit } from './backendKit';
import { spawnBackend } from './spawnBackend';

/** Long, because several test files may load sample data at the same time on a slow machine. */
const START_TIMEOUT_MS = 600_000;

/**
 * Gives a Jest file a new backend. Call this once, at the top. A test fails if one of its requests caused a schema
 * error that it didn't read with `takeSchemaErrors`. It also fails if the database gave a warning that it didn't read
 * with `takeWarnings`.
 */
export function setUpTestBackend(options: BackendOptions | (() => BackendOptions) = {}): BackendKit {
  let backend: RunningBackend | undefined;
  const kit = createBackendKit(() => {
    if (!backend) throw new Error('The backend is not running. Use it inside a test or a hook.');
    return backend;
  });

  beforeAll(async () => {
    backend = await spawnBackend(typeof options === 'function' ? options() : options);
  }, START_TIMEOUT_MS);

  afterEach(async () => {
    if (backend) await kit.assertNoFaults();
  });

  afterAll(async () => {
    await kit.close();
    await backend?.stop();
  });

  return kit;
}
