-- Data that an event's page reads and records: the viewer's own part in the event, attendance, clicks and views.

create function public.get_event_standing(p_event_id uuid)
returns table (here_now_count integer, is_checked_in boolean, is_hosting boolean, rsvp_status text, approval_status text)
language sql stable security definer set search_path = '' as $$
  select
    private.here_now_count(e.id),
    exists (
      select from public.event_checkins
      where event_id = e.id and user_id = (select auth.uid()) and status = 'active' and expires_at > now()),
    private.hosts_event(e.id),
    r.status,
    r.approval_status
  from public.watch_events e
  left join public.event_rsvps r on r.event_id = e.id and r.user_id = (select auth.uid())
  where e.id = p_event_id and private.can_see_event(e.id);
$$;
grant execute on function public.get_event_standing to anon;

create function public.get_my_referral_count(p_event_id uuid) returns integer
language sql stable security definer set search_path = '' as $$
  select count(*)::integer from public.event_rsvps
  where event_id = p_event_id and referred_by_user_id = (select auth.uid())
    and exists (
      select from public.event_hosts
      where event_id = p_event_id and user_id = (select auth.uid()) and role = 'promoter');
$$;

-- Attendance ----------------------------------------------------------------------------------

create table public.user_event_attendance (
  id uuid primary key default gen_random_uuid(),
  event_id uuid not null references public.watch_events (id) on delete cascade,
  user_id uuid not null references auth.users (id) on delete cascade,
  status text not null check (status in ('candidate', 'confirmed', 'dismissed')),
  updated_at timestamptz not null default now(),
  unique (user_id, event_id)
);
create index user_event_attendance_event_idx on public.user_event_attendance (event_id);

alter table public.user_event_attendance enable row level security;
revoke all on public.user_event_attendance from anon, authenticated;
grant select on public.user_event_attendance to authenticated;
create policy "Members read their own attendance" on public.user_event_attendance for select to authenticated
  using (user_id = (select auth.uid()));

create function public.record_my_event_attendance(p_event_id uuid, p_attended boolean) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_id uuid;
begin
  if auth.uid() is null then
    raise exception 'not_authenticated' using errcode = '28000';
  end if;
  if p_attended is not true then
    update public.user_event_attendance set status = 'dismissed', updated_at = now()
    where event_id = p_event_id and user_id = auth.uid() returning id into v_id;
    return v_id;
  end if;

  if not private.can_access_event(p_event_id) then
    raise exception 'event_not_found' using errcode = 'P0002';
  end if;
  if not exists (
    select from public.watch_events
    where id = p_event_id and starts_at <= now() and takes_place and effective_ends_at <= now()
  ) then
    raise exception 'attendance_requires_past_event' using errcode = '22023';
  end if;

  insert into public.user_event_attendance (event_id, user_id, status) values (p_event_id, auth.uid(), 'confirmed')
  on conflict (user_id, event_id) do update set status = 'confirmed', updated_at = now()
  returning id into v_id;
  return v_id;
end $$;

-- Clicks, views and ticket taps ---------------------------------------------------------------

create table public.event_clicks (
  id uuid primary key default gen_random_uuid(),
  event_id uuid not null references public.watch_events (id) on delete cascade,
  user_id uuid references auth.users (id) on delete set null,
  click_type text not null check (char_length(click_type) between 1 and 60),
  source text not null default 'event_detail' check (char_length(source) <= 60),
  created_at timestamptz not null default now()
);
create index event_clicks_event_idx on public.event_clicks (event_id, created_at);
create index event_clicks_user_idx on public.event_clicks (user_id);
create index event_clicks_age_idx on public.event_clicks (created_at);
insert into private.kept_rows values ('public.event_clicks', '90 days');

create trigger limit_rate before insert on public.event_clicks
  for each row when (private.is_client_write()) execute function private.limit_hourly_inserts('event_click', 300);

alter table public.event_clicks enable row level security;
revoke all on public.event_clicks from anon, authenticated;
grant insert (event_id, user_id, click_type, source) on public.event_clicks to anon, authenticated;
create policy "Anyone records their own clicks" on public.event_clicks for insert to anon, authenticated
  with check ((user_id is null or user_id = (select auth.uid())) and private.can_see_event(event_id));

-- For the analytics of the profiles that an event credits. Stores daily numbers of views and ticket clicks, but not who
-- they came from.
create table private.event_audience_signals (
  event_id uuid not null references public.watch_events (id) on delete cascade,
  kind text not null check (kind in ('view', 'ticket_click')),
  day date not null default current_date,
  number integer not null default 1,
  primary key (event_id, kind, day)
);
alter table private.event_audience_signals enable row level security;

create function private.record_audience_signal(p_event_id uuid, p_kind text) returns void
language plpgsql set search_path = '' as $$
begin
  if p_kind = 'view' then
    update public.event_hosts set has_opened = true
    where event_id = p_event_id and user_id = auth.uid() and not has_opened;
  end if;
  if not private.can_access_event(p_event_id) or private.hosts_event(p_event_id) then
    return;
  end if;
  if private.consume_rate_limit('event_' || p_kind || ':' || p_event_id, 1, interval '1 hour') then
    insert into private.event_audience_signals as known (event_id, kind) values (p_event_id, p_kind)
    on conflict (event_id, kind, day) do update set number = known.number + 1;
  end if;
end $$;

create function public.record_event_view(p_event_id uuid) returns void
language sql security definer set search_path = '' as $$
  select private.record_audience_signal(p_event_id, 'view');
$$;

create function public.record_event_ticket_click(p_event_id uuid) returns void
language sql security definer set search_path = '' as $$
  select private.record_audience_signal(p_event_id, 'ticket_click');
$$;
grant execute on function public.record_event_view, public.record_event_ticket_click to anon;
