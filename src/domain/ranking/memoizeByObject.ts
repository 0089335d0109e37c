/**
 * Caches a value derived from a record, because the same records are ranked many times. Use this only for records that
 * are replaced and never changed.
 */
export function memoizeByObject<Source extends object, Value>(derive: (source: Source) => Value) {
  const derived = new WeakMap<Source, Value>();
  return (source: Source): Value => {
    const known = derived.get(source);
    if (known !== undefined) return known;
    const value = derive(source);
    derived.set(source, value);
    return value;
  };
}
