/*
 * Checks which updates reach the activity list and in what form, and when a draft update may be
 * published. Both functions run on plain objects, so no stored data is needed.
 */
import { mapPromoterUpdatesToFollowingActivity, resolveEntityUpdateReadiness } from './entityUpdates';

const EVENT_ID = '7b0c1c1e-52f4-4d0b-9d55-0d3f3f6c2a11';

test('published updates of known entities are listed newest first, with shortened texts', () => {
  // The blank event id must count as no event at all, which is why the expected target type is
  // "post".
  const update = (id: string, body: string, publishedAt: string | null, entityId = 'club') => ({
    id,
    body,
    publishedAt,
    entityId,
    eventIds: [' '],
  });

  const lines = mapPromoterUpdatesToFollowingActivity({
    updates: [
      update('whole', 'a'.repeat(140), '2026-06-01T10:00:00Z'),
      update('long', 'b'.repeat(141), '2026-06-01T11:00:00Z'),
      update('draft', 'Soon', null),
      update('nameless', 'Hello', '2026-06-01T12:00:00Z', 'unknown'),
    ],
    entityNames: new Map([['club', 'Casa Luz']]),
  });

  // "long" is an hour newer, so it comes first, and its 141 characters are cut to 137 plus an
  // ellipsis, while 140 stay whole. "draft" has no publication time and "nameless" has no known
  // entity name.
  expect(lines).toMatchObject([
    { id: 'promoter-update:long', targetName: `"${'b'.repeat(137)}…"`, targetType: 'post' },
    { id: 'promoter-update:whole', targetName: `"${'a'.repeat(140)}"` },
  ]);
});

// Every case changes at most one field of an update that can be published, so a failure points to
// a single rule.
test.each([
  [{}, true],
  [{ body: '  ' }, false],
  [{ eventId: 'draft-1' }, false],
  [{ linkedEventEntityId: 'rival' }, false],
])('an update with %j can be published: %s', (changes, canPublish) => {
  const update = {
    body: 'Doors at nine',
    eventId: EVENT_ID,
    currentEntityId: 'club',
    linkedEventEntityId: 'club',
  };
  expect(resolveEntityUpdateReadiness({ ...update, ...changes }).canPublish).toBe(canPublish);
});
