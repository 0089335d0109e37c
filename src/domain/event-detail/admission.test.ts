/*
 * Checks that a minimum age is reported only from confirmed, consistent rules, and that a guest
 * count is told apart from a missing or failed one.
 */
import { resolveConfirmedEventMinimumAge, resolveEventDecisionConfidence } from './admission';

// A readable age isn't enough: "18 +" can't be parsed and so cancels a valid 18 beside it. The
// text 'true' doesn't count as confirmation.
test.each([
  [{ minimum_age: 21, age_restriction: '21+' }, 21],
  [{ age_restriction: ' 18+ ' }, 18],
  [{ minimum_age: 18, age_restriction: '21+' }, null],
  [{ minimum_age: 15, age_restriction: '18+' }, null],
  [{ minimum_age: 18, age_restriction: '18 +' }, null],
  [{ minimum_age: 18.5 }, null],
  [{ minimum_age: 21, admission_rules_confirmed: 'true' }, null],
])('the confirmed minimum age from the admission rules %j is %s', (rules, age) => {
  expect(resolveConfirmedEventMinimumAge({ admission_rules_confirmed: true, ...rules })).toBe(age);
});

test.each([
  [{ loadFailed: true }, 'unavailable'],
  [{ hasResolvedCounts: false }, 'loading'],
  [{ goingCount: 2.5 }, 'unavailable'],
  [{ goingCount: 0 }, 'none_reported'],
  [{}, 'reported'],
])('with %j, the number of guests is %s', (state, plans) => {
  const counts = { loadFailed: false, hasResolvedCounts: true, goingCount: 12, ...state };
  expect(resolveEventDecisionConfidence(counts).plans).toBe(plans);
});
