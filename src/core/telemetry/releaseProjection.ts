import { DEFAULT_USER_MESSAGES, SOURCE_STATUSES } from '../backend/errorCodes';
import { isFiniteNumber, isKeyOf, isOneOf, type UnknownRecord } from '../values/read';

export type FeatureLogEvent = {
  feature: string;
  event: string;
  /**
   * Use "debug" for log events that are so frequent that they would hide the others. A browser shows them only on
   * request.
   */
  level?: 'debug' | 'info' | 'warn' | 'error';
  data?: UnknownRecord;
};

const RELEASE_FEATURES = new Set([
  'app',
  'auth',
  'auth-otp',
  'backend',
  'create',
  'discovery',
  'dm',
  'events',
  'follow',
  'following',
  'home',
  'inbox',
  'map',
  'media',
  'notifications',
  'onboarding',
  'ota',
  'permissions',
  'profile',
  'pulse',
  'push',
  'rsvp',
  'search',
  'settings',
  'travel',
  'worldcup',
  'youtube',
]);

const RELEASE_EVENTS = new Set([
  'cache hit',
  'cache miss',
  'conversation sync',
  'crash',
  'error',
  'fallback',
  'inbox sync',
  'load',
  'mark read',
  'refresh',
  'retry',
  'send',
  'start',
  'stop',
  'thread first content',
  'timeout',
  'markRead',
  'blocked',
  'report',
  'thread load failed',
  'voice playback error',
  'chat crash',
  'start direct message',
  'new search',
  'new selected user',
  'new thread result',
  'new navigate',
  'send action failed',
]);

const BOOLEAN_KEYS = new Set([
  'audioUrlExists',
  'disabled',
  'fromCache',
  'hadCache',
  'hasConversation',
  'hasError',
  'hasMessage',
  'hasParticipant',
  'hasQuery',
  'hasStoragePath',
  'hasThread',
  'hasUser',
  'isDev',
  'success',
  'useRealDm',
]);

const NUMBER_KEYS = new Set([
  'attempt',
  'count',
  'durationMs',
  'elapsedMs',
  'eventCount',
  'failed',
  'items',
  'latencyMs',
  'limit',
  'loaded',
  'messages',
  'page',
  'requests',
  'retry',
  'rows',
  'status',
  'timeoutMs',
  'total',
  'conversations',
  'unread',
]);

const TEXT_VALUES = {
  code: [
    ...Object.keys(DEFAULT_USER_MESSAGES),
    'PERMISSION_DENIED',
    'DATA_NOT_FOUND',
    'DATA_SHAPE_INVALID',
    'MEDIA_MISSING',
    'STORAGE_ERROR',
    'UNKNOWN_RUNTIME_ERROR',
  ],
  sourceStatus: SOURCE_STATUSES,
  source: ['cache', 'network'],
  errorKind: ['exception', 'unknown'],
  mediaType: ['audio', 'video', 'image', 'text', 'unknown'],
};

function isSafeMember([key, value]: [string, unknown]): boolean {
  if (typeof value === 'boolean') return BOOLEAN_KEYS.has(key);
  if (isFiniteNumber(value)) return NUMBER_KEYS.has(key);
  return isKeyOf(TEXT_VALUES, key) && isOneOf(value, TEXT_VALUES[key]);
}

/** Keeps only fields that can't contain personal data, so that a release build can print the log event. */
export function projectSafeReleaseFeatureEvent({ feature, event, data }: FeatureLogEvent): {
  prefix: string;
  data?: UnknownRecord;
} {
  const prefix = `[${RELEASE_FEATURES.has(feature) ? feature : 'app'}] ${RELEASE_EVENTS.has(event) ? event : 'event'}`;
  const members = Object.entries(data ?? {}).filter(isSafeMember);
  return members.length > 0 ? { prefix, data: Object.fromEntries(members) } : { prefix };
}
