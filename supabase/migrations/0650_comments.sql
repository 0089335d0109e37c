-- Comments with their reactions, reports and photos, and the chat rooms of festival sessions.

-- Rooms ---------------------------------------------------------------------------------------

create table public.social_rooms (
  id uuid primary key default gen_random_uuid(),
  parent_event_id uuid not null references public.watch_events (id) on delete cascade,
  room_type text not null check (room_type in ('festival_session')),
  festival_session_id uuid unique,
  is_archived boolean not null default false,
  created_at timestamptz not null default now()
);
create index social_rooms_event_idx on public.social_rooms (parent_event_id);

create function public.resolve_social_room_access(p_room_id uuid) returns text
language sql stable security definer set search_path = '' as $$
  select coalesce((
    select case
      when not private.can_access_event(parent_event_id) then 'access_denied'
      when is_archived then 'archived'
      else 'allowed'
    end
    from public.social_rooms where id = p_room_id
  ), 'room_missing');
$$;
grant execute on function public.resolve_social_room_access to anon;

-- Comments ------------------------------------------------------------------------------------

-- Realtime sends only the primary key of a deleted row. So the key includes content_id, by which the app filters the
-- changes.
create table public.content_comments (
  id uuid not null unique default gen_random_uuid(),
  user_id uuid not null references auth.users (id) on delete cascade,
  content_type text not null check (content_type in ('event', 'pulse_clip', 'pulse_post', 'social_room')),
  content_id uuid not null,
  parent_comment_id uuid references public.content_comments (id) on delete set null,
  body text not null default '' check (char_length(body) <= 4000),
  -- A comment with a photo has a `media_type`. Its `media_url` is null until the photo has passed review. Only the
  -- server sets `media_url` and `media_object_path`.
  media_type text check (media_type in ('image', 'gif')),
  media_url text,
  media_object_path text unique,
  media_width integer check (media_width >= 0),
  media_height integer check (media_height >= 0),
  is_host_announcement boolean not null default false,
  client_mutation_id text check (char_length(client_mutation_id) <= 100),
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  deleted_at timestamptz,
  primary key (content_id, id),
  unique (user_id, client_mutation_id),
  constraint content_comments_not_empty check (btrim(body) <> '' or media_type is not null)
);
create index content_comments_thread_idx on public.content_comments (content_id, created_at desc);
create index content_comments_parent_idx on public.content_comments (parent_comment_id);

-- Runs with the caller's rights. So a reply to a comment that the caller may not see fails as if the comment didn't
-- exist.
create function private.check_reply_target() returns trigger
language plpgsql set search_path = '' as $$
declare
  v_parent public.content_comments;
begin
  select * into v_parent from public.content_comments where id = new.parent_comment_id and deleted_at is null;
  if not found then
    raise exception 'parent_comment_missing';
  elsif (v_parent.content_type, v_parent.content_id) <> (new.content_type, new.content_id) then
    raise exception 'parent_comment_target_mismatch';
  end if;
  return new;
end $$;
create trigger check_reply before insert on public.content_comments
  for each row when (new.parent_comment_id is not null) execute function private.check_reply_target();

-- The body stays as it is, because the app compares the stored comment with the one that it sent.
create function private.check_comment_words() returns trigger
language plpgsql set search_path = '' as $$
begin
  perform private.check_words(new.body);
  return new;
end $$;
create trigger check_words before insert on public.content_comments
  for each row execute function private.check_comment_words();
create trigger set_updated_at before update on public.content_comments
  for each row execute function private.set_updated_at();
create trigger limit_rate before insert on public.content_comments
  for each row when (private.is_client_write()) execute function private.limit_hourly_inserts('comment', 1000);

-- Guests get a push for each announcement. So it counts like a change of the event's time or place.
create function private.limit_announcements() returns trigger
language plpgsql set search_path = '' as $$
begin
  perform private.enforce_rate_limit('tell_guests:' || new.content_id, 30, interval '1 hour');
  return new;
end $$;
create trigger limit_announcements before insert on public.content_comments
  for each row when (new.is_host_announcement and private.is_client_write())
  execute function private.limit_announcements();

create function private.announce_comment() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if new.content_type = 'event' and not new.is_host_announcement then
    perform private.record_event_activity(new.user_id, new.content_id, 'comment');
  elsif old.content_type = 'event'
    and not exists (select from public.content_comments where user_id = old.user_id and content_id = old.content_id)
  then
    perform private.withdraw_event_activity(old.user_id, old.content_id, 'comment');
  end if;
  return null;
end $$;
create trigger announce after insert or delete on public.content_comments
  for each row execute function private.announce_comment();

create index pulse_activity_commenters_idx on public.pulse_activity (event_id) where activity_type = 'comment';

