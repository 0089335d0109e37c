set lock_timeout = '2s';

-- A report keeps what the member could read when they sent it. So a second report of the same thing is refused only if it
-- would tell staff nothing new. Otherwise, they would never see a threat that came after the first report.

-- Members -------------------------------------------------------------------------------------

drop index public.profile_reports_pending_key;
create unique index profile_reports_pending_key
  on public.profile_reports (reporter_id, reported_user_id, reason, md5(reported_words)) where status = 'pending';

create or replace function public.enqueue_profile_report(p_reported_user_id uuid, p_reason text) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_report_id uuid;
begin
  perform private.enforce_report_limit('report_profile');

  insert into public.profile_reports (reporter_id, reported_user_id, reason, reported_words)
  values (auth.uid(), p_reported_user_id, btrim(p_reason), (
    select concat_ws(E'\n', display_name, username, bio, website_url) from public.profiles where id = p_reported_user_id))
  on conflict (reporter_id, reported_user_id, reason, md5(reported_words)) where status = 'pending'
    do update set reason = excluded.reason
  returning id into v_report_id;
  return v_report_id;
end;
$$;

-- Events, clips, posts and activity -----------------------------------------------------------

alter table public.pulse_reports drop constraint pulse_reports_reporter_user_id_content_id_key;
create index pulse_reports_reporter_idx on public.pulse_reports (reporter_user_id, content_id);

create or replace function private.keep_reported_words() returns trigger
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

-- Conversations -------------------------------------------------------------------------------

drop index public.dm_reports_open_idx;

-- Also keeps messages that others have deleted, because the reporter may have read them before. And keeps a hundred,
-- because somebody can add twenty harmless ones within a minute.
create or replace function private.keep_reported_messages() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_message_id text := new.metadata ->> 'message_id';
  v_until timestamptz := (
    select created_at from public.dm_messages
    where id = case when pg_input_is_valid(v_message_id, 'uuid') then v_message_id::uuid end
      and conversation_id = new.conversation_id);
begin
  update public.dm_reports set reported_user_id = (
    select case new.reporter_id when first_member_id then second_member_id else first_member_id end
    from public.dm_conversations where id = new.conversation_id)
  where id = new.id;

  insert into private.reported_messages
  select new.id, id, sender_id, body, media_path, created_at from public.dm_messages
  where conversation_id = new.conversation_id and created_at <= coalesce(v_until, 'infinity')
    and (deleted_at is null or sender_id <> new.reporter_id)
  order by created_at desc limit 100;

  if exists (
    select from public.dm_reports earlier
    where earlier.reporter_id = new.reporter_id and earlier.conversation_id = new.conversation_id
      and earlier.reason = new.reason and earlier.status = 'open' and earlier.id <> new.id
      and (select max(sent_at) from private.reported_messages where report_id = earlier.id)
        is not distinct from (select max(sent_at) from private.reported_messages where report_id = new.id))
  then
    raise exception 'already_reported' using errcode = 'unique_violation';
  end if;
  return null;
end $$;

-- Comments ------------------------------------------------------------------------------------

-- An author can replace a comment by another one with the same id, as the app does with an announcement whose answer got
-- lost. So this adds the new text to the copy. The member's new report then takes the place of their earlier one.
create or replace function private.keep_reported_comment() returns trigger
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
