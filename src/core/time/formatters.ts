import { MINUTE_MS } from './durations';

let deviceZone: { name?: string; readAt: number } = { readAt: -Infinity };

/** Asked again each minute, because the zone changes when the member travels. */
export function readDeviceTimeZone(): string | undefined {
  const now = Date.now();
  if (Math.abs(now - deviceZone.readAt) >= MINUTE_MS)
    deviceZone = { name: new Intl.DateTimeFormat().resolvedOptions().timeZone, readAt: now };
  return deviceZone.name;
}

// Building an Intl formatter costs far more than using one, so each is built once.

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

/** Throws, as Intl does, for an unknown time zone: check outside input with `isValidIanaTimeZone`. */
export const getDateTimeFormat = cacheFormatters(
  (locale, options: Intl.DateTimeFormatOptions | undefined) => new Intl.DateTimeFormat(locale, options),
  // Without a zone of its own, a formatter keeps the one that the device had when it was built.
  (options) => options?.timeZone ?? readDeviceTimeZone(),
);

export const getNumberFormat = cacheFormatters(
  (locale, options: Intl.NumberFormatOptions | undefined) => new Intl.NumberFormat(locale, options),
);

export const getCollator = cacheFormatters(
  (locale, options: Intl.CollatorOptions | undefined) => new Intl.Collator(locale, options),
);
