import { containsAny } from '../text/words';

const RATE_LIMIT_PHRASES = [
  'rate limit',
  'too many requests',
  'for security',
  'security purposes',
  'wait 60 seconds',
  'only request this after',
];
const SECONDS_PATTERNS = [
  /after\s+(\d+)\s*seconds?/,
  /wait\s+(\d+)\s*seconds?/,
  /in\s+(\d+)\s*seconds?/,
  /(\d+)\s*seconds?/,
];
const DEFAULT_WAIT_SECONDS = 60;
const MAX_WAIT_SECONDS = 300;

type Status = number | string | null;

export function isAuthRateLimitError(message: string | null | undefined, status?: Status): boolean {
  return String(status) === '429' || containsAny(message?.toLowerCase() ?? '', RATE_LIMIT_PHRASES);
}

export function parseAuthRateLimitRetrySeconds(
  message: string | null | undefined,
  status?: Status,
): number | undefined {
  if (!isAuthRateLimitError(message, status)) return undefined;

  const text = message?.toLowerCase() ?? '';
  const seconds = Number(SECONDS_PATTERNS.map((pattern) => pattern.exec(text)).find(Boolean)?.[1]);
  const minutes = Number(/in\s+(\d+)\s*minutes?/.exec(text)?.[1]);
  return Math.min(seconds || minutes * 60 || DEFAULT_WAIT_SECONDS, MAX_WAIT_SECONDS);
}
