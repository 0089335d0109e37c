/*
 * Checks against a test backend which card an event id leads to, and what is reported about a
 * member's save. Memory is filled through `setOpenedEventCard`, so each case controls what the
 * backend and the device know.
 */
import { setUpApp } from '@dev/testing/appBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';
import { buildPulseCard } from '@dev/testing/fixtures/pulse';
import { initI18n } from '@i18n/i18n';

import { getCanonicalEvent, resolveEventActions } from './canonicalEvent';
import { setOpenedEventCard } from './pulseCardCache';

const app = setUpApp();
beforeAll(() => initI18n('en'));

it('prefers the backend’s card, and else gives the one in memory its best picture', async () => {
  const id = await insertEvent(app.backend);
  setOpenedEventCard(buildPulseCard(id, { title: 'An older title' }));
  // The spaces around the id check the trimming. The expected title comes from the inserted event,
  // so the older one in memory has lost.
  expect(await getCanonicalEvent(` ${id} `)).toMatchObject({ title: 'Rooftop Salsa' });

  const venueImageUrl = 'https://img.example/hall.jpg';
  setOpenedEventCard(
    buildPulseCard('local', { imageUrl: 'https://img.example/app-icon.png', venueImageUrl }),
  );
  // 'local' is not a UUID, so the backend isn't asked and the card in memory answers. Its venue
  // picture replaces the app icon.
  expect(await getCanonicalEvent('local')).toMatchObject({ imageUrl: venueImageUrl });
  expect(await getCanonicalEvent('unknown')).toBeUndefined();
});

it('tells whether a member saved an event, and says no when that cannot be read', async () => {
  const member = await app.backend.createMember();
  const card = buildPulseCard(await insertEvent(app.backend));
  await app.backend.sql('insert into event_saves (event_id, user_id) values ($1, $2)', [
    card.eventId,
    member.id,
  ]);
  await app.signIn(member);

  expect(await resolveEventActions(card, member.id)).toMatchObject({ isSaved: true, isLiked: false });
  app.goOffline();
  // The saved row still exists, but the read fails offline, so false here also covers unknown.
  expect(await resolveEventActions(card, member.id)).toMatchObject({ isSaved: false });
});
