-- Remote switches, error reports, and what members do in the app.

-- Remote switches -----------------------------------------------------------------------------

create table public.app_feature_flags (
  key text primary key check (btrim(key) <> ''),
  enabled boolean not null,
  updated_at timestamptz not null default now()
);
alter table public.app_feature_flags enable row level security;
revoke all on public.app_feature_flags from anon, authenticated;
grant select on public.app_feature_flags to anon, authenticated;

create policy "Anyone reads the feature flags" on public.app_feature_flags
  for select to anon, authenticated using (true);

create trigger set_updated_at before update on public.app_feature_flags
  for each row execute function private.set_updated_at();

-- Error reports -------------------------------------------------------------------------------

create table public.client_error_logs (
  id uuid primary key default gen_random_uuid(),
  user_id uuid references auth.users (id) on delete cascade,
  session_id text not null check (char_length(session_id) <= 40),
  code text not null check (char_length(code) <= 64),
  -- The app shortens longer texts to 2,000 and 8,000 characters, and then adds a mark.
  message text not null check (char_length(message) <= 2100),
  stack_trace text check (char_length(stack_trace) <= 8100),
  severity text not null check (severity in ('info', 'warning', 'error', 'fatal')),
  feature text check (char_length(feature) <= 100),
  route text check (char_length(route) <= 100),
  device_info jsonb not null default '{}' check (octet_length(device_info::text) <= 2048),
  app_version text check (char_length(app_version) <= 64),
  -- The time on the device. A report that had to wait for a connection is received later.
  created_at timestamptz not null default now(),
  received_at timestamptz not null default now()
);
create index on public.client_error_logs (user_id);
create index on public.client_error_logs (received_at);
alter table public.client_error_logs enable row level security;
revoke all on public.client_error_logs from anon, authenticated;
grant insert (
  user_id, session_id, code, message, stack_trace, severity, feature, route, device_info, app_version, created_at
) on public.client_error_logs to anon, authenticated;

create policy "Nobody reports errors in another member's name" on public.client_error_logs
  for insert to anon, authenticated
  with check (user_id is null or user_id = (select auth.uid()));

-- Guests can write here too. Without a limit, they could fill the disk.
create trigger limit_error_reports before insert on public.client_error_logs
  for each row execute function private.limit_hourly_inserts('client_error_log', 600);

-- Interactions and activity -------------------------------------------------------------------

create table public.user_interactions (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users (id) on delete cascade,
  interaction_type text not null check (char_length(interaction_type) between 1 and 64),
  entity_type text not null check (char_length(entity_type) between 1 and 64),
  entity_id text check (char_length(entity_id) <= 256),
  city_key text check (char_length(city_key) <= 128),
  source text check (char_length(source) <= 128),
  metadata jsonb not null default '{}' check (octet_length(metadata::text) <= 4096),
  created_at timestamptz not null default now()
);
create index on public.user_interactions (user_id, created_at desc);
create index on public.user_interactions (entity_id, interaction_type, created_at desc);
alter table public.user_interactions enable row level security;
revoke all on public.user_interactions from anon, authenticated;
grant select, insert (user_id, interaction_type, entity_type, entity_id, city_key, source, metadata)
  on public.user_interactions to authenticated;

create trigger limit_rate before insert on public.user_interactions
  for each row when (private.is_client_write()) execute function private.limit_hourly_inserts('user_interaction', 5000);

create policy "Members read their own interactions" on public.user_interactions
  for select to authenticated using (user_id = (select auth.uid()));
create policy "Members record their own interactions" on public.user_interactions
  for insert to authenticated with check (user_id = (select auth.uid()));

create table public.user_activity_log (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users (id) on delete cascade,
  activity_type text not null check (char_length(activity_type) between 1 and 64),
  entity_type text not null check (char_length(entity_type) between 1 and 64),
  entity_id text check (char_length(entity_id) <= 256),
  metadata jsonb not null default '{}' check (octet_length(metadata::text) <= 4096),
  created_at timestamptz not null default now()
);
create index on public.user_activity_log (user_id, created_at desc);
alter table public.user_activity_log enable row level security;
revoke all on public.user_activity_log from anon, authenticated;
grant select, insert (user_id, activity_type, entity_type, entity_id, metadata)
  on public.user_activity_log to authenticated;

create trigger limit_rate before insert on public.user_activity_log
  for each row when (private.is_client_write()) execute function private.limit_hourly_inserts('user_activity', 5000);

