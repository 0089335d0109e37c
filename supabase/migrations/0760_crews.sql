-- Groups: crews, which members join by invitation, and the private chats of meetup plans, which members ask to join.

create table public.dm_meetup_join_requests (
  id uuid primary key default gen_random_uuid(),
  plan_id uuid not null references public.event_room_plans (id) on delete cascade,
  requester_id uuid not null references auth.users (id) on delete cascade,
  status text not null default 'pending' check (status in ('pending', 'approved', 'declined')),
  created_at timestamptz not null default now(),
  unique (plan_id, requester_id)
);
create index dm_meetup_join_requests_requester_idx on public.dm_meetup_join_requests (requester_id);

create table private.crew_invites (
  id uuid primary key default gen_random_uuid(),
  conversation_id uuid not null references public.dm_conversations (id) on delete cascade,
  invitee_id uuid not null references auth.users (id) on delete cascade,
  invited_by uuid not null references auth.users (id) on delete cascade,
  status text not null default 'pending' check (status in ('pending', 'accepted', 'declined')),
  created_at timestamptz not null default now(),
  unique (conversation_id, invitee_id)
);
create index crew_invites_invitee_idx on private.crew_invites (invitee_id);
create index crew_invites_invited_by_idx on private.crew_invites (invited_by);
alter table private.crew_invites enable row level security;

alter table public.dm_meetup_join_requests enable row level security;
revoke all on public.dm_meetup_join_requests from anon, authenticated;
grant select on public.dm_meetup_join_requests to authenticated;
create policy "Members read requests that they sent, or got for their plans" on public.dm_meetup_join_requests
  for select to authenticated
  using (
    requester_id = (select auth.uid())
    or (
      (select true from public.event_room_plans where id = plan_id and user_id = (select auth.uid()))
      and not private.is_blocked(requester_id, (select auth.uid())))
  );

create function private.require_group_role(p_conversation_id uuid, p_role text default null) returns void
language plpgsql stable set search_path = '' as $$
begin
  if not private.is_in_conversation(p_conversation_id)
    or not exists (select from public.dm_conversations where id = p_conversation_id and kind <> 'direct')
  then
    raise exception 'not_a_group_member' using errcode = '42501';
  elsif not private.is_in_conversation(p_conversation_id, p_role) then
    raise exception 'admin_required' using errcode = '42501';
  end if;
end $$;

-- Locks the group, so that two members who join at the same time can't both take the last place.
create function private.join_group(p_conversation_id uuid, p_user_id uuid, p_max_size integer default 50) returns void
language plpgsql set search_path = '' as $$
begin
  perform from public.dm_conversations where id = p_conversation_id for no key update;
  if exists (
    select from public.dm_conversation_participants where conversation_id = p_conversation_id and user_id = p_user_id)
  then
    return;
  elsif (select count(*) from public.dm_conversation_participants where conversation_id = p_conversation_id) >= p_max_size
  then
    raise exception 'group_full' using errcode = '22023';
  end if;
  -- Older messages count as read for a new member.
  insert into public.dm_conversation_participants (conversation_id, user_id, last_read_at)
  values (p_conversation_id, p_user_id, now());
end $$;

create function private.start_group(
  p_kind text, p_name text, p_plan_id uuid default null, p_id uuid default gen_random_uuid()
) returns uuid
language plpgsql set search_path = '' as $$
begin
  perform private.enforce_rate_limit('start_group', 20, interval '1 hour');
  insert into public.dm_conversations (id, kind, group_name, meetup_plan_id)
  values (p_id, p_kind, private.admit_name(p_name, true), p_plan_id);
  insert into public.dm_conversation_participants (conversation_id, user_id, role, last_read_at)
  values (p_id, auth.uid(), 'admin', now());
  return p_id;
end $$;

revoke execute on function private.join_group, private.start_group from anon, authenticated;

-- Crews ---------------------------------------------------------------------------------------

-- The app chooses the id, so that it can retry after a lost response.
create function public.create_crew(p_name text, p_crew_id uuid default gen_random_uuid()) returns uuid
language plpgsql security definer set search_path = '' as $$
begin
  if char_length(btrim(coalesce(p_name, ''))) not between 3 and 80 then
    raise exception 'invalid_group_name' using errcode = '22023';
  elsif not private.is_in_conversation(p_crew_id) then
    return private.start_group('crew', p_name, p_id => p_crew_id);
  end if;
  -- Keep the name if somebody else was invited or has joined.
  update public.dm_conversations crew set group_name = private.admit_name(p_name, true)
  where id = p_crew_id and kind = 'crew'
    and not exists (select from private.crew_invites where conversation_id = crew.id)
    and not exists (
      select from public.dm_conversation_participants where conversation_id = crew.id and user_id <> auth.uid());
  return p_crew_id;
