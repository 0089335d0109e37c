import type { BackendOptions, RunningBackend } from '../backendOptions';
import { createBackendKit, type BackendKit } from './backendKit';
import { spawnBackend } from './spawnBackend';

/** Several files may be loading sample data at once, on a busy machine. */
const START_TIMEOUT_MS = 600_000;

/**
 * Gives a Jest file a fresh backend; call it once, at the top. A test fails when one of its
 * requests met a schema error that it did not take with `takeSchemaErrors`, or when the database
 * warned of something that it did not take with `takeWarnings`.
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
