import { MINUTE_MS } from './durations';

let deviceZone: { name?: string; readAt: number } = { readAt: -Infinity };

/** Read again every minute, because the time zone changes when the member travels. */
export function readDeviceTimeZone(): string | undefined {
  const now = Date.now();
  if (Math.abs(now - deviceZone.readAt) >= MINUTE_MS)
    deviceZone = { name: new Intl.DateTimeFormat().resolvedOptions().timeZone, readAt: now };
  return deviceZone.name;
}

// Creating an Intl formatter is much slower than using one, so each is created only once.

function cacheFormatters<Options, Formatter>(
  build: (locale: string | undefined, options: Options | undefined) => Formatter,
  describeSurroundings?: (options: Options | undefined) => string | undefined,
) {
  const built = new Map<string, Formatter>();
  return (locale: string | undefined, options?: Options): Formatter => {
    const key = `${locale}|${JSON.stringify(options)}|${describeSurroundings?.(options)}`;
    let formatter = built.get(key);
    if (!formatter) {
      formatter = build(locale, options);
      built.set(key, formatter);
    }
    return formatter;
  };
}

export type DateTimeFormat = Pick<Intl.DateTimeFormat, 'format'>;

/** French uses "1er janvier", but Intl returns "1 janvier". */
function buildDateTimeFormat(
  locale: string | undefined,
  options: Intl.DateTimeFormatOptions | undefined,
): DateTimeFormat {
  const formatter = new Intl.DateTimeFormat(locale, options);
  if (!formatter.resolvedOptions().locale.startsWith('fr')) return formatter;
  return {
    format: (date) =>
      formatter.format(date).replace(/(^|\D)1(?=\s\p{L}{3})/u, (_, before: string) => `${before}1er`),
  };
}

/** Throws for an unknown time zone, as Intl does. Check input from outside with `isValidIanaTimeZone`. */
export const getDateTimeFormat = cacheFormatters(
  buildDateTimeFormat,
  // A formatter without a time zone keeps the zone that the device had at its creation. So that zone is part of the
  // key.
  (options) => options?.timeZone ?? readDeviceTimeZone(),
);

export const getNumberFormat = cacheFormatters(
  (locale, options: Intl.NumberFormatOptions | undefined) => new Intl.NumberFormat(locale, options),
);

export const getCollator = cacheFormatters(
  (locale, options: Intl.CollatorOptions | undefined) => new Intl.Collator(locale, options),
);
