-- Adds the members from :first to :last, twice as many events, and the members' activity. Ids are derived from numbers.
-- Everybody follows member 1, and many go to event 1. Event 2 is full. Member 2 follows many members, and member 3 goes
-- to many events.

create temporary table newcomers as
select n, md5('member' || n)::uuid as id from generate_series(:first, :last) as n;

insert into auth.users (id, email) select id, n || '@example.com' from newcomers;
insert into profiles (id, display_name, username, onboarding_completed)
select id, (array['Ana', 'Ben', 'Carla', 'Dmitri', 'Elena', 'Farid', 'Grace', 'Hiro', 'Ines', 'João'])[1 + n % 10] || ' ' || n,
  'member_' || n, true
from newcomers;

insert into watch_places (id, name, city_key)
select md5('place' || n)::uuid, 'Place ' || n, 'miami' from newcomers;

insert into watch_events (id, created_by, title, city_key, watch_place_id, starts_at, effective_ends_at)
select md5('event' || n)::uuid, md5('member' || 1 + n % :last)::uuid, 'Event ' || n, 'miami',
  md5('place' || 1 + n % :last)::uuid, starts_at, starts_at + interval '4 hours'
from generate_series(2 * :first - 1, 2 * :last) as n, lateral (select now() + (n % 120 - 30) * interval '1 day') as t (starts_at);

insert into user_follows (user_id, subject_type, subject_key, created_at)
select follower, 'user', followed, now() - random() * interval '300 days'
from (
  select id as follower, md5('member1')::uuid as followed from newcomers
  union select id, md5('member' || ceil(random() * :last))::uuid from newcomers, generate_series(1, 10)
  union select md5('member2')::uuid, id from newcomers where n % 30 = 0
) as pairs
where follower <> followed
on conflict do nothing;

insert into event_rsvps (event_id, user_id, status, waitlisted_at, created_at)
select md5('event' || event)::uuid, id, status, case status when 'waitlist' then now() end, now() - random() * interval '30 days'
from (
  select id, 1 as event, 'going' as status from newcomers where n % 5 = 0
  union all select id, 2, case n % 3 when 0 then 'waitlist' else 'going' end from newcomers where n % 20 = 7
  union all select id, 3 + floor(random() * (2 * :last - 3)), 'going' from newcomers, generate_series(1, 4)
  union all select md5('member3')::uuid, 2 * n, 'going' from newcomers where n % 50 = 9
) as answers
on conflict do nothing;

insert into pulse_clips (id, creator_id, content_kind, media_url, city_key)
select md5('clip' || n)::uuid, id, 'clip', 'https://media.test/' || n, 'miami' from newcomers;
insert into pulse_activity (actor_user_id, activity_type, clip_id, city_key, created_at)
select id, 'clip', md5('clip' || n)::uuid, 'miami', now() - random() * interval '30 days' from newcomers;
insert into pulse_activity (actor_user_id, activity_type, event_id, place_id, city_key, summary, created_at)
select r.user_id, 'rsvp', e.id, e.watch_place_id, e.city_key, 'Somebody is going to ' || e.title, r.created_at
from event_rsvps r join newcomers on newcomers.id = r.user_id join watch_events e on e.id = r.event_id
on conflict do nothing;

insert into pulse_live_sessions (id, created_by, title, city_key)
values (md5('live')::uuid, md5('member1')::uuid, 'Soundcheck', 'miami') on conflict do nothing;

update watch_events e
set starts_at = now() + interval '1 day', effective_ends_at = now() + interval '28 hours', created_by = md5('member1')::uuid,
  going_count = guests.count, taken_places = guests.count,
  listed_capacity = case e.id when md5('event2')::uuid then guests.count end
from (select event_id, count(*) from event_rsvps where status = 'going' group by 1) as guests
where guests.event_id = e.id and e.id in (md5('event1')::uuid, md5('event2')::uuid);

drop table newcomers;
