-- Deleting an account: the member's request, their content, their files, and then the account itself.

-- The request ---------------------------------------------------------------------------------

create table public.account_deletion_requests (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users (id) on delete cascade,
  email text,
  reason text check (char_length(reason) <= 2000),
  status text not null default 'requested' check (status in ('requested', 'processing')),
  requested_at timestamptz not null default now()
);
-- One request for each member. The row stays until the account is deleted.
create unique index account_deletion_requests_user_idx on public.account_deletion_requests (user_id);

-- A member who has an email address must have signed in again within the last ten minutes, and not with a password. A
-- password isn't enough, because somebody with a stolen token or an unlocked phone could change it first.
create function private.receive_deletion_request() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if exists (select from auth.users where id = auth.uid() and email <> '') and not exists (
    select from auth.sessions
    where id::text = auth.jwt() ->> 'session_id' and user_id = auth.uid() and created_at > now() - interval '10 minutes'
      and coalesce(not auth.jwt() -> 'amr' @> '[{"method": "password"}]', true))
  then
    raise exception 'reauthentication_required' using errcode = '42501';
  end if;
  new.status := 'requested';
  new.requested_at := now();
  new.email := (select email from auth.users where id = auth.uid());
  new.reason := nullif(btrim(new.reason), '');
  return new;
end $$;

create trigger receive_request before insert on public.account_deletion_requests
  for each row when (private.is_client_write()) execute function private.receive_deletion_request();

alter table public.account_deletion_requests enable row level security;
revoke all on public.account_deletion_requests from anon, authenticated;
grant select, insert (user_id, email, reason, status) on public.account_deletion_requests to authenticated;
create policy "Members read their own request" on public.account_deletion_requests for select to authenticated
  using (user_id = (select auth.uid()));
create policy "Members request the deletion of their own account" on public.account_deletion_requests
  for insert to authenticated
  with check (user_id = (select auth.uid()));

-- Members' reasons for leaving, for staff to read. The rows don't say who wrote them.
create table private.leaving_reasons (
  reason text not null,
  left_on date not null default current_date
);
alter table private.leaving_reasons enable row level security;

create function private.keep_leaving_reason() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.leaving_reasons (reason) values (old.reason);
  return null;
end $$;

create trigger keep_reason after delete on public.account_deletion_requests
  for each row when (old.reason is not null) execute function private.keep_leaving_reason();

-- Finding the member's data -------------------------------------------------------------------

-- These columns hold a member's id as text, without a foreign key. The indexes find the rows that have to be deleted.
create index fan_score_ledger_followed_idx on public.fan_score_ledger (subject_key) where action_type = 'follow';
create index suggestion_dismissals_member_idx on public.suggestion_dismissals (subject_key) where subject_type = 'user';
create index user_activity_log_member_idx on public.user_activity_log (entity_id) where entity_type = 'user';
create index watch_events_co_hosts_idx
  on public.watch_events using gin ((source_payload -> 'coHostPeople') jsonb_path_ops);

-- A pattern for the addresses of the member's uploads. These files are deleted, so events and profiles that stay must
-- no longer show them.
create function private.own_file_pattern(p_user_id uuid) returns text
language sql immutable set search_path = '' as $$
  select '^asset:|/' || p_user_id || '/';
$$;

-- The profiles and the series that the member created, without profiles that they only claimed.
create function private.own_entities(p_user_id uuid) returns setof uuid
language sql stable set search_path = '' as $$
  select id from public.public_entities
  where claimed_by_user_id = p_user_id
    and source_name in ('self_serve_promoter_claim', 'self_serve_curator_organization')
  union
  select public_entity_id from private.member_series where owner_id = p_user_id;
$$;

-- The subjects by which `user_follows` may refer to the profiles that the member created. A subject's key is the
-- profile's id, or its name if nobody else has that name. Each row of `user_follows` also has a copy of the name, which
-- must be deleted with the account.
create function private.follows_of_own_entities(p_user_id uuid)
returns table (subject_type text, subject_key text, subject_name text)
language sql stable set search_path = '' as $$
  with own as (
    select id, entity_type, name from public.public_entities where id in (select private.own_entities(p_user_id))
  )
  select type, id::text, null from own cross join unnest(array['organizer', entity_type]) as type
  union all
  select type, btrim(regexp_replace(lower(name), '[^a-z0-9]+', '-', 'g'), '-'), private.normalize_alias(name)
  from own cross join unnest(array['organizer', entity_type]) as type
  where not private.is_known_organizer(name, p_user_id)
    and not exists (select from private.find_organizers(own.name) namesake where namesake.id <> own.id);
$$;
revoke execute on function private.follows_of_own_entities from anon, authenticated;

