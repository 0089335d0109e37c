import { isCount } from '@/core/values/read';

export interface CheckInState {
  hasCheckedIn: boolean;
  hereNowCount: number;
}

export function readHereNowCount(value: unknown): number {
  return isCount(value) ? value : 0;
}

/** Leaves `hereNowCount` unchanged after a check-in. The next query returns the new count. */
export function resolveConfirmedCheckInState(state: CheckInState, confirmed: boolean): CheckInState {
  if (!confirmed || state.hasCheckedIn) return state;
  return { hasCheckedIn: true, hereNowCount: readHereNowCount(state.hereNowCount) };
}
