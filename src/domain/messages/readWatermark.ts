const TIMESTAMP = /^(\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d)(?:\.(\d{1,6}))?(Z|[+-]\d\d:\d\d)$/;

/** Reads the database's times in whole microseconds, because a `Date` would round them. Null for any other format. */
export function readWatermarkMicros(value: unknown): number | null {
  const [, time, fraction = '', zone] = (typeof value === 'string' && TIMESTAMP.exec(value)) || [];
  if (!time) return null;
  const digits = fraction.padEnd(6, '0');
  const micros = Date.parse(`${time}.${digits.slice(0, 3)}${zone}`) * 1000 + Number(digits.slice(3));
  return Number.isSafeInteger(micros) ? micros : null;
}
