import { isRecord } from './read';

/** Merges the edits between `shown` and `edited` into `stored`, which may have changed since it was shown. */
export type MergeEdits<Value> = (stored: Value, shown: Value, edited: NonNullable<Value>) => Value;
export type MergeFields<Form> = { [Field in keyof Form]?: MergeEdits<Form[Field]> };

/** False for a map, a set or a date, which have no fields to compare. */
const hasFields = (value: object) => [Object.prototype, null].includes(Object.getPrototypeOf(value));

/** A missing field equals an undefined one. */
export function isSameValue(one: unknown, other: unknown): boolean {
  if (Object.is(one, other)) return true;
  if (Array.isArray(one) && Array.isArray(other))
    return one.length === other.length && one.every((entry, index) => isSameValue(entry, other[index]));
  if (!isRecord(one) || !isRecord(other) || !hasFields(one) || !hasFields(other)) return false;
  return Object.keys({ ...one, ...other }).every((key) => isSameValue(one[key], other[key]));
}

/** Returns the old value if the new one is equal, so that components which show it don't render again. */
export function keepSame<Value>(held: Value | undefined, next: Value): Value {
  return held !== undefined && isSameValue(held, next) ? held : next;
}

export function pickChanged<Row extends object>(
  before: { [Field in keyof Row]?: unknown } | null,
  next: Row,
): Partial<Row> {
  const changed = { ...next };
  for (const field of Object.keys(next) as (keyof Row)[])
    if (next[field] === undefined || isSameValue(next[field], before?.[field])) delete changed[field];
  return changed;
}

/** An entry without an id is compared by its content. */
const keyOf = (entry: unknown) =>
  isRecord(entry) ? (entry.id ?? entry.code ?? JSON.stringify(entry)) : entry;

/**
 * Adds, replaces and removes single entries, so that entries from another device are kept. Entries that were added at
 * the start of the list stay there, because some lists drop their last entries when they are full.
 */
export function mergeListEdits<Entry>(
  stored: readonly Entry[],
  shown: readonly Entry[],
  edited: readonly Entry[],
): Entry[] {
  if (isSameValue(stored, shown)) return [...edited];
  const before = new Map(shown.map((entry) => [keyOf(entry), entry]));
  const after = new Map(edited.map((entry) => [keyOf(entry), entry]));
  const held = new Set(stored.map(keyOf));
  const isAdded = (entry: Entry) => !before.has(keyOf(entry)) && !held.has(keyOf(entry));
  const start = Math.max(
    0,
    edited.findIndex((entry) => !isAdded(entry)),
  );
  return [
    ...edited.slice(0, start),
    ...stored.flatMap((entry) => {
      const key = keyOf(entry);
      const edit = after.get(key);
      if (edit === undefined) return before.has(key) ? [] : [entry];
      return [isSameValue(before.get(key), edit) ? entry : edit];
    }),
    ...edited.slice(start).filter(isAdded),
  ];
}

/**
 * Merges a member's edits into the newest version of a record. Only the fields that the member changed are replaced.
 * Lists are merged entry by entry. Any other value is replaced as a whole, unless `deeper` has a merge function for it.
 */
export function mergeEdits<Form extends object>(
  stored: Form | undefined,
  shown: Form | undefined,
  edited: Form,
  deeper: MergeFields<Form> = {},
): Form {
  const result = { ...stored } as Form;
  for (const field of Object.keys({ ...shown, ...edited }) as (keyof Form)[]) {
    const [held, before, after] = [stored?.[field], shown?.[field], edited[field]];
    if (isSameValue(before, after)) continue;
    const merge = deeper[field] as MergeEdits<unknown> | undefined;
    if (after === undefined) delete result[field];
    else if (merge && after !== null) result[field] = merge(held, before, after) as Form[keyof Form];
    else if (Array.isArray(held) && Array.isArray(before) && Array.isArray(after))
      result[field] = mergeListEdits(held, before, after) as Form[keyof Form];
    else result[field] = after;
  }
  return result;
}

/** Like `mergeEdits`, but keeps a text that was removed here if it has been changed elsewhere since it was shown. */
export function mergeTexts(
  stored: Record<string, string>,
  shown: Record<string, string>,
  edited: Record<string, string>,
): Record<string, string> {
  const known = Object.entries(shown).filter(([key, text]) => key in edited || stored[key] === text);
  return mergeEdits(stored, Object.fromEntries(known), edited);
}

/** Like `mergeEdits`, but also merges the records and lists inside the record. */
export function mergeNestedEdits<Value>(stored: Value, shown: Value, edited: Value): Value {
  if (isSameValue(shown, edited)) return stored;
  if (isSameValue(stored, shown)) return edited;
  if (Array.isArray(stored) && Array.isArray(edited))
    return mergeListEdits(stored, Array.isArray(shown) ? shown : [], edited) as Value;
  if (!isRecord(stored) || !isRecord(edited)) return edited;
  const deeper = Object.fromEntries(Object.keys(edited).map((field) => [field, mergeNestedEdits]));
  return mergeEdits(
    stored,
    isRecord(shown) ? shown : {},
    edited,
    deeper as MergeFields<typeof edited>,
  ) as Value;
}
