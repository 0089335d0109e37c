/**
 * Caches a value derived from a record, for as long as the record exists. A feed is ranked again for each section and
 * rail. The cached value stays correct, because records are replaced and never changed.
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
