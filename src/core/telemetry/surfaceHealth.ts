import type { UnknownRecord } from '../values/read';
import { logFeatureEvent } from './featureLog';

export type SurfaceHealthReport = {
  surface: string;
  cityKey?: string | null;
  auth?: string;
  cache?: string;
  dbRows?: number;
  mapped?: number;
  visible?: number;
  sourceStatus?: string | null;
  debugReason?: string | null;
  error?: unknown;
  requestMs?: number;
  extra?: UnknownRecord;
};

export function logSurfaceHealth(report: SurfaceHealthReport): void {
  logFeatureEvent({
    feature: report.surface,
    event: 'surface_health',
    level: report.error == null ? 'info' : 'warn',
    data: {
      cityKey: report.cityKey ?? null,
      auth: report.auth ?? 'unknown',
      cache: report.cache ?? 'n/a',
      dbRows: report.dbRows ?? null,
      mapped: report.mapped ?? null,
      visible: report.visible ?? null,
      sourceStatus: report.sourceStatus ?? null,
      debugReason: report.debugReason ?? null,
      error: report.error ?? null,
      requestMs: report.requestMs ?? null,
      ...report.extra,
    },
  });
}
