import { setUpApp } from '@dev/testing/appBackend';

import { fetchMutualFollowContacts } from './mutualFollows';

const app = setUpApp();

test('only people who follow the member back are contacts', async () => {
  const [friend, idol, fan] = await Promise.all([1, 2, 3].map(() => app.backend.createMember()));
  const me = await app.signInNewMember();
  const people = [friend, idol, fan].map((member) => ({ id: member?.id ?? '' }));
  await app.backend.service().from('profiles').upsert(people).throwOnError();
  const follows = [
    [me, friend],
    [friend, me],
    [me, idol],
    [fan, me],
  ].map(([from, to]) => ({ user_id: from?.id ?? '', subject_type: 'user', subject_key: to?.id ?? '' }));
  await app.backend.service().from('user_follows').insert(follows).throwOnError();

  expect(await fetchMutualFollowContacts()).toMatchObject({
    data: [{ userId: friend?.id, displayName: 'Oravine member', isVerified: false }],
  });
});
