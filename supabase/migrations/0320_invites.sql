-- Invitations to events: in-app invites, unlisted links and e-mailed tokens.

-- In-app invites ------------------------------------------------------------------------------

create table public.event_invites (
  id uuid primary key default gen_random_uuid(),
  event_id uuid not null references public.watch_events (id) on delete cascade,
  inviter_id uuid not null references auth.users (id) on delete cascade,
  invitee_id uuid not null references auth.users (id) on delete cascade,
  status text not null default 'pending' check (status in ('pending', 'accepted', 'declined')),
  -- Whether the inviter was a host when they sent the invite. People whom a host invited keep their access, even if
  -- that host leaves the event later.
  is_from_host boolean not null default false,
  created_at timestamptz not null default now(),
  -- Set when the invitee declines the invite, and by any RSVP to the event. If the invitee chooses "not going" on the
  -- event's page, the status stays 'pending'. So they can still open the page and change their mind.
  responded_at timestamptz,
  unique (event_id, invitee_id, inviter_id),
  check (inviter_id <> invitee_id)
);
create index event_invites_inbox_idx on public.event_invites (invitee_id, status, created_at desc);
create index event_invites_sent_idx on public.event_invites (inviter_id, created_at desc);

alter table public.event_invites enable row level security;
revoke all on public.event_invites from anon, authenticated;
grant select on public.event_invites to authenticated;

create policy "Members read the invites that they sent or received" on public.event_invites for select to authenticated
  using (
    (invitee_id = (select auth.uid()) or (inviter_id = (select auth.uid()) and private.can_access_event(event_id)))
    and not private.is_blocked(inviter_id, invitee_id));

-- This is checked on each read, because a postponed event can get a new date.
create function private.is_open_invite(p_invite public.event_invites) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return p_invite.status = 'pending' and p_invite.responded_at is null
    and coalesce((
      select bool_and(private.is_event_open(e) and coalesce(rsvp_closes_at >= now(), true) and not exists (
        select from public.event_rsvps
        where event_id = e.id and event_id <> p_invite.event_id and user_id = p_invite.invitee_id))
      from private.listings_of(p_invite.event_id) e), false)
    and private.can_access_event(p_invite.event_id, p_invite.invitee_id)
    and not private.was_turned_away(p_invite.event_id, p_invite.invitee_id);
end $$;

-- The invites that the caller can accept or decline, except those that they dismissed in the inbox on any device.
create function public.get_pending_event_invites() returns setof public.event_invites
language sql stable set search_path = '' as $$
  select * from public.event_invites i
  where invitee_id = (select auth.uid()) and status = 'pending' and private.is_open_invite(i)
    and not exists (
      select from public.user_notifications
      where user_id = i.invitee_id and metadata ->> 'notification_key' = 'event_invite:' || i.id and status = 'dismissed'
        and not metadata ? 'withdrawn')
  order by created_at desc limit 50;
$$;

create function private.settle_invites() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.event_invites set responded_at = now(),
    status = case new.status when 'not_going' then status else 'accepted' end
  where event_id = new.event_id and invitee_id = new.user_id and status = 'pending';
  return null;
end $$;

create trigger settle_invites after insert or update of status, event_id on public.event_rsvps
  for each row execute function private.settle_invites();

-- Ignores the title and the name that the app sends. Otherwise anyone could put any text into another member's inbox.
create function public.send_event_invite(
  p_event_id uuid, p_invitee_id uuid, p_event_title text default null, p_inviter_name text default null
) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_inviter_id uuid := auth.uid();
  v_is_host boolean := private.hosts_event(p_event_id);
  v_event public.watch_events;
  v_invite_id uuid;
