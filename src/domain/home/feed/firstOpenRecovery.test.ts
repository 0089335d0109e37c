/*
 * Checks which error messages lead to a retry and of which source, and that a scope can be claimed
 * once until it is pushed out by newer ones.
 */
import {
  claimEventsFirstOpenRecovery,
  type RecoveryInput,
  selectFirstOpenEventsRecoveryTarget,
} from './firstOpenRecovery';

/**
 * Alone, this state is settled and empty but has no error or disagreement, so it gives no target.
 * Each row changes a few fields.
 */
const emptyOpen: RecoveryInput = {
  hasLoadedInitialData: true,
  primaryLoading: false,
  hasAnyPrimaryEvents: false,
  visibleEventCount: 0,
  hasIntentionalFilters: false,
  travelActive: false,
  primaryError: null,
  inventoryDisagreement: false,
  curatedEligibleEventCount: 0,
  supplementalLoading: false,
  supplementalError: null,
};
const slowStatement = 'canceling statement due to statement timeout';

// "status 5030" fails because the number must end after 503. "connection: permission denied" fits
// both patterns, and the permanent one wins.
test.each<[Partial<RecoveryInput>, string | null]>([
  [{ primaryError: 'TypeError: Failed to fetch' }, 'primary'],
  [{ primaryError: 'discovery_load_timeout' }, 'primary'],
  [{ primaryError: 'status 503' }, 'primary'],
  [{ primaryError: 'discovery_rpc_unavailable:HTTP_503' }, 'primary'],
  [{ primaryError: 'status 5030' }, null],
  [{ primaryError: 'connection: permission denied' }, null],
  [{ primaryError: slowStatement }, null],
  [{ primaryError: slowStatement, inventoryDisagreement: true, curatedEligibleEventCount: 2 }, 'primary'],
  [{ primaryError: 'offline', travelActive: true }, null],
  [{ supplementalError: 'offline' }, 'hospitality'],
  [{ supplementalError: 'hospitality_events_fetch_failed' }, 'hospitality'],
  [{}, null],
])('a feed that opens empty with %j retries the source %s', (changes, target) => {
  expect(selectFirstOpenEventsRecoveryTarget({ ...emptyOpen, ...changes })).toBe(target);
});

test('an empty feed is retried only once for each scope, until thirty newer scopes have been retried', () => {
  expect(['', 'first', 'first'].map(claimEventsFirstOpenRecovery)).toEqual([false, true, false]);
  // "first" already holds one of the 30 places, so the thirtieth new scope is the one that removes
  // it.
  for (let scope = 0; scope < 30; scope += 1) claimEventsFirstOpenRecovery(`scope ${scope}`);
  expect(claimEventsFirstOpenRecovery('first')).toBe(true);
});
