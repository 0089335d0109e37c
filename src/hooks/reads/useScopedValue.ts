import { type ReadContext, type ScopedReadOptions, useScopedRead } from './useScopedRead';

/** `useScopedRead` for a load that answers with the value itself, and rejects when it fails. */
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
    // An answer of undefined counts, too.
    hasLoaded: data !== undefined || read.status === 'ready',
    hasFailed: error !== undefined,
  };
}
