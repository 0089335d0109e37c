import type { UnknownRecord } from '@/core/values/read';

/** Also written by release builds: when one hangs on its splash, the last marker tells where. */
export function logBootMarker(message: string, data?: UnknownRecord): void {
  console.log(message, data ?? '');
}
