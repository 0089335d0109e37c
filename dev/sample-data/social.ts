import { SAMPLE_HANDLES } from './runner/sampleAccounts';
import type { SampleStep } from './runner/sampleContext';
import { sampleMemberId } from './runner/sampleIds';
import { SAMPLE_MEMBERS } from './world/cast';

export const loadEntityFollows: SampleStep = async ({ sql }) => {
  await sql(
    `insert into public.entity_follows (follower_user_id, public_entity_id)
     select user_id, entity_id from (
       select user_id, entity_id, row_number() over (partition by user_id, role order by md5(user_id || entity_id::text)) as nth
       from (
         select distinct r.user_id, credit.role, credit.public_entity_id as entity_id
         from public.event_rsvps r join public.event_entities credit using (event_id)
         where r.user_id = any($1) and r.status = 'going' and credit.role in ('venue', 'organizer', 'artist')
       ) known
     ) ranked
     -- Add these follows only once. Otherwise, each restart would bring back the follows that a member has removed.
     where nth <= 2 and not exists (select from public.entity_follows where follower_user_id = any($1))
     on conflict do nothing`,
    [SAMPLE_MEMBERS.map(({ handle }) => sampleMemberId(handle))],
  );
};

export const loadProfileLikes: SampleStep = async ({ sql }) => {
  await sql('insert into private.profile_likes (liker_id, liked_id) values ($1, $2) on conflict do nothing', [
    sampleMemberId(SAMPLE_HANDLES[1]),
    sampleMemberId(SAMPLE_HANDLES[0]),
  ]);
};
