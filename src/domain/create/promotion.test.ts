/*
 * Tests which events can be promoted and what a promotion request needs before it can be
 * submitted. The eligibility cases change one or two fields of an event that qualifies, so a
 * failure points to a single rule.
 */
import type { ManagedEvent } from './managedEvent';
import { isEligibleManagedEventForPromotion, mapManagedEventToPromotableItem } from './promotableEvents';
import { resolvePromotionAudienceOptions, resolvePromotionReadiness } from './promotion';

const NOW = new Date('2026-07-04T20:00:00Z');
/**
 * The event started 5 hours and 59 minutes before NOW and has no end time, so it just fits the
 * assumed six hours. Its own id isn't a UUID, so the case without backendEventId has no usable id.
 */
const event: ManagedEvent = {
  id: 'server_1',
  backendEventId: 'e1e1e1e1-0000-4000-8000-000000000001',
  title: 'Rooftop',
  category: 'music',
  vibeTags: [],
  imageUrl: '',
  venueName: 'The Lantern',
  city: 'Austin',
  startTime: '2026-07-04T14:01:00Z',
  status: 'live',
  visibility: 'public',
};

test.each<[string, Partial<ManagedEvent>, boolean]>([
  ['began less than six hours ago', {}, true],
  ['began more than six hours ago', { startTime: '2026-07-04T13:59:00Z' }, false],
  ['is over', { endTime: '2026-07-04T19:59:00Z' }, false],
  ['is private', { visibility: 'private' }, false],
  ['waits for review', { approved: false }, false],
  ['is full', { isFull: true }, false],
  ['is a draft', { status: 'draft' }, false],
  ['is only on this device', { backendEventId: undefined }, false],
])('an event that %s (%j) can be promoted: %s', (_, fields, isEligible) => {
  expect(isEligibleManagedEventForPromotion({ ...event, ...fields }, NOW)).toBe(isEligible);
});

test('a long title is shortened, a request for promotion needs every choice, and the World Cup audience can be left out', () => {
  // The leading space is trimmed before the length is measured, so it takes none of the 72
  // characters.
  const title = mapManagedEventToPromotableItem({ ...event, title: ` ${'x'.repeat(100)}` })?.title;
  expect(title).toBe(`${'x'.repeat(71)}…`);

  // The audience is a single space, which counts as no choice. The other three choices are filled
  // in, so the audience is what blocks the request.
  const choices = { contentType: 'event', contentId: event.id, audience: ' ', cityKey: 'austin' };
  expect(resolvePromotionReadiness(choices)).toEqual({
    canSubmit: false,
    blockReason: 'missing_audience',
    inlineHint: 'Choose an audience.',
  });
  expect(resolvePromotionReadiness({ ...choices, audience: 'nearby' }).canSubmit).toBe(true);
  expect(resolvePromotionAudienceOptions(false).map(({ value }) => value)).not.toContain('world_cup');
});
