-- The inbox. Only the server writes notifications; a member reads, marks and dismisses their own.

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

create policy "Members read their own inbox" on public.user_notifications for select to authenticated
  using (user_id = (select auth.uid()));
create policy "Members mark their own inbox" on public.user_notifications for update to authenticated
  using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()));

alter publication supabase_realtime add table public.user_notifications;

-- Puts a notification in a member's inbox. One of the same key is replaced, and is unread again.
-- Answers null for a member who has no profile yet.
create function private.notify_member(
  p_user_id uuid, p_key text, p_type text, p_title text, p_body text,
  p_entity_type text default null, p_entity_id text default null, p_metadata jsonb default '{}'
) returns uuid
language sql set search_path = '' as $$
  insert into public.user_notifications (user_id, type, title, body, entity_type, entity_id, metadata)
  select id, p_type, p_title, p_body, p_entity_type, p_entity_id,
    p_metadata || jsonb_build_object('notification_key', p_key)
  from public.profiles
  where id = p_user_id
  on conflict (user_id, (metadata ->> 'notification_key')) do update set
    type = excluded.type, title = excluded.title, body = excluded.body, entity_type = excluded.entity_type,
    entity_id = excluded.entity_id, metadata = excluded.metadata, status = 'unread', read_at = null,
    created_at = now()
  returning id;
$$;
revoke execute on function private.notify_member from anon, authenticated;

-- A second device that still shows a notification may not bring back what the first one dismissed.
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

-- The words are the app's, in the member's language. A welcome that was read or dismissed stays so. Answers null for a
-- member who has no profile yet.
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

-- News about a crowd or a place, which the badge passes over. It follows the app's own reading of a row.
create function private.is_ambient_notification(p_type text, p_metadata jsonb) returns boolean
language sql immutable set search_path = '' as $$
  select case
    when p_metadata ? 'pipeline_type' then p_metadata ->> 'pipeline_type' in (
      'new_follower', 'profile_like', 'comment_activity', 'city_trending', 'live_scene_trending', 'badge_earned')
    else p_metadata ->> 'notification_key' ~ '^(comment_on_content|comment_reply|badge_earned):' or p_type = 'nearby_spot'
  end;
$$;

-- What the bell counts: the newest hundred, as many as the app reads.
create function public.get_unread_notification_count() returns integer
language sql stable set search_path = '' as $$
  select count(*)::integer
  from (
    select type, read_at, metadata from public.user_notifications
    where user_id = (select auth.uid()) and status <> 'dismissed'
    order by created_at desc limit 100
  ) inbox
  where read_at is null
    and case metadata -> 'is_personal'
      when 'true' then true
      when 'false' then false
      else not private.is_ambient_notification(type, metadata)
    end;
$$;

-- Preferences ---------------------------------------------------------------------------------

-- The app's settings, and beside them the switches that decide about pushes. Without a row, every switch is on.
create table public.user_notification_preferences (
  user_id uuid primary key references auth.users (id) on delete cascade,
  settings jsonb not null default '{}' check (jsonb_typeof(settings) = 'object' and octet_length(settings::text) <= 4000),
  push_enabled boolean not null default true,
  email_enabled boolean not null default false,
  world_cup_alerts_enabled boolean not null default true,
  major_event_alerts_enabled boolean not null default true,
  team_match_reminders_enabled boolean not null default true,
  event_reminders_enabled boolean not null default true,
  nearby_live_enabled boolean not null default true,
  rsvp_activity_enabled boolean not null default true,
  followers_enabled boolean not null default true,
  messages_enabled boolean not null default true,
  comments_reactions_enabled boolean not null default true,
  app_updates_enabled boolean not null default true,
  updated_at timestamptz not null default now()
);
create trigger set_updated_at before insert or update on public.user_notification_preferences
  for each row execute function private.set_updated_at();

alter table public.user_notification_preferences enable row level security;
revoke all on public.user_notification_preferences from anon, authenticated;
grant select, insert, update on public.user_notification_preferences to authenticated;

create policy "Members keep their own preferences" on public.user_notification_preferences for all to authenticated
  using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()));
