-- Festival programmes, which only the server writes, and the performances that members save.

create table public.festival_sessions (
  id uuid primary key default gen_random_uuid(),
  parent_event_id uuid not null references public.watch_events (id) on delete cascade,
  title text not null,
  artist_name text not null,
  -- A performance after midnight still belongs to the day before.
  festival_day date not null,
  starts_at timestamptz not null,
  ends_at timestamptz not null,
  timezone text,
  stage_name text not null,
  stage_type text not null,
  status text not null default 'scheduled' check (status in ('scheduled', 'moved', 'cancelled')),
  source_url text,
  source_version text,
  check (ends_at > starts_at)
);
create index festival_sessions_programme_idx on public.festival_sessions (parent_event_id, starts_at);

create table public.festival_session_saves (
  user_id uuid not null references auth.users (id) on delete cascade,
  festival_session_id uuid not null references public.festival_sessions (id) on delete cascade,
  created_at timestamptz not null default now(),
  primary key (user_id, festival_session_id)
);
create index festival_session_saves_session_idx on public.festival_session_saves (festival_session_id);

alter table public.social_rooms
  add foreign key (festival_session_id) references public.festival_sessions (id) on delete cascade;
alter table public.event_room_plans
  add foreign key (festival_session_id) references public.festival_sessions (id) on delete set null;
create index event_room_plans_session_idx on public.event_room_plans (festival_session_id);

create function private.open_session_room() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into public.social_rooms (parent_event_id, room_type, festival_session_id)
  values (new.parent_event_id, 'festival_session', new.id);
  return null;
end $$;

create trigger open_room after insert on public.festival_sessions
  for each row execute function private.open_session_room();

alter table public.festival_sessions enable row level security;
alter table public.festival_session_saves enable row level security;

revoke all on public.festival_sessions, public.festival_session_saves from anon, authenticated;
grant select on public.festival_sessions to anon, authenticated;
grant select, insert (user_id, festival_session_id), delete on public.festival_session_saves to authenticated;

create policy "Festival sessions are visible if their festival is" on public.festival_sessions
  for select to anon, authenticated
  using (private.can_see_event(parent_event_id));
create policy "Members save sets that they can see" on public.festival_session_saves for all to authenticated
  using (user_id = (select auth.uid()))
  with check (
    user_id = (select auth.uid()) and (select true from public.festival_sessions where id = festival_session_id));
