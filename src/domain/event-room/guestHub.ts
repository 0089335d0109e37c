import type { Tables } from '@/core/backend/database.generated';
import { clamp } from '@/core/values/numbers';
import { isOneOf } from '@/core/values/read';

export const MAX_PLUS_ONES = 10;
export const MAX_GUEST_NAME_LENGTH = 80;
/** The answers that the form offers. If the event is full, "going" puts the guest on the waitlist. */
export const GUEST_ANSWERS = ['going', 'maybe', 'not_going'] as const;
export const GUEST_VISIBILITIES = ['public', 'event_only', 'private'] as const;
const STATUSES = [...GUEST_ANSWERS, 'waitlist'] as const;
const APPROVALS = ['pending', 'approved', 'auto_approved', 'denied'] as const;

type GuestAnswer = (typeof GUEST_ANSWERS)[number];
type GuestVisibility = (typeof GUEST_VISIBILITIES)[number];

export type GuestResponse = {
  id: string;
  userId: string;
  status: (typeof STATUSES)[number];
  approval: (typeof APPROVALS)[number];
  plusOnes: number;
  visibility: GuestVisibility;
  guestNames: string[];
};

export type GuestResponseDraft = Pick<GuestResponse, 'plusOnes' | 'visibility' | 'guestNames'> & {
  status: GuestAnswer;
};
export type Guest = GuestResponse & {
  name: string;
  avatarUrl?: string;
  /** False if the viewer can't see the guest's profile, for example after a block. */
  isReachable: boolean;
};
type HostUpdate = { id: string; body: string; createdAt: string };

export type GuestHub = {
  title: string;
  startsAt: string | null;
  timezone: string;
  venue: string | null;
  city: string | null;
  isHost: boolean;
  canManage: boolean;
  canAnnounce: boolean;
  /**
   * False if the event is over, cancelled or postponed, if the deadline has passed, or if the host has refused this
   * guest.
   */
  takesAnswers: boolean;
  isFull: boolean;
  plusOnesAllowed: boolean;
  guestListHidden: boolean;
  myRsvp: GuestResponse | null;
  guests: Guest[];
  /** Newest first. */
  updates: HostUpdate[];
};

type ResponseRow = Pick<
  Tables<'event_rsvps'>,
  'id' | 'user_id' | 'status' | 'approval_status' | 'plus_one_count' | 'visibility'
> & {
  event_rsvp_guest_names: { name: string; position: number }[];
};

const isPlusOneCount = (count: number) => Number.isInteger(count) && count >= 0 && count <= MAX_PLUS_ONES;

/** Null if the row contains a value that this build doesn't know. */
export function mapGuestResponse(row: ResponseRow): GuestResponse | null {
  const { status, approval_status: approval, plus_one_count: plusOnes, visibility } = row;
  if (!isOneOf(status, STATUSES) || !isOneOf(approval, APPROVALS)) return null;
  if (!isOneOf(visibility, GUEST_VISIBILITIES) || !isPlusOneCount(plusOnes)) return null;

  const guestNames = [...row.event_rsvp_guest_names]
    .sort((a, b) => a.position - b.position)
    .map(({ name }) => name);
  return { id: row.id, userId: row.user_id, status, approval, plusOnes, visibility, guestNames };
}

/** A guest on the waitlist starts with "going", which keeps their place in line. */
export function draftGuestResponse(response: GuestResponse | null): GuestResponseDraft {
  if (!response) return { status: 'going', plusOnes: 0, visibility: 'event_only', guestNames: [] };
  const { status, plusOnes, visibility, guestNames } = response;
  return { status: status === 'waitlist' ? 'going' : status, plusOnes, visibility, guestNames };
}

export function guestPartySize(plusOnes: number): number {
  return 1 + clamp(Math.trunc(plusOnes) || 0, 0, MAX_PLUS_ONES);
}

export function validateGuestResponse(status: string, plusOnes: number, plusOnesAllowed: boolean): boolean {
  if (!isOneOf(status, GUEST_ANSWERS) || !isPlusOneCount(plusOnes)) return false;
  return plusOnes === 0 || (plusOnesAllowed && status !== 'not_going');
}

export function guestResponseLabel(response: Pick<GuestResponse, 'status' | 'approval'> | null) {
  if (!response) return 'guestHub.statusNoresponseyet';
  if (response.status === 'not_going') return 'guestHub.statusNotgoing';
  if (response.approval === 'denied') return 'guestHub.statusRequestnotapproved';
  if (response.approval === 'pending') return 'guestHub.statusAwaitinghostapproval';
  if (response.status === 'waitlist') return 'guestHub.statusOnthewaitlist';
  return response.status === 'going' ? 'guestHub.statusGoing' : 'guestHub.statusMaybe';
}

/** For the member's own answer. Most languages need another text for "I'm going". */
export function ownResponseLabel(response: Pick<GuestResponse, 'status' | 'approval'> | null) {
  const label = guestResponseLabel(response);
  if (label === 'guestHub.statusGoing') return 'guestHub.ownGoing';
  return label === 'guestHub.statusNotgoing' ? 'guestHub.ownNotgoing' : label;
}

export function holdsPlace({ status, approval }: Pick<GuestResponse, 'status' | 'approval'>): boolean {
  return status === 'going' && (approval === 'approved' || approval === 'auto_approved');
}
