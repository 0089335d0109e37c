/**
 * A request that failed because it doesn't match the database schema. The app's fallbacks would hide such a failure.
 */
export type SchemaError = { request: string; code: string; message: string };

/** The codes of intentional refusals: a missing privilege, and the app's own code for too many requests. */
const REFUSALS = ['42501', '42901'];

/**
 * Postgres uses the classes 42 and 3F for unknown names and invalid SQL. PostgREST uses 100 and 108 for a malformed
 * query, and 200 to 205 for an unknown or ambiguous table, column, relation or procedure.
 */
export function isSchemaErrorCode(code: string): boolean {
  return !REFUSALS.includes(code) && /^(42|3F|PGRST(100|108|20[0-5])$)/.test(code);
}
