export type ScopedValue<T> = { scope: string; value: T };

/** Names one viewer's look at one event. What was learnt under another scope no longer counts. */
export function eventDetailViewerScope(
  eventKey: string | null | undefined,
  viewerId: string | null | undefined,
): string {
  return JSON.stringify([eventKey ?? null, viewerId ?? 'guest']);
}

export function selectEventDetailScopedValue<T>(
  state: ScopedValue<T> | null,
  scope: string | null,
  fallback: T,
): T {
  return state && state.scope === scope ? state.value : fallback;
}
