import { trimToUndefined } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { deviceTime } from '@/core/time/clock';
import { HOUR_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { isOneOf, isRecord, type UnknownRecord } from '@/core/values/read';

export const AUTH_ACTION_TYPES = [
  'rsvp',
  'save_event',
  'create_event',
  'edit_event',
  'promote_event',
  'check_in',
  'follow',
  'like',
  'comment',
  'repost',
  'enable_notifications',
  'claim_venue',
  'report',
  'send_message',
  'open_unlisted_event',
  'open_recipient_email_event',
] as const;

export type AuthActionType = (typeof AUTH_ACTION_TYPES)[number];

export type AuthAction = { type: AuthActionType; targetId?: string; payload?: UnknownRecord };

export type PendingAuthAction = AuthAction & {
  createdAt: string;
  /** True if the guest chose to sign in for this action. `carryOutPendingAction` runs only for such actions. */
  isPromised?: boolean;
  awaitsName?: boolean;
};

export type EventHref = {
  pathname: '/event/[id]';
  params: { id: string; invite?: string; emailInvite?: string };
};

export type ResumedHref = EventHref | { pathname: '/thread/[id]'; params: { id: string } };

const LIFETIME_MS = 12 * HOUR_MS;
const INVITE_ACTIONS: AuthActionType[] = ['open_unlisted_event', 'open_recipient_email_event'];
const EVENT_PAGE_ACTIONS: AuthActionType[] = ['rsvp', 'save_event', 'check_in'];

export function buildPendingAction(
  type: AuthActionType,
  targetId?: string,
  payload?: UnknownRecord,
): AuthAction {
  return { type, targetId, payload };
}

export function parsePendingAuthAction(value: unknown): PendingAuthAction | null {
  if (!isRecord(value) || !isOneOf(value.type, AUTH_ACTION_TYPES)) return null;
  return {
    type: value.type,
    targetId: typeof value.targetId === 'string' ? value.targetId : undefined,
    payload: isRecord(value.payload) ? value.payload : undefined,
    createdAt: String(value.createdAt),
    isPromised: value.isPromised === true,
    awaitsName: value.awaitsName === true,
  };
}

export function isPendingAuthActionExpired({ createdAt }: PendingAuthAction, nowMs = deviceTime()): boolean {
  return nowMs - (parseInstant(createdAt) ?? nowMs) > LIFETIME_MS;
}

/** Whether the screen with the pressed button carries out the action after sign-in. */
export const isResumedByScreen = ({ payload }: AuthAction) => typeof payload?.press === 'string';

/** Whether a new member must give their name first, because others may see who did this. */
export function showsMemberName({ type, payload, isPromised }: PendingAuthAction): boolean {
  const leadsToScreen = typeof payload?.press === 'string' || typeof payload?.opens === 'string';
  return type === 'send_message' || (isPromised === true && !leadsToScreen && !INVITE_ACTIONS.includes(type));
}

export function readPromisedEventTitle(action: PendingAuthAction | null): string | undefined {
  if (!action?.isPromised || isPendingAuthActionExpired(action)) return undefined;
  return trimToUndefined(action.payload?.eventTitle);
}

export function resolvePendingEventReturnRoute({ type, targetId }: AuthAction): EventHref | null {
  const id = targetId?.trim();
  return EVENT_PAGE_ACTIONS.includes(type) && isUuid(id) ? { pathname: '/event/[id]', params: { id } } : null;
}
