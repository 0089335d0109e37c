import { reportUnknownRuntimeError } from '../telemetry/captureError';

export type ParseContext = { feature?: string; source?: string };

/** For text that the app wrote itself. Corrupt text is reported as an error. To ignore it, use `parseJson`. */
export function safeJsonParse(text: string, fallback: unknown, context: ParseContext = {}): unknown {
  try {
    return JSON.parse(text);
  } catch (error) {
    reportUnknownRuntimeError(error, { feature: context.feature, source: context.source ?? 'safeJsonParse' });
    return fallback;
  }
}
