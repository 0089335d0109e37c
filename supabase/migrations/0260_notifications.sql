-- The inbox. Only the server writes notifications; a member reads, marks and dismisses their own.

create table public.user_notifications (
  id uuid primary key default gen_random_uuid(),
  -- The app recognises this constraint by name as "the profile is not there yet".
  user_id uuid not null constraint user_notifications_user_id_fkey references public.profiles (id) on delete cascade,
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