-- Stops at 100, because the pulse score is never higher than 100. Locks the event first, so that it also counts
-- comments that were added while it waited for the lock.
create function private.recount_commenters(p_event_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' set lock_timeout = '500ms' as $$
begin
  perform private.lock_event(p_event_id);
  update public.watch_events e
  set commenter_count = (
    select count(*) from (
      select from public.pulse_activity a
      where a.event_id = e.id and a.activity_type = 'comment' and a.actor_user_id is distinct from e.created_by
        and not exists (select from public.event_hosts h where h.event_id = e.id and h.user_id = a.actor_user_id)
      limit 100) as people)
  where e.id = p_event_id;
  return null;
end $$;
revoke execute on function private.recount_commenters from anon, authenticated;

create function private.count_commenters() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.work_on_event('recount_commenters', (to_jsonb(coalesce(new, old)) ->> tg_argv[0])::uuid);
  return null;
end $$;

-- The triggers `update_…` lock the item's row. Comments that arrive during the lock are counted later. Triggers run in
-- the order of their names, so these run late and the lock is short.
--
-- A comment counts once others can see it. A comment without text is hidden until its photo has passed review.
create trigger update_comment_count after insert on public.content_comments
  for each row when (new.body <> '' or new.media_url is not null)
  execute function private.count_content_rows('comment_count', 'content_type', 'content_id');
create trigger update_comment_count_of_deleted after delete on public.content_comments
  for each row when (old.body <> '' or old.media_url is not null)
  execute function private.count_content_rows('comment_count', 'content_type', 'content_id');
create trigger update_comment_count_of_photo after update of media_url on public.content_comments
  for each row when (new.body = '' and old.media_url is null and new.media_url is not null)
  execute function private.count_content_rows('comment_count', 'content_type', 'content_id');
create trigger update_commenter_count after insert or delete on public.content_comments
  for each row execute function private.count_commenters('content_id');
create trigger count_commenters after insert or delete on public.event_hosts
  for each row execute function private.count_commenters('event_id');

-- Reactions -----------------------------------------------------------------------------------

-- Whether the text is a single emoji: a keycap, a flag, or a picture with an optional skin tone. Several pictures that
-- are joined into one emoji count as one. Single letters in a frame are refused, because members could spell words with
-- them.
create function private.is_emoji(p_text text) returns boolean
language sql immutable set search_path = '' as $$
  select p_text ~ (
    '^(?:[0-9#*]\uFE0F?\u20E3|[\U0001F1E6-\U0001F1FF]{2}|\U0001F3F4[\U000E0061-\U000E007A]{4,5}\U000E007F|'
      || picture || '(?:\u200D' || picture || '){0,3})$')
  from (values (
    '[\u00A9\u00AE\u203C\u2049\u2122\u2139\u2194-\u21AA\u231A-\u23FF\u25AA-\u2767\u2794-\u27BF\u2934\u2935'
      '\u2B05-\u2B55\u3030\u303D\u3297\u3299\U0001F004\U0001F0CF\U0001F18E\U0001F191-\U0001F19A\U0001F201-\U0001F251'
      '\U0001F300-\U0001FAFF]\uFE0F?[\U0001F3FB-\U0001F3FF]?')) as emoji (picture);
$$;

create table public.content_comment_reactions (
  id uuid not null default gen_random_uuid(),
  comment_id uuid not null references public.content_comments (id) on delete cascade,
  user_id uuid not null references auth.users (id) on delete cascade,
  reaction text not null constraint content_comment_reactions_emoji
    check (char_length(reaction) <= 16 and private.is_emoji(reaction)),
  -- The content_id of the comment, which a trigger sets. The default only makes the column optional in the generated
  -- types.
  content_id uuid default gen_random_uuid(),
  created_at timestamptz not null default now(),
  -- As for comments, the key includes the columns by which the app filters the changes.
  primary key (comment_id, content_id, id),
  unique (user_id, comment_id, reaction)
);

create trigger limit_rate before insert on public.content_comment_reactions
  for each row when (private.is_client_write()) execute function private.limit_hourly_inserts('comment_reaction', 1000);

-- The trigger "limit_rate" runs first and locks the member's counter. So two requests can't both add the tenth
-- reaction.
create function private.limit_reactions() returns trigger
language plpgsql set search_path = '' as $$
begin
  if (
    select count(*) from public.content_comment_reactions where comment_id = new.comment_id and user_id = auth.uid()
  ) >= 10 then
    raise exception 'too_many_reactions' using errcode = '22023';
  end if;
  return new;
end $$;
create trigger limit_reactions before insert on public.content_comment_reactions
  for each row when (private.is_client_write()) execute function private.limit_reactions();

create function private.name_item_of_reaction() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  new.content_id := (select content_id from public.content_comments where id = new.comment_id);
  return new;
end $$;
create trigger name_item before insert on public.content_comment_reactions
  for each row execute function private.name_item_of_reaction();

-- Counts the reactions to comments, because a lively chat has too many to send them all. It doesn't check access, so
-- pass only comments that the caller may see.
create function private.count_reactions(p_comment_ids uuid[])
returns table (comment_id uuid, reaction text, given_count integer, given_by_me boolean)
language sql stable security definer set search_path = '' as $$
  select comment_id, reaction, count(*)::integer, bool_or(user_id = auth.uid())
  from public.content_comment_reactions
  where comment_id = any (p_comment_ids) and user_id <> all (public.get_my_bidirectional_blocked_user_ids())
  group by comment_id, reaction;
$$;

create function public.get_comment_reactions(p_comment_ids uuid[])
returns table (comment_id uuid, reaction text, given_count integer, given_by_me boolean)
language sql stable set search_path = '' as $$
  select * from private.count_reactions(array(
    select id from public.content_comments
    where id = any (p_comment_ids[1:100])
      and (user_id is distinct from auth.uid() or private.can_see_content(content_type, content_id))));
$$;

-- Reports -------------------------------------------------------------------------------------

-- Copies of reported comments. A copy stays for staff when the author deletes the comment, but not when the author
-- deletes their account.
create table private.reported_comments (
  comment_id uuid primary key,
  author_id uuid not null references auth.users (id) on delete cascade,
  body text not null,
  media_object_path text
);
create index reported_comments_author_idx on private.reported_comments (author_id);
create index reported_comments_photo_idx on private.reported_comments (media_object_path)
  where media_object_path is not null;
alter table private.reported_comments enable row level security;
grant select, delete on private.reported_comments to service_role;

create table public.content_comment_reports (
  id uuid primary key default gen_random_uuid(),
  comment_id uuid not null references private.reported_comments (comment_id) on delete cascade,
  -- Null if the reporter's account has been deleted. The report stays for staff.
  reporter_id uuid references auth.users (id) on delete set null,
  reason text not null check (char_length(reason) between 1 and 100),
  notes text check (char_length(notes) <= 2000),
  status text not null default 'open' check (status in ('open', 'dismissed')),
  created_at timestamptz not null default now(),
  unique (comment_id, reporter_id)
);
create index content_comment_reports_reporter_idx on public.content_comment_reports (reporter_id);

-- Needs no access check, because a row-level security policy refuses a report of a comment that the reporter may not
-- see.
--
-- An author can replace a comment by another one with the same id, as the app does with an announcement whose answer got
-- lost. So this adds the new text to the copy. The member's new report then takes the place of their earlier one.
create function private.keep_reported_comment() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.reported_comments as known
  select id, user_id, body, media_object_path from public.content_comments where id = new.comment_id
  on conflict (comment_id) do update set
    author_id = excluded.author_id, body = concat_ws(E'\n', known.body, excluded.body),
    media_object_path = coalesce(excluded.media_object_path, known.media_object_path)
  where strpos(known.body, excluded.body) = 0;
  if found then
    delete from public.content_comment_reports where comment_id = new.comment_id and reporter_id = new.reporter_id;
  end if;
  return new;
end $$;
create trigger keep_comment before insert on public.content_comment_reports
  for each row execute function private.keep_reported_comment();
create trigger limit_rate before insert on public.content_comment_reports
  for each row when (private.is_client_write()) execute function private.limit_reports('report_comment');

alter publication supabase_realtime add table public.content_comments, public.content_comment_reactions;

-- Row-level security --------------------------------------------------------------------------

alter table public.social_rooms enable row level security;
alter table public.content_comments enable row level security;
alter table public.content_comment_reactions enable row level security;
alter table public.content_comment_reports enable row level security;

revoke all on public.social_rooms, public.content_comments, public.content_comment_reactions,
  public.content_comment_reports from anon, authenticated;
grant select on public.social_rooms, public.content_comments, public.content_comment_reactions to anon, authenticated;
grant delete, insert (
  id, user_id, content_type, content_id, parent_comment_id, body, media_type, media_url, media_width, media_height,
  is_host_announcement, client_mutation_id
) on public.content_comments to authenticated;
grant delete, insert (comment_id, user_id, reaction) on public.content_comment_reactions to authenticated;
grant select, insert (comment_id, reporter_id, reason, notes) on public.content_comment_reports to authenticated;

create policy "Members with access to an event read its room" on public.social_rooms for select to anon, authenticated
  using (private.can_access_event(parent_event_id));

create policy "Comments are visible if their item is" on public.content_comments for select to anon, authenticated
  using (
    user_id = (select auth.uid())
    or (
      deleted_at is null
      and (body <> '' or media_url is not null)
      and not private.is_blocked(user_id, (select auth.uid()))
      and private.can_see_content(content_type, content_id)
    )
  );
create policy "Members comment on what they can see" on public.content_comments for insert to authenticated
  with check (
    user_id = (select auth.uid())
    and media_url is null
    and private.can_see_content(content_type, content_id)
    and (not is_host_announcement or (content_type = 'event' and private.hosts_event(content_id, 'announce')))
  );
create policy "Members delete their own comments" on public.content_comments for delete to authenticated
  using (user_id = (select auth.uid()));

create policy "Reactions are visible if their item is, except after a block" on public.content_comment_reactions
  for select to anon, authenticated
  using (
    user_id = (select auth.uid())
    or (
      not private.is_blocked(user_id, (select auth.uid()))
      -- Authors can still read their own comment when they have lost access to its item, but not other members'
      -- reactions.
      and (select private.can_see_content(content_type, content_id) from public.content_comments where id = comment_id)
    )
  );
create policy "Members react to what they can see" on public.content_comment_reactions for insert to authenticated
  with check (
    user_id = (select auth.uid())
    and (select private.can_see_content(content_type, content_id) from public.content_comments where id = comment_id));
create policy "Members remove their own reactions" on public.content_comment_reactions for delete to authenticated
  using (user_id = (select auth.uid()));

create policy "Members read their own reports" on public.content_comment_reports for select to authenticated
  using (reporter_id = (select auth.uid()));
create policy "Members report what they can see" on public.content_comment_reports for insert to authenticated
  with check (reporter_id = (select auth.uid()) and (select true from public.content_comments where id = comment_id));

-- Photos --------------------------------------------------------------------------------------

insert into storage.buckets (id, name, public, file_size_limit, allowed_mime_types)
values ('message-media', 'message-media', false, 10485760, array[
  'image/jpeg', 'image/jpg', 'image/png', 'image/webp', 'image/heic', 'image/heif', 'image/gif'
]);

create policy "Comment photos are visible if their comment is" on storage.objects for select to anon, authenticated
  using (
    bucket_id = 'message-media' and (
      (storage.foldername(name))[1] = (select auth.uid())::text
      or (select true from public.content_comments where media_object_path = objects.name)
    )
  );
-- The file's owner can't delete it while a report is open.
create function private.is_photo_reported(p_path text) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
    select from private.reported_comments comment
    join public.content_comment_reports report on report.comment_id = comment.comment_id and report.status = 'open'
    where comment.media_object_path = p_path
  ) or exists (
    select from private.reported_messages message
    join public.dm_reports report on report.id = message.report_id and report.status = 'open'
    where message.media_path = p_path);
