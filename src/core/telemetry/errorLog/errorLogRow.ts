/*
 * Builds the row that describes an error in the client_error_logs table and strips it of
 * everything that isn't expected there. envelopeToPendingLog gathers the error, its owner and
 * facts about the device, then passes them through sanitizeQueuedLog, which rows read back from
 * the queue go through again. Fields are held to a pattern, a range or a fixed list, or are
 * scrubbed; a value that fails is replaced or left out, and doesn't stop the report.
 */
import { buildSettings } from '@config/build';
import { isDevBuild } from '@config/settings';

import {
  getAppConfig,
  getOsVersion,
  getPlatformName,
  resolveNativeBuildNumber,
} from '@/platform/app/appInfo';

import { clipText, trimToNull } from '../../text/trim';
import { nowIso, parseInstant } from '../../time/instants';
import {
  isFiniteNumber,
  isRecord,
  readOneOf,
  readRecord,
  readString,
  type UnknownRecord,
} from '../../values/read';
import {
  isRuntimeErrorCode,
  RUNTIME_ERROR_SEVERITIES,
  type RuntimeError,
  type RuntimeErrorCode,
  type RuntimeErrorSeverity,
} from '../runtimeError';
import { scrubTelemetryPayload, scrubTelemetryRoute, scrubTelemetryString } from '../scrub';

type DeviceInfo = Record<string, string | number | boolean | undefined>;

export type ClientErrorLogRow = {
  user_id: string | null;
  /**
   * Identifies one run of the app, not a sign-in.
   */
  session_id: string;
  code: RuntimeErrorCode;
  message: string;
  severity: RuntimeErrorSeverity;
  feature?: string;
  route?: string;
  /**
   * Holds the text of a database error when the cause has no stack.
   */
  stack_trace?: string;
  device_info: DeviceInfo;
  app_version: string;
  created_at: string;
};

const USER_ID = /^[0-9a-f-]{36}$/i;
const RUN_ID = /^\d{10,14}-[a-z0-9]{4,16}$/;
const VERSION = /^\d{1,9}\.\d{1,9}\.\d{1,9}([-+][a-z0-9.-]{1,32})?$/i;
const OS_VERSION = /^\d{1,4}(\.\d{1,4}){0,3}$/;
const TIMESTAMP = /^\d{4}-\d{2}-\d{2}T\d{2}:\d{2}:\d{2}(\.\d{1,3})?Z$/;
const LABEL = /^[a-z][\w.:-]{0,95}$/i;
const DATABASE_ERROR_LIMIT = 1000;

/**
 * The padding keeps the id valid for RUN_ID, which needs at least 4 characters after the dash: a
 * random 0.5 is "0.i" in base 36, which becomes "i0000000".
 */
const runId = `${Date.now()}-${Math.random().toString(36).slice(2, 10).padEnd(8, '0')}`;

function matching(value: unknown, pattern: RegExp): string | undefined {
  return typeof value === 'string' && pattern.test(value) ? value : undefined;
}

/**
 * Both limits are allowed. A number outside them is left out rather than moved to the limit, so a
 * requestMs of 125,000 is dropped.
 */
function wholeNumber(value: unknown, min: number, max: number): number | undefined {
  return isFiniteNumber(value) && Number.isInteger(value) && value >= min && value <= max ? value : undefined;
}

const flag = (value: unknown) => (typeof value === 'boolean' ? value : undefined);

/**
 * A name from the app's code, such as "followStore.refreshFollows". Only a single word without private data is
 * accepted.
 */
function label(value: unknown): string | undefined {
  const text = matching(value, LABEL);
  // Infinity turns off the clipping, so a difference means that something private was found, and
  // then the whole label is refused.
  return scrubTelemetryString(text, Infinity) === text ? text : undefined;
}

/**
 * Request facts are kept only for the inbox fetch and the session touch. For others the result is
 * empty, even if the context contains a requestMs.
 */
function safeRequestDiagnostics(details: UnknownRecord): DeviceInfo {
  const { source, action } = details;
  const request = {
    requestMs: wholeNumber(details.requestMs, 0, 120_000),
    httpStatus: wholeNumber(details.httpStatus, 100, 599),
  };
  if (source === 'conversationStore.refreshInbox' && action === 'fetchInbox') {
    return { ...request, inboxPhase: label(details.inboxPhase), attempt: wholeNumber(details.attempt, 1, 3) };
  }
  const isSessionTouch =
    source === 'appSessionTelemetryService.touchSession' && (action === 'heartbeat' || action === 'end');
  return isSessionTouch ? request : {};
}

