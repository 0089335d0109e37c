export type ScopedValue<T> = { scope: string; value: T };

/** Identifies an event and its viewer. Data that was loaded for another scope must be ignored. */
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
