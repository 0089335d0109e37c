const BACKEND_ID = /^[0-9a-f]{8}-[0-9a-f]{4}-[1-5][0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/i;

/** Branded, because otherwise a string that fails `isUuid` would have the type `never`. */
export type Uuid = string & { readonly isBackendId: true };

/**
 * Whether this is the id of a backend row or account. False for local and demo ids, so that they are never sent to the
 * backend.
 */
export function isUuid(value: unknown): value is Uuid {
  return typeof value === 'string' && BACKEND_ID.test(value);
}
