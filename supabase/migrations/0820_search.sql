-- What searches leave behind: how much interest there is in a kind of scene, counted over a day at most.

create table public.search_interest_signals (
  id bigint generated always as identity primary key,
  user_id uuid not null references auth.users (id) on delete cascade,
  -- The kind of search, or a team that it named. Never its words.
  topic_key text not null check (topic_key ~ '^team:[A-Z]{2}(-[A-Z]{3})?$' or topic_key in (
    'nightlife_tonight', 'watch_party', 'team_watch_scene', 'music_scene', 'venue_discovery', 'city_discovery',
    'happening_now', 'weekend_events', 'recommendation', 'direct_search')),
  city_key text not null,
  created_at timestamptz not null default now()
);
create index search_interest_signals_topic_idx on public.search_interest_signals (topic_key, city_key, created_at);
create index search_interest_signals_user_idx on public.search_interest_signals (user_id);
create index search_interest_signals_created_idx on public.search_interest_signals (created_at);
alter table public.search_interest_signals enable row level security;
revoke all on public.search_interest_signals from anon, authenticated;
grant insert (user_id, topic_key, city_key) on public.search_interest_signals to authenticated;

create policy "Members add their own searches" on public.search_interest_signals for insert to authenticated
  with check (
    user_id = (select auth.uid())
    and (city_key = 'global' or (select true from public.discovery_cities city where city.city_key = search_interest_signals.city_key)));
create trigger limit_rate before insert on public.search_interest_signals
  for each row when (private.is_client_write()) execute function private.limit_hourly_inserts('search_interest', 1000);

select cron.schedule(
  'forget-search-interest', '23 * * * *',
  $$ delete from public.search_interest_signals where created_at < now() - interval '1 day' $$);

-- Members, not searches: nobody raises interest by asking again.
create function public.get_team_intent_heatmap(
  p_topic_key text, p_city_key text default 'global', p_window_minutes integer default null
) returns integer
language sql stable security definer set search_path = '' as $$
  select count(distinct user_id)::integer from public.search_interest_signals
  where topic_key = p_topic_key and city_key = p_city_key
    and created_at > now() - private.bounded(p_window_minutes, 120, 15, 1440) * interval '1 minute';
$$;

-- The last day's clips of some events, as far as the caller may see them: the row rules of the clips decide.
create function public.get_recent_event_scenes_v1(p_event_ids uuid[])
returns table (event_id uuid, scene_count integer, last_posted_at timestamptz, thumbnails jsonb)
language sql stable set search_path = '' as $$
  select event.id, count(*)::integer, max(clip.created_at), jsonb_path_query_array(
    coalesce(
      jsonb_agg(
        jsonb_build_object('id', clip.id, 'thumbnail_url', clip.picture, 'created_at', clip.created_at)
        order by clip.created_at desc, clip.id) filter (where clip.picture is not null),
      '[]'),
    '$[0 to 5]')
  from (select distinct unnest(p_event_ids[1:40]) as id) as event,
    lateral (
      select c.id, c.created_at, coalesce(
        c.thumbnail_url, case when c.media_url ~* '\.(jpe?g|png|webp|gif)(\?|$)' then c.media_url end) as picture
      from public.pulse_clips c
      where c.event_id = event.id and c.created_at between now() - interval '1 day' and now()
        and c.status = 'active' and c.moderation_status = 'active' and not c.hidden_by_owner
        and (c.expires_at is null or c.expires_at > now())
      order by c.created_at desc limit 100) as clip
  group by event.id;
$$;

-- Only the function that compares texts asks, for whoever calls it.
create function public.take_similarity_turn(p_caller text) returns boolean
language sql security definer set search_path = '' as $$
  select private.consume_rate_limit('search_similarity', 2000, interval '1 hour', p_caller);
$$;
revoke execute on function public.take_similarity_turn from anon, authenticated;

grant execute on function public.get_team_intent_heatmap, public.get_recent_event_scenes_v1 to anon;
