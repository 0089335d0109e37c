-- RSVPs with approval, capacity and waitlist, and check-ins.

create table public.event_rsvps (
  id uuid primary key default gen_random_uuid(),
  event_id uuid not null references public.watch_events (id) on delete cascade,
  user_id uuid not null references auth.users (id) on delete cascade,
  status text not null check (status in ('going', 'maybe', 'not_going', 'waitlist')),
  approval_status text not null default 'auto_approved'
    check (approval_status in ('auto_approved', 'pending', 'approved', 'denied')),
  visibility text not null default 'event_only' check (visibility in ('public', 'event_only', 'private')),
  plus_one_count smallint not null default 0 check (plus_one_count between 0 and 10),
  -- The number of plus-ones when the guest was last let in. If the event requires approval, a larger party needs it
  -- again.
  admitted_plus_ones smallint,
  referred_by_user_id uuid references auth.users (id) on delete set null,
  -- True if the member sent the RSVP while on the event's team, and no host has approved it. A member who is removed
  -- from the team may lose the RSVP (see end_host_rsvp).
  is_from_team boolean not null default false,
  -- When the guest joined the waitlist, which decides their turn.
  waitlisted_at timestamptz,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  unique (event_id, user_id)
);
create index event_rsvps_attendees_idx on public.event_rsvps (event_id, status, created_at desc);
create index event_rsvps_requests_idx on public.event_rsvps (event_id, approval_status desc, created_at);
create index event_rsvps_waiting_idx on public.event_rsvps (event_id, waitlisted_at) where status = 'waitlist';
create index event_rsvps_user_idx on public.event_rsvps (user_id, status);
create index event_rsvps_referrer_idx on public.event_rsvps (referred_by_user_id, event_id);

create table public.event_rsvp_guest_names (
  rsvp_id uuid not null references public.event_rsvps (id) on delete cascade,
  position smallint not null check (position between 1 and 10),
  name text not null check (char_length(name) between 1 and 80),
  primary key (rsvp_id, position)
);

-- A copy of the "going" and "maybe" RSVPs. The trigger function `follow_rsvp_change` keeps it up to date.
create table public.watch_event_participations (
  id uuid primary key default gen_random_uuid(),
  watch_event_id uuid not null references public.watch_events (id) on delete cascade,
  user_id uuid not null references auth.users (id) on delete cascade,
  status text not null check (status in ('going', 'maybe')),
  unique (watch_event_id, user_id)
);
create index watch_event_participations_user_idx on public.watch_event_participations (user_id);

-- The server never stores the position from which a member checked in.
create table public.event_checkins (
  id uuid primary key default gen_random_uuid(),
  event_id uuid not null references public.watch_events (id) on delete cascade,
  user_id uuid not null references auth.users (id) on delete cascade,
  status text not null default 'active' check (status in ('active', 'ended')),
  visibility text not null default 'event_only' check (visibility in ('public', 'event_only', 'private')),
  checked_in_at timestamptz not null default now(),
  expires_at timestamptz not null,
  unique (event_id, user_id)
);
create index event_checkins_here_now_idx on public.event_checkins (event_id, checked_in_at desc) where status = 'active';
create index event_checkins_user_idx on public.event_checkins (user_id);

-- Admission -----------------------------------------------------------------------------------

create function private.is_let_in(p_approval_status text) returns boolean
language sql immutable as $$
  select coalesce(p_approval_status in ('approved', 'auto_approved'), false);
$$;

-- Locks an event before a decision about its free places, so that two members can't both get the last one. A direct
-- RSVP doesn't need this lock, because keep_capacity checks the places again.
create function private.lock_event(p_event_id uuid) returns public.watch_events
language sql set search_path = '' as $$
  select * from public.watch_events where id = p_event_id for no key update;
$$;

create function private.places_taken_by(p_rsvp public.event_rsvps) returns integer
language sql immutable set search_path = '' as $$
  select case
    when p_rsvp.status = 'going' and private.is_let_in(p_rsvp.approval_status) then 1 + p_rsvp.plus_one_count
    else 0
  end;