end $$;

create function private.send_crew_invite(p_conversation_id uuid, p_user_id uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_invite_id uuid;
begin
  insert into private.crew_invites (conversation_id, invitee_id, invited_by)
  values (p_conversation_id, p_user_id, auth.uid())
  on conflict (conversation_id, invitee_id) do update set
    status = 'pending', invited_by = excluded.invited_by, created_at = now()
  returning id into v_invite_id;

  perform private.notify_member(
    p_user_id, 'crew_invite:' || v_invite_id, 'system',
    coalesce(nullif(btrim(p.display_name), ''), p.username, 'Someone') || ' invited you to a crew', c.group_name,
    'conversation', c.id::text,
    jsonb_build_object('invite_id', v_invite_id, 'conversation_id', c.id, 'actor_user_id', auth.uid(), 'is_personal', true)
      || private.told(
        'crewInvite', 'messages_enabled', jsonb_build_object('actor', private.name_of(auth.uid()), 'target', c.group_name)))
  from public.dm_conversations c left join public.profiles p on p.id = auth.uid()
  where c.id = p_conversation_id;
  return v_invite_id;
end $$;
revoke execute on function private.send_crew_invite from anon, authenticated;

create function public.invite_crew_member(p_conversation_id uuid, p_user_id uuid) returns uuid
language plpgsql security definer set search_path = '' as $$
begin
  perform private.require_group_role(p_conversation_id, 'admin');
  perform private.require_reachable(p_user_id);
  if exists (select from public.dm_conversations where id = p_conversation_id and kind <> 'crew') or exists (
    select from public.dm_conversation_participants where conversation_id = p_conversation_id and user_id = p_user_id)
  then
    raise exception 'not_invitable' using errcode = '22023';
  end if;
  -- A member who declined may have changed their mind, so they can be invited again.
  perform private.enforce_rate_limit('invite_to_crews:' || p_user_id, 10, interval '7 days');
  perform private.enforce_rate_limit('invite_crew_member', 100, interval '1 hour');
  return private.send_crew_invite(p_conversation_id, p_user_id);
end $$;

create function public.list_my_crew_invites()
returns table (id uuid, conversation_id uuid, invited_by uuid, group_name text, inviter_name text)
language sql stable security definer set search_path = '' as $$
  select i.id, i.conversation_id, i.invited_by, c.group_name, coalesce(nullif(btrim(p.display_name), ''), p.username)
  from private.crew_invites i
  join public.dm_conversations c on c.id = i.conversation_id
  left join public.profiles p on p.id = i.invited_by
  where i.invitee_id = auth.uid() and i.status = 'pending' and not private.is_blocked(i.invitee_id, i.invited_by)
  order by i.created_at desc
  limit 100;
$$;

create function public.respond_crew_invite(p_invite_id uuid, p_accept boolean) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_invite private.crew_invites;
begin
  update private.crew_invites
  set status = case when p_accept then 'accepted' else 'declined' end
  where id = p_invite_id and invitee_id = auth.uid() and status = 'pending'
    and not private.is_blocked(invitee_id, invited_by)
  returning * into v_invite;
  if v_invite.id is null then
    raise exception 'invite_not_pending' using errcode = '42501';
  end if;

  update public.user_notifications set status = 'read', read_at = now()
  where user_id = auth.uid() and metadata ->> 'notification_key' = 'crew_invite:' || p_invite_id and status = 'unread';
  if not p_accept then
    return null;
  end if;
  perform private.join_group(v_invite.conversation_id, auth.uid());
  return v_invite.conversation_id;
end $$;

-- Roles and muting ----------------------------------------------------------------------------

-- Removing a member from a meetup's chat also withdraws their approval, so that they don't join again when the author
-- opens the chat.
create function public.manage_crew_member(p_conversation_id uuid, p_user_id uuid, p_action text) returns boolean
language plpgsql security definer set search_path = '' as $$
begin
  -- The member may have left already, for example on another device.
  if p_action = 'remove' and p_user_id = auth.uid() and not private.is_in_conversation(p_conversation_id) then
    return false;
  end if;
  perform private.require_group_role(
    p_conversation_id, case when p_action = 'remove' and p_user_id = auth.uid() then null else 'admin' end);
  if p_action in ('demote', 'remove') then
    update private.crew_invites set status = 'declined'
    where conversation_id = p_conversation_id
      and invited_by = p_user_id and status = 'pending' and p_user_id <> auth.uid();
  end if;
  if p_action = 'remove' then
    update public.dm_meetup_join_requests set status = 'declined'
    where requester_id = p_user_id
      and plan_id = (select meetup_plan_id from public.dm_conversations where id = p_conversation_id);
  end if;
  -- Lock the group, because two admins may demote each other at the same time.
  perform from public.dm_conversations where id = p_conversation_id for no key update;
  if p_action = 'remove' then
    delete from public.dm_conversation_participants where conversation_id = p_conversation_id and user_id = p_user_id;
  elsif p_action in ('promote', 'demote') then
    update public.dm_conversation_participants set role = case p_action when 'promote' then 'admin' else 'member' end
    where conversation_id = p_conversation_id and user_id = p_user_id
      -- Don't demote the last admin.
      and (p_action = 'promote' or exists (
        select from public.dm_conversation_participants
        where conversation_id = p_conversation_id and user_id <> p_user_id and role = 'admin'));
  else
    raise exception 'invalid_action' using errcode = '22023';
  end if;
  return found;
end $$;

create function public.set_group_muted(p_conversation_id uuid, p_muted boolean) returns boolean
language plpgsql security definer set search_path = '' as $$
begin
  perform private.require_group_role(p_conversation_id);
  if p_muted then
    insert into private.muted_groups values (p_conversation_id, auth.uid()) on conflict do nothing;
  else
    delete from private.muted_groups where conversation_id = p_conversation_id and user_id = auth.uid();
  end if;
  return true;
end $$;

create function public.is_group_muted(p_conversation_id uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from private.muted_groups where conversation_id = p_conversation_id and user_id = auth.uid());
$$;

-- Meetup chats --------------------------------------------------------------------------------

create function private.require_own_plan(p_plan_id uuid) returns public.event_room_plans
language plpgsql stable set search_path = '' as $$
declare
  v_plan public.event_room_plans;
begin
  select * into v_plan from public.event_room_plans
  where id = p_plan_id and user_id = auth.uid() and deleted_at is null;
  if not found then
    raise exception 'not_allowed' using errcode = '42501';
  end if;
  return v_plan;
end $$;

create function public.open_meetup_chat(p_plan_id uuid) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_id uuid := (
    select id from public.dm_conversations where meetup_plan_id = p_plan_id and private.is_in_conversation(id));
  v_plan public.event_room_plans;
begin
  if v_id is not null then
    return v_id;
  end if;

  v_plan := private.require_own_plan(p_plan_id);
  -- Lock the plan, so that a second call waits and then finds the chat of the first.
  perform from public.event_room_plans where id = p_plan_id for no key update;
  select id into v_id from public.dm_conversations where meetup_plan_id = p_plan_id;
  if v_id is null then
    -- A title that isn't accepted as a name becomes a default title.
    v_id := private.start_group(
      'meetup', case when private.find_name_refusal(v_plan.title) is null then left(v_plan.title, 80) else 'Plan' end,
      p_plan_id);
  else
    perform private.join_group(v_id, auth.uid());
  end if;
  insert into public.dm_conversation_participants (conversation_id, user_id, last_read_at)
  select v_id, requester_id, now() from public.dm_meetup_join_requests
  where plan_id = p_plan_id and status = 'approved' and not private.is_blocked(requester_id, auth.uid())
  on conflict do nothing;
  return v_id;
end $$;

create function public.request_meetup_join(p_plan_id uuid) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_id uuid;
begin
  if not exists (
    select from public.event_room_plans plan
    where id = p_plan_id and user_id <> auth.uid() and private.is_plan_open(plan))
  then
    raise exception 'not_allowed' using errcode = '42501';
  end if;
  perform private.enforce_rate_limit('request_meetup_join', 60, interval '1 hour');
  insert into public.dm_meetup_join_requests as request (plan_id, requester_id) values (p_plan_id, auth.uid())
  on conflict (plan_id, requester_id) do update set
    status = case request.status when 'approved' then 'approved' else 'pending' end, created_at = now()
  returning id into v_id;
  return v_id;
end $$;

-- The plan's maximum size includes its author.
create function public.decide_meetup_join(p_plan_id uuid, p_requester_id uuid, p_approve boolean) returns boolean
language plpgsql security definer set search_path = '' as $$
declare
  v_plan public.event_room_plans := private.require_own_plan(p_plan_id);
  v_conversation_id uuid;
begin
  perform from public.event_room_plans where id = p_plan_id for no key update;
  if private.is_blocked(auth.uid(), p_requester_id) then
    raise exception 'blocked' using errcode = '42501';
  elsif p_approve and (
    select count(*) from public.dm_meetup_join_requests
    where plan_id = p_plan_id and status = 'approved' and requester_id <> p_requester_id) + 2
      > coalesce(v_plan.max_group_size, 50)
  then
    raise exception 'group_full' using errcode = '22023';
  end if;

  update public.dm_meetup_join_requests set status = case when p_approve then 'approved' else 'declined' end
  where plan_id = p_plan_id and requester_id = p_requester_id and status = 'pending';
  if not found then
    raise exception 'request_not_pending' using errcode = '22023';
  end if;

  select id into v_conversation_id from public.dm_conversations where meetup_plan_id = p_plan_id;
  if p_approve and v_conversation_id is not null then
    perform private.join_group(v_conversation_id, p_requester_id);
  end if;
  return true;
end $$;

-- The member may ask to join again.
create function private.end_meetup_membership(p_plan_id uuid, p_user_id uuid) returns boolean
language sql set search_path = '' as $$
  update public.dm_meetup_join_requests set status = 'declined' where plan_id = p_plan_id and requester_id = p_user_id;
  -- Lock the group. Otherwise, another member who leaves at the same time could still be made its only admin.
  select from public.dm_conversations where meetup_plan_id = p_plan_id for no key update;
  with removed as (
    delete from public.dm_conversation_participants
    where user_id = p_user_id
      and conversation_id = (select id from public.dm_conversations where meetup_plan_id = p_plan_id)
    returning id)
  select exists (select from removed);
$$;
revoke execute on function private.end_meetup_membership from anon, authenticated;

create function public.leave_meetup_chat(p_plan_id uuid) returns boolean
language sql security definer set search_path = '' as $$
  select private.end_meetup_membership(p_plan_id, auth.uid());
$$;

-- Accepts the plan's author and the admins of its chat. The chat stays when the plan is deleted, and after that only its
-- admins can manage it.
create function private.require_meetup_admin(p_plan_id uuid) returns void
language plpgsql stable set search_path = '' as $$
begin
  if not exists (
    select from public.event_room_plans where id = p_plan_id and user_id = auth.uid() and deleted_at is null)
  then
    perform private.require_group_role(
      (select id from public.dm_conversations where meetup_plan_id = p_plan_id), 'admin');
  end if;
end $$;

create function public.remove_meetup_chat_member(p_plan_id uuid, p_user_id uuid) returns boolean
language plpgsql security definer set search_path = '' as $$
begin
  perform private.require_meetup_admin(p_plan_id);
  return private.end_meetup_membership(p_plan_id, p_user_id);
end $$;

-- Without `p_group_name`, the crew has no name, and each reader's app shows a default one.
create function public.offer_meetup_crew(
  p_plan_id uuid, p_group_name text default null, p_crew_id uuid default gen_random_uuid()
) returns uuid
language plpgsql security definer set search_path = '' as $$
begin
  perform private.require_meetup_admin(p_plan_id);
  if private.is_in_conversation(p_crew_id) then
    return p_crew_id;
  end if;
  if p_group_name is null then
    perform private.start_group('crew', null, p_id => p_crew_id);
  else
    perform public.create_crew(p_group_name, p_crew_id);
  end if;
  -- The same limit as in `invite_crew_member`, because each invitation can send a push.
  perform case when private.consume_rate_limit('invite_to_crews:' || p.user_id, 10, '7 days')
    then private.send_crew_invite(p_crew_id, p.user_id) end
  from public.dm_conversation_participants p join public.dm_conversations c on c.id = p.conversation_id
  where c.meetup_plan_id = p_plan_id and p.user_id <> auth.uid() and not private.is_blocked(p.user_id, auth.uid());
  return p_crew_id;
end $$;
