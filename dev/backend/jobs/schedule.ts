const FIELD_RANGES = [
  [0, 59],
  [0, 23],
  [1, 31],
  [1, 12],
  [0, 7],
] as const;

export type Schedule = (at: Date) => boolean;

function parseField(field: string, [min, max]: readonly [number, number]): number[] | undefined {
  const values: number[] = [];
  for (const term of field.split(',')) {
    const match = /^(?:\*|(\d+)(?:-(\d+))?)(?:\/([1-9]\d*))?$/.exec(term);
    if (!match) return undefined;
    const [, from, to, step = 1] = match;
    const first = Number(from ?? min);
    const last = Number(to ?? from ?? max);
    if (first < min || last > max || first > last) return undefined;
    for (let value = first; value <= last; value += Number(step)) values.push(value);
  }
  return values;
}

/** Reads the formats of pg_cron: five numeric fields in UTC, or "1 seconds" to "59 seconds". */
export function parseSchedule(text: string): Schedule | undefined {
  const seconds = /^([1-9]|[1-5]\d) seconds?$/.exec(text)?.[1];
  if (seconds) return (at) => Math.floor(at.getTime() / 1000) % Number(seconds) === 0;

  const fields = text.trim().split(/\s+/);
  const [minutes, hours, days, months, weekdays] = FIELD_RANGES.map((range, index) =>
    parseField(fields[index] ?? '', range),
  );
  if (fields.length !== FIELD_RANGES.length || !minutes || !hours || !days || !months || !weekdays)
    return undefined;
  // If both the day and the weekday are restricted, cron accepts either of them.
  const eitherDayCounts = !fields[2]?.startsWith('*') && !fields[4]?.startsWith('*');

  return (at) => {
    const isDay = days.includes(at.getUTCDate());
    const isWeekday = weekdays.some((weekday) => weekday % 7 === at.getUTCDay());
    return (
      at.getUTCSeconds() === 0 &&
      minutes.includes(at.getUTCMinutes()) &&
      hours.includes(at.getUTCHours()) &&
      months.includes(at.getUTCMonth() + 1) &&
      (eitherDayCounts ? isDay || isWeekday : isDay && isWeekday)
    );
  };
}
