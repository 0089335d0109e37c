import type { UnknownRecord } from '@/core/values/read';

/**
 * Logs how far the start has got, also in release builds. If a build hangs on its splash screen, the last marker shows
 * where.
 */
export function logBootMarker(message: string, data?: UnknownRecord): void {
  console.log(message, data ?? '');
}
