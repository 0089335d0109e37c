/*
 * Checks, against a test backend, that an event credited to a followed organizer or promoter
 * profile appears in Following and leaves it again. The same list is read after the profile is
 * removed, after it is restored, and after the event is unlinked from it.
 */
import { setUpApp } from '@dev/testing/appBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { partitionEventsByFollows } from '@/domain/social/followMatching';
import { linkPublishedEventToChosenEntity } from '@/services/professional/eventCredit';
import { followPublicEntity } from '@/services/social/entityFollows';
import { fetchUserFollows } from '@/services/social/userFollows';

import { fetchFollowingDiscoveryWithFallback } from './followingDiscovery';

const app = setUpApp();

test.each(['organizer', 'promoter'])(
  'an event hosted by a followed %s is shown in Following',
  async (type) => {
    // The host creates the event, has claimed the profile, and is still signed in when the two are
    // linked. The follower is a different member, who signs in afterwards.
    const host = await app.signInNewMember();
    const eventId = await insertEvent(app.backend, { created_by: host.id, lat: 30.27, lng: -97.74 });
    const [profile] = await app.backend.sql<{ id: string }>(
      `insert into public_entities (entity_type, name, claimed_by_user_id) values ($1, 'Harbor Lights', $2) returning id`,
      [type, host.id],
    );
    const entityId = profile?.id ?? '';
    expect(await linkPublishedEventToChosenEntity(eventId, entityId)).toMatchObject({ ok: true });

    await app.signInNewMember();
    expect(await followPublicEntity(entityId)).toMatchObject({ ok: true });
    // The follows are read once and reused for each read below. Later differences in the result
    // therefore come from the profile's status or the event's link, not from a changed follow
    // list.
    const follows = await fetchUserFollows({ force: true });
    const followedSubjects = follows.ok ? follows.data : [];
    const readFollowed = async () => {
      const { events } = await fetchFollowingDiscoveryWithFallback({
        cityKey: 'austin',
        cityName: 'Austin',
        followedSubjects,
      });
      return partitionEventsByFollows(events, followedSubjects).followedEvents.map(({ id }) => id);
    };
    const setStatus = (status: string) =>
      app.backend.sql('update public_entities set status = $2 where id = $1', [entityId, status]);
    expect(await readFollowed()).toEqual([eventId]);
    await setStatus('removed');
    expect(await readFollowed()).toEqual([]);
    await setStatus('active');
    expect(await readFollowed()).toEqual([eventId]);

    await app.signIn(host);
    // Passing null removes the link. The host signs in for this step, while readFollowed goes on
    // using the follower's subjects.
    await linkPublishedEventToChosenEntity(eventId, null);
    expect(await readFollowed()).toEqual([]);
  },
);
