-- The inbox. Only the server writes notifications. Members read, mark and dismiss their own.

create table public.user_notifications (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.profiles (id) on delete cascade,
  type text not null check (type in (
    'spot_submitted', 'spot_approved', 'spot_rejected', 'event_rsvp', 'match_reminder', 'nearby_spot', 'system',
    'entity_new_event', 'entity_event_updated', 'entity_event_cancelled'
  )),
  title text,
  body text,
  status text not null default 'unread' check (status in ('unread', 'read', 'dismissed', 'archived')),
  read_at timestamptz,
  entity_id text,
  entity_type text,
  metadata jsonb not null default '{}' check (jsonb_typeof(metadata) = 'object'),
  created_at timestamptz not null default now()
);
create index user_notifications_inbox_idx on public.user_notifications (user_id, created_at desc);
create index user_notifications_unread_idx on public.user_notifications (user_id) where status = 'unread';
create unique index user_notifications_key_idx on public.user_notifications (user_id, (metadata ->> 'notification_key'));

alter table public.user_notifications enable row level security;
revoke all on public.user_notifications from anon, authenticated;
grant select, update (status, read_at) on public.user_notifications to authenticated;

create policy "Members read their own notifications" on public.user_notifications for select to authenticated
  using (user_id = (select auth.uid()));
create policy "Members update their own notifications" on public.user_notifications for update to authenticated
  using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()));

alter publication supabase_realtime add table public.user_notifications;

-- Writing -------------------------------------------------------------------------------------

-- `due_at` is null if there is nothing to push.
create table private.pushes (
  notification_id uuid primary key references public.user_notifications (id) on delete cascade,
  rank integer not null,
  due_at timestamptz,
  sent_at timestamptz
);
create index pushes_due_idx on private.pushes (rank, due_at) where due_at is not null;
alter table private.pushes enable row level security;

-- Pushes with a lower rank are sent first. So a personal message doesn't have to wait for the 100,000 pushes that a
-- single broadcast can cause.
create function private.rank_push(p_key text) returns integer
language sql immutable set search_path = '' as $$
  select case
    when p_key ~ '^(event_update|match_reminder|team_match_soon):' then 2
    when p_key ~ '^(go_live_started|audio_room):' then 3
    when p_key ~ '^(nearby_live_started|entity_new_event|product_update|badge_earned):' then 4
    -- Something that concerns this member personally, such as a message.
    else 1
  end;
$$;

-- The app translates 'Oravine Member'.
create function private.name_of(p_user_id uuid) returns text
language sql stable set search_path = '' as $$
  select coalesce(
    (select coalesce(nullif(btrim(display_name), ''), username) from public.profiles where id = p_user_id),
    'Oravine Member');
$$;

-- A member's switches for kinds of pushes. Each is a column of `user_notification_preferences`.
create type private.push_switch as enum (
  'team_match_reminders_enabled', 'event_reminders_enabled', 'nearby_live_enabled', 'rsvp_activity_enabled',
  'followers_enabled', 'messages_enabled', 'comments_reactions_enabled', 'app_updates_enabled');

-- Metadata for a notification that shows the app's texts `notices.<kind>`, so that members read it in their own
-- language. If `p_in_inbox` is false, only the push shows these texts.
-- `p_switch` is the switch for this kind of push. If it is null, only `push_enabled` decides.
create function private.told(
  p_kind text, p_switch private.push_switch, p_params jsonb default '{}', p_in_inbox boolean default true
) returns jsonb
language sql immutable set search_path = '' as $$
  select jsonb_build_object('told', p_kind, 'push_switch', p_switch, 'i18n_params', p_params) || case when p_in_inbox
    then jsonb_build_object(
      'i18n_title_key', 'notices.' || p_kind || '.title', 'i18n_body_key', 'notices.' || p_kind || '.body')
    else '{}' end;
$$;

