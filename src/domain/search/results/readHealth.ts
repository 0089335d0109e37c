export interface SearchReadHealth {
  /** A source failed and no main source responded. So an empty list doesn't mean that there are no results. */
  fatal: boolean;
  partial: boolean;
}

export function classifySearchReadHealth({
  networkFailed,
  foundationFailed,
  primarySucceeded,
}: {
  networkFailed: boolean;
  foundationFailed: boolean;
  primarySucceeded: boolean;
}): SearchReadHealth {
  const failed = networkFailed || foundationFailed;
  return { fatal: failed && !primarySucceeded, partial: failed && primarySucceeded };
}

export type SearchFoundationAvailability = 'ready' | 'failed' | 'empty';

export function resolveSearchFoundationAvailability({
  eventCount,
  loadError,
}: {
  eventCount: number;
  loadError: string | null | undefined;
}): SearchFoundationAvailability {
  if (eventCount > 0) return 'ready';
  return loadError ? 'failed' : 'empty';
}
