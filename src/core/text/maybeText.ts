/** Text from a row, a route or a stored record, which may be null or missing. */
export type MaybeText = string | null | undefined;
