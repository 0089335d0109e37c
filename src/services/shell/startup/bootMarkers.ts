import type { UnknownRecord } from '@/core/values/read';

/** Logs in release builds too. If a build hangs on its splash screen, the last marker shows where. */
export function logBootMarker(message: string, data?: UnknownRecord): void {
  console.log(message, data ?? '');
}