create policy "Members read their own activity" on public.user_activity_log
  for select to authenticated using (user_id = (select auth.uid()));
create policy "Members record their own activity" on public.user_activity_log
  for insert to authenticated with check (user_id = (select auth.uid()));

-- Sessions and installs -----------------------------------------------------------------------

-- Both tables are written only through the two procedures below.
create table public.app_sessions (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users (id) on delete cascade,
  install_id uuid not null,
  platform text not null check (platform in ('android', 'ios', 'web')),
  app_version text,
  build_number text,
  started_at timestamptz not null default now(),
  last_seen_at timestamptz not null default now(),
  ended_at timestamptz
);
create index on public.app_sessions (user_id, install_id, started_at desc);
alter table public.app_sessions enable row level security;
revoke all on public.app_sessions from anon, authenticated;

create table public.app_installs (
  user_id uuid not null references auth.users (id) on delete cascade,
  install_id uuid not null,
  platform text not null check (platform in ('android', 'ios', 'web')),
  app_version text,
  build_number text,
  runtime_version text,
  update_id text,
  os_version text,
  first_seen_at timestamptz not null default now(),
  last_opened_at timestamptz not null default now(),
  last_signed_in_at timestamptz,
  primary key (user_id, install_id)
);
alter table public.app_installs enable row level security;
revoke all on public.app_installs from anon, authenticated;

create function public.touch_app_session(
  p_install_id uuid,
  p_platform text,
  p_session_id uuid default null,
  p_app_version text default null,
  p_build_number text default null,
  p_ended boolean default false
) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_user_id uuid := auth.uid();
  v_session_id uuid;
begin
  if v_user_id is null then
    raise exception 'auth_required' using errcode = '42501';
  end if;

  update public.app_sessions
  set last_seen_at = now(), ended_at = case when p_ended then now() end
  where id = p_session_id and user_id = v_user_id and ended_at is null
    and last_seen_at > now() - interval '30 minutes'
  returning id into v_session_id;
  if found then
    return v_session_id;
  end if;

  -- End sessions that were left open, for example because the app was killed.
  update public.app_sessions set ended_at = last_seen_at
  where user_id = v_user_id and install_id = p_install_id and ended_at is null;
  if p_ended then
    return null;
  end if;

  perform private.enforce_rate_limit('open_app_session', 600, interval '1 hour');
  insert into public.app_sessions (user_id, install_id, platform, app_version, build_number)
  values (v_user_id, p_install_id, p_platform, left(p_app_version, 64), left(p_build_number, 64))
  returning id into v_session_id;
  return v_session_id;
end $$;

create function public.record_app_state(
  p_install_id uuid,
  p_platform text,
  p_app_version text default null,
  p_build_number text default null,
  p_runtime_version text default null,
  p_update_id text default null,
  p_os_version text default null,
  p_signed_in boolean default false
) returns void
language plpgsql security definer set search_path = '' as $$
begin
  if auth.uid() is null then
    raise exception 'auth_required' using errcode = '42501';
  end if;
  perform private.enforce_rate_limit('record_app_state', 120, interval '1 hour');

  insert into public.app_installs as known (
    user_id, install_id, platform, app_version, build_number, runtime_version, update_id, os_version,
    last_signed_in_at)
  values (
    auth.uid(), p_install_id, p_platform, left(p_app_version, 64), left(p_build_number, 64),
    left(p_runtime_version, 64), left(p_update_id, 64), left(p_os_version, 64),
    case when p_signed_in then now() end)
  on conflict (user_id, install_id) do update set
    platform = excluded.platform,
    app_version = excluded.app_version,
    build_number = excluded.build_number,
    runtime_version = excluded.runtime_version,
    update_id = excluded.update_id,
    os_version = excluded.os_version,
    last_opened_at = now(),
    last_signed_in_at = coalesce(excluded.last_signed_in_at, known.last_signed_in_at);
end $$;

-- How long rows are kept ----------------------------------------------------------------------

insert into private.kept_rows values
  ('public.client_error_logs', '90 days', 'received_at'),
  ('public.user_interactions', '90 days', 'created_at'),
  ('public.app_sessions', '90 days', 'started_at'),
  -- Kept longer, because the app ranks events by what the member did before.
  ('public.user_activity_log', '1 year', 'created_at');
create index user_interactions_age_idx on public.user_interactions (created_at);
create index app_sessions_age_idx on public.app_sessions (started_at);
create index user_activity_log_age_idx on public.user_activity_log (created_at);
