import { isRecord } from './read';

/** Lays what was changed from `shown` to `edited` over `stored`, which may have moved on since it was shown. */
export type LayEdits<Value> = (stored: Value, shown: Value, edited: NonNullable<Value>) => Value;
export type LayFields<Form> = { [Field in keyof Form]?: LayEdits<Form[Field]> };

/** A map, a set or a date has no fields to compare. */
const hasFields = (value: object) => [Object.prototype, null].includes(Object.getPrototypeOf(value));

/** Whether two plain values say the same. A field that is missing says what an undefined one does. */
export function isSameValue(one: unknown, other: unknown): boolean {
  if (Object.is(one, other)) return true;
  if (Array.isArray(one) && Array.isArray(other))
    return one.length === other.length && one.every((entry, index) => isSameValue(entry, other[index]));
  if (!isRecord(one) || !isRecord(other) || !hasFields(one) || !hasFields(other)) return false;
  return Object.keys({ ...one, ...other }).every((key) => isSameValue(one[key], other[key]));
}

/** The fields of `next` that say something else than `before` does. One that is undefined says nothing. */
export function pickChanged<Row extends object>(
  before: { [Field in keyof Row]?: unknown } | null,
  next: Row,
): Partial<Row> {
  const changed = { ...next };
  for (const field of Object.keys(next) as (keyof Row)[])
    if (next[field] === undefined || isSameValue(next[field], before?.[field])) delete changed[field];
  return changed;
}

const keyOf = (entry: unknown) => (isRecord(entry) ? (entry.id ?? entry.code) : entry);

/** Entries are added, replaced and removed one by one, so that those of another device stay. */
export function layListEdits<Entry>(
  stored: readonly Entry[],
  shown: readonly Entry[],
  edited: readonly Entry[],
): Entry[] {
  if (isSameValue(stored, shown)) return [...edited];
  const before = new Map(shown.map((entry) => [keyOf(entry), entry]));
  const after = new Map(edited.map((entry) => [keyOf(entry), entry]));
  const held = new Set(stored.map(keyOf));
  return [
    ...stored.flatMap((entry) => {
      const key = keyOf(entry);
      const edit = after.get(key);
      if (edit === undefined) return before.has(key) ? [] : [entry];
      return [isSameValue(before.get(key), edit) ? entry : edit];
    }),
    ...edited.filter((entry) => !before.has(keyOf(entry)) && !held.has(keyOf(entry))),
  ];
}

/**
 * What a record becomes when a member's edits are laid over its newest version: only fields that they changed, and of
 * a list only its entries. Any other value counts as a whole, unless `deeper` says how its parts are laid.
 */
export function layEdits<Form extends object>(
  stored: Form | undefined,
  shown: Form | undefined,
  edited: Form,
  deeper: LayFields<Form> = {},
): Form {
  const result = { ...stored } as Form;
  for (const field of Object.keys({ ...shown, ...edited }) as (keyof Form)[]) {
    const [held, before, after] = [stored?.[field], shown?.[field], edited[field]];
    if (isSameValue(before, after)) continue;
    const lay = deeper[field] as LayEdits<unknown> | undefined;
    if (after === undefined) delete result[field];
    else if (lay && after !== null) result[field] = lay(held, before, after) as Form[keyof Form];
    else if (Array.isArray(held) && Array.isArray(before) && Array.isArray(after))
      result[field] = layListEdits(held, before, after) as Form[keyof Form];
    else result[field] = after;
  }
  return result;
}
