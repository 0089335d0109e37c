import { clipText } from '../text/trim';
import { isRecord, type UnknownRecord } from '../values/read';
import { PRIVATE_KEYS } from './privateKeys';

export const MESSAGE_LIMIT = 2000;
const STACK_LIMIT = 8000;
const CONTEXT_TEXT_LIMIT = 512;
const MAX_DEPTH = 5;
const MAX_LIST_ITEMS = 25;
const MAX_RECORD_MEMBERS = 50;
const MIN_PHONE_DIGITS = 10;

/** The order matters: a whole link must be removed before its query is checked. */
const REDACTIONS: [pattern: RegExp, replacement: string][] = [
  [/Bearer\s+[a-z0-9_\-.]+/gi, 'Bearer [REDACTED]'],
  [/Basic\s+[a-z0-9+/=]+/gi, 'Basic [REDACTED]'],
  // Any scheme, because sign-in and invite links can also use the app's own scheme.
  [/[a-z][a-z0-9+]{0,31}:\/\/[^\s<>"')\]}]*/gi, '[REDACTED_URL]'],
  [/(password|token|secret|api_key|token_hash|\bcode|invite)=[^&\s]+/gi, '$1=[REDACTED]'],
  [/[a-z0-9._%+-]+@[a-z0-9.-]+\.[a-z]{2,}/gi, '[REDACTED_EMAIL]'],
  [/\b[0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12}\b/gi, '[REDACTED_ID]'],
  [/\beyJ[\w-]+\.[\w-]+\.[\w-]*\b/g, '[REDACTED_TOKEN]'],
];

export const SENSITIVE_KEYS: ReadonlySet<string> = new Set([
  ...PRIVATE_KEYS,
  'userid',
  'user_id',
  'entityid',
  'entity_id',
  'conversationid',
  'conversation_id',
  'messageid',
  'message_id',
  'recipientuserid',
  'recipient_user_id',
  'participantid',
  'participant_id',
  'storagepath',
  'storage_path',
]);

function redactPhoneNumbers(text: string): string {
  return text.replace(/\+?\d[\d\s().-]{7,}\d/g, (match) =>
    match.replace(/\D/g, '').length >= MIN_PHONE_DIGITS ? '[REDACTED_PHONE]' : match,
  );
}

export function scrubTelemetryString(text: string | null | undefined, maxLength: number): string | undefined {
  if (!text) return undefined;
  const scrubbed = redactPhoneNumbers(
    REDACTIONS.reduce((result, [pattern, replacement]) => result.replace(pattern, replacement), text),
  );
  return scrubbed.length > maxLength ? `${clipText(scrubbed, maxLength)}\n... [truncated]` : scrubbed;
}

export function scrubTelemetryPayload(payload: { message?: string | null; stack_trace?: string | null }) {
  return {
    message: scrubTelemetryString(payload.message, MESSAGE_LIMIT) ?? '',
    stack_trace: scrubTelemetryString(payload.stack_trace, STACK_LIMIT),
  };
}

/** Routes contain ids and usernames, so only report that there was a route. */
export function scrubTelemetryRoute(route: unknown): string | undefined {
  return typeof route === 'string' && route ? '[REDACTED_ROUTE]' : undefined;
}

export function scrubTelemetryContextValue(value: unknown, depth = 0): unknown {
  if (depth > MAX_DEPTH) return '[REDACTED_NESTED]';
  if (typeof value === 'string') return scrubTelemetryString(value, CONTEXT_TEXT_LIMIT);
  if (value == null || typeof value === 'number' || typeof value === 'boolean') return value;
  if (Array.isArray(value)) {
    return value.slice(0, MAX_LIST_ITEMS).map((item) => scrubTelemetryContextValue(item, depth + 1));
  }
  return isRecord(value) ? scrubTelemetryRecord(value, depth + 1) : undefined;
}

export function scrubTelemetryRecord(record: UnknownRecord, memberDepth = 0): UnknownRecord {
  return Object.fromEntries(
    Object.entries(record)
      .slice(0, MAX_RECORD_MEMBERS)
      .map(([key, value]) => [
        key,
        key.toLowerCase() === 'route'
          ? scrubTelemetryRoute(value)
          : scrubTelemetryContextValue(value, memberDepth),
      ]),
  );
}

export function redactObject(record: UnknownRecord): UnknownRecord {
  return redactWithin(record, []);
}

function redactWithin(record: UnknownRecord, ancestors: UnknownRecord[]): UnknownRecord {
  const path = [...ancestors, record];
  const redact = (key: string, value: unknown) => {
    if (SENSITIVE_KEYS.has(key.toLowerCase())) return '[redacted]';
    if (!isRecord(value)) return value;
    return path.includes(value) ? '[REDACTED_NESTED]' : redactWithin(value, path);
  };
  return Object.fromEntries(Object.entries(record).map(([key, value]) => [key, redact(key, value)]));
}
