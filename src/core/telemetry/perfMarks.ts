/*
 * Keeps the latest 256 performance metrics in memory, without metadata under sensitive keys.
 * Traces carry their own start time, so several can run at once, and ending one records it as a
 * metric.
 */
import type { UnknownRecord } from '../values/read';

export type PerfTrace = { name: string; startedAt: number; metadata?: UnknownRecord };
export type PerfMetric = { name: string; timestamp: number } & UnknownRecord;

const MAX_METRICS = 256;
/**
 * Matches any part of a key, so userEmail is removed as well as email.
 */
const SENSITIVE_KEY = /password|token|secret|email|phone|lat|lng|coordinate|address|session/i;

const recentMetrics: PerfMetric[] = [];

function sanitizeMetadata(metadata: UnknownRecord | undefined): UnknownRecord | undefined {
  return metadata && Object.fromEntries(Object.entries(metadata).filter(([key]) => !SENSITIVE_KEY.test(key)));
}

export function logPerfMetric(name: string, metadata?: UnknownRecord): void {
  recentMetrics.push({ name, timestamp: Date.now(), ...sanitizeMetadata(metadata) });
  if (recentMetrics.length > MAX_METRICS) recentMetrics.shift();
}

export function startPerfTrace(name: string, metadata?: UnknownRecord): PerfTrace {
  return { name, startedAt: Date.now(), metadata: sanitizeMetadata(metadata) };
}

export function endPerfTrace(trace: PerfTrace, extra?: UnknownRecord): void {
  // durationMs comes last, so no metadata can replace it.
  logPerfMetric(trace.name, { ...trace.metadata, ...extra, durationMs: Date.now() - trace.startedAt });
}

/** Oldest first. */
export function getRecentPerfMetrics(): readonly PerfMetric[] {
  return recentMetrics;
}

export function clearRecentPerfMetrics(): void {
  // Empties the array in place, so a list that getRecentPerfMetrics returned earlier is emptied
  // too.
  recentMetrics.length = 0;
}
