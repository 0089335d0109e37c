import { type ReadContext, type ScopedReadOptions, useScopedRead } from './useScopedRead';

/** `useScopedRead` for a load function that returns the value itself, and rejects if it fails. */
export function useScopedValue<Value>(
  scope: string | null,
  load: (context: ReadContext) => Promise<Value>,
  options?: ScopedReadOptions<Value>,
) {
  const { data, error, ...read } = useScopedRead<Value, 'rejected'>(
    scope,
    (context) =>
      load(context).then(
        (value) => ({ ok: true, data: value }),
        () => ({ ok: false, error: 'rejected' }),
      ),
    options,
  );
  return {
    ...read,
    value: data,
    // A load that returned undefined counts as loaded too.
    hasLoaded: data !== undefined || read.status === 'ready',
    hasFailed: error !== undefined,
  };
}