begin
  if v_inviter_id is null then
    raise exception 'auth_required' using errcode = '42501';
  end if;
  select * into v_event from public.watch_events where id = p_event_id;
  if not private.can_access_event(p_event_id) or (v_event.visibility = 'private' and not v_is_host) then
    raise exception 'invite_not_permitted' using errcode = '42501';
  end if;
  -- Also refuse invites while a change is reviewed, because the invitee would see the unreviewed change. After the RSVP
  -- deadline, the invitee couldn't accept, and the inbox would hide the invite.
  if not private.is_event_open(v_event) or v_event.awaits_change_review or v_event.rsvp_closes_at < now() then
    raise exception 'event_closed' using errcode = '22023';
  end if;
  -- Raise the same error for a block as for an unknown member, so that nobody learns of the block.
  if p_invitee_id = v_inviter_id or private.is_blocked(v_inviter_id, p_invitee_id)
    or not exists (select from auth.users where id = p_invitee_id)
  then
    raise exception 'invalid_invitee' using errcode = '22023';
  end if;
  -- Refuse invites to co-hosts. Otherwise, two co-hosts could invite each other, and would still have access after
  -- being removed.
  -- Also refuse invites to guests who are going, but only if the caller may see their RSVP. Otherwise, the error would
  -- reveal it.
  if private.is_on_team(p_event_id, p_invitee_id) or exists (
    select from public.event_rsvps
    where event_id = p_event_id and user_id = p_invitee_id and status = 'going' and private.is_let_in(approval_status)
      and ((visibility <> 'private' and private.can_see_guest(event_id, user_id)) or private.hosts_event(event_id, 'guests'))
  ) then
    raise exception 'invitee_already_going' using errcode = '22023';
  end if;

  perform private.enforce_rate_limit('send_event_invite', 200, interval '1 hour');
  -- A host who invites a refused guest takes the refusal back. Otherwise, the guest would never see the invite.
  delete from public.event_rsvps
  where event_id = p_event_id and user_id = p_invitee_id and approval_status = 'denied'
    and private.hosts_event(p_event_id, 'guests');
  -- Replace an invite from before the caller became a host, because it might not give the invitee access.
  delete from public.event_invites
  where event_id = p_event_id and inviter_id = v_inviter_id and invitee_id = p_invitee_id
    and v_is_host and not is_from_host;
  -- Return the existing invite if the app retries after a lost reply.
  select id into v_invite_id from public.event_invites
  where event_id = p_event_id and inviter_id = v_inviter_id and invitee_id = p_invitee_id
    and status = 'pending' and responded_at is null;
  if found then
    return v_invite_id;
  end if;
  -- A member's list of invites shows only the newest fifty.
  perform private.enforce_rate_limit('invite_to_events:' || p_invitee_id, 20, interval '1 day');
  insert into public.event_invites (event_id, inviter_id, invitee_id, is_from_host)
  values (p_event_id, v_inviter_id, p_invitee_id, v_is_host)
  returning id into v_invite_id;

  perform private.notify_member(
    p_user_id => p_invitee_id,
    p_key => 'event_invite:' || v_invite_id,
    p_type => 'system',
    p_title => coalesce(
      (select coalesce(nullif(btrim(display_name), ''), username) from public.profiles where id = v_inviter_id),
      'Someone') || ' invited you',
    p_body => v_event.title,
    p_entity_type => 'event',
    p_entity_id => p_event_id::text,
    p_metadata => jsonb_build_object(
      'invite_id', v_invite_id, 'inviter_user_id', v_inviter_id, 'event_id', p_event_id,
      'event_title', v_event.title, 'is_personal', true)
      || private.told(
        'invite', null, jsonb_build_object('actor', private.name_of(v_inviter_id), 'target', v_event.title), false));
  return v_invite_id;
end $$;

-- Stores the caller's response to an invite under the same rules as a direct RSVP, except that the caller joins the
-- waitlist if the event is full.
create function private.rsvp_by_invite(p_invite public.event_invites, p_intent text) returns public.event_rsvps
language plpgsql set search_path = '' as $$
declare
  v_old public.event_rsvps;
  v_new public.event_rsvps;
begin
  select * into v_old from public.event_rsvps
  where event_id = p_invite.event_id and user_id = p_invite.invitee_id
  for update;

  v_new := v_old;
  v_new.event_id := p_invite.event_id;
  v_new.user_id := p_invite.invitee_id;
  v_new.status := p_intent;
  v_new.plus_one_count := coalesce(v_old.plus_one_count, 0);
  v_new := private.admit_rsvp(v_old, v_new, true);

  insert into public.event_rsvps (event_id, user_id, status, approval_status, is_from_team)
  values (v_new.event_id, v_new.user_id, v_new.status, v_new.approval_status, v_new.is_from_team)
  on conflict (event_id, user_id) do update set
    status = excluded.status, approval_status = excluded.approval_status, is_from_team = excluded.is_from_team
  returning * into v_new;
  return v_new;
end $$;

-- The app may send the same response again if the first reply got lost. A different response is refused.
create function public.respond_to_event_invite_atomic(
  p_invite_id uuid, p_event_id uuid, p_response text, p_rsvp_intent text default null
) returns jsonb
language plpgsql security definer set search_path = '' as $$
declare
  v_invite public.event_invites;
  v_rsvp public.event_rsvps;
begin
  if not coalesce(
    (p_response = 'accepted' and p_rsvp_intent in ('going', 'maybe'))
    or (p_response = 'declined' and p_rsvp_intent is null),
    false)
  then
    raise exception 'invalid_invite_response' using errcode = '22023';
  end if;

  select * into v_invite from public.event_invites
  where id = p_invite_id and event_id = p_event_id and invitee_id = auth.uid()
  for update;
  if not found then
    raise exception 'invite_not_available' using errcode = 'P0002';
  end if;
  if v_invite.status not in ('pending', p_response) then
    raise exception 'invite_already_answered' using errcode = '22023';
  end if;

  if p_response = 'accepted' then
    v_rsvp := private.rsvp_by_invite(v_invite, p_rsvp_intent);
  else
    -- Also decline the pending invites that other people sent this member to the same event.
    update public.event_invites set status = 'declined', responded_at = now()
    where event_id = p_event_id and invitee_id = v_invite.invitee_id and status = 'pending';
  end if;

  return jsonb_strip_nulls(jsonb_build_object(
    'status', p_response, 'rsvp_status', v_rsvp.status, 'approval_status', v_rsvp.approval_status));
