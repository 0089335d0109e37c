-- Reports of events, posts, clips and activity, and the actions of moderators.

create table public.pulse_reports (
  id uuid primary key default gen_random_uuid(),
  -- Null if the reporter's account has been deleted. The report stays for staff.
  reporter_user_id uuid references auth.users (id) on delete set null,
  content_id uuid not null,
  content_type text not null check (content_type in ('event', 'post', 'clip', 'story', 'activity')),
  event_id uuid references public.watch_events (id) on delete set null,
  reason text not null
    check (reason in ('spam', 'unsafe', 'harassment', 'false_info', 'privacy', 'child_safety_concern', 'other')),
  details text check (char_length(details) <= 1000),
  status text not null default 'open' check (status in ('open', 'actioned', 'dismissed')),
  created_at timestamptz not null default now()
);
create index pulse_reports_reporter_idx on public.pulse_reports (reporter_user_id, content_id);
create index pulse_reports_event_idx on public.pulse_reports (event_id);
create index pulse_reports_content_idx on public.pulse_reports (content_id);
create index pulse_reports_queue_idx on public.pulse_reports (created_at) where status = 'open';

-- A copy of the reported text for staff, because its author can still change the original.
create table private.reported_words (
  report_id uuid primary key references public.pulse_reports (id) on delete cascade,
  author_id uuid references auth.users (id) on delete cascade,
  words text not null
);
create index reported_words_author_idx on private.reported_words (author_id);
alter table private.reported_words enable row level security;
grant select on private.reported_words to service_role;

create function private.keep_reported_words() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.reported_words
  select new.id, author_id, words from (
    select id, created_by, concat_ws(E'\n', title, description) from public.watch_events
    union all
    select id, creator_id, caption from public.pulse_clips
    union all
    select id, creator_id, content_text from public.pulse_posts
    union all
    select id, actor_user_id, summary from public.pulse_activity
  ) as content (id, author_id, words)
  where id = new.content_id and words <> '';

  if exists (
    select from public.pulse_reports earlier
    where earlier.reporter_user_id = new.reporter_user_id and earlier.content_id = new.content_id and earlier.id <> new.id
      and (select words from private.reported_words where report_id = earlier.id)
        is not distinct from (select words from private.reported_words where report_id = new.id))
  then
    raise exception 'already_reported' using errcode = 'unique_violation';
  end if;
  return null;
end $$;
create trigger keep_words after insert on public.pulse_reports
  for each row execute function private.keep_reported_words();

create table public.pulse_moderation_actions (
  id uuid primary key default gen_random_uuid(),
  moderator_user_id uuid references auth.users (id) on delete set null,
  content_id uuid not null,
  content_type text not null check (content_type in ('post', 'clip', 'story', 'activity')),
  action text not null check (action in ('hide', 'remove', 'restore')),
  reason text check (char_length(reason) <= 1000),
  created_at timestamptz not null default now()
);
create index pulse_moderation_actions_moderator_idx on public.pulse_moderation_actions (moderator_user_id);
create index pulse_moderation_actions_content_idx on public.pulse_moderation_actions (content_id);

-- Runs after `keep_words`, which refuses a repeated report.
create trigger limit_rate after insert on public.pulse_reports
  for each row when (private.is_client_write()) execute function private.limit_reports('pulse_report');

alter table public.pulse_reports enable row level security;
alter table public.pulse_moderation_actions enable row level security;

revoke all on public.pulse_reports, public.pulse_moderation_actions from anon, authenticated;
grant select, insert (reporter_user_id, content_id, content_type, event_id, reason, details, status), update (status)
  on public.pulse_reports to authenticated;
grant select, insert (moderator_user_id, content_id, content_type, action, reason)
  on public.pulse_moderation_actions to authenticated;

create policy "Members read their own reports, and moderators read all" on public.pulse_reports
  for select to authenticated
  using (reporter_user_id = (select auth.uid()) or (select private.is_staff()));
create policy "Members report in their own name" on public.pulse_reports for insert to authenticated
  with check (reporter_user_id = (select auth.uid()) and status = 'open');
create policy "Moderators close reports" on public.pulse_reports for update to authenticated
  using ((select private.is_staff()));

create policy "Moderators read the moderation log" on public.pulse_moderation_actions for select to authenticated
  using ((select private.is_staff()));
create policy "Moderators log decisions in their own name" on public.pulse_moderation_actions
  for insert to authenticated
  with check (moderator_user_id = (select auth.uid()) and (select private.is_staff()));
