-- Clips, stories and posts, with the buckets of their files.

-- Published files -----------------------------------------------------------------------------

-- Files are in a folder named after their author's id. A server function copies them here from quarantine, and members
-- can't upload to these buckets.
insert into storage.buckets (id, name, public, file_size_limit, allowed_mime_types)
select bucket, bucket, true, file_size_limit, allowed_mime_types
from storage.buckets, unnest(array['pulse-clips', 'scene-media', 'highlight-media']) as bucket
where id = 'ugc-quarantine';

-- An author can't delete a file while there is an open report about content that uses it. The table of reports is
-- created in a later migration.
create function private.is_media_reported(p_asset_id text) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return pg_input_is_valid(p_asset_id, 'uuid') and exists (
    select from public.pulse_reports
    where status = 'open' and content_id in (
      select id from public.pulse_clips where creator_media_asset_id = p_asset_id::uuid
      union all
      select id from public.pulse_posts where creator_media_asset_id = p_asset_id::uuid
      union all
      select id from public.watch_events where creator_media_asset_id = p_asset_id::uuid));
end $$;

create policy "Authors and moderators find published media" on storage.objects for select to authenticated
  using (
    bucket_id in ('pulse-clips', 'scene-media', 'highlight-media')
    and ((storage.foldername(name))[1] = (select auth.uid())::text or (select private.is_staff())));
create policy "Authors and moderators remove published media" on storage.objects for delete to authenticated
  using (
    bucket_id in ('pulse-clips', 'scene-media', 'highlight-media')
    and (
      (select private.is_staff())
      or ((storage.foldername(name))[1] = (select auth.uid())::text
        and not private.is_media_reported((storage.foldername(name))[2]))));

-- Clips, stories and posts --------------------------------------------------------------------

create table public.pulse_clips (
  id uuid primary key default gen_random_uuid(),
  creator_id uuid not null references auth.users (id) on delete cascade,
  -- The app calls a "clip" a highlight, and a "story" a scene.
  content_kind text not null default 'story' check (content_kind in ('clip', 'story')),
  event_id uuid references public.watch_events (id) on delete cascade,
  place_id uuid references public.watch_places (id) on delete set null,
  match_id text check (char_length(match_id) <= 120),
  team_id text check (char_length(team_id) <= 120),
  country_code text check (char_length(country_code) <= 20),
  city_key text check (char_length(city_key) <= 120),
  live_session_id uuid,
  media_url text not null check (char_length(media_url) between 1 and 2000),
  media_path text check (char_length(media_path) <= 500),
  thumbnail_url text check (char_length(thumbnail_url) <= 2000),
  creator_media_asset_id uuid,
  caption text check (char_length(caption) <= 500),
  visibility text not null default 'public' check (visibility in ('public', 'followers_only', 'event_only', 'private')),
  status text not null default 'active' check (status in ('active', 'under_review', 'hidden', 'removed')),
  moderation_status text not null default 'active' check (moderation_status in ('active', 'pending_review', 'rejected')),
  hidden_by_owner boolean not null default false,
  is_highlight boolean not null default false,
  highlight_score double precision not null default 0 check (highlight_score between 0 and 100),
  highlight_reason text check (char_length(highlight_reason) <= 100),
  view_count integer not null default 0 check (view_count >= 0),
  like_count integer not null default 0 check (like_count >= 0),
  comment_count integer not null default 0 check (comment_count >= 0),
  repost_count integer not null default 0 check (repost_count >= 0),
  metadata jsonb not null default '{}' check (jsonb_typeof(metadata) = 'object' and octet_length(metadata::text) <= 4000),
  expires_at timestamptz,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);
create index pulse_clips_recent_idx on public.pulse_clips (created_at desc);
create index pulse_clips_expiry_idx on public.pulse_clips (expires_at);
create index pulse_clips_creator_idx on public.pulse_clips (creator_id, created_at desc);
create index pulse_clips_event_idx on public.pulse_clips (event_id, created_at desc);
create index pulse_clips_place_idx on public.pulse_clips (place_id, created_at desc);

