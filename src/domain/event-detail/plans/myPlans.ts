import { parseInstant } from '@/core/time/instants';
import { uniqueBy } from '@/core/values/lists';
import { isOneOf } from '@/core/values/read';
import { getEventEffectiveEndMs } from '@/domain/events/time/eventTimeStatus';

export interface PlanEventSummary {
  id: string;
  title?: string;
  date?: string;
  endsAt?: string | null;
  isAllDay?: boolean;
  imageUrl?: string;
  category?: string;
  venue?: string;
  city?: string;
  sourceCityKey?: string | null;
  /** The event's own time zone, needed for a town that isn't a supported city. */
  timeZone?: string | null;
  sourceCity?: string | null;
  isCancelled?: boolean;
  isPostponed?: boolean;
  isEnded?: boolean;
}

const RSVP_STATUSES = ['going', 'maybe', 'interested'] as const;
const REQUEST_STATUSES = ['waitlist', 'pending', 'denied'] as const;
export const PLAN_GROUPS = ['upcoming', 'undated', 'cancelled', 'past'] as const;

export type PlanRequestStatus = (typeof REQUEST_STATUSES)[number];
type PlanGroup = (typeof PLAN_GROUPS)[number];
type Answer = { eventId: string; status: string };

export interface MyPlansSnapshot {
  userId: string;
  savedEvents: PlanEventSummary[];
  rsvps: Answer[];
  /** Only the events that the member can still see. */
  visibleRsvpEvents: PlanEventSummary[];
  rsvpRequests?: Answer[];
}

export interface MyPlanItem {
  event: PlanEventSummary;
  saved: boolean;
  /** Null without an RSVP, after the RSVP "not going", and if `requestStatus` is set. */
  rsvpStatus: (typeof RSVP_STATUSES)[number] | null;
  requestStatus?: PlanRequestStatus;
  group: PlanGroup;
}

function parseTimestamp(text: string | undefined): number | null {
  return text && /^\d{4}-\d{2}-\d{2}T/.test(text) ? parseInstant(text) : null;
}

export function resolveMyPlansRequestStatus(status: unknown, approval: unknown): PlanRequestStatus | null {
  if (status !== 'waitlist' && !isOneOf(status, RSVP_STATUSES)) return null;
  if (approval === 'denied' || approval === 'pending') return approval;
  return status === 'waitlist' && isOneOf(approval, ['approved', 'auto_approved']) ? 'waitlist' : null;
}

function indexAnswers<Status extends string>(answers: readonly Answer[], known: readonly Status[]) {
  const statuses = new Map<string, Status>();
  for (const { eventId, status } of answers) if (isOneOf(status, known)) statuses.set(eventId, status);
  return statuses;
}

function resolveGroup({ isCancelled, isEnded, date, endsAt }: PlanEventSummary, now: number): PlanGroup {
  if (isCancelled) return 'cancelled';
  if (isEnded) return 'past';
  const start = parseTimestamp(date);
  if (start === null) return 'undated';
  const end = getEventEffectiveEndMs({ startTime: date, endTime: endsAt }) ?? start;
  return Math.max(start, end) >= now ? 'upcoming' : 'past';
}

function comparePlans(a: MyPlanItem, b: MyPlanItem): number {
  const startA = parseTimestamp(a.event.date);
  const startB = parseTimestamp(b.event.date);
  const byStart = startA === null || startB === null ? 0 : startA - startB;
  return (
    PLAN_GROUPS.indexOf(a.group) - PLAN_GROUPS.indexOf(b.group) ||
    (a.group === 'past' ? -byStart : byStart) ||
    (a.event.id < b.event.id ? -1 : 1)
  );
}

export function buildMyPlans(userId: string, snapshot: MyPlansSnapshot, nowIso: string): MyPlanItem[] {
  const { savedEvents, rsvps, visibleRsvpEvents, rsvpRequests = [] } = snapshot;
  if (!userId || userId !== snapshot.userId) throw new Error('my_plans_account_scope_mismatch');
  if (![savedEvents, rsvps, visibleRsvpEvents, rsvpRequests].every(Array.isArray))
    throw new Error('my_plans_incomplete_snapshot');
  const now = parseTimestamp(nowIso);
  if (now === null) throw new Error('my_plans_invalid_now');

  const savedIds = new Set(savedEvents.map(({ id }) => id));
  const answers = indexAnswers(rsvps, RSVP_STATUSES);
  const requests = indexAnswers(rsvpRequests, REQUEST_STATUSES);

  return uniqueBy([...savedEvents, ...visibleRsvpEvents], ({ id }) => id)
    .filter(({ id }) => id.trim() && (savedIds.has(id) || answers.has(id) || requests.has(id)))
    .map((event): MyPlanItem => {
      const requestStatus = requests.get(event.id);
      return {
        event,
        saved: savedIds.has(event.id),
        group: resolveGroup(event, now),
        ...(requestStatus
          ? { rsvpStatus: null, requestStatus }
          : { rsvpStatus: answers.get(event.id) ?? null }),
      };
    })
    .sort(comparePlans);
}

export const PLAN_REQUEST_LABELS = {
  denied: 'guestHub.statusRequestnotapproved',
  pending: 'guestHub.statusAwaitinghostapproval',
  waitlist: 'guestHub.statusOnthewaitlist',
} as const;
