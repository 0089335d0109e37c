/*
 * Converts room plans between entered details, database columns and the app's own shape, and
 * chooses the title to show. `toPlanColumns` tidies what was entered and fills in a title, while
 * `mapPlanRow` checks what comes back and refuses a row that can't make a complete plan. A missing
 * title is stored as ordinary English text, so the title functions later compare the text with the
 * defaults to find out whether it needs translating.
 */
import type { Translate } from '@i18n/translationKey';

import { clipText, trimToEmpty, trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { nowIso, parseInstant, toIso } from '@/core/time/instants';
import { isOneOf, readNumeric, type UnknownRecord } from '@/core/values/read';

export const EVENT_ROOM_PLAN_TYPES = [
  'pre_game',
  'meet_entrance',
  'rideshare',
  'food_before',
  'afterparty',
  'group_meetup',
  'going_alone_link',
  'other',
] as const;
export const PLAN_VISIBILITIES = ['event', 'followers', 'private'] as const;
export const PLAN_TEXT_LIMITS = { title: 120, body: 500, meetingLabel: 80 } as const;
export const PLAN_GROUP_SIZE = { min: 2, max: 50 } as const;

export type EventRoomPlanType = (typeof EVENT_ROOM_PLAN_TYPES)[number];
export type PlanVisibility = (typeof PLAN_VISIBILITIES)[number];

export type EventRoomPlan = {
  id: string;
  eventId: string;
  userId: string;
  planType: EventRoomPlanType;
  title: string;
  body: string | null;
  meetingLabel: string | null;
  meetingAt: string | null;
  maxGroupSize: number | null;
  festivalSessionId: string | null;
  visibility: PlanVisibility;
  createdAt: string;
  updatedAt: string;
  authorDisplayName?: string;
  authorUsername?: string;
  authorAvatarUrl?: string;
};

export type PlanDetails = Partial<
  Pick<
    EventRoomPlan,
    'title' | 'body' | 'meetingLabel' | 'meetingAt' | 'maxGroupSize' | 'festivalSessionId' | 'visibility'
  >
>;

/**
 * These texts are stored and later matched exactly. If one is changed, plans already stored with
 * the old text count as titled by a person and are no longer translated. The texts must also
 * differ from each other, since the first match decides the type.
 */
const DEFAULT_TITLES: Record<EventRoomPlanType, string> = {
  pre_game: 'Pregame',
  meet_entrance: 'Meet at entrance',
  rideshare: 'Rideshare',
  food_before: 'Food before',
  afterparty: 'Afterparty',
  group_meetup: 'Group meetup',
  going_alone_link: 'Going alone — link up',
  other: 'Plan',
};

export const PLAN_TYPE_LABEL_KEYS = {
  pre_game: 'events.eventRoomPlanPregame',
  meet_entrance: 'events.eventRoomPlanMeetEntrance',
  rideshare: 'events.eventRoomPlanRideshare',
  food_before: 'events.eventRoomPlanFoodBefore',
  afterparty: 'events.eventRoomPlanAfterparty',
  group_meetup: 'events.eventRoomPlanMeetup',
  going_alone_link: 'events.eventRoomPlanGoingAlone',
  other: 'events.eventRoomPlanOther',
} as const;

export function defaultTitleForPlanType(planType: EventRoomPlanType): string {
  return DEFAULT_TITLES[planType];
}

/** Plans without a title, and their chats, are stored with the English default title of their type. */
const findPlanTypeNamed = (title: string) =>
  EVENT_ROOM_PLAN_TYPES.find((type) => DEFAULT_TITLES[type] === title);

/**
 * Someone who types exactly "Rideshare" counts as having written no title, because the stored text
 * is the same.
 */
export const isWrittenPlanTitle = (title: string) => findPlanTypeNamed(title) === undefined;

export function localizePlanTitle(title: string, translate: Translate): string {
  const planType = findPlanTypeNamed(title);
  if (!planType) return title;
  // An untitled plan of type `other` gets a text of its own here, not the label of its type.
  return translate(planType === 'other' ? 'eventRoom.plans.untitled' : PLAN_TYPE_LABEL_KEYS[planType]);
}

export function isPlanGroupSize(size: number | null | undefined): size is number {
  // Both limits are included. `NaN` is a number to `typeof`, but fails the comparisons.
  return typeof size === 'number' && size >= PLAN_GROUP_SIZE.min && size <= PLAN_GROUP_SIZE.max;
}

function clipOrNull(text: string | null | undefined, limit: number): string | null {
  // `||` turns text that is empty after trimming into null, which lets `toPlanColumns` use `??` to
  // fall back to the default title.
  return clipText(trimToEmpty(text), limit) || null;
}

/** Leaves out invalid details, so that the rest of the plan can still be stored. */
export function toPlanColumns(planType: EventRoomPlanType, details: PlanDetails) {
  const meetingTime = parseInstant(details.meetingAt);
  // The group size is checked before it is rounded. So 49.6 is stored as 50, but 1.6 becomes null,
  // although it would round to the allowed 2.
  return {
    plan_type: planType,
    title: clipOrNull(details.title, PLAN_TEXT_LIMITS.title) ?? defaultTitleForPlanType(planType),
    body: clipOrNull(details.body, PLAN_TEXT_LIMITS.body),
    meeting_label: clipOrNull(details.meetingLabel, PLAN_TEXT_LIMITS.meetingLabel),
    meeting_at: meetingTime === null ? null : toIso(meetingTime),
    max_group_size: isPlanGroupSize(details.maxGroupSize) ? Math.round(details.maxGroupSize) : null,
    festival_session_id: isUuid(details.festivalSessionId) ? details.festivalSessionId : null,
    visibility: details.visibility ?? 'event',
  };
}

export function mapPlanRow(row: UnknownRecord): EventRoomPlan | null {
  const { id, event_id: eventId, user_id: userId, plan_type: planType, visibility } = row;
  const title = trimToNull(row.title);
  // These checks also narrow the unknown columns to the types that `EventRoomPlan` requires. One
  // failure gives null for the whole row, whereas blank optional columns below only become null
  // themselves.
  if (!isUuid(id) || !isUuid(eventId) || !isUuid(userId) || !title) return null;
  if (!isOneOf(planType, EVENT_ROOM_PLAN_TYPES) || !isOneOf(visibility, PLAN_VISIBILITIES)) return null;

  // A stored size is rounded but not compared with `PLAN_GROUP_SIZE`, so a size outside the limits
  // is passed on.
  const groupSize = readNumeric(row.max_group_size);
  return {
    id,
    eventId,
    userId,
    planType,
    title,
    body: trimToNull(row.body),
    meetingLabel: trimToNull(row.meeting_label),
    meetingAt: trimToNull(row.meeting_at),
    maxGroupSize: groupSize === null ? null : Math.round(groupSize),
    festivalSessionId: trimToNull(row.festival_session_id),
    visibility,
    createdAt: trimToNull(row.created_at) ?? nowIso(),
    updatedAt: trimToNull(row.updated_at) ?? nowIso(),
  };
}

export function filterEventRoomPlansForFestivalSession(
  plans: readonly EventRoomPlan[],
  sessionId: string | null | undefined,
): readonly EventRoomPlan[] {
  const id = trimToNull(sessionId);
  // Without a session id, the caller gets the same array back, not a copy. With one, plans that
  // belong to no session are left out too.
  return id ? plans.filter(({ festivalSessionId }) => festivalSessionId === id) : plans;
}