create table public.pulse_posts (
  id uuid primary key default gen_random_uuid(),
  creator_id uuid not null references auth.users (id) on delete cascade,
  content_text text not null default '' check (char_length(content_text) <= 5000),
  media_urls text[] not null default '{}'
    check (cardinality(media_urls) <= 10 and octet_length(array_to_string(media_urls, '')) <= 20000),
  creator_media_asset_id uuid,
  event_id uuid references public.watch_events (id) on delete cascade,
  place_id uuid references public.watch_places (id) on delete set null,
  match_id text check (char_length(match_id) <= 120),
  team_id text check (char_length(team_id) <= 120),
  country_code text check (char_length(country_code) <= 20),
  city_key text check (char_length(city_key) <= 120),
  visibility text not null default 'public' check (visibility in ('public', 'followers_only', 'event_only', 'private')),
  status text not null default 'active' check (status in ('active', 'under_review', 'hidden', 'removed')),
  moderation_status text not null default 'active' check (moderation_status in ('active', 'pending_review', 'rejected')),
  hidden_by_owner boolean not null default false,
  -- If true, profiles and the activity of followed members leave out the post. Members can't set this.
  is_reported boolean not null default false,
  removed_reason text,
  like_count integer not null default 0 check (like_count >= 0),
  comment_count integer not null default 0 check (comment_count >= 0),
  repost_count integer not null default 0 check (repost_count >= 0),
  metadata jsonb not null default '{}' check (jsonb_typeof(metadata) = 'object' and octet_length(metadata::text) <= 4000),
  expires_at timestamptz,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);
create index pulse_posts_recent_idx on public.pulse_posts (created_at desc);
create index pulse_posts_city_idx on public.pulse_posts (city_key, created_at desc);
create index pulse_posts_creator_idx on public.pulse_posts (creator_id, created_at desc);
create index pulse_posts_event_idx on public.pulse_posts (event_id, created_at desc);
create index pulse_posts_place_idx on public.pulse_posts (place_id, created_at desc);

-- Rules for clips and posts -------------------------------------------------------------------

create function private.is_in_audience(p_author_id uuid, p_visibility text, p_event_id uuid) returns boolean
language plpgsql stable set search_path = '' as $$
begin
  return not private.is_blocked(p_author_id, (select auth.uid()))
    and (p_event_id is null or private.shares_event(p_event_id, p_author_id))
    and case
      when p_visibility = 'public' then true
      when p_visibility in ('followers', 'followers_only') then private.is_following((select auth.uid()), p_author_id)
      when p_visibility = 'event_only' then p_event_id is not null and (select auth.uid()) is not null
      else false
    end;
end $$;

create function private.admit_pulse_content() returns trigger
language plpgsql set search_path = '' as $$
begin
  -- A photo that is published as a scene and as a highlight counts twice.
  perform private.enforce_rate_limit(tg_table_name, 120, interval '1 hour');
  if new.expires_at > now() + interval '24 hours' then
    new.expires_at := now() + interval '24 hours';
  end if;
  -- Posts have their title here.
  if new.metadata ? 'title' then
    new.metadata := new.metadata || jsonb_build_object('title', private.admit_text(new.metadata ->> 'title'));
  end if;
  return new;
end $$;

-- Authors may edit their content, but the only status that they may set is "removed". Moderators may change only the
-- status.
create function private.guard_pulse_content_change() returns trigger
language plpgsql set search_path = '' as $$
declare
  v_status text := new.status;
begin
  if old.creator_id <> auth.uid() then
    new := old;
    new.status := v_status;
  end if;
  if new.status <> old.status then
    if private.is_staff() then
      new.moderation_status := case when new.status = 'active' then 'active' else old.moderation_status end;
    elsif new.status <> 'removed' then
      raise exception 'moderation_not_allowed' using errcode = '42501';
    end if;
  end if;
  return new;
