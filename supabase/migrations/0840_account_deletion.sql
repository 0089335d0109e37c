-- Closing an account for good: the request, what happens to what others use, the files, and then the account itself.

create table public.account_deletion_requests (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users (id) on delete cascade,
  email text,
  reason text check (char_length(reason) <= 2000),
  status text not null default 'requested' check (status in ('requested', 'processing')),
  requested_at timestamptz not null default now()
);
-- Each member has one open request, and every request is open until the account is gone.
create unique index account_deletion_requests_user_idx on public.account_deletion_requests (user_id);

-- The server says who asked and when, whatever the app sends. A member with an address has just proved that it is theirs,
-- which opened a new session. So nobody closes an account with a token or a phone that was left open.
create function private.receive_deletion_request() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if exists (select from auth.users where id = auth.uid() and email <> '') and not exists (
    select from auth.sessions
    where id::text = auth.jwt() ->> 'session_id' and user_id = auth.uid() and created_at > now() - interval '10 minutes')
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
create policy "Members ask for their own account" on public.account_deletion_requests for insert to authenticated
  with check (user_id = (select auth.uid()));

-- Messages in which others shared a member's clip, post or event keep a copy of its words and picture. What the sender
-- wrote to it stays.
create index dm_messages_shared_idx on public.dm_messages
  ((coalesce(metadata ->> 'attachment_id', metadata #>> '{attachment_metadata,post_id}')))
  where message_type in ('event_share', 'pulse_clip_share');

create function private.forget_shared_content(p_user_id uuid) returns void
language plpgsql set search_path = '' as $$
declare
  v_conversations uuid[];
begin
  with blanked as (
    update public.dm_messages message set
      body = case when shared.words = btrim(body) or kind = 'post' then 'Shared a ' || kind else body end,
      metadata = (metadata - 'attachment_url') || jsonb_build_object('attachment_metadata',
        case jsonb_typeof(metadata -> 'attachment_metadata') when 'object' then metadata -> 'attachment_metadata' else '{}' end
          - '{media_url,image_url,thumbnail_url,author_avatar,author_name}'::text[]
          - case when shared.words = btrim(body) or kind = 'post' then '{title,body,caption}' else '{}' end::text[])
    from (
      select id, 'highlight' as kind, btrim(caption) as words from public.pulse_clips where creator_id = p_user_id
      union all
      select id, 'post', null from public.pulse_posts where creator_id = p_user_id
      union all
      select id, 'event', null from public.watch_events where created_by = p_user_id
    ) as shared
    where message_type in ('event_share', 'pulse_clip_share')
      and coalesce(metadata ->> 'attachment_id', metadata #>> '{attachment_metadata,post_id}') = shared.id::text
    returning conversation_id
  )
  select array_agg(distinct conversation_id) into v_conversations from blanked;
  perform private.refresh_last_message(id) from unnest(v_conversations) as id;
end $$;
revoke execute on function private.forget_shared_content from anon, authenticated;

-- These know the members whom they are about by a text.
create index fan_score_ledger_followed_idx on public.fan_score_ledger (subject_key) where action_type = 'follow';
create index suggestion_dismissals_member_idx on public.suggestion_dismissals (subject_key) where subject_type = 'user';
create index user_activity_log_member_idx on public.user_activity_log (entity_id) where entity_type = 'user';
create index watch_events_co_hosts_idx on public.watch_events using gin ((source_payload -> 'coHostPeople') jsonb_path_ops);

-- What others still use stays, without its maker. Safe to repeat.
create function private.part_with_account(p_user_id uuid) returns void
language plpgsql set search_path = '' as $$
declare
  v_email text := (select lower(email) from auth.users where id = p_user_id);
  -- What the member uploaded goes, wherever it lies, and with it the pictures of what stays.
  v_own_file text := '^asset:|/' || p_user_id || '/';
begin
  perform private.forget_shared_content(p_user_id);
  delete from public.fan_score_ledger where action_type = 'follow' and subject_key = p_user_id::text;
  delete from public.suggestion_dismissals where subject_type = 'user' and subject_key = p_user_id::text;
  delete from public.user_activity_log where entity_type = 'user' and entity_id = p_user_id::text;

  -- Nobody has seen these.
  delete from public.watch_events where created_by = p_user_id and not (is_released or awaits_change_review);
  update public.watch_events set status = 'cancelled'
  where created_by = p_user_id and status not in ('cancelled', 'ended', 'completed', 'archived')
    and coalesce(effective_ends_at > now(), true);

  -- An event without a maker counts as a listing from elsewhere, whose address is open to all. So the exact one goes first.
  delete from public.event_exact_locations
  where event_id in (select id from public.watch_events where created_by = p_user_id);
  delete from public.event_host_notes
  where event_id in (select id from public.watch_events where created_by = p_user_id);
  update public.watch_events set image_url = null, source_payload = source_payload - '{mediaUrl,mediaType,coverPosterUrl}'::text[]
  where created_by = p_user_id and concat_ws(' ', source_payload ->> 'mediaUrl', image_url) ~ v_own_file;
  update public.watch_events set created_by = null where created_by = p_user_id;

  -- The events of others no longer name them as a host. A draft does so before it makes them one.
  insert into private.departed_hosts (event_id, user_id)
  select event_id, user_id from public.event_hosts where user_id = p_user_id
  union
  select id, p_user_id from public.watch_events
  where source_payload -> 'coHostPeople' @> jsonb_build_array(jsonb_build_object('userId', p_user_id))
  on conflict do nothing;
  update public.watch_events set source_payload = private.without_departed_hosts(id, source_payload)
  where id in (select event_id from private.departed_hosts where user_id = p_user_id);

  -- Invitations know people by their address.
  delete from private.event_tokens where recipient_email = v_email;
  delete from private.beta_testers where email = v_email;

  -- Profiles that the member made for themselves. Those that they only claimed are unclaimed by their foreign key.
  delete from public.public_entities
  where claimed_by_user_id = p_user_id
    and source_name in ('self_serve_promoter_claim', 'self_serve_curator_organization');
  delete from public.public_entities
  where id in (select public_entity_id from private.member_series where owner_id = p_user_id);
  update public.public_entities set
    avatar_url = case when avatar_url !~ v_own_file then avatar_url end,
    cover_url = case when cover_url !~ v_own_file then cover_url end
  where claimed_by_user_id = p_user_id;
end $$;
revoke execute on function private.part_with_account from anon, authenticated;

-- For the server function `delete-accounts`. A run that failed is taken up again after five minutes.
create function public.claim_account_deletions() returns setof uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_user_id uuid;
begin
  for v_user_id in
    update public.account_deletion_requests set status = 'processing', requested_at = now()
    where id in (
      select id from public.account_deletion_requests
      where requested_at < now() - case status when 'requested' then interval '1 minute' else interval '5 minutes' end
      order by requested_at limit 5 for update skip locked)
    returning user_id
  loop
    begin
      perform private.part_with_account(v_user_id);
      return next v_user_id;
    exception when others then
      -- The others don't wait for it.
      raise warning 'Parting with the account % failed: %', v_user_id, sqlerrm;
    end;
  end loop;
end $$;

-- In every bucket, published copies too: whatever the member uploaded lies in a folder that is named after them.
create function public.list_member_files(p_user_id uuid) returns table (bucket text, path text)
language sql stable security definer set search_path = '' as $$
  select bucket_id, name from storage.objects
  where owner_id = p_user_id::text or name like p_user_id || '/%'
  limit 500;
$$;

revoke execute on function public.claim_account_deletions, public.list_member_files from authenticated;

select cron.schedule('delete-accounts', '20 seconds', $$
  select private.invoke_function('delete-accounts')
  where exists (
    select from public.account_deletion_requests
    where requested_at < now() - case status when 'requested' then interval '1 minute' else interval '5 minutes' end)
$$);