-- Notifications that couldn't be stored, because another request had locked a row of the member's inbox. The task
-- `send_late_notices` retries them.
create table private.late_notices (
  id bigint generated always as identity primary key,
  -- No foreign key, because checking it could wait for a lock again.
  user_id uuid not null,
  key text not null,
  type text not null,
  title text,
  body text,
  entity_type text,
  entity_id text,
  metadata jsonb not null,
  is_news boolean not null,
  push_every interval,
  created_at timestamptz not null default now()
);
create index late_notices_key_idx on private.late_notices (user_id, key);
alter table private.late_notices enable row level security;

-- Adds a notification to a member's inbox and pushes it. Returns its id, or null if nothing was stored.
-- - One member can cause only 30 new notifications a day for another, because an inbox shows the newest hundred. The
--   phone rings for the first ten, and again for one that was read or dismissed and has news.
--   Reactions, comments, messages and plans are counted apart. Otherwise, a friend's likes would silence their replies
--   and plans. Messages are counted for each chat, and only until the member reads them. Otherwise, friends who chat all
--   day wouldn't hear each other in the evening.
--   Changes of an event, announcements and invitations don't count. People must not miss them, and the requests that
--   cause them are limited.
-- - A notification with the same key is replaced and becomes unread again. If `p_is_news` is false, an existing one stays
--   as it is, unless it had been withdrawn.
-- - `p_push_every` is the shortest time between two pushes. Null means no push.
-- - A locked row delays the caller by half a second at most. The notification is then queued, except for a direct
--   message.
create function private.notify_member(
  p_user_id uuid, p_key text, p_type text, p_title text, p_body text,
  p_entity_type text default null, p_entity_id text default null, p_metadata jsonb default '{}',
  p_is_news boolean default true, p_push_every interval default '0'
) returns uuid
language plpgsql set search_path = '' set lock_timeout = '500ms' as $$
declare
  v_actor_id uuid := coalesce(p_metadata ->> 'actor_user_id', p_metadata ->> 'inviter_user_id');
  v_known_status text;
  v_count integer;
  v_id uuid;
  v_is_new boolean;
begin
  if private.is_blocked(p_user_id, v_actor_id) then
    return null;
  end if;

  select status into v_known_status from public.user_notifications
  where user_id = p_user_id and metadata ->> 'notification_key' = p_key and not metadata ? 'withdrawn';
  -- The notification of a like names nobody, so its actor is the member who makes this request.
  v_actor_id := coalesce(v_actor_id, auth.uid());
  if v_actor_id <> p_user_id and p_key !~ '^(event_update|event_invite|crew_invite|badge_earned):'
    and (v_known_status is null or (p_is_news and v_known_status = 'unread'))
  then
    v_count := private.count_action(
      case
        when p_key like 'dm\_message:%'
          then case v_known_status when 'unread' then 'notify_of_' || p_key || ':' else 'notify_of_chats:' end
        when p_key ~ '^(content_likes|profile_like|new_follower):|:reactions$' then 'notify:'
        when p_key like 'comment\_%' then 'notify_of_comments:'
        else 'notify_of_plans:'
      end || p_user_id, interval '1 day', v_actor_id::text);
    if v_count > 30 and v_known_status is null and p_key not like 'dm\_message:%' then
      return null;
    end if;
    p_push_every := case when v_count <= 10 then p_push_every end;
  elsif p_key like 'dm\_message:%' then
    -- The member has seen the chat's earlier messages, so count the unread ones of all its writers from the start.
    delete from private.rate_limits where action = 'notify_of_' || p_key || ':' || p_user_id;
  end if;

  insert into public.user_notifications as known (user_id, type, title, body, entity_type, entity_id, metadata)
  select id, p_type, p_title, p_body, p_entity_type, p_entity_id,
    p_metadata || jsonb_build_object('notification_key', p_key)
  from public.profiles
  where id = p_user_id
  on conflict (user_id, (metadata ->> 'notification_key')) do update set
    type = excluded.type, title = excluded.title, body = excluded.body, entity_type = excluded.entity_type,
    entity_id = excluded.entity_id, metadata = excluded.metadata,
    status = case when p_is_news or known.read_at is null then 'unread' else 'read' end,
    read_at = case when not p_is_news then known.read_at end,
    created_at = case when p_is_news then now() else known.created_at end
  where p_is_news or known.metadata ? 'withdrawn'
  returning id, xmax = 0 into v_id, v_is_new;

  if (v_is_new or p_is_news) and p_push_every is not null and v_id is not null then
    insert into private.pushes as known (notification_id, rank, due_at) values (v_id, private.rank_push(p_key), now())
    on conflict (notification_id) do update set due_at = greatest(now(), known.sent_at + p_push_every);
  end if;
  return v_id;
