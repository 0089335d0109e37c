// The child process that `spawnBackend` starts. It runs as long as its parent is connected.
import type { BackendOptions } from '../backendOptions';
import { startBackend } from '../startBackend';

process.once('message', (options: BackendOptions) => {
  const starting = startBackend(options);
  process.once('disconnect', () => {
    void starting.then(({ stop }) => stop()).finally(() => process.exit());
  });
  starting.then(
    ({ stop, ...address }) => process.send?.(address),
    (error: unknown) => process.send?.({ failure: error instanceof Error ? error.message : String(error) }),
  );
});