end $$;

create policy "Members remove their own message media" on storage.objects for delete to authenticated
  using (
    bucket_id = 'message-media' and (storage.foldername(name))[1] = (select auth.uid())::text
    and not private.is_photo_reported(name));

-- A member can send any target_id with an upload. So the comment must be the uploader's own, and the file's path must
-- contain the comment's item.
create function public.list_publishable_comment_photos(p_auto_approve boolean default false)
returns table (id uuid, object_path text)
language sql stable set search_path = '' as $$
  select upload.id, upload.object_path
  from public.media_upload_moderation_events upload
  join public.content_comments comment on comment.user_id = upload.uploader_user_id and comment.id::text = upload.target_id
  where upload.bucket = 'ugc-quarantine'
    and (upload.review_status = 'approved' or (p_auto_approve and upload.review_status = 'pending'))
    and comment.media_type is not null and comment.media_url is null
    and private.may_try_upload(upload.tried_at) and private.is_submitted_file(upload)
    and upload.object_path
      ~ format('^%s/comments/%s/%s/[0-9a-z-]+\.[a-z]+$', comment.user_id, comment.content_type, comment.content_id)
  order by upload.tried_at nulls first, upload.created_at
  limit 25;
$$;

create function public.finish_comment_photo_publication(p_id uuid, p_public_url text) returns void
language sql set search_path = '' as $$
  update public.content_comments comment set media_url = p_public_url, media_object_path = finished.object_path
  from private.finish_publication(p_id, p_public_url) as finished
  where comment.user_id = finished.uploader_user_id and comment.id::text = finished.target_id;
$$;

revoke execute on function public.list_publishable_comment_photos, public.finish_comment_photo_publication
  from authenticated;

select cron.schedule('publish-comment-photos', '10 seconds', $$
  select private.invoke_function('publish-uploads', '{"target": "comment"}')
  where exists (select from public.list_publishable_comment_photos(true))
$$);
