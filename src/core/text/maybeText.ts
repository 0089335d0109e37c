export type MaybeText = string | null | undefined;
