import type { MemberOperation } from '@/core/backend/operation';
import { type BackendErrorResult, type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { getAuthSession } from '@/core/session/sessionStore';
import { logRsvpDev } from '@/core/telemetry/rsvpLog';
import { isUuid } from '@/core/text/uuid';
import { classifyAccountPersonaFromSession, formatAccountPersonaBadge } from '@/domain/auth/accountPersona';
import { resolveBackendWatchEventId } from '@/services/events/backendEventIds';
import { captureMemberScope } from '@/services/events/memberScope';
import { beginPulseWrite } from '@/services/pulse/pulseWrite';

export type AttendedEvent = { eventId: string; backendEventId?: string | null };

export type AttendanceWrite = Omit<MemberOperation, 'account'> & {
  /** The backend's id of the event. */
  eventId: string;
  /** False after a change of account, and while the session is being restored. Check this after each `await`. */
  isCurrent: () => boolean;
  stale: () => BackendErrorResult;
};

const DISABLED_MESSAGES = {
  rsvp: 'outcomes.savingDisabled',
  checkin: 'outcomes.checkInDisabled',
} as const;

export function describePersona(): string {
  const session = getAuthSession();
  return formatAccountPersonaBadge(classifyAccountPersonaFromSession(session).persona, session);
}

export async function beginAttendanceWrite(
  kind: keyof typeof DISABLED_MESSAGES,
  { eventId, backendEventId }: AttendedEvent,
): Promise<BackendResult<AttendanceWrite>> {
  const write = await beginPulseWrite(kind, DISABLED_MESSAGES[kind], kind);
  if (!write.ok) return write;

  const { client, userId, fail } = write.data;
  const isCurrent = captureMemberScope(userId);
  const stale = () => fail.accountChanged(`${kind}_session_changed`, { sourceStatus: 'backend' });

  const found = await resolveBackendWatchEventId(isUuid(backendEventId) ? backendEventId : eventId);
  if (!isCurrent()) return stale();
  if (!found.ok) return found;

  const entry = { persona: describePersona(), eventId, backendEventId: found.data };
  if (!found.data) {
    logRsvpDev({ ...entry, write: 'blocked', reason: 'no_backend_event' });
    return fail.notFound('no_backend_event_for_rsvp', {
      sourceStatus: 'backend',
      recoverable: false,
      userMessage: 'outcomes.pulseThisEventIsNotAvailableFor',
    });
  }
  logRsvpDev({ ...entry, write: 'attempt' });
  return createBackendSuccess({ client, userId, fail, eventId: found.data, isCurrent, stale });
}