-- Deleting the data in steps ------------------------------------------------------------------

-- Each of the next three functions deletes or changes a few rows, and returns whether there may be more.

-- Released events stay, but without a creator. Upcoming ones are cancelled, the soonest first, and their guests are
-- notified.
create function private.end_member_events(p_user_id uuid) returns boolean
language plpgsql set search_path = '' as $$
declare
  v_events uuid[] := array(
    select id from public.watch_events where created_by = p_user_id
    order by coalesce(effective_ends_at > now(), true) desc, starts_at limit 5);
begin
  -- Remove the organizer's name from the events. This must come first, because `private.name_organizers` skips events
  -- without a creator.
  delete from public.event_entities
  where event_id = any (v_events) and public_entity_id in (select private.own_entities(p_user_id));
  -- Delete drafts and other events that only their hosts can see.
  delete from public.watch_events where id = any (v_events) and not (is_released or awaits_change_review);

  -- Delete the exact location before the creator is removed. An event without a creator counts as an imported listing,
  -- and everybody can see the address of those.
  delete from public.event_exact_locations where event_id = any (v_events);
  delete from public.event_host_notes where event_id = any (v_events);
  update public.watch_events
  set image_url = null, source_payload = source_payload - '{mediaUrl,mediaType,coverPosterUrl}'::text[]
  where id = any (v_events)
    and concat_ws(' ', source_payload ->> 'mediaUrl', image_url) ~ private.own_file_pattern(p_user_id);

  update public.watch_events set created_by = null, status = 'cancelled'
  where id = any (v_events) and status not in ('cancelled', 'ended', 'completed', 'archived')
    and coalesce(effective_ends_at > now(), true);
  update public.watch_events set created_by = null where id = any (v_events) and created_by is not null;
  return cardinality(v_events) = 5;
end $$;

create function private.delete_member_posts(p_user_id uuid) returns boolean
language plpgsql set search_path = '' as $$
declare
  v_ids uuid[] := array(
    (select id from public.pulse_clips where creator_id = p_user_id limit 50)
    union all
    (select id from public.pulse_posts where creator_id = p_user_id limit 50));
begin
  delete from public.pulse_clips where id = any (v_ids);
  delete from public.pulse_posts where id = any (v_ids);
  return cardinality(v_ids) >= 50;
end $$;

-- Deletes direct conversations, including the other member's messages, because nobody could open them any more.
create function private.delete_member_conversations(p_user_id uuid) returns boolean
language plpgsql set search_path = '' as $$
declare
  v_conversation_id uuid;
  v_count integer := 0;
begin
  for v_conversation_id in
    select id from public.dm_conversations where p_user_id in (first_member_id, second_member_id) limit 20
  loop
    if private.delete_some('public.dm_messages', 'conversation_id = $1', 200, v_conversation_id) then
      return true;
    end if;
    delete from public.dm_conversations where id = v_conversation_id;
    v_count := v_count + 1;
  end loop;
  return v_count = 20;
end $$;

