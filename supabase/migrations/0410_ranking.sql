-- Ranking signals. All are derived here from saves, RSVPs and check-ins; no client writes them.

create table public.user_preference_profiles (
  user_id uuid primary key references auth.users (id) on delete cascade,
  category_scores jsonb not null default '{}',
  organizer_scores jsonb not null default '{}',
  venue_scores jsonb not null default '{}',
  scene_scores jsonb not null default '{}',
  team_scores jsonb not null default '{}',
  neighborhood_scores jsonb not null default '{}',
  city_scores jsonb not null default '{}',
  vibe_scores jsonb not null default '{}',
  preferred_days jsonb not null default '{}',
  preferred_time_ranges jsonb not null default '{}',
  price_preference jsonb not null default '{}',
  attendance_scores jsonb not null default '{}',
  updated_at timestamptz not null default now()
);

create table public.event_social_signals (
  event_id uuid primary key references public.watch_events (id) on delete cascade,
  city_key text,
  signal_score double precision not null check (signal_score between 0 and 1),
  trending_label text,
  mention_count_24h integer not null default 0,
  top_keywords text[] not null default '{}'
);
create index event_social_signals_city_idx on public.event_social_signals (city_key, signal_score desc);

create table public.city_trending_signals (
  id uuid primary key default gen_random_uuid(),
  city_key text not null,
  topic text not null,
  topic_type text not null,
  signal_score double precision not null check (signal_score between 0 and 1),
  reason text,
  related_team_id uuid references public.teams (id) on delete cascade,
  related_event_id uuid references public.watch_events (id) on delete cascade,
  related_place_id uuid references public.watch_places (id) on delete cascade,
  expires_at timestamptz not null,
  unique (related_event_id, topic_type)
);
create index city_trending_signals_city_idx on public.city_trending_signals (city_key, signal_score desc);
create index city_trending_signals_team_idx on public.city_trending_signals (related_team_id);
create index city_trending_signals_place_idx on public.city_trending_signals (related_place_id);

create view private.event_interest with (security_invoker = true) as
  select user_id, event_id, 1.0 as worth, created_at as shown_at, false as attended from public.event_saves
  union all
  select user_id, event_id, case status when 'going' then 1.5 else 0.5 end, updated_at, false
  from public.event_rsvps where status <> 'not_going' and approval_status <> 'denied'
  union all
  select user_id, event_id, 2.0, checked_in_at, true from public.event_checkins;

-- Returns null for an invalid time zone or date. Hosts write both, and an error would stop the refresh for all members.
create function private.local_time(p_instant timestamptz, p_zone text) returns timestamp
language plpgsql stable set search_path = '' as $$
begin
  return p_instant at time zone coalesce(p_zone, 'UTC');
exception when data_exception then
  return null;
end $$;

-- Reads public events only, because the scores of a private event could tell former guests where it moved. Interest
-- halves every 60 days.
create function private.preference_scores(p_user_id uuid, p_attended boolean) returns jsonb
language sql stable set search_path = '' as $$
  with scores as (
    select trait.map, trait.key,
      round(least(5, sum(i.worth * power(0.5, extract(epoch from now() - i.shown_at) / 86400 / 60))), 2) as score
    from private.event_interest i
    join public.watch_events e on e.id = i.event_id and e.is_public
    left join public.matches m on m.id = e.match_id
    cross join lateral private.local_time(e.starts_at, e.timezone) as clock (starts)
    cross join lateral (
      values
        ('category_scores', e.event_category),
        ('organizer_scores', e.organizer_id::text),
        ('venue_scores', e.watch_place_id::text),
        ('team_scores', m.team_a_id::text),
        ('team_scores', m.team_b_id::text),
        ('neighborhood_scores', e.neighborhood_key),
        ('city_scores', e.city_key),
        ('preferred_days', to_char(clock.starts, 'FMday')),
        ('preferred_time_ranges',
          (array['night', 'morning', 'afternoon', 'evening'])[1 + extract(hour from clock.starts)::integer / 6]),
        ('price_preference', case e.ticket_required when true then 'ticketed' when false then 'free' end)
      union all
      select 'vibe_scores', unnest(e.vibe_tags)
      union all
      select 'scene_scores', a.scene_id::text
      from public.watch_place_affiliations a where a.watch_place_id = e.watch_place_id
    ) as trait (map, key)
    where i.user_id = p_user_id and i.attended = p_attended and trait.key is not null
    group by trait.map, trait.key
  )
  select coalesce(jsonb_object_agg(map, entries), '{}')
  from (select map, jsonb_object_agg(key, score) as entries from scores group by map) maps;
$$;

-- A queue of members whose interest changed, so that saving an event or sending an RSVP doesn't wait for the new
-- scores.
create table private.stale_preference_profiles (user_id uuid not null);
alter table private.stale_preference_profiles enable row level security;

