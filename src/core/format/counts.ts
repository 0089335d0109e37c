/** Rounds before dividing, because 1.15 is stored as a little less, and would become "1.1". */
const inUnits = (count: number, unit: number) => (Math.round((count * 10) / unit) / 10).toFixed(1);

/** A compact count with no unit above thousands: "999", "1.0K", "1300.0K". */
export function formatThousands(count: number): string {
  return count >= 1000 ? `${inUnits(count, 1000)}K` : String(count);
}

export function formatListCount(count: number, hasMore = false): string {
  return hasMore ? `${count}+` : String(count);
}

export function formatCount(count: number): string {
  return count >= 1_000_000 ? `${inUnits(count, 1_000_000)}M` : formatThousands(count);
}
