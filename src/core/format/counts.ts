/** A compact count with no unit above thousands: "999", "1.0K", "1300.0K". */
export function formatThousands(count: number): string {
  return count >= 1000 ? `${(count / 1000).toFixed(1)}K` : String(count);
}

export function formatListCount(count: number, hasMore = false): string {
  return hasMore ? `${count}+` : String(count);
}

export function formatCount(count: number): string {
  return count >= 1_000_000 ? `${(count / 1_000_000).toFixed(1)}M` : formatThousands(count);
}
