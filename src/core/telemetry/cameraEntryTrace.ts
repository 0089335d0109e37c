/*
 * Measures how long the camera takes to open, from a single module-wide trace: starting replaces
 * any earlier one, and the marks count only for the same mode.
 */
import { logPerfMetric } from './perfMarks';

let trace: { mode: string; startedAt: number } | null = null;

function measure(metric: string, mode: string): boolean {
  if (trace?.mode !== mode) return false;
  logPerfMetric(metric, { source: mode, durationMs: Date.now() - trace.startedAt });
  return true;
}

/** Call this right before opening the camera's route. */
export function startCreateCameraEntryTrace(mode: string): void {
  trace = { mode, startedAt: Date.now() };
}

export function markCreateCameraMounted(mode: string): void {
  measure('create_camera_route_mounted', mode);
}

export function markCreateCameraPreviewReady(mode: string): void {
  // Ending the trace here keeps a repeated signal from being measured again.
  if (measure('create_camera_preview_ready', mode)) trace = null;
}

export function markCreateCameraEntryAborted(): void {
  trace = null;
}
