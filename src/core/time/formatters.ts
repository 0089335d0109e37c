// Building an Intl formatter costs far more than using one, so each is built once.

function cacheFormatters<Options, Formatter>(
  build: (locale: string | undefined, options: Options | undefined) => Formatter,
) {
  const built = new Map<string, Formatter>();
  return (locale: string | undefined, options?: Options): Formatter => {
    const key = `${locale}|${JSON.stringify(options)}`;
    let formatter = built.get(key);
    if (!formatter) {
      formatter = build(locale, options);
      built.set(key, formatter);
    }
    return formatter;
  };
}

/** Throws, as Intl does, for an unknown time zone: check outside input with `isValidTimeZone`. */
export const getDateTimeFormat = cacheFormatters(
  (locale, options: Intl.DateTimeFormatOptions | undefined) => new Intl.DateTimeFormat(locale, options),
);

export const getNumberFormat = cacheFormatters(
  (locale, options: Intl.NumberFormatOptions | undefined) => new Intl.NumberFormat(locale, options),
);

export const getCollator = cacheFormatters(
  (locale, options: Intl.CollatorOptions | undefined) => new Intl.Collator(locale, options),
);