create function private.mark_preferences_stale() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.stale_preference_profiles values (coalesce(new.user_id, old.user_id));
  return null;
end $$;

create trigger mark_preferences_stale after insert or delete on public.event_saves
  for each row execute function private.mark_preferences_stale();
create trigger mark_preferences_stale after insert or update or delete on public.event_rsvps
  for each row execute function private.mark_preferences_stale();
create trigger mark_preferences_stale after insert or delete on public.event_checkins
  for each row execute function private.mark_preferences_stale();

create function private.refresh_preference_profiles() returns void
language plpgsql set search_path = '' as $$
declare
  v_members uuid[];
begin
  with taken as (delete from private.stale_preference_profiles where true returning user_id)
  select array_agg(user_id) into v_members from taken;

  delete from public.user_preference_profiles where user_id = any (v_members);
  insert into public.user_preference_profiles
  select profile.*
  from auth.users member
  cross join lateral jsonb_populate_record(
    null::public.user_preference_profiles,
    '{"category_scores": {}, "organizer_scores": {}, "venue_scores": {}, "scene_scores": {}, "team_scores": {},
      "neighborhood_scores": {}, "city_scores": {}, "vibe_scores": {}, "preferred_days": {},
      "preferred_time_ranges": {}, "price_preference": {}}'::jsonb
    || private.preference_scores(member.id, false)
    || jsonb_build_object(
      'user_id', member.id, 'attendance_scores', private.preference_scores(member.id, true), 'updated_at', now()
    )
  ) profile
  where member.id = any (v_members);
end $$;

-- An event needs interest from three people, so that no signal reveals what one member did. Signals of a borough are
-- stored under its metro, because a feed asks for the metro.
create function private.refresh_social_signals() returns void
language sql set search_path = '' as $$
  delete from public.event_social_signals where true;
  insert into public.event_social_signals (event_id, city_key, signal_score, top_keywords)
  select e.id, coalesce(area.parent_city_key, e.city_key), sum(i.worth) / (sum(i.worth) + 12), e.vibe_tags[1:3]
  from public.watch_events e
  join private.event_interest i on i.event_id = e.id and i.shown_at > now() - interval '7 days'
  left join public.discovery_cities area on area.city_key = e.city_key
  where e.is_listed and e.effective_ends_at >= now()
  group by e.id, area.parent_city_key
  having count(distinct i.user_id) >= 3;

  update public.event_social_signals set trending_label = 'Popular this week' where signal_score >= 0.55;

  -- Update existing rows, so that a topic keeps its id for as long as it trends.
  insert into public.city_trending_signals
    (city_key, topic, topic_type, signal_score, reason, related_event_id, related_place_id, expires_at)
  select s.city_key, e.title, 'event', s.signal_score, 'popular_this_week', e.id, e.watch_place_id,
    least(e.effective_ends_at, now() + interval '1 hour')
  from public.event_social_signals s
  join public.watch_events e on e.id = s.event_id
  where s.signal_score >= 0.55 and s.city_key is not null
  on conflict (related_event_id, topic_type) do update set
    city_key = excluded.city_key, topic = excluded.topic, signal_score = excluded.signal_score,
    related_place_id = excluded.related_place_id, expires_at = excluded.expires_at;
  delete from public.city_trending_signals where expires_at <= now();
$$;

revoke execute on function private.preference_scores, private.refresh_preference_profiles,
  private.refresh_social_signals from public, anon, authenticated;

select cron.schedule('refresh-preference-profiles', '30 seconds', $$ select private.refresh_preference_profiles() $$);
select cron.schedule('refresh-social-signals', '*/5 * * * *', $$ select private.refresh_social_signals() $$);

-- Row-level security --------------------------------------------------------------------------

alter table public.user_preference_profiles enable row level security;
alter table public.event_social_signals enable row level security;
alter table public.city_trending_signals enable row level security;

revoke all on public.user_preference_profiles, public.event_social_signals, public.city_trending_signals
  from anon, authenticated;
grant select on public.user_preference_profiles to authenticated;
grant select on public.event_social_signals, public.city_trending_signals to anon, authenticated;

create policy "Members read their own preferences" on public.user_preference_profiles
  for select to authenticated using (user_id = (select auth.uid()));

-- Popular events are suggested to everybody. So hide an event's signals as soon as it leaves the lists or is cancelled,
-- without waiting for the next refresh.
create policy "Anyone reads the signals of public events" on public.event_social_signals
  for select to anon, authenticated
  using ((select e.is_listed and e.effective_ends_at > now() from public.watch_events e where e.id = event_id));
create policy "Anyone reads trends, except of events that are not listed" on public.city_trending_signals
  for select to anon, authenticated
  using (
    related_event_id is null
    or (select e.is_listed and e.effective_ends_at > now() from public.watch_events e where e.id = related_event_id));
