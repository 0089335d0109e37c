/**
 * Remembers what was derived from a record for as long as the record lives. A feed is ranked once for
 * each section and rail, and records are replaced rather than changed, so the answer stays true.
 */
export function derivedOnce<Source extends object, Value>(derive: (source: Source) => Value) {
  const derived = new WeakMap<Source, Value>();
  return (source: Source): Value => {
    const known = derived.get(source);
    if (known !== undefined) return known;
    const value = derive(source);
    derived.set(source, value);
    return value;
  };
}
