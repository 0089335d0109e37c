-- A host can't open an event either once a guest has changed something there that was older than its closing, such as a "not
-- going" into "going", or the caption of a photo.

-- As before, with the answers of co-hosts. A host names them without asking, and could so publish any guest's answer.
create or replace view private.event_traces as
with item (event_id, id) as not materialized (
  select id, id from public.watch_events
  union all select event_id, id from public.pulse_posts
  union all select event_id, id from public.pulse_clips
  union all select event_id, id from public.pulse_live_sessions
  union all select parent_event_id, id from public.social_rooms
)
select event_id, user_id, created_at from public.event_rsvps
union all select event_id, user_id, checked_in_at from public.event_checkins
union all
select event_id, user_id, created_at from public.event_room_plans where deleted_at is null and visibility <> 'private'
union all
select event_id, creator_id, created_at from public.pulse_posts where status <> 'removed' and visibility <> 'private'
union all
select event_id, creator_id, created_at from public.pulse_clips where status <> 'removed' and visibility <> 'private'
union all
select event_id, created_by, created_at from public.pulse_live_sessions
where status <> 'removed' and visibility <> 'private'
union all select event_id, host_id, created_at from public.pulse_audio_rooms
union all
select room.event_id, seat.user_id, seat.joined_at
from public.pulse_audio_rooms room join public.pulse_audio_room_participants seat on seat.room_id = room.id
where room.status = 'open'
union all
select item.event_id, comment.user_id, comment.created_at
from item join public.content_comments comment on comment.content_id = item.id where comment.deleted_at is null
union all
select item.event_id, reaction.user_id, reaction.created_at
from item
join public.content_comments comment on comment.content_id = item.id
join public.content_comment_reactions reaction on reaction.comment_id = comment.id
union all
select item.event_id, repost.user_id, repost.created_at
from item join public.content_reposts repost on repost.original_content_id = item.id;

create or replace function private.keep_event_closed() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_closed_at timestamptz;
begin
  if new.visibility <> 'public' then
    insert into private.closed_events (event_id) values (new.id) on conflict do nothing;
    return null;
  end if;

  -- The key is taken while a guest is writing. The host doesn't wait for them, since they may be waiting for the event's row.
  if pg_try_advisory_xact_lock(private.opening_key(new.id)) then
    delete from private.closed_events where event_id = new.id returning closed_at into v_closed_at;
    if not exists (
      select from private.event_traces
      where event_id = new.id and user_id is distinct from new.created_by
        and created_at > coalesce(v_closed_at, '-infinity'))
    then
      return null;
    end if;
  end if;
  raise exception 'event_has_guests' using errcode = '22023';
end $$;

-- As before. A change also makes everything at the event count, whatever its age, because nothing records when it was changed.
create or replace function private.write_for_guests() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_row jsonb := to_jsonb(new);
  v_event_id uuid := private.event_of(coalesce(v_row ->> tg_argv[0], tg_argv[0]), (v_row ->> tg_argv[1])::uuid);
begin
  perform pg_advisory_xact_lock_shared(private.opening_key(v_event_id));
  if not private.is_for_guests('event', v_event_id) then
    raise exception 'event_was_opened' using errcode = '22023';
  end if;
  if tg_op = 'UPDATE' and not private.created_event(v_event_id) then
    delete from private.closed_events where event_id = v_event_id;
  end if;
  return null;
end $$;

drop trigger write_for_guests on public.pulse_live_sessions;
create trigger write_for_guests after insert on public.pulse_live_sessions
  for each row when (private.is_for_guests('event', new.event_id))
  execute function private.write_for_guests('event', 'event_id');

-- Only what the guests themselves change counts, and only if it then shows to others.
do $$
declare
  v_source record;
begin
  for v_source in
    select * from (values
      ('event_rsvps', 'user_id', 'status, visibility, plus_one_count', $c$new.status <> 'not_going'$c$),
      ('event_checkins', 'user_id', 'checked_in_at', 'true'),
      ('event_room_plans', 'user_id', 'title, body, meeting_label, meeting_at, visibility',
        $c$new.visibility <> 'private' and new.deleted_at is null$c$),
      ('pulse_posts', 'creator_id', 'visibility, hidden_by_owner', $c$new.visibility <> 'private' and not new.hidden_by_owner$c$),
      ('pulse_clips', 'creator_id', 'caption, metadata, visibility, hidden_by_owner',
        $c$new.visibility <> 'private' and not new.hidden_by_owner$c$),
      ('pulse_live_sessions', 'created_by', 'event_id, title, caption, visibility', $c$new.visibility <> 'private'$c$)
    ) as source (table_name, author, columns, shows)
  loop
    execute format(
      'create trigger write_for_guests_again after update of %1$s on public.%2$I for each row
        when (new.%3$I = auth.uid() and %4$s and row(%5$s) is distinct from row(%6$s)
          and private.is_for_guests(''event'', new.event_id))
        execute function private.write_for_guests(''event'', ''event_id'')',
      v_source.columns, v_source.table_name, v_source.author, v_source.shows,
      regexp_replace(v_source.columns, '(\w+)', 'old.\1', 'g'), regexp_replace(v_source.columns, '(\w+)', 'new.\1', 'g'));
  end loop;
end $$;

-- The host of a broadcast can take it out of an event. What the guests wrote when they shared it was only for the others there.
create function private.leave_reposts_behind() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  delete from public.content_reposts where original_content_type = 'live_session' and original_content_id = new.id;
  return null;
end $$;
create trigger leave_reposts_behind after update of event_id on public.pulse_live_sessions
  for each row when (old.event_id is distinct from new.event_id and private.is_for_guests('event', old.event_id))
  execute function private.leave_reposts_behind();