$$;

-- The places of the guest's earlier RSVP are treated as free. While a task is still admitting guests from the waitlist,
-- nobody else gets a free place.
create function private.has_room_for(p_event public.watch_events, p_rsvp public.event_rsvps) returns boolean
language sql set search_path = '' as $$
  select p_event.status <> 'full' and (
    p_event.listed_capacity is null
    or (
      p_event.listed_capacity >= p_event.taken_places + 1 + p_rsvp.plus_one_count - coalesce((
        select private.places_taken_by(held) from public.event_rsvps held
        where event_id = p_event.id and user_id = p_rsvp.user_id), 0)
      and not exists (
        select from private.queued_work where task = 'promote_waitlist' and subject_id = p_event.id)));
$$;

-- If the event requires approval, an RSVP needs it again in these cases:
-- - The party has grown. A host who approved one guest hasn't approved the ten people that this guest now wants to
--   bring.
-- - The guest had declined, and no host had ever approved them.
create function private.decide_approval(p_old public.event_rsvps, p_new public.event_rsvps, p_event public.watch_events)
returns text
language plpgsql stable set search_path = '' as $$
begin
  return case
    when p_old.approval_status = 'denied' then 'denied'
    when not p_event.guest_approval_required or private.hosts_event(p_event.id)
      then case p_old.approval_status when 'approved' then 'approved' else 'auto_approved' end
    -- A guest who asked for a larger party and returns to the admitted size is let in again.
    when p_old.approval_status = 'pending' and p_new.plus_one_count <= p_old.admitted_plus_ones then 'auto_approved'
    when p_new.plus_one_count > coalesce(p_old.plus_one_count, 0)
      or (p_old.approval_status = 'auto_approved' and p_old.status = 'not_going') then 'pending'
    else coalesce(p_old.approval_status, 'pending')
  end;
end $$;

-- `p_old` is null for a first RSVP. Even if the event takes no more RSVPs, guests can still withdraw, and change who
-- sees their RSVP.
create function private.admit_rsvp(p_old public.event_rsvps, p_new public.event_rsvps, p_waitlist_when_full boolean)
returns public.event_rsvps
language plpgsql set search_path = '' as $$
declare
  v_event public.watch_events;
  v_party_grows boolean;
begin
  if p_new.status = 'not_going' then
    p_new.plus_one_count := 0;
  end if;
  v_party_grows := p_new.plus_one_count > coalesce(p_old.plus_one_count, 0);

  select * into v_event from public.watch_events where id = p_new.event_id;
  -- Withdrawing needs no access to the event. A refused guest needs none either: their RSVP stays refused, and the app
  -- tells them so. After a block between the guest and the creator, the guest can still open a public event at a home,
  -- but never gets the address. So they can't take a place there.
  if (p_old.id is null or (p_new.status <> 'not_going' and p_old.approval_status <> 'denied')) and (
    not private.can_access_event(p_new.event_id)
    or (v_event.is_location_hidden and private.is_blocked(v_event.created_by, p_new.user_id)))
  then
    raise exception 'event_access_denied' using errcode = '42501';
  end if;
  -- Lock the event only if the RSVP may join the waitlist. keep_capacity checks all other RSVPs again, so that many
  -- guests can RSVP at the same time without waiting for each other here.
  if p_waitlist_when_full and v_event.listed_capacity is not null then
    v_event := private.lock_event(p_new.event_id);
  end if;

  p_new.approval_status := private.decide_approval(p_old, p_new, v_event);
  p_new.is_from_team := case
    when p_old.admitted_plus_ones is not null then p_old.is_from_team
    else private.is_on_team(v_event.id, p_new.user_id)
  end;

  if p_new.status <> 'not_going' and (
    v_party_grows or (p_new.status, p_new.approval_status) is distinct from (p_old.status, p_old.approval_status)
  ) then
    if not private.is_event_open(v_event) or v_event.rsvp_closes_at < now() then
      raise exception 'rsvp_closed' using errcode = '22023';
    end if;
    if v_party_grows and not v_event.plus_ones_allowed then
      raise exception 'plus_ones_not_allowed' using errcode = '22023';
    end if;
    -- Also check the free places for a guest who has a place and asks for a larger party, even if the party needs
    -- approval. If there is no room, the guest gets an error and keeps the old place.
    if p_new.status = 'going' and (private.is_let_in(p_new.approval_status) or private.places_taken_by(p_old) > 0)
      and not private.has_room_for(v_event, p_new)
    then
      if not p_waitlist_when_full then
        raise exception 'event_full' using errcode = '22023';
      end if;
      p_new.status := 'waitlist';
    end if;
  end if;

  -- Ignore an outdated or forged referral, so that it doesn't make the RSVP fail.
  if p_new.referred_by_user_id = p_new.user_id
    or not exists (select from auth.users where id = p_new.referred_by_user_id)
  then
    p_new.referred_by_user_id := p_old.referred_by_user_id;
  end if;
  return p_new;