end $$;

-- Links and e-mailed tokens -------------------------------------------------------------------

create table private.event_tokens (
  token_hash bytea primary key,
  event_id uuid not null references public.watch_events (id) on delete cascade,
  -- Null for an unlisted link, because it isn't addressed to one person.
  recipient_email text,
  issued_by uuid not null references auth.users (id) on delete cascade,
  created_at timestamptz not null default now()
);
create index event_tokens_event_idx on private.event_tokens (event_id);
create index event_tokens_issued_by_idx on private.event_tokens (issued_by);
alter table private.event_tokens enable row level security;

create table private.event_token_redemptions (
  event_id uuid not null references public.watch_events (id) on delete cascade,
  user_id uuid not null references auth.users (id) on delete cascade,
  kind text not null check (kind in ('link', 'email')),
  created_at timestamptz not null default now(),
  primary key (event_id, user_id, kind)
);
create index event_token_redemptions_user_idx on private.event_token_redemptions (user_id);
alter table private.event_token_redemptions enable row level security;

-- Only the token's hash is stored, so the token can't be shown again.
create function private.issue_event_token(p_event_id uuid, p_recipient_email text) returns text
language plpgsql set search_path = '' as $$
declare
  v_token text := encode(extensions.gen_random_bytes(32), 'hex');
begin
  if not private.hosts_event(p_event_id) then
    raise exception 'event_host_required' using errcode = '42501';
  end if;
  perform private.enforce_rate_limit('issue_event_token', 200, interval '1 hour');
  insert into private.event_tokens (token_hash, event_id, recipient_email, issued_by)
  values (sha256(convert_to(v_token, 'utf8')), p_event_id, p_recipient_email, auth.uid());
  return v_token;
end $$;

create function private.redeem_event_token(p_event_id uuid, p_token text, p_kind text) returns boolean
language plpgsql set search_path = '' as $$
begin
  if auth.uid() is null or not exists (
    select from private.event_tokens token
    join public.watch_events e on e.id = token.event_id
    where token.token_hash = sha256(convert_to(p_token, 'utf8')) and e.id = p_event_id and e.is_released
      and not private.is_blocked(token.issued_by, auth.uid())
      -- An unlisted link stops working when its issuer no longer hosts the event. An e-mailed invitation keeps working,
      -- except for a former host who sent it to themselves.
      and (private.hosts_event(e.id, p_user_id => token.issued_by)
        or (p_kind = 'email' and token.issued_by <> auth.uid()))
      and not private.is_blocked(e.created_by, auth.uid())
      and case p_kind
        when 'link' then token.recipient_email is null and e.visibility <> 'private'
        else token.recipient_email =
          (select lower(email) from auth.users where id = auth.uid() and email_confirmed_at is not null)
      end
  ) then
    return false;
  end if;

  insert into private.event_token_redemptions (event_id, user_id, kind)
  select p_event_id, auth.uid(), p_kind where not private.hosts_event(p_event_id)
  on conflict do nothing;
  return true;
end $$;

create function public.issue_unlisted_event_link(p_event_id uuid) returns text
language plpgsql security definer set search_path = '' as $$
begin
  if private.hosts_event(p_event_id) and not exists (
    select from public.watch_events where id = p_event_id and visibility = 'event_only' and deleted_at is null
  ) then
    raise exception 'event_not_unlisted' using errcode = '22023';
  end if;
  return private.issue_event_token(p_event_id, null);
end $$;

create function public.issue_recipient_event_email_invite(p_event_id uuid, p_email text) returns text
language plpgsql security definer set search_path = '' as $$
begin
  if not coalesce(btrim(p_email) ~ '^[^@\s]{1,64}@[^@\s]{1,255}$', false) then
    raise exception 'invalid_email' using errcode = '22023';
  end if;
  return private.issue_event_token(p_event_id, lower(btrim(p_email)));
end $$;

create function public.redeem_unlisted_event_link(p_event_id uuid, p_token text) returns boolean
language sql security definer set search_path = '' as $$
  select private.redeem_event_token(p_event_id, p_token, 'link');
$$;

create function public.redeem_recipient_event_email_invite(p_event_id uuid, p_token text) returns boolean
language sql security definer set search_path = '' as $$
  select private.redeem_event_token(p_event_id, p_token, 'email');
$$;