exception
  when lock_not_available then
    -- Skip a direct message, since the member sees it in the chat anyway.
    if p_key not like 'dm\_message:%' then
      insert into private.late_notices (
        user_id, key, type, title, body, entity_type, entity_id, metadata, is_news, push_every)
      values (
        p_user_id, p_key, p_type, p_title, p_body, p_entity_type, p_entity_id, p_metadata, p_is_news, p_push_every);
      insert into private.queued_work (task, subject_id, next_turn_at)
      values ('send_late_notices', p_user_id, clock_timestamp() + interval '2 seconds');
    end if;
    return null;
  when others then
    -- Only log the error. It must not undo the action, or keep other members from being notified.
    raise warning 'Notifying % of % failed: %', p_user_id, p_key, sqlerrm;
    return null;
end $$;

create function private.send_late_notices(p_user_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_late private.late_notices;
begin
  for v_late in
    with late as (delete from private.late_notices where user_id = p_user_id returning *)
    select * from late order by id
  loop
    perform private.notify_member(
      v_late.user_id, v_late.key, v_late.type, v_late.title, v_late.body, v_late.entity_type, v_late.entity_id,
      v_late.metadata, v_late.is_news, v_late.push_every)
    where not exists (
      select from public.user_notifications
      where user_id = p_user_id and metadata ->> 'notification_key' = v_late.key and created_at > v_late.created_at);
  end loop;
  return null;
end $$;

-- Empties the notifications, but keeps their rows. A device may still show a notification, and marking it as read would
-- fail without the row. The `withdrawn` mark lets `notify_member` bring a notification back. One that the member
-- dismissed doesn't get the mark.
create function private.withdraw_notifications(p_ids uuid[]) returns void
language sql set search_path = '' as $$
  update public.user_notifications set
    title = null, body = null, entity_type = null, entity_id = null, status = 'dismissed',
    metadata = jsonb_build_object('notification_key', metadata -> 'notification_key')
      || case when status <> 'dismissed' or metadata ? 'withdrawn' then '{"withdrawn": true}'::jsonb else '{}' end
  where id = any (p_ids);
  update private.pushes set due_at = null where notification_id = any (p_ids) and due_at is not null;
$$;

-- Delete withdrawn notifications after a month, when no device shows them any more.
insert into private.kept_rows values
  ('public.user_notifications', '1 month', 'created_at',
    $$title is null and body is null and metadata - '{notification_key,withdrawn}'::text[] = '{}'$$);
create index user_notifications_withdrawn_idx on public.user_notifications (created_at)
  where title is null and body is null and metadata - '{notification_key,withdrawn}'::text[] = '{}';

create function private.withdraw_notification(p_user_id uuid, variadic p_keys text[]) returns void
language sql set search_path = '' as $$
  delete from private.late_notices where user_id = p_user_id and key = any (p_keys);
  select private.withdraw_notifications(array(
    select id from public.user_notifications
    where user_id = p_user_id and metadata ->> 'notification_key' = any (p_keys)));
$$;

-- The trigger function for notifications. `private.notify('f')` calls `private.f` with the new row, or with the deleted
-- one. `private.notify('f', 'old', 'new')` passes both rows, and null for the one that doesn't exist.
-- An error is only logged, so that it never undoes the write.
create function private.notify() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if tg_nargs = 1 then
    execute format('select private.%I($1)', tg_argv[0]) using coalesce(new, old);
  else
    execute format('select private.%I($1, $2)', tg_argv[0]) using old, new;
  end if;
  return null;
exception when others then
  raise warning '% failed: %', tg_argv[0], sqlerrm;
  return null;
end $$;

revoke execute on function
  private.name_of, private.notify_member, private.send_late_notices, private.withdraw_notifications,
  private.withdraw_notification
from anon, authenticated;

-- Notifications about several people ----------------------------------------------------------

-- The people whom a notification counts. If several people follow the same member, or comment on the same post, they
-- appear in one notification. It names the latest of them and counts the others. If its metadata has `is_anonymous`, as
-- for likes, it names nobody.
create table private.notification_actors (
  user_id uuid not null references public.profiles (id) on delete cascade,
  notification_key text not null,
  actor_id uuid not null references auth.users (id) on delete cascade,
  has_left boolean not null default false,
  acted_at timestamptz not null default clock_timestamp(),
  primary key (user_id, notification_key, actor_id)
);
create index notification_actors_latest_idx on private.notification_actors (user_id, notification_key, acted_at desc)
  where not has_left;
create index notification_actors_actor_idx on private.notification_actors (actor_id, user_id);
alter table private.notification_actors enable row level security;

create function private.summarize_notification_actors(p_user_id uuid, p_key text) returns void
language plpgsql set search_path = '' as $$
declare
  v_actors uuid[];
  v_count integer;
begin
  -- Lock the notification, so that people who are added or removed at the same moment are counted one after another.
  perform from public.user_notifications
  where user_id = p_user_id and metadata ->> 'notification_key' = p_key for no key update;
  v_actors := array(
    select actor_id from private.notification_actors
    where user_id = p_user_id and notification_key = p_key and not has_left
    order by acted_at desc limit 100);
  v_count := cardinality(v_actors);

  if v_count = 0 then
    perform private.withdraw_notification(p_user_id, p_key);
    return;
  end if;
  update public.user_notifications set
    -- The notification about new followers opens the profile of the latest follower.
    entity_id = case entity_type when 'user' then v_actors[1]::text else entity_id end,
    metadata = case when metadata ? 'is_anonymous'
    then jsonb_set(metadata, '{i18n_params,count}', to_jsonb(v_count))
    else metadata || jsonb_build_object(
      'actor_user_id', v_actors[1],
      'i18n_params', metadata -> 'i18n_params' || jsonb_build_object(
        'actor', private.name_of(v_actors[1]), 'count', v_count, 'others', v_count - 1))
    end
  where user_id = p_user_id and metadata ->> 'notification_key' = p_key and not metadata ? 'withdrawn';
end $$;

-- If a person does the same thing again, such as a second like, the notification stays read. With `p_each_time`, it
-- becomes unread again, for example after a second comment.
create function private.add_notification_actor(
  p_user_id uuid, p_key text, p_actor_id uuid, p_type text, p_entity_type text, p_entity_id text, p_metadata jsonb,
  p_each_time boolean default false
) returns void
language plpgsql set search_path = '' as $$
declare
  v_is_new boolean;
  v_known_id uuid;
begin
  if p_user_id = p_actor_id or private.is_blocked(p_user_id, p_actor_id)
    or not exists (select from public.profiles where id = p_user_id)
  then
    return;
  end if;
  insert into private.notification_actors as known (user_id, notification_key, actor_id)
  values (p_user_id, p_key, p_actor_id)
  on conflict (user_id, notification_key, actor_id) do update set
    has_left = false, acted_at = case when p_each_time then excluded.acted_at else known.acted_at end
  returning xmax = 0 into v_is_new;

  -- If somebody else has locked the notification, don't wait for them. A task updates the count instead.
  select id into v_known_id from public.user_notifications
  where user_id = p_user_id and metadata ->> 'notification_key' = p_key and not metadata ? 'withdrawn';
  perform from public.user_notifications where id = v_known_id for no key update skip locked;
  if v_known_id is not null and not found then
    insert into private.queued_work (task, subject_id) values ('recount_notification_actors', v_known_id);
    return;
  end if;

  perform private.notify_member(
    p_user_id, p_key, p_type, null, null, p_entity_type, p_entity_id,
    p_metadata ||
      case when p_metadata ? 'is_anonymous' then '{}' else jsonb_build_object('actor_user_id', p_actor_id) end,
    v_is_new or p_each_time,
    case when p_each_time then interval '5 minutes' else interval '1 hour' end);
  perform private.summarize_notification_actors(p_user_id, p_key);
end $$;

-- A task that updates a notification which was locked when somebody was added or removed.
create function private.recount_notification_actors(p_notification_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
begin
  update public.user_notifications set status = 'unread', read_at = null, created_at = latest.acted_at
  from (
    select max(c.acted_at) as acted_at
    from public.user_notifications n
    join private.notification_actors c
      on c.user_id = n.user_id and c.notification_key = n.metadata ->> 'notification_key'
    where n.id = p_notification_id and not c.has_left
  ) as latest
  where id = p_notification_id and latest.acted_at > created_at and not metadata ? 'withdrawn';
  perform private.summarize_notification_actors(user_id, metadata ->> 'notification_key')
  from public.user_notifications where id = p_notification_id;
  return null;
end $$;

-- Like `add_notification_actor`, this doesn't wait for a locked notification.
create function private.remove_notification_actor(p_user_id uuid, p_key text, p_actor_id uuid) returns void
language plpgsql set search_path = '' as $$
declare
  v_known_id uuid;
begin
  update private.notification_actors set has_left = true
  where user_id = p_user_id and notification_key = p_key and actor_id = p_actor_id and not has_left;
  if not found then
    return;
  end if;
  select id into v_known_id from public.user_notifications
  where user_id = p_user_id and metadata ->> 'notification_key' = p_key;
  perform from public.user_notifications where id = v_known_id for no key update skip locked;
  if found then
    perform private.summarize_notification_actors(p_user_id, p_key);
  elsif v_known_id is not null then
    insert into private.queued_work (task, subject_id) values ('recount_notification_actors', v_known_id);
  end if;
end $$;

revoke execute on function
  private.summarize_notification_actors, private.add_notification_actor, private.recount_notification_actors,
  private.remove_notification_actor
from anon, authenticated;

-- Blocks and closed accounts ------------------------------------------------------------------

-- Withdraws the notifications that a member caused. Guests keep the news that an event moves or is cancelled, because it
-- concerns their plans, but it no longer names the member.
create function private.withdraw_actor(p_actor_id uuid, p_users uuid[]) returns void
language sql set search_path = '' as $$
  update public.user_notifications set metadata = metadata - 'actor_user_id'
  where user_id = any (p_users) and metadata ? 'changes'
    and coalesce(metadata ->> 'actor_user_id', metadata ->> 'inviter_user_id') = p_actor_id::text;
  select private.withdraw_notifications(array(
    select id from public.user_notifications
    where user_id = any (p_users)
      and coalesce(metadata ->> 'actor_user_id', metadata ->> 'inviter_user_id') = p_actor_id::text));
$$;

create function private.remove_from_inbox(p_user_id uuid, p_actor_id uuid) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.remove_notification_actor(user_id, notification_key, actor_id) from private.notification_actors
  where actor_id = p_actor_id and user_id = p_user_id and not has_left;
  perform private.withdraw_actor(p_actor_id, array[p_user_id]);
end $$;

create function private.remove_from_inboxes_on_block(p_block public.user_blocks) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.remove_from_inbox(p_block.blocker_id, p_block.blocked_id);
  perform private.remove_from_inbox(p_block.blocked_id, p_block.blocker_id);
end $$;

create trigger withdraw_notices after insert on public.user_blocks
  for each row execute function private.notify('remove_from_inboxes_on_block');

create index user_notifications_actor_idx on public.user_notifications
  ((coalesce(metadata ->> 'actor_user_id', metadata ->> 'inviter_user_id')), user_id);

-- A task that removes the owner of a deleted account from other members' inboxes.
create function private.forget_actor(p_actor_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_users uuid[] := array(
    select distinct user_id from public.user_notifications
    where coalesce(metadata ->> 'actor_user_id', metadata ->> 'inviter_user_id') = p_actor_id::text and user_id > p_after
    order by user_id limit 200);
begin
  -- If other people did the same thing, name the latest of them instead.
  perform private.summarize_notification_actors(user_id, metadata ->> 'notification_key')
  from public.user_notifications n
  where user_id = any (v_users) and metadata ->> 'actor_user_id' = p_actor_id::text
    and exists (
      select from private.notification_actors c
      where c.user_id = n.user_id and c.notification_key = n.metadata ->> 'notification_key' and not c.has_left);
  perform private.withdraw_actor(p_actor_id, v_users);
  return v_users[200];
end $$;

create function private.forget_closed_account(p_profile public.profiles) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.start_work('forget_actor', p_profile.id);
end $$;

create trigger forget_actor after delete on public.profiles
  for each row execute function private.notify('forget_closed_account');

revoke execute on function
  private.withdraw_actor, private.remove_from_inbox, private.remove_from_inboxes_on_block, private.forget_actor,
  private.forget_closed_account
from anon, authenticated;

-- Reading -------------------------------------------------------------------------------------

-- Keeps a dismissed notification dismissed. Otherwise, a second device that still shows it could bring it back by
-- marking it as read.
create function private.keep_notification_dismissed() returns trigger
language plpgsql set search_path = '' as $$
begin
  if old.status = 'dismissed' and private.is_client_write() then
    new.status := old.status;
  end if;
  return new;
end $$;

create trigger keep_dismissed before update of status on public.user_notifications
  for each row execute function private.keep_notification_dismissed();

-- Two devices that mark the whole inbox as read at the same moment may lock its rows in a different order. So they take
-- turns, to avoid a deadlock.
create function private.lock_own_inbox() returns trigger
language plpgsql set search_path = '' as $$
begin
  perform pg_advisory_xact_lock(hashtextextended('inbox:' || auth.uid(), 0));
  return null;
end $$;

create trigger lock_inbox before update on public.user_notifications
  for each statement when (private.is_client_write()) execute function private.lock_own_inbox();

-- The app passes the texts in the member's language.
create function public.ensure_welcome_notification(p_title text, p_body text) returns uuid
language sql security definer set search_path = '' as $$
  insert into public.user_notifications (user_id, type, title, body, entity_type, entity_id, metadata)
  select id, 'system', left(p_title, 200), left(p_body, 500), 'system', 'welcome_oravine',
    '{"notification_key": "welcome_oravine", "pipeline_type": "welcome"}'
  from public.profiles
  where id = auth.uid()
  on conflict do nothing;

  select id from public.user_notifications
  where user_id = auth.uid() and metadata ->> 'notification_key' = 'welcome_oravine';
$$;

-- True for less important notifications, such as trends in a city. The bell doesn't count them, unless their metadata
-- marks them as personal. In the app, `countsTowardPersonalUnreadBadge` decides this.
create function private.is_ambient_notification(p_type text, p_metadata jsonb) returns boolean
language sql immutable set search_path = '' as $$
  select case
    when p_metadata ? 'pipeline_type' then p_metadata ->> 'pipeline_type' in (
      'new_follower', 'profile_like', 'comment_activity', 'city_trending', 'live_scene_trending', 'badge_earned')
    else p_metadata ->> 'notification_key' ~ '^(comment_on_content|comment_reply|badge_earned):' or p_type = 'nearby_spot'
  end;
$$;

-- False for an outdated notification. For example, its event was cancelled, its invite can't be answered any more, or
-- its news is old.
-- Every function that lists, counts or pushes notifications checks this on reading. So a notification reappears
-- together with its event. Later migrations create the tables that this function reads.
create function private.still_holds(p_notice public.user_notifications) returns boolean
language plpgsql stable security definer set search_path = '' as $$
declare
  v_event_id uuid := p_notice.metadata ->> 'event_id';
  v_starts_at timestamptz := p_notice.metadata ->> 'event_starts_at';
begin
  -- Use a separate statement for each kind. A single one would make Postgres plan all of these tables every time.
  case split_part(p_notice.metadata ->> 'notification_key', ':', 1)
    when 'match_reminder' then
      if v_starts_at > now() then
        return coalesce((select bool_and(private.is_event_open(e)) from private.listings_of(v_event_id) e), false);
      end if;
      return false;
    when 'event_requests' then
      return coalesce((select bool_and(private.is_event_open(e)) from private.listings_of(v_event_id) e), false);
    when 'event_update' then
      return p_notice.metadata ->> 'told' = 'event_cancelled' or coalesce((
        select is_released or awaits_change_review or private.hosts_event(id, p_user_id => p_notice.user_id)
        from public.watch_events where id = v_event_id), true);
    when 'rsvp_confirmed' then
      return coalesce((select bool_and(status <> 'cancelled') from private.listings_of(v_event_id)), false);
    when 'event_invite' then
      return coalesce((
        select private.is_open_invite(i) from public.event_invites i
        where id = (p_notice.metadata ->> 'invite_id')::uuid), false);
    when 'entity_new_event' then
      return exists (
        select from jsonb_array_elements_text(p_notice.metadata -> 'event_ids') as added
        join public.watch_events e on e.id = added::uuid
        where e.is_listed and e.effective_ends_at >= now());
    when 'product_update' then
      return not p_notice.metadata ? 'curated_list_id' or exists (
        select from public.curated_lists
        where id = (p_notice.metadata ->> 'curated_list_id')::uuid
          and published_at <= now() and editorial_status <> 'rejected');
    when 'team_match_soon' then
      return coalesce(v_starts_at > now(), p_notice.created_at > now() - interval '6 hours');
    when 'welcome_oravine', 'app_update' then
      return p_notice.created_at > now() - interval '14 days';
    when 'major_event_announcement', 'world_cup_started' then
      return p_notice.created_at > now() - interval '7 days';
    else
      return true;
  end case;
end $$;

-- Only the latest 500 are checked, because an inbox may contain years of outdated reminders.
create function private.list_my_notices(p_limit integer) returns setof public.user_notifications
language sql stable set search_path = '' as $$
  select (notice).*
  from (
    select notice from public.user_notifications notice
    where user_id = (select auth.uid()) and status <> 'dismissed'
    order by created_at desc limit 500
  ) recent
  where private.still_holds(notice)
  limit least(p_limit, 100);
$$;

-- The number on the bell. Badges earned in the same minute share a card in the inbox, so they count as one.
create function public.get_unread_notification_count() returns integer
language sql stable set search_path = '' as $$
  select count(distinct case when metadata ->> 'notification_key' like 'badge_earned:%'
    then date_trunc('minute', created_at)::text else id::text end)::integer
  from private.list_my_notices(100)
  where read_at is null
    and case metadata -> 'is_personal'
      when 'true' then true
      when 'false' then false
      else not private.is_ambient_notification(type, metadata)
    end;
$$;