end $$;

-- Returns the given key if such a city exists, or else the key of the released event's city. Any other key becomes
-- null, so that nobody can show others a made-up city.
create function private.known_city_key(p_city_key text, p_event_id uuid) returns text
language sql stable set search_path = '' as $$
  select coalesce(
    (select city_key from public.discovery_cities where city_key = p_city_key),
    (select city_key from public.watch_events where id = p_event_id and is_released));
$$;

create function private.keep_known_city() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.city_key := private.known_city_key(new.city_key, new.event_id);
  -- A broadcast needs a city. This is the app's key for an unknown one.
  if tg_table_name = 'pulse_live_sessions' then
    new.city_key := coalesce(new.city_key, 'unknown-city');
  end if;
  return new;
end $$;

do $$
declare
  content_table text;
begin
  foreach content_table in array array['pulse_clips', 'pulse_posts'] loop
    execute format($rules$
      create trigger admit before insert on public.%1$I
        for each row when (private.is_client_write()) execute function private.admit_pulse_content();
      create trigger step_1_keep_known_city before insert or update of city_key, event_id on public.%1$I
        for each row when (private.is_client_write()) execute function private.keep_known_city();
      create trigger guard_change before update on public.%1$I
        for each row when (private.is_client_write()) execute function private.guard_pulse_content_change();
      create trigger set_updated_at before update on public.%1$I
        for each row execute function private.set_updated_at();

      alter table public.%1$I enable row level security;

      create policy "Published content is visible to its audience" on public.%1$I for select to anon, authenticated
        using (
          creator_id = (select auth.uid()) or (select private.is_staff())
          or (
            status = 'active' and moderation_status = 'active' and not hidden_by_owner
            and private.is_in_audience(creator_id, visibility, event_id)));
      create policy "Members publish in their own name" on public.%1$I for insert to authenticated
        with check (creator_id = (select auth.uid()) and (event_id is null or private.can_access_event(event_id)));
      create policy "Authors and moderators make changes" on public.%1$I for update to authenticated
        using (creator_id = (select auth.uid()) or (select private.is_staff()));
    $rules$, content_table);
  end loop;
end $$;

create trigger admit_texts before insert or update of caption on public.pulse_clips
  for each row when (private.is_client_write()) execute function private.admit_texts('caption');
create trigger admit_texts before insert on public.pulse_posts
  for each row when (private.is_client_write()) execute function private.admit_texts('content_text');

-- Other members see a scene for a day, as the app tells its author. If the scene was reviewed first, the day begins
-- when it is published, and ends at `expires_at`. A highlight has no such limit.
create policy "Scenes are hidden after a day" on public.pulse_clips as restrictive for select to anon, authenticated
  using (
    content_kind = 'clip' or created_at > now() - interval '24 hours' or expires_at > now()
    or creator_id = (select auth.uid()) or (select private.is_staff()));

revoke all on public.pulse_clips, public.pulse_posts from anon, authenticated;
grant select on public.pulse_clips, public.pulse_posts to anon, authenticated;
grant
  insert (
    creator_id, content_kind, event_id, place_id, match_id, team_id, country_code, city_key, live_session_id,
    media_url, media_path, thumbnail_url, creator_media_asset_id, caption, visibility, status, moderation_status,
    is_highlight, highlight_score, highlight_reason, metadata, expires_at
  ),
  update (
    caption, visibility, status, hidden_by_owner, is_highlight, highlight_score, highlight_reason, metadata, updated_at
  )
on public.pulse_clips to authenticated;
grant
  insert (
    creator_id, content_text, media_urls, creator_media_asset_id, event_id, place_id, match_id, team_id, country_code,
    city_key, visibility, status, moderation_status, metadata
  ),
  update (visibility, status, hidden_by_owner, updated_at)
on public.pulse_posts to authenticated;