end $$;

-- If the event is full, refuses the RSVP "going" with an error. The guest can then join the waitlist. Don't store
-- "waitlist" instead, because the app treats any status other than the one it sent as a failure.
create function private.admit_direct_rsvp() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  -- Postgres checks the row-level security policies after this trigger. Without this check, "event_full" would reveal
  -- whether another member has a place.
  if new.user_id is distinct from auth.uid() then
    raise exception 'rsvp_access_denied' using errcode = '42501';
  end if;
  return private.admit_rsvp(old, new, false);
end $$;

create function private.stamp_rsvp() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.waitlisted_at := case when new.status = 'waitlist' then coalesce(old.waitlisted_at, clock_timestamp()) end;
  new.admitted_plus_ones := case
    when new.status = 'not_going' or new.approval_status = 'denied' then null
    when new.approval_status = 'pending' then old.admitted_plus_ones
    else new.plus_one_count
  end;
  new.updated_at := now();
  return new;
end $$;

create function private.promote_waitlist(p_event_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_event public.watch_events := private.lock_event(p_event_id);
  v_free integer := v_event.listed_capacity - v_event.taken_places;
  v_next public.event_rsvps;
begin
  if not private.is_event_open(v_event) or v_event.status = 'full' then
    return null;
  end if;

  for turn in 1..20 loop
    exit when v_free <= 0;
    -- Skip locked rows to prevent a deadlock: the guest who is changing such a row waits for the event, which this task
    -- has locked.
    select * into v_next from public.event_rsvps
    where event_id = p_event_id and status = 'waitlist' and private.is_let_in(approval_status)
      and (v_free is null or plus_one_count < v_free)
    order by waitlisted_at
    limit 1
    for update skip locked;
    if not found then
      return null;
    end if;

    update public.event_rsvps set status = 'going' where id = v_next.id;
    v_free := v_free - 1 - v_next.plus_one_count;
  end loop;
  return case when v_free <= 0 then null else p_event_id end;
end $$;

create function private.follow_rsvp_change() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_event_id uuid := coalesce(new.event_id, old.event_id);
  v_was text := case when private.is_let_in(old.approval_status) then old.status else '' end;
  v_is text := case when private.is_let_in(new.approval_status) then new.status else '' end;
  v_more_places integer := private.places_taken_by(new) - private.places_taken_by(old);
begin
  if v_was <> v_is or v_more_places <> 0 then
    update public.watch_events set
      going_count = greatest(0, going_count + (v_is = 'going')::int - (v_was = 'going')::int),
      maybe_count = greatest(0, maybe_count + (v_is = 'maybe')::int - (v_was = 'maybe')::int),
      taken_places = greatest(0, taken_places + v_more_places)
    where id = v_event_id;
  end if;

  if new.status in ('going', 'maybe') then
    insert into public.watch_event_participations (watch_event_id, user_id, status)
    values (v_event_id, new.user_id, new.status)
    on conflict (watch_event_id, user_id) do update set status = excluded.status;
  else
    delete from public.watch_event_participations where watch_event_id = v_event_id and user_id = old.user_id;
  end if;

  -- A guest who withdraws is no longer at the event. Their ended check-in stays in their history.
  if coalesce(new.status, 'not_going') = 'not_going' and old.user_id = auth.uid() then
    update public.event_checkins set status = 'ended'
    where event_id = v_event_id and user_id = old.user_id and status = 'active';
  end if;

  if new.visibility is distinct from old.visibility then
    update public.event_checkins set visibility = new.visibility where event_id = new.event_id and user_id = new.user_id;
  end if;

  if new.plus_one_count < old.plus_one_count then
    delete from public.event_rsvp_guest_names where rsvp_id = new.id and position > new.plus_one_count;
  end if;
  if v_more_places < 0 or v_is = 'waitlist' then
    perform private.start_work('promote_waitlist', v_event_id);
  end if;
  return null;
end $$;

create trigger step_1_admit before insert or update on public.event_rsvps
  for each row when (private.is_client_write()) execute function private.admit_direct_rsvp();
create trigger step_2_stamp before insert or update on public.event_rsvps
  for each row execute function private.stamp_rsvp();
-- An RSVP reveals a home's address and the private profiles among the guests. And everybody who has the event's room open
-- gets a live message about each write. So limit all of a member's RSVPs, also repeated ones and accepted invites.
create trigger limit_rsvps after insert or update of status on public.event_rsvps
  for each row when (new.user_id = auth.uid()) execute function private.limit_hourly_inserts('answer_event', 60);
-- This trigger locks the event, which makes all other RSVPs wait. So it must run late, and Postgres fires triggers in
-- the order of their names.
create trigger update_event after insert or update or delete on public.event_rsvps
  for each row execute function private.follow_rsvp_change();

-- Several guests may have seen the last place free at the same time. By now this transaction has locked the event and
-- counted the RSVP. So the first guest gets the place, and the others get an error.
create function private.keep_capacity() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if private.places_taken_by(new) > private.places_taken_by(old) and exists (
    select from public.watch_events where id = new.event_id and (status = 'full' or taken_places > listed_capacity))
  then
    raise exception 'event_full' using errcode = '22023';
  end if;
  return null;
end $$;

-- Fires after update_event, because of its name.
create trigger verify_place after insert or update on public.event_rsvps
  for each row when (private.is_client_write()) execute function private.keep_capacity();

create function private.follow_capacity_change() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.start_work('promote_waitlist', new.id);
  return null;
end $$;

-- Runs even if both columns keep their values, because the host may have moved a past event to a later date. Its free
-- places then go to the waitlist.
create trigger follow_capacity after update of listed_capacity, status on public.watch_events
  for each row execute function private.follow_capacity_change();

-- After staff have refused an event, nobody is admitted from its waitlist. So fill the event's free places after each
-- new decision of staff.
create trigger follow_approval after update of review_status on public.watch_events
  for each row when (old.review_status <> new.review_status) execute function private.follow_capacity_change();

-- A host can RSVP without an invite or an approval. So a host who is removed loses the RSVP, unless the event is open
-- to everyone or the host was also invited. A host who steps down keeps it.
create function private.end_host_rsvp() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  delete from public.event_rsvps r using public.watch_events e
  where r.event_id = old.event_id and r.user_id = old.user_id and r.is_from_team and e.id = old.event_id
    and (e.visibility <> 'public' or e.guest_approval_required)
    and not private.is_invited(e.id, e.visibility, old.user_id);
  return null;
end $$;

create trigger end_rsvp after delete on public.event_hosts
  for each row when (old.user_id is distinct from auth.uid()) execute function private.end_host_rsvp();

-- A block between a guest and the creator hides the creator's closed events from the guest, and the addresses of public
-- events at a home. So it also ends the guest's RSVPs there, and the waitlist gets the places. Refused RSVPs stay,
-- because the refusal must still hold after the block.
create function private.remove_blocked_guest(p_block public.user_blocks) returns void
language sql set search_path = '' as $$
  delete from public.event_rsvps r using public.watch_events e
  where e.id = r.event_id and e.is_location_hidden and r.approval_status <> 'denied'
    and (e.status = 'postponed' or e.effective_ends_at >= now())
    and ((e.created_by = p_block.blocker_id and r.user_id = p_block.blocked_id)
      or (e.created_by = p_block.blocked_id and r.user_id = p_block.blocker_id));
$$;
revoke execute on function private.remove_blocked_guest from anon, authenticated;

create function private.end_rsvps_on_block() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.remove_blocked_guest(new);
  return null;
end $$;
create trigger end_rsvps after insert or update on public.user_blocks
  for each row execute function private.end_rsvps_on_block();

create function private.end_rsvps_on_hiding() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.remove_blocked_guest(b) from public.user_blocks b
  where new.created_by in (b.blocker_id, b.blocked_id);
  return null;
end $$;
-- The app also makes an event private when its host hides or deletes it. Nobody can open it then, and its guests must
-- still be told that it is cancelled. So their RSVPs end only if the event returns.
create trigger end_blocked_rsvps after update on public.watch_events
  for each row when (
    new.is_location_hidden and new.status not in ('hidden', 'deleted')
    and (not old.is_location_hidden or old.status in ('hidden', 'deleted')))
  execute function private.end_rsvps_on_hiding();

-- Row-level security --------------------------------------------------------------------------

create function private.can_see_guest_list(p_event_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (select from public.watch_events where id = p_event_id and not hide_guest_list)
    and private.can_access_event(p_event_id);
end $$;

create function private.shows_among_guests(p_event_id uuid, p_guest_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return not private.is_blocked(p_guest_id, (select auth.uid()))
    and case (select privacy_visibility from public.profiles where id = p_guest_id)
      when 'public' then true
      when 'private' then private.attends_event(p_event_id) or private.is_following((select auth.uid()), p_guest_id)
      -- Members have no profile before onboarding. Treat them as "event_only", which onboarding suggests.
      else (select auth.uid()) is not null
    end;
end $$;

-- Whether the caller may see this member on the event's guest list. This doesn't check whether the member's RSVP is
-- private.
create function private.can_see_guest(p_event_id uuid, p_guest_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return private.can_see_guest_list(p_event_id) and private.shows_among_guests(p_event_id, p_guest_id);
end $$;

alter table public.event_rsvps enable row level security;
alter table public.event_rsvp_guest_names enable row level security;
alter table public.watch_event_participations enable row level security;
alter table public.event_checkins enable row level security;

revoke all on public.event_rsvps, public.event_rsvp_guest_names, public.watch_event_participations,
  public.event_checkins from anon, authenticated;
grant select on public.event_rsvp_guest_names, public.event_checkins to anon, authenticated;
grant select on public.watch_event_participations to authenticated;
-- Without referred_by_user_id, because clients must not learn who brought whom.
grant select (
  id, event_id, user_id, status, approval_status, visibility, plus_one_count, waitlisted_at, created_at, updated_at
) on public.event_rsvps to anon, authenticated;
grant
  insert (event_id, user_id, status, visibility, plus_one_count, referred_by_user_id),
  update (status, visibility, plus_one_count, referred_by_user_id),
  delete
on public.event_rsvps to authenticated;

create policy "Members manage their own RSVPs" on public.event_rsvps for all to authenticated
  using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()));
-- Deleting a refused RSVP and then sending a new one would undo the host's decision.
create policy "Refused guests can't delete their RSVP" on public.event_rsvps as restrictive for delete to authenticated
  using (approval_status <> 'denied');
create policy "Guest managers read all RSVPs, and others the guest list" on public.event_rsvps
  for select to anon, authenticated
  using (
    user_id = (select auth.uid())
    or (visibility <> 'private' and private.is_let_in(approval_status) and private.can_see_guest(event_id, user_id))
    or private.hosts_event(event_id, 'guests'));

create policy "Only hosts and guests see who declined or is on the waitlist" on public.event_rsvps
  as restrictive for select to anon, authenticated
  using (
    user_id = (select auth.uid()) or status in ('going', 'maybe')
    or private.attends_event(event_id)
    or private.hosts_event(event_id) or private.hosts_event(event_id, 'guests'));

create policy "Members and guest managers read the names of plus-ones" on public.event_rsvp_guest_names
  for select to authenticated
  using ((
    select r.user_id = (select auth.uid()) or private.hosts_event(r.event_id, 'guests')
    from public.event_rsvps r where r.id = rsvp_id));

create policy "Members read the copies of their own RSVPs" on public.watch_event_participations
  for select to authenticated using (user_id = (select auth.uid()));

create policy "Members who see the guest list also see who is there now" on public.event_checkins
  for select to authenticated
  using (
    user_id = (select auth.uid())
    or (visibility <> 'private' and status = 'active' and expires_at > now() and private.can_see_guest(event_id, user_id))
    or (private.hosts_event(event_id, 'guests') and not private.is_blocked(user_id, (select auth.uid()))));

-- Guest hub -----------------------------------------------------------------------------------

create function public.save_event_rsvp_guest_names(p_rsvp_id uuid, p_names text[]) returns void
language plpgsql security definer set search_path = '' as $$
declare
  v_names text[] := array(select btrim(name) from unnest(p_names) as name where btrim(name) <> '');
  v_rsvp public.event_rsvps;
begin
  select * into v_rsvp from public.event_rsvps where id = p_rsvp_id and user_id = auth.uid() for update;
  if not found then
    raise exception 'rsvp_access_denied' using errcode = '42501';
  end if;
  if cardinality(v_names) > v_rsvp.plus_one_count then
    raise exception 'too_many_guest_names' using errcode = '22023';
  end if;
  perform private.check_words(variadic v_names);

  delete from public.event_rsvp_guest_names where rsvp_id = p_rsvp_id;
  insert into public.event_rsvp_guest_names (rsvp_id, name, position)
  select p_rsvp_id, * from unnest(v_names) with ordinality;

  -- Try again to admit guests from the waitlist. A task may have run in the meantime and skipped this RSVP, because it
  -- was locked.
  if v_rsvp.status = 'waitlist' then
    perform private.start_work('promote_waitlist', v_rsvp.event_id);
  end if;
end $$;

create function public.respond_to_guest_request(
  p_rsvp_id uuid, p_decision text, p_seen_plus_ones integer default null
) returns jsonb
language plpgsql security definer set search_path = '' as $$
declare
  v_rsvp public.event_rsvps;
begin
  if p_decision is null or p_decision not in ('approved', 'denied') then
    raise exception 'invalid_decision' using errcode = '22023';
  end if;
  select * into v_rsvp from public.event_rsvps
  where id = p_rsvp_id and private.hosts_event(event_id, 'guests')
  for update;
  if not found then
    raise exception 'guest_request_access_denied' using errcode = '42501';
  end if;
  perform private.enforce_rate_limit('decide_rsvp:' || p_rsvp_id, 20, interval '1 day');
  if p_decision = 'approved' and v_rsvp.plus_one_count > p_seen_plus_ones then
    raise exception 'guest_request_changed' using errcode = '22023';
  end if;

  if p_decision = 'approved' and v_rsvp.status = 'going' and not private.is_let_in(v_rsvp.approval_status)
    and not private.has_room_for(private.lock_event(v_rsvp.event_id), v_rsvp)
  then
    v_rsvp.status := 'waitlist';
  end if;
  update public.event_rsvps set
    approval_status = p_decision,
    status = v_rsvp.status,
    is_from_team = case
      when user_id = auth.uid() then true
      -- A promoter whom a host has approved keeps the RSVP after leaving the team. An approval by another promoter
      -- doesn't count, so that two promoters can't do this for each other.
      when p_decision = 'approved' and v_rsvp.approval_status = 'pending' and private.hosts_event(event_id) then false
      else is_from_team
    end
  where id = p_rsvp_id;

  return (
    select jsonb_build_object('status', status, 'approval_status', approval_status)
    from public.event_rsvps where id = p_rsvp_id);
end $$;

-- Check-ins -----------------------------------------------------------------------------------

create trigger count_checkins after insert or delete on public.event_checkins
  for each row execute function private.count_event_rows('checkin_count');

create function public.check_in_at_event(
  p_event_id uuid, p_lat double precision, p_lng double precision, p_accuracy_m double precision
) returns jsonb
language plpgsql security definer set search_path = '' as $$
declare
  v_event public.watch_events;
  v_venue extensions.earth;
  v_checkin_id uuid;
begin
  -- Without can_view_exact_location, a stranger could find a hidden address by trying positions until they are no
  -- longer "too far".
  if auth.uid() is null
    or not private.can_access_event(p_event_id) or not private.can_view_exact_location(p_event_id) then
    raise exception 'event_access_denied' using errcode = '42501';
  end if;
  select * into v_event from public.watch_events where id = p_event_id;
  if not private.is_event_open(v_event) or now() < v_event.starts_at - interval '1 hour' then
    raise exception 'checkin_closed' using errcode = '22023';
  end if;
  if not coalesce(p_accuracy_m > 0 and p_accuracy_m <= 100 and abs(p_lat) <= 90 and abs(p_lng) <= 180, false) then
    raise exception 'gps_accuracy_too_low' using errcode = '22023';
  end if;

  select extensions.ll_to_earth(coalesce(exact.lat, v_event.lat), coalesce(exact.lng, v_event.lng)) into v_venue
  from (select) as one left join public.event_exact_locations exact on exact.event_id = p_event_id;
  if v_venue is null then
    raise exception 'venue_coordinates_missing' using errcode = '22023';
  end if;
  if extensions.earth_distance(v_venue, extensions.ll_to_earth(p_lat, p_lng)) > 250 + p_accuracy_m then
    raise exception 'too_far_from_venue' using errcode = '22023';
  end if;

  perform private.enforce_rate_limit('check_in', 30, interval '1 hour');
  -- Copy the visibility of the member's RSVP, so that a private RSVP also hides the check-in.
  insert into public.event_checkins (event_id, user_id, visibility, expires_at)
  values (
    p_event_id,
    auth.uid(),
    coalesce((select visibility from public.event_rsvps where event_id = p_event_id and user_id = auth.uid()), 'event_only'),
    least(now() + interval '4 hours', v_event.effective_ends_at + interval '1 hour'))
  on conflict (event_id, user_id) do update set
    status = 'active', visibility = excluded.visibility, checked_in_at = now(), expires_at = excluded.expires_at
  returning id into v_checkin_id;

  return jsonb_build_object('accepted', true, 'checkin_id', v_checkin_id);
end $$;

-- This checks the caller's access to the event once. A row-level security policy would check it again for each of
-- thousands of rows.
create function public.get_people_here_now(p_event_id uuid) returns table (user_id uuid, expires_at timestamptz)
language sql stable security definer set search_path = '' as $$
  with caller as materialized (
    select private.hosts_event(p_event_id, 'guests') as sees_everyone, private.can_see_guest_list(p_event_id) as sees_list
    from public.watch_events e
    where e.id = p_event_id and private.is_event_open(e)
      and auth.uid() is not null and private.can_access_event(p_event_id)
  )
  select here.user_id, here.expires_at
  from caller, (
    select * from public.event_checkins
    where event_id = p_event_id and status = 'active' and expires_at > now() and visibility <> 'private'
    order by checked_in_at desc offset 0
  ) as here
  where here.user_id = auth.uid() or (sees_everyone and not private.is_blocked(here.user_id, auth.uid()))
    or (sees_list and private.shows_among_guests(p_event_id, here.user_id))
  limit 100;
$$;
grant execute on function public.get_people_here_now to anon;
