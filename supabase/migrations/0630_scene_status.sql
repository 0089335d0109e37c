-- Scene statuses, such as "looking for plans". A member shares one with friends or followers in a city for up to a day.
-- Clients can't read the table. The procedures check follows, blocks and mutes, which decide who may see a status.

create table private.scene_statuses (
  user_id uuid primary key references auth.users (id) on delete cascade,
  intent text not null
    check (intent in ('outside_tonight', 'looking_for_plans', 'down_for_random', 'maybe_later', 'already_out')),
  city_key text not null check (city_key ~ '[^\s\u00a0\u2007\u202f\ufeff]' and char_length(city_key) <= 120),
  city_name text not null check (city_name ~ '[^\s\u00a0\u2007\u202f\ufeff]' and char_length(city_name) <= 120),
  genre_tags text[] not null,
  audience text not null check (audience in ('mutuals', 'followers')),
  starts_at timestamptz not null default now(),
  expires_at timestamptz not null
);
create index scene_statuses_city_idx on private.scene_statuses (city_key, expires_at);
alter table private.scene_statuses enable row level security;

-- Expired statuses are deleted, to keep no record of where members have been.
select cron.schedule(
  'forget-scene-statuses', '*/15 * * * *', 'delete from private.scene_statuses where expires_at <= now()');

create function public.get_my_scene_status() returns jsonb
language sql stable security definer set search_path = '' as $$
  select coalesce(
    (select jsonb_build_object(
        'active', true, 'intent', intent, 'cityKey', city_key, 'cityName', city_name, 'genreTags', genre_tags,
        'audience', audience, 'startsAt', starts_at, 'expiresAt', expires_at)
      from private.scene_statuses where user_id = (select auth.uid()) and expires_at > now()),
    '{"active": false}');
$$;

create function private.clean_genre_tags(p_tags text[]) returns text[]
language sql immutable set search_path = '' as $$
  select coalesce(array_agg(tag order by place), '{}') from (
    select (array_agg(btrim(tag) order by place))[1] as tag, min(place) as place
    from unnest(p_tags) with ordinality as given (tag, place)
    where char_length(btrim(tag)) between 1 and 40
    group by lower(btrim(tag))
    order by place limit 3) as kept;
$$;

create function public.set_my_scene_status(
  p_intent text, p_city_key text, p_city_name text, p_genre_tags text[], p_audience text, p_duration_minutes double precision
) returns jsonb
language plpgsql security definer set search_path = '' as $$
declare
  v_city_name text := coalesce(
    (select display_name from public.discovery_cities where city_key = btrim(p_city_key)), btrim(p_city_name));
begin
  perform private.enforce_rate_limit('scene_status', 60, interval '1 hour');
  perform private.admit_name(label) from unnest(p_genre_tags || v_city_name) as label;

  insert into private.scene_statuses (user_id, intent, city_key, city_name, genre_tags, audience, expires_at)
  values (
    auth.uid(), p_intent, btrim(p_city_key), v_city_name, private.clean_genre_tags(p_genre_tags), p_audience,
    now() + interval '1 minute' * least(greatest(floor(coalesce(p_duration_minutes, 180) + 0.5), 15), 1440))
  on conflict (user_id) do update set
    (intent, city_key, city_name, genre_tags, audience, starts_at, expires_at) = (
      excluded.intent, excluded.city_key, excluded.city_name, excluded.genre_tags, excluded.audience,
      excluded.starts_at, excluded.expires_at);
  return public.get_my_scene_status();
end $$;

create function public.clear_my_scene_status() returns boolean
language sql security definer set search_path = '' as $$
  with cleared as (delete from private.scene_statuses where user_id = (select auth.uid()) returning user_id)
  select exists (select from cleared);
$$;

create function public.get_visible_scene_statuses(p_city_key text, p_limit integer default 50)
returns table (
  "userId" uuid, "displayName" text, username text, "avatarUrl" text, intent text, "cityName" text, "genreTags" text[],
  "expiresAt" timestamptz, relationship text
)
language sql stable security definer set search_path = '' as $$
  select
    p.id, p.display_name, p.username, p.avatar_url, s.intent, s.city_name, s.genre_tags, s.expires_at,
    case when follows_back then 'mutual' else 'follower' end
  from private.scene_statuses s
  join public.user_follows mine on mine.user_id = (select auth.uid()) and mine.followed_user_id = s.user_id
  join public.profiles p on p.id = s.user_id
  cross join lateral private.is_following(s.user_id, (select auth.uid())) as follows_back
  where s.city_key = btrim(p_city_key) and s.expires_at > now()
    and (follows_back or s.audience = 'followers')
    and not private.is_blocked(s.user_id, (select auth.uid()))
    and not exists (
      select from public.user_mutes m
      where (m.muter_id, m.muted_id) in ((mine.user_id, s.user_id), (s.user_id, mine.user_id)))
  order by s.starts_at desc
  limit least(greatest(p_limit, 1), 100);
$$;