-- A task that deletes most of a member's data in small steps. The rest is deleted together with the account, for which
-- Auth allows only ten seconds. Content that others still use stays, without its creator.
create function private.delete_member_data(p_user_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' set lock_timeout = '500ms' as $$
declare
  v_ends_at timestamptz := clock_timestamp() + interval '0.5 seconds';
  v_email text := (select lower(email) from auth.users where id = p_user_id);
  v_own record;
  v_may_be_more boolean;
begin
  while private.end_member_events(p_user_id) or private.delete_member_posts(p_user_id)
    or private.delete_member_conversations(p_user_id)
  loop
    if clock_timestamp() > v_ends_at then
      return p_user_id;
    end if;
  end loop;

  -- A member may have any number of these rows. The order matters: deleting from a later table can also update rows of
  -- the tables above it.
  for v_own in
    select * from (values
      ('public.notification_devices'::regclass, 'user_id = $1'),
      ('public.user_notifications', 'user_id = $1'),
      ('private.notification_actors', 'user_id = $1'),
      ('public.pulse_activity', 'actor_user_id = $1'),
      ('public.dm_messages', 'sender_id = $1'),
      ('public.content_comment_reactions', 'user_id = $1'),
      ('public.content_comments', 'user_id = $1'),
      ('public.content_likes', 'user_id = $1'),
      ('public.event_checkins', 'user_id = $1'),
      ('public.event_rsvps', 'user_id = $1'),
      ('public.event_saves', 'user_id = $1'),
      ('public.user_follows', 'user_id = $1'),
      ('public.user_follows', 'followed_user_id = $1'),
      ('public.entity_follows', 'follower_user_id = $1'),
      ('public.entity_follows', 'public_entity_id in (select private.own_entities($1))'),
      ('public.user_follows', $c$(subject_type, subject_key, private.normalize_alias(display_name)) in (
        select subject_type, subject_key, subject_name from private.follows_of_own_entities($1))$c$),
      ('public.user_follows', $c$(subject_type, subject_key) in (
        select subject_type, subject_key from private.follows_of_own_entities($1) where subject_name is null)$c$),
      ('public.fan_score_ledger', 'user_id = $1'),
      ('public.fan_score_ledger', $c$action_type = 'follow' and subject_key = $1::text$c$),
      ('public.suggestion_dismissals', $c$subject_type = 'user' and subject_key = $1::text$c$),
      ('public.user_interactions', 'user_id = $1'),
      ('public.user_activity_log', 'user_id = $1'),
      ('public.user_activity_log', $c$entity_type = 'user' and entity_id = $1::text$c$),
      ('private.rate_limits', $c$subject = $1::text or action like '%:' || $1$c$)
    ) as own (table_name, condition)
  loop
    loop
      v_may_be_more := private.delete_some(v_own.table_name, v_own.condition, 100, p_user_id);
      -- First leave the table. If it takes long to read, the task would otherwise begin again with it, for ever.
      exit when not v_may_be_more;
      if clock_timestamp() > v_ends_at then
        return p_user_id;
      end if;
    end loop;
  end loop;

  -- Remove the member from the hosts of other members' events. A draft names its hosts only in `source_payload`: they
  -- get their row in `event_hosts` later.
  insert into private.departed_hosts (event_id, user_id)
  select event_id, user_id from public.event_hosts where user_id = p_user_id
  union
  select id, p_user_id from public.watch_events
  where source_payload -> 'coHostPeople' @> jsonb_build_array(jsonb_build_object('userId', p_user_id))
  on conflict do nothing;
  update public.watch_events set source_payload = private.without_departed_hosts(id, source_payload)
  where id in (select event_id from private.departed_hosts where user_id = p_user_id);

  -- Invitations refer to people by their email address.
  delete from private.event_tokens where recipient_email = v_email;
  delete from private.beta_testers where email = v_email;

  -- Profiles that the member only claimed stay. The foreign key of `claimed_by_user_id` sets it to null when the
  -- account is deleted.
  delete from public.public_entities where id in (select private.own_entities(p_user_id));
  update public.public_entities set
    avatar_url = case when avatar_url !~ private.own_file_pattern(p_user_id) then avatar_url end,
    cover_url = case when cover_url !~ private.own_file_pattern(p_user_id) then cover_url end
  where claimed_by_user_id = p_user_id;
  return null;
end $$;

revoke execute on function
  private.end_member_events, private.delete_member_posts, private.delete_member_conversations, private.delete_member_data
from anon, authenticated;

-- Deleting the account ------------------------------------------------------------------------

-- A deletion that failed is retried after five minutes.
create function private.due_account_deletions() returns setof public.account_deletion_requests
language sql stable set search_path = '' as $$
  select * from public.account_deletion_requests request
  where requested_at < now() - case status when 'requested' then interval '1 minute' else interval '5 minutes' end
    and not exists (select from private.queued_work where task = 'delete_member_data' and subject_id = request.user_id);
$$;
revoke execute on function private.due_account_deletions from anon, authenticated;

-- An account with much data is skipped until its task is done, so that it doesn't delay the others.
create function public.claim_account_deletions() returns setof uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_ends_at timestamptz := clock_timestamp() + interval '2 seconds';
  v_user_id uuid;
begin
  for v_user_id in
    select user_id from public.account_deletion_requests
    where id in (select id from private.due_account_deletions())
    order by requested_at limit 10 for update skip locked
  loop
    exit when clock_timestamp() > v_ends_at;
    begin
      perform private.start_work('delete_member_data', v_user_id);
      continue when exists (
        select from private.queued_work where task = 'delete_member_data' and subject_id = v_user_id);
      return next v_user_id;
    exception when others then
      raise warning 'Deleting the data of the account % failed: %', v_user_id, sqlerrm;
    end;
    update public.account_deletion_requests set status = 'processing', requested_at = now() where user_id = v_user_id;
  end loop;
end $$;

create function public.list_member_files(p_user_id uuid) returns table (bucket text, path text)
language sql stable security definer set search_path = '' as $$
  select bucket_id, name from storage.objects
  where owner_id = p_user_id::text or name like p_user_id || '/%'
  limit 500;
$$;

revoke execute on function public.claim_account_deletions, public.list_member_files from authenticated;

select cron.schedule('delete-accounts', '20 seconds', $$
  select private.invoke_function('delete-accounts') where exists (select from private.due_account_deletions())
$$);
