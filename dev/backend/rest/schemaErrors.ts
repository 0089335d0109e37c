/** A request that failed because it and the schema disagree, which the app's fallbacks would hide. */
export type SchemaError = { request: string; code: string; message: string };

/** Refusals, not faults: a missing privilege, and the app's own code for too many reports. */
const REFUSALS = ['42501', '42901'];

/**
 * Postgres classes 42 and 3F are unknown names and broken SQL. PostgREST answers 100 and 108 to a
 * malformed query, and 200 to 205 to an unknown or ambiguous table, column, relation or procedure.
 */
export function isSchemaErrorCode(code: string): boolean {
  return !REFUSALS.includes(code) && /^(42|3F|PGRST(100|108|20[0-5])$)/.test(code);
}
