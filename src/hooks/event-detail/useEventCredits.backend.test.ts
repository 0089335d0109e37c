import { renderHook, waitFor } from '@testing-library/react-native';

import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { useEventHostProfile, useEventVenueLink } from './eventFacts';
import { useEventCredits } from './useEventCredits';
import { useEventDetail } from './useEventDetail';

const app = setUpApp();

test('a member can open a credited profile that they manage, but can follow only the other profiles', async () => {
  const member = await app.signInNewMember();
  const eventId = await insertEvent(app.backend);
  await app.backend.sql(
    `with profile as (
       insert into public_entities (entity_type, name, claimed_by_user_id, avatar_url)
       values ('promoter', 'Mine Presents', $2, null), ('organizer', 'Their Collective', null, null),
         ('venue', 'Alder Hall', null, 'https://example.com/hall.jpg') returning id, entity_type)
     insert into event_entities (event_id, public_entity_id, role) select $1, id, entity_type from profile`,
    [eventId, member.id],
  );
  const page = renderHook(() => useEventDetail({ eventId }));
  await waitFor(() => expect(page.result.current.event).not.toBeNull());
  const { event } = page.result.current;
  if (!event) throw new Error('The event did not open.');

  const { result } = renderHook(() => useEventCredits(event));
  const find = (name: string) => result.current.find((credit) => credit.name === name);
  await waitFor(() => expect(find('Their Collective')?.follow).toBeDefined());
  expect(find('Mine Presents')).toMatchObject({ entity: { subjectType: 'promoter' }, follow: undefined });
  await waitFor(() => expect(find('Alder Hall')?.avatarUrl).toBe('https://example.com/hall.jpg'));
});

test('a host and a venue that could not be read appear on the next return to the app', async () => {
  const host = await app.backend.createMember();
  await app.backend.sql(`insert into profiles (id, display_name) values ($1, 'Maya')`, [host.id]);
  const eventId = await insertEvent(app.backend, { created_by: host.id });
  await app.backend.sql(
    `with venue as (insert into public_entities (entity_type, name) values ('venue', 'Alder Hall') returning id)
     insert into event_entities (event_id, public_entity_id, role) select $1, id, 'venue' from venue`,
    [eventId],
  );
  const facts = [
    ['get_profile_cards', () => useEventHostProfile(eventId, host.id), { displayName: 'Maya' }],
    ['event_entities', () => useEventVenueLink(eventId), { name: 'Alder Hall' }],
  ] as const;

  for (const [read, useFact, shown] of facts) {
    device.loseReplies(read, 2);
    const { result, unmount } = renderHook<object | null, unknown>(useFact);
    await waitFor(() => expect(device.countRequests(read)).toBe(2));
    expect(result.current).toBeNull();
    await waitFor(() => {
      device.setAppState('background');
      device.setAppState('active');
      expect(result.current).toMatchObject(shown);
    });
    unmount();
  }
});
