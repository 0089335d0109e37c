import { type ReadContext, type ScopedReadOptions, useScopedRead } from './useScopedRead';

/** `useScopedRead` for a load that answers with the value itself, and rejects when it fails. */
export function useScopedValue<Value>(
  scope: string | null,
  load: (context: ReadContext) => Promise<Value>,
  options?: Omit<ScopedReadOptions<unknown>, 'peek' | 'readCopy'>,
) {
  // The value is boxed, so that an answer of undefined still counts as loaded.
  const { data, error, isLoading, reload } = useScopedRead<{ value: Value }, 'rejected'>(
    scope,
    (context) =>
      load(context).then(
        (value) => ({ ok: true, data: { value } }),
        () => ({ ok: false, error: 'rejected' }),
      ),
    options,
  );
  return {
    value: data?.value,
    hasLoaded: data !== undefined,
    hasFailed: error !== undefined,
    isLoading,
    reload,
  };
}
