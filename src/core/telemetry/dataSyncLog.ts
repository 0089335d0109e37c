import { logFeatureEvent } from './featureLog';

// Logs the number of rows from the backend together with the number of items made from them, to find missing rows.

export type DataSyncEntry = {
  feature: string;
  dbRows: number;
  renderedItems: number;
  source: string;
  extra?: Record<string, string | number | boolean | null | undefined>;
};

const logLine = (line: string) => logFeatureEvent({ feature: 'dataSync', event: line, level: 'warn' });

export function formatDataSyncLogLine({
  feature,
  dbRows,
  renderedItems,
  source,
  extra = {},
}: DataSyncEntry): string {
  const line = `[dataSync] feature=${feature} dbRows=${dbRows} renderedItems=${renderedItems} source=${source}`;
  const members = Object.entries(extra);
  if (members.length === 0) return line;
  return `${line} ${members.flatMap(([key, value]) => (value == null ? [] : `${key}=${value}`)).join(' ')}`;
}

export function logDataSync(entry: DataSyncEntry): void {
  logLine(formatDataSyncLogLine(entry));
}