function safeStartupGateFacts(details: UnknownRecord): DeviceInfo {
  if (details.source !== 'RootLayout.startupGateTimeout') return {};
  return {
    recoveryReason: label(details.recoveryReason),
    profileFetchStatus: label(details.profileFetchStatus),
    profileExists: flag(details.profileExists),
    onboardingStatus: label(details.onboardingStatus),
  };
}

/**
 * Copies only the keys named here and in the two helpers, so a new diagnostic field has to be
 * added before it reaches the table. The OS version may be a number such as 34 or text such as
 * "17.5.1".
 */
function sanitizeDeviceInfo(info: UnknownRecord): DeviceInfo {
  return {
    os: readOneOf(info.os, ['android', 'ios', 'web']) ?? undefined,
    osVersion: wholeNumber(info.osVersion, 0, 10_000) ?? matching(info.osVersion, OS_VERSION),
    appVersion: matching(info.appVersion, VERSION) ?? 'unknown',
    buildNumber: wholeNumber(info.buildNumber, 0, 100_000_000) ?? matching(info.buildNumber, /^\d{1,8}$/),
    buildProfile: label(info.buildProfile),
    isDev: flag(info.isDev),
    source: label(info.source),
    action: label(info.action),
    ...safeRequestDiagnostics(info),
    ...safeStartupGateFacts(info),
  };
}

/** Postgres refuses text that contains a NUL character, and one refused row would block the whole queue. */
const storableText = (value: unknown) => readString(value)?.replaceAll('\0', '');

/** Every row passes through this function before it leaves the device, even if it was read back from the queue. */
export function sanitizeQueuedLog(row: UnknownRecord): ClientErrorLogRow {
  // The pattern alone would accept month 13, so the time is also parsed below; a damaged one
  // becomes the current time.
  const createdAt = matching(row.created_at, TIMESTAMP);
  return {
    user_id: matching(row.user_id, USER_ID) ?? null,
    session_id: matching(row.session_id, RUN_ID) ?? 'unknown',
    code: isRuntimeErrorCode(row.code) ? row.code : 'UNKNOWN_RUNTIME_ERROR',
    ...scrubTelemetryPayload({
      message: storableText(row.message),
      stack_trace: storableText(row.stack_trace),
    }),
    severity: readOneOf(row.severity, RUNTIME_ERROR_SEVERITIES) ?? 'error',
    feature: label(row.feature),
    route: scrubTelemetryRoute(row.route),
    device_info: sanitizeDeviceInfo(readRecord(row.device_info)),
    app_version: matching(row.app_version, VERSION) ?? 'unknown',
    created_at: createdAt && parseInstant(createdAt) !== null ? createdAt : nowIso(),
  };
}

function describeCause(cause: unknown): string | undefined {
  if (cause instanceof Error && cause.stack) return cause.stack;
  if (!isRecord(cause)) return undefined;
  // Empty parts disappear: { code: '42501', message: 'no' } gives "postgrest: 42501 | no".
  const parts = [cause.code, cause.message, cause.details, cause.hint].flatMap(
    (part) => trimToNull(part) ?? [],
  );
  return parts.length > 0 ? clipText(`postgrest: ${parts.join(' | ')}`, DATABASE_ERROR_LIMIT) : undefined;
}

export function envelopeToPendingLog(error: RuntimeError, owner: string | null): ClientErrorLogRow {
  const appVersion = getAppConfig().version;
  // The context is spread first, so the real device facts win over context keys with the same
  // name. Keys that sanitizeDeviceInfo doesn't know, such as a note, go no further.
  return sanitizeQueuedLog({
    user_id: owner,
    session_id: runId,
    code: error.code,
    message: error.message,
    severity: error.severity,
    feature: error.context?.feature,
    route: error.context?.route,
    stack_trace: describeCause(error.cause),
    device_info: {
      ...error.context,
      os: getPlatformName(),
      osVersion: getOsVersion(),
      appVersion,
      buildNumber: resolveNativeBuildNumber(),
      buildProfile: buildSettings.profile,
      isDev: isDevBuild,
    },
    app_version: appVersion,
    created_at: nowIso(),
  });
}
