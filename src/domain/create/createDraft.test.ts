/*
 * Checks a draft through its life: its first date and times, its update on a later day, whether it
 * can be resumed, and which fields are cleared when its context or category changes. The functions
 * that clear fields return only the changes, so the tests spread the result over the draft before
 * they compare.
 */
import type { CreateDraft } from './createDraft';
import { buildInitialDraft } from './initialDraft';
import { bringDraftUpToDate, hasResumableNewEventDraft } from './newEventDraft';
import { applyPostUpdateContextType, resolvePostUpdateContextReady } from './postUpdateContext';
import { changeCreateCategory, sanitizeGeneralCreateDraft } from './worldCupLinkage';

const PLACE_ID = 'a1a1a1a1-0000-4000-8000-000000000001';
/**
 * The given fields come last, so an explicit undefined also replaces an initial value.
 */
const draftWith = (fields: Partial<CreateDraft>): CreateDraft => ({ ...buildInitialDraft(), ...fields });

// The start is the next full hour, even when it is exactly 14:00, and the end is two hours later.
// At 22:30 only the end passes midnight, so the date stays. At 23:10 the start passes it too, and
// the date moves on. The times have no offset, so they are read as local time and the test works
// in any time zone.
test.each([
  ['2026-07-04T14:00', '2026-07-04 15:00 17:00'],
  ['2026-07-04T22:30', '2026-07-04 23:00 01:00'],
  ['2026-07-04T23:10', '2026-07-05 00:00 02:00'],
])('a draft that is started at %s gets the day and times %s', (now, expected) => {
  const { date, startTime, endTime } = buildInitialDraft(new Date(now));
  expect(`${date} ${startTime} ${endTime}`).toBe(expected);
});

test('an untouched draft from an earlier day moves to today, and a draft with content keeps its date', () => {
  const earlier = buildInitialDraft(new Date('2026-07-01T10:00'));
  const now = new Date('2026-07-04T14:00');
  // A key that is present but undefined must not count as content.
  expect(bringDraftUpToDate({ ...earlier, titleStyleId: undefined }, now).date).toBe('2026-07-04');
  expect(bringDraftUpToDate({ ...earlier, title: 'Rooftop' }, now).date).toBe('2026-07-01');
});

test('only a new event with content can be resumed', () => {
  // A title of spaces isn't content, but a cover template alone is. The last two drafts have a
  // title, so only their kind or mode rules them out.
  expect(hasResumableNewEventDraft(draftWith({ title: ' ' }))).toBe(false);
  expect(hasResumableNewEventDraft(draftWith({ coverTemplateId: 'neon' }))).toBe(true);
  expect(hasResumableNewEventDraft(draftWith({ title: 'Clip', publishKind: 'pulse_clip' }))).toBe(false);
  expect(hasResumableNewEventDraft(draftWith({ title: 'Gala', canvasMode: 'EDIT_PUBLISHED' }))).toBe(false);
});

test('leaving a World Cup flow or changing the category clears only the fields that no longer apply', () => {
  const supporters = draftWith({ worldCupCreateActionId: 'fan_meetup', watchPlaceId: PLACE_ID });
  const cleared = { worldCupCreateActionId: undefined, watchPlaceId: undefined };
  expect(draftWith({ ...supporters, ...sanitizeGeneralCreateDraft(supporters) })).toMatchObject(cleared);

  // The same place id stays here, because no World Cup action is set. Only the subtype is cleared.
  const ordinary = draftWith({ eventSubtype: 'brunch', watchPlaceId: PLACE_ID });
  expect({ ...ordinary, ...sanitizeGeneralCreateDraft(ordinary) }).toMatchObject({
    eventSubtype: undefined,
    watchPlaceId: PLACE_ID,
  });

  // A move to "food" clears the match, the place and the action, but the team code stays.
  const match = draftWith({
    matchId: PLACE_ID,
    watchPlaceId: PLACE_ID,
    worldCupTeamCode: 'MEX',
    worldCupCreateActionId: 'watch_party',
  });
  expect({ ...match, ...changeCreateCategory(match, 'food') }).toMatchObject({
    ...cleared,
    matchId: undefined,
    worldCupTeamCode: 'MEX',
  });

  const whatAreYouWatching = 'The final';
  const party = draftWith({ category: 'watch_party', whatAreYouWatching });
  // The key must be absent here: a key with the value undefined would erase the text when the
  // changes are spread over the draft. For "food", erasing it is exactly what is expected.
  expect(changeCreateCategory(party, 'sports')).not.toHaveProperty('whatAreYouWatching');
  expect(changeCreateCategory(party, 'food')).toMatchObject({ whatAreYouWatching: undefined });
});

test('an update about a place has no linked event, and an event chosen for an update in a profile’s name is dropped when the member posts in their own name', () => {
  const draft = draftWith({ watchPlaceId: PLACE_ID, linkedEventId: PLACE_ID, countryCode: 'MX' });
  // The draft has both a place and an event, and choosing "place" must drop the event but leave
  // the country alone.
  const aboutPlace = { ...draft, ...applyPostUpdateContextType('place', draft) };
  expect(aboutPlace).toMatchObject({ watchPlaceId: PLACE_ID, linkedEventId: undefined, countryCode: 'MX' });
  expect(resolvePostUpdateContextReady(aboutPlace)).toEqual({ ready: true });

  // `linkedEventEntityId` marks the event as chosen for a profile. Choosing "event" then drops the
  // link and the stored event's id, so the update isn't ready until another event is linked.
  const asEntity = { ...draft, linkedEventEntityId: PLACE_ID, backendEventId: PLACE_ID };
  const aboutEvent = { ...asEntity, ...applyPostUpdateContextType('event', asEntity) };
  expect(aboutEvent).toMatchObject({ linkedEventId: undefined, backendEventId: undefined });
  expect(resolvePostUpdateContextReady(aboutEvent)).toEqual({
    ready: false,
    hint: 'Link an event for this update.',
  });
});
