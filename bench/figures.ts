/**
 * Judges measured figures against their targets and prints a line for each. A missed target sets
 * the exit code to 1 without stopping, so later figures still appear.
 */
export function median(values: readonly number[]): number {
  return [...values].sort((a, b) => a - b)[values.length >> 1] ?? NaN;
}

function print(name: string, figure: string, target: string, isMet: boolean): void {
  console.log(`${isMet ? '✓' : '✗'} ${name}: ${figure}; ${target}`);
  if (!isMet) process.exitCode = 1;
}

export function reportRatio(name: string, value: number, baseline: number, limit: number, unit = 'ms'): void {
  const ratio = value / baseline;
  print(
    name,
    `${ratio.toFixed(2)} times (${value.toFixed(1)} against ${baseline.toFixed(1)} ${unit})`,
    `at most ${limit}`,
    ratio <= limit,
  );
}

/**
 * The fixed bound spares quick calls: 10 ms may grow to 90 ms, but 150 ms only to 450 ms.
 */
export function reportGrowth(name: string, many: number, few: number): void {
  print(
    name,
    `${Math.round(many)} ms, against ${Math.round(few)} ms`,
    'at most 3 times, or under 100 ms',
    many <= 100 || many <= 3 * few,
  );
}

export function reportLimit(name: string, value: number, limit: number, unit = 'ms'): void {
  print(name, `${Math.round(value)} ${unit}`, `at most ${limit}`, value <= limit);
}
