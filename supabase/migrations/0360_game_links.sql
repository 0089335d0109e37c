-- Links from games to the events that show them, and the events of the Super Bowl. Only the server writes the links.

create table public.sports_game_activity_links (
  sports_game_id uuid not null references public.sports_games on delete cascade,
  activity_type text not null default 'watch_event' check (activity_type = 'watch_event'),
  activity_id uuid not null references public.watch_events on delete cascade,
  created_at timestamptz not null default now(),
  primary key (sports_game_id, activity_type, activity_id)
);

create index sports_game_activity_links_activity_idx on public.sports_game_activity_links (activity_id);

alter table public.sports_game_activity_links enable row level security;
revoke all on public.sports_game_activity_links from anon, authenticated;
grant select on public.sports_game_activity_links to anon, authenticated;
grant all on public.sports_game_activity_links to service_role;

-- A game's page is the same for everyone, so it never shows a private event, not even to its guests.
create policy "Links are visible if their event is public" on public.sports_game_activity_links
  for select to anon, authenticated
  using ((select is_public from public.watch_events where id = activity_id));

-- People watch the Super Bowl in every city, so its events are found by their subject and not by their city.
alter table public.watch_events add column is_super_bowl_event boolean not null generated always as (
  title || ' ' || coalesce(description, '') ~* '\m(super\s*bowl|nfl|big\s*game|halftime|tailgate)\M'
  or vibe_tags && array['super_bowl', 'nfl', 'tailgate', 'halftime']
  or coalesce(source_payload ->> 'match_id', source_payload ->> 'matchId', '') ~ '^sb-[a-z]+-\d{3}$'
  or coalesce(source_payload -> 'is_super_bowl_event', source_payload -> 'isSuperBowlEvent', 'false') = 'true'
) stored;

create index watch_events_super_bowl_idx on public.watch_events (starts_at)
  where is_listed and is_super_bowl_event;

create function public.get_super_bowl_event_ids() returns setof uuid
language sql stable security definer set search_path = '' as $$
  select id from public.watch_events
  where is_listed and is_super_bowl_event and effective_ends_at >= now()
  -- Put the Super Bowl first, so that the season's many other games don't use up the limit.
  order by
    title ~* '\msuper\s*bowl\M'
      or coalesce(source_payload ->> 'match_id', source_payload ->> 'matchId', '') like 'sb-%' desc,
    starts_at
  limit 150;
$$;
grant execute on function public.get_super_bowl_event_ids to anon;
