import { isCount } from '@/core/values/read';

export interface CheckInState {
  hasCheckedIn: boolean;
  hereNowCount: number;
}

export function readHereNowCount(value: unknown): number {
  return isCount(value) ? value : 0;
}

/** The member's own check-in does not raise the count: the next read brings the backend's. */
export function resolveConfirmedCheckInState(state: CheckInState, confirmed: boolean): CheckInState {
  if (!confirmed || state.hasCheckedIn) return state;
  return { hasCheckedIn: true, hereNowCount: readHereNowCount(state.hereNowCount) };
}
