/** Text as rows, routes and stored records hold it: it may be null or missing. */
export type MaybeText = string | null | undefined;
