import { postponeEventSchedule } from './postponement';
import { createPublishSingleFlight } from './publishGuard';

test('two presses start one publish, and a failure leaves the button free', async () => {
  const guard = createPublishSingleFlight();
  const failures: unknown[] = [];
  const publish = () =>
    guard.run(
      () => Promise.reject(new Error('offline')),
      (error) => failures.push(error),
    );

  expect([publish(), publish(), guard.inFlight]).toEqual([true, false, true]);
  await new Promise(setImmediate);
  expect([failures.length, guard.inFlight, publish()]).toEqual([1, false, true]);
});

test.each([
  ['2030-07-04T23:00:00Z', '2030-07-06T00:00:00.000Z'],
  ['2030-07-04T19:00:00Z', undefined],
  [undefined, undefined],
])('an event until %s, postponed to 21:00 the next day, ends at %s', (previousEndIso, endTime) => {
  const newStartIso = '2030-07-05T21:00:00Z';
  const schedule = postponeEventSchedule({
    previousStartIso: '2030-07-04T20:00:00Z',
    previousEndIso,
    newStartIso,
  });

  expect(schedule).toEqual({ startTime: newStartIso, endTime });
});
