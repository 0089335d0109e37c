const TIMESTAMP = /^(\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d)(?:\.(\d{1,6}))?(Z|[+-]\d\d:\d\d)$/;

/** The database's times in whole microseconds, which a `Date` would round. Null for text of any other form. */
export function readWatermarkMicros(value: unknown): number | null {
  const [, time, fraction = '', zone] = (typeof value === 'string' && TIMESTAMP.exec(value)) || [];
  if (!time) return null;
  const digits = fraction.padEnd(6, '0');
  const micros = Date.parse(`${time}.${digits.slice(0, 3)}${zone}`) * 1000 + Number(digits.slice(3));
  return Number.isSafeInteger(micros) ? micros : null;
}
