-- Short videos of matches and fans. An ingestion job writes them with the service key, and the app only reads them.

create table public.video_moments (
  id uuid primary key default gen_random_uuid(),
  source_type text not null
    check (source_type in ('official_youtube', 'official_embed', 'user_clip', 'live_stream', 'social_embed')),
  provider text not null,
  external_id text,
  playback_url text check (playback_url ~ '^https?://'),
  embed_url text check (embed_url ~ '^https://'),
  thumbnail_url text,
  title text,
  description text,
  city_key text,
  match_id text,
  event_id uuid references public.watch_events (id) on delete cascade,
  place_id uuid references public.watch_places (id) on delete set null,
  team_home text,
  team_away text,
  team_ids text[],
  rights_status text not null default 'unknown'
    check (rights_status in ('official_embed', 'user_generated', 'licensed', 'blocked', 'unknown')),
  moderation_status text not null default 'pending'
    check (moderation_status in ('approved', 'pending', 'rejected', 'blocked')),
  created_by uuid references auth.users (id) on delete cascade,
  source_url text check (source_url ~ '^https?://'),
  source_name text,
  starts_at timestamptz,
  expires_at timestamptz,
  score double precision not null default 0,
  -- The keys that the app reads are listed in docs/pulse.md.
  metadata jsonb not null default '{}' check (jsonb_typeof(metadata) = 'object'),
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);
create index video_moments_city_idx on public.video_moments (city_key, created_at desc);
create index video_moments_event_idx on public.video_moments (event_id);
create index video_moments_place_idx on public.video_moments (place_id);
create index video_moments_creator_idx on public.video_moments (created_by);

create table public.youtube_video_signals (
  id uuid primary key default gen_random_uuid(),
  youtube_video_id text not null unique,
  title text,
  description text,
  channel_id text,
  channel_title text,
  thumbnail_url text,
  published_at timestamptz,
  live_status text not null default 'none' check (live_status in ('live', 'upcoming', 'completed', 'none')),
  embed_url text check (embed_url ~ '^https://'),
  watch_url text check (watch_url ~ '^https://'),
  city_key text,
  team_key text,
  event_id uuid references public.watch_events (id) on delete set null,
  watch_place_id uuid references public.watch_places (id) on delete set null,
  relevance_score double precision not null default 0,
  source_query text,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);
create index youtube_video_signals_rank_idx on public.youtube_video_signals (relevance_score desc, published_at desc);
create index youtube_video_signals_event_idx on public.youtube_video_signals (event_id);
create index youtube_video_signals_place_idx on public.youtube_video_signals (watch_place_id);

create trigger set_updated_at before update on public.video_moments
  for each row execute function private.set_updated_at();
create trigger set_updated_at before update on public.youtube_video_signals
  for each row execute function private.set_updated_at();

alter table public.video_moments enable row level security;
alter table public.youtube_video_signals enable row level security;
revoke all on public.video_moments, public.youtube_video_signals from anon, authenticated;
grant select on public.video_moments, public.youtube_video_signals to anon, authenticated;

create policy "Creators read their own moments, and others approved ones" on public.video_moments
  for select to anon, authenticated
  using (
    created_by = (select auth.uid())
    or (
      moderation_status = 'approved'
      and rights_status in ('official_embed', 'user_generated', 'licensed')
      and (event_id is null or private.can_see_event(event_id))
      and (created_by is null or not private.is_blocked(created_by, (select auth.uid())))
    )
  );
create policy "Signals are visible if their event is" on public.youtube_video_signals for select to anon, authenticated
  using (event_id is null or private.can_see_event(event_id));
