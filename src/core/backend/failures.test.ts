import { t } from '@i18n/i18n';

import { createFailures } from './failures';
import { describeFailure } from './result';

const label = { feature: 'events', action: 'cancel' };
const lost = { message: 'TypeError: Failed to fetch', code: '' };
const lostRead = { message: 'LostRead: TypeError: Failed to fetch', code: '' };
const refused = { message: 'no', code: 'P0001' };
const options = { userMessage: 'outcomes.likeFailed' } as const;

test('only a write without a response is reported as possibly successful', () => {
  const told = (access: 'read' | 'write', error: typeof lost) =>
    createFailures(label, access).fromDatabase(error, options).error;

  expect(told('write', lost)).toMatchObject({ isUnanswered: true, userMessage: t('errors.unanswered') });
  const failures = [told('write', refused), told('write', lostRead), told('read', lost)];
  for (const { isUnanswered, userMessage } of failures)
    expect([isUnanswered, userMessage]).toEqual([undefined, t('outcomes.likeFailed')]);
});

test('a member who did something too often is told when they can do it again', () => {
  const error = { message: 'rate_limited', code: 'P0001', hint: '2026-06-11T19:04:20Z' };
  const failure = createFailures(label, 'write').fromDatabase(error, options).error;
  expect(describeFailure('Try again', failure)).toMatch(/again from Jun 1[12] · \d+:\d[05]/);
});
